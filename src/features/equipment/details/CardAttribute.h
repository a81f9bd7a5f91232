#pragma once
#include "cards/model/CardModel.h"
#include "cards/widgets/ExpBar.h"
#include "net/messages/Battle.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// The attribute tab: who the general is, his main values, and a pane that explains all others.
class CardAttribute final : public Row {
 public:
  void InitHead(const CardModel& card);
  void InitLabelDic(const Generalinfo_Pb& stats);
  /// Shows no values, until those of this general have come.
  void Clear();

 private:
  struct Explained : Row {
    Part<Label> name{this, "name"};
    Part<Label> say{this, "say"};
  };

  void Created() override;

  Part<Sprite> iconprefession{this, "Profession"};
  Part<Label> professionName{this, "Profession/Name"};
  Part<Sprite> iconcounty{this, "Country"};
  Part<Label> mname{this, "Name"};
  Part<Label> level{this, "Level"};
  Part<Label> starTxt{this, "Stars"};
  Part<Label> score{this, "Score"};
  ExpBar exp{this, "Exp"};
  Part<Label> attack{this, "item01/num"};
  Part<Label> defence{this, "item02/num"};
  Part<Label> magicDefence{this, "item03/num"};
  Part<Label> life{this, "item04/num"};
  Part<Label> reach{this, "item05/num"};
  Part<Object> mShowDesc{this, "btnDesc"};
  Part<Object> btnHide{this, "panelDesc/btnHide"};
  SlidePane mDescTran{
      this,
      "panelDesc",
      {.hidden = {-1236, -32, -20}, .shown = {-509, -32, -20}, .in = 0.2f, .out = 0.2f}};
  Copies<Explained> explanations{this, "panelDesc/Desc/Items"};
};

}  // namespace game
