/*
 * Runs the war map's frame: it brings the player in, shows his state and counters, and follows the
 * battle for JingZhou. Entry goes through Begin, ReqUserMain and TakeUser to setMain, with the
 * lottery in between for a newcomer. The first setMain starts the chat connection and asks for the
 * cities, the red dots and JingZhou. Most requests here are sent without a callback; their replies
 * arrive at the handlers wired in OnInitDone, so other windows can cause a refresh merely by
 * sending the same request.
 */
#include "features/state_war/map/SceneStateWar.h"

#include "app/tables/CountryDef.h"
#include "features/state_war/LogicStateWars.h"
#include "features/state_war/camp/PanelStateWarsCamp.h"
#include "features/state_war/camp/PanelStateWarsTask.h"
#include "features/state_war/jingzhou/PanelJingZhouWar.h"
#include "features/state_war/model/StateWarConfig.h"
#include "features/state_war/model/WarChatModel.h"
#include "features/state_war/points/PanelStateWarBuff.h"
#include "features/state_war/shop/SceneStateWarsExploit.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/StateWar.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kJingZhouBeginsAt{4264};
constexpr TextId kJingZhouIsOn{4265}, kJingZhouIsShut{4266}, kJingZhouIsCounted{4281};
constexpr int kStateWarHelp = 20;

}  // namespace

Ref<SceneStateWar> SceneStateWar::Current() {
  const Ref<SceneBase> scene = SceneMgr::GetInstance().Current();
  return scene ? scene->Get<SceneStateWar>() : Ref<SceneStateWar>();
}

void SceneStateWar::OnInitDone() {
  UserModel& user = GetModel<UserModel>();
  On(user.headString, [this] { ShowHead(); });
  On(user.headQuality, [this] { ShowHead(); });
  WarChatModel& chat = GetModel<WarChatModel>();
  On(chat.chatListCountry.unread, [this] { ChatUpdate(); });
  On(chat.chatListSystem.unread, [this] { ChatUpdate(); });

  war.On(WarMsg::Resgetusermain_Pb, [this](const auto& reply) { TakeUser(reply); });
  war.On(WarMsg::Resgetcountryinfo, [this](const PBCountry::Resgetcountryinfo_Pb& camp) {
    // The dot is lit if at least one of the three rewards is waiting.
    countryRed->SetActive(camp.day_medal_reward() > 0 || camp.medal_reward() > 0 ||
                          camp.day_reward() > 0);
  });
  war.On(WarMsg::Resgeterrandinfo, [this](const PBCountry::Resgeterrandinfo_Pb& progress) {
    // Built afresh for each reply, so progress is never counted twice. The dot looks at the front
    // errand alone and so depends on the order that AdvanceWarErrands leaves.
    std::vector<StateWarsTaskData> errands = ListWarErrands();
    AdvanceWarErrands(errands, progress);
    taskRed->SetActive(!errands.empty() && errands.front().butType == StateWarsTaskData::doReward);
  });
  // Null is passed on too, and clears the contest that was kept.
  war.OnAny(WarMsg::Resgetbattlerank_Pb, [this](const auto* contest, const Answer& answer) {
    TakeJingZhou(contest ? answer.Keep(*contest) : nullptr);
  });
  server.On(Msg::Rescwgetinfo_Pb,
            [this](const Rescwgetinfo_Pb& info) { points.updateExploit(info.feat()); });

  On(GetLogic<LogicUser>().onNewDay, [this] {
    // Before his first data there is nothing to renew. For a newcomer ReqUserMain is also what
    // draws his country, so without this check midnight could draw it before he has pressed the
    // button.
    if (!isFirstGetMain) return;
    war.Send(WarMsg::Reqgetcitylist);  // the night has mended the walls
    ReqUserMain();
    ReqPanelDataBack();
    ReqJZInfo();
  });

  points.InitCoin();
  WireMenu();
  WireCities();
  ShowHead();
  ChatUpdate();
}

