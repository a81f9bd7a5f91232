/*
 * Raises a card's level by feeding it other cards. The first stats reply sets cardAttribute,
 * without which InitData draws nothing. Tabs and store news rebuild the list through InitItem,
 * while taps and the quick choice go through mItemMoveMgr to OnChange; both ways end in
 * ShowSelection, which previews the result. Feed checks the choice and Send passes it to the
 * server. The answer removes the used cards, and YeildCompostitonBox shows the new level at once.
 */
#include "cards/growth/SceneComposition.h"

#include "app/text/ButtonTexts.h"
#include "cards/CardRequests.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/model/choosing/CardBagRules.h"
#include "cards/model/growth/CardLevels.h"
#include "cards/widgets/CardModelInfo.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId kFeedingTitle{3433}, kNoFood{3421}, kNoFoodPicked{3422}, kTooMuchFood{3423};
constexpr TextId kPickFoodFirst{3434};
// Indexed by tab number, so the entries must stay in the order of the tabs, with one for each.
constexpr std::array kFeedOrders{FeedOrder::Quality, FeedOrder::Level, FeedOrder::Country,
                                 FeedOrder::Profession};
constexpr double kCapHintSeconds = 1.5, kLevelEffectSeconds = 1, kRetrySeconds = 1;

// Below the cap the caller's colour tag is used, from the cap on red: 30 of 30 becomes
// [ff0000]30/30.
std::string LevelOfCap(const char* belowCap, int lv, int cap) {
  return Format("{0}{1}/{2}", lv < cap ? belowCap : "[ff0000]", lv, cap);
}

}  // namespace

void SceneComposition::OnInitDone() {
  OnButton("BtnComposition", [this] { Feed(); });
  OnButton("BtnChoose", [this] {
    wrap.ScrollTo(0);
    OnChange(mItemMoveMgr.QuickSelectContent());
  });
  wrap.OnClick([this](CardItem& tile) {
    const CardRecord card = GetModel<CardLibraryModel>().GetCard(tile.recordId);
    // A tile knows just the record, and its card may have left the store since the list was drawn;
    // the tap then does nothing.
    if (card) OnChange(mItemMoveMgr.Toggle(card));
  });
}

void SceneComposition::OnSetArgs(const Args& args) {
  if (!TakeCard(args, Text(kFeedingTitle), "未传入卡牌的记录ID，卡牌ID,等级，或战斗力")) return;
  guideBack.Bind(btnBack);
  mCardInfo->GetOrAttach<CardModelInfo>().InitData(mModel->cardid);
  tabs.Select(0);
  On(tabs.selected, [this](int tab) {
    mType = kFeedOrders[size_t(tab)];
    InitItem(false);
  });
  auto& library = GetModel<CardLibraryModel>();
  On(library.onRemoveCard, [this] { InitItem(true); });
  On(library.RefleshUI, [this] { InitData(); });
  AskAttributes(false);
}

void SceneComposition::AskAttributes(bool hasRisen) {
  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(mModel->id), [this, hasRisen](auto& reply) {
    cardAttribute = {reply.generalinfo_pb().red(), reply.generalinfo_pb().atk()};
    // After a rise only the figures are renewed; InitData would also rewrite the level and rebuild
    // the list.
    hasRisen ? ShowAttributes() : InitData();
  });
}

// --- What is shown

void SceneComposition::InitData() {
  // News from the library can arrive before the first stats reply, and ShowAttributes reads the
  // stats without a check.
  if (!cardAttribute) return;
  mItemMoveMgr.InitCardModel(*mModel);
  const int cap = ShownLevelCap(*mModel);
  level.now->SetText(LevelOfCap("[7f1611]", mModel->lv, cap));
  if (mModel->lv >= cap) ShowMaxTip();
  ShowAttributes();
  InitItem(false);
}

void SceneComposition::ShowAttributes() {
  power.now->SetText(mModel->score());
  hp.now->SetText(cardAttribute->red);
  attack.now->SetText(cardAttribute->atk);
}

void SceneComposition::InitItem(bool newData) {
  mItemMoveMgr.InitItem(mType, mModel->id, newData);
  const CardRecords& cards = mItemMoveMgr.Candidates();
  // The quick choice is offered only if at least one candidate is a material.
  btnChoose->SetActive(std::ranges::any_of(cards, &CardModel::IsMaterial));
  promptDialog.Show(cards.empty(),
                    Text(mType == FeedOrder::SelectedOnly ? kNoFoodPicked : kNoFood));
  wrap.Show(cards, [this](CardItem& tile, const CardRecord& card) {
    tile.InitData(*card);
    tile.SetSelect(mItemMoveMgr.IsSelected(card->id));
  });
  ShowSelection();
}

// Enough and Full give the hint about the cap, TooMany a warning. The tiles and the preview are
// redrawn whatever the outcome.
void SceneComposition::OnChange(ItemMoveMgr::Outcome outcome) {
  using enum ItemMoveMgr::Outcome;
  if (outcome == Enough || outcome == Full) ShowMaxTip();
  if (outcome == TooMany) Warn(kTooMuchFood);
  wrap.Refresh();
  ShowSelection();
}

