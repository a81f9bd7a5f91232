// The war map's cities: who holds them, marching to them and attacking them.
#include "app/text/ButtonTexts.h"
#include "app/text/ReplaceAll.h"
#include "features/state_war/LogicStateWars.h"
#include "features/state_war/city/PanelStateWarCity.h"
#include "features/state_war/city/WarResults.h"
#include "features/state_war/map/SceneStateWar.h"
#include "features/state_war/model/StateWarConfig.h"
#include "features/state_war/model/WarChatModel.h"
#include "features/state_war/points/PanelStateWarAlert.h"
#include "net/ToItems.h"
#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

constexpr TextId kAlreadyThere{3631}, kAskMove{3632}, kDontAskAgain{3633}, kNoWay{3634};
constexpr TextId kAskAttackEmpty{3635}, kAttackWord{3636}, kNotBesideIt{3637},
    kTooFewActionPoints{3638};

// The bracketed code colours what follows it in a label, and [-] ends the colour, so the rest of
// the sentence keeps its own.
std::string InGreen(const auto& value) { return Format("[00ff00]{0}[-]", value); }

}  // namespace

void SceneStateWar::WireCities() {
  view.clicked = [this](int city) { ClickCity(city); };
  view.looked = [this](int city) { LookCity(city); };
  view.helped = [this](int city) { HelpCity(city); };
  view.Build();
  war.On(WarMsg::Resgetcitylist, [this](const auto& list) { TakeCities(list); });
  // `OnAny` also runs for a refusal, which arrives as a null pointer. An accepted start needs
  // nothing here.
  war.OnAny(WarMsg::Resstartwar_Pb, [this](const auto* start) {
    if (!start) war.Send(WarMsg::Reqgetcitylist);  // refused: the map may be out of date
  });
  war.OnAny(WarMsg::Resendwar_Pb, [this](const auto* result) { EndwarResultHandler(result); });
  On(GetModel<WarChatModel>().OnCityHpChange, [this](const std::string& line) {
    // The line is copied into the delayed call, because the event lends only a reference. The
    // panel and the city are looked up when the call runs, so they are current by then.
    After(0.1, [this, line] { UpdateCityHP(TextParts(line, '|')); });
  });
}

// --- Who holds them

void SceneStateWar::TakeCities(const PBCountry::Resgetcitylist_Pb& list) {
  std::vector<LiveCity> cities;
  for (const PBCountry::Citys& city : list.citys()) {
    cities.push_back({city.city(), city.country(), city.hp(), city.can_atk_time()});
  }
  // The new list goes into the map before the view draws, as the view reads each city's state from
  // there.
  map.SetCities(cities);
  view.ShowCities();
  // The map is centred on the player by itself only once. While his city or the list is still
  // unknown the flag stays unset, so a later list can do it.
  if (isFirstPostion || map.currentCity == 0 || !map.HasCities()) return;
  isFirstPostion = true;
  After(0.2, [this] { view.FindPlayer(); });
}

/// Takes a line "cityhp|city|country|hit points".
void SceneStateWar::UpdateCityHP(const TextParts& line) {
  // Field 0 is the tag: "cityhp|12|2|800" gives city 12, country 2 and 800 hit points.
  const int city = line.Int(1), country = line.Int(2);
  LiveCity* live = map.Live(city);
  // Country and hit points must be real numbers. Otherwise a garbled country would differ from the
  // holder and pass for a conquest below.
  if (map.currentCity == 0 || !live || !line.IsInt(2) || !line.IsInt(3)) return;
  const Ref<PanelStateWarCity> panel = OpenedDialog<PanelStateWarCity>();
  // The same holder means that only the hit points changed, so one cell and the open panel are
  // enough. Another holder means that the city has fallen, which takes the steps after this block.
  if (live->country == country) {
    live->hp = line.Int(3);
    view.ShowNews(city);
    if (panel) panel->FightBackSet(city, country, live->hp);
    return;
  }
  if (panel) panel->CloseImmediate();
  // A player who stood in the fallen city is put in his capital at once, without a march request.
  // The list asked for next brings the new holder.
  if (city == map.currentCity) ServerMoveEnd(map.Capital());
  war.Send(WarMsg::Reqgetcitylist);
}

// --- Marching

void SceneStateWar::HelpCity(int city) {
  if (city == map.currentCity) return Warn(kAlreadyThere);
  const WarMap::Route route = map.StartMoveFind(map.currentCity, city);
  if (route.empty() || !map.Info(city)) return Warn(kNoWay);
  if (!showDlalog) return OKMove(route);
  // Each city of the route costs `move_need`: three cities at 2 points each make the question say
  // 6.
  const int cost = int(route.size()) * ClientConfig::GetInt("move_need");
  const std::string question = ReplaceAll(ReplaceAll(Text(kAskMove), "{XX}", InGreen(cost)), "{YY}",
                                          InGreen(map.Info(city)->name));
  auto& alert = Open<PanelStateWarAlert>();
  alert.InitData(question, true, Text(kDontAskAgain), Text(kOkText));
  // The route is captured by value, since the local one is gone when the player answers. His
  // choice about being asked again is stored before the march starts.
  alert.okBack = WhileAlive(this, [this, route](bool askNextTime) {
    showDlalog = askNextTime;
    OKMove(route);
  });
}

