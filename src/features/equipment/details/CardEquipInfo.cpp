/*
 * Shows a general's equipment pieces and a side pane in which the chosen one is enhanced or raised
 * in quality. Slots and pane are both drawn from equipIds, equipLVUps and rebirth, which InitData
 * sets and PieceAt joins with the tables. Do sends a request once the pane finds no blocking
 * shortage, and the answer reaches TakeLevels or TakeQuality, which update those arrays and redraw
 * through Refresh. Slots count from 0 here but from 1 in the messages. Answers are applied only if
 * their request names the general now shown.
 */
#include "features/equipment/details/CardEquipInfo.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardLibraryModel.h"
#include "engine/base/WhileAlive.h"
#include "features/equipment/model/Attributes.h"
#include "features/shared/growth/GrowthEffects.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kPieceIsFinished{3279}, kEnhance{3280}, kCardQualityTooLow{3281};
constexpr TextId kEnhanceAll{3282}, kRaiseQuality{3283};
constexpr TextId<2> kPieceNowGives{3321};

constexpr double kPieceRedrawDelay = 0.02, kDeedGuardSeconds = 0.2;

// Sets look, words and font size together, with smaller words for a disabled button. A button
// without a label changes only its look.
void Offer(Object& button, const char* family, bool isEnabled, TextId<> enabled,
           TextId<> disabled) {
  SetLook(button, family, isEnabled ? ButtonLook::Normal : ButtonLook::Disabled);
  const Ref<Label> words = button.FirstBelow<Label>(Sweep::All);
  if (!words) return;
  words->SetText(Text(isEnabled ? enabled : disabled));
  words->SetFontSize(isEnabled ? 24 : 20);
}

// The pattern receives the attribute's name first and its value second, so \"{0} : {1}\" with a
// value of 12 ends in \": 12\".
std::string EffectOf(const EnhancedPiece& piece, const char* pattern) {
  return Format(pattern, AttributeName(piece.level.add_id), piece.level.add_value);
}

}  // namespace

// Joins the piece's row with the row of its level, which is looked up by the piece's quality too.
// If either is missing there is no piece, which is also how callers learn that a level is not in
// the table.
std::optional<EnhancedPiece> EnhancedPiece::Of(int id, int level, int rebirth) {
  const auto row = EquipmentInfoList::GetEquipInfoById(id, rebirth);
  if (!row) return std::nullopt;
  const auto reached =
      Equipment_EnhancedInfoList::GetEquipDataInfoById(id, level, row->quality, rebirth);
  return reached ? std::optional(EnhancedPiece{*row, *reached}) : std::nullopt;
}

void OwnPieceView::Show(const EquipmentInfo& row) {
  frame->SetSpriteName(Format("g_q_{0}", row.quality));
  ResourceMgr::SetUISprite(icon, ResourceType::IconEquip, row.pic);
  LogicItem::SetSpritePerfect(*icon, *frame);
  name->SetText(row.name);
}

void CardEquipInfo::Created() {
  OnTap(btnOutHide, [this] { equipOut.Close(); });
  OnTap(btnStren, [this] { Do(Deed::Enhance); });
  OnTap(btnStrenOneKey, [this] { Do(Deed::EnhanceAll); });
  OnTap(btnSwitch, [this] { Do(Deed::RaiseQuality); });
  guideEnhance.Bind(*btnStren);
  guideEnhanceAll.Bind(*btnStrenOneKey);
  // FillSlot marks the chosen row only while the pane is open, so the marks are drawn again on the
  // pane's signal.
  On(equipOut.arrived, [this] { ShowSlots(); });
  On(GetModel<CardLibraryModel>().RefleshUI, [this](CardNews news, int) {
    if (news == CardNews::StageLeft) Refresh();
  });
  server.OnAny(Msg::Resenhanced_Pb, [this](const Resenhanced_Pb* reply, const Answer& answer) {
    // Released before the reply is examined, so a null reply or an answer about another general
    // does not leave the buttons locked.
    isClickEnable = true;
    const auto& asked = answer.Asked<Reqenhanced_Pb>();
    // Position 3 in the request is slot 2 here, and num is the count of levels to add.
    if (reply && asked.id() == recordId) TakeLevels(asked.pos() - 1, reply->num());
  });
  server.On(Msg::Resequipupqua_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqequipupqua_Pb>();
    if (reply.is_ok() == 1 && asked.id() == recordId) TakeQuality(asked.pos() - 1);
  });
}

void CardEquipInfo::InitData(const Resgetgeneral_Pb& details, const CardModel& card) {
  recordId = card.id;
  curCardQuar = card.cardInfo->quality;
  rebirth = card.cardInfo->rebirth;
  // Ids and levels must be listed in the same order, since one slot number reads both arrays.
  equipIds = {details.e_1(), details.e_2(), details.e_3(), details.e_4(), details.e_5()};
  equipLVUps = {details.e_lv_1(), details.e_lv_2(), details.e_lv_3(), details.e_lv_4(),
                details.e_lv_5()};
  isClickEnable = true;
  ShowSlots();
  ShowPane();
}

