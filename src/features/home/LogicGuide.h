#pragma once
#include "battle/BattleRun.h"
#include "features/home/model/GuideInfo.h"
#include "net/LogicBase.h"
#include "ui/model/BtnId.h"

namespace game {

class GuideExecuter;

/// The tutorial: picks the guide that is due, runs it, and has the server remember how far the
/// player has come. Screens talk to it through `GuideButton` and `TellGuide`.
class LogicGuide final : public LogicBase {
 public:
  ~LogicGuide() override;

  /// With `registerFront` it runs the script for those who have no role yet, and saves nothing.
  void StartGuide(bool registerFront);
  /// The same with a script that has been read already.
  void StartGuide(const Xml& script, bool registerFront);
  bool IsRunning() const { return bool(crtGuideExe); }
  bool CheckBtnUsedInCrtGuide(BtnId btnId) const;

  // --- For the steps of a guide
  void Notice(const std::string& type, int data = kNoGuideData);
  void Go(int step);
  void SaveStep(int step);
  void ExecuteDone();
  BattleRun setFight{this};  // outlives the step that starts it
  /// Logs a fault of the script and leaves the tutorial idle until the next login.
  void GiveUp(const std::string& fault);

 private:
  void Listen();
  void FindCrtGuide();
  void ExecuteCrtGuide();
  void Save(int guide, int step);
  void UpdateAllGuideDone();
  void StopGuide();

  std::vector<Xml> guidesNodeList;
  int lastestGuideId = 10000;
  bool registerFront = false;
  std::optional<GuideInfo> crtGuide;  // waits for its level or stage
  Ref<GuideExecuter> crtGuideExe;
  Listeners listeners{this};
};

}  // namespace game
