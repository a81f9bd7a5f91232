#include "features/country_war/lobby/LobbyDialogs.h"

#include "app/text/ListTexts.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "features/country_war/model/WarResults.h"
#include "features/country_war/model/WarWeek.h"
#include "net/Requests.h"

namespace game {
namespace {

constexpr TextId<> kDaysOfWeek[] = {TextId{40}, TextId{41}, TextId{42}, TextId{43},
                                    TextId{44}, TextId{45}, TextId{46}};
constexpr TextId<1> kRosterScore{3168};
constexpr TextId<2> kCountryAndPoints{3178};

/// The place of a stage in the schedule. Lines and their moments count from 1.
struct FixturePlace {
  int line, moment;
  bool showsEnd;
};
constexpr FixturePlace kFixturePlaces[] = {{1, 1, true}, {2, 1, false}, {3, 1, true},
                                           {3, 3, true}, {4, 1, true},  {4, 3, true},
                                           {5, 1, true}, {5, 3, true},  {6, 1, false}};

}  // namespace

void LobbyDialog::OnInitSkinDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelCampNames::OnSetArgs(const Args& args) {
  roster.Show(args.Value<WarRoster>(0), [](CWNameItem& row, const Cwcuser& user) {
    row.lblName->SetText(user.name());
    row.lblLv->SetText(user.lv());
    row.lblScore->SetText(Text(kRosterScore, user.score()));
  });
}

// --- Support

void PanelCampSupport::OnInitDone() {
  OnButtons("BtnSupport", [this](std::string_view kingdom) {
    server.Send(Msg::Reqdosupport, OnlyId(ToInt(kingdom)));
  });
  server.On(Msg::Rescwgetsupport_Pb, [this](auto& reply) { choose(reply, reply.support()); });
  server.On(Msg::Resdosupport, [this](auto& reply, const Answer& answer) {
    choose(reply, reply.support() != 0 ? reply.support() : answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void PanelCampSupport::OnSetArgs(const Args&) { server.Send(Msg::Reqcwgetsupport_Pb); }

void PanelCampSupport::choose(const Rescwgetsupport_Pb& reply, int kingdom) {
  for (int i = 0; i < counts.Count(); ++i) {
    if (i < reply.cwsupport_size()) counts[i]->SetText(reply.cwsupport(i).num());
    marks[i]->SetActive(kingdom == i + 1);
    buttons[i]->SetActive(kingdom < 1 || kingdom > counts.Count());
  }
}

// --- History

void PanelCampHistroy::OnSetArgs(const Args&) {
  server.Ask(Msg::Reqcwgetranklog_Pb, [this](const Rescwgetranklog_Pb& reply) {
    promptDialog.Show(reply.cwlog().empty(), kNoRecords);
    weeks.Show(reply.cwlog(), [](WeekRow& row, const Cwlog& week) { row.Show(week); });
  });
}

void PanelCampHistroy::WeekRow::Show(const Cwlog& week) {
  const std::vector<TextParts> ranks =
      TextParts::Entries(week.rank_info());                                 // place:country:points
  const std::vector<TextParts> wars = TextParts::Entries(week.war_info());  // ...:won:lost
  std::vector<int> places;
  for (const TextParts& rank : ranks) places.push_back(rank.Int(0));
  auto countries = ReadXmlCardInfo::GetCardCounty();

  time->SetText(week.day());
  for (size_t i = 0; const HistoryLine& placed : PlaceInHistory(places)) {
    const TextParts* rank = placed.entry ? &ranks[size_t(*placed.entry)] : nullptr;
    lines[i].medal->SetSpriteName(Format("label_26_{0}", placed.medal));
    lines[i].standing->SetText(rank ? Text(kCountryAndPoints, countries[rank->Int(1)], rank->Int(2))
                                    : "");
    lines[i].wars->SetText(i < wars.size() ? Format("{0} : {1}", wars[i].Int(1), wars[i].Int(2))
                                           : "");
    ++i;
  }
}

// --- Schedule

void PanelCampFixture::OnInitDone() {
  const auto show = [this](int line, int moment, WeekTime time, const std::string& words) {
    const Ref<Object> object = lines[line - 1]->Find(Format("Label_{0}", moment));
    Moment& cell = Row::For<Moment>(*object, moment);
    cell.time->SetText(Format("{0} {1}:00", Text(kDaysOfWeek[time.day - 1]), time.hour));
    cell.words->SetText(words);
  };
  const auto stages = All<country_war_statusInfo>();
  const int current = WarWeek::StageAt(WeekTime::Now());
  for (size_t i = 0; i < std::min(stages.size(), std::size(kFixturePlaces)); ++i) {
    const auto [line, moment, showsEnd] = kFixturePlaces[i];
    const country_war_statusInfo& stage = stages[i];
    const TextParts words(stage.desc, '|');
    show(line, moment, stage.start, showsEnd ? words.Text(0) : stage.desc);
    if (showsEnd) show(line, moment + 1, stage.end, words.Text(1));
    if (stage.id == current) points[line - 1]->SetSpriteName("label_camp_point_1");
  }
}

/// The lobby hears the answer, and brings its stage up to date with the schedule's mark.
void PanelCampFixture::OnSetArgs(const Args&) { server.Send(Msg::Reqcwgetinfo_Pb); }

}  // namespace game
