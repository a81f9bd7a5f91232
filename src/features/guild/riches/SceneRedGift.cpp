// Red gifts: gold in shares, which members grab until none is left.
#include "app/start/AppData.h"
#include "engine/widgets/text/TextInput.h"
#include "features/guild/GuildScene.h"
#include "features/guild/model/UnionMoneyInfo.h"
#include "features/shared/players/PlayerHead.h"
#include "login/model/SDKInterface.h"
#include "player/model/UserModel.h"
#include "ui/items/ItemStrip.h"

namespace game {
namespace {

constexpr TextId kRedGiftTitle{4161}, kFromTheSystem{4024}, kNoGiftToGrab{4037};
constexpr TextId kHisLuckyGift{4025}, kHisPlainGift{4026}, kLuckyGift{4028}, kPlainGift{4029};
constexpr TextId<1> kPackPrice{4027}, kGiftOf{4030}, kSharesTaken{4031}, kEmptyAfter{4032},
    kSendPack{4036};

// Only RANDER_RED_GIFT is compared with a gift's type; the other values share the plain wording.
enum RedGiftType { RANDER_RED_GIFT = 1, FIX_RED_GIFT, SYS_RED_GIFT };

constexpr const char* kSystemSender = "0";

// A sender counts as the system if the name is unset or is the reserved "0", so that text is not
// shown as a player's name.
bool IsFromSystem(const auto& gift) { return !gift.has_name() || gift.name() == kSystemSender; }

// Joins sender and kind: a system gift of type 3 reads kFromTheSystem followed by kHisPlainGift.
std::string GiftName(const auto& gift) {
  return (IsFromSystem(gift) ? Text(kFromTheSystem) : PlainName(gift.name())) +
         Text(gift.type() == RANDER_RED_GIFT ? kHisLuckyGift : kHisPlainGift);
}

std::string SharesOf(const auto& gift) { return Format("{0}/{1}", gift.use_num(), gift.num()); }

/// Takes the message of a red gift, and buys it. Arguments: the pack's name and its id.
class PanelSendRedGift final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelSendRedGift, "Game/ArmGroup/RedGift/PanelSendRedGift");

 private:
  void OnInitDone() override {
    SDKInterface::GetInstance().OnInPayUI();
    OnButton("BtnTrue", [this] {
      // The arguments are read at the press, and an untouched input sends its prompt as the
      // message, so the gift does not go out without words. The panel closes without waiting for
      // an answer.
      logicArmGroup.SendRedBaG(args().Int(1),
                               input->Value().empty() ? input->Prompt() : input->Value());
      Close();
    });
  }

  void OnSetArgs(const Args& args) override { title->SetText(Text(kSendPack, args.Text(0))); }

  Part<Label> title{this, "Tips"};
  Part<TextInput> input{this, "uiInput"};
};

/// The share that the player has just grabbed. Argument 0: a shared `Resuniongetmoney_Pb`.
class PanelReceiveRedGift final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelReceiveRedGift, "Game/ArmGroup/RedGift/PanelRedGiftReceive");

 private:
  void OnInitDone() override {
    OnButton("BtnReceive", [this] { Close(); });
  }

  void OnSetArgs(const Args& args) override {
    const auto share = args.Get<const Resuniongetmoney_Pb>(0);
    // Without a share the labels keep what they had, and no gold is credited.
    if (!share) return;
    name->SetText(IsFromSystem(*share) ? Text(kFromTheSystem)
                                       : Text(kGiftOf, PlainName(share->name())));
    content->SetText(PlainLine(share->desc()));
    amount->SetText(share->num());
    head.Show(share->head(), share->head_quality());
    // Adds the gold once per message. The exchange stores the new pointer and returns the old one:
    // a share of 50 adds 50 at first, and nothing if the panel is given the same message again. A
    // different message with the same amount still counts.
    if (std::exchange(credited, share) != share) GetModel<UserModel>().gold += share->num();
  }

  // Holding the message keeps its address from being reused, so comparing pointers cannot take a
  // later share for this one.
  std::shared_ptr<const Resuniongetmoney_Pb> credited;
  Part<Label> name{this, "Name"}, content{this, "Content"}, amount{this, "Label"};
  PlayerHead head{this, "Head", PlayerHead::OnlyKindS};
};

struct ItemReceiver : Row {
  Part<Label> name{this, "Name"}, time{this, "Content"}, amount{this, "GetNum"};
  Part<Object> best{this, "Max"};
  PlayerHead head{this, "Head", PlayerHead::OnlyKindS};
};