void SceneStateWar::WireMenu() {
  // Both closures are handed to dialogs that can outlive this scene, hence WhileAlive. The replies
  // update the counters, since exploit and points may have been spent or won in those dialogs.
  const auto askExploit = WhileAlive(this, [this] { server.Send(Msg::Reqcwgetinfo_Pb); });
  const auto askPoints = WhileAlive(this, [this] {
    points.ReqFood();
    points.ReqToken();
  });
  OnTap(head, [] { Open(PanelName::PanelHeadSelect); });
  OnTap(btnHelp, [] { Open(PanelName::PanelHelp, kStateWarHelp); });
  OnButton("Btn01Back", [] { GetLogic<LogicStateWars>().ExitStateWar(); });
  OnButton("BtnGO", [this] { view.FindPlayer(); });
  OnButton("BtnChat", [] { Open(PanelName::PanelStateWarsChat); });
  OnButton("Btn02Team", [this] { fight.EditLineUp(); });
  OnButton("Btn03Country", [=] { Open<PanelStateWarsCamp>().closeBack = askExploit; });
  OnButton("Btn04Post", [] { Open(PanelName::PanelStateWarsOffice); });
  OnButton("Btn05Paper", [] { Open(PanelName::PanelStateWarsBatLog); });
  OnButton("Btn06Mer",
           [] { SwitchTo(SceneType::SceneStateWarsExploit, SceneStateWarsExploit::kFromMap); });
  OnButton("Btn07WarHelp", [=] { Open<PanelStateWarBuff>().backReqReflesh = askPoints; });
  OnButton("Btn08Task", [=] { Open<PanelStateWarsTask>().backADD = askExploit; });
  OnButton("BtnJingZhou", [this] { ClickJingZhou(); });
}

void SceneStateWar::OnSetArgs(const Args& args) {
  LogicStateWars& logic = GetLogic<LogicStateWars>();
  // Later visits start at once, with the newcomer's flag from the arguments; on the other path the
  // flag comes with `onEntered`.
  if (logic.HasEntered()) return Begin(args.Int(0) == 1);
  // A link has led here, past the entry.
  On(logic.onEntered, [this](bool isNew) { Begin(isNew); });
  // Called after subscribing, so that the entry cannot be reported before this scene listens.
  logic.SceneTostatewar();
}

/// The war may close in the midst of a battle.
void SceneStateWar::OnHideFront() { WarFight::CloseBattle(); }

// --- The player

void SceneStateWar::Begin(bool isShowRandom) {
  // The same request serves both cases: a newcomer sends it with the lottery's button, anyone else
  // at once.
  isShowRandom ? lottery.Open([this] { ReqUserMain(); }) : ReqUserMain();
}

void SceneStateWar::ReqUserMain() { war.Send(WarMsg::Reqgetusermain_Pb, OwnZone()); }

void SceneStateWar::TakeUser(const PBCountry::Resgetusermain_Pb& user) {
  if (lottery.IsRevealing()) return;  // the answer to a second press of its button
  // The field has the form "flag|country": "1|2" means that he has just been given country 2, and
  // any other flag that he had his country before.
  const TextParts drawn(user.addcountry(), '|');
  const bool isNew = drawn.Text(0) == "1";
  map.country = GetModel<UserModel>().stateWarCountry = drawn.Int(1);
  Debugger::Log(Format("state war: first entry {0}, country {1}", int(isNew), map.country));
  // `user` is copied into the callback, because the reply is only a reference and the callback
  // waits for his tap. Until then the map stays unfilled, though the country is already stored.
  if (isNew) return lottery.Reveal(map.country, [this, user] { setMain(user); });
  lottery.Hide();
  setMain(user);
}

void SceneStateWar::setMain(const PBCountry::Resgetusermain_Pb& user) {
  points.Take(user);
  seal->SetSpriteName(CountryDef::GetCountryNameSprite(map.country));
  post->SetText(user.post() != 0 ? PostName(user.post()) : ClientConfig::GetString("min_post"));
  medals->SetText(user.medal());
  ShowMorale(user.hp());
  // `exchange` stores the new city in any case. The map moves to him only if the city has changed
  // and the first centring is done; before that the position is merely noted.
  if (std::exchange(map.currentCity, user.city()) != user.city() && isFirstPostion) {
    view.ShowCities();
    view.FindPlayer();
  }
  // True only for the first call. Later replies, such as after midnight, refresh the player's data
  // without connecting the chat again. The flag also lets the new-day handler work from here on.
  if (!std::exchange(isFirstGetMain, true)) {
    GetLogic<LogicStateWars>().StartConnectChatServer();
    war.Send(WarMsg::Reqgetcitylist);
    After(0.01, [this] {
      ReqPanelDataBack();
      ReqJZInfo();
    });
  }
  server.Send(Msg::Reqcwgetinfo_Pb);
  if (IsWarSeasonOver()) Open<PanelStateWarsCamp>();
}