// Accepts any number, so a negative or too large slot simply yields no piece, as does an id
// without a row.
std::optional<EnhancedPiece> CardEquipInfo::PieceAt(int slot) const {
  if (slot < 0 || slot >= kSlots) return std::nullopt;
  return EnhancedPiece::Of(equipIds[size_t(slot)], equipLVUps[size_t(slot)], rebirth);
}

// --- The slots

void CardEquipInfo::ShowSlots() {
  equips.Show(kSlots, [this](itemEquip& item, int slot) { FillSlot(item, slot); });
}

void CardEquipInfo::FillSlot(itemEquip& item, int slot) {
  const auto piece = PieceAt(slot);
  item.GetObject().SetName(Format("equip{0}", slot + 1));
  // A slot without a piece is hidden, and the rest of the filling is skipped.
  item.GetObject().SetActive(piece.has_value());
  if (!piece) return;
  item.piece.Show(piece->row);
  item.effectName->SetText(EffectOf(*piece, "{0} {1}"));
  item.eqLevel->SetText(Format("[edd365]Lv[-] {0}/{1}", piece->level.lv, piece->row.max_lv));
  item.selectBg->SetSpriteName(slot == chosen && equipOut.IsOpen() ? "row-ready" : "row");
  const bool hasMaterials = std::ranges::all_of(piece->Cost(), [](const ItemData& need) {
    // Coins are left out, so the arrow can show although the player cannot yet pay them.
    return need.type == ItemType::Coin ||
           GetModel<PropWarehouseModel>().GetPropNum(need) >= need.num;
  });
  // The arrow needs a piece at its last level and below the card's quality: 3 under a card of 4
  // qualifies, 3 under 3 does not.
  item.upicon->SetActive(piece->IsMaxLv() && hasMaterials && piece->row.quality < curCardQuar);
  item.OnTap(&item, [this, slot] { OnClickShowOut(slot); });
  guideSlots[slot].Bind(item.GetObject());
}

void CardEquipInfo::OnClickShowOut(int slot) {
  // A second tap on the chosen slot closes the pane, while a tap on another slot keeps it open and
  // changes its content.
  if (slot == chosen && equipOut.IsOpen()) return equipOut.Close();
  // Must be set before the redraws below, which both read it.
  chosen = slot;
  if (!equipOut.IsOpen()) equipOut.Open();
  ShowSlots();
  ShowPane();
}

// --- The pane

void CardEquipInfo::ShowPane() {
  if (chosen < 0) return;
  const auto piece = PieceAt(chosen);
  // A piece is finished when it is at its last level and has no successor. Otherwise that level
  // leads to raising, and lower levels lead to enhancing. An empty slot is neither finished nor
  // able to grow, so all of these parts are hidden.
  const bool isFinished = piece && piece->IsMaxLv() && piece->row.next_id == 0;
  const bool canGrow = piece && !isFinished;
  finished.Show(isFinished, kPieceIsFinished);
  StrenTrans->SetActive(canGrow && !piece->IsMaxLv());
  SwitchTrans->SetActive(canGrow && piece->IsMaxLv());
  needTrans->SetActive(canGrow);
  if (!canGrow) return;
  piece->IsMaxLv() ? ShowRaising(*piece) : ShowEnhancing(*piece);
  // Rebuilt with each drawing of the costs, because Do takes an empty list as leave to send.
  notEnoughItem.clear();
  pays.Show(piece->Cost(), [&](CostCell& cell, const ItemData& need) {
    const bool isCovered = cell.Show(need, {.coins = {100000, Suffix199}});
    // The server decides whether the materials of an enhancement will do.
    if (!isCovered && (need.type == ItemType::Coin || piece->IsMaxLv()))
      notEnoughItem.push_back(need);
  });
}

void CardEquipInfo::ShowEnhancing(const EnhancedPiece& piece) {
  // If the table has no next level, the value beside the arrow stays blank instead of repeating
  // the current one.
  const auto next = EnhancedPiece::Of(piece.row.id, piece.level.lv + 1, rebirth);
  enhanced.Show(piece.row);
  levelNow->SetText(piece.level.lv);
  levelNext->SetText(piece.level.lv + 1);
  attribute->SetText(AttributeName(piece.level.add_id));
  valueNow->SetText(piece.level.add_value);
  valueNext->SetText(next ? std::to_string(next->level.add_value) : "");
  // Equal quality is enough for levels but not for raising: a piece of 3 on a card of 3 can be
  // enhanced, while ShowRaising asks for a card of 4.
  const bool isAllowed = curCardQuar >= piece.row.quality;
  Offer(*btnStren, "btn_1", isAllowed, kEnhance, kCardQualityTooLow);
  Offer(*btnStrenOneKey, "btn_6", isAllowed, kEnhanceAll, kRaiseQuality);
}