void SceneComposition::ShowSelection() {
  const float gain = mItemMoveMgr.SelectedExp();
  chosenCount->SetText(int(mItemMoveMgr.Selection().size()));
  price->SetText(ShortNumber(ToInt32(FeedingPrice(gain)), kPriceRule));

  const LevelPreview preview = PreviewFeeding(*mModel, gain);
  // A preview needs a higher level, some experience from the choice and known stats to add the
  // growth to.
  const bool rises = preview.rises && gain > 0 && cardAttribute;
  progress.Show(preview.exp, preview.need);
  expNew->SetActive(rises);
  for (ValueLine* line : {&level, &power, &hp, &attack}) line->up->SetActive(rises);
  // Dropped before the early return, so that Send does not take along the preview of an earlier
  // choice.
  previewed.reset();
  if (!rises) return;

  const CardInfo& row = *mModel->cardInfo;
  const int levels = preview.lv - mModel->lv;
  // Growth is multiplied first and made whole afterwards: 200 health, a red_add of 2.5 and a rise
  // from level 10 to 14 give 200 + 10 = 210.
  previewed = {cardAttribute->red + ToInt32(row.red_add * float(levels)),
               cardAttribute->atk + ToInt32(row.atk_add * float(levels))};
  level.next->SetText(LevelOfCap("[89bd37]", preview.lv, ShownLevelCap(*mModel)));
  power.next->SetText(mModel->score() + row.score_add * levels);
  hp.next->SetText(previewed->red);
  attack.next->SetText(previewed->atk);
}

void SceneComposition::ShowMaxTip() {
  // While the hint is on, further calls do not prolong it.
  if (maxTip.IsPending()) return;
  capHint->SetActive(true);
  maxTip = After(kCapHintSeconds, [this] { capHint->SetActive(false); });
}

// --- Feeding

void SceneComposition::Feed() {
  const auto& selection = mItemMoveMgr.Selection();
  if (selection.empty())
    return PanelMgr::GetInstance().Alert(Text(kPickFoodFirst), Text(kUnderstood));
  const auto isPrecious = [](const auto& food) { return IsPrecious(*food.cardModel); };
  if (std::ranges::any_of(selection, isPrecious)) {
    return Confirm(Text(kAskUseUpPrecious), [this] { Send(); });
  }
  if (isClickCompostionNoBack) {
    // A tap during a pending request sends nothing, but lifts the lock a second later, so a reply
    // that fails to come cannot block feeding for good.
    After(kRetrySeconds, [this] { isClickCompostionNoBack = false; });
    return;
  }
  isClickCompostionNoBack = true;
  Send();
}

void SceneComposition::Send() {
  Reqaddgeneralexp_Pb request;
  request.set_id(mModel->id);
  for (const auto& food : mItemMoveMgr.Selection()) request.add_use_ids(food.cardModel->id);
  // Kept with the request, because the level may change before the reply, and ShowSelection resets
  // `previewed` before YeildCompostitonBox needs it.
  const Expected expected{mModel->lv, previewed};
  server.AskAny(Msg::Reqaddgeneralexp_Pb, request, [this, request, expected](const auto* reply) {
    // A reply about another card than the one shown is ignored and leaves the lock alone.
    if (!mModel || request.id() != mModel->id) return;
    // Unlocks before the null check, so feeding can be tried again after a failure.
    isClickCompostionNoBack = false;
    if (!reply) return;
    RemoveUsed(request);
    YeildCompostitonBox(*reply, expected);
  });
}

void SceneComposition::YeildCompostitonBox(const Resaddgeneralexp_Pb& reply,
                                           const Expected& expected) {
  mItemMoveMgr.ClearSelection();
  ShowSelection();
  // Counted from the level at sending: 10 and an add_lv of 3 give 13, even if the store has
  // already raised the card.
  const int lv = expected.lvBefore + reply.add_lv();
  level.now->SetText(Format("[00ff00]{0}/{1}", lv, GetModel<UserModel>().lv.Get()));
  // The bar runs towards the level after the new one, hence lv + 1.
  progress.Show(reply.exp(), General_CardInfo_Lv_Info::NeedExp(lv + 1, mModel->cardInfo->rebirth));
  // The previewed stats are shown at once; without a preview the old ones stay.
  if (expected.after) {
    cardAttribute = expected.after;
    ShowAttributes();
  }
  // A preview leaves out what masteries and stars add in percent, and not each level has one.
  if (reply.add_lv() > 0) AskAttributes(true);
  Replay(*levelUp);
  levelEffect = After(kLevelEffectSeconds, [this] { levelUp->SetActive(false); });

  server.Ask(Msg::Reqgetgeneral_Pb, DetailsRequest(mModel->id), [](auto& details) {
    // Only a card marked as the banner replaces the library's BannerCardModel, which is built anew
    // from these details.
    if (details.is_banner() != 1) return;
    GetModel<CardLibraryModel>().BannerCardModel = CardModel::Make(details);
  });
}

}  // namespace game
