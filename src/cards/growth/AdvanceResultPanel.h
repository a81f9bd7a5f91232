#pragma once
#include "cards/growth/PlayAttributeChangeEffects.h"
#include "cards/model/CardModel.h"

namespace game {

/// Base of the two dialogs that celebrate an advance; closing them also leaves the advance scene.
/// Arguments: the card's row before, its record, and its attack and life before.
class AdvanceResultPanel : public PanelBase {
 protected:
  /// Reads the arguments and shows the card. Returns false if the card or its old row is unknown.
  bool TakeCard(const Args& args);
  void ShowPortrait();
  /// Asks for the card's new values.
  void AskAttributes();
  virtual void OnAttributes(int red, int atk) = 0;
  /// Fills the rows, starts the effect, and reveals the rows a moment later.
  void Reveal(int red, int atk, bool roundsLifeGrowth);

  CardRecord mModel;
  const CardInfo* infoCard = nullptr;  // the row before
  Ref<PlayAttributeChangeEffects> mPlayAttributeChangeEffects;

 private:
  struct Change {
    Change(PartOwner* owner, const std::string& name, const std::string& value)
        : row(owner, "PanelContent/Info/" + name),
          before(owner, "PanelContent/Info/" + name + "/Old" + value),
          after(owner, "PanelContent/Info/" + name + "/New" + value) {}
    void Show(auto old, auto now) {
      before->SetText(NumberText(old));
      after->SetText(NumberText(now));
    }
    Part<Object> row;
    Part<Label> before, after;
  };

  void OnInitDone() override;
  void Leave();

  int oldAtk = 0, oldHP = 0;
  int clickNums = 0;  // on the mask
  bool isLeaving = false;

  Part<Object> mCardInfo{this, "PanelContent/CardInfo"};
  Part<Object> mAnimation{this, "PanelContent/Animation"};
  Part<Object> info{this, "PanelContent/Info"};
  Change hp{this, "HPLabel", "HP"};
  Change hpGrowth{this, "HPAddLabel", "HP"};
  Change attack{this, "AttLabel", "Att"};
  Change attackGrowth{this, "AttAddLabel", "Att"};
};

/// The result of a plain advance. It waits until the store knows the new card.
class PanelAdvancedReturnBox final : public AdvanceResultPanel {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAdvancedReturnBox,
                                   .skin = "Game/Composition/PanelAdvancedReturnBox",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  void OnSetArgs(const Args& args) override;
  void OnAttributes(int red, int atk) override { Reveal(red, atk, false); }
  void Play();

  bool hasPlay = false;
};

/// The result of an awakening, with the skill and the slot for a stone that it has brought.
class PanelAwakeningReturnBox final : public AdvanceResultPanel {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelAwakeningReturnBox,
                                   .skin = "Game/Composition/PanelAwakeningReturnBox",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  void OnSetArgs(const Args& args) override;
  void OnAttributes(int red, int atk) override;
  void AddGains();

  Part<Object> sparks{this, "PanelContent/Effectx"};
  Part<Object> skillRow{this, "PanelContent/Info/SkillsLabel"};
  Part<Label> skillName{this, "PanelContent/Info/SkillsLabel/Name"};
  Part<Sprite> skillIcon{this, "PanelContent/Info/SkillsLabel/IconSprite/Sprite"};
  Part<Object> stoneRow{this, "PanelContent/Info/StoneLabel"};
};

}  // namespace game
