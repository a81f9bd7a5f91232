#include "app/text/ListTexts.h"
#include "engine/widgets/text/TextInput.h"
#include "features/guild/GuildScene.h"
#include "player/LogicUser.h"
#include "ui/items/ItemReward.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kAuctionTitle{3010}, kRaiseBid{3001}, kFirstBid{3002}, kBiddingIsOver{3004};
constexpr TextId kHasNotBid{3007}, kBidTooLow{3008}, kBidIsNoNumber{3009};
constexpr TextId kNoneFinished{3013}, kNoLots{3014};
constexpr TextId<1> kLotTimeLeft{3003}, kLotWinner{3005};

constexpr int kNoBid = -1;

ItemData ItemOfLot(const auto& lot) { return {lot.item_type(), lot.item_id(), lot.item_num()}; }

/// Takes a bid. Arguments: the lot (`Auctions`), and the player's bid on it or -1.
class PanelAGAuctionInput final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGAuctionInput, "Game/ArmGroup/ArmGroupBoss/PanelAGAuctionInput");

 private:
  void OnInitDone() override {
    OnButton("BtnTrue", [this] { Submit(); });
  }

  void OnSetArgs(const Args& args) override {
    lot = args.Value<Auctions>(0);
    ownBid = args.Int(1, kNoBid);
    reward->GetOrAttach<ItemReward>().InitData(ItemOfLot(lot));
    name->SetText(LogicItem::GetItemName(ItemOfLot(lot)));
    hadPay->SetText(ownBid < 0 ? Text(kHasNotBid) : NumberText(ownBid));
  }

  void Submit() {
    const int price = ToInt(input->Value());
    if (price <= 0) return Warn(kBidIsNoNumber);
    if (price <= ownBid) return Warn(Format("{0}:[ff0000]{1}", Text(kBidTooLow), ownBid));
    Requnionbidder_Pb bid;
    bid.set_id(lot.id());
    bid.set_price(price);
    server.Send(Msg::Requnionbidder_Pb, bid);
    Close();
  }

  Auctions lot;
  int ownBid = kNoBid;
  Part<Object> reward{this, "IconBG"};
  Part<Label> name{this, "LabelName"}, hadPay{this, "LabelHadPay"};
  Part<TextInput> input{this, "Input"};
};

/// A lot that is up, with its clock.
struct ItemAuction : Row {
  void InitData(const Auctions& lot, int ownBid) {
    reward->GetOrAttach<ItemReward>().InitData(ItemOfLot(lot));
    name->SetText(LogicItem::GetItemName(ItemOfLot(lot)));
    noPay->SetActive(ownBid < 0);
    hadPay->GetObject().SetActive(ownBid >= 0);
    hadPay->SetText(ownBid);
    payText->SetText(Text(ownBid < 0 ? kFirstBid : kRaiseBid));
    SetUsable(*btnPay, "btn_3", true);
    OnTap(btnPay, [=] { Open<PanelAGAuctionInput>(lot, ownBid); });
    // The clock shows the second that is running out.
    left.Until(
        UnixSeconds(lot.end_time()) + -1,
        {.draw = [this](int seconds) { time->SetText(Text(kLotTimeLeft, ClockText(seconds))); },
         .end =
             [this] {
               time->SetText(Text(kLotTimeLeft, ClockText(0)));
               SetUsable(*btnPay, "btn_3", false);
               payText->SetText(Text(kBiddingIsOver));
             }});
  }

  Countdown left{this};
  Part<Object> reward{this, "reward"}, noPay{this, "NoPay"}, btnPay{this, "btnPay"};
  Part<Label> name{this, "Name"}, hadPay{this, "HadPay"}, time{this, "TimeLbl"};
  Part<Label> payText{this, "btnPay/Label"};
};

/// A lot that is finished.
struct ItemAuLog : Row {
  void InitData(const Auctionlogs& lot) {
    const bool hasWinner = !lot.name().empty() && lot.name() != "0";
    const bool isSold = hasWinner && lot.max_price() >= 1;
    reward->GetOrAttach<ItemReward>().InitData(ItemOfLot(lot));
    name->SetText(LogicItem::GetItemName(ItemOfLot(lot)));
    winner->SetText(Text(kLotWinner, hasWinner ? PlainName(lot.name()) : Text(kNoneText)));
    unsold->SetActive(!isSold);
    price->GetObject().SetActive(isSold);
    price->SetText(lot.max_price());
  }

  Part<Object> reward{this, "reward"}, unsold{this, "No"};
  Part<Label> name{this, "Name"}, winner{this, "GetName"}, price{this, "Get"};
};

struct ItemBidLog : Row {
  void InitData(const Bidderlogs& bid) {
    bidder->SetText(Format("{0}   {1}", index + 1, PlainName(bid.name())));
    time->SetText(LocalDate(bid.time()));
    price->SetText(bid.price());
  }

  Part<Label> bidder{this, "GetName"}, time{this, "Time"}, price{this, "NeedCount"};
};

