#include "ui/SceneMgr.h"

#include "app/assets/AssetMgr.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "ui/PanelMgr.h"
#include "ui/ReturnsAsLeft.h"

namespace game {
namespace {

void ShowLayersBelowBattles(bool shown) {
  LayerMgr::GetInstance().SetLayerActive(LayerType::Scene, shown);
  LayerMgr::GetInstance().SetLayerActive(LayerType::Panel, shown);
}

}  // namespace

void SceneMgr::SwitchingScene(SceneType target, const Args& args) {
  const SceneType from = current ? current->type() : SceneType::NULL_;
  if (current && from == target) {
    return Log::Warn("试图切换场景至当前场景：" + std::string(NameOf(target)));
  }
  if (!Screens::All().Has(target)) {
    return Log::Warn("no scene is registered as " + std::string(NameOf(target)));
  }
  if (current && current->settings.recorder) {
    const auto* asLeft = dynamic_cast<const ReturnsAsLeft*>(&*current);
    history.Push(from, asLeft ? asLeft->ReturnArgs() : current->sceneArgs());
  }
  HideCurrentScene();
  history.WentTo(target);
  ShowScene(target, args);
  OnSwitchingSceneHandler.Raise(from, target);
}

void SceneMgr::SwitchingToPrevScene() {
  const SceneType from = current ? current->type() : SceneType::NULL_;
  const auto back = history.Pop();
  if (!back) return Log::Warn("切换至上一个场景时，没有上一个场景记录！请检查逻辑!");
  HideCurrentScene();
  ShowScene(back->sceneType, back->sceneArgs);
  OnSwitchingSceneHandler.Raise(from, back->sceneType);
}

void SceneMgr::GoBackAlong(BackStack way) {
  history = std::move(way);
  SwitchingToPrevScene();
}

void SceneMgr::HideCurrentScene() {
  const Ref<SceneBase> leaving = current;
  if (!leaving) return;
  PanelMgr::GetInstance().EndWith(*leaving);
  leaving->RunHook([&] { leaving->OnHideFront(); });
  leaving->GetObject().SetActive(false);
  leaving->RunHook([&] { leaving->OnHideDone(); });
  if (leaving->settings.cache) return;
  std::erase_if(scenes, [&](const Ref<SceneBase>& one) { return one == leaving; });
  leaving->GetObject().Destroy();
  Service<AssetMgr>().GC();
}

void SceneMgr::ShowScene(SceneType type, const Args& args) {
  Service<Input>().NoteChange();
  current = GetScene(type);
  SetCurrentScene(type);
  if (current) {
    current->GetObject().SetActive(true);
  } else {
    current = Screens::All().Make(type);
    if (!current) return;
    current->Init();
    scenes.push_back(current);
    Object& object = current->GetObject();
    LayerMgr::GetInstance().AddChild(object, LayerType::Scene);
    object.SetScale(1);
    object.SetEuler({});
  }
  const Ref<SceneBase> shown = current;
  shown->TakeArgs(args);
  if (shown) shown->FinishShow();
}

void SceneMgr::Cover(LayerSprite& battle) {
  Service<Input>().NoteChange();
  ShowLayersBelowBattles(false);
  LayerMgr::GetInstance().AddChild(battle.GetObject(), LayerType::Player);
  cover = battle;
}

void SceneMgr::Uncover() {
  Service<Input>().NoteChange();
  if (cover) PanelMgr::GetInstance().EndWith(*cover);
  cover = {};
  ShowLayersBelowBattles(true);
}

Ref<LayerSprite> SceneMgr::Front() const { return cover ? cover : Ref<LayerSprite>(current); }

Ref<SceneBase> SceneMgr::GetScene(SceneType type) const {
  for (const Ref<SceneBase>& scene : scenes) {
    if (scene && scene->type() == type) return scene;
  }
  return {};
}

void SceneMgr::Reset() {
  history.Clear();
  const auto all = std::exchange(scenes, {});
  for (const Ref<SceneBase>& scene : all) {
    if (scene) scene->GetObject().Destroy();
  }
  current = {};
  SetCurrentScene(SceneType::NULL_);
}

}  // namespace game
