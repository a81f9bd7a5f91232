/*
 * Turns the text of a link into an opened scene or dialog, or a closed one. ExecuteController
 * splits off the operation and hands the rest to one of the three Execute methods, which read the
 * target's number and its arguments. Targets with arguments of their own kind, such as one stage
 * for each country, branch off to OpenCampaign, OpenBiography and OpenStage. On each way the locks
 * and the arguments are checked before MakeRoom runs, so that a refused link leaves the present
 * screen as it is. Keep that order when adding a target.
 */
#include "ui/common/LogicController.h"

#include "app/Toolkit.h"
#include "app/text/OutcomeTexts.h"
#include "features/campaign/model/Outlines.h"
#include "features/campaign/model/PveModel.h"
#include "features/home/model/HandbookModel.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr size_t kMostArgs = 5;
constexpr TextId kGeneralNotCollected{3165};

bool IsStageUnlocked(int stage) { return GetModel<PveModel>().CheckStageUnlocked(stage); }

/// Returns whether the scene belongs to a guild. Players without a guild get the list of guilds in
/// its place.
bool NeedsGuild(SceneType scene) {
  using enum SceneType;
  return scene == SceneArmGroupMgr || scene == SceneArmGroupDup || scene == SceneArmGroupShare ||
         scene == SceneCorpsMall || scene == SceneRedGift;
}

void Complain(std::string_view link) { Log::Warn(Format("the link \"{0}\" leads nowhere", link)); }

/// Returns the numbers of a list; empty if one of its entries is no number.
std::vector<int> WholeNumbers(std::string_view list) {
  std::vector<int> numbers;
  for (const std::string& text : SplitText(list, ',')) {
    const auto number = ParseInt(text);
    // One bad entry voids the whole list: "104,3" gives 104 and 3, but "104,x" gives nothing,
    // rather than dialog 104 without its argument.
    if (!number) return {};
    numbers.push_back(*number);
  }
  return numbers;
}

/// Picks the stage of the player's country out of those of the three.
template <class Stages>
auto OfOwnCountry(const Stages& stages) -> std::optional<typename Stages::value_type> {
  const int country = GetModel<UserModel>().country;
  // Countries count from 1: country 2 takes the entry at index 1. A country of 0, or one beyond
  // the list, has no stage.
  if (country < 1 || country > int(stages.size())) return {};
  return stages[size_t(country - 1)];
}

}  // namespace

void LogicController::ExecuteController(const std::string& link, std::function<void()> makeRoom) {
  beforeOpening = std::move(makeRoom);
  const auto parts = SplitText(link, ':');
  // "2:104,3" splits into "2" and "104,3". Without a colon the arguments are empty, and the method
  // called complains about them.
  const std::string args = parts.size() > 1 ? parts[1] : "";
  switch (EventOperate(parts.empty() ? 0 : ToInt(parts[0]))) {
    case EventOperate::OpenScene:
      return ExecuteOpenScene(args);
    case EventOperate::OpenPanel:
      return ExecuteOpenPanel(args);
    case EventOperate::ClosePanel:
      return ExecuteClosePanel(args);
    // These two are known but do nothing, so they must not reach the complaint below.
    case EventOperate::CloseScene:
    case EventOperate::CloseMusic:
      return;
  }
  Complain(link);
}

void LogicController::MakeRoom() {
  // The member is emptied before the call, so the function runs once, even if it follows another
  // link itself.
  if (const auto make = std::exchange(beforeOpening, {})) make();
}

// --- Scenes

