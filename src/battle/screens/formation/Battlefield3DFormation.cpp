/*
 * Shows the line-up and its helper as figures and rebuilds them after each reported change.
 * Members decides who stands in which order, and Rebuild runs as a routine that reuses figures of
 * the same model, makes the others one a frame and finally destroys what is left over. Between
 * frames `standing` and `setAside` together hold the existing figures, so a rebuild can be stopped
 * and the next one can carry on. HandOver ends the stage once the fight has begun.
 */
#include "battle/screens/formation/Battlefield3DFormation.h"

#include "app/Toolkit.h"
#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "battle/field/AniOnce.h"
#include "battle/field/Battlefield.h"
#include "battle/model/BattleTypes.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "battle/model/units/GModelInfo.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/SkinListModel.h"
#include "engine/motion/Clips.h"
#include "net/messages/Battle.pb.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

constexpr float kFrontOfCentre = 1.704f;  // where the first of the line stands
constexpr float kArrivalSeconds = 3;

/// Returns what stands for a card or an NPC, or nothing if a row is missing.
template <class Fighter>
std::optional<PersonFormationInfo> PlaceFor(const Fighter* fighter) {
  // A null is passed down the chain of lookups, so the one check on the model covers a missing
  // fighter, general or model. Callers may therefore pass a null fighter.
  const GeneralInfo* general =
      fighter ? GeneralInfoList::GetGeneralInfoById(fighter->g_id) : nullptr;
  const GModelInfo* model = general ? GModelInfoList::GetGModelInfo(general->model) : nullptr;
  if (!model) return {};
  return PersonFormationInfo{general, model, fighter->atk_distance};
}

// A provided NPC comes before an appointed player, and that player before an appointed NPC. If the
// player's card has no row there is no helper at all; the NPC is not tried.
std::optional<PersonFormationInfo> PlaceForHelper(const PlayerData& battle) {
  if (const NpcInfo* provided = battle.npcHelperInfo()) return PlaceFor(provided);
  if (const auto& player = battle.appointHelperPlayer()) {
    return PlaceFor(CardInfoList::GetCardInfoById(player->order()));
  }
  return PlaceFor(battle.appointHelperNpc());
}

/// The taller stand further back, and a short line-up in the middle of the floor.
float DepthOf(const std::vector<PersonFormationInfo>& members, size_t index) {
  // The index breaks ties between equal heights, so no two members share a slot. With five places
  // and the heights 2.0, 1.8 and 2.0, counting starts at slot 1 and the members get the slots 2, 1
  // and 3. There must be no more members than places, or the unsigned subtraction wraps; Members
  // sees to that.
  const auto key = [&](size_t i) { return std::pair(members[i].gModelInfo->height, i); };
  size_t slot = (PlayerDef::PERSON_NUM - members.size()) / 2;
  for (size_t other = 0; other < members.size(); ++other) slot += key(other) < key(index) ? 1 : 0;
  return PlayerDef::INIT_POS[slot].z;
}

}  // namespace

void PersonFormation::CrossFade(const std::string& actionName) const {
  const Ref<Clips> clips = figure ? figure->Get<Clips>() : nullptr;
  if (!clips) return;
  // A figure with neither the wanted clip nor "attack1" is left as it is.
  const std::string clip = clips->Has(actionName) ? actionName : "attack1";
  if (!clips->Has(clip)) return;
  clips->SetWrap(clip, ClipWrap::Default);
  clips->CrossFade(clip);
  clips->Queue(ActionName::Idle);
}

Battlefield3DFormation::Battlefield3DFormation(Battlefield& field)
    : field(field), playerData(field.playerData) {}

void Battlefield3DFormation::Init() {
  // Rebuild places the figures relative to this x, so it is set before the first update.
  field.view.SetX(PlayerDef::BATTLE_CAMERA_WIDTH / 2);
  if (CorpsModel* corps = playerData.corpsModel.get()) {
    On(corps->updateFinish, [this] { UpdatePersons(true); });
    On(corps->leaderChange, [this] { ActionCheer(); });
  }
  On(playerData.helperChanged, [this] { UpdatePersons(true); });
  // The first line-up appears without the arrival effect; later changes show it on new figures.
  UpdatePersons(false);
}

void Battlefield3DFormation::HandOver() {
  // If a rebuild was cut short, figures not yet placed again are still in `setAside` and have to
  // be looked at too.
  std::ranges::move(setAside, std::back_inserter(standing));
  for (const auto& [member, figure] : standing) {
    // The name given by MakeFigure marks a figure as still belonging to this stage. One that is
    // already gone is skipped.
    const bool isLeft =
        figure && figure->Name() == Battlefield::FormationName(member.gModelInfo->id);
    if (isLeft) figure->Destroy();
  }
  Destroy();
}

