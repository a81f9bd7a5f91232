#include "app/start/AppData.h"
#include "features/guild/model/UnionLvInfo.h"
#include "features/guild/war/WarPage.h"
#include "net/ToItems.h"
#include "net/messages/Cards.pb.h"
#include "ui/items/ItemStrip.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kOpenedByHim{4415}, kOpenedByAnother{4416};

constexpr int kLowestChestLevel = 2;

bool IsOpened(const Uwbox& chest) { return chest.use_uid() != "0" || chest.use_name() != "0"; }

/// A chest, or what it held and who has opened it.
struct WarChestCell : Row {
  void Show(const Uwbox& chest, bool isLocked) {
    const bool isOpened = IsOpened(chest);
    icon->GetObject().SetActive(!isOpened);
    icon->SetSpriteName(
        Format("uwar_ico3_{0}", std::clamp(chest.lv() - kLowestChestLevel + 1, 1, 3)));
    const char* const colour = chest.use_uid() == AppData::Get().uid ? "[00FF00]" : "[FFFFF0]";
    opener->SetText(isOpened ? colour + PlainName(chest.use_name()) : "");
    contents.Show(isOpened && chest.value() != "0" ? ParseItems(chest.value()) : Items());
    lock->SetActive(isLocked);
  }

  Part<Sprite> icon{this, "BoxIcon"};
  Part<Label> opener{this, "UserName"};
  Part<Object> lock{this, "BoxLock"};
  ItemStrip contents{this, "BoxRewardGo", {.scale = 0.88f, .perLine = 1, .pivot = Pivot::Center}};
};

/// The chests of three divisions, of which each member may open one. Argument 0, if any: the tab,
/// counted from 1.
class PanelAGWarBox final : public WarPage {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarBox, "Game/ArmGroup/ArmGroupWar/PanelAGWarBox");

 private:
  void OnInitDone() override {
    On(tabs.selected, [this] { AskForChests(); });
  }

  void OnSetArgs(const Args& args) override { tabs.Select(args.Int(0, 1) - 1); }

  int showType() const { return kLowestChestLevel + tabs.Selected(); }

  void AskForChests() { Ask(armModel.unionWarLv < showType() ? 0 : showType()); }

  /// With level 0 the server chooses. If it chooses a higher one, the tab's own is asked for, once.
  void Ask(int level) {
    server.Ask(Msg::ReqUwarGetboxlist, OnlyId(level),
               [=, this, tab = showType()](const Resuwbox_Pb& reply) {
                 if (tab != showType()) return;
                 const int nowLv = reply.uwbox().empty() ? 0 : reply.uwbox(0).lv();
                 if (level != tab && nowLv > tab && reply.max_lv() > tab) return Ask(tab);
                 division->SetText(UnionUwLvListInfo::NameOf(std::max(reply.max_lv(), 1)));
                 nowLv == tab ? ShowChests(reply) : ShowPlaceholders();
               });
  }

  void ShowChests(const Resuwbox_Pb& reply) {
    list.Show(Listed(reply.uwbox()),
              [this, maxdanLv = reply.max_lv()](WarChestCell& cell, const Uwbox& chest) {
                const bool isLocked = maxdanLv < chest.lv();
                cell.Show(chest, isLocked);
                cell.OnTap(&cell, [=, this] {
                  if (!isLocked) OpenChest(chest);
                });
              });
    const std::vector<std::string> used = SplitText(reply.use_lv());
    bool isAnyLeft = false;
    for (int tab = 0; tab < dots.Count(); ++tab) {
      const int level = kLowestChestLevel + tab;
      const bool isLeft =
          reply.max_lv() >= level && std::ranges::count(used, std::to_string(level)) == 0;
      dots[tab]->SetActive(isLeft);
      isAnyLeft |= isLeft;
    }
    if (!isAnyLeft) armModel.IsUnionWarBox = 0;
  }

  void ShowPlaceholders() {
    Uwbox shut;
    shut.set_lv(showType());
    shut.set_use_uid("0");
    shut.set_use_name("0");
    list.Show(Find<UnionLvInfo>(armModel.UnionLv()).value_or(UnionLvInfo()).max_num,
              [shut](WarChestCell& cell, int) {
                cell.Show(shut, true);
                cell.OnTap(&cell, {});
              });
  }

  void OpenChest(const Uwbox& chest) {
    if (chest.use_uid() != "0")
      return Warn(chest.use_uid() == AppData::Get().uid ? kOpenedByHim : kOpenedByAnother);
    server.Ask(Msg::ReqUwarOpenbox, OnlyId(chest.id()), [this](const Resdodecompose_Pb& reply) {
      ShowRewards(ToItems(reply.getitems_pb().iteminfo()));
      AskForChests();
    });
  }

  Tabs tabs{this, "AGWarBox.abBtn", {"BtnBox1", "BtnBox2", "BtnBox3"}};
  Parts<Object> dots{this, "PageBtns/BtnBox{0}/Red", 1, 3};
  Part<Label> division{this, "Content/TopLabel"};
  List<WarChestCell> list{this, "BoxMove/Items", {.perLine = 5}};
};

}  // namespace

void AddGuildWarChests(Screens& screens) { screens.Add<PanelAGWarBox>(); }

}  // namespace game
