/*
 * Runs the screen of a live war and keeps the player's own figures: war soul, coins, merit,
 * levels, buffs and the time of reviving. OnInitDone wires the handlers, OnSetArgs picks the
 * theater, and OnShowDone asks the server for entry, whose answer decides between member and
 * onlooker. After that, war commands arrive as chat lines and go through TakeCommand, mostly into
 * the field's lane model. Fights come back through FightBack. The end of the war is held in
 * verdict until no battle covers the scene.
 */
#include "features/country_war/live/SceneCampWar.h"

#include "app/start/SystemSetting.h"
#include "app/tables/CountryDef.h"
#include "app/time/TimeMgr.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "features/country_war/live/LiveDialogs.h"
#include "features/country_war/model/WarResults.h"
#include "features/country_war/model/WarWeek.h"
#include "features/social/LogicChat.h"
#include "features/social/model/ChatModel.h"
#include "login/model/SDKInterface.h"
#include "net/Requests.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kNoWaveYet{3229};
constexpr TextId kReviveFor{3230};
constexpr TextId<2> kWatching{3231};
constexpr TextId kRevived{3232};

int WarSetting(const std::string& name) { return country_war_configInfoList::GetValueByName(name); }

}  // namespace

void SceneCampWar::OnInitDone() {
  // Must come before WireFights, which builds the fights on this field.
  field = skin()->Attach<CampWarSceneEffect>();
  waveTime->SetText(Text(kNoWaveYet));
  reliveWords->SetText(Text(kReviveFor) + std::to_string(WarSetting("revive_need_gold")));
  WireControls();
  WireFights();
  WireCounterTips();

  On(GetModel<ChatModel>().OnRecieveCountryWar,
     [this](const ChatData& line) { ReciveCWMessage(line.data); });
  server.On(Msg::Rescwaddgameswar_Pb, [this](auto& entry) { TakeEntry(entry); });
  server.On(Msg::Resdorevive, [this](const Rescommon_Pb& reply) {
    if (!IsGrantedInWar(reply)) return;
    WaitToRevive(0);
    Done(kRevived);
  });
  const auto spend = [this](const Rescwneednum_Pb& spent) {
    SoulNum -= spent.need_num();
    ShowCounters();
  };
  // The barracks listens to the same two messages for its own count, so the scene has to lower its
  // count here as well.
  server.On(Msg::Rescwneednum_Pb, spend);
  server.On(Msg::Rescwbuybossneednum_Pb, spend);
}

void SceneCampWar::OnSetArgs(const Args& args) {
  theaterId = args.Int(0);
  warId = args.Int(1);
  // An unknown theater is played as country 1 against country 2.
  theater = Find<country_war_theaterInfo>(theaterId).value_or(
      country_war_theaterInfo{.name = "", .countryA = 1, .countryB = 2});
  myCo = GetModel<UserModel>().country;
  // The war's chat channel is "30" followed by its id, so war 7 uses "307".
  GetLogic<LogicChat>().ChannelGameSet(Format("30{0}", warId));
  IsEnd();
  if (SystemSetting::Get().SceneEffect()) After(0.1, [this] { StartRiver(); });
}

void SceneCampWar::OnShowDone() {
  // The field learns its sides before the request goes out, so it is ready when TakeEntry hands it
  // the soldiers.
  field->InitInfo(theater.countryA, theater.countryB, warId, myCo);
  server.Send(Msg::Reqcwaddgameswar_Pb, OnlyId(warId));
}

// --- Buttons

void SceneCampWar::WireControls() {
  OnButton("BtnBack", [this] { SwitchTo(SceneType::SceneCWIntegral, WarWeek::WarOf(theaterId)); });
  OnButton("BtnRelive", [this] { server.Send(Msg::Reqdorevive); });
  OnButtons("BtnBingYing", [this](std::string_view side) {
    if (IsOwnCamp(side)) Open<PanelCWCamp>(SoulNum, npcLv, npcExp);
  });
  OnButtons("BtnBuff", [this](std::string_view side) {
    if (!IsOwnCamp(side)) return;
    On(Open<PanelCWBuff>(SoulNum, buffDic).bought, [this](int buff, int stacks, int price) {
      // The dialog reports totals, so the stacks are replaced and not added. The price is deducted
      // here, and the soul is kept from falling below zero.
      buffDic[buff] = stacks;
      SoulNum = std::max(SoulNum - price, 0);
      ShowCounters();
    });
  });
}

