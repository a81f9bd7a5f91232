#include "app/text/ListTexts.h"
#include "features/pvp/escort/EscortWidgets.h"
#include "features/pvp/model/EscortTables.h"
#include "features/shared/players/PlayerHead.h"
#include "features/shared/players/RankMark.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

/// Who has brought in the most goods today and yesterday, and what the ranks are given.
class PanelCarryRank final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelCarryRank, "Game/Escort/PanelCarryRank", CenterScaleBigNomal);

 private:
  enum Page { Today, Yesterday, Rewards };

  class RankRow : public Row {
   public:
    void Show(const Carryuserrank& entry) {
      const bool isNamed = !entry.name().empty();
      ShowParts(isNamed, false);
      mark.Show(entry.rank(), ShortNumber(entry.rank(), kRankRule));
      if (!isNamed) return Debugger::LogError("服务器未下排名Name");
      name->SetText(entry.name());
      quantity->SetText(entry.num());
      portrait.Show(HeadText::Parse(entry.head()).id, entry.head_quality(), false);
    }

    void Show(const CarryRankRewardInfo& band) {
      ShowParts(false, true);
      mark.Show(band.id, Format("{0}~{1}", band.rankStrat, band.rankEnd));
      rewards.Show(band.rewardList);
    }

   private:
    void ShowParts(bool ofPlayer, bool ofBand) {
      name->GetObject().SetActive(ofPlayer);
      quantity->GetObject().SetActive(ofPlayer);
      portrait->SetActive(ofPlayer);
      rewardPlace->SetActive(ofBand);
    }

    RankMark mark{this, "TopSprite", "TopLabel", "Bg"};
    Part<Label> name{this, "NameLabel"};
    Part<Label> quantity{this, "CarryQuantity"};
    PlayerHead portrait{this, "Portrait"};
    Part<Object> rewardPlace{this, "RewardList"};
    ItemStrip rewards{this, "RewardList", {.scale = 0.7f, .perLine = 5, .pivot = Pivot::Center}};
  };

  void OnInitDone() override {
    On(tabs.selected, [this] { ShowPage(); });
    server.On(Msg::Rescarrycurrank_Pb, [this](const Resusercarryrank_Pb& reply) {
      currank_Pb = reply;
      tabs.Selected() == Today ? ShowPage() : tabs.Select(Today);
    });
    server.On(Msg::Rescarryoldrank_Pb, [this](const Resusercarryrank_Pb& reply) {
      oldrank_Pb = reply;
      if (tabs.Selected() == Yesterday) ShowPage();
    });
    GetLogic<LogicEscort>().GetCurRank();
    GetLogic<LogicEscort>().ReqYesterdayRank();
  }

  void ShowPage() {
    const int page = tabs.Selected();
    const Resusercarryrank_Pb& day = page == Yesterday ? oldrank_Pb : currank_Pb;
    const auto fill = [](RankRow& row, const auto& entry) { row.Show(entry); };
    const bool isEmpty = page != Rewards && day.carryuserrank().empty();
    HintInfo->SetActive(page == Rewards);
    RankLabel->SetActive(page != Rewards);
    promptDialog.Show(isEmpty, kNobodyIsRanked);
    page == Rewards ? mItems.Show(All<CarryRankRewardInfo>(), fill)
                    : mItems.Show(ByRank(day.carryuserrank()), fill);
    MyRankInfos->SetActive(!isEmpty);
    MyRnak->SetText(day.cur_rank() < 1 ? Text(kIsUnranked) : std::to_string(day.cur_rank()));
    MyAmo->SetText(day.cur_num() < 1 ? Text(kNoneText) : std::to_string(day.cur_num()));
  }

  Resusercarryrank_Pb currank_Pb, oldrank_Pb;

  Tabs tabs{this,
            "PanelCarryRank",
            {"PanelMenu/TabPage/Btn_NowRank", "PanelMenu/TabPage/Btn_AyerRank",
             "PanelMenu/TabPage/Btn_RankReward"}};
  List<RankRow> mItems{this, "RankAndPewardPanel/Items"};
  EmptyNote promptDialog{this, "PanelMenu"};
  Part<Object> RankLabel{this, "PanelMenu/RankLabel"};
  Part<Object> HintInfo{this, "PanelMenu/HintInfos"};
  Part<Object> MyRankInfos{this, "PanelMenu/MyRankInfos"};
  Part<Label> MyRnak{this, "PanelMenu/MyRankInfos/MyRnakLabel/MyRnak"};
  Part<Label> MyAmo{this, "PanelMenu/MyRankInfos/MyAmoLabel/MyAmo"};
};

}  // namespace

void AddEscortRanking(Screens& screens) { screens.Add<PanelCarryRank>(); }

}  // namespace game
