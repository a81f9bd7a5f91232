/*
 * Runs the bar at the top of a scene or dialog: title, help and back buttons, and the counters for
 * coins, gold and stamina. Created shows the present values and subscribes to the user model;
 * later changes roll the number and may float a tip with the difference. The title type decides
 * both where the back button leads and whether such tips appear. Stamina is written together with
 * its maximum, which TakeLevel looks up by the player's level.
 */
#include "ui/common/BoxTopTitle.h"

#include "app/assets/ResourceMgr.h"
#include "app/tables/ItemTables.h"
#include "app/tables/Settings.h"
#include "app/text/Localization.h"
#include "app/text/UnitTexts.h"
#include "app/time/ClockText.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Panel.h"
#include "player/model/UserModel.h"
#include "ui/Lanes.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/items/ItemSkipCpt.h"
#include "ui/items/LogicItem.h"
#include "ui/model/PanelHelpInfo.h"
#include "ui/tips/NumberTips.h"

namespace game {
namespace {

constexpr TextId kStamina{160};
constexpr TextId<1> kRecoveryStep{3414};
constexpr TextId<2> kStaminaOfMost{3415};
constexpr TextId kNextRecovery{3416};
constexpr TextId kFullRecovery{3420};
constexpr TextId kStaminaFull{3417};
constexpr TextId kRecoveryInterval{3418};

/// How much a tip below a purse tells.
struct ShownChange final : Component {
  int amount = 0;
};

/// Tells a resting finger when stamina comes back.
struct ActionBoard : Row {
  Part<Label> name{this, "lbl_name"}, title1{this, "lbl_title1"}, title2{this, "lbl_title2"},
      value1{this, "lbl_value1"}, value2{this, "lbl_value2"}, tipDesc{this, "lbl_desc"};

