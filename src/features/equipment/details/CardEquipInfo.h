#pragma once
#include "cards/model/CardModel.h"
#include "cards/model/equipment/EquipmentInfo.h"
#include "cards/widgets/CostCell.h"
#include "net/messages/Equipment.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// One of a general's own five pieces at a level.
struct EnhancedPiece {
  /// Returns nothing if the tables lack the piece or that level of it.
  static std::optional<EnhancedPiece> Of(int id, int level, int rebirth);

  EquipmentInfo row;
  Equipment_EnhancedConfig level;

  bool IsMaxLv() const { return level.lv == row.max_lv; }
  /// Returns the cost of the next level or, at the highest, of the next quality.
  Items Cost() const { return ParseItems(IsMaxLv() ? row.next_need : row.need, SkipBroken); }
};

/// The picture and name of such a piece.
struct OwnPieceView {
  OwnPieceView(PartOwner* owner, const std::string& path)
      : frame(owner, path + "/bg_icon"), icon(owner, path + "/icon"), name(owner, path + "/name") {}
  void Show(const EquipmentInfo& row);

  Part<Sprite> frame, icon;
  Part<Label> name;
};

/// The tab of the five pieces that a general is born with. A pane beside it enhances the chosen one
/// and, at its highest level, raises its quality.
class CardEquipInfo final : public Row {
 public:
  void InitData(const Resgetgeneral_Pb& details, const CardModel& card);

 private:
  static constexpr int kSlots = 5;
  enum class Deed { Enhance, EnhanceAll, RaiseQuality };

  struct itemEquip : Row {
    OwnPieceView piece{this, "item_icon"};
    Part<Label> effectName{this, "effect"};
    Part<Label> eqLevel{this, "level"};
    Part<Sprite> selectBg{this, "bg"};
    Part<Object> upicon{this, "upicon"};
  };

  void Created() override;
  std::optional<EnhancedPiece> PieceAt(int slot) const;
  void ShowSlots();
  void FillSlot(itemEquip& item, int slot);
  void OnClickShowOut(int slot);
  void ShowPane();
  void ShowEnhancing(const EnhancedPiece& piece);
  void ShowRaising(const EnhancedPiece& piece);
  void Refresh();

  void Do(Deed deed);
  void BuyWhatLacks();
  void TakeLevels(int slot, int levels);
  void TakeQuality(int slot);

  int recordId = 0, curCardQuar = 0, rebirth = 0;
  std::array<int, kSlots> equipIds{}, equipLVUps{};
  int chosen = -1;  // a slot, from 0
  bool isClickEnable = true;
  Items notEnoughItem;

  ServerLink server{this};
  Copies<itemEquip> equips{this, "Slots"};
  SlidePane equipOut{
      this, "equipOut", {.hidden = {-1236, -32, -20}, .shown = {-509, -32, -20}, .out = 0.1f}};
  Part<Object> btnOutHide{this, "equipOut/btnOutHide"};
  EmptyNote finished{this, "equipOut/BgTrans"};
  Part<Object> needTrans{this, "equipOut/need"};
  Copies<CostCell> pays{this, "equipOut/need/grid"};
  Part<Object> StrenTrans{this, "equipOut/Stren"};
  OwnPieceView enhanced{this, "equipOut/Stren/Item"};
  Part<Label> levelNow{this, "equipOut/Stren/Level/Now"};
  Part<Label> levelNext{this, "equipOut/Stren/Level/Next"};
  Part<Label> attribute{this, "equipOut/Stren/Value/Name"};
  Part<Label> valueNow{this, "equipOut/Stren/Value/Now"};
  Part<Label> valueNext{this, "equipOut/Stren/Value/Next"};
  Part<Object> btnStren{this, "equipOut/Stren/btnStren"};
  Part<Object> btnStrenOneKey{this, "equipOut/Stren/btnStrenOneKey"};
  Part<Object> SwitchTrans{this, "equipOut/Switch"};
  OwnPieceView pieceNow{this, "equipOut/Switch/Now"};
  OwnPieceView pieceNext{this, "equipOut/Switch/Next"};
  Part<Label> effectNow{this, "equipOut/Switch/Now/value"};
  Part<Label> effectNext{this, "equipOut/Switch/Next/value"};
  Part<Object> btnSwitch{this, "equipOut/Switch/btnSwitch"};
  Part<Label> addScore{this, "panel/Zhuangbeiqianghua"};
  Part<Object> switchFx{this, "panel/Zhuangbeitupo"};
  GuideButton guideSlots[kSlots]{{this, BtnId::SceneCardInfo_Up1},
                                 {this, BtnId::SceneCardInfo_Up2},
                                 {this, BtnId::SceneCardInfo_Up3},
                                 {this, BtnId::SceneCardInfo_Up4},
                                 {this, BtnId::SceneCardInfo_Up5}};
  GuideButton guideEnhance{this, BtnId::SceneCardInfo_Strengthen};
  GuideButton guideEnhanceAll{this, BtnId::SceneCardInfo_OnKeyUp};
};

/// Celebrates the next quality of such a piece. Arguments: its row, and that of its first level.
class PanelBreakSuccess final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBreakSuccess,
                                   .skin = "Game/CardLibrary/CardInfoTab/PanelBreakSuccess",
                                   .layerType = LayerType::Tips,
                                   .maskStyle = BlackAlpha};

 private:
  void OnSetArgs(const Args& args) override;

  OwnPieceView piece{this, "Item"};
  Part<Label> lblAdd{this, "Item/get_value"};
};

}  // namespace game
