#include "app/text/TextParts.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/months/Player.h"

// The campaign in all its tiers, the tower and the expeditions.
namespace game::world {

using namespace ProtocolBuf;
using engine::Format;

constexpr const char* kThreeStars = "endwar_pb { star: '3' time: 40 carom: 5 overinfo: '' }";

// How strong the foes are against a line-up at par, by the steering figures: at par a player who
// steers wins two gates in three, and nearly every other stage. Most chapters' third is a hard one.
constexpr double kStageOfPar = 0.62, kHardOfPar = 0.81, kGateOfPar = 0.86, kHellOfPar = 0.88;

int Player::LastStage() const {
  int last = 0;
  for (const Part& part : Self().game.Read(Msg::Reqgetpart_Pb).part())
    last = std::max(last, part.last_stage());
  return last;
}

/// Returns 0 at the end of the road.
int Player::NextStage() const {
  const Part part = *Self().game.Read(Msg::Reqgetpart_Pb).part().rbegin();
  if (part.last_stage() == 0)
    return realm.rows.Find("DB/part", part.p_id())->Int("start_chapter") * 100 + 1;
  return realm.rows.Stage(part.last_stage())->Int("next_stage");
}

/// Opens what food he has kept. Returns false if there is none.
bool Player::EatForStamina() {
  for (const Storageitem& item : Bag()) {
    const bool isFood = item.item_type() == int(ItemType::Prop) &&
                        (item.item_id() == 401 || item.item_id() == 409) && item.item_num() > 0;
    if (isFood) return Ask(Msg::Reqstorageuse_Pb, Format("id: {0} num: 1", item.id()));
  }
  return false;
}

/// Early waves are small, since the line-up is.
double Player::FoeOf(const Row& stage) const {
  constexpr int kGate = 1, kHardInChapter = 3, kUsualWave = 4;
  const std::string waves = stage.Text("npc");
  const auto foes = 1 + std::count(waves.begin(), std::ranges::find(waves, '|'), ':');
  const int level = realm.rows.Npc(std::stoi(waves))->Int("lv");
  const double ofPar = stage.Int("show_type") == kGate           ? kGateOfPar
                       : stage.Int("id") % 100 == kHardInChapter ? kHardOfPar
                                                                 : kStageOfPar;
  return ParPower(level) * ofPar * std::min<double>(double(foes) / kUsualWave, 1);
}

void Player::WalkRoad() {
  constexpr int kTriesAtOnce = 3;
  for (int lostNow = 0; HasTime() && lostNow < kTriesAtOnce;) {
    const int next = NextStage();
    int& lost = lostWith[Format("stage/{0}", next)];
    if (next == 0 || lost == Power()) return;  // nothing has changed since
    const Row stage = *realm.rows.Stage(next);
    if (!Ask(Msg::Reqstartwar_Pb, Format("id: {0} uid: ''", next))) {
      if (!EatForStamina()) return;
      continue;
    }
    if (Wins(FoeOf(stage))) {
      Ask(Msg::Reqendwar_Pb, Format("id: {0} {1}", next, kThreeStars));
      OpenStarBoxes(next / 100);
      if (next % 2 == 0) Grow();
    } else {
      if (++lostNow == kTriesAtOnce) lost = Power();
    }
  }
}

void Player::OpenStarBoxes(int chapter) {
  for (const TextParts& box :
       TextParts::Entries(realm.rows.Find("DB/chapter", chapter)->Text("reward"), '|', ':')) {
    Ask(Msg::Reqchapterreward_Pb, Format("id: {0} num: {1}", chapter, box.Int(0)));
  }
}

/// Sweeps gates while he is short of their stones, then what brings the most experience.
void Player::Sweep() {
  constexpr int kElitePerStamina = 2;  // it costs twice as much
  constexpr int kKeptForRoad = 5, kStone = 701, kEnoughStones = 1000;
  const int last = LastStage();
  std::vector<int> stages{last, last - 1};  // a gate can be won ten times a day
  const bool needsStones = Has(ItemType::CardLevelUpStone, kStone) < kEnoughStones;
  for (int gate = last / 100 * 100 + 6; needsStones && gate > 10000; gate -= 100) {
    if (gate <= last && realm.rows.Stage(gate)) stages.insert(stages.end() - 2, gate);
  }
  std::pair<int, int> best;  // experience, elite stage
  for (const Row& elite : realm.rows.All("DB/elite_stage")) {
    if (Note(Format("elite/stars/{0}", elite.Int("id")).c_str()) == 0) continue;
    for (const ItemData& item : elite.ItemsIn("reward_show")) {
      if (item.type == ItemType::Exp)
        best = std::max(best, {item.num / kElitePerStamina, elite.Int("id")});
    }
  }
  bool isEliteBetter = true;
  for (const ItemData& item : last ? realm.rows.Stage(last)->ItemsIn("reward_show") : Items()) {
    if (item.type == ItemType::Exp && item.num > best.first) isEliteBetter = false;
  }
  const auto sweepElite = [&] {
    for (const int times : {5, 1}) {
      while (best.second > 0 &&
             Ask(Msg::reqelitecommonraid, Format("id: {0} num: {1}", best.second, times)))
        Pass(5);
    }
  };
  if (isEliteBetter) sweepElite();
  for (const int stage : stages) {
    for (const int times : {10, 5, 1}) {
      while (Ask(Msg::Reqcommonraid_Pb, Format("id: {0} num: {1}", stage, times))) Pass(5);
    }
    while (HasTime() && Ask(Msg::Reqstartwar_Pb, Format("id: {0} uid: ''", stage)) &&
           Wins(FoeOf(*realm.rows.Stage(stage)))) {
      Ask(Msg::Reqendwar_Pb, Format("id: {0} {1}", stage, kThreeStars));
    }
  }
  sweepElite();
  if (HasTime() && Buns() > kKeptForRoad && EatForStamina()) Sweep();
}

int Player::HellStages() const {
  constexpr int kHell = 2;
  int won = 0;
  for (const Row& stage : realm.rows.All("DB/elite_stage")) {
    const auto part = realm.rows.Find("DB/elite_part", stage.Int("id") / 10000);
    won +=
        part->Int("type") == kHell && Note(Format("elite/stars/{0}", stage.Int("id")).c_str()) > 0;
  }
  return won;
}

/// Fights the next stage of each part that his generals of its country can win, and repeats one.
void Player::FightElite() {
  for (const Row& part : realm.rows.All("DB/elite_part")) {
    const int id = part.Int("id");
    int last = 0;
    for (const Row& stage : realm.rows.All("DB/elite_stage")) {
      const int number = stage.Int("id");
      if (number / 10000 != id || !HasTime()) continue;
      if (Note(Format("elite/stars/{0}", number).c_str()) > 0) {
        last = number;
        continue;
      }
      const double ours = device.Get(Msg::reqelitegetmem, Format("part: {0}", id)).score();
      const double foe = ParPower(stage.Int("lv")) * kHellOfPar * Power() / std::max(ours, 1.0);
      int& lost = lostWith[Format("elite/{0}", number)];
      if (lost == Power() || !Ask(Msg::reqeltestartwar, Format("id: {0}", number))) break;
      if (!Wins(foe)) {
        lost = Power();
        break;
      }
      Ask(Msg::reqelteendtwar, Format("id: {0} {1}", number, kThreeStars));
    }
    if (last > 0) Ask(Msg::reqelitecommonraid, Format("id: {0} num: 1", last));
  }
}

/// Climbs up to where he was, and further.
void Player::ClimbTower() {
  constexpr double kEnoughForTower = 1.15;  // times par
  Ask(Msg::Reqreseteightbattleformationinfo);
  Ask(Msg::Reqeightbattleformationcommonraid_Pb);
  while (HasTime()) {
    const int floor = Note("tower/climbed") + 1;
    const auto row = realm.rows.Find("DB/eight_battle_formation_info", floor);
    int& lost = lostWith[Format("floor/{0}", floor)];
    if (!row || lost == Power() ||
        !Ask(Msg::ReqEightbattleformationStartWar, Format("id: {0} uid: ''", floor)))
      return;
    if (!Wins(row->Int("recommend_score") / kEnoughForTower)) {
      lost = Power();
      return;
    }
    Ask(Msg::ReqEightbattleformationStartEnd, Format("id: {0} {1}", floor, kThreeStars));
  }
}

/// Fights the highest stage of each that he can win, as often as the day allows.
void Player::GoOnExpeditions() {
  constexpr int kExpeditions = 1001;
  for (const Row& chapter : realm.rows.All("DB/chapter")) {
    if (chapter.Int("part") != kExpeditions) continue;
    const int first = chapter.Int("id") * 100 + 1;
    for (int stage = first + 3; stage >= first && HasTime(); --stage) {
      const auto row = realm.rows.Stage(stage);
      if (!row || Power() < ParPower(row->Int("lv")) * kStageOfPar) continue;
      while (Ask(Msg::Reqseniorwar_Pb, Format("id: {0}", stage)) &&
             Wins(ParPower(row->Int("lv")) * kStageOfPar)) {
        Ask(Msg::Reqendseniorwar_Pb, Format("id: {0} {1}", stage, kThreeStars));
      }
    }
  }
}

}  // namespace game::world
