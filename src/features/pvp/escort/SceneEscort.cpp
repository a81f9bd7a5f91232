#include "app/assets/ResourceMgr.h"
#include "app/sound/UISound.h"
#include "app/start/SystemSetting.h"
#include "app/tools/Effects.h"
#include "features/pvp/escort/EscortWidgets.h"
#include "login/model/SDKInterface.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kEscortTitle{4106};
constexpr TextId kNoSuppliesYet{4107};

constexpr int kEscortHelp = 14, kExperienceBarLength = 207;

/// The escort's camp at night: the carriage, the store, and the ways to the road, the talents and
/// the ranking.
class SceneEscort final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneEscort, .skin = "Game/Escort/SceneEscort", .music = kPvpMusic};

 private:
  void OnInitDone() override {
    secondUpdateEnabled = true;
    if (const auto bar =
            LogicCommon::CreateSceneTopTitle(*skin(), Text(kEscortTitle), kEscortHelp)) {
      bar->btnBackDelegate = [] { SwitchTo(SceneType::SceneHome); };
      guideBack.Bind(bar->BtnBack());
    }
    OnButton("Btnhorse", [this] { OpenCarriage(); });
    OnButton("BtnIntercept", [] { Open(PanelName::PanelInterceptInfo); });
    OnButton("Btnbarracks", [] { SwitchTo(SceneType::SceneIntercept); });
    OnButton("Btnskill", [] { Open(PanelName::PanelEscortSkill); });
    OnButton("Btnrank", [] { Open(PanelName::PanelCarryRank); });
    OnButton("BtnBottomArea", [] { Open(PanelName::PanelUserEscortInfo); });
    OnButton("BtnReward", [this] { Collect(); });
    OnButton("Btnwarehouse", [this] { Collect(); });
    LightOnHover("Btnbarracks", "ImgEscort/BtnInvert");
    LightOnHover("Btnskill", "ImgEscort/BtnSkill");
    LightOnHover("Btnrank", "ImgEscort/BtnRank");
    LightOnHover("Btnhorse", "ImgEscort/BtnHorse");
    LightOnHover("BtnReward", "ImgEscort/BtnRw");

    On(model.updateusercarry, [this] {
      ShowState();
      OnSecondUpdate();
    });
    On(model.StartCarry, [this] {
      SDKInterface::GetInstance().OnEscortStart(model.C_id);
      logic.Dorequsercarry();
    });
    On(model.EndCarry, [this] {
      SDKInterface::GetInstance().OnEscortComplete(model.C_id);
      logic.Dorequsercarry();
    });
    On(model.getOutSupplies, [this](const Items& supplies) {
      ShowStore();
      ShowRewards(supplies);
    });
    On(model.Have_carry_talent, [this] { ShowMarks(); });
    On(model.Have_carry_add, [this] { ShowMarks(); });
    On(GetLogic<LogicUser>().onNewDay, [this] { logic.Dorequsercarry(); });
  }

  void OnSetArgs(const Args&) override {
    portrait.ShowHead(user.headString.Get());
    logic.Dorequsercarry();
  }

  void OnShowDone() override {
    if (SystemSetting::Get().SceneEffect()) Start([this] { return ShowEffect(); });
  }

  void LightOnHover(const char* button, const std::string& plain) {
    const Ref<Object> object = skin()->Find(button);
    if (!object) return;
    On(PointerEvents::Of(*object).hover,
       [picture = object->Get<PictureWidget>(), plain](bool isOver) {
         if (picture) picture->SetPath(isOver ? plain + "1" : plain);
       });
  }

  /// Lights the fires one by one, then the guards come out.
  Routine ShowEffect() {
    constexpr int kOfEachKind = 6;
    for (int i = 0; i < kOfEachKind; ++i) {
      AddScenery(Format("Game/Escort/Scene_campsite_night_{0}", i));
      co_await Seconds(0.2);
    }
    for (int i = 0; i < kOfEachKind; ++i) {
      AddScenery(Format("Game/Escort/EscortRole{0}", i));
      co_await Seconds(0.05);
    }
  }

  void AddScenery(const std::string& path) {
    const Ref<Object> scenery = ResourceMgr::CreateGameObject(path, skin());
    if (scenery) scenery->GetOrAttach<UIParticle>().SetWidget(*barracks);
  }

  // --- What it shows

  void ShowState() {
    escortLv->SetText(Format("（{0}）", model.Lv));
    percent->SetText(
        Format("{0}%", model.Need_exp == 0 ? 0 : int64_t(model.Exp) * 100 / model.Need_exp));
    userLv->SetText(user.lv);
    bar->SetWidth(BarWidth(model.Exp, model.Need_exp, kExperienceBarLength));
    bar->GetObject().SetActive(model.Exp > 0);
    portrait.ShowLevel(model.Lv);
    robberies->SetActive(model.Vic_num > 0);
    robberyCount->SetText(model.Vic_num);
    ShowMarks();
  }

  void ShowMarks() {
    talentMark->SetActive(model.Have_carry_talent == 1);
    bonusMark->SetActive(ServerNow() < model.Have_carry_add.Get());
  }

  void OnSecondUpdate() override {
    const int64_t rest = model.Next_intercept_time - ServerNow();
    coolDown->GetObject().SetActive(rest >= 0);
    coolDownCaption->SetActive(rest >= 0);
    if (rest >= 0) coolDown->SetText(ClockText(rest));
    ShowCarriage();
    ShowStore();
  }

  int64_t SecondsToArrival() const { return model.End_time - ServerNow(); }
  int64_t SecondsOfInterval() const { return ServerNow().value - model.Use_time; }

  void ShowCarriage() {
    const bool isUnderWay = SecondsToArrival() >= 1;
    idleTitle->SetActive(!model.IsOut());
    outTitle->SetActive(model.IsOut());
    btnIntercept->SetActive(model.IsOut());
    doing->SetActive(isUnderWay);
    done->SetActive(!isUnderWay);
    arrival->GetObject().SetActive(isUnderWay);
    if (isUnderWay) arrival->SetText(ClockText(SecondsToArrival()));
    horseSound->soundName = model.IsOut() ? "UI/Btn_horsebreath" : "UI/Btn_horsevoice";
  }

  void ShowStore() {
    const bool isFilled = model.IsStoreFilled();
    btnReward->SetActive(isFilled);
    storeMark->SetActive(isFilled);
    storeTime->SetText(ClockText(interval - SecondsOfInterval() % interval));
  }

  // --- What the player does

  void OpenCarriage() const {
    Open(!model.IsOut()           ? PanelName::PanelSetEscort
         : SecondsToArrival() < 1 ? PanelName::PanelEscortComplete
                                  : PanelName::PanelEscortInfo);
  }

  /// It takes one action more than lights the button.
  void Collect() const {
    if (model.Action_num <= actionsNeeded && SecondsOfInterval() < interval)
      return Warn(kNoSuppliesYet);
    logic.GetOutSupplies();
  }

  LogicEscort& logic = GetLogic<LogicEscort>();
  EscortModel& model = GetModel<EscortModel>();
  UserModel& user = GetModel<UserModel>();
  const int actionsNeeded = DBConfig::GetInt("carry_action_out_need");
  const int interval = std::max(DBConfig::GetInt("carry_out_interval"), 1);  // seconds

  EscortPortrait portrait{this, "InfoBg/TxBg"};
  Part<Label> userLv{this, "InfoBg/Lv"};
  Part<Label> percent{this, "InfoBg/Value"};
  Part<Label> escortLv{this, "InfoBg/EscortLv"};
  Part<Sprite> bar{this, "InfoBg/Bar"};
  Part<UISound> horseSound{this, "Btnhorse"};
  Part<Object> idleTitle{this, "Btnhorse/Name"};
  Part<Object> outTitle{this, "Btnhorse/Title"};
  Part<Label> arrival{this, "Btnhorse/Title/Time"};
  Part<Object> doing{this, "Btnhorse/Title/Doing"};
  Part<Object> done{this, "Btnhorse/Title/Done"};
  Part<Object> btnIntercept{this, "Btnhorse/BtnIntercept"};
  Part<Object> robberies{this, "Btnhorse/BtnIntercept/NumTip"};
  Part<Label> robberyCount{this, "Btnhorse/BtnIntercept/NumTip/Num"};
  Part<PictureWidget> barracks{this, "Btnbarracks"};
  Part<Label> coolDown{this, "Btnbarracks/Title/Time"};
  Part<Object> coolDownCaption{this, "Btnbarracks/Title/LbTime"};
  Part<Object> bonusMark{this, "Btnbarracks/Title/New"};
  Part<Object> talentMark{this, "Btnskill/Title/New"};
  Part<Label> storeTime{this, "Btnwarehouse/Title/Time"};
  Part<Object> storeMark{this, "Btnwarehouse/Title/New"};
  Part<Object> btnReward{this, "BtnReward"};
  GuideButton guideHorse{this, BtnId::SceneEscort_Horse, "Btnhorse"};
  GuideButton guideBarracks{this, BtnId::SceneEscort_Barrack, "Btnbarracks"};
  GuideButton guideStore{this, BtnId::SceneEscort_Warehouse, "Btnwarehouse"};
  GuideButton guideBack{this, BtnId::SceneEscort_Back};
};

}  // namespace

void AddEscortScene(Screens& screens) { screens.Add<SceneEscort>(); }

}  // namespace game
