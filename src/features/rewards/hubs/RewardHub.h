#pragma once
#include "features/rewards/model/RewardInfo.h"
#include "features/rewards/widgets/Claiming.h"
#include "features/shared/events/HubPage.h"
#include "ui/ReturnsAsLeft.h"

namespace game {

/// A string of entries, each of which opens its page beside them. Argument 0: the entry to select.
class RewardHub : public HubScene, public ReturnsAsLeft {
 protected:
  /// An entry's red dot, and whether the server wants it lit.
  struct EntryDot {
    int entry;
    Hint hint;
    bool isLit = false;
    bool showsNewMark = true;
  };

  explicit RewardHub(BtnId back) : guideBack(this, back) {}

  /// Shows the top bar, and finds the entries whose feature is open.
  void Build(TextId<> title, std::vector<const RewardInfo*> table);
  /// An entry stays once it has been added.
  void AddEntry(int id);
  void SetDots(std::vector<EntryDot> told, const std::vector<int>& newEntries);
  /// Orders the entries, shows them and selects one. Those that the player has seen today keep
  /// their order, and he finds the page that he left.
  void CompleteCycle();
  /// Returns null while the entry is not shown.
  Ref<Object> EntryObject(int id);

  /// Returns whether an entry that no event brings is open.
  virtual bool IsFixedOpen(const RewardInfo& row) const = 0;
  virtual void RemoveNewMark(int id) = 0;

  int count = 0;  // replies of this cycle

 private:
  struct ItemRewardEntry : Row {
    Part<Object> btnSelect{this, "BtnSelect"};
    Part<Object> btnNoSelect{this, "BtnNoSelect"};
    Part<Label> title{this, "BtnNoSelect/Name"};
    Part<Label> selectedTitle{this, "BtnSelect/Name"};
    Part<Label> letter{this, "Lantern/Letter"};
    Part<Object> tip{this, "NumSprite"};
  };

  void OnSetArgs(const Args& args) final { rewardId = args.Int(0); }
  PanelName OwnPage() const final { return page; }
  /// The way back leads to the page that he left, whichever the hub was opened with.
  Args ReturnArgs() const final { return {}; }
  bool HasDot(const RewardInfo* row) const;
  void DrawEntries();
  void Select(const RewardInfo& row);

  std::vector<const RewardInfo*> rows;
  std::vector<const RewardInfo*> itemActivitys;  // the open ones
  std::vector<const RewardInfo*> sortItems;      // those that are shown, in their order
  std::vector<EntryDot> dots;
  int rewardId = 0, selectedId = 0;
  PanelName page = PanelName::none;

  GuideButton guideBack;
  Part<Object> itemGroup{this, "Entries/Items"};
  Copies<ItemRewardEntry> items{this, "Entries/Items"};
};

/// The hub of what paying, spending and ranking earn.
class SceneRevenueRewardEntry final : public RewardHub {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneRevenueRewardEntry,
                                  .skin = "Game/Reward/SceneRevenueRewardEntry",
                                  .music = "scene_02home_music"};

  SceneRevenueRewardEntry() : RewardHub(BtnId::SceneRevenueReward_Back) {}

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  bool IsFixedOpen(const RewardInfo& row) const override;
  void RemoveNewMark(int id) override;
  void TakeHints(const Resgetactivityhints_Pb& hints);
  void CountReply();
};

/// The hub of what is free.
class SceneWealRewardEntry final : public RewardHub {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneWealRewardEntry,
                                  .skin = "Game/Reward/SceneWealRewardEntry",
                                  .music = "scene_02home_music"};

  SceneWealRewardEntry() : RewardHub(BtnId::SceneRewardEntry_Back) {}

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  bool IsFixedOpen(const RewardInfo& row) const override;
  void RemoveNewMark(int id) override;
  void TakeHints(const Resgetwonderfulactivityhints_Pb& hints);
  void CountReply();

  GuideButton guideFirstKill{this, BtnId::SceneRewardEntry_FK};
};

}  // namespace game
