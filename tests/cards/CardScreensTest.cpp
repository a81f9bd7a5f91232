// What the plays cannot bring about: refusals, lost answers, and news in another order.
#include <google/protobuf/text_format.h>

#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "cards/LogicCardLib.h"
#include "cards/LogicSkin.h"
#include "cards/model/SkinListModel.h"
#include "cards/model/choosing/CardBagRules.h"
#include "cards/picker/PickCards.h"
#include "cards/widgets/CardItem.h"
#include "engine/host/RecordingHost.h"
#include "engine/skins/Skin.h"
#include "features/draws/model/CardBagDataList.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "support/Cards.h"
#include "support/ScreenTest.h"
#include "ui/Feature.h"
#include "ui/common/LogicNotification.h"
#include "ui/tips/TipsView.h"

namespace game {

// Declared by hand so that the fixture can register the cards' screens itself.
void AddCardsFeature(const Feature& feature);

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// A message from its text, with 0 or "" in each required field that the text leaves out.
template <class Reply>
std::pair<int, std::string> Says(ReplyId<GameServer, Reply> id, const std::string& text) {
  google::protobuf::TextFormat::Parser parser;
  // Tests name only the fields they care about. Without this the parser would reject a text that
  // lacks a required field.
  parser.AllowPartialMessage(true);
  Reply reply;
  EXPECT_TRUE(parser.ParseFromString(text, &reply));
  // A lambda cannot call itself by name, so it is handed itself as an argument to walk down into
  // nested messages.
  const auto complete = [](Message& message, const auto& self) -> void {
    const auto& access = *message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const auto* field = message.GetDescriptor()->field(i);
      // Entries of a repeated message may lack required fields as well, so each one is completed.
      // An empty list stays empty.
      if (field->is_repeated() && field->message_type()) {
        for (int k = 0; k < access.FieldSize(message, field); ++k) {
          self(*access.MutableRepeatedMessage(&message, field, k), self);
        }
      } else if (field->is_required() && field->message_type()) {
        // Asking for the mutable message creates it when it is absent, and the recursion then
        // fills it. Optional single messages are not entered, so an absent one stays absent.
        self(*access.MutableMessage(&message, field), self);
      } else if (field->is_required() && !access.HasField(message, field)) {
        // Treats a missing required field that is not a string as an int32. Reflection aborts on a
        // mismatched type, so a reply with another kind of required field needs a branch here or a
        // value in the text.
        field->type() == field->TYPE_STRING ? access.SetString(&message, field, "")
                                            : access.SetInt32(&message, field, 0);
      }
    }
  };
  complete(reply, complete);
  return {id, Encode(reply)};
}

class CardScreensTest : public ScreenTest {
 protected:
  CardScreensTest() {
    AddCardsFeature({Screens::All(), game.Types(), Preload::Get(), Entrance::Get()});
    GetLogic<LogicCardLib>();
    user.lv = 60;
    user.vipLv = 0;
    user.coin = 1000000;
    user.general_return = 800;
    store.cardMaxGrid = 100;
    // The standing answer about a card's values. Tests that expect new values after an upgrade
    // replace it before they trigger the next request.
    answers[Msg::Reqgetgeneralinfo_Pb] =
        ReplyOf({Says(Msg::Resgetgeneralinfo_Pb, "generalinfo_pb {lv: 20 red: 5000 atk: 300}")});
  }

  /// The words of all toasts that are shown.
  std::string Toasts() {
    // The texts are joined without separators, so an empty result means that no toast with words
    // is on screen.
    std::string all;
    for (const auto& toast : game.UiRoot().Below<TipsView>()) {
      all += toast->GetObject().FirstBelow<Label>()->Text();
    }
    return all;
  }
  /// Has card 1 answer that its equipment is ready for a quality.
  void EquipFor(int quality, const std::string& more = "") {
    std::string text = Format("id: 1 c_id: {0} {1}", CardOf(kGuanYu, quality), more);
    for (int slot = 1; slot <= 5; ++slot) {
      // Ids follow slot and quality: slot 3 at quality 4 becomes 304. The card in the answer is
      // built from kGuanYu, so card 1 of the test should be that general too.
      text += Format(" e_{0}: {1} e_lv_{0}: 5", slot, slot * 100 + quality);
    }
    answers[Msg::Reqgetgeneral_Pb] = ReplyOf({Says(Msg::Resgetgeneral_Pb, text)});
  }

