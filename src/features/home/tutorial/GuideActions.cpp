/*
 * Turns one scripted action, a type name with a list of text arguments, into a call. Actions that
 * show something return an object which holds the view and takes it away on RevertExe; the others
 * take effect at once and return null. Arguments stay text until an action reads them, so a
 * malformed one throws a GuideFault from inside that action. Actions therefore read what may fail
 * before they put a view on the screen or start a battle.
 */
#include "features/home/tutorial/GuideActions.h"

#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "battle/screens/hud/UIFighting.h"
#include "features/home/LogicGuide.h"
#include "features/home/tutorial/GuideHighlights.h"
#include "features/home/tutorial/GuideViews.h"

namespace game {

// Int, Float and Ints all read through here, so the range check is made in one place. The
// reference returned points into the caller's list and lives no longer than that list.
const std::string& GuideArguments::Text(size_t index) const {
  if (index >= all.size()) throw GuideFault(Format("argument {0} is missing", int(index)));
  return all[index];
}

int GuideArguments::Int(size_t index) const {
  // The test is whether a number was parsed, not what it is, so "0" is accepted.
  if (const auto number = ParseInt(Text(index))) return *number;
  throw GuideFault(Text(index) + " is no whole number");
}

float GuideArguments::Float(size_t index) const {
  if (const auto number = ParseFloat(Text(index))) return *number;
  throw GuideFault(Text(index) + " is no number");
}

// Since '-' separates the numbers, a negative one cannot be written in such a list.
std::vector<int> GuideArguments::Ints(size_t index) const {
  std::vector<int> numbers;
  // Handled apart, so that the result does not depend on how SplitText treats an empty text.
  if (Text(index).empty()) return numbers;
  const std::vector<std::string> parts = SplitText(Text(index), '-');
  // Wrapping the parts lets Int do the parsing and raise the same fault for a bad part, with the
  // index counted within the list.
  for (size_t i = 0; i < parts.size(); ++i) numbers.push_back(GuideArguments{parts}.Int(i));
  return numbers;
}

namespace {

using KeptGuideAction = std::unique_ptr<GuideAction>;

/// An action that only shows something.
class ShownGuideView final : public GuideAction {
 public:
  explicit ShownGuideView(Ref<Object> view) : view(view) {}
  void RevertExe() override {
    if (view) view->Destroy();
  }

 private:
  Ref<Object> view;
};

/// A bubble about what is in front now. A dialog that opens later hides it.
class ShownGuideTip final : public GuideAction {
 public:
  // The subject is what lies in front at creation. The tip itself is on the tutorial's layer,
  // which GuideDialogInFront does not search, so it cannot become its own subject. With nothing in
  // front the subject is null, and any dialog that opens later hides the tip.
  explicit ShownGuideTip(Ref<Object> tip) : tip(tip), subject(GuideDialogInFront()) {}
  void Update() override {
    const Ref<Object> front = GuideDialogInFront();
    // A tip made over dialog A hides when B opens in front, returns when B closes, and stays
    // visible if A closes and leaves nothing in front.
    if (tip) tip->SetActive(!front || front == subject);
  }
  void RevertExe() override {
    if (tip) tip->Destroy();
  }