/// The reply names the city reached. An id of 0 is a refusal: the map may be out of date.
void SceneStateWar::OKMove(const WarMap::Route& route) {
  PBCountry::Reqmovetocity_Pb move;
  std::string& ids = *move.mutable_move_ids();
  // Joins the ids in marching order, with no bar before the first: cities 3, 7 and 9 become
  // "3|7|9".
  for (const int city : route) ids += (ids.empty() ? "" : "|") + std::to_string(city);
  war.Ask(WarMsg::Reqmovetocity_Pb, move, [this](const PBCountry::Rescommon_Pb& reached) {
    map.Info(reached.is_ok()) ? ServerMoveEnd(reached.is_ok()) : war.Send(WarMsg::Reqgetcitylist);
    // The move points are asked for again after a refusal too, so the display follows the server
    // either way.
    points.ReqToken();
  });
}

// The current city is set first, because `FindPlayer` centres on whatever the map holds as
// current.
void SceneStateWar::ServerMoveEnd(int city) {
  map.currentCity = city;
  if (map.Info(city) && map.Info(city)->IsCapitalOf(map.country)) ShowMorale(-1);
  view.FindPlayer();
}

// --- Attacking

void SceneStateWar::ClickCity(int city) {
  // The order of the checks decides the outcome: a city without live state is ignored, an own city
  // opens the menu, one that can't be attacked gives a warning, and only then is the first page of
  // defenders requested.
  if (!map.Live(city)) return;
  if (map.IsOwn(city)) return view.ShowMenu(city);
  if (!map.CheckCityIsAtk(city)) return Warn(kNoWay);
  war.Ask(WarMsg::Reqgetcityuser_Pb, CityPage(city, 1),
          [this, city](const PBCountry::Resgetcityuser_Pb& defenders, const Answer& answer) {
            // `Keep` turns the reply into a shared pointer, so that the panel can hold on to it
            // after this callback has returned.
            LookBorderTown(answer.Keep(defenders), city);
          });
}

void SceneStateWar::LookCity(int city) {
  if (!map.Live(city)) return;
  // Opened without defenders, the panel serves for looking, and a city chosen in it goes through
  // the same checks and question as help from the menu.
  Open<PanelStateWarCity>(city, *map.Live(city)).clickBack =
      WhileAlive(this, [this](int chosen) { HelpCity(chosen); });
}

void SceneStateWar::LookBorderTown(std::shared_ptr<const PBCountry::Resgetcityuser_Pb> defenders,
                                   int city) {
  // Looked up again, because the reply comes later than the click and a new list may have replaced
  // the cities.
  if (!map.Live(city) || !map.Info(city)) return;
  if (defenders->count_num() != 0) {
    Open<PanelStateWarCity>(city, *map.Live(city), defenders, map.currentCity);
    return;
  }
  PanelMgr::GetInstance().Alert(Text(kAskAttackEmpty), Text(kAttackWord), false,
                                WhileAlive(this, [this, city] { EmptyAtkCity(city); }), {});
}

/// The outcome comes as the reply to the end of a battle would.
void SceneStateWar::EmptyAtkCity(int city) {
  // Checked only now, since the player may have been moved while the question was open.
  // `LookBorderTown` has already made sure that the city has a row.
  if (!map.Info(city)->Borders(map.currentCity)) return Warn(kNotBesideIt);
  if (points.Food() < StateWarConfig::GetInt("atk_need_action")) return Warn(kTooFewActionPoints);
  // Both fields must be set before the request goes out: `EndwarResultHandler` reads them to know
  // which city was meant and that no battle was played.
  attackedCity = city;
  isEmpty = true;
  war.Send(WarMsg::Reqstartwar_Pb, DefenderOf(city, "0"));
}

void SceneStateWar::EntryFight(int city, const std::string& uid) {
  attackedCity = city;
  isEmpty = false;
  // A city without a row is fought over on background 1. The closing callback captures nothing of
  // the scene and looks the logic up when the battle ends.
  fight.Start(PlayerType::StateWar, map.Info(city) ? map.Info(city)->bg : 1, city, uid,
              [] { GetLogic<LogicStateWars>().EndWar(); });
}

/// Without a result the server has refused the report: the city has changed hands meanwhile.
void SceneStateWar::EndwarResultHandler(const PBCountry::Resendwar_Pb* result) {
  // These are the hit points as last known here. The result panels get them together with those
  // after the fight, so they are read before a new list is requested.
  const int hp = map.Live(attackedCity) ? map.Live(attackedCity)->hp : 0;
  if (!result) {
    fight.ClosePlayer();
  } else if (isEmpty || fight.IsWon()) {
    fight.LeaveTo(Open<PanelStateWarWin>(hp, result->city_hp(),
                                         ToItems(result->getitems_pb().iteminfo()), isEmpty));
  } else {
    fight.LeaveTo(Open<PanelStateWarFail>(hp, result->city_hp()));
  }
  // What has become of the city is usually told in the chat.
  if (!result || !GetLogic<LogicStateWars>().IsInChat()) war.Send(WarMsg::Reqgetcitylist);
  ReqUserMain();
  war.Send(WarMsg::Reqgeterrandinfo);  // a fight may have finished an errand
}

}  // namespace game