  CardLibraryModel& store = GetModel<CardLibraryModel>();
  UserModel& user = GetModel<UserModel>();
  Owner listener;
};

// Record 77 is not owned and must not take up a place: with 1 already chosen and a limit of 2,
// card 3 still fits. The order of clicks matters, since card 6 is only refused as one too many
// after 3 was taken. Card 2 is the same general as card 1, 4 fails the gender filter and 5 is away
// exploring.
TEST_F(CardScreensTest, ThePickerKeepsItsRules) {
  Own({{.id = 1, .cardid = CardOf(kHuangZhong, 7)},
       {.id = 2, .cardid = CardOf(kHuangZhong, 4)},
       {.id = 3, .cardid = CardOf(kZhangFei, 4)},
       {.id = 4, .cardid = CardOf(kDiaoChan, 4)},
       {.id = 5, .cardid = CardOf(kGuanYu, 4)},
       {.id = 6, .cardid = CardOf(kLiuBei, 4)},
       {.id = 7, .cardid = CardOf(kExperienceCard, 7)}});
  std::vector<int> answer;
  PickCards(listener, {.selectLimit = 2,
                       .hadSelectRecords = {77, 1},
                       .isCanSelectSameGeneral = false,
                       .cardSelect = CardSelector{.gender = 1},
                       .ExploringList = {5},
                       .sortType = CardChoice::SortType::Atk_dictance,
                       .OnClickBack = [&](auto& records) { answer = records; }});
  Pass(0.5);
  EXPECT_THROW(hand.Click("Card_7"), CannotTouch) << "it never fights";
  for (const auto& [tile, warning] :
       std::vector<std::pair<std::string, std::string>>{{"Card_2", "只能选择一次"},
                                                        {"Card_4", "男性"},
                                                        {"Card_5", "探索"},
                                                        {"Card_3", ""},
                                                        {"Card_6", "人数已满"}}) {
    Click(tile);
    EXPECT_THAT(Toasts(), HasSubstr(warning)) << tile;
    // Lets the toast disappear, so that the next check cannot find the words of the last one.
    Pass(4);
  }
  Click("BtnTrue");
  EXPECT_THAT(answer, ElementsAre(3, 1)) << "the guard before the archer";
  EXPECT_FALSE(IsOpen(PanelName::PanelCardSelector));
}

TEST_F(CardScreensTest, APickerThatEndsInMidFlightGivesInputBack) {
  Own({{.id = 1, .cardid = 42004}, {.id = 2, .cardid = 43004}});
  PickCards(listener, {});
  Pass(0.5);
  hand.Click("Card_1");
  Pass(0.08);
  // Closes the panel 0.08 s after the click, while the card is still moving. If input stayed
  // locked by that movement, the clicks on the second picker below would fail.
  PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelCardSelector);
  Pass(0.1);

  std::vector<int> answer;
  // With a limit of 1 and no warning when it is exceeded, choosing card 2 replaces card 1 instead
  // of being refused.
  PickCards(listener, {.selectLimit = 1,
                       .selectOverIsTip = false,
                       .OnClickBack = [&](auto& records) { answer = records; }});
  Pass(0.5);
  for (const char* target : {"Card_1", "Card_2", "BtnTrue"}) Click(target);
  EXPECT_THAT(answer, ElementsAre(2)) << "the last choice gives way";
}

TEST_F(CardScreensTest, WithoutOtherCardsAScreenSaysSo) {
  const auto says = [this](const char* words) {
    return std::ranges::any_of(game.UiRoot().Below<Label>(), [&](const Ref<Label>& label) {
      return label->Text().starts_with(words);
    });
  };
  PickCards(listener, {});
  Pass(0.5);
  EXPECT_TRUE(says("没有符合条件的武将"));
  Click("BtnTrue");
  // The only card owned is the one to be upgraded, and it cannot feed itself, so the list of
  // materials is empty.
  Own({{.id = 1, .cardid = 42004}});
  OpenScreen(SceneType::SceneComposition, Args(1));
  EXPECT_TRUE(says("没有升级材料"));
}

