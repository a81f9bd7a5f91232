#include "client/play/Stage.h"

#include "app/start/AppData.h"
#include "app/start/SessionEnd.h"
#include "engine/input/Input.h"
#include "engine/play/Play.h"
#include "net/HttpBusyness.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

/// Returns them from back to front, with those that are opening or closing.
std::vector<Ref<PanelBase>> ShownDialogs() {
  std::vector<Ref<PanelBase>> shown;
  for (int layer = 0; layer < kLayerCount; ++layer) {
    auto objects = LayerMgr::GetInstance().GetLayer(LayerType(layer)).GetObject().Children();
    std::ranges::sort(objects, std::greater(), [](auto& object) { return object->Position().z; });
    for (const Ref<Object>& object : objects) {
      const Ref<PanelBase> dialog = object->Get<PanelBase>();
      if (dialog && object->IsActiveInTree()) shown.push_back(dialog);
    }
  }
  return shown;
}

/// The same without the busy picture and an achievement's banner, which are no screens of their
/// own.
std::vector<Ref<PanelBase>> PlayersDialogs() {
  auto shown = ShownDialogs();
  std::erase_if(shown, [](auto& one) {
    return one->PanelSign() == PanelName::PanelBusyness ||
           one->PanelSign() == PanelName::PanelAchDoneDialog;
  });
  return shown;
}

/// Returns an empty text when all is calm.
std::string WhyNotCalm() {
  if (Service<HttpBusyness>().IsBusy()) return "the client still waits for a server";
  for (const Ref<PanelBase>& dialog : ShownDialogs()) {
    if (dialog->PanelSign() == PanelName::PanelBusyness) return "the busy picture stays";
    if (dialog->State() != PanelBase::STATE::Opened) {
      return dialog->GetObject().Name() + " stays half open";
    }
  }
  return Service<Input>().IsOn() ? "" : "input stays off";
}

}  // namespace

bool IsInGame() { return !AppData::Get().uid.empty(); }

Ref<SpriteBase> ScreenInFront() {
  const auto dialogs = PlayersDialogs();
  if (dialogs.empty()) return SceneMgr::GetInstance().Current();
  return dialogs.back();
}

void AwaitCalm(Play& play) {
  if (!play.Until([] { return WhyNotCalm().empty(); }, Play::kPatience)) {
    throw PlayFailure(WhyNotCalm());
  }
}

Stage::Stage() {
  if (!ScreenInFront()) throw PlayFailure("no screen is open");
  const SceneMgr& scenes = SceneMgr::GetInstance();
  if (const Ref<SceneBase> current = scenes.Current()) {
    scene = current->type();
    wayToScene = scenes.History();
    wayToScene.Push(scene, current->sceneArgs());
  }
  for (const Ref<PanelBase>& dialog : PlayersDialogs()) {
    dialogs.push_back({dialog->PanelSign(), dialog->args()});
  }
}

SpriteBase& Stage::Restore(Play& play) const {
  play.actionBegins.Raise();
  RestoreScene();
  RestoreDialogs();
  play.Frame();  // brings the answers to what the screen asks as it opens
  AwaitCalm(play);
  play.Frame();

  // What was still under way may have opened another dialog meanwhile.
  const auto front = dialogs.empty() ? Ref<SpriteBase>(SceneMgr::GetInstance().Current())
                                     : PanelMgr::GetInstance().GetPanelByName(dialogs.back().name);
  if (!front) throw PlayFailure("the screen does not open again");
  for (const Ref<PanelBase>& dialog : PlayersDialogs() | std::views::reverse) {
    if (dialog.Get() == front.Get()) break;
    if (dialog) PanelMgr::GetInstance().DestroyPanel(dialog->PanelSign());
  }
  return *front;
}

void Stage::RestoreScene() const {
  SceneMgr& scenes = SceneMgr::GetInstance();
  const bool wasLeft = !scenes.Current() || scenes.Current()->type() != scene;
  if (scene == SceneType::NULL_ || (!wasLeft && !dialogs.empty())) return;
  if (wasLeft) Service<SessionEnd>().Run(EndStep::Battle, EndStep::StarBossBattle);
  scenes.GoBackAlong(wayToScene);
}

void Stage::RestoreDialogs() const {
  // Those at the back that still stand in their order can stay.
  const auto shown = PlayersDialogs();
  size_t kept = 0;
  while (kept + 1 < dialogs.size() && kept < shown.size() &&
         shown[kept]->PanelSign() == dialogs[kept].name) {
    ++kept;
  }
  PanelMgr& manager = PanelMgr::GetInstance();
  for (size_t i = shown.size(); i-- > kept;) {
    if (shown[i]) manager.DestroyPanel(shown[i]->PanelSign());
  }
  for (size_t i = kept; i < dialogs.size(); ++i)
    manager.ShowPanel(dialogs[i].name, dialogs[i].args);
}

}  // namespace game