/// Members bid their courage for lots, each without seeing the others' bids until the end.
class SceneAGAuction final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneAGAuction, "Game/ArmGroup/ArmGroupBoss/SceneAGAuction");

 private:
  enum Tab { Lots, Records };

  void OnInitDone() override {
    ShowTitle(Text(kAuctionTitle));
    On(tabs.selected, [this](int tab) {
      lotPage->SetActive(tab == Lots);
      recordPage->SetActive(tab == Records);
      const auto ended = std::ranges::count_if(
          autions, [](auto& lot) { return UnixSeconds(lot.end_time()) <= ServerNow(); });
      if (tab == Records && std::exchange(endedBefore, ended) != ended)
        server.Send(Msg::Requnionauctionlog_Pb);
    });
    finished.OnClick([this](ItemAuLog& row) { SelectFinished(row.index); });
    server.On(Msg::Resunionauction_Pb,
              [this](const Resunionauction_Pb& reply) { TakeLots(reply); });
    server.On(Msg::Resunionbidder_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
      if (IsGranted(reply)) TakeBid(answer.Asked<Requnionbidder_Pb>());
    });
    server.On(Msg::Resunionauctionlog_Pb,
              [this](const Resunionauctionlog_Pb& reply) { TakeFinished(reply); });
    server.On(Msg::Resunionbidderlog_Pb,
              [this](const Resunionbidderlog_Pb& reply, const Answer& answer) {
                const int lot = answer.Asked<Reqonlyidint_Pb>().id();
                bidlogDic[lot] = Listed(reply.bidderlogs());
                if (lot == currentAuId) ShowBids();
              });
    On(GetLogic<LogicUser>().onNewDay, [this] {
      endedBefore = kNotAsked;
      server.Send(Msg::Requnionauction_Pb);
    });
  }

  void OnSetArgs(const Args&) override {
    tabs.Select(Lots);
    server.Send(Msg::Requnionauction_Pb);
  }

  void TakeLots(const Resunionauction_Pb& reply) {
    bidderDic.clear();
    for (const Bidders& bid : reply.bidders()) bidderDic[bid.a_id()] = bid.price();
    courage.Show(myJiFen = reply.courage());
    noLots.Show(reply.auctions().empty(), kNoLots);
    autions = Listed(reply.auctions());
    lots.Show(&autions, [this](ItemAuction& row, const Auctions& lot) {
      row.InitData(lot, bidderDic.contains(lot.id()) ? bidderDic[lot.id()] : kNoBid);
    });
  }

  void TakeBid(const Requnionbidder_Pb& bid) {
    myJiFen += std::exchange(bidderDic[bid.id()], bid.price()) - bid.price();
    courage.Show(myJiFen);
    lots.Refresh();
  }

  void TakeFinished(const Resunionauctionlog_Pb& reply) {
    aulogs = Listed(reply.auctionlogs());
    noneFinished.Show(aulogs.empty(), kNoneFinished);
    right->SetActive(!aulogs.empty());
    finished.Show(&aulogs, [](ItemAuLog& row, const Auctionlogs& lot) { row.InitData(lot); });
    if (!aulogs.empty()) SelectFinished(0);
  }

  void SelectFinished(int row) {
    finished.Select(row);
    currentAuId = aulogs.at(size_t(row)).id();
    bidlogDic.contains(currentAuId) ? ShowBids()
                                    : server.Send(Msg::Requnionbidderlog_Pb, OnlyId(currentAuId));
  }

  void ShowBids() {
    rightTip->SetActive(bidlogDic[currentAuId].empty());
    bids.Show(bidlogDic[currentAuId],
              [](ItemBidLog& row, const Bidderlogs& bid) { row.InitData(bid); });
  }

  std::map<int, int> bidderDic;  // the player's bids, by lot
  std::map<int, std::vector<Bidderlogs>> bidlogDic;
  std::vector<Auctions> autions;
  std::vector<Auctionlogs> aulogs;
  int myJiFen = 0, currentAuId = 0;
  static constexpr ptrdiff_t kNotAsked = -1;
  ptrdiff_t endedBefore = kNotAsked;  // lots that had ended when the records were asked for

  Tabs tabs{this, "SceneAGAuction.rBtn", {"Btn_auction", "Btn_record"}};
  CurrencyBox courage{this, "Keeper/Counter/Purse/Num", ItemType::UnionJiFen, kScoreForm};
  Part<Object> lotPage{this, "Lots"}, recordPage{this, "Records"};
  Part<Object> right{this, "Records/right"}, rightTip{this, "Records/right/rightTip"};
  List<ItemAuction> lots{this, "Lots/ItemAuction/Items"};
  List<ItemAuLog> finished{
      this, "Records/ItemEquipList/Items", {.marker = "Records/ItemEquipList/Select"}};
  List<ItemBidLog> bids{this, "Records/right/ItemRecord/Items", {.wrapType = UpSide}};
  EmptyNote noLots{this, "Lots"}, noneFinished{this, "Records"};
};

}  // namespace

void AddGuildAuction(Screens& screens) { screens.Add<SceneAGAuction, PanelAGAuctionInput>(); }

}  // namespace game
