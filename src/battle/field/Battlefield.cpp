#include "battle/field/Battlefield.h"

#include "battle/field/BattleAssets.h"
#include "battle/field/Battlefield2D.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/units/UnitMaker.h"
#include "engine/draw/cameras/Camera.h"
#include "net/messages/Battle.pb.h"

namespace game {

Battlefield& Battlefield::Make(std::shared_ptr<PlayerData> playerData) {
  Object& root = MakeRoot();
  return root.Attach<Battlefield>(std::move(playerData), root);
}

Battlefield::Battlefield(std::shared_ptr<PlayerData> data, Object& root)
    : BattleStage(root), ownData(std::move(data)), playerData(*ownData) {}

void Battlefield::Destroy() {
  if (!IsAlive()) return;
  if (bf2D) bf2D->Destroy();
  if (bf3D) bf3D->Destroy();
  GetObject().Destroy();
}

std::string Battlefield::FormationName(int modelId) {
  return "attack_formation_" + std::to_string(modelId);
}

// --- Waves

void Battlefield::Prepare(int round) {
  preparation.Stop();
  preparation = Start([this, round] { return PrepareWave(round); });
}

Routine Battlefield::PrepareWave(int round) {
  if (round == 0) {
    co_await Build(PrepareData_Attack(playerData, replies), playerData.attackers);
    if (playerData.type != PlayerType::LocalNpcs) SortPersonModelByDistance(playerData.attackers);
  }
  co_await Build(PrepareData_Defend(playerData, replies, round), playerData.defenders);
  SortPersonModelByDistance(playerData.defenders);
  co_await NextFrame();  // never reports from within `Prepare`
  if (round == 0 && (playerData.attackers.empty() || playerData.defenders.empty())) {
    OnPrepareFailed.Raise();
    co_return;
  }
  assets->ParseAsset(playerData, round);
  co_await assets->PrepareAsset(round, isSeen ? cam : nullptr);
  OnPrepareComplete.Raise();
}

Routine Battlefield::Build(UnitOrders orders, PersonModels& side) {
  constexpr float kSecondsAUnit = 0.11f;
  side.clear();
  for (const UnitOrder& order : orders) {
    if (side.size() == PlayerDef::PERSON_NUM) break;
    std::shared_ptr<PersonModel> model = order();
    if (!model) continue;
    side.push_back(std::move(model));
    co_await Seconds(kSecondsAUnit);
  }
}

// --- The fight

void Battlefield::StandAttackers() {
  const PersonModels& models = playerData.attackers;
  const std::vector<Vector3> places = Battlefield3D::PlacesOfSide(models);
  for (size_t i = 0; i < places.size(); ++i) {
    Object& figure = pool.BorrowGeneral(*models[i]->gModelInfo, models[i]->skin, FightNode());
    figure.SetName(FormationName(models[i]->gModelInfo->id));
    figure.SetScale(models[i]->figureScale());
    figure.SetPosition({PlayerDef::BATTLE_CAMERA_WIDTH / 2 - 1 - places[i].x, 0, places[i].z});
    figure.SetEuler({0, 90, 0});
  }
}

Battlefield3D& Battlefield::CreateFight(bool autoMode, Ref<Object> hud) {
  const auto& lineUps = replies.warcorpsinfo_pb;
  bf3D = FightNode().Attach<Battlefield3D>(*this);
  bf3D->hud = hud;
  bf3D->Init(autoMode, lineUps ? lineUps->atkinfo().priority() : 0,
             lineUps ? lineUps->dfdinfo().priority() : 0);
  if (hud) bf2D = hud->Attach<Battlefield2D>(*bf3D);
  return *bf3D;
}

void Battlefield::StartFight() {
  bf3D->StartFight();
  replies.warcorpsinfo_pb = nullptr;
}

void Battlefield::EndFight() {
  if (bf3D) bf3D->EndFight();
}

}  // namespace game
