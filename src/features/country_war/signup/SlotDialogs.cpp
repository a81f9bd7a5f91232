#include "features/country_war/signup/SlotDialogs.h"

#include "app/tables/CountryDef.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "features/country_war/model/CountryWarTables.h"
#include "features/country_war/model/WarResults.h"
#include "net/Requests.h"

namespace game {
namespace {

constexpr TextId kJoinedAlready{3196};
constexpr TextId<2> kAskToChangeSlot{3197};
constexpr TextId kJoined{3198};
constexpr TextId<2> kAskToWatch{3199};
constexpr TextId kByWalkover{3200};
constexpr TextId<1> kArmyOfCountry{3201};

}  // namespace

// --- Joining

void PanelCWIntegralAdd::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnEnter", [this] { AskToJoin(); });
}

void PanelCWIntegralAdd::OnSetArgs(const Args& args) {
  curWar = args.Int(0);
  myWar = args.Int(1);
  title->SetText(CountryWarGameInfo::NameOf(curWar));
  picture->SetPath(CountryWarGameInfo::PictureOf(curWar));
  server.Ask(Msg::Reqcwgetgamesuser_Pb, OnlyId(curWar),
             [this](auto& reply) { ShowPlayers(reply); });
}

void PanelCWIntegralAdd::ShowPlayers(const Rescwgetgamesuser_Pb& reply) {
  nobody->SetActive(reply.cwagusers().empty());
  headings->SetActive(!reply.cwagusers().empty());
  players.Show(reply.cwagusers(), [](PlayerRow& row, const Cwagusers& player) {
    row.name->SetText(Format("[7f1611]{0}[-]", player.name()));
    row.level->SetText(player.lv());
    row.score->SetText(player.score());
  });
}

void PanelCWIntegralAdd::AskToJoin() {
  if (myWar <= 0) return Join();
  if (myWar == curWar) return Warn(kJoinedAlready);
  Confirm(
      Text(kAskToChangeSlot, CountryWarGameInfo::NameOf(myWar), CountryWarGameInfo::NameOf(curWar)),
      [this] { Join(); });
}

void PanelCWIntegralAdd::Join() {
  server.Ask(Msg::Reqdoaddgames, OnlyId(curWar), [this](const Rescommon_Pb& reply) {
    if (!IsGrantedInWar(reply)) return;
    Done(kJoined);
    SetLook(btnEnter, "btn_1", ButtonLook::Disabled);
    addFinish.Raise(curWar, myWar);
    Close();
  });
}

// --- Watching

void PanelCWLook::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnEnter", [this] {
    const int thid = args().Int(0), warid = args().Int(1);
    CloseImmediate();
    SwitchTo(SceneType::SceneCampWar, thid, warid);
  });
}

void PanelCWLook::OnSetArgs(const Args& args) {
  slot->SetText(CountryWarGameInfo::NameOf(args.Int(1)));
  picture->SetPath(CountryWarGameInfo::PictureOf(args.Int(1)));
  if (const auto theater = Find<country_war_theaterInfo>(args.Int(0))) {
    question->SetText(Text(kAskToWatch, CountryDef::GetCountryNameById(theater->countryA),
                           CountryDef::GetCountryNameById(theater->countryB)));
  }
}

// --- The theater's result

void PanelWarZoneResult::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelWarZoneResult::OnSetArgs(const Args& args) {
  server.Ask(Msg::Reqcwgettheaterresult_Pb, OnlyId(args.Int(0)),
             [this](auto& reply) { Show(reply); });
}

void PanelWarZoneResult::Show(const Rescwgettheaterresult_Pb& reply) {
  if (reply.cwtresult().empty()) return;
  TheaterTotals totals;
  for (const Cwtresult& result : reply.cwtresult()) {
    const bool isLeft = totals.Add(result.country(), result.num());
    if (const Ref<Object> row = skin()->Find(Format("Item{0}", result.g_id()))) {
      Row::For<SlotRow>(*row, result.g_id()).ShowSide(isLeft, result);
    }
  }
  auto countries = ReadXmlCardInfo::GetCardCounty();
  leftName->SetText(Text(kArmyOfCountry, countries[totals.leftId]));
  rightName->SetText(Text(kArmyOfCountry, countries[totals.rightId]));
  leftScore->SetText(totals.leftTotal);
  rightScore->SetText(totals.rightTotal);
  const auto verdict = totals.VerdictFor(reply.cur_country());
  win->SetActive(verdict == WarWon);
  draw->SetActive(verdict == WarDrawn);
  fail->SetActive(verdict == WarLost);
}

void PanelWarZoneResult::SlotRow::ShowSide(bool isLeft, const Cwtresult& result) {
  const bool isWalkover = result.result() == WarWalkover;
  const bool hasSeal = result.result() >= WarWon && result.result() <= WarVoid;
  PictureWidget& icon = isLeft ? *leftIcon : *rightIcon;
  icon.GetObject().SetActive(hasSeal);
  if (hasSeal) icon.SetPath(SealOfVerdict(isWalkover ? WarWon : result.result()));
  (isLeft ? leftValue : rightValue)
      ->SetText(std::to_string(result.num()) + (isWalkover ? Text(kByWalkover) : ""));
  name->SetText(CountryWarGameInfo::NameOf(result.g_id()));
}

}  // namespace game
