#pragma once
#include "ui/BackStack.h"
#include "ui/Screens.h"

namespace game {

/// Switches between the full-screen scenes and knows the way back.
class SceneMgr : public Owner {
 public:
  static SceneMgr& GetInstance() { return Service<SceneMgr>(); }

  Event<SceneType, SceneType> OnSwitchingSceneHandler;  // from, to

  void SwitchingScene(SceneType target, const Args& args = {});
  void SwitchingToPrevScene();
  /// Replaces the history and goes back to its last scene, even if that is the current one.
  void GoBackAlong(BackStack way);
  Ref<SceneBase> GetScene(SceneType type) const;
  Ref<SceneBase> Current() const { return current; }

  /// Puts a battle before the scene, which is hidden with its dialogs until `Uncover`.
  void Cover(LayerSprite& battle);
  void Uncover();
  /// The battle that covers the scene, or else the scene.
  Ref<LayerSprite> Front() const;

  const BackStack& History() const { return history; }
  void Reset();

 private:
  void HideCurrentScene();
  void ShowScene(SceneType type, const Args& args);

  std::vector<Ref<SceneBase>> scenes;  // the current one and the cached ones
  Ref<SceneBase> current;
  Ref<LayerSprite> cover;
  BackStack history;
};

/// `SwitchTo(SceneType::ScenePay, 1);`
template <class... Values>
void SwitchTo(SceneType type, Values&&... values) {
  SceneMgr::GetInstance().SwitchingScene(type, Args(std::forward<Values>(values)...));
}

}  // namespace game