  // Writes the board once from the present values; the times do not run on while it is shown.
  void Show(const UserModel& user, int most) {
    const int interval = DBConfig::GetInt("add_action_interval");
    const int step = DBConfig::GetInt("action_interval_add_num");
    const auto clock = [](int64_t wait) {
      // Waits are added to the device's clock, so the times agree with the one the player sees
      // there. A wait that is already over shows the present time.
      return LocalDate(int64_t(Time().DeviceTime()) + std::max<int64_t>(wait, 0), "HH:mm:ss");
    };
    name->SetText(Text(kStamina));
    tipDesc->SetText(LogicItem::GetItemDescribe(ItemType::Action, 0));
    title1->SetText(Text(kTimeNow, clock(0)));
    title2->SetText(Text(kRecoveryStep, step));
    value1->SetText(Text(kStaminaOfMost, user.action.Get(), most));

    std::string times =
        Text(kNextRecovery) + clock(user.actionTime + interval - ServerNow().value) + "\n";
    if (user.action < most) {
      // With 10 missing, 2 for each step and an interval of 300, this is 10 * 300 / 2 = 1500
      // seconds. The wider type keeps the product from overflowing, and a step of 0 counts as 1.
      const int64_t full = int64_t(most - user.action) * interval / std::max(step, 1);
      times += Text(kFullRecovery) + clock(full) + "\n";
    } else {
      times += Text(kStaminaFull);
    }
    value2->SetText(times + Text(kRecoveryInterval) + std::to_string(interval / 60) +
                    Text(kMinutes));
  }
};

}  // namespace

void BoxTopTitle::Created() {
  if (btnAddCoin) LogicItem::AddItemSkip(*btnAddCoin, ItemType::Coin, 0);
  if (btnAddGold) LogicItem::AddItemSkip(*btnAddGold, ItemType::Gold, 0);
  if (btnAddAction) LogicItem::AddItemSkip(*btnAddAction, ItemType::Action, 0);
  if (btnBack) OnTap(btnBack, [this] { GoBack(); });
  if (btnHelp) OnTap(btnHelp, [this] { Open(PanelName::PanelHelp, help); });
  btnHelp->SetActive(help != 0);
  if (mTitle) On(mTitle->resized, [this] { PlaceHelp(); });
  PlaceHelp();

  auto& user = GetModel<UserModel>();
  if (btnAddCoin) {
    coin.Show(user.coin);
    On(user.coin, [this](int before, int now) { ShowMoney(coin, coinNumber, before, now); });
  }
  if (btnAddGold) {
    gold.Show(user.gold);
    On(user.gold, [this](int before, int now) { ShowMoney(gold, goldNumber, before, now); });
  }
  if (btnAddAction) {
    On(PointerEvents::Of(labelAction->GetObject()).press,
       [this](bool pressed) { ActionTipShow(pressed); });
    On(user.lv, [this](int, int now) { TakeLevel(now); });
    // Also writes the first stamina text, so the maximum is looked up before any change of stamina
    // is shown.
    TakeLevel(user.lv);
    On(user.action, [this](int before, int now) { ShowAction(before, now); });
  }
}

void BoxTopTitle::Destroyed() {
  // The board has been moved to the tips layer and so does not go down with this object.
  if (actionTips) actionTips->Destroy();
}

void BoxTopTitle::OutSideInit(const std::string& title, Titletype type) {
  SetTitle(title);
  titleType = type;
}

// Starts from the largest font each time, so a short title after a long one grows again. It
// shrinks by single sizes until the text fits; at the smallest size it may still be too wide.
void BoxTopTitle::SetTitle(const std::string& title) {
  constexpr int kLargestFont = 26, kSmallestFont = 17;
  constexpr float kRoomForHelp = 54;
  // Room for the help button is kept only if help is already set, so a later SetHelp has to fit
  // the title again.
  const float end = kNoticeLane.x - (help != 0 ? kRoomForHelp : 0);
  const float room = end - mTitle->GetObject().Position().x;
  mTitle->SetText(title);
  mTitle->SetFontSize(kLargestFont);
  while (float(mTitle->Width()) > room && mTitle->FontSize() > kSmallestFont) {
    mTitle->SetFontSize(mTitle->FontSize() - 1);
  }
}

void BoxTopTitle::PlaceHelp() {
  constexpr float kAfterTitle = 34;
  if (!mTitle || !btnHelp) return;
  // Takes the title's position as its left end. The width changes with text and font, hence the
  // call on each resize.
  const float titleEnd = mTitle->GetObject().Position().x + float(mTitle->Width());
  btnHelp->SetPosition({titleEnd + kAfterTitle, btnHelp->Position().y, btnHelp->Position().z});
}

// An id of 0 changes nothing, so it cannot be used to take the help away. An id without an entry
// in the table hides the button.
void BoxTopTitle::SetHelp(int helpId) {
  if (helpId == 0) return;
  help = helpId;
  if (mTitle) SetTitle(mTitle->Text());
  const bool hasTopic = Find<PanelHelpInfo>(helpId).has_value();
  if (hasTopic && !btnHelp) Log::Error("this boxTopTitle missing btnHelp Compent");
  btnHelp->SetActive(hasTopic);
}

// Switches only the tap areas; the buttons stay visible, and the back button is not among them.
void BoxTopTitle::btnEnabled(bool value) {
  for (auto* button : {&btnHelp, &btnAddCoin, &btnAddGold, &btnAddAction}) {
    if (const Ref<TapBox> area = (*button)->Get<TapBox>()) area->SetEnabled(value);
  }
}

void BoxTopTitle::ShowMoney(CurrencyBox& purse, RollingNumber& number, int before, int now) {
  if (before < 0) return purse.Show(now);  // the first time that it is known
  purse.Tell(now);
  number.Count(purse.Words(), before, now, [](int i) { return ShortNumber(i); });
  // From 500 to 350 the tip tells -150.
  NumberTipsShow(purse.Words(), now - before);
}

void BoxTopTitle::ShowAction(int before, int now) {
  // Reads maxAction through this each time it is called, so a number that is still rolling takes
  // up a new maximum.
  const auto write = [this](int i) { return Format("{0}/{1}", i, maxAction); };
  if (before < 0) return labelAction->SetText(write(now));
  actionNumber.Count(*labelAction, before, now, write);
  NumberTipsShow(*labelAction, now - before);
}

void BoxTopTitle::TakeLevel(int level) {
  // A level without a row in the table keeps the former maximum.
  if (const UserLvInfo* row = Find<UserLvInfo>(level)) maxAction = row->maxAction;
  labelAction->SetText(Format("{0}/{1}", GetModel<UserModel>().action.Get(), maxAction));
}

void BoxTopTitle::NumberTipsShow(Label& parent, int change) {
  const bool isSeen = GetObject().IsActiveInTree();
  // Tips belong to scenes alone, and a bar that is hidden drops the change instead of telling it
  // later.
  if (titleType != Titletype::scenetype || !isSeen || !ShowChange || !numberTips) return;
  // Changes that follow one another are added up, so that all stay in the beam.
  for (const Ref<NumberTips>& earlier : parent.GetObject().Below<NumberTips>()) {
    // A tip of 50 that is still fading and a new change of -20 become one tip of 30. The amount
    // has to be read before the tip is destroyed.
    change += earlier->Get<ShownChange>()->amount;
    earlier->GetObject().Destroy();
  }
  // Changes that cancel each other leave no tip, though the earlier one is already gone.
  if (change == 0) return;
  Object& tip = numberTips->Copy(parent.GetObject());
  tip.PutUnder(parent.GetObject());
  tip.SetActive(true);
  tip.SetAlpha(1);
  constexpr int kBelowAlerts = 499;  // over all dialogs, but under an achievement's banner
  if (const Ref<Panel> panel = tip.Get<Panel>()) panel->SetDepth(kBelowAlerts);
  tip.GetOrAttach<NumberTips>().SetNumber(change);
  // Kept on the tip for the next call, which adds it to its own change.
  tip.Attach<ShownChange>().amount = change;
  // The capture refers to the object itself, not to the local name, so it may be used after this
  // method has returned.
  Tween::FadeTo(tip, 0, {.seconds = 1, .delay = 0.3f, .finished = [&tip] { tip.Destroy(); }});
}

// A delegate replaces all other ways back. Without one a scene bar returns to the previous scene,
// and any other bar hides the nearest panel above it; if there is none, nothing happens.
void BoxTopTitle::GoBack() {
  if (btnBackDelegate) return btnBackDelegate();
  if (titleType == Titletype::scenetype) return SceneMgr::GetInstance().SwitchingToPrevScene();
  if (const Ref<PanelBase> panel = GetObject().Nearest<PanelBase>()) {
    PanelMgr::GetInstance().HidePanel(panel->PanelSign());
  }
}

// The board is made at the first press and only hidden at the release, so later presses use it
// again with fresh values.
void BoxTopTitle::ActionTipShow(bool pressed) {
  if (!pressed) {
    if (actionTips) actionTips->SetActive(false);
    return;
  }
  if (!actionTips) {
    // Made in the label's group because the x taken from the label counts there; only then does it
    // go to the tips layer.
    Object& group = *labelAction->GetObject().Parent();
    const float x = labelAction->GetObject().Position().x;
    actionTips = ResourceMgr::CreateGameObject("Public/Prefab/actionTip", group, {x, -155, 0});
    // The reference stays null, so the next press tries again.
    if (!actionTips) return;
    LayerMgr::GetInstance().AddChild(*actionTips, LayerType::Tips);
  }
  actionTips->SetActive(true);
  actionTips->GetOrAttach<ActionBoard>().Show(GetModel<UserModel>(), maxAction);
}

}  // namespace game