std::vector<PersonFormationInfo> Battlefield3DFormation::Members() const {
  std::vector<PersonFormationInfo> members;
  const auto add = [&](const auto* fighter) {
    if (const auto member = PlaceFor(fighter)) members.push_back(*member);
  };
  if (playerData.type == PlayerType::LocalNpcs) {
    for (int id : playerData.localNpcsAttackers) add(LocalNpcInfoList::GetLocalNpcInfo(id));
  } else if (playerData.corpsModel) {
    for (const CorpsMember& member : playerData.corpsModel->corpsMembers()) add(member.cardInfo());
  }
  if (const auto helper = PlaceForHelper(playerData)) {
    // The helper goes in front of the first member with a longer reach and behind those with an
    // equal one. With reaches of 1, 1 and 3, a helper of reach 1 becomes the third. The members
    // themselves are not sorted here.
    members.insert(std::ranges::find_if(members,
                                        [&](const PersonFormationInfo& member) {
                                          return member.atkDistance > helper->atkDistance;
                                        }),
                   *helper);
  }
  // Cuts from the back after the helper is in, so a full line-up loses its last one, which may be
  // the helper. Rebuild and DepthOf index INIT_POS and rely on this limit.
  if (members.size() > PlayerDef::PERSON_NUM) members.resize(PlayerDef::PERSON_NUM);
  return members;
}

void Battlefield3DFormation::UpdatePersons(bool createPersonEffect) {
  // A push of the server can come at any time. The new rebuild goes on from what stands by then.
  if (busy) Debugger::LogWarning("Battlefield3DFormation 繁忙状态下，不允许更新单位");
  rebuild.Stop();
  rebuild = Start([=, this] { return Rebuild(Members(), createPersonEffect); });
}

// The members are taken by value because the routine reads them again after waiting for a frame,
// when the caller's temporary is gone.
Routine Battlefield3DFormation::Rebuild(std::vector<PersonFormationInfo> members,
                                        bool createPersonEffect) {
  busy = true;
  // A rebuild that replaces an unfinished one raises true again, so listeners can hear it twice
  // before the false.
  onBusynessChange.Raise(true);
  // Appends instead of replacing, because a stopped rebuild may have left figures in `setAside`
  // that can still be reused.
  std::ranges::move(std::exchange(standing, {}), std::back_inserter(setAside));
  std::vector<int> generals;
  for (size_t i = 0; i < members.size(); ++i) {
    const PersonFormationInfo& member = members[i];
    // The order in the line sets x, while the height sets the depth.
    const Vector3 place{field.view.x() + kFrontOfCentre - PlayerDef::INIT_POS[i].x, 0,
                        DepthOf(members, i)};
    generals.push_back(member.generalInfo->id);
    // A known figure is just moved and costs no frame, so a mere change of order is done in one
    // go.
    if (const Ref<Object> known = TakeSetAside(*member.gModelInfo)) {
      known->SetPosition(place);
      standing.push_back({member, known});
      continue;
    }
    standing.push_back({member, MakeFigure(member, place)});
    if (createPersonEffect) CreatePersonEffect(*standing.back().figure);
    co_await NextFrame();
  }
  // Waiting until the end gives all members the chance to claim an old figure first.
  for (const PersonFormation& gone : std::exchange(setAside, {})) gone.figure->Destroy();
  // The combo skills follow the generals that were placed, helper included, and not the stored
  // line-up.
  if (playerData.type != PlayerType::LocalNpcs) playerData.UpdateComboSkillsForAttack(generals);
  busy = false;
  onBusynessChange.Raise(false);
}

// Matches by the address of the model row. Removing the entry keeps one figure from being given to
// two members with the same model.
Ref<Object> Battlefield3DFormation::TakeSetAside(const GModelInfo& model) {
  const auto same = std::ranges::find_if(setAside, [&](const PersonFormation& one) {
    return one.personFormationInfo.gModelInfo == &model;
  });
  if (same == setAside.end()) return {};
  const Ref<Object> figure = same->figure;
  setAside.erase(same);
  return figure;
}

Object& Battlefield3DFormation::MakeFigure(const PersonFormationInfo& member, Vector3 place) {
  const int skin = GetModel<SkinListModel>().GetCrtSkinByGid(member.generalInfo->id);
  Object& figure = field.pool.BorrowGeneral(*member.gModelInfo, skin, GetObject());
  figure.SetName(Battlefield::FormationName(member.gModelInfo->id));
  figure.SetScale(PlayerDef::INIT_MODEL_SCALE);
  figure.SetEuler({0, 90, 0});
  figure.SetPosition(place);
  // A figure borrowed from the pool may already have this component, so it is looked for before
  // one is attached.
  auto& attachments = figure.GetOrAttach<PersonAttachments>();
  attachments.Init();
  attachments.CreateShadow(member.gModelInfo->radius);
  if (const Ref<Clips> clips = figure.Get<Clips>()) clips->Play(ActionName::Idle);
  return figure;
}

void Battlefield3DFormation::CreatePersonEffect(const Object& figure) {
  const Ref<Object> effect = ResourceMgr::CreateGameObject("Game/Player/UIFormation/1_1_Fight",
                                                           GetObject(), figure.Position());
  // The effect is decoration: if it cannot be created, the figure stands there without it.
  if (!effect) return;
  effect->SetRenderLayer(figure.RenderLayer());
  effect->Attach<AniOnce>(kArrivalSeconds, false);
}

void Battlefield3DFormation::ActionCheer() const {
  // Needs a corps model, which holds because Init subscribes this method just when there is one. A
  // leader whose figure is still set aside during a rebuild is not found and does not cheer.
  const CorpsMember* leader = playerData.corpsModel->leader();
  const auto him = std::ranges::find_if(standing, [&](const PersonFormation& one) {
    return leader && one.personFormationInfo.generalInfo == leader->generalInfo();
  });
  if (him != standing.end()) him->CrossFade(ActionName::Cheer);
}

}  // namespace game
