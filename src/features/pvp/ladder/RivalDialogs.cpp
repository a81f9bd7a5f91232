#include "app/text/ButtonTexts.h"
#include "app/text/UnitTexts.h"
#include "cards/model/GeneralInfo.h"
#include "features/home/model/GoddessInfo.h"
#include "features/pvp/LogicBestKing.h"
#include "features/pvp/ladder/LadderResults.h"
#include "features/pvp/model/LadderRules.h"
#include "features/shared/players/LineUpHeads.h"
#include "features/shared/players/PlayerHead.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId kAskForNewRivals{4048};
constexpr TextId kFightRival{4052};

constexpr int kRivalsOffered = 3;

/// One offered rival: the general of his portrait before the lamp, and who he is.
class RivalSlot final : public Row {
 public:
  void Show(const Opponent& rival, const std::string& shownName) {
    name->SetText(shownName);
    power->SetText(rival.score);
    tier->SetText(TierName(rival.tier));
    head.Show(rival.head, rival.headQuality);
    const auto generals = Where(&GeneralInfo::pic, HeadText::Parse(rival.head).id);
    figure.Show(generals.empty() ? 0 : generals.front()->id);
  }

  PlayerHead head{this, "Head"};

 private:
  Part<Label> name{this, "Name"};
  Part<Label> power{this, "Power"};
  Part<Label> tier{this, "Lv"};
  StandingGeneral figure{this, "Figure"};
};

/// Three rivals to choose from. It stays open while one of them is fought.
class RivalChoice : public PvpDialog {
 protected:
  using Rivals = std::vector<std::optional<Opponent>>;

  /// May change the places and the marks of the zones before they are shown.
  virtual void TakeOffer(Rivals& offered) = 0;
  virtual std::string NameInDetails(const Opponent& rival) const = 0;

  BestKingModel& model = GetModel<BestKingModel>();
  Part<Label> riseLvName{this, "RiseLvName"};

 private:
  void OnInitDone() override {
    OnButton("BtnRefresh", [this] {
      if (!refreshCost) return;
      ConfirmPay(Text(kAskForNewRivals), *refreshCost,
                 [] { GetLogic<LogicBestKing>().refreshCanAtk(); });
    });
    for (size_t i = 0; i < kRivalsOffered; ++i) {
      OnButton(Format("Btn{0}", i + 1), [this, i] {
        if (const auto rival = opponentList[i])
          model.startWar.Raise(rival->uid, rival->npc.has_value());
      });
    }
    On(model.getcanatk, [this](const Resmultsportscanatk_Pb& offer) { Show(offer); });
    GetLogic<LogicBestKing>().getCanAtk();
  }

  void Show(const Resmultsportscanatk_Pb& offer) {
    refreshCost = offer.refresh_need_gold();
    opponentList = OfferedRivals(offer);
    TakeOffer(opponentList);
    opponentList.resize(kRivalsOffered);
    for (int i = 0; i < kRivalsOffered; ++i) {
      const std::optional<Opponent>& rival = opponentList[size_t(i)];
      slots[i]->SetActive(rival.has_value());
      if (!rival) continue;
      RivalSlot& slot = Row::For<RivalSlot>(*slots[i], i);
      slot.Show(*rival, rival->name + rival->suffix);
      slot.OnTap(slot.head, [rival = *rival, name = NameInDetails(*rival)] {
        rival.npc ? Open(PanelName::PanelBestKingRivalInfo, true, *rival.npc, name)
                  : Open(PanelName::PanelBestKingRivalInfo, false, rival.uid, name);
      });
    }
  }

  Rivals opponentList = Rivals(kRivalsOffered);
  std::optional<int> refreshCost;  // in gold; empty until the first offer has come
  Parts<Object> slots{this, "Item{0}", 1, kRivalsOffered};
};

/// The rivals for an ordinary fight.
class PanelBestKingChallengeChoose final : public RivalChoice {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingChallengeChoose, "Game/BestKing/PanelChallengeChoose");

 private:
  void OnSetArgs(const Args&) override {
    const auto tier = Find<BestKingLvInfo>(model.s_lv);
    tier ? riseLvName->SetText(tier->name)
         : Debugger::Log(Format("BestKingLvinfo 获取失败！ lv = {0}", model.s_lv));
  }

  void TakeOffer(Rivals& offered) override {
    std::erase_if(offered, [](const auto& rival) { return !rival; });
    warn->SetActive(offered.empty());
  }

  std::string NameInDetails(const Opponent& rival) const override {
    return rival.name + rival.suffix;
  }

  Part<Object> warn{this, "Warn"};
};