void LogicController::ExecuteOpenScene(std::string_view args) {
  // The first entry is the scene; the others stay text, since OpenCampaign expects lists with "|"
  // among them.
  Texts texts = SplitText(args, ',');
  const auto number = texts.empty() ? std::nullopt : ParseInt(texts[0]);
  if (!number) return Complain(args);
  texts.erase(texts.begin());
  SceneType scene = SceneType(*number);
  // The lock is that of the scene asked for, so it is tested before the list of guilds may take
  // its place.
  if (!CheckUnlock(scene, true)) return;

  if (scene == SceneType::ScenePveMain) return OpenCampaign(texts);
  if (scene == SceneType::SceneBiographies) return OpenBiography(texts);
  if (NeedsGuild(scene) && GetModel<UserModel>().UnionId == 0) scene = SceneType::SceneAddCorps;
  Args opened;
  // With more than five arguments the scene opens without any.
  if (texts.size() <= kMostArgs) {
    for (const std::string& text : texts) opened.Add(text);
  }
  MakeRoom();
  SceneMgr::GetInstance().SwitchingScene(scene, opened);
}

/// The number of arguments tells how deep to go: to a part, a chapter or a stage of it. Only the
/// argument that holds a number for each country is read.
void LogicController::OpenCampaign(const Texts& args) {
  if (args.empty()) {
    MakeRoom();
    return SwitchTo(SceneType::ScenePveMain);
  }
  const auto perCountry = std::ranges::find_if(
      args, [](const std::string& text) { return text.find('|') != std::string::npos; });
  if (perCountry == args.end()) return Complain("12");
  const auto id = OfOwnCountry(SplitText(*perCountry, '|'));
  const auto stage = id ? ParseInt(*id) : std::nullopt;
  // The limit of three keeps the type made from the count within 0 to 2; the count is at least 1
  // here.
  if (!stage || args.size() > 3) return Complain(*perCountry);
  // The arguments "4" and "101|201|301" give a player of country 2 the id 201 and, being two, the
  // type 1.
  const auto type = PveOpenType(args.size() - 1);
  // Only a link to a single stage asks whether it is unlocked; the shallower ones need no stage
  // cleared.
  if (type == PveOpenType::Stage && !IsStageUnlocked(*stage)) return Warn(kClearTheStageBefore);
  MakeRoom();
  SwitchTo(SceneType::ScenePveMain, type, *stage);
}

void LogicController::OpenBiography(const Texts& args) {
  const int general = args.empty() ? 0 : ToInt(args[0]);
  // A missing general, or a 0, ends here without a warning.
  if (!general) return;
  if (!GetModel<HandbookModel>().Contains(general)) return Warn(kGeneralNotCollected);
  MakeRoom();
  SwitchTo(SceneType::SceneBiographies, general, 0);
}

// --- Dialogs

void LogicController::ExecuteOpenPanel(std::string_view args) {
  std::vector<int> numbers = WholeNumbers(args);
  if (numbers.empty()) return Complain(args);
  const PanelName panel = PanelName(numbers[0]);
  numbers.erase(numbers.begin());
  if (!CheckUnlock(panel, true)) return;

  if (panel == PanelName::PanelStage2) return OpenStage(numbers);
  // Unlike a scene, a dialog with more than five arguments keeps the first of them.
  if (numbers.size() > kMostArgs) numbers.resize(1);
  Args opened;
  for (const int number : numbers) opened.Add(number);
  MakeRoom();
  PanelMgr::GetInstance().ShowPanel(panel, opened);
}

void LogicController::OpenStage(const std::vector<int>& stages) {
  // It takes exactly one stage for each country: 11, 12 and 13 give a player of country 3 stage
  // 13. Any other count is a bad link.
  const auto stage = stages.size() == 3 ? OfOwnCountry(stages) : std::nullopt;
  if (!stage) return Complain("69");
  if (!IsStageUnlocked(*stage)) return Warn(kClearTheStageBefore);
  MakeRoom();
  Open(PanelName::PanelStage2, *stage);
}

void LogicController::ExecuteClosePanel(std::string_view args) {
  const auto numbers = WholeNumbers(args);
  if (numbers.empty()) return Complain(args);
  const PanelName panel = PanelName(numbers[0]);
  PanelMgr& panels = PanelMgr::GetInstance();
  // Closing asks for no unlocking, and a dialog that is not there is passed over in silence.
  if (panels.GetPanelExist(panel)) panels.ClosePanelImmediate(panel);
}

}  // namespace game