TEST_F(CardScreensTest, ATileShowsTheLastStars) {
  Object& object = *Skin::Make("Common/CardTile", game.UiRoot());
  auto& tile = object.Attach<CardItem>();
  // The last sprite's number is (count - 1) / 5, with plain "star" for 0: 26 gives star_5. The
  // number shown does not simply grow: 14 shows a full five and 4 more, 15 only five. One tile
  // takes all counts in turn, so sprites left from a larger count would be noticed.
  for (const auto& [count, shown, last] :
       std::vector<std::tuple<int, size_t, std::string>>{{5, 5, "star"},
                                                         {10, 10, "star_1"},
                                                         {11, 6, "star_2"},
                                                         {15, 5, "star_2"},
                                                         {14, 9, "star_2"},
                                                         {26, 6, "star_5"}}) {
    tile.updateStar(count);
    const auto stars = object.Find("Stars")->Below<Sprite>();
    ASSERT_EQ(stars.size(), shown) << count;
    EXPECT_EQ(stars.back()->SpriteName(), last) << count;
  }
}

TEST_F(CardScreensTest, ARefusedResetShowsNothingAndAFullBagSaysSo) {
  Own({{.id = 1, .cardid = 42004, .lv = 20}});
  // One place and one card make the bag full. The tip is not there at once: it appears within 0.4
  // s and is gone by 1.9 s.
  store.cardMaxGrid = 1;
  Object& bag = OpenScreen(SceneType::SceneCardLibrary);
  const Object& tip = *bag.Find("panel_UpScroll/TranTips");
  EXPECT_FALSE(tip.IsActive());
  Pass(0.4);
  EXPECT_TRUE(tip.IsActive());
  Pass(1.5);
  EXPECT_FALSE(tip.IsActive());

  EquipFor(4);
  // The request is sent once and refused. Neither a toast nor a reward panel may follow, as either
  // would tell the player that something was returned.
  answers[Msg::ReqresetGeneral_Pb] = ReplyOf({Says(Msg::ResresetGeneral_Pb, "is_ok: 0")});
  for (const char* target : {"BtnBackCard", "Card_1", "BtnSale", "BtnTrue"}) Click(target);
  Pass(0.5);
  EXPECT_EQ(Asked(Msg::ReqresetGeneral_Pb).size(), 1u);
  EXPECT_EQ(Toasts(), "");
  EXPECT_FALSE(IsOpen(PanelName::PanelCommonReward));
}

TEST_F(CardScreensTest, AResetShowsThePriceOfItsOwnCard) {
  const auto cost = [this](int gold) {
    answers[Msg::Reqresetgeneralneedgold_Pb] =
        ReplyOf({Says(Msg::Resresetgeneralneedgold_Pb, Format("need_gold: {0}", gold))});
  };
  cost(70);
  Object& dialog =
      OpenScreen(PanelName::PanelCardBack, Args(1, "关羽", 20, std::vector<UpgradedPiece>(), ""));
  // The price now changes and an answer for card 2 arrives while the dialog for card 1 is open.
  // The dialog has to keep the 70 it was opened with.
  cost(90);
  GetLogic<LogicCardLib>().ReqBackUse(2);
  Pass(0.1);
  EXPECT_THAT(WordsOf(dialog, "PanelContent/InfoSprite/labelTips0"), HasSubstr("70"));
}

