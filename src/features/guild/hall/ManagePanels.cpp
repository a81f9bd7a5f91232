// The management menu, and the two settings that it leads to.
#include "app/start/AppData.h"
#include "app/text/OutcomeTexts.h"
#include "features/guild/GuildScene.h"
#include "features/guild/hall/EntryCondition.h"
#include "features/social/LogicChat.h"

namespace game {
namespace {

constexpr TextId kOthersRemain{3071}, kAskRelease{3072};
constexpr TextId kAnnouncementIsEmpty{3089};

/// What the leader and his deputies can do.
class PanelArmGroupMgr final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmGroupMgr, "Game/ArmGroup/ArmGroupMgr/PanelArmGroupMgr");

 private:
  void OnInitDone() override {
    OnButton("BtnApplyAdd", [] { Open(PanelName::PanelArmMemberAdd); });
    OnButton("BtnMemMgr", [] { Open(PanelName::PanelArmMemberList); });
    OnButton("BtnSetAnn", [] { Open(PanelName::PanelArmSetAnn); });
    OnButton("BtnEnterSet", [] { Open(PanelName::PanelArmEnterSet); });
    OnButton("BtnRelease", [this] { Release(); });
    On(armModel.ApplyNum, [this] { applyDot->SetActive(armModel.ApplyNum > 0); });
    On(armModel.MyPost, [this] {
      if (!IsManager(armModel.MyPost)) CloseImmediate();
    });
    grid->SetActive(IsManager(armModel.MyPost));
    btnRelease->SetActive(armModel.MyPost.Get() == ArmPost::Admin);
    applyDot->SetActive(armModel.ApplyNum > 0);
    LayOutAgain(*grid);
  }

  void Release() {
    if (armModel.SelfUnionData->value_or(UnionData()).memNum > 1) return Warn(kOthersRemain);
    Confirm(Text(kAskRelease), [this] {
      logicArmGroup.FireMem(AppData::Get().uid);
      Close();
    });
  }

  Part<Object> grid{this, "Grid"}, btnRelease{this, "Grid/BtnRelease"};
  Part<Object> applyDot{this, "Grid/BtnApplyAdd/icon"};
};

/// Sets what the guild asks of those who want to join.
class PanelArmEnterSet final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmEnterSet, "Game/ArmGroup/ArmGroupMgr/PanelArmEnterSet");

 private:
  void OnInitDone() override {
    condition.Begin(0);
    OnButton("BtnTrue",
             [this] { logicArmGroup.ChangeCheckType(condition.Kind(), condition.Amount()); });
    On(armModel.ReceivedCheckType,
       [this](const Resunionchecktype_Pb& reply) { condition.Show(reply.check_info()); });
    On(armModel.ReceivedChangeCheckType, [this](bool isChanged) {
      if (!isChanged) return;
      Done(kChanged);
      Close();
    });
    logicArmGroup.GetCheckType();
  }

  EntryCondition condition{this, "Check"};
};

/// Edits the guild's announcement.
class PanelArmSetAnn final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmSetAnn, "Game/ArmGroup/ArmGroupMgr/PanelArmSetAnn");

 private:
  void OnInitDone() override {
    input->SetValue(armModel.SelfUnionData->value_or(UnionData()).desc);
    currentAnn = input->Value();
    OnButton("BtnFalse", [this] { Close(); });
    OnButton("BtnTrue", [this] { Submit(); });
  }

  void Submit() {
    if (input->Value() != currentAnn) {
      const std::string words = LogicChat::ClearWords(input->Value());
      if (words.empty()) return Warn(kAnnouncementIsEmpty);
      logicArmGroup.ChangeDesc(words);
    }
    Close();
  }

  std::string currentAnn;
  Part<TextInput> input{this, "Input"};
};

}  // namespace

void AddGuildManaging(Screens& screens) {
  screens.Add<PanelArmGroupMgr, PanelArmEnterSet, PanelArmSetAnn>();
}

}  // namespace game
