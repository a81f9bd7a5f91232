#include "app/text/UnitTexts.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/picker/PickCards.h"
#include "engine/base/WhileAlive.h"
#include "features/guild/LogicArmGroup.h"
#include "features/pvp/escort/EscortWidgets.h"
#include "features/pvp/model/CarrySuppliesInfo.h"
#include "features/pvp/model/EscortTables.h"
#include "net/messages/Arena.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/buttons/DoubleTap.h"
#include "ui/generals/CommonCard.h"

// Making a carriage ready, with the questions before it leaves.

namespace game {
namespace {

constexpr TextId<1> kFreeDrawsLeft{4105};
constexpr TextId<1> kAskGiveUpCarriage{4170};

constexpr int Max_General = 5;

/// Offers to pay gold for the supplies that are lacking. Argument 0: those `Items`.
class PanelBuyResource final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBuyResource, "Game/Escort/PanelBuyResource", CenterScaleBigNomal);

  std::function<void()> okcall;

 private:
  void OnInitDone() override {
    CloseOn("BtnCancle");
    OnButton("BtnOk", [this] {
      if (const auto ok = std::exchange(okcall, {})) RunHook(ok);
      Close();
    });
  }

  void OnSetArgs(const Args& args) override {
    const Items lacking = args.Value<Items>(0);
    int64_t price = 0;
    for (const ItemData& item : lacking) {
      if (const auto supply = Find<CarrySuppliesInfo>(item.id))
        price += int64_t(supply->need_gold) * item.num;
    }
    lblGold->SetText(std::to_string(price));
    resourceList.Show(lacking);
    store->SetActive(GetModel<EscortModel>().IsStoreFilled());
  }

  Part<Label> lblGold{this, "Num"};
  Part<Object> store{this, "Store"};
  ItemStrip resourceList{this, "ResourceList", kEscortGrid};
};

/// Asks whether the carriage shall really leave unguarded.
class PanelNoGeneral final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelNoGeneral, "Game/Escort/PanelNoGeneral", CenterScaleBigNomal);

  std::function<void()> okCall;

 private:
  void OnInitDone() override {
    OnButton("Btn", [this] {
      if (const auto ok = std::exchange(okCall, {})) RunHook(ok);
      Close();
    });
  }
};

/// Asks before another carriage is drawn. Arguments: the price and the free draws, as texts.
class PanelRefresh final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelRefresh, "Game/Escort/PanelRefresh", CenterScaleBigNomal);

 private:
  void OnInitDone() override {
    OnButton("Btn", [this] {
      GetLogic<LogicEscort>().RefreshTask();
      Close();
    });
  }

  void OnSetArgs(const Args& args) override {
    Lblcost->SetText(args.Holds<std::string>(0) ? args.Text(0) : "");
    Lblfree->SetText(args.Holds<std::string>(1) ? args.Text(1) : "");
  }

  Part<Label> Lblcost{this, "Cost"};
  Part<Label> Lblfree{this, "Times"};
};

/// One kind of supplies that a carriage needs, with how many the player has.
class ItemSupply final : public Row {
 public:
  void InitItem(const ItemData& item, int haveNum) {
    GetObject().SetName(std::to_string(item.id));
    LogicItem::SetItemBG(*bg, item.type, item.id);
    LogicItem::SetItemSprite(*icon, item);
    LogicItem::SetSpritePerfect(*icon, *bg);
    LogicItem::CommonItemTips(GetObject(), item);
    num->SetText(Format("{0}/{1}", haveNum, item.num));
  }

 private:
  Part<Sprite> bg{this, "bg"};
  Part<Sprite> icon{this, "icon"};
  Part<Label> num{this, "num"};
};

