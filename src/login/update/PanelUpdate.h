#pragma once
#include "app/text/TextId.h"
#include "engine/web/WebRequest.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/text/Label.h"
#include "login/update/AssetFolder.h"
#include "ui/PanelBase.h"

namespace game {

/// Brings tables and texts up to date before anyone logs in. It never gives up: while the host is
/// away or the disk is full it says so, and counts down to the next attempt.
class PanelUpdate final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelUpdate,
                                   .skin = "Game/Entry/PanelUpdate",
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnUpdate() override;

  // --- One after the other

  Routine Run();
  Routine CopyBuiltIn();
  Routine AskHost();
  Routine Compare();
  Routine AskPlayer();
  Routine DownLoad();
  Routine TakeOver();
  void End();

  /// Asks the host for a document until it has sent one that `read` can use.
  Routine Ask(std::string name, std::function<bool(const std::string&)> read);
  /// Says how long it takes until the next attempt, and that it has begun.
  Routine CountDown(TextId<1> text, int seconds, TextId<> textAfter);
  std::optional<AssetList> Read(const std::string& document) const;

  AssetFolder folder;
  std::string list;  // of the host, as it came
  AssetList offered;
  UpdatePlan plan;
  WebRequest wwwAsset;  // the file under way

  Part<Object> progress{this, "Progress"};
  Part<ProgressBar> bar{this, "Progress/Bar"};
  Part<Label> percent{this, "Progress/LabelPercent"}, tips{this, "LabelTips"};
};

}  // namespace game
