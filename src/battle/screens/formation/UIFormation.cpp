/*
 * Runs the editing of a line-up on the stage before a fight. OnInitDone wires the buttons and
 * subscribes to the line-up, the helper, the goddess and the stage, so what the opened panels
 * change comes back as events that redraw this screen. Picked members go to OnSelectorCard, which
 * changes a local line-up at once or sends a request and counts it in savesUnderWay. OnClickFight
 * refuses while that count is above 0, checks the line-up against the stage's limits, then tells
 * the story and calls StartReady.
 */
#include "battle/screens/formation/UIFormation.h"

#include "battle/LogicCorps.h"
#include "battle/LogicPlayer.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/screens/Player.h"
#include "battle/screens/formation/Battlefield3DFormation.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/model/skills/ComboPassiveInfo.h"
#include "cards/picker/PickCards.h"
#include "engine/base/WhileAlive.h"
#include "features/campaign/model/PveElitesModel.h"
#include "features/campaign/model/StageInfo.h"
#include "features/home/model/GoddessModel.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Common.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kNoBonds{1006}, kEmptyLineUp{1007}, kStillSaving{4204};
constexpr TextId<1> kCountLimit{1009}, kWhoLimit{1010}, kLevelLimit{1011}, kQualityLimit{1012};
constexpr int kFromFormation = 1;  // where the tutorial's team scene was entered

/// Returns "3~7", "≥3" or "≤7".
std::string RangeText(int low, int high) {
  // kNoBound on one side leaves only the other bound in the text.
  if (low == CardSelector::kNoBound) return Format("≤{0}", high);
  return high == CardSelector::kNoBound ? Format("≥{0}", low) : Format("{0}~{1}", low, high);
}

std::vector<std::string> LimitTexts(const StageInfo& stage) {
  std::vector<std::string> texts;
  if (stage.hasLimitCount()) texts.push_back(Text(kCountLimit, stage.limitCount));
  const CardSelector limits = stage.cardSelector.value_or(CardSelector());
  if (limits.limitCountry()) texts.push_back(Text(kWhoLimit, limits.limitCountryDes()));
  if (limits.limitGender()) texts.push_back(Text(kWhoLimit, limits.limitGenderDes()));
  if (limits.limitLvMin())
    texts.push_back(Text(kLevelLimit, RangeText(limits.lvMin, limits.lvMax)));
  // One bound is enough for this text, as RangeText copes with a missing side.
  if (limits.limitQltMin() || limits.limitQltMax()) {
    texts.push_back(Text(kQualityLimit, RangeText(limits.qltMin, limits.qltMax)));
  }
  return texts;
}

/// How many generals may stand in the line-up.
int MostOf(const PlayerData& battle) {
  const StageInfo* stage = battle.pveStageInfo;
  const int most = CorpsDef::CORPS_SLEF_GENERAL_NUM;
  // The stage can only lower the limit: a count above CORPS_SLEF_GENERAL_NUM yields that constant,
  // and one below 1 yields 1.
  return stage && stage->hasLimitCount() ? std::clamp(stage->limitCount, 1, most) : most;
}

// Empty both without a stage and for a stage without a selector, so callers need one check only.
std::optional<CardSelector> LimitsOf(const PlayerData& battle) {
  return battle.pveStageInfo ? battle.pveStageInfo->cardSelector : std::nullopt;
}

}  // namespace

UIFormation::UIFormation(Player& player) : player(player), playerData(player.playerData) {
  SetMainSkinPath("Game/Player/UIFormation/UIFormation");
}