bool SceneCampWar::IsOwnCamp(std::string_view button) const {
  // A button belongs to the player if its ending names the side of his country. Onlookers own
  // none, and neither does anyone before the entry has been taken.
  return isMember && ((button.ends_with("_A") && theater.countryA == myCo) ||
                      (button.ends_with("_B") && theater.countryB == myCo));
}

// --- Entering

void SceneCampWar::TakeEntry(const Rescwaddgameswar_Pb& entry) {
  const Cwgames& state = entry.cwgames();
  // Set first, because IsOwnCamp reads it for the two camps below.
  isMember = entry.is_war() == 1;
  lookUI->SetActive(!isMember);
  lookWords->SetText(Text(kWatching, CountryDef::GetCountryNameById(theater.countryA),
                          CountryDef::GetCountryNameById(theater.countryB)));
  fightUI->SetActive(isMember);
  campA->SetActive(IsOwnCamp("_A"));
  campB->SetActive(IsOwnCamp("_B"));
  if (isMember) TakeMembership(entry.cwguser(), state);
  // Joined just for the search: a colon in either side's list is enough.
  if ((state.a_npc_id() + state.b_npc_id()).find(':') != std::string::npos) IsSage();
  field->InitData(state, isMember);
}

void SceneCampWar::TakeMembership(const Cwguser& user, const Cwgames& state) {
  // Levels are picked from opposite sides. For a player of country B, EnemLv is A's level and
  // npcLv is B's.
  const bool isLeft = myCo == theater.countryA, isRight = myCo == theater.countryB;
  CoinNum = user.count_coin();
  SoulNum = user.num();
  FeatNum = user.count_feat();
  EnemLv = isLeft ? state.b_npc_lv() : state.a_npc_lv();
  npcLv = isRight ? state.b_npc_lv() : state.a_npc_lv();
  npcExp = isRight ? state.b_npc_exp() : state.a_npc_exp();
  buffDic = ParseWarBuffs(user.buff());
  ShowCounters();
  // The wave time follows the player's own side, as it does for AddNpc below.
  SetRefNpcTime(LatestWaveOf(isLeft ? state.a_npc_id() : state.b_npc_id()));
  WaitToRevive(user.revive_time());
  SDKInterface::GetInstance().OnCountryWarStart(myCo, warId);
}

// --- Commands

void SceneCampWar::ReciveCWMessage(std::string_view line) {
  // A line that cannot be parsed as a command is dropped.
  if (const auto command = WarCommand::Parse(line)) TakeCommand(command->kind, command->fields);
}

void SceneCampWar::TakeCommand(WarCommand::Kind kind, const TextParts& fields) {
  LaneModel& lanes = field->model;
  // For kinds that carry a soldier's id in field 1, such as NpcInWar, this number goes unused.
  const int country = fields.Int(1);
  switch (kind) {
    case WarCommand::AddNpc:
      if (!theater.Has(country)) return;
      // Soldiers are parted by '-' and their values by ':'. In "a:b:c:d:900-..." the first
      // soldier's fifth value, 900, is the time of the wave. Only the player's own waves set it.
      if (const TextParts first(TextParts(fields.Text(2), '-').Text(0), ':');
          country == myCo && first.IsInt(4)) {
        SetRefNpcTime(first.Int(4));
      }
      lanes.CreateNpc(country, fields.Text(2), '-');
      return IsSage();
    case WarCommand::AddBoss:
      // The notice is for the enemy's boss alone, but the soldier is created for either side.
      if (theater.Has(country) && country != myCo) ShowBossUI();
      return lanes.CreateNpc(country, fields.Text(2), '-');
    case WarCommand::KillNpc:
      if (theater.Has(country)) lanes.DeadNpc(fields.Text(2), country);
      return;
    case WarCommand::UpNpc: {
      const TextParts health(fields.Text(2), ':');
      return lanes.SetNpcRed(health.Text(0), health.Int(1));
    }
    case WarCommand::NpcInWar:
      return lanes.InFightState(fields.Text(1), fields.Int(2));
    case WarCommand::NpcOutWar:
      return lanes.OutFightState(fields.Text(1));
    case WarCommand::BuildAtk:
      return lanes.SetBuilds(country, fields.Text(2));
    case WarCommand::AddNum:
      SoulNum += fields.Int(2);
      return ShowCounters();
    case WarCommand::UpNpcLv:
      return TakeLevel(fields);
    case WarCommand::GameOver:
      return EndWar(fields);
  }
}

