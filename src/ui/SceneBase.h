#pragma once
#include "ui/Args.h"
#include "ui/LayerMgr.h"
#include "ui/SpriteBase.h"
#include "ui/model/SceneType.h"

namespace game {

/// The settings of a full-screen scene, as one constant of its class.
struct SceneSpec {
  SceneType type = SceneType::NULL_;
  const char* skin = nullptr;   // none = an empty object
  const char* music = nullptr;  // "" keeps what plays, none is silence
  bool cache = false;           // leaving only hides it
  bool recorder = true;         // a way back leads here
  float zSpace = LayerSprite::kDefaultZSpace;
};

/// Base of every full-screen scene; one is shown at a time, with dialogs above it.
class SceneBase : public LayerSprite {
 public:
  template <class T>
  static SceneBase& MakeAs() {
    T& scene = Object::Make(std::string(NameOf(T::spec.type))).template Attach<T>();
    scene.settings = T::spec;
    return scene;
  }

  SceneType type() const { return settings.type; }
  const SceneSpec& Settings() const { return settings; }
  const Args& sceneArgs() const { return lastArgs; }
  float zSpace() const override { return settings.zSpace; }

 protected:
  friend class SceneMgr;

  /// At each visit. Call the base first.
  virtual void OnSetArgs(const Args& args) { lastArgs = args; }
  virtual void OnShowDone();  // the music
  virtual void OnHideFront() {}
  virtual void OnHideDone() {}

  void OnInitSkinFront() override;

  SceneSpec settings;

 private:
  Args lastArgs;
};

}  // namespace game