void UIFormation::OnInitDone() {
  OnButton("BtnBack", [this] { OnClickBack(); });
  OnButton("BtnFight", [this] { OnClickFight(); });
  OnButton("BtnFormation", [this] { OnClickFormation(); });
  OnButton("BtnLeader", [this] { Open(PanelName::PanelLeader, playerData.corpsModel); });
  OnButton("BtnCombo", [this] { OnClickCombo(); });
  OnButton("BtnGuideTeam", [this] { OnClickGuideTeam(); });
  OnButtons("BtnHelper", [this](std::string_view) { OnClickHelper(); });
  OnButtons("BtnGoddess", [this](std::string_view) { OnClickGoddess(); });

  btnFight->SetActive(playerData.fightEnabled());
  btnGuideTeam->SetActive(playerData.type == PlayerType::PveNormalSetting &&
                          GetModel<UserModel>().lv <= ClientConfig::GetInt("GuideTeamMaxLv"));
  helperLock->SetActive(!CheckUnlock(UnlockId::FightHelp));
  // A battle may come without a line-up. Then nothing is subscribed to and the score is not drawn,
  // while the updates below cope with the null.
  if (playerData.corpsModel) FollowLineUp(*playerData.corpsModel);
  UpdateCorpsLeader();
  UpdateLimit();

  On(playerData.helperChanged, [this] { SetHelper(); });
  On(GetModel<GoddessModel>().updateDosetwar, [this] { SetGoddess(); });
  On(player.bf3DF->onBusynessChange, [this](bool busy) { OnBusynessChange(busy); });
  SetHelper();
  SetGoddess();
  // The stage may have become busy before the subscription above, so its present state is applied
  // by hand.
  if (player.bf3DF->busyness()) OnBusynessChange(true);

  // Any answer ends the saving, a missing one too.
  server.OnAny(Msg::Rescorpschangemem_Pb, [this] {
    // The floor of 0 keeps an answer that was not counted here from making the number negative,
    // which would hide a later save from OnClickFight.
    savesUnderWay = std::max(savesUnderWay - 1, 0);
    GetLogic<LogicPlayer>().onSetFormationFinish.Raise();
  });
  server.OnAny(Msg::reselitechangemem, [this] {
    savesUnderWay = std::max(savesUnderWay - 1, 0);
    GetModel<PveElitesModel>().membersSaved.Raise();
  });
}

void UIFormation::FollowLineUp(CorpsModel& corps) {
  On(corps.score, [this] { UpdateCorpsScore(); });
  On(corps.priority, [this] { UpdateCorpsScore(); });
  // A new leader counts as a finished change of the formation, so the same event is raised as
  // after saving members.
  On(corps.leaderCard, [this] {
    UpdateCorpsLeader();
    GetLogic<LogicPlayer>().onSetFormationFinish.Raise();
  });
  UpdateCorpsScore();
}

// --- What it shows

void UIFormation::UpdateCorpsLeader() {
  // The line-up, its leader and the leader's card may each be missing; in any of these cases the
  // leader button is hidden.
  const CorpsMember* leader = playerData.corpsModel ? playerData.corpsModel->leader() : nullptr;
  const CardModel* card = leader ? leader->cardModel() : nullptr;
  btnLeader->SetActive(card != nullptr);
  if (card) LogicCommon::CreateCommonCard(*leaderCardItem, {}, *card);
}

// Dereferences the line-up unchecked, so it is called only from FollowLineUp and the handlers set
// there.
void UIFormation::UpdateCorpsScore() {
  labelCorpsScore->SetText(playerData.corpsModel->score);
  labelCorpsSenteValue->SetText(playerData.corpsModel->priority);
}

void UIFormation::UpdateLimit() {
  constexpr int kHeadHeight = 62, kRowHeight = 28;
  std::vector<std::string> texts;
  if (playerData.pveStageInfo) texts = LimitTexts(*playerData.pveStageInfo);
  limitBg->SetActive(!texts.empty());
  // Two limits give 62 + 28 * 2 = 118.
  limitBg->Get<Widget>()->SetHeight(kHeadHeight + kRowHeight * int(texts.size()));
  limitGrid.Show(texts, [](LimitRow& row, const std::string& text) { row.words->SetText(text); });
}

