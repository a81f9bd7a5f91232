#pragma once
#include "cards/widgets/ExpBar.h"
#include "features/equipment/model/Forge.h"
#include "ui/Toolkit.h"

namespace game {

/// What a profession's master level gives now and next, and how far each part is from the next.
/// Argument: the profession.
class PanelForgeMaster final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelForgeMaster,
                                   .skin = "Game/Forge/PanelForgeMaster",
                                   .maskStyle = BlackAlpha};

 private:
  /// A value at this master level and at the next.
  struct Pair {
    Pair(PartOwner* owner, const std::string& name)
        : now(owner, "PanelContent/info/" + name + "/curValue"),
          next(owner, "PanelContent/info/" + name + "/nextValue") {}
    Part<Label> now, next;
  };
  struct Bonuses {
    Bonuses(PartOwner* owner, const std::string& name)
        : progress(owner, "PanelContent/info/" + name),
          base(owner, name + "Base"),
          special(owner, name + "Special") {}
    ExpBar progress;
    Pair base, special;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> descLabel{this, "PanelContent/info/desc"};
  Pair level{this, "lv"};
  Bonuses parts[4]{{this, "hand"}, {this, "head"}, {this, "body"}, {this, "other"}};
};

}  // namespace game
