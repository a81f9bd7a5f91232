/*
 * Draws the mastery board of the selected type and lets the player level its nodes or reset the
 * type. Data arrives in two steps: InitData asks for the points, TakePoints stores them and asks
 * for the nodes, and ShowNodes then fills the board and its lines. A level-up or an accepted reset
 * ends in InitData, so the levels shown come from the server's replies and are not counted up
 * locally. A reset takes two exchanges: OfferReset stores the type and its prices, and Reset uses
 * them later.
 */
#include "features/rewards/mastery/SceneMastery.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "features/shared/growth/GrowthEffects.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kNodeIsAtTop{2211};
constexpr TextId kTooFewMasteryPoints{2212};
constexpr TextId kNothingToReset{2213};
constexpr TextId kMasteryTitle{33007};

constexpr int kMasteryHelp = 18;
constexpr ShortRule kResetPrice{10000, Text201, ShortDigits::Decimals};

}  // namespace

void ItemMastery::SetData(const MasteryInfo& info, std::optional<int> level) {
  constexpr int kPlainNode = 2;
  btnSkill->SetAtlas(level ? ResourceMgr::GetUIAtlas(ResourceType::IconSkill)
                           : ResourceMgr::GetUIAtlas("Icon/PaleSkillAtlas"));
  btnSkill->SetSpriteName(info.pic);
  // The locked frame is tested first, so show_type matters only for an unlocked node.
  skillBg->SetSpriteName(!level                         ? "bg_tx_m_1"
                         : info.show_type == kPlainNode ? "bg_tx_m_7"
                                                        : "bg_tx_m_5");
  labelMasteryName->SetText(info.name);

  lockedWords->SetText(level ? "" : info.desc);
  effects->SetText(level ? info.EffectsAt(*level) : "");
  maxbg->SetActive(level.has_value());
  if (!level) return;
  // With max_lv 10, level 3 gives "3/10", while level 10 gives a coloured "10" without the
  // maximum.
  labelMax->SetText(*level < info.max_lv ? Format("{0}/{1}", *level, info.max_lv)
                                         : Format("[ffc001]{0}[-]", *level));
}

void SceneMastery::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kMasteryTitle), kMasteryHelp);
  tabs.Select(0);
  On(tabs.selected, [this](int) { AskForNodes(); });
  OnButton("BtnPay", [this] { server.Send(Msg::Reqgetmasteryreset_Pb, OnlyType(SelectedType())); });
  OnButton("BtnMoney", [this] { Reset(ResetWith::Gold); });
  OnButton("BtnCoin", [this] { Reset(ResetWith::Coin); });
  OnButton("BtnClose", [this] { resetDialog->SetActive(false); });
  OnTap(resetMask, [this] { resetDialog->SetActive(false); });

  server.On(Msg::Resgetmastery_Pb, [this](auto& reply) { TakePoints(reply); });
  // The type is read from the request being answered, which lets ShowNodes drop a reply for a tab
  // that is no longer selected.
  server.On(Msg::Resgetmasterylist_Pb, [this](auto& reply, const Answer& answer) {
    ShowNodes(answer.Asked<Reqonlytype_Pb>().type(), reply);
  });
  server.On(Msg::Resgetmasteryreset_Pb, [this](auto& prices, const Answer& answer) {
    OfferReset(answer.Asked<Reqonlytype_Pb>().type(), prices);
  });
}

void SceneMastery::OnSetArgs(const Args&) { InitData(); }

void SceneMastery::TakePoints(const Resgetmastery_Pb& reply) {
  masteryValue = reply.mastery_num();
  points.Show(masteryValue);
  // Cleared first so that a type the reply leaves out counts as 0: operator[] below inserts a zero
  // for it.
  masteryLv.clear();
  for (const Masterytype& type : reply.masterytype()) masteryLv[type.type()] = type.up_num();
  for (int i = 0; i < upnum.Count(); ++i) upnum[i]->SetText(masteryLv[i + 1]);
  AskForNodes();
}

void SceneMastery::AskForNodes() {
  server.Send(Msg::Reqgetmasterylist_Pb, OnlyType(SelectedType()));
}