 private:
  Ref<Object> tip, subject;
};

KeptGuideAction KeepShown(Ref<Object> view) { return std::make_unique<ShownGuideView>(view); }

// --- Those that show something

KeptGuideAction GuideAction_HighLightArea(GuideArguments args) {
  if (args.Count() < 4) {
    Log::Error(Format("参数不够！length ={0}", int(args.Count())));
    return nullptr;
  }
  // All four numbers are read before the view is made. A fault after that point would leave a view
  // on the screen that no action holds and nothing reverts.
  const int width = args.Int(2), height = args.Int(3);
  // The script gives the lower left corner, InitData wants the middle. For 100, 200, 80, 60 the
  // corner is (-468, -120) and the middle (-428, -90). The halves are whole-number divisions, so a
  // width of 81 adds 40.
  const Vector3 middle =
      GuidePoint(args.Float(0), args.Float(1)) + Vector3(width / 2, height / 2, 0);
  const Ref<Object> view = MakeGuideView("GuideHlArea");
  view->Attach<GuideHlArea>().InitData(middle.x, middle.y, width, height);
  return KeepShown(view);
}

KeptGuideAction GuideAction_ShowDialog(GuideArguments args) {
  if (args.Count() < 3) return nullptr;
  // The script's order is picture, speaker, words and perhaps the mask's opacity. The opacity
  // counts only with exactly four arguments; otherwise it is 0.5.
  const float alpha = args.Count() == 4 ? args.Float(3) : 0.5f;
  const Ref<Object> view = MakeGuideView("GuideDialogView");
  // An opacity of 0 is raised to 1/255, one step of an 8-bit channel, so the mask that takes the
  // dialog's taps is hardly seen but not fully transparent.
  view->Attach<GuideDialogView>().InitData(args.Text(2), args.Text(0), args.Text(1),
                                           alpha == 0 ? 1 / 255.0f : alpha);
  return KeepShown(view);
}

KeptGuideAction GuideAction_ShowTips(GuideArguments args) {
  if (args.Count() < 4) return nullptr;
  return std::make_unique<ShownGuideTip>(MakeGuideTip({args, 0}));
}

KeptGuideAction GuideAction_ShowPrefab(GuideArguments args) {
  if (args.Count() < 3) return nullptr;
  const Ref<Object> view =
      MakeGuideView("GuidePrefabs/" + args.Text(0), GuidePoint(args.Float(1), args.Float(2)));
  // Only tap boxes on objects named "btn" report to the guide. A skin without one still shows, but
  // its taps raise no ClickPrefabBtn for a step to wait on.
  for (const Ref<TapBox>& area : view->Below<TapBox>()) {
    if (area->GetObject().Name() != "btn") continue;
    SpriteBase::SetTap(*area, [] { TellGuide("ClickPrefabBtn"); });
  }
  return KeepShown(view);
}

// --- Those whose effect outlasts their step

Args ScreenArgsOf(GuideArguments args) {
  Args rest;
  // Argument 0 is the scene or panel itself, so its own arguments start at 1: "3", "7", "2" opens
  // screen 3 with 7 and 2. Each of them must be a whole number.
  for (size_t i = 1; i < args.Count(); ++i) rest.Add(args.Int(i));
  return rest;
}

/// Place, the two goddesses, the order of the balls, the player's side, then the waves.
void GuideAction_FightTutorial(GuideArguments args) {
  // Arguments 0 to 4 are fixed and must be present, though lists may be empty. Each one from 5 on
  // is a wave, so "1-2-3" and "4-5" there make two waves, of three and two.
  constexpr size_t kFirstWave = 5;
  PlayerData battle(PlayerType::LocalNpcs, args.Int(0));
  battle.localGoddessAttacker = args.Ints(1);
  battle.localGoddessDefender = args.Ints(2);
  battle.localAttackSkillBalls = args.Ints(3);
  battle.localNpcsAttackers = args.Ints(4);
  for (size_t i = kFirstWave; i < args.Count(); ++i) {
    battle.localNpcsDefenders.push_back(args.Ints(i));
  }
  // Started last, when every argument has been parsed, so a bad one throws before any battle
  // begins.
  GetLogic<LogicGuide>().setFight.Start(std::move(battle), {});
}

void GuideAction_FightPause(GuideArguments args) {
  const Ref<Player> battle = LogicPlayer::player();
  // Without a battle, or before its display exists, the action does nothing and raises no fault.
  if (!battle || !battle->uiFighting) return;
  // Only the exact text "1" freezes; any other text, or no argument, lets the battle run on.
  const bool freezes = args.Count() > 0 && args.Text(0) == "1";
  battle->uiFighting->SetPause(freezes);
  // Closed right after freezing, so that the battle stands still without the pause panel over it.
  if (freezes) PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelPlayerPause);
}

}  // namespace

std::unique_ptr<GuideAction> GuideAction::Execute(const GuideActionInfo& info) {
  using In = GuideArguments;
  // Entries are plain function pointers, so the lambdas must not capture. A null result is normal
  // here too: too few arguments, or a button that no screen shows yet.
  static const std::map<std::string_view, KeptGuideAction (*)(In)> shows = {
      {"HighLightBtn", [](In args) { return HighlightGuideButton(args, false); }},
      {"HighLightBtnLock", [](In args) { return HighlightGuideButton(args, true); }},
      {"HighLightArea", GuideAction_HighLightArea},
      {"ShowDialog", GuideAction_ShowDialog},
      {"ShowTips", GuideAction_ShowTips},
      {"ShowPrefab", GuideAction_ShowPrefab}};
  static const std::map<std::string_view, void (*)(In)> deeds = {
      {"SaveStep", [](In args) { GetLogic<LogicGuide>().SaveStep(args.Int(0)); }},
      {"GoStep", [](In args) { GetLogic<LogicGuide>().Go(args.Int(0)); }},
      {"GuideDone", [](In) { GetLogic<LogicGuide>().ExecuteDone(); }},
      {"OpenScene",
       [](In args) {
         SceneMgr::GetInstance().SwitchingScene(SceneType(args.Int(0)), ScreenArgsOf(args));
       }},
      {"OpenPanel",
       [](In args) {
         PanelMgr::GetInstance().ShowPanel(PanelName(args.Int(0)), ScreenArgsOf(args));
       }},
      {"HidePanel", [](In args) { PanelMgr::GetInstance().HidePanel(PanelName(args.Int(0))); }},
      {"FightTutorial", GuideAction_FightTutorial},
      {"FightPause", GuideAction_FightPause}};

  // The braces wrap info.args by reference, without a copy, so an action must copy whatever it
  // keeps beyond this call.
  if (const auto show = shows.find(info.type); show != shows.end())
    return show->second({info.args});
  const auto deed = deeds.find(info.type);
  if (deed == deeds.end()) throw GuideFault("there is no action " + info.type);
  deed->second({info.args});
  return nullptr;
}

}  // namespace game