void SceneCampWar::TakeLevel(const TextParts& fields) {
  if (!isMember || !theater.Has(fields.Int(1))) return;
  if (fields.Int(1) == myCo) {
    npcLv = fields.Int(2);
    // Put together again as "has|needs", the form that the barracks splits: 30 and 100 become
    // "30|100".
    npcExp = fields.Text(3) + "|" + fields.Text(4);
  } else {
    EnemLv = fields.Int(2);
  }
  ShowCounters();
}

void SceneCampWar::EndWar(const TextParts& fields) {
  // Looks for the player's own side in the two fields and reports it once. A verdict other than
  // WarWon is reported as a failure, and onlookers of a third country report nothing.
  for (const int at : {1, 2}) {
    const TextParts side(fields.Text(at), ':');
    if (side.Int(0) != myCo) continue;
    SDKInterface& channel = SDKInterface::GetInstance();
    side.Int(1) == WarWon ? channel.OnCountryWarComplete(myCo, warId)
                          : channel.OnCountryWarFailed(myCo, warId);
    break;
  }
  // Stored before the battle is stopped, because its end can lead to ShowResult through onBack.
  verdict = fields;
  const Ref<Player> battle = LogicPlayer::player();
  if (battle && !battle->uiFighting) GetLogic<LogicPlayer>().Stop();  // there is nobody to fight
  // If a battle is still on, the result waits, and onBack shows it when the battle closes.
  if (!LogicPlayer::player()) ShowResult();
}

void SceneCampWar::ShowResult() {
  if (!verdict) return;
  // Taking the verdict out leaves nothing behind, so a second call returns early and the dialog
  // opens once.
  const TextParts sides = *std::exchange(verdict, std::nullopt);
  Open<PanelCWResult>(sides.Text(1), sides.Text(2), warId).closeBack = [] {
    SwitchTo(SceneType::SceneCampWarInfo);
  };
}

// --- The player's fights

void SceneCampWar::WireFights() {
  fights.emplace(*field);
  // Compared anew at each tap, so the wait ends by itself when the server's time reaches reliveAt.
  fights->isWaitingToRevive = [this] { return reliveAt > ServerNow(); };
  On(fights->onFought, [this](bool win, const Rescwendwar_Pb* gains) { FightBack(win, gains); });
  On(fights->onBack, [this] { ShowResult(); });
}

/// Bought buffs are not used up by a fight.
void SceneCampWar::FightBack(bool win, const Rescwendwar_Pb* gains) {
  readyTip->SetActive(false);
  // Null means that the server has not told the gains. A fight that was broken off brings an empty
  // message instead, adds zeros and goes on to the wait below.
  if (!gains) return;
  UserModel& user = GetModel<UserModel>();
  // The gains go to the player's account and to the counters of this war, which are kept apart.
  user.coin += gains->coin();
  user.countywar_feat += gains->feat();
  CoinNum += gains->coin();
  SoulNum += gains->num();
  FeatNum += gains->feat();
  ShowCounters();
  // With the server's time at 1000 and a setting of 30, the player can fight again from 1030.
  if (!win) WaitToRevive(ServerNow() + WarSetting("revive_time"));
  bossShow->SetActive(false);
}

}  // namespace game
