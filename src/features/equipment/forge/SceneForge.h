#pragma once
#include "cards/widgets/CostCell.h"
#include "features/equipment/model/Forge.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// The forge: raises the four parts of a profession in turn, for all generals of that profession.
class SceneForge final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneForge,
                                  .skin = "Game/Forge/SceneForge",
                                  .music = "scene_02home_music"};

 private:
  struct ForgedPart {
    ForgedPart(PartOwner* owner, const std::string& name)
        : label(owner, "PanelContent/Info/LeftPart/" + name + "/Label"),
          chosen(owner, "PanelContent/Info/LeftPart/" + name + "/Chosen"),
          effect(owner, "PanelContent/Info/LeftPart/" + name + "/effect") {}
    Part<Label> label;
    Part<Object> chosen, effect;
  };

  void OnInitDone() override;
  void OnShowDone() override { groupButtons.Select(0); }
  int Profession() const { return groupButtons.Selected() + 1; }
  void ShowParts();
  void UpdateRightUI();
  void Forge();
  void TakeForged(int profession, int part);
  void TakeReset(int profession, const Resdodecompose_Pb& reply);

  int curPartType = 1;

  Tabs groupButtons{
      this, "SceneForge.tabs", {"Btn_1", "Btn_2", "Btn_3", "Btn_4", "Btn_5", "Btn_6"}};
  ForgedPart parts[4]{{this, "hand"}, {this, "head"}, {this, "body"}, {this, "other"}};
  Part<Label> lv_left_label{this, "PanelContent/Info/RightPart/lv/left"};
  Part<Label> lv_right_label{this, "PanelContent/Info/RightPart/lv/right"};
  Part<Label> attribute_label{this, "PanelContent/Info/RightPart/attribute/Label"};
  Part<Label> attribute_left_label{this, "PanelContent/Info/RightPart/attribute/left"};
  Part<Label> attribute_right_label{this, "PanelContent/Info/RightPart/attribute/right"};
  Copies<CostCell> itemGrid{this, "PanelContent/Info/RightPart/itemGrid"};
};

}  // namespace game
