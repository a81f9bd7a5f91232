/*
 * Declares the dialogs around refining a piece: the step with its cost, the celebration and the
 * reset. Each is opened with the piece's record and reads the rest from the model, so the record
 * has to lead to a piece with a row, or nothing is filled in. The first can open the second after
 * a successful rise in quality, while the reset stands apart and keeps its refund list between
 * opening and confirmation.
 */
#pragma once
#include "features/equipment/pieces/ItemNEquip.h"
#include "ui/items/ItemReward.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// A piece before and after its next step of refining, and what that costs. Argument: its record.
class PanelRefine final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelRefine,
                                   .skin = "Game/CardLibrary/NewCardEquip/PanelRefine",
                                   .showStyle = LeftToSlide,
                                   .maskStyle = None,
                                   .endsWithScene = true};

 private:
  // One attribute line, copied for each attribute shown. `lock` holds the level at which the line
  // opens and is blank once it is reached.
  struct Change : Row {
    Part<Label> name{this, "Name"};
    Part<Label> now{this, "Now"};
    Part<Label> next{this, "Next"};
    Part<Label> lock{this, "Lock"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  // Shared by BtnUp, which passes false, and BtnUpAll, which passes true.
  void Refine(bool all);
  void showView();
  // `step` has to be made from the same `piece`, whose eqInfo must not be null.
  void ShowAttributes(const NEQModel& piece, const RefiningStep& step);

  // Every request carries this record, and showView draws from it. It is 0 until OnSetArgs has
  // run.
  int eRid = 0;

  Part<Label> name{this, "panelGrid/nametext"};
  // The skin counts from 1 but the code from 0: pictures[0] is "item1", the piece as it is, and
  // pictures[1] is "item2", the piece after the step.
  Parts<Object> pictures{this, "panelGrid/Item/item{0}", 1, 2};
  Parts<Label> qualities{this, "panelGrid/Item/item{0}/quality/tex", 1, 2};
  Part<Label> levelNow{this, "panelGrid/Level/Now"};
  Part<Label> levelNext{this, "panelGrid/Level/Next"};
  Part<Label> scoreNow{this, "panelGrid/Score/Now"};
  Part<Label> scoreNext{this, "panelGrid/Score/Next"};
  Copies<Change> attributes{this, "panelGrid/Attributes"};
  // The same object as the strip below: this part hides or shows it, while `costs` fills it.
  Part<Object> costPlace{this, "panelGrid/Costs"};
  ItemStrip costs{this,
                  "panelGrid/Costs",
                  {.scale = 0.8f,
                   .perLine = 0,
                   .style = ItemGridOptions::IconAddUnderNumber,
                   .pivot = Pivot::Center}};
  // Shown in place of the costs when no further step exists.
  Part<Object> finished{this, "panelGrid/bg2"};
  Part<Object> btnUp{this, "panelGrid/btn/BtnUp"};
  Part<Object> btnUpAll{this, "panelGrid/btn/BtnUpAll"};
  Part<Object> btnUpId{this, "panelGrid/btn/BtnUpId"};
  // Played over the left picture when the server accepts an ordinary step, not a rise in quality.
  Part<Object> effect{this, "panelGrid/Zhuangbeitupo"};
};

/// Celebrates a piece's next quality of refining. Argument: its record.
class PanelBreakEquipSuccess final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBreakEquipSuccess,
                                   .skin = "Game/CardLibrary/CardInfoTab/PanelBreakEquipSuccess",
                                   .layerType = LayerType::Tips,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  // This first drawing may still show old values. The listener set in OnInitDone draws again when
  // the new ones arrive.
  void OnSetArgs(const Args&) override { ShowPiece(); }
  void ShowPiece();

  Part<Object> picture{this, "Item/ico"};
  Part<Label> quality{this, "Item/ico/quality/tex"};
  Part<Label> name{this, "Item/name"};
  Part<Label> values{this, "Item/get_value"};
};

/// Offers to undo the refining of a piece, and shows what that returns. Argument: its record.
class PanelEquipBack final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelEquipBack,
                                   .skin = "Game/CardLibrary/PanelEquipBack",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  // Filled on opening for the preview and shown once more as the reward after the reset succeeds.
  Items itemDatas;
  Part<Label> lblTip{this, "PanelContent/InfoSprite/labelTips0"};
  Copies<ItemReward> refund{this, "PanelMove/grid"};
};

}  // namespace game