/// Who has grabbed how much of a red gift. Argument 0: a shared `Resunionsendmoneyinfo_Pb`.
class PanelReceivedRedGift final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelReceivedRedGift, "Game/ArmGroup/RedGift/PanelRedGiftReceived");

 private:
  void OnSetArgs(const Args& args) override {
    const auto gift = args.Get<const Resunionsendmoneyinfo_Pb>(0);
    if (!gift) return;
    // The test for num above 0 keeps a gift without share counts from passing as empty, since 0
    // equals 0.
    const bool isEmpty = gift->num() > 0 && gift->num() == gift->use_num();
    name->SetText(Text(kGiftOf, PlainName(gift->name())));
    content->SetText(PlainLine(gift->desc()));
    info->SetText(Text(kSharesTaken, SharesOf(*gift)) +
                  (isEmpty ? Text(kEmptyAfter, GrabTimeText(gift->over_time())) : ""));
    head.Show(gift->head(), gift->head_quality());

    const auto shares = Listed(gift->unionredget());
    // On a tie the first one wins: shares of 5, 9 and 9 give index 1.
    const auto largest = std::ranges::max_element(shares, {}, &Unionredget::get_num);
    // The best share is marked only when a lucky gift is used up, because a later grab could still
    // beat it. Otherwise -1 matches no row.
    const int maxIndex =
        isEmpty && gift->type() == RANDER_RED_GIFT ? int(largest - shares.begin()) : -1;
    // The row function captures maxIndex by value, so it does not rely on this method's locals
    // when a row is drawn later.
    list.Show(shares, [maxIndex](ItemReceiver& row, const Unionredget& share) {
      row.name->SetText(PlainName(share.name()));
      row.time->SetText(share.get_time());
      row.amount->SetText(share.get_num());
      row.best->SetActive(row.index == maxIndex);
      row.head.Show(share.head(), share.head_quality());
    });
  }

  Part<Label> name{this, "Name"}, content{this, "Content"}, info{this, "Info"};
  PlayerHead head{this, "Head", PlayerHead::OnlyKindS};
  List<ItemReceiver> list{this, "ItemView/Items"};
};

struct ItemSelectRedGift : Row {
  void SetItemInfo(const UnionMoneyInfo& pack) {
    constexpr int kPictures = 3;  // ever richer
    // Rows count from 0 and pictures from 1: rows 0, 1 and 2 get pack1 to pack3, and row 5 gets
    // pack3 as well.
    picture->SetSpriteName(Format("pack{0}", std::min(index + 1, kPictures)));
    name->SetText(pack.name);
    desc->SetText(pack.desc);
    price->SetText(Text(kPackPrice, pack.price));
    reward.Show(pack.reward);
    // Name first, then id: PanelSendRedGift reads its arguments by these positions. The pack is
    // copied, so the tap does not depend on the caller's reference.
    OnTap(buttonSend, [pack] { Open<PanelSendRedGift>(pack.name, pack.id); });
  }

  Part<Label> name{this, "Name"}, desc{this, "Desc"}, price{this, "buttonSend/Label"};
  Part<Sprite> picture{this, "Gift"};
  Part<Object> buttonSend{this, "buttonSend"};
  ItemStrip reward{this, "Rewards", {.scale = 0.8f, .perLine = 3, .pivot = Pivot::Center}};
};

/// A red gift in any of the three lists. What a list does not tell stays empty.
struct RedGiftRow : Row {
  void Show(const std::string& title, const std::string& words, const std::string& when,
            std::function<void()> open) {
    name->SetText(title);
    content->SetText(PlainLine(words));
    time->SetText(when);
    OnTap(this, std::move(open));
  }

  Part<Label> name{this, "Name"}, content{this, "Content"}, time{this, "TimeLbl"};
  // ShowSent and ShowGrabbed fill gold, while ShowOpenGifts leaves it alone; shares is left alone
  // by ShowGrabbed.
  Part<Label> shares{this, "Num"}, gold{this, "GetNum", Optional};
  PlayerHead head{this, "Head", PlayerHead::OnlyKindS};
};