TEST_F(CardScreensTest, AnInheritanceCostsSoulsOnlyWhenItIsGranted) {
  const auto cards =
      Own({{.id = 1, .cardid = 42007, .lv = 30}, {.id = 2, .cardid = 49004, .star = 2}});
  // The answer lists card 2 first although card 1 opened the dialog, so the columns must be
  // matched by id. Matching by position would swap the two levels.
  answers[Msg::Reqgeneralinherit_PbData] = ReplyOf({Says(Msg::Resinheritinfo_PbData, R"(
      use_return: 500 use_coin: 9000
      ginheritinfo {id: 2 lv: 30 quality: 7} ginheritinfo {id: 1 lv: 1 quality: 4 star: 2})")});
  Object& dialog = OpenScreen(PanelName::PanelCardSwitch, Args(cards[0]));
  Click("HeadAdd");
  Pass(1);
  Click("Card_2");
  EXPECT_EQ(WordsOf(dialog, "RightGroup/NextInfo/Lv"), "30") << "by record, not by place";
  const auto colour = [&](const char* value) {
    return dialog.Find(value)->Get<Label>()->GetColor();
  };
  EXPECT_EQ(colour("LeftGroup/NextInfo/Lv"), Color(1, 0, 0));
  EXPECT_EQ(colour("LeftGroup/NextInfo/StarLv"), Color(0, 1, 0)) << "the giver gains them";
  EXPECT_EQ(colour("RightGroup/NextInfo/StarLv"), Color(1, 0, 0));

  // 300 souls are less than the 500 asked, so this click is stopped by the souls. On the next one
  // both purses are short and the toast names the coins, which shows that coins are checked first.
  // Neither click may send a request.
  user.general_return = 300;
  Click("BtnDo");
  EXPECT_THAT(Toasts(), HasSubstr("将魂不足"));
  user.coin = 0;
  Click("BtnDo");
  Pass(1);
  EXPECT_THAT(Toasts(), HasSubstr("铜钱不足"));
  EXPECT_THAT(Asked(Msg::Reqgeneralinherit_PbBack), IsEmpty());

  // Exactly the 9000 coins asked for are enough.
  user.coin = 9000;
  user.general_return = 800;
  for (const int granted : {0, 1}) {
    answers[Msg::Reqgeneralinherit_PbBack] =
        ReplyOf({Says(Msg::Resgeneralinherit_PbBack, Format("is_ok: {0}", granted))});
    Click("BtnDo");
    EXPECT_EQ(IsOpen(PanelName::PanelCardSwitchSuccess), granted);
    // A refusal leaves the 800 souls alone; only the granted try takes 500 and leaves 300.
    EXPECT_EQ(user.general_return, granted ? 300 : 800);
  }
}

TEST_F(CardScreensTest, LevelsAndStarsCountOnceWhicheverNewsComesFirst) {
  const auto cards = Own({{.id = 1, .cardid = 42004, .lv = 20, .score = 1000, .star = 1},
                          {.id = 2, .cardid = CardOf(kExperienceCard, 5)},
                          {.id = 3, .cardid = 42002, .star = 1}});
  Object& feeding = OpenScreen(SceneType::SceneComposition, Args(1));
  Pass(0.2);
  Click("Card_2");
  const std::string life = WordsOf(feeding, "PanelBack/InfoSprite/HPUpSprite/Label");
  // The preview adds the gain of three levels, 20 to 23, to the 5000 life that the server
  // reported.
  EXPECT_EQ(ToInt(life), 5000 + int(cards[0]->cardInfo->red_add * 3));
  EXPECT_EQ(ToInt(WordsOf(feeding, "PanelBack/InfoSprite/ProUpSprite/Label")),
            1000 + cards[0]->cardInfo->score_add * 3);
  Click("BtnComposition");  // no answer comes
  // The bag news already sets level 23 before the answer says three levels were added. Adding them
  // again would show 26. The first click got no answer, so the second also proves that the button
  // works again.
  answers[Msg::Reqaddgeneralexp_Pb] =
      ReplyOf({Says(Msg::Resupgbagitem_Pb, "gbagitem {id: 1 lv: 23} del: 2"),
               Says(Msg::Resaddgeneralexp_Pb, "add_lv: 3 exp: 3")});
  answers[Msg::Reqgetgeneralinfo_Pb] =
      ReplyOf({Says(Msg::Resgetgeneralinfo_Pb, "generalinfo_pb {lv: 23 red: 6789 atk: 400}")});
  Click("BtnComposition");
  EXPECT_EQ(Asked(Msg::Reqaddgeneralexp_Pb).size(), 2u);
  EXPECT_EQ(WordsOf(feeding, "PanelBack/InfoSprite/LvNum"), "[00ff00]23/60");
  EXPECT_EQ(WordsOf(feeding, "PanelBack/InfoSprite/HPNum"), "6789") << "the server knows better";

  OpenScreen(SceneType::SceneCardStarUp, Args(1));
  Pass(0.2);
  // The same order for stars: the news sets 2, and the answer's one added star must not make it 3.
  answers[Msg::reqaddgeneralstarexp] =
      ReplyOf({Says(Msg::Resupgbagitem_Pb, "gbagitem {id: 1 star: 2}"),
               Says(Msg::resaddgeneralstarexp, "add_lv: 1 exp: 5")});
  // The first click has no card chosen and sends nothing. After the choice, the second opens a
  // question because the chosen card has a star, and only its OK sends the request.
  for (const char* target : {"BtnComposition", "BtnChoose", "BtnComposition"}) Click(target);
  EXPECT_THAT(Asked(Msg::reqaddgeneralstarexp), IsEmpty()) << "one with a star is asked about";
  Click("BtnOK");
  EXPECT_EQ(Asked(Msg::reqaddgeneralstarexp).size(), 1u) << "nothing is sent without a card";
  EXPECT_EQ(std::pair(cards[0]->star, cards[0]->starExp), std::pair(2, 5));
  // The first news deletes card 2, but nothing in the second answer mentions card 3. The store
  // still drops it, so the client removes the cards it has used up.
  EXPECT_THAT(RecordsOf(store.GetCardList()), ElementsAre(1));
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(CardScreensTest, AnAdvanceNamesWhatLacksAndOutlivesARefusal) {
  const auto cards = Own({{.id = 1, .cardid = 42005, .lv = 5}});
  EquipFor(5);
  user.coin = 0;
  // At level 5 the level is named, at 25 the stones. The screen is opened anew each time so that
  // it reads the changed level. The empty purse is not what gets named in either case.
  for (const auto& [lv, lack] : {std::pair(5, "武将的等级还不够，请先升级"), {25, "突破石不足"}}) {
    cards[0]->lv = lv;
    OpenScreen(SceneType::SceneCardLibrary);
    Pass(4);  // the last toast is gone
    OpenScreen(SceneType::SceneAdvanced, Args(1, "1"));
    Click("BtnAdvanced");
    EXPECT_EQ(Toasts(), lack);
  }

  auto& bag = GetModel<PropWarehouseModel>();
  Resupstorageitem_Pb stones;
  Storageitem& stack = *stones.add_storageitem();
  stack.set_id(1);
  stack.set_item_type(int(ItemType::CardLevelUpStone));
  stack.set_item_id(701);
  stack.set_item_num(99);
  bag.Merge(stones);
  user.coin = 1000000;
  // Four clicks, three requests: one without an answer, one refused and one granted, after which
  // the button is dead while the effect plays. A lost or refused answer must not lock it.
  Click("BtnAdvanced");  // no answer comes
  answers[Msg::Reqaddgeneralqua_Pb] = ReplyOf({Says(Msg::Resaddgeneralqua_Pb, "is_ok: 0")});
  Click("BtnAdvanced");
  answers[Msg::Reqaddgeneralqua_Pb] = ReplyOf({Says(Msg::Resaddgeneralqua_Pb, "is_ok: 1")});
  Click("BtnAdvanced");
  Click("BtnAdvanced");
  EXPECT_EQ(Asked(Msg::Reqaddgeneralqua_Pb).size(), 3u) << "none while the effect plays";

  // The result waits for the store.
  Pass(2);
  const Ref<PanelBase> result =
      PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAdvancedReturnBox);
  ASSERT_TRUE(result);
  const Object& row = *result->skin()->Find("PanelContent/Info/HPLabel");
  // The row stays hidden until the store holds the card's new id. Shown earlier, it would have no
  // new value to put beside the old 5000.
  EXPECT_FALSE(row.IsActive());
  answers[Msg::Reqgetgeneralinfo_Pb] =
      ReplyOf({Says(Msg::Resgetgeneralinfo_Pb, "generalinfo_pb {red: 5600}")});
  // Changing the id stands for the late news from the server. The values are asked for again, and
  // the 5600 set just above becomes the new life.
  store.GetCard(1)->SetCardId(42006);
  Pass(0.6);
  EXPECT_TRUE(row.IsActive());
  EXPECT_EQ(WordsOf(row, "OldHP") + ">" + WordsOf(row, "NewHP"), "5000>5600");
}

TEST_F(CardScreensTest, ARebirthLeavesTheStonesToTheServer) {
  Own({{.id = 1, .cardid = 42012, .lv = 60}});
  EquipFor(12, R"(skill_lv: "1:10|2:10|3:10|4:10|5:10")");
  user.coin = 0;
  OpenScreen(SceneType::SceneReBirth, Args(store.GetCard(1)));
  // With no coins the screen refuses by itself. Once there are enough, it sends the request
  // although the test gave the player no stones, so judging those is left to the server.
  Click("BtnDo");
  EXPECT_EQ(Toasts(), "所需的材料不足");
  user.coin = 1000000;
  answers[Msg::Reqaddgeneralqua_Pb] = ReplyOf({Says(Msg::Resaddgeneralqua_Pb, "is_ok: 0")});
  // The round runs twice to show that a refusal leaves the screen usable. Both requests go out and
  // no success panel opens.
  for (const char* target : {"BtnDo", "BtnOK", "BtnDo", "BtnOK"}) Click(target);
  EXPECT_EQ(Asked(Msg::Reqaddgeneralqua_Pb).size(), 2u);
  EXPECT_FALSE(IsOpen(PanelName::PanelReBirthSuccess));
}

TEST_F(CardScreensTest, TheSoulShopChargesOnlyWhatWasBought) {
  const int price = ToInt(CardInfoList::GetCardInfoById(42004)->need_general_return);
  // The shop's answer also sets the souls to exactly the price of 42004, so one purchase can empty
  // the purse. The use_info counts offers from 1 while the rows count from 0: its 2 marks row 1 as
  // bought, and buying row 2 sends id 3.
  answers[Msg::Reqreturnshop_Pb] = ReplyOf(
      {Says(Msg::Resreturnshop_Pb,
            Format(R"(shop_info: "42007|43004|42004|777004" use_info: "2" num: {0})", price))});
  Object& shop = OpenScreen(SceneType::SceneSoulShop);
  Pass(2);
  EXPECT_TRUE(shop.Find("PanelScrollView/Child/1/btnBuy/hadget")->IsActive());
  EXPECT_FALSE(shop.Find("PanelContent/TranDrag/right")->IsActive()) << "four offers fit";
  Click("0/btnBuy");
  EXPECT_THAT(Toasts(), HasSubstr("将魂不足"));
  for (const int granted : {0, 1}) {
    answers[Msg::Reqbuygeneralbyreturn_Pb] =
        ReplyOf({Says(Msg::Resbuygeneralbyreturn_Pb, Format("is_ok: {0}", granted))});
    Click("2/btnBuy");
    Click("BtnEnter");
    // A refused purchase leaves the full price in the purse and the row unmarked; the granted one
    // takes it down to 0.
    EXPECT_EQ(user.general_return, granted ? 0 : price);
    EXPECT_EQ(shop.Find("PanelScrollView/Child/2/btnBuy/hadget")->IsActive(), granted);
  }
  EXPECT_EQ(Asked(Msg::Reqbuygeneralbyreturn_Pb).back().id(), 3);

  user.general_return = 100000;
  EXPECT_EQ(WordsOf(shop, "PanelContent/Soul/Count"), "100000");
  // Up to 100000 the number is written out. One more and it switches to units of ten thousand, cut
  // to a whole 10, with a sign beside it.
  user.general_return = 100001;
  EXPECT_EQ(WordsOf(shop, "PanelContent/Soul/Count"), "10");
  EXPECT_TRUE(shop.Find("PanelContent/Soul/Wan")->IsActive());
}

TEST_F(CardScreensTest, ReleasedSoulsCountOnceIfTheirTotalComesFirst) {
  answers[Msg::Reqdodecompose_Pb] =
      ReplyOf({Says(Msg::Resdodecompose_Pb, "getitems_pb {iteminfo {id: 0 type: 20 num: 50}}")});
  answers[Msg::Reqreturnshop_Pb] = ReplyOf({Says(Msg::Resreturnshop_Pb, "num: 850")});
  for (const bool midnightFirst : {false, true}) {
    user.general_return = 800;
    GetLogic<LogicCardLib>().DecomposeCard({1});
    Pass(0.5);
    // The released souls are not added while the reward dialog is still open.
    EXPECT_EQ(user.general_return, 800);
    // The shop's answer brings the new total of 850 before the dialog is confirmed. Confirming
    // must then not add the 50 again, which would make 900; without that news, 800 + 50 gives the
    // same 850.
    if (midnightFirst) GetLogic<LogicCardLib>().ReqSoulShopData();
    Pass(0.1);
    Click("BtnTrue1");
    EXPECT_EQ(user.general_return, 850);
  }
}

TEST_F(CardScreensTest, NewSkinsArePresentedInTurn) {
  answers[Msg::ReqGetGeneralShape] =
      ReplyOf({Says(Msg::Resupshape_Pb,
                    R"(new_shape: 4201 new_shape: 4401 gshape {g_id: 42 have_shape: "4201"})")});
  GetLogic<LogicSkin>().RefreshSkins();
  // Both skins arrive in one message, but the second dialog opens only after the first is closed.
  // After the second nothing is left in the queue.
  for (const int skin : {4201, 4401}) {
    Pass(0.5);
    const auto dialog = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelGainSkin);
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->args().Int(0), skin);
    Click("Bg");
  }
  EXPECT_FALSE(IsOpen(PanelName::PanelGainSkin));

  // One that is only tried on is not put on.
  OpenScreen(SceneType::SceneSkin, Args(44));
  Pass(0.2);
  Click("1/Bg");
  OpenScreen(SceneType::SceneCardLibrary);
  EXPECT_THAT(Asked(Msg::ReqUseGeneralShape), IsEmpty());
}

