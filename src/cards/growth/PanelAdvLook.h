#pragma once
#include "cards/model/CardModel.h"
#include "ui/Toolkit.h"

namespace game {

/// Shows a card before and after an advance. Arguments: the card, its next row, whether that is an
/// awakening, its power and level afterwards, and its `Generalinfo_Pb` if the opener has it.
class PanelAdvLook final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAdvLook,
                                   .skin = "Game/Composition/PanelAdvLook",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  struct Change {
    Change(PartOwner* owner, const std::string& name)
        : before(owner, "PanelContent/ChangeInfo/" + name + "/Old"),
          after(owner, "PanelContent/ChangeInfo/" + name + "/New") {}
    void Show(auto old, auto next) {
      before->SetText(NumberText(old));
      after->SetText(NumberText(next));
    }
    Part<Label> before, after;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowAttributes(const Generalinfo_Pb& stats);
  void ShowAwakening(bool isAwaking);

  const CardInfo* oldInfo = nullptr;
  const CardInfo* newInfo = nullptr;
  int concatLv = 0;  // the levels gained since level 1

  Parts<Object> portraits{this, "PanelContent/CardInfo{0}", 1, 2};
  Change score{this, "1Score"};
  Change hp{this, "2HP"};
  Change hpGrowth{this, "3HPAdd"};
  Change attack{this, "4Attack"};
  Change attackGrowth{this, "5AttackAdd"};
  Part<Object> other{this, "PanelContent/Other"};
  Part<Object> skillRow{this, "PanelContent/Other/LabelSkill"};
  Part<Sprite> skillIcon{this, "PanelContent/Other/LabelSkill/icon"};
  Part<Label> skillName{this, "PanelContent/Other/LabelSkill/icon/labelName"};
  Part<Object> stoneRow{this, "PanelContent/Other/LabelStone"};
};

}  // namespace game