/// The packs to send, the gifts to grab, and the player's two logs.
class SceneRedGift final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneRedGift, "Game/ArmGroup/RedGift/SceneRedGift");

 private:
  // The values index both the tab buttons and pages, so all three have to keep the same order.
  enum Tab { Send, Receive, Sended, Received };

  void OnInitDone() override {
    ShowTitle(Text(kRedGiftTitle));
    On(tabs.selected, [this](int tab) { TabSelectHandler(tab); });
    // The badge follows the model, so ShowOpenGifts only has to store a new count there.
    On(armModel.RedCanGetNum, [this] { NewIcon->SetActive(armModel.RedCanGetNum > 0); });
    // News of a grab makes the open gifts be fetched again, which brings their share counts and
    // the badge up to date.
    On(armModel.GetMoneyData, [this] { logicArmGroup.GetMoneyRobs(); });
    On(armModel.GetRedGiftData,
       [this](const Resunionmoneyrobs_Pb* gifts) { ShowOpenGifts(gifts); });
    On(armModel.SendRedGiftLogData, [this](const Resunionsendmoneylog_Pb& log) { ShowSent(log); });
    On(armModel.ReceivedRedGiftLogData,
       [this](const Resuniongetmoneylog_Pb& log) { ShowGrabbed(log); });
  }

  void OnSetArgs(const Args&) override {
    tabs.Select(Send);
    // Set here as well, so that the badge is right on opening even if the count has not changed
    // since.
    NewIcon->SetActive(armModel.RedCanGetNum > 0);
    // Only packs whose bundle_id matches this app's goodsBundleId are offered.
    packs.Show(Where(&UnionMoneyInfo::bundle_id, AppData::Get().goodsBundleId),
               [](ItemSelectRedGift& row, const UnionMoneyInfo& pack) { row.SetItemInfo(pack); });
  }

  // Shows one page and hides the rest. The three gift lists are requested at each selection; Send
  // needs no request, as its packs come from the table.
  void TabSelectHandler(int tab) {
    for (int page = 0; page < tabs.Count(); ++page) pages[page]->SetActive(page == tab);
    if (tab == Receive) logicArmGroup.GetMoneyRobs();
    if (tab == Sended) logicArmGroup.GetSendMoneyLog();
    if (tab == Received) logicArmGroup.GetGetMoneyLog();
  }

  void ShowOpenGifts(const Resunionmoneyrobs_Pb* gifts) {
    // A null reply is logged and leaves the list, the note and the badge as they were.
    if (!gifts) return Log::Error("SceneRedGift.OnReceiveData,Resunionmoneyrobs_Pb 空回包！！！");
    // Writing the count drives the badge: 4 open gifts show it, and 0 hide it while the note below
    // appears.
    armModel.RedCanGetNum = gifts->unionrobs_size();
    nothing.Show(gifts->unionrobs().empty(), kNoGiftToGrab);
    open.Show(Listed(gifts->unionrobs()), [this](RedGiftRow& row, const Unionrobs& gift) {
      // The tap keeps a copy of the id alone, because the gift reference need not outlive the
      // drawing of the row.
      row.Show(GiftName(gift), gift.desc(), gift.send_time(),
               [this, id = gift.id()] { logicArmGroup.ReqGetMoneyInfo(id); });
      row.shares->SetText(SharesOf(gift));
      row.head.Show(gift.head(), gift.head_quality());
    });
  }

  void ShowSent(const Resunionsendmoneylog_Pb& log) {
    sent.Show(
        Listed(log.unionsendmoneylog()), [this](RedGiftRow& row, const Unionsendmoneylog& gift) {
          // These are the player's own gifts, so the title tells only the kind and leaves out the
          // sender. A tap looks the gift up without grabbing from it.
          row.Show(Text(gift.type() == RANDER_RED_GIFT ? kLuckyGift : kPlainGift), gift.desc(),
                   gift.send_time(), [this, id = gift.id()] { logicArmGroup.LookRedBaGInfo(id); });
          row.shares->SetText(SharesOf(gift));
          row.gold->SetText(gift.money());
        });
  }

  void ShowGrabbed(const Resuniongetmoneylog_Pb& log) {
    grabbed.Show(Listed(log.uniongetmoneylog()),
                 [this](RedGiftRow& row, const Uniongetmoneylog& gift) {
                   row.Show(GiftName(gift), gift.desc(), gift.get_time(), [this, gift] {
                     // Gifts from the system have no details to open here, so a tap on them does
                     // nothing. The test is on uid, whereas GiftName goes by name.
                     if (gift.uid() != kSystemSender) logicArmGroup.LookRedBaGInfo(gift.id());
                   });
                   row.gold->SetText(gift.get_num());
                 });
  }

  Tabs tabs{this, "SceneRedGift.rBtn", {"BtnSend", "BtnReceive", "BtnSended", "BtnReceived"}};
  Part<Object> NewIcon{this, "Tab/BtnReceive/New"};
  // In the order of Tab: TabSelectHandler uses the tab number as the index, so a fifth tab would
  // also need a fifth page.
  Part<Object> pages[4]{{this, "Select"}, {this, "Receive"}, {this, "Sended"}, {this, "Received"}};
  List<ItemSelectRedGift> packs{this, "Select/ItemView/Warp"};
  List<RedGiftRow> open{this, "Receive/ItemView/Items"};
  List<RedGiftRow> sent{this, "Sended/ItemView/Items"};
  List<RedGiftRow> grabbed{this, "Received/ItemView/Items"};
  EmptyNote nothing{this, "Receive"};
};

}  // namespace

// The three dialogs are registered along with the scene, so that they can be opened by their panel
// names.
void AddGuildRedGifts(Screens& screens) {
  screens.Add<SceneRedGift, PanelSendRedGift, PanelReceiveRedGift, PanelReceivedRedGift>();
}

}  // namespace game