/// The rivals of a promotion challenge. Argument 0: when it ends.
class PanelBestKingRiseChoose final : public RivalChoice {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingRiseChoose, "Game/BestKing/PanelRiseChoose");

 private:
  void OnSetArgs(const Args& args) override {
    if (args.Int(0) < 0) return;
    left.Until(args.Int(0),
               {.draw = [this](int seconds) { endTimeLabel->SetText(ClockText(seconds)); },
                .end = [this] { endTimeLabel->SetText(Text(kIsOver)); }});
  }

  void TakeOffer(Rivals& offered) override {
    for (std::optional<Opponent>& rival : offered) {
      if (rival) rival->suffix = OwnServerSuffix();
    }
    riseLvName->SetText(Text(kPromotionTo, TierName(model.s_lv + 1)));
  }

  std::string NameInDetails(const Opponent& rival) const override { return rival.name; }

  Countdown left{this};
  Part<Label> endTimeLabel{this, "Time"};
};

/// One rival with his line-up and goddess. Arguments: whether he is an NPC; his `BestKingNpcInfo`
/// or uid; the name to show; and anything as a fourth if he is only to be looked at.
class PanelBestKingRivalInfo final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBestKingRivalInfo, "Game/BestKing/PanelRivalInfo");

 private:
  void OnInitDone() override {
    OnButton("Btn", [this] {
      Close();
      if (canAtk) model.startWar.Raise(uid, isNPC);
    });
    On(model.userInfo, [this](const Resmultsportsuserinfo_Pb& player) {
      if (isNPC || player.uid() != uid) return;
      ShowValues(player.score(), player.credit(), player.s_lv());
      head.Show(player.head(), player.head_quality());
      ShowGoddess(player.g_id(), player.g_star());
      lineUp.Show(CardIds(player.mem()));
    });
  }

  void OnSetArgs(const Args& args) override {
    isNPC = args.Bool(0);
    canAtk = args.Count() < 4;
    nameLabel->SetText(args.Text(2));
    btnLabel->SetText(Text(canAtk ? kFightRival : kUnderstood));
    if (isNPC) return ShowNpc(args.Value<BestKingNpcInfo>(1));
    uid = args.Text(1);
    GetLogic<LogicBestKing>().getUserInfo(uid);
  }

  void ShowNpc(const BestKingNpcInfo& npc) {
    uid = std::to_string(npc.id);
    ShowValues(npc.score, npc.credit, npc.s_lv);
    head.Show(ToInt(npc.pic), npc.pic_qua, false);
    ShowGoddess(npc.goddess_id, npc.goddess_star);
    lineUp.ShowNpcs(npc.npcTeam);
  }

  void ShowValues(int score, int credit, int tier) {
    powerLabel->SetText(score);
    creditLabel->SetText(credit);
    lvLabel->SetText(TierName(tier));
  }

  void ShowGoddess(int id, int starCount) {
    const auto goddess = id != 0 ? Find<GoddessInfo>(id) : std::nullopt;
    godPic->GetObject().SetActive(goddess.has_value());
    godFrame->SetActive(goddess.has_value());
    if (goddess) godPic->SetPath(goddess->HeadPath());
    for (int i = 0; i < stars.Count(); ++i) stars[i]->SetActive(i < starCount);
    LayOutAgain(*starRow);
  }

  BestKingModel& model = GetModel<BestKingModel>();
  std::string uid;
  bool isNPC = false, canAtk = false;

  PlayerHead head{this, "Portrait"};
  Part<Label> nameLabel{this, "Name"};
  Part<Label> powerLabel{this, "Power"};
  Part<Label> creditLabel{this, "Credit"};
  Part<Label> lvLabel{this, "LvName"};
  Part<PictureWidget> godPic{this, "God"};
  Part<Object> godFrame{this, "Texture"};
  Part<Object> starRow{this, "Star"};
  Parts<Object> stars{this, "Star/Star{0}", 1, 5};
  LineUpHeads lineUp{this, "Head"};
  Part<Label> btnLabel{this, "Btn/Label"};
};

}  // namespace

void AddRivalDialogs(Screens& screens) {
  screens.Add<PanelBestKingChallengeChoose, PanelBestKingRiseChoose, PanelBestKingRivalInfo>();
}

}  // namespace game
