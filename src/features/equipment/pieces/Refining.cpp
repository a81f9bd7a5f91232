/*
 * Drives the three refining dialogs: the steps, the celebration of a new quality and the reset.
 * They keep a record number and look the piece up again through KnownPiece whenever they draw.
 * PanelRefine sends requests but does not draw from the replies: these only play an effect or open
 * the celebration, while new values arrive through the model's RefleshUI.
 */
#include "features/equipment/pieces/Refining.h"

#include "features/equipment/model/Attributes.h"
#include "features/shared/growth/GrowthEffects.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<1> kLineOpensAt{4367};
constexpr TextId<1> kRefinedScore{4369}, kRefinedLevel{4370}, kRefinedStars{4371},
    kRefinedQuality{4372};

constexpr size_t kRefinedLines = 3;

/// Returns null also for a piece without a row.
EquipRecord KnownPiece(int record) {
  const EquipRecord piece = GetModel<CardNEquipModel>().GetNEQModelById(record);
  return piece && piece->eqInfo ? piece : nullptr;
}

// Serves both the step to the next quality and the reset, which need nothing but the piece's
// record.
Reqdonewupquality_Pb AboutPiece(int record) {
  Reqdonewupquality_Pb request;
  request.set_id(record);
  return request;
}

}  // namespace

void PanelRefine::OnInitDone() {
  OnButton("Btn_Back", [this] { Close(); });
  OnButton("BtnUp", [this] { Refine(false); });
  OnButton("BtnUpAll", [this] { Refine(true); });
  OnButton("BtnUpId", [this] { server.Send(Msg::reqdonewupquality, AboutPiece(eRid)); });
  // The kind of news is ignored: each one redraws the panel from the model.
  On(GetModel<CardNEquipModel>().RefleshUI, [this] { showView(); });
  server.On(Msg::resdonewenhanced, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 0) PlayAt(*effect, *pictures[0]);
  });
  // The record comes from the request being answered, since eRid may have been set to another
  // piece in the meantime.
  server.On(Msg::resdonewupquality, [](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() != 0) Open<PanelBreakEquipSuccess>(answer.Asked<Reqdonewupquality_Pb>().id());
  });
}

void PanelRefine::OnSetArgs(const Args& args) {
  eRid = args.Int(0);
  showView();
}

// Nothing is drawn or predicted here. The flag leaves it to the server how far the piece is
// refined.
void PanelRefine::Refine(bool all) {
  Reqdonewenhanced_Pb request;
  request.set_id(eRid);
  request.set_all(all);
  server.Send(Msg::reqdonewenhanced, request);
}

void PanelRefine::showView() {
  const EquipRecord piece = KnownPiece(eRid);
  // News can arrive when the record no longer leads to a piece, and then the last view stays.
  if (!piece) return;
  const RefiningStep step(*piece);
  name->SetText(piece->eqInfo->name);
  for (const int side : {0, 1}) {
    // When there is no further step, target is empty and the right side repeats the present stars
    // and quality.
    const bool isAfter = side == 1 && step.target;
    auto& picture = pictures[side]->GetOrAttach<ItemNEquip>();
    picture.Show(*piece->eqInfo, piece.get());
    picture.SetStars(isAfter ? step.target->star : step.star);
    qualities[side]->SetText(isAfter ? step.target->quality : step.quality);
  }
  levelNow->SetText(piece->rlv);
  levelNext->SetText(piece->rlv + 1);
  scoreNow->SetText(piece->Score());
  // A score of 1200 and an add_score of 50 give 1250. Without a target both labels show 1200.
  scoreNext->SetText(piece->Score() + (step.target ? step.target->add_score : 0));
  ShowAttributes(*piece, step);

  // A step that raises the quality has its own button and request, so the two ordinary buttons
  // give way to it.
  btnUp->SetActive(!step.raisesQuality);
  btnUpAll->SetActive(!step.raisesQuality);
  btnUpId->SetActive(step.raisesQuality);
  finished->SetActive(!step.target);
  costPlace->SetActive(step.target.has_value());
  // The cost depends on the piece's slot and its present level. If that row is missing, the strip
  // is shown empty.
  const auto need = NewEquipRefiningNeedInfoList::GetByPosLv(piece->eqInfo->pos, piece->rlv);
  if (step.target) costs.Show(need ? ParseItems(need->need) : Items());
}

