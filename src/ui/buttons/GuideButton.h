#pragma once
#include <map>

#include "engine/objects/Engine.h"
#include "ui/Part.h"
#include "ui/model/BtnId.h"

namespace game {

/// The buttons on the screen that the tutorial may point at, each under its id. It follows them by
/// the events.
class GuideButtons final {
 public:
  static GuideButtons& All() { return Service<GuideButtons>(); }

  Event<BtnId, Object&> registered;
  Event<BtnId> unregistered;
  Event<BtnId> clicked;  // before the screen handles the click
  /// Something has happened that a step of the tutorial may wait for, such as "RegisterDone". The
  /// number is the notice's data, or -1.
  Event<std::string, int> noticed;

  /// A new object takes the place of the one before.
  void RegisteBtn(BtnId id, Ref<Object> button);
  void UnregisteBtn(BtnId id);
  Ref<Object> GetBtn(BtnId id) const;

 private:
  std::map<int, Ref<Object>> buttons;
};

/// Tells the tutorial of something that it may be waiting for: `TellGuide("PassStage", stageId)`.
inline void TellGuide(std::string notice, int data = -1) {
  GuideButtons::All().noticed.Raise(std::move(notice), data);
}

/// Shows a button of a screen to the tutorial while both exist. In the rows of a list, one with a
/// path stands for the first entry.
///
///     GuideButton guideFight{this, BtnId::PanelStage_Fight, "PanelContent/BtnFight"};
///     GuideButton guideBack{this, BtnId::SceneLuckyCard_Back};
///     guideBack.Bind(topBar->BtnBack())
class GuideButton final : public PartBase {
 public:
  GuideButton(PartOwner* owner, BtnId id, std::string path = "");
  ~GuideButton() override;

  /// Shows this object from now on; an empty reference withdraws the one before.
  void Bind(Ref<Object> button);

 private:
  bool Bind() override;
  void ShowsEntry(int entry) override;
  void Withdraw();

  const BtnId id;
  Ref<Object> shown;
  bool isShown = false;
};

}  // namespace game
