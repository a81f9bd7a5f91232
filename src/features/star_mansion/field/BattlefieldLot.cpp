/*
 * Loads the models and assets for the star boss's field over several frames, then hands them to
 * the units' component. Everything passes through the shared playerLotData: its ids are read, and
 * its lists of attackers and defenders are filled. Prepare must come first, as it ends by creating
 * bf3D, without which PrepareNext and BossDie do nothing. Later rounds load only a new boss and
 * keep the generals.
 */
#include "features/star_mansion/field/BattlefieldLot.h"

#include "battle/field/BattleAssets.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/model/units/UnitMaker.h"
#include "battle/screens/ground/BattlefieldGround.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/draw/cameras/Camera.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"

namespace game {
namespace {

// A pause after each model spreads the work: five generals take at least 0.55 seconds.
constexpr float kSecondsAModel = 0.11f;

/// `row` is a card's or an NPC's.
std::shared_ptr<PersonLotModel> LotModelOf(Team team, const auto* row) {
  constexpr float kMoveSpeed = 3.2f;
  const GeneralInfo* general = row ? GeneralInfoList::GetGeneralInfoById(row->g_id) : nullptr;
  const GModelInfo* figure = general ? GModelInfoList::GetGModelInfo(general->model) : nullptr;
  // One missing link, be it the row, the general or the figure, gives null, which the callers must
  // handle.
  if (!figure) return nullptr;
  auto model = std::make_shared<PersonLotModel>();
  model->team = team;
  model->generalInfo = general;
  model->gModelInfo = figure;
  model->attackDamageType = DamageType(row->atk_type);
  model->attackDistance = row->atk_distance;
  // The row's atk_speed is stored as an interval, so a larger number means slower attacks.
  model->SetPart(PersonAttriKeyWrite::AttackIntervalBsc, row->atk_speed);
  model->SetMoveSpeed(kMoveSpeed);
  return model;
}

}  // namespace

BattlefieldLot& BattlefieldLot::Make(std::shared_ptr<PlayerLotData> data) {
  Object& root = MakeRoot();
  return root.Attach<BattlefieldLot>(std::move(data), root);
}

BattlefieldLot::BattlefieldLot(std::shared_ptr<PlayerLotData> data, Object& root)
    : BattleStage(root),
      playerLotData(std::move(data)),
      bfGround(root.Find("BattlefieldGround")->Attach<BattlefieldGround>()) {
  // The parameter has been moved from by now, so the scene is read from the member.
  bfGround.Init(playerLotData->sceneId);
}

std::shared_ptr<PersonLotModel> BattlefieldLot::CreatePersonModel(Team team, int id) {
  constexpr int kShownQuality = 18;
  if (team == Team::Attack) {
    return LotModelOf(team, CardInfoList::GetCardInfoByGeneralId(id, kShownQuality));
  }
  const NpcInfo* npc = NpcInfoList::GetNpcInfo(id);
  auto model = LotModelOf(team, npc);
  if (model) model->npcInfo = npc;  // which gives him his size
  return model;
}

// --- Preparing

void BattlefieldLot::Prepare() {
  // The flag is set within the test itself, and is left untouched when bf3D already rules the call
  // out.
  if (!bf3D && !std::exchange(isPreparing, true)) Start([this] { return DoPrepare(); });
}

void BattlefieldLot::PrepareNext() {
  if (bf3D && !std::exchange(isPreparing, true)) Start([this] { return DoPrepareNext(1); });
}

Routine BattlefieldLot::DoPrepare() {
  co_await PrepareData_Attack();
  co_await DoPrepareNext(0);
}

Routine BattlefieldLot::DoPrepareNext(int round) {
  PlayerLotData& data = *playerLotData;
  int prepared = 0;
  do {
    // The id is noted before loading, since it may change during the waits. If boss 101 becomes
    // 102 meanwhile, the loop runs again for 102.
    prepared = data.bossId;
    co_await PrepareData_Defend();
    assets->ParseAsset(data.attackers, data.defenders, round);
    co_await NextFrame();
    co_await assets->PrepareAsset(round, cam);
  } while (prepared != data.bossId);
  // Cleared before anyone is told, so that a listener can ask for the next boss at once.
  isPreparing = false;
  bf3D ? bf3D->OnPrepareComplete() : StartFight();
  OnPrepareComplete.Raise();
}

Routine BattlefieldLot::PrepareData_Attack() {
  PlayerLotData& data = *playerLotData;
  data.attackers.clear();
  // Walks a copy, because the ids may change while the routine waits.
  for (const int general : std::vector(data.attIds)) {
    co_await NextFrame();
    if (auto model = CreatePersonModel(Team::Attack, general)) {
      data.attackers.push_back(std::move(model));
    } else {
      Log::Error(Format("Battlefield3D.CreateAttackers时未找到模型{0}", general));
    }
    co_await Seconds(kSecondsAModel);
  }
  SortPersonModelByDistance(data.attackers);
}

Routine BattlefieldLot::PrepareData_Defend() {
  PlayerLotData& data = *playerLotData;
  data.defenders.clear();
  // Without a boss id or a complete row the list stays empty, and the preparation still completes.
  if (auto boss = data.bossId > 0 ? CreatePersonModel(Team::Defend, data.bossId) : nullptr) {
    data.defenders.push_back(std::move(boss));
  }
  co_await Seconds(kSecondsAModel);
}

// --- The fight

void BattlefieldLot::StartFight() {
  bf3D = FightNode().Attach<BattlefieldLot3D>(*this);
  On(view.onMove, [this] { bfGround.OnCameraMove(view.x()); });
  On(bf3D->BattleEvent.StateChange, [this](BattleState state) { bfGround.OnStateChange(state); });
  // Called once by hand, so that the ground fits the present view before the camera first moves.
  bfGround.OnCameraMove(view.x());
  bf3D->StartFight();
}

void BattlefieldLot::BossDie() {
  if (isPreparing || !bf3D) return;  // the one before has fallen already
  // This only starts the fall; the unit leaves its team when the clip has ended.
  if (!bf3D->defenders.empty()) bf3D->defenders.front()->actionDie.Die();
  playerLotData->defenders.clear();
}

}  // namespace game
