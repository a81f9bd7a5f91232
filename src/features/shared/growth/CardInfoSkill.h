#pragma once
#include <map>

#include "cards/model/CardModel.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillTextFormula.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "ui/Toolkit.h"

namespace game {

/// The skills of a general, in rows that unfold; those of an owned card can be raised there. It is
/// attached to a node with the skin "Game/CardLibrary/CardInfoTab/panel_Skill".
class CardInfoSkill final : public Row {
 public:
  Event<int> onSkillClicked;      // the skill of a row of an owned card
  Event<int, int> onSkillRaised;  // the skill and its new level

  /// An owned card. `skill_lv` is "skill:level|..."; without it no levels are shown.
  void InitData(CardRecord card, const std::string& skill_lv);
  /// A general as the handbook shows him; with `useUndefine`, by the values of his best card.
  void InitData(const GeneralInfo& general, bool useUndefine);
  void InitData(std::vector<SkillCondition> skills);
  /// The attributes that the server has told, for the next `InitData`.
  void InitAttributeData(std::optional<SkillTextFormula> told) { cardattributes = told; }
  /// Shows one skill as another, for which a stone exchanges it.
  void SwitchSpecSkill(bool spec, int oldSkill, int newSkill);
  /// Folds all rows.
  void ResetTable();

 private:
  struct SkillRow : Row {
    void Unfold(bool value);

    bool isOpen = false;
    Part<Sprite> frame{this, "Frame"};
    Part<Sprite> icon{this, "SkillIcon"};
    Part<Object> iconUp{this, "SkillIcon/iconUp"};
    Part<Object> lock{this, "Lock"};
    Part<Label> title{this, "Labe_Title"};
    Part<Label> kind{this, "Label_Type"};
    Part<Label> level{this, "Label_Lv"};
    Part<Object> details{this, "Tween"};
    Part<Label> description{this, "Tween/Label_Description"};
    Part<Label> limit{this, "Tween/Label_LvLimit"};
    Part<Object> cost{this, "Tween/Tran_Up"};
    Part<Label> points{this, "Tween/Tran_Up/label1"};
    Part<Label> coins{this, "Tween/Tran_Up/label2"};
    Part<Object> raise{this, "Tween/Tran_Up/button_up"};
  };

  void Created() override { BindParts(); }
  void InitAllSkill();
  void UpDataSkill(SkillRow& row, const SkillCondition& condition);
  void ShowLevel(SkillRow& row, int skill, bool isLocked);
  std::string WithValues(const std::string& desc, int level) const;
  int LevelOf(int skill) const;
  bool CanRaise(int skill) const;
  void LayOutRows();
  void ClickSkill(SkillRow& row, int skill);
  void BringIntoSight(SkillRow& row);
  void ClickButtonUp(int skill);
  void UpSuccess(int skill);

  CardRecord cardModel;
  const CardInfo* cardInfo = nullptr;  // stands in for the server's attributes
  std::optional<SkillTextFormula> cardattributes;
  std::vector<SkillCondition> skillConditions;
  std::map<int, int> lvDic;
  bool isShowLvGroup = false, waitBack = false;
  int maxLv = 0;
  int oldSkillId = -1, newSkillId = -1;

  ServerLink server{this};
  Part<ScrollView> scrollView{this, "SubPanel"};
  Copies<SkillRow> itemSkills{this, "SubPanel/Table"};
  Part<Object> upEffect{this, "Over/Zhuangbeitupo"};
  Part<Label> upTips{this, "Over/UpAddTips"};
  GuideButton guideFirst{this, BtnId::SceneCardInfo_FirstSkill};
  GuideButton guideRaise{this, BtnId::SceneCardInfo_SkillUp};
};

}  // namespace game
