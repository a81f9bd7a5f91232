/*
 * Asks for the log of the chosen tab and lists its lines. Choose marks the tab and sends the
 * request, and TakeLog turns the answer into rows.
 */
#include "features/state_war/camp/PanelStateWarsBatLog.h"

#include "net/messages/StateWar.pb.h"

namespace game {

void PanelStateWarsBatLog::OnInitDone() {
  tabs.OnPress([this](WarTabs::Tab tab) { Choose(tab); });
  war.OnAny(WarMsg::ResgetCountryLog, [this](const auto* log, const Answer& answer) {
    if (HasCome(log, answer)) TakeLog(WarTabs::All, *log);
  });
  war.OnAny(WarMsg::ResgetUserlog, [this](const auto* log, const Answer& answer) {
    if (HasCome(log, answer)) TakeLog(WarTabs::Own, *log);
  });
}

void PanelStateWarsBatLog::Choose(WarTabs::Tab tab) {
  tabs.Mark(chosen = tab);
  // Pressing the tab that is already chosen asks again, which brings the log up to date.
  tab == WarTabs::All ? war.Send(WarMsg::ReqgetCountryLog) : war.Send(WarMsg::ReqgetUserLog);
}

void PanelStateWarsBatLog::TakeLog(WarTabs::Tab tab, const PBCountry::Resgetcountrylog_Pb& log) {
  // An answer may arrive after the player has changed tabs; it would then fill the wrong one, so
  // it is dropped.
  if (tab != chosen) return;
  std::vector<WarLogLine> lines;
  for (const std::string& line : log.log_info()) {
    lines.push_back(tab == WarTabs::All ? WarLogLine::OfWar(line) : WarLogLine::OfPlayer(line));
  }
  list.Show(std::move(lines));
}

}  // namespace game