/// The carriage that has been drawn for the player: its supplies, its rewards and its guards.
class PanelSetEscort final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelSetEscort, "Game/Escort/PanelSetEscort", CenterScaleBigNomal);

 private:
  void OnInitDone() override {
    OnButtons("BtnTx", [this](std::string_view) { PickGuards(); });
    for (int i = 0; i < Max_General; ++i) OnTap(fightItems[i], [this] { PickGuards(); });
    OnButton("BtnRefresh", [this] {
      if (hasTask) DrawAnother();
    });
    OnButton("BtnEscort", [this] {
      if (hasTask) CheckSupplies();
    });
    OnButton("BtnCallHelp", [] { Open(PanelName::PanelEscortHelpCorp); });

    On(model.refreshTask, [this] { ShowTask(); });
    On(model.StartCarry, [this] {
      Close();
      ForgetHelper();
    });
    following.On(model.Help_id, [this] {
      model.HasHelper() ? logic.GetCarryCorpMem(model.Help_id) : ShowOwnGuards();
    });
    On(model.GetCarryCorpMem, [this](const Rescarrycorpsmem_Pb& reply) { ShowHelpCorp(reply); });
    On(GetModel<ArmGroupModel>().ReceivedUserTechEft, [this] {
      hasTechInfo = true;
      ShowRewardsOfCarriage();
    });

    lblRefresh->SetText(DBConfig::GetString("carry_refresh_need_gold"));
    if (const auto corps = LineUp()) cardSelects = corps->LeaderFirst();
    ShowOwnGuards();
    logic.GetTask();
    GetLogic<LogicArmGroup>().GetUnionTechEft();
  }

  void OnDestroyFront() override { ForgetHelper(); }

  void ForgetHelper() {
    following.Clear();
    // A logout may have dropped the model before this dialog's end is told.
    if (aliveModel) aliveModel->Help_id = EscortModel::kNoHelper;
  }

  // --- The carriage

  void ShowTask() {
    hasTask = true;
    carriage = Find<CarryCarriageInfo>(model.C_id);
    suppliesList = SuppliesOf(model.Task);
    strip.Show(suppliesList, [this](ItemSupply& cell, const ItemData& need) {
      cell.InitItem(need, bag.GetPropNum(need));
    });
    load->SetText(model.Carry_num);
    freeTimes->SetText(Text(kFreeDrawsLeft, model.Free_num));
    freeMark->SetActive(model.Free_num > 0);
    horsePic->SetPath(EscortModel::PictureOfCarriage(model.C_id));
    if (!carriage) return;
    const int seconds = carriage->need_time;
    name->SetText(carriage->name);
    time->SetText(seconds >= 60 ? Text(kSoManyMinutes, seconds / 60)
                                : Text(kSoManySeconds, seconds));
    ShowRewardsOfCarriage();
  }

  void ShowRewardsOfCarriage() {
    if (carriage && hasTechInfo) rewardList.Show(carriage->Rewards());
  }

  bool checkHorseIsHighLv() const {
    return carriage && carriage->qua >= CarryCarriageListInfo::GetSecondMaxLv();
  }

  void DrawAnother() {
    if (tap.IsSecond()) return;
    if (!checkHorseIsHighLv()) return logic.RefreshTask();
    Confirm(Text(kAskGiveUpCarriage, carriage->name), [this] { logic.RefreshTask(); });
  }

  // --- The guards

  static std::shared_ptr<CorpsModel> LineUp() {
    return GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE_ESCORT);
  }

  void ShowGuards(const CardRecords& cards, bool areHelpers) {
    for (int i = 0; i < Max_General; ++i) {
      const CardRecord card = i < std::ssize(cards) ? cards[size_t(i)] : nullptr;
      fightItems[i]->SetActive(card != nullptr);
      if (!card) continue;
      CommonCard& face = fightItems[i]->GetOrAttach<CommonCard>();
      face.InitData(*card);
      face.SetHelpIcon(areHelpers);
    }
    isGuarded = !cards.empty();
  }

  void ShowOwnGuards() {
    CardRecords cards;
    for (const int record : cardSelects) {
      const CardRecord card = GetModel<CardLibraryModel>().GetCard(record);
      card ? cards.push_back(card)
           : Debugger::LogError("获取卡牌defaultSelects[i].cardIndex数据失败！");
    }
    ShowGuards(cards, false);
  }

  void ShowHelpCorp(const Rescarrycorpsmem_Pb& reply) {
    std::vector members(reply.carrycorpsmem().begin(), reply.carrycorpsmem().end());
    const auto leader = std::ranges::find(members, 1, &Carrycorpsmem::is_order);
    if (leader != members.end()) std::iter_swap(members.begin(), leader);
    members.resize(std::min<size_t>(members.size(), Max_General));
    CardRecords cards;
    for (const Carrycorpsmem& member : members) {
      cards.push_back(CardModel::Make(
          {.id = 1, .cardid = member.c_id(), .lv = member.lv(), .priority_value = -1}));
    }
    ShowGuards(cards, true);
  }

  void PickGuards() {
    if (model.HasHelper()) return;
    PickCards(*this,
              {.selectLimit = Max_General,
               .hadSelectRecords = cardSelects,
               .isCanSelectSameGeneral = false,
               .OnClickBack = [this](const std::vector<int>& records) { OnSelectCard(records); }});
  }

  void OnSelectCard(const std::vector<int>& records) {
    cardSelects = records;
    ShowOwnGuards();
    const auto corps = LineUp();
    if (!corps) return;
    corps->SetCorpsMember(records);
    if (!records.empty()) corps->SetCorpsLeader(records.front());
  }

  // --- The start

  void CheckSupplies() {
    Items lacking;
    for (const ItemData& need : suppliesList) {
      const int owned = bag.GetPropNum(need);
      if (owned < need.num) lacking.emplace_back(need.type, need.id, need.num - owned);
    }
    if (lacking.empty()) return CheckGuards(false);
    Open<PanelBuyResource>(lacking).okcall = WhileAlive(this, [this] { CheckGuards(true); });
  }

  void CheckGuards(bool isBuyResource) {
    const auto start =
        WhileAlive(this, [this, isBuyResource] { logic.StartCarry(isBuyResource, cardSelects); });
    if (isGuarded) return start();
    Open<PanelNoGeneral>().okCall = start;
  }

  LogicEscort& logic = GetLogic<LogicEscort>();
  EscortModel& model = GetModel<EscortModel>();
  const Ref<EscortModel> aliveModel = model;
  PropWarehouseModel& bag = GetModel<PropWarehouseModel>();
  Listeners following{this};  // the choice of a helper
  std::optional<CarryCarriageInfo> carriage;
  Items suppliesList;
  std::vector<int> cardSelects;  // his own guards' records, the leader first
  DoubleTap tap;
  bool isGuarded = false;
  bool hasTask = false, hasTechInfo = false;  // have come from the server

  Part<Label> name{this, "HouseCar/Title/Label"};
  Part<PictureWidget> horsePic{this, "HouseCar/HorsePic"};
  Part<Label> load{this, "Num"};
  Part<Label> time{this, "Time"};
  Part<Label> lblRefresh{this, "LblRefresh"};
  Part<Object> freeMark{this, "BtnRefresh/Free"};
  Part<Label> freeTimes{this, "BtnRefresh/Free/Times"};
  Copies<ItemSupply> strip{this, "EscortList/ItemSupplyPrefab/grid1"};
  ItemStrip rewardList{this, "RewardList", {.scale = 0.85f, .perLine = 5}};
  Parts<Object> fightItems{this, "GridFight/Guard{0}", 1, Max_General};
  GuideButton guideStart{this, BtnId::PanelSetEscort_Start, "BtnEscort"};
  GuideButton guideGuards{this, BtnId::PanelSetEscort_ChooseGenerals, "BtnTx1"};
  GuideButton guideRefresh{this, BtnId::PanelSetEscort_Refresh, "BtnRefresh"};
};

}  // namespace

void AddEscortSetUp(Screens& screens) {
  screens.Add<PanelSetEscort, PanelBuyResource, PanelNoGeneral, PanelRefresh>();
}

}  // namespace game
