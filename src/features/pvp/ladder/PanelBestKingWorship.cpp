#include "features/pvp/LogicBestKing.h"
#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/BestKingTables.h"
#include "features/shared/players/PlayerHead.h"
#include "net/messages/Arena.pb.h"
#include "ui/items/ItemStrip.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kWorshipIsFree{4054};

constexpr int kWorshipKinds = 3;

/// Three ways to pay homage to one of the ladder's best. Argument 0: his uid.
class PanelBestKingWorship final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingWorship, "Game/BestKing/PanelWorship");

 private:
  struct Kind {
    Kind(PartOwner* owner, int id)
        : id(id),
          button(owner, Format("Item{0}/Btn{0}", id)),
          price(owner, Format("Item{0}/Btn{0}/Label", id)),
          currency(owner, Format("Item{0}/Btn{0}/Icon", id)),
          rewards(owner, Format("Item{0}/Rewards", id),
                  {.scale = 0.75f, .perLine = 5, .pivot = Pivot::Center}) {}

    void Show(const BestKingWorshipInfo& row) {
      const Items need = ParseItems(row.need);
      currency->GetObject().SetActive(!need.empty());
      if (need.empty()) {
        price->SetText(Text(kWorshipIsFree));
        price->GetObject().SetPosition({0, 2, 0});
      } else {
        price->SetText(need.front().num);
        LogicItem::SetItemSprite(*currency, need.front());
      }
      rewards.Show(row.reward);
    }

    const int id;
    Part<Object> button;
    Part<Label> price;
    Part<Sprite> currency;
    ItemStrip rewards;
  };

  void OnInitDone() override {
    for (Kind& kind : kinds) {
      if (const auto row = Find<BestKingWorshipInfo>(kind.id)) kind.Show(*row);
      OnButton(Format("Btn{0}", kind.id),
               [this, &kind] { GetLogic<LogicBestKing>().doWorship(uid, kind.id); });
    }
    On(model.userInfo, [this](const Resmultsportsuserinfo_Pb& player) {
      if (player.uid() != uid) return;
      name->SetText(player.name());
      power->SetText(player.score());
      fans->SetText(player.credit());
      head.Show(player.head(), player.head_quality());
    });
    // The ladder's scene has heard of it first, and has noted it in the model.
    On(model.worshipped, [this](const Reqmultsportsworship_Pb& asked) {
      if (const auto row = Find<BestKingWorshipInfo>(asked.type())) ShowRewards(row->reward);
      ShowButtons();
    });
  }

  void OnSetArgs(const Args& args) override {
    uid = args.Text(0);
    ShowButtons();
    GetLogic<LogicBestKing>().getUserInfo(uid);
  }

  void ShowButtons() {
    const ButtonLook look =
        model.CheckHasWorshipByUid(uid) ? ButtonLook::Disabled : ButtonLook::Normal;
    for (Kind& kind : kinds) SetLook(kind.button, "btn_2", look);
  }

  BestKingModel& model = GetModel<BestKingModel>();
  std::string uid;

  Kind kinds[kWorshipKinds]{{this, 1}, {this, 2}, {this, 3}};
  PlayerHead head{this, "Info/Head"};
  Part<Label> name{this, "Info/Name"};
  Part<Label> power{this, "Info/Power"};
  Part<Label> fans{this, "Info/Fans"};
};

}  // namespace

void AddWorship(Screens& screens) { screens.Add<PanelBestKingWorship>(); }

}  // namespace game