// The helper is chosen by rank: the NPC from npcHelperInfo, then the appointed player, then the
// appointed NPC. The last also steps in when the player's card is unknown. The empty button shows
// only if a helper may be selected and none was found.
void UIFormation::SetHelper() {
  const auto& chosen = playerData.appointHelperPlayer();
  const NpcInfo* npc = playerData.npcHelperInfo();
  const CardInfo* card = chosen && !npc ? CardInfoList::GetCardInfoById(chosen->order()) : nullptr;
  if (!npc && !card) npc = playerData.appointHelperNpc();
  btnHelperCard->SetActive(npc || card);
  btnHelper->SetActive(playerData.allowSelectHelper() && !npc && !card);
  if (npc) LogicCommon::CreateCommonCard(*helper, {}, *npc);
  if (card) LogicCommon::CreateCommonCard(*helper, {}, *card, chosen->order_lv(), 0);
  // The slots are laid out after the buttons were shown or hidden, as that changes which of them
  // take part.
  LayOutAgain(*slots);
}

void UIFormation::SetGoddess() {
  const GoddessModel& owned = GetModel<GoddessModel>();
  const OwnedGoddess* atWar = owned.curGoddess();
  const auto row = atWar ? Find<GoddessInfo>(atWar->g_id) : std::nullopt;
  goddess->GetObject().SetActive(row.has_value());
  // The empty button asks only whether one is at war, so a goddess at war without a GoddessInfo
  // row leaves both buttons hidden.
  btnGoddess->SetActive(!atWar && !owned.allGoddessList.empty());
  if (row) goddess->Show(*row, atWar->star);
  LayOutAgain(*slots);
}

void UIFormation::OnBusynessChange(bool busy) {
  // Members, helper and fight are locked while the stage is busy; the other buttons keep working.
  for (Object* button : {&*btnFormation, &*btnHelper, &*btnHelperCard, &*btnFight}) {
    button->Get<TapBox>()->SetEnabled(!busy);
  }
  // With isRobotOpen the fight starts by itself once the stage is free, through the same checks as
  // a tap.
  if (!busy && playerData.isRobotOpen) OnClickFight();
}

// --- The members

void UIFormation::OnClickFormation() {
  if (!playerData.corpsModel) return;
  const std::optional<CardSelector> limits = LimitsOf(playerData);
  std::vector<int> members;
  for (const CorpsMember& member : playerData.corpsModel->corpsMembers()) {
    const CardModel* card = member.cardModel();
    // Members without a card or caught by the stage's limits are not offered as already selected.
    if (card && !(limits && limits->Filter(*card))) members.push_back(member.cardIndex);
  }
  const int most = MostOf(playerData);
  if (std::ssize(members) > most) {
    const int leader = playerData.corpsModel->leaderCard;
    // The leader moves to the front so that the cut cannot drop him. With room for 3, members 11,
    // 12, 13, 14 and leader 14 become 14, 11, 12.
    std::ranges::stable_partition(members, [=](int card) { return card == leader; });
    members.resize(size_t(most));
  }
  const auto chosen =
      WhileAlive(this, [this](const std::vector<int>& cards) { OnSelectorCard(cards); });
  // A battle can bring its own picker, which replaces the common one and gets just the members and
  // the callback.
  if (playerData.pickCards) return playerData.pickCards(members, chosen);

  CardChoice choice{.selectLimit = most,
                    .hadSelectRecords = members,
                    .isCanSelectSameGeneral = false,
                    .cardSelect = limits,
                    .sortType = CardChoice::SortType::Atk_dictance,
                    .OnClickBack = chosen};
  // Elites choose only from the cards of the current part's country, or from team 0 if the part is
  // not found.
  if (playerData.corpsModel->type == CorpsType::ELITES) {
    const auto part = Find<ElitePartInfo>(GetModel<PveElitesModel>().nowpid);
    choice.cardList = GetModel<CardLibraryModel>().GetCardListByTeam(part ? part->country : 0);
  }
  PickCards(*this, std::move(choice), LayerType::PanelUpperPlayer);
}

