#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "net/LogicBase.h"
#include "ui/model/PanelName.h"
#include "ui/model/SceneType.h"

namespace game {

/// Follows the links that stand in tables beside quests, rewards and sources: "1:13" opens scene
/// 13, "2:104,3" dialog 104 with the argument 3, "4:69" closes dialog 69. What is locked stays shut
/// and tells the player why.
class LogicController final : public LogicBase {
 public:
  enum class EventOperate { OpenScene = 1, OpenPanel, CloseScene, ClosePanel, CloseMusic };

  /// `makeRoom` runs just before something opens, and not at all if that is locked.
  void ExecuteController(const std::string& link, std::function<void()> makeRoom = {});

  // The same without the number in front, for texts that hold nothing else.

  void ExecuteOpenScene(std::string_view args);
  void ExecuteOpenPanel(std::string_view args);
  void ExecuteClosePanel(std::string_view args);

 private:
  using Texts = std::vector<std::string>;
  void OpenCampaign(const Texts& args);
  void OpenBiography(const Texts& args);
  void OpenStage(const std::vector<int>& stages);
  void MakeRoom();

  std::function<void()> beforeOpening;
};

}  // namespace game
