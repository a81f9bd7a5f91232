#pragma once
#include "engine/widgets/text/TextInput.h"
#include "features/home/model/PriorityProps.h"
#include "ui/Toolkit.h"

namespace game {

/// Raises a general's priority value with props. Arguments: the general, the value added so far,
/// the stones used so far.
class PanelElevateSente final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelElevateSente,
                                   .skin = "Game/SenteValue/PanelElevateSente",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha};

 private:
  struct PropSlot : Row {
    Part<Sprite> frame{this, ""}, icon{this, "Icon"};
    Part<Label> nums{this, "Nums"}, amount{this, "AddSenetValue"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Draw();
  void Choose(const PropRecord& prop);
  void Used(const ProtocolBuf::Reqaddhandbookpriority_Pb& asked);

  std::optional<PriorityProps> rules;
  int mCurrentPriorityValue = 0;
  PropRecords nowList;

  Part<Label> value{this, "PanelContent/SenetValue"}, uses{this, "PanelContent/AddTimeLabel"};
  List<PropSlot> wrap{this, "PanelMove/Items", {.perLine = 5, .disableDragIfFits = true}};
  EmptyNote promptDialog{this, "PanelContent"};
};

/// Chooses how many of such a prop to use. Arguments: its record, the general, his present value,
/// the stones used so far.
class PanelBatchUsePorp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBatchUsePorp,
                                   .skin = "Game/SenteValue/PanelBatchUsePorp",
                                   .layerType = LayerType::Alert,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void SetCount(int count);
  void Use();

  PropRecord prop;
  std::optional<PriorityProps> rules;
  int PriorityValue = 0, mixNum = 1;

  Part<Sprite> head{this, "PanelMove/Head"}, icon{this, "PanelMove/Head/Sprite"};
  Part<Label> name{this, "PanelMove/NameSprite/Label"}, type{this, "PanelMove/TypeSprite/Label"},
      held{this, "PanelMove/TypeNumsSprite/Nums"}, nowValue{this, "PanelMove/PricSprite/NowValue"},
      newValue{this, "PanelMove/PricSprite/NewValue"};
  Part<TextInput> num{this, "PanelMove/NumsObj/Num"};
};

}  // namespace game