void SceneMastery::ShowNodes(int type, const Resgetmasterylist_Pb& reply) {
  if (type != SelectedType()) return;  // the player has gone on to another tab
  ShowNeed(reply.up_need());
  std::map<int, int> levels;
  for (const Masteryeft& node : reply.masteryeft()) levels[node.m_id()] = node.lv();

  board->SetActive(true);
  itemMasterys.Show(MasteryInfo::ITEMNUM, [&](ItemMastery& node, int index) {
    const auto info = Find<MasteryInfo>(MasteryInfo::IdOf(type, index + 1));
    node.GetObject().SetActive(info.has_value());
    if (!info) return;
    // Being in the reply is what unlocks a node, so level 0 there differs from no level at all.
    const auto level = levels.contains(info->id) ? std::optional(levels[info->id]) : std::nullopt;
    node.SetData(*info, level);
    // Both info and level are captured by value because they are locals that end with this
    // callback.
    node.OnTap(node.btnSkill, [this, info = *info, level] {
      if (level) LevelUp(info, *level);
    });
  });
  ShowLines(type, levels);
}

/// A line is named by the slots that it joins, such as "3_4", and is lit once all are unlocked.
void SceneMastery::ShowLines(int type, const std::map<int, int>& levels) {
  for (const Ref<Object>& line : lines->Children()) {
    // For type 2, "3_4" needs ids 18 and 19 among the levels. A name without numbers would be lit,
    // as all_of holds for an empty range.
    const bool isLit = std::ranges::all_of(ParseInts(line->Name(), '_'), [&](int slot) {
      return levels.contains(MasteryInfo::IdOf(type, slot));
    });
    line->Find("Lit")->SetActive(isLit);
  }
}

void SceneMastery::ShowNeed(int points) {
  masteryNeedValue = points;
  needLabel->SetText(points);
}

void SceneMastery::LevelUp(const MasteryInfo& info, int level) {
  if (level >= info.max_lv) return Warn(kNodeIsAtTop);
  // The cost is one value for the whole board, last set by ShowNeed, not one per node.
  if (masteryValue < masteryNeedValue) return Warn(kTooFewMasteryPoints);

  Reqmasteryuplv_Pb request;
  request.set_type(info.type);
  request.set_m_id(info.id);
  // Turns the id back into a zero-based index: with 15 slots, id 16 (type 2, slot 1) gives 30 % 15
  // = 0 and id 30 gives 44 % 15 = 14.
  const int slot = (info.id + MasteryInfo::ITEMNUM - 1) % MasteryInfo::ITEMNUM;
  server.Ask(Msg::Reqmasteryuplv_Pb, request, [this, slot](const Resmasteryuplv_Pb& reply) {
    ShowNeed(reply.up_need());
    PlayAt(*upEffect, itemMasterys[slot].GetObject());
    InitData();
  });
}

void SceneMastery::OfferReset(int type, const Resgetmasteryreset_Pb& prices) {
  if (type != SelectedType()) return;
  if (masteryLv[type] < 1) return Warn(kNothingToReset);
  // Kept with the prices so that Reset sends the type the dialog was opened for, not whichever tab
  // is selected by then.
  resetType = type;
  resetMoney = prices.need_gold();
  resetCoin = prices.need_coin();
  goldPrice->SetText(ShortNumber(resetMoney, kResetPrice));
  coinPrice->SetText(ShortNumber(resetCoin, kResetPrice));
  resetLevels->SetText(Text(kLevelIs, masteryLv[type]));
  resetDialog->SetActive(true);
}

void SceneMastery::Reset(ResetWith money) {
  const UserModel& user = GetModel<UserModel>();
  if (money == ResetWith::Gold && user.gold < resetMoney) return Warn(kTooLittleGold);
  if (money == ResetWith::Coin && user.coin < resetCoin) return Warn(kTooFewCoins);

  Reqmasteryreset_Pb request;
  request.set_type(resetType);
  request.set_use_type(int(money));
  server.Ask(Msg::Reqmasteryreset_Pb, request, [this](const Rescommon_Pb& reply) {
    // A refusal leaves the dialog open and the shown levels untouched.
    if (reply.is_ok() != 1) return;
    upEffect->SetActive(false);
    resetDialog->SetActive(false);
    InitData();
  });
}

}  // namespace game