void CardEquipInfo::ShowRaising(const EnhancedPiece& piece) {
  // The successor is previewed at level 1, as TakeQuality will set it. Without a row for it, both
  // sides show the present piece.
  const EnhancedPiece next = EnhancedPiece::Of(piece.row.next_id, 1, rebirth).value_or(piece);
  pieceNow.Show(piece.row);
  pieceNext.Show(next.row);
  effectNow->SetText(EffectOf(piece, "{0} : {1}"));
  effectNext->SetText(EffectOf(next, "{0} : {1}"));
  Offer(*btnSwitch, "btn_1", curCardQuar > piece.row.quality, kRaiseQuality, kCardQualityTooLow);
}

/// Waits for the purses and the bag, whose news comes behind an answer.
void CardEquipInfo::Refresh() {
  After(kPieceRedrawDelay, [this] {
    ShowSlots();
    ShowPane();
  });
}

// --- Enhancing and raising

void CardEquipInfo::Do(Deed deed) {
  ShowPane();  // what was lacking may have been bought since
  if (!notEnoughItem.empty()) return BuyWhatLacks();
  // Tests and locks in one step, so a second tap returns here until the lock is released.
  if (!std::exchange(isClickEnable, false)) return;
  // A single enhancement stays locked until its answer or a new InitData. The other two deeds are
  // also released after 0.2 s, whether or not an answer has come.
  if (deed != Deed::Enhance) After(kDeedGuardSeconds, [this] { isClickEnable = true; });
  if (deed == Deed::RaiseQuality) {
    Reqequipupqua_Pb request;
    request.set_id(recordId);
    request.set_pos(chosen + 1);
    return server.Send(Msg::Reqequipupqua_Pb, request);
  }
  Reqenhanced_Pb request;
  request.set_id(recordId);
  request.set_pos(chosen + 1);
  request.set_all(deed == Deed::EnhanceAll);
  server.Send(Msg::Reqenhanced_Pb, request);
}

/// Offers the last material that lacks; if only coins do, tells where they are had.
void CardEquipInfo::BuyWhatLacks() {
  // A copy, because the original must keep its coin entries for the case in which nothing else
  // lacks. Do comes here only with a list that is not empty, so its first entry exists.
  Items materials = notEnoughItem;
  std::erase_if(materials, [](const ItemData& need) { return need.type == ItemType::Coin; });
  if (materials.empty())
    return void(Open(PanelName::PanelItemSkip, ItemType::Coin, notEnoughItem[0].id));
  const ItemData& need = materials.back();
  const std::function<void()> onShopBuyDone = WhileAlive(this, [this] { Refresh(); });
  // Asks for the shortfall and not the whole price: a need of 10 with 4 in the bag gives 6.
  Open(PanelName::PanelShortcutShop, need.id, need.type,
       need.num - GetModel<PropWarehouseModel>().GetPropNum(need), onShopBuyDone);
}

void CardEquipInfo::TakeLevels(int slot, int levels) {
  // Taken before the level changes, since the gain shown is the difference between the two total
  // scores.
  const auto before = PieceAt(slot);
  if (!before) return;
  equipLVUps[size_t(slot)] += levels;
  // If the new level has no row, the old piece stands in and the gain comes out as 0.
  const EnhancedPiece after = PieceAt(slot).value_or(*before);
  if (levels > 0) PlayAt(*switchFx, equips[slot].piece.icon->GetObject());
  ShowPowerGain(*addScore, equips[slot].GetObject(),
                after.level.all_score - before->level.all_score, 1);
  Refresh();
}

void CardEquipInfo::TakeQuality(int slot) {
  isClickEnable = true;
  const auto before = PieceAt(slot);
  // Looks up the successor before anything is changed; without its rows the slot keeps its piece
  // and level.
  const auto after = before ? EnhancedPiece::Of(before->row.next_id, 1, rebirth) : std::nullopt;
  if (!after) return;
  // Id and level change together, since the old level does not belong to the new piece.
  equipIds[size_t(slot)] = after->row.id;
  equipLVUps[size_t(slot)] = 1;
  Open<PanelBreakSuccess>(after->row, after->level);
  ShowPowerGain(*addScore, equips[slot].GetObject(), after->level.add_score, 1);
  Refresh();
}

void PanelBreakSuccess::OnSetArgs(const Args& args) {
  // Expects the piece's row first and its level row second, as TakeQuality passes them; without
  // the second nothing is filled in.
  if (!args.Has(1)) return;
  const auto level = args.Value<Equipment_EnhancedConfig>(1);
  piece.Show(args.Value<EquipmentInfo>(0));
  lblAdd->SetText(Text(kPieceNowGives, AttributeName(level.add_id), level.add_value));
}

}  // namespace game
