#pragma once
#include "ui/Args.h"
#include "ui/LayerMgr.h"
#include "ui/SpriteBase.h"
#include "ui/model/SceneType.h"

namespace game {

/// The settings of a full-screen scene, as one constant of its class.
struct SceneSpec {
  SceneType type = SceneType::NULL_;
  const char* skin = nullptr;   // null for an empty object
  const char* music = nullptr;  // "" keeps the present music, null stops it
  bool cache = false;           // leaving hides the scene and keeps it
  bool recorder = true;         // the back button can return to it
  float zSpace = LayerSprite::kDefaultZSpace;
};

/// Base of every full-screen scene; one is shown at a time, with dialogs above it.
class SceneBase : public LayerSprite {
 public:
  template <class T>
  static SceneBase& MakeAs() {
    T& scene = Object::Make(std::string(NameOf(T::spec.type))).template Attach<T>();
    scene.settings = T::spec;
    if (T::spec.skin) scene.SetMainSkinPath(T::spec.skin);
    return scene;
  }

  SceneType type() const { return settings.type; }
  const SceneSpec& Settings() const { return settings; }
  const Args& sceneArgs() const { return lastArgs; }
  float zSpace() const override { return settings.zSpace; }

 protected:
  friend class SceneMgr;

  // --- Hooks. The base's own are empty, so an override never has to call them.

  virtual void OnSetArgs(const Args&) {}  // at each visit
  virtual void OnShowDone() {}
  virtual void OnHideFront() {}
  virtual void OnHideDone() {}

  SceneSpec settings;

 private:
  // The steps that `SceneMgr` takes. Each does the scene's own work, then calls the hook.
  void TakeArgs(const Args& args);
  void FinishShow();
  void StartMusic() const;

  Args lastArgs;
};

}  // namespace game
