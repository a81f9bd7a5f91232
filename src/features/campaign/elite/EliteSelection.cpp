/*
 * Lists the parts of one mode and lets the player enter an open one. Opening the dialog sends a
 * request, and its reply updates LogicPveElites before the tiles are drawn from it. A tap calls
 * ChoosePart and sets hasChosen until the answer comes; on success Enter brings the map scene to
 * the part in PveElitesModel and closes the dialog.
 */
#include "features/campaign/elite/EliteSelection.h"

#include "engine/base/WhileAlive.h"
#include "features/campaign/LogicPveElites.h"
#include "features/campaign/map/ChapterScene.h"
#include "net/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<2> kNeedsStarsInPart{4351};
constexpr int kLevelCondition = 1, kPartCondition = 2;

}  // namespace

void EliteSelection::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.On(Msg::resgetpart, [this](auto& reply, const Answer& answer) {
    // Other requests can use the same message with another id, so an answer for the other mode is
    // passed over.
    if (answer.Asked<Reqonlyidint_Pb>().id() != mode.number) return;
    GetLogic<LogicPveElites>().SetElitepart(reply);
    tiles.Show(Where(&ElitePartInfo::type, mode.number),
               [this](Tile& tile, const ElitePartInfo& part) { ShowTile(tile, part); });
  });
}

void EliteSelection::OnSetArgs(const Args&) { server.Send(Msg::reqgetpart, OnlyId(mode.number)); }

void EliteSelection::ShowTile(Tile& tile, const ElitePartInfo& part) {
  const auto& openParts = GetLogic<LogicPveElites>().elitepart;
  const auto record = openParts.find(part.id);
  const bool isOpen = record != openParts.end();
  const auto conditions = TextParts::Entries(part.start_need);
  tile.GetObject().SetName(std::to_string(part.id));
  tile.Show(part.pic, part.name, part.desc);
  tile.open->SetActive(isOpen);
  tile.closed->SetActive(!isOpen);
  OnTap(&tile, [this, isOpen, id = part.id] {
    // The test for a closed part comes first, so tapping one does not set hasChosen. A second tap
    // during a choice stops here too.
    if (!isOpen || std::exchange(hasChosen, true)) return;
    GetLogic<LogicPveElites>().ChoosePart(id, WhileAlive(this, [this](bool hasArrived) {
                                            // Must be reset before Enter, because Close does
                                            // nothing while it is set. After a failure the player
                                            // can choose again.
                                            hasChosen = false;
                                            if (hasArrived) Enter();
                                          }));
  });
  if (isOpen) {
    tile.level->SetText(conditions.empty() ? "" : conditions.front().Text(1));
    return tile.stars->SetText(record->second.num);
  }
  const auto show = [](Label& label, const std::string& condition, bool isMet) {
    label.SetText(condition);
    label.SetColor(isMet ? Color{1, 1, 1} : Color{1, 0, 0});
  };
  for (const TextParts& condition : conditions) {
    // Entry 0 of a condition is its kind. With kind 1 and value 30 the player needs level 30; with
    // kind 2, part 5 and 40, part 5 must be open and hold at least 40 stars. An unmet condition is
    // written in red.
    if (condition.Int(0) == kLevelCondition)
      show(*tile.needLevel, condition.Text(1), GetModel<UserModel>().lv >= condition.Int(1));
    if (condition.Int(0) != kPartCondition) continue;
    const auto before = game::Find<ElitePartInfo>(condition.Int(1));
    const auto open = openParts.find(condition.Int(1));
    show(*tile.needPart, Text(kNeedsStarsInPart, before ? before->name : "", condition.Text(2)),
         open != openParts.end() && open->second.num >= condition.Int(2));
  }
}

void EliteSelection::Enter() {
  const int part = GetModel<PveElitesModel>().nowpid;
  if (const Ref<SceneBase> shown = SceneMgr::GetInstance().GetScene(mode.scene)) {
    auto& scene = static_cast<ChapterScene&>(*shown);
    scene.ForgetChapter();
    scene.ReqGoPartById(part);
  } else {
    SwitchTo(mode.scene, PveOpenType::Part, part);
  }
  Close();
}

}  // namespace game