void SceneStateWar::ShowHead() {
  const UserModel& user = GetModel<UserModel>();
  const TextParts text(user.headString.Get(), '_');
  // The picture's name is split at the underscore: "s_12" gives icon "12" with its own frame
  // "s_12", while another prefix gets a frame by quality, at least 1. With fewer than two parts
  // the icons stay as they are.
  if (text.Count() >= 2) {
    ResourceMgr::SetUISprite(*headIcon, ResourceType::IconGHead, text.Text(1));
    ResourceMgr::SetUISprite(*markerIcon, ResourceType::IconGHead, text.Text(1));
  }
  if (text.Count() >= 2 && text.Text(0) == "s") {
    ResourceMgr::SetUISprite(*headFrame, ResourceType::IconGHead, "s_" + text.Text(1));
  } else {
    ResourceMgr::SetUISprite(*headFrame, "Public/Atlases/Public",
                             Format("g_q_{0}", std::max(user.headQuality.Get(), 1)));
  }
}

/// A negative morale is a full one.
void SceneStateWar::ShowMorale(int hp) {
  const int most = StateWarConfig::GetInt("reset_max_hp");
  if (hp < 0) hp = most;
  // A limit of 0 in the settings would divide by zero, so at least 1 is used.
  morale->SetValue(float(hp) / float(std::max(most, 1)));
  moraleWords->SetText(Format("{0}/{1}", hp, most));
}

void SceneStateWar::ChatUpdate() {
  const WarChatModel& chat = GetModel<WarChatModel>();
  chatRed->SetActive(chat.chatListCountry.unread > 0 || chat.chatListSystem.unread > 0);
}

void SceneStateWar::ReqPanelDataBack() {
  war.Send(WarMsg::Reqgetcountryinfo);
  war.Send(WarMsg::Reqgeterrandinfo);
}

// --- JingZhou

void SceneStateWar::ReqJZInfo() { war.Send(WarMsg::Reqgetbattlerank_Pb); }

void SceneStateWar::TakeJingZhou(std::shared_ptr<const PBCountry::Resgetbattlerank_Pb> contest) {
  using enum JingZhouState;
  // Replaced before the check, so that a null reply also empties it and ClickJingZhou then does
  // nothing.
  currentRank = std::move(contest);
  if (!currentRank) return;
  const auto state = JingZhouState(currentRank->state());
  jingZhouOpen->SetActive(state == Running);
  // The words follow the state, but Counting has none of its own and leaves the earlier ones
  // standing.
  if (state == Running) jingZhouWords->SetText(Text(kJingZhouIsOn));
  if (state == Ended) jingZhouWords->SetText(Text(kJingZhouIsShut));
  if (state == Announced || state == BetweenRounds) {
    jingZhouWords->SetText(Text(kJingZhouBeginsAt, currentRank->start_time()));
  }
  PanelMgr& panels = PanelMgr::GetInstance();
  // Fights start from that list, so it may not stay open once the battle has stopped running. The
  // overview below needs no such check, as SetRank closes it by itself.
  if (state != Running && panels.GetPanelExist(PanelName::PanelJingZhouInfo)) {
    panels.ClosePanelImmediate(PanelName::PanelJingZhouInfo);
  }
  if (const auto overview = OpenedDialog<PanelJingZhouWar>()) overview->SetRank(*currentRank);
}

void SceneStateWar::ClickJingZhou() {
  using enum JingZhouState;
  if (!currentRank) return;
  const auto state = JingZhouState(currentRank->state());
  // Each state has one answer: a warning before the first round and during the count, the live
  // panel while it runs, the result between rounds and at the end. The panels get the shared
  // reply, which stays valid for them when a newer one replaces `currentRank`.
  if (state == Announced) Warn(kJingZhouIsShut);
  if (state == Running) Open<PanelJingZhouWar>(currentRank);
  if (state == BetweenRounds || state == Ended) Open<PanelJingZhouResult>(currentRank);
  if (state == Counting) Warn(kJingZhouIsCounted);
}

}  // namespace game
