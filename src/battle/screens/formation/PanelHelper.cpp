/*
 * Offers helpers from one of two sources: the battle's own list of NPC ids if it has one, else the
 * players in the server's answer. Either way the entries are sorted by score, highest first, and
 * the click handler captures the same sorted vector that fills the rows, so a row's index finds
 * its entry. A tap sets or clears the appointment in the battle's PlayerData and closes the panel.
 */
#include "battle/screens/formation/PanelHelper.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "cards/model/EffectInfoConfig.h"
#include "features/social/model/FriendEffectInfo.h"
#include "net/messages/Battle.pb.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId<1> kFriendshipFrom{2131};
constexpr TextId kNoHelpers{90002};

// Needs a running battle, as the player is not checked here; OnSetArgs returns early without one.
PlayerData& ComingBattle() { return LogicPlayer::player()->playerData; }

// Compares uids rather than pointers, since the appointed record may stem from an earlier answer.
bool IsAppointed(const Helplist& player) {
  const auto& appointed = ComingBattle().appointHelperPlayer();
  return appointed && appointed->uid() == player.uid();
}

}  // namespace

void PanelHelperItem::InitData(const Helplist& player, bool selected) {
  const CardInfo* card = CardInfoList::GetCardInfoById(player.order());
  cardItem->SetActive(card != nullptr);
  if (card) LogicCommon::CreateCommonCard(*cardItem, {}, *card, player.order_lv(), 0);
  // Only a friend passes a friendship value on; for others it stays empty, which Show draws as a
  // passer-by.
  Show(player.name(), player.score(),
       player.is_friend() == 1 ? std::optional(player.f_value()) : std::nullopt, selected);
}

// An NPC has no friendship, so he gets the passer mark and no bonus.
void PanelHelperItem::InitData(const NpcInfo& npc, bool selected) {
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(npc.g_id);
  LogicCommon::CreateCommonCard(*cardItem, {}, npc);
  Show(general ? general->name : "", npc.score, {}, selected);
}

void PanelHelperItem::Show(const std::string& name, int score, std::optional<int> friendship,
                           bool selected) {
  GetObject().SetName(Format("Helper{0}", index));
  labelUserName->SetText(name);
  labelScore->SetText(score);
  spriteSelected->SetActive(selected);
  spritePasser->SetActive(!friendship);
  friendGroup->SetActive(friendship.has_value());
  labelFV->SetText(friendship.value_or(0));
  // The bonus is looked up in two steps, from friendship to step and from step to attribute. If
  // either finds nothing, the bonus group is hidden and its labels are left alone.
  const auto* step = friendship ? FriendEffectInfoList::GetFriendEffectInfo(*friendship) : nullptr;
  const auto bonus = step ? EffectInfoList::GetAttributeInfoById(step->effectKey) : std::nullopt;
  bonusGroup->SetActive(bonus.has_value());
  if (!bonus) return;
  labelFEKey->SetText(bonus->name);
  labelFEValue->SetText(bonus->GetValueDes(step->effectValue));
}

void PanelHelper::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnHelp", [this] { OnClickHelp(); });
}

void PanelHelper::OnSetArgs(const Args& args) {
  if (!LogicPlayer::player()) return;
  // A list that is there but empty still takes this way: the note appears and the server is not
  // asked.
  if (const auto& npcs = ComingBattle().helperNpcList) return InitData_Npc(*npcs);
  server.Ask(Msg::Reqgethelp_Pb,
             [this](auto& reply, const Answer& answer) { InitData_Player(reply, answer); });
}

void PanelHelper::InitData_Npc(const std::vector<int>& ids) {
  std::vector<const NpcInfo*> npcs;
  for (int id : ids) {
    // Ids without a known NPC are dropped, so the later code can dereference each entry.
    if (const NpcInfo* npc = NpcInfoList::GetNpcInfo(id)) npcs.push_back(npc);
  }
  std::ranges::stable_sort(npcs, std::greater(), &NpcInfo::score);
  nobody.Show(npcs.empty(), kNoHelpers);
  list.OnClick([this, npcs](PanelHelperItem& item) {
    const NpcInfo* npc = npcs[size_t(item.index)];
    // Picking the one already appointed passes nullptr, which clears the appointment.
    ComingBattle().SetAppointHelperNpc(npc == ComingBattle().appointHelperNpc() ? nullptr : npc);
    Close();
  });
  list.Show(npcs, [this](PanelHelperItem& item, const NpcInfo* npc) {
    item.InitData(*npc, npc == ComingBattle().appointHelperNpc());
    GuideToFirst(item);
  });
}

void PanelHelper::InitData_Player(const Resgethelp_Pb& reply, const Answer& answer) {
  std::vector<std::shared_ptr<const Helplist>> players;
  for (const Helplist& player : reply.helplist()) {
    // Players whose is_use is 1 are left out. The others are held by shared pointers, because the
    // click handler and the appointment need them after this call has returned.
    if (player.is_use() != 1) players.push_back(answer.Keep(player));
  }
  std::ranges::stable_sort(players, std::greater(), &Helplist::score);
  nobody.Show(players.empty(), kNoHelpers);
  list.OnClick([this, players](PanelHelperItem& item) {
    const auto& player = players[size_t(item.index)];
    ComingBattle().SetAppointHelperPlayer(IsAppointed(*player) ? nullptr : player);
    Close();
  });
  list.Show(players, [this](PanelHelperItem& item, const auto& player) {
    item.InitData(*player, IsAppointed(*player));
    GuideToFirst(item);
  });
}

// Keeps the tutorial's button on the row with index 0. An item that was first and is now filled
// for another index, say 8, releases the binding; other items with a higher index change nothing.
void PanelHelper::GuideToFirst(const PanelHelperItem& item) {
  if (item.index != 0 && firstItem != &item.GetObject()) return;
  firstItem = item.index == 0 ? &item.GetObject() : nullptr;
  guideFirst.Bind(firstItem);
}

void PanelHelper::OnClickHelp() {
  constexpr int kHeadHeight = 76, kRowHeight = 40;
  help->GetObject().SetActive(!help->GetObject().IsActive());
  bonuses.Show(FriendEffectInfoList::friendEffectList(),
               [](BonusRow& row, const FriendEffectInfo* step) {
                 row.labelFV->SetText(Text(kFriendshipFrom, step->min_val));
                 row.labelFE->SetText(step->desc);
               });
  // The height follows the rows just shown: with 4 steps it is 76 + 40 * 4 = 236.
  help->SetHeight(kHeadHeight + kRowHeight * bonuses.Count());
}

}  // namespace game
