#include "ui/tips/SaveWatch.h"

#include "app/text/Localization.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Saves.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr TextId<1> kNotSaved{1284};
constexpr TextId<1> kSetAside{1285};
constexpr double kPause = 120;  // seconds between two tellings

}  // namespace

SaveWatch::SaveWatch() {
  Every(
      0.5, 0.5, [this] { Look(); }, CallClock::Real);
}

void SaveWatch::Look() {
  // An alert would take the place of a question that is open.
  PanelMgr& dialogs = PanelMgr::GetInstance();
  const Ref<PanelBase> alert = dialogs.GetPanelByName(PanelName::PanelAlert);
  if (alert && alert->GetObject().IsActive()) return;
  if (const auto files = Saves::TakeSetAside(); !files.empty()) {
    std::string names;
    for (const std::string& file : files) names += "\n" + file.substr(file.rfind('/') + 1);
    return dialogs.Alert(Text(kSetAside, names));
  }
  if (!Saves::AreFailing()) {
    nextTelling = 0;
  } else if (Time().RealTime() >= nextTelling) {
    nextTelling = Time().RealTime() + kPause;
    dialogs.Alert(Text(kNotSaved, Folders::Data()));
  }
}

}  // namespace game