TEST_F(CardScreensTest, TheReminderComesWithTheNextFreeDraw) {
  const auto learn = [this](std::optional<int> secondsLeft) {
    std::string packs;
    for (const auto& pack : LuckyCardDataInfo::GetLuckyCardList()) {
      // Without a time no pack gets a record, which stands for packs that have never been drawn
      // from.
      if (!secondsLeft) break;
      packs +=
          Format("usercb {{b_id: {0} next_free: {1}}} ", pack.ID, ServerNow().value + *secondsLeft);
    }
    answers[Msg::Reqgetusercardbag_Pb] = ReplyOf({Says(Msg::Resgetusercardbag_Pb, packs)});
    GetLogic<LogicCardLib>().ReqCardBugInfo(false);
    Pass(0.05);
  };
  const auto secondsOnTheDevice = [this] {
    // The alarms are read while the game is told it is paused, and copied before it resumes. A
    // result of 0 means that no alarm with id 300 was set.
    game.TellPaused(true);
    const auto alarms = static_cast<RecordingHost&>(Host::Get()).alarms;
    game.TellPaused(false);
    return alarms.contains(300) ? alarms.at(300).seconds : 0;
  };
  const auto& hints = GetModel<UserHintModel>();
  AppData::Get().productName = "三国";
  GetLogic<LogicNotification>().EnterGame();
  EXPECT_EQ(secondsOnTheDevice(), 0) << "nothing is known yet";
  learn({});
  EXPECT_TRUE(hints[hintLuckyCard]) << "a pack without a record is ready";
  learn(900);
  EXPECT_FALSE(hints[hintLuckyCard]);
  EXPECT_NEAR(secondsOnTheDevice(), 900, 5);

  // The draw is free after 20 s, but the hint is still off at 110 s and on by 125 s. It lags
  // behind the due time, so a shorter wait here would fail.
  learn(20);
  Pass(110);
  EXPECT_FALSE(hints[hintLuckyCard]);
  Pass(15);
  EXPECT_TRUE(hints[hintLuckyCard]);
}

}  // namespace
}  // namespace game
