/*
 * Runs the ambush screen: the road itself, the clock of the player's rest and that of the
 * country's bonus. The scene asks the server for carriages when it opens, and `TakeList` turns
 * each answer into `HorseData` for the `Interceptfield`, which does the driving and fighting.
 * `OnSecondUpdate` redraws both clocks from end times, so it can be called at any moment, and the
 * model's events do so as well.
 */
#include "features/pvp/intercept/InterceptDialogs.h"
#include "features/pvp/intercept/Interceptfield.h"
#include "net/messages/Arena.pb.h"
#include "player/model/UserModel.h"
#include "ui/buttons/EButton.h"

namespace game {
namespace {

constexpr TextId kBonusHasBegun{4098};
constexpr TextId kBonusStillLasts{4108};

/// The ambush beside the road, with the player's rest between two robberies and the country's
/// bonus.
class SceneIntercept final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneIntercept, .skin = "Game/Escort/SceneIntercept", .music = kPvpMusic};

 private:
  void OnInitDone() override {
    secondUpdateEnabled = true;
    // Attached before the handlers are set, since they use it.
    interceptField = skin()->Attach<Interceptfield>(*field2D);
    OnButton("BtnBack", [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
    OnButton("BtnCallWealth", [this] {
      if (SecondsOfBonus() > 0) return Warn(kBonusStillLasts);
      Open(PanelName::PanelCallWealth, SecondsOfBonus());
    });

    // The text is a caption and a list of kinds: "Name|1:2" labels the box "Name" and hides kinds
    // 1 and 2.
    const TextParts carryHide(ClientConfig::GetString("carryHide"), '|');
    kindCaption->SetText(carryHide.Text(0));
    OnCheck(*btnHide, [this, hideType = ParseInts(carryHide.Text(1), ':')](bool on) {
      interceptField->HideHorse(hideType, on);
    });
    OnCheck(*btnHide2, [this](bool on) { interceptField->HideHorse2(on); });

    On(model.CountryCanIntercept, [this](const Rescanintercept_Pb& reply) { TakeList(reply); });
    // The bar is brought up to date, then the carriage tapped before the payment is attacked.
    On(model.ClearInterceptTime, [this] {
      OnSecondUpdate();
      interceptField->ClearCdTimeToWar();
    });
    On(model.updateusercarry, [this] { OnSecondUpdate(); });
    On(model.OpenCountryAdd, [this](const Rescommon_Pb& reply) {
      if (reply.is_ok() != 1) return;
      // The end is reckoned from the config here; a later list with the player's own carriage
      // replaces it.
      wealthEnd = ServerNow() + ClientConfig::GetInt("wealthTime");
      Warn(kBonusHasBegun);
      ShowBonus();
    });
  }

  void OnSetArgs(const Args&) override {
    GetLogic<LogicEscort>().GetCanIntercept();
    // Stands until a list holds the player's own carriage.
    wealthEnd = model.Have_carry_add.Get();
    OnSecondUpdate();
  }

  void OnHideFront() override { interceptField->Destroy3D(); }

  /// Its child "Sprite" is the tick.
  void OnCheck(Object& button, std::function<void(bool on)> run) {
    ECheckButton& check = button.GetOrAttach<ECheckButton>();
    On(check.onSelectedChange, [&check, tick = button.Find("Sprite"), run = std::move(run)] {
      // The filter works without a tick, too.
      if (tick) tick->SetActive(check.selected());
      run(check.selected());
    });
  }

  void TakeList(const Rescanintercept_Pb& reply) {
    std::vector<HorseData> carriages;
    for (const std::string& entry : reply.intercept_list()) {
      // A single unreadable entry ends the work on the whole answer, and the field keeps the list
      // that it had.
      const auto carriage = HorseData::Parse(entry);
      if (!carriage)
        return Log::Error(Format("\"{0}\" is no carriage: the list is dropped", entry));
      // The player's own carriage tells when the bonus ends.
      if (carriage->uid == GetModel<UserModel>().uid) wealthEnd = carriage->add_endtime;
      carriages.push_back(*carriage);
    }
    interceptField->AddHorseList(std::move(carriages));
  }

  void OnSecondUpdate() override {
    constexpr int kBarLength = 100;
    const int rest = int(std::max<int64_t>(model.Next_intercept_time - ServerNow(), 0));
    // The end of the rest comes with no message, so the flag is raised here. It is never lowered
    // here, and `updateCDBar` must run after it.
    if (rest == 0) model.Can_intercept = 1;
    cdTimeLbl->SetText(ClockText(rest));
    // The config counts in minutes: 10 stands for 600 seconds.
    cdBar->SetWidth(BarWidth(rest, DBConfig::GetInt("carry_max_intercept_time") * 60, kBarLength));
    cdBar->GetObject().SetActive(rest > 0);
    updateCDBar();
    ShowBonus();
  }

  void updateCDBar() {
    const bool mayRob = model.Can_intercept == 1;
    cdFull->SetActive(!mayRob);
    cdBar->SetSpriteName(mayRob ? "progress_001_fg1 " : "progress_01_fg1");
  }

  // An end that has passed gives 0, which counts as no bonus.
  int SecondsOfBonus() const { return int(std::max<int64_t>(wealthEnd - ServerNow(), 0)); }

  void ShowBonus() {
    // Either the call or the countdown is shown, never both.
    const bool showWealth = SecondsOfBonus() > 0;
    lblCall->SetActive(!showWealth);
    wealthTime->GetObject().SetActive(showWealth);
    if (showWealth) wealthTime->SetText(ClockText(SecondsOfBonus()));
  }

  EscortModel& model = GetModel<EscortModel>();
  Ref<Interceptfield> interceptField;
  // The initial 0 lies in the past, so no bonus shows until an end is known.
  UnixSeconds wealthEnd{0};  // of the country's bonus

  Part<Object> field2D{this, "Field2D"};
  Part<Label> cdTimeLbl{this, "UI/Time"};
  Part<Sprite> cdBar{this, "UI/Bar/bar"};
  Part<Object> cdFull{this, "UI/CDfull"};
  Part<Label> wealthTime{this, "UI/Wealth/EffectTime"};
  Part<Object> lblCall{this, "UI/Wealth/LblCall"};
  Part<Object> btnHide{this, "UI/HideBtn"};
  Part<Label> kindCaption{this, "UI/HideBtn/Label"};
  Part<Object> btnHide2{this, "UI/HideBtn2"};
  GuideButton guideBack{this, BtnId::SceneIntercept_Back, "UI/BtnBack"};
};

}  // namespace

void AddInterceptScene(Screens& screens) {
  screens.Add<SceneIntercept, PanelInterceptPlayerInfo, PanelInterceptCD, PanelInterceptSuccess,
              PanelInterceptFail>();
}

}  // namespace game