void PanelRefine::ShowAttributes(const NEQModel& piece, const RefiningStep& step) {
  const NewEquipInfo& row = *piece.eqInfo;
  // The first line is open from level 0. With a deputy_unlock_lv of 10, the second shows its lock
  // text at level 9 and loses it at 10.
  const int opensAt[kRefinedLines] = {0, row.deputy_unlock_lv, row.deputy_unlock_2_lv};
  // Lines past the third are dropped, since opensAt has just three entries and is read by the
  // line's index below.
  auto lines = TextParts::Entries(row.eft);
  while (lines.size() > kRefinedLines) lines.pop_back();
  attributes.Show(lines, [&](Change& change, const TextParts& line) {
    // A base value of 100 with 20 from refining shows 120. If the next step adds 15, the right
    // side shows 135 in green, and with no gain it repeats 120 in white.
    const int attribute = line.Int(0), now = line.Int(1) + AddedTo(attribute, piece.reft);
    const int gain = step.target ? AddedTo(attribute, step.target->add) : 0;
    change.name->SetText(AttributeName(attribute) + ": ");
    change.now->SetText(now);
    change.next->SetText(Format(gain == 0 ? "[FFFFFF]{0}[-]" : "[00FF00]{0}[-]", now + gain));
    change.lock->SetText(
        piece.rlv < opensAt[change.index] ? Text(kLineOpensAt, opensAt[change.index]) : "");
  });
}

// --- The next quality

void PanelBreakEquipSuccess::OnInitDone() {
  // The piece's new values come behind the answer that opens this dialog.
  On(GetModel<CardNEquipModel>().RefleshUI, [this] { ShowPiece(); });
}

// Called on opening and again on every news. While the piece or its refining row cannot be found,
// the labels are left as they are.
void PanelBreakEquipSuccess::ShowPiece() {
  const EquipRecord piece = KnownPiece(args().Int(0));
  const auto step = piece ? Find<NewEquipRefiningInfo>(piece->rid) : std::nullopt;
  if (!step) return;
  picture->GetOrAttach<ItemNEquip>().Show(*piece->eqInfo, piece.get());
  quality->SetText(step->quality);
  name->SetText(piece->eqInfo->name);
  values->SetText(Text(kRefinedScore, piece->Score()) + "\n" + Text(kRefinedLevel, piece->rlv) +
                  "\n" + Text(kRefinedStars, step->star) + "\n" +
                  Text(kRefinedQuality, step->quality));
}

// --- The reset

void PanelEquipBack::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnFalse", [this] { Close(); });
  OnButton("BtnTrue", [this] {
    server.Ask(Msg::reqresetnewequipment, AboutPiece(args().Int(0)),
               [this](const Rescommon_Pb& reply) {
                 // A refusal leaves the dialog open, so the player can try again or cancel.
                 if (reply.is_ok() == 0) return;
                 // Uses the list worked out on opening, not a new lookup by the level the piece
                 // has after the reset.
                 ShowRewards(itemDatas);
                 Close();
               });
  });
}

void PanelEquipBack::OnSetArgs(const Args& args) {
  const EquipRecord piece = KnownPiece(args.Int(0));
  const auto need = piece ? NewEquipRefiningNeedInfoList::GetByPosLv(piece->eqInfo->pos, piece->rlv)
                          : std::nullopt;
  // Without a row for this slot and level, neither the text nor the refund is filled in.
  if (!need) return;
  // The number in the text is the level times the configured EquipBack: level 12 with a value of 5
  // gives 60.
  lblTip->SetText(Format(ClientConfig::GetString("backEquipTip"),
                         piece->rlv * ClientConfig::GetInt("EquipBack"), piece->eqInfo->name));
  itemDatas = ParseItems(need->recycled);
  refund.Show(itemDatas, [](ItemReward& cell, const ItemData& item) { cell.InitData(item); });
}

}  // namespace game
