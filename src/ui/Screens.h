#pragma once
#include <map>
#include <vector>

#include "ui/PanelBase.h"
#include "ui/SceneBase.h"

namespace game {

/// Leads from the name of a dialog or scene to its class. Each folder fills it with one function:
/// `screens.Add<PanelHelp, SceneHome>();`
class Screens {
 public:
  static Screens& All() { return Service<Screens>(); }

  template <class... T>
  void Add() {
    (AddOne<T>(), ...);
  }

  bool Has(PanelName name) const { return dialogs.contains(name); }
  bool Has(SceneType type) const { return scenes.contains(type); }

  /// Makes a new object of that class, not initialised yet. Empty, with one log line, for an
  /// unknown name.
  Ref<PanelBase> Make(PanelName name) const;
  Ref<SceneBase> Make(SceneType type) const;

 private:
  template <class T>
  void AddOne() {
    if constexpr (std::derived_from<T, PanelBase>) {
      dialogs[T::spec.panelSign] = &PanelBase::MakeAs<T>;
    } else {
      scenes[T::spec.type] = &SceneBase::MakeAs<T>;
    }
  }

  std::map<PanelName, PanelBase& (*)()> dialogs;
  std::map<SceneType, SceneBase& (*)()> scenes;
};

}  // namespace game