/// A line-up that the server keeps changes only when the server says so.
void UIFormation::OnSelectorCard(const std::vector<int>& cards) {
  if (cards.empty()) return Warn(kNobodyChosen);
  // The line-up is not checked here, as OnClickFormation opens no picker without one.
  CorpsModel& corps = *playerData.corpsModel;
  if (corps.type == CorpsType::ELITES) {
    Reqelitechangemem_Pb request;
    request.set_part(GetModel<PveElitesModel>().nowpid);
    request.mutable_ids()->Add(cards.begin(), cards.end());
    // Counted before sending, so the fight is held back from the moment the request goes out.
    ++savesUnderWay;
    server.Send(Msg::reqelitechangemem, request);
  } else if (corps.isLocal()) {
    corps.SetCorpsMember(cards);
  } else {
    // Under limits or with too many members, the picker began with a list that may be shorter than
    // the line-up. KeepWhileCut is therefore given the line-up before the new list is sent.
    if (LimitsOf(playerData) || corps.num() > MostOf(playerData)) {
      GetLogic<LogicCorps>().KeepWhileCut(corps);
    }
    Reqcorpschangemem_Pb request;
    request.set_type(int(corps.type));
    request.mutable_ids()->Add(cards.begin(), cards.end());
    ++savesUnderWay;
    server.Send(Msg::Reqcorpschangemem_Pb, request);
  }
}

// --- The other buttons

void UIFormation::OnClickCombo() {
  std::vector<ComboPassiveInfo> bonds;
  for (const PersonFormation& person : player.bf3DF->persons()) {
    for (int id : person.personFormationInfo.generalInfo->all_general_friend) {
      // Generals who share a bond each list its id, so it is taken only once.
      if (std::ranges::count(bonds, id, &ComboPassiveInfo::id) > 0) continue;
      if (auto bond = ComboPassiveInfoList::GetComboPassiveInfoById(id)) bonds.push_back(*bond);
    }
  }
  // PanelGeneralFriendInFormation logs an error for an empty list, so it is not opened with one.
  if (bonds.empty()) return Warn(kNoBonds);
  Open(PanelName::PanelGeneralFriendInFormation, bonds);
}

void UIFormation::OnClickHelper() {
  if (playerData.allowSelectHelper() && CheckUnlock(UnlockId::FightHelp, true)) {
    Open(PanelName::PanelHelper);
  }
}

void UIFormation::OnClickGoddess() {
  if (CheckUnlock(UnlockId::Goddess, true)) Open(PanelName::PanelGoddess);
}

void UIFormation::OnClickFight() {
  if (isTalking) return;
  // Until the answer is in, corps may still hold the old members, and the checks below would judge
  // those.
  if (savesUnderWay > 0) return Warn(kStillSaving);
  const CorpsModel* corps = playerData.corpsModel.get();
  if (!corps || corps->num() == 0) return Warn(kEmptyLineUp);
  if (const int most = MostOf(playerData); corps->num() > most)
    return Warn(Text(kCountLimit, most));
  const std::optional<CardSelector> limits = LimitsOf(playerData);
  for (const CorpsMember& member : corps->corpsMembers()) {
    if (!limits || !member.cardModel()) continue;
    // The first member who breaks a limit ends the check, and the warning gives his reason.
    if (const auto reason = limits->FilterString(*member.cardModel())) return Warn(*reason);
  }
  // Set before the story and not cleared here, so neither a second tap nor the robot can start the
  // fight twice.
  isTalking = true;
  playerData.TellStory(PlayerData::Story::Before,
                       WhileAlive(this, [this] { player.StartReady(); }));
}

void UIFormation::OnClickBack() {
  LogicPlayer& logic = GetLogic<LogicPlayer>();
  // A listener may end this screen while it handles the event, so IsAlive is asked before the
  // battle is stopped.
  logic.onBackInFormation.Raise();
  if (IsAlive()) logic.Stop();
}

void UIFormation::OnClickGuideTeam() {
  GetLogic<LogicPlayer>().Stop();
  SwitchTo(SceneType::SceneGuideTeam, kFromFormation);
}

}  // namespace game
