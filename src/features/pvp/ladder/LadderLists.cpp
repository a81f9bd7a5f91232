#include "features/pvp/LogicBestKing.h"
#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/LadderRules.h"
#include "features/pvp/model/ServerSuffix.h"
#include "features/shared/players/RankMark.h"
#include "net/messages/Arena.pb.h"
#include "ui/items/ItemStrip.h"

// The ladder's log, the ranking within a tier, and the rewards of the ranks.

namespace game {
namespace {

class PanelBestKingWarLog final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingWarLog, "Game/BestKing/PanelWarLog");

 private:
  struct ItemBestKingWarLog : Row {
    void SetItemData(const std::string& infoStr) {
      const auto line = LadderLogLine::Parse(infoStr);
      infoLabel->SetText(line ? line->info : "");
      timeLabel->SetText(line ? LocalDate(line->time) : "");
      WinIcon->SetActive(line && line->won);
      FailIcon->SetActive(line && !line->won);
    }

    Part<Object> WinIcon{this, "Win"};
    Part<Object> FailIcon{this, "Fail"};
    Part<Label> infoLabel{this, "Info"};
    Part<Label> timeLabel{this, "Time"};
  };

  void OnInitDone() override {
    On(GetModel<BestKingModel>().warLog, [this](const Resmultsportslog_Pb& reply) {
      hint->SetActive(reply.logs().empty());
      wrap.Show(reply.logs(),
                [](ItemBestKingWarLog& row, const std::string& line) { row.SetItemData(line); });
    });
    GetLogic<LogicBestKing>().getSportsLog();
  }

  List<ItemBestKingWarLog> wrap{this, "Move/PanelMove/Items"};
  Part<Object> hint{this, "Label"};
};

/// Ten players of the own tier to a page. A tap on one shows his line-up.
class PanelBestKingLvRank final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingLvRank, "Game/BestKing/PaneSameLvRank");

 private:
  struct ItemBestKingLvRank : Row {
    void SetItemData(const Mssrank& data) {
      const std::string name = data.name() + GetServerSuffix(data.pname(), data.sname());
      mark.Show(data.rank());
      nameLabel->SetText(name);
      pnameLabel->SetText("（" + data.pname() + "）");
      integralLabel->SetText(data.credit());
      powerLabel->SetText(data.score());
      OnTap(this, [uid = data.uid(), name] {
        Open(PanelName::PanelBestKingRivalInfo, false, uid, name, true);
      });
    }

    RankMark mark{this, "TopSprite", "Index", "Bg"};
    Part<Label> nameLabel{this, "Name"};
    Part<Label> pnameLabel{this, "Server"};
    Part<Label> integralLabel{this, "Integral"};
    Part<Label> powerLabel{this, "Power"};
  };

  void OnInitDone() override {
    OnButton("BtnPrve", [this] {
      if (curPage > 1) TurnTo(curPage - 1);
    });
    OnButton("BtnNext", [this] {
      if (curPage < pageCount) TurnTo(curPage + 1);
    });
    On(GetModel<BestKingModel>().lvRank,
       [this](const Resmultsportsranklist_Pb& page, const Answer& answer) {
         if (answer.Asked<Reqonlyidint_Pb>().id() == curPage) Show(page);
       });
    TurnTo(1);
  }

  void TurnTo(int page) { GetLogic<LogicBestKing>().getRankList(curPage = page); }

  void Show(const Resmultsportsranklist_Pb& page) {
    constexpr int64_t kPerPage = 10;
    pageCount = int((page.count() + kPerPage - 1) / kPerPage);
    myrankLabel->SetText(page.rank());
    lvnameLabek->SetText(TierName(page.s_lv()));
    pageLabel->SetText(Format("{0}/{1}", page.page(), pageCount));
    wrap.Show(page.mssrank(),
              [](ItemBestKingLvRank& row, const Mssrank& data) { row.SetItemData(data); });
  }

  int curPage = 1, pageCount = 0;

  List<ItemBestKingLvRank> wrap{this, "Move/PanelMove/Items"};
  Part<Label> pageLabel{this, "PageNum"};
  Part<Label> lvnameLabek{this, "LvName"};
  Part<Label> myrankLabel{this, "MyRank"};
};

class PanelBestKingReward final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingReward, "Game/BestKing/PanelRankReward");

 private:
  struct ItemRankReward : Row {
    void SetItemData(const BestKingRewardInfo& rwInfo) {
      if (rwInfo.show_type != 1) {
        mark.Show(0, "");
      } else if (rwInfo.min_rank <= RankMark::kMedals) {
        mark.Show(rwInfo.min_rank);
      } else {
        mark.ShowBand(rwInfo.max_rank, rwInfo.min_rank);
      }
      nameLbl->SetText(TierName(rwInfo.id));
      rewards.Show(rwInfo.reward);
    }

    RankMark mark{this, "TopSprite", "Index"};
    Part<Label> nameLbl{this, "Name"};
    ItemStrip rewards{this, "RewardList", {.scale = 0.8f, .perLine = 5}};
  };

  void OnSetArgs(const Args&) override {
    wrap.Show(BestKingRewardList::GetRewardList(),
              [](ItemRankReward& row, const BestKingRewardInfo& band) { row.SetItemData(band); });
  }

  List<ItemRankReward> wrap{this, "Move/PanelMove/Items"};
};

}  // namespace

void AddLadderLists(Screens& screens) {
  screens.Add<PanelBestKingWarLog, PanelBestKingLvRank, PanelBestKingReward>();
}

}  // namespace game
