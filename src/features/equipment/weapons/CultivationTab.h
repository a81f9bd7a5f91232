#pragma once
#include "cards/widgets/CostCell.h"
#include "features/equipment/weapons/WeaponTab.h"

namespace game {

/// The four positions of a divine weapon; the pane raises the chosen one.
class CultivationTab final : public WeaponTab {
 private:
  struct Picture {
    Picture(PartOwner* owner, const std::string& path)
        : frame(owner, path + "/bg"), icon(owner, path + "/icon") {}
    void Show(const WeaponCultivateProp& row);
    Part<Sprite> frame, icon;
  };
  struct Position : Row {
    Picture picture{this, "Picture"};
    Part<Label> name{this, "name"};
    Part<Label> attribute{this, "attribute"};
    Part<Label> level{this, "lv"};
    Part<Object> isSelect{this, "isSelect"};
  };
  /// The chosen position before or after the step.
  struct Side {
    Side(PartOwner* owner, const std::string& path)
        : picture(owner, path), level(owner, path + "/lv"), attribute(owner, path + "/value") {}
    void Show(const WeaponCultivateProp& row);
    Picture picture;
    Part<Label> level, attribute;
  };

  void Created() override;
  void Draw() override;
  void DrawPane(const WeaponCultivateProp& row);
  std::vector<WeaponCultivateProp> Positions() const;
  void Choose(int index);
  void ClosePane();

  int nowPro = 0;

  Copies<Position> positions{this, "Items"};
  Part<Label> name{this, "Pane/Name"};
  Side now{this, "Pane/Now"};
  Side next{this, "Pane/Next"};
  Copies<CostCell> costs{this, "Pane/Costs"};
  Part<Object> btnStrengthAdd{this, "Pane/btnStrengthAdd"};
  Part<Object> effect{this, "Over/Effect"};
  GuideButton guideAdd{this, BtnId::SceneDivineTroops_btnStrengthAdd};
  GuideButton guideHide{this, BtnId::SceneDivineTroops_btnHide};
};

}  // namespace game
