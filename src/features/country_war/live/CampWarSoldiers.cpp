// The soldiers of the lanes: their figures, their labels and the tips that point at them.
#include "app/time/TimeMgr.h"
#include "battle/model/units/GModelInfo.h"
#include "cards/model/CardInfo.h"
#include "engine/motion/Puppet.h"
#include "engine/skins/Skin.h"
#include "features/country_war/live/CampWarSceneEffect.h"
#include "features/country_war/live/LaneBuilding.h"
#include "features/country_war/model/CountryWarNpcInfo.h"
#include "ui/generals/GeneralFigure.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

constexpr TextId<2> kOwnBoss{3217};
constexpr TextId<3> kEnemyBoss{3218};

constexpr float SOLDIER_SCALE = 0.5f, BOSS_SCALE = 0.75f, kHeavyScale = 0.75f;
constexpr const char* kSoldierModels[] = {"c_npc_1", "c_npc_2", "c_npc_3"};
constexpr const char* kRobes[] = {"", "indigo", "pine", ""};  // by country; Wu wears the plain red
constexpr float kLunge = 40;  // pixels by which a soldier's head leaps ahead when he strikes
constexpr float kFaceBelowLabel = 38, kFaceSize = 28;
constexpr float kTipDelay = 0.8f, kTipSeconds = 5, kTipDistance = 104;

// Gives null when the card or its model is unknown; CreateNpcObj then draws the boss with a
// soldier's model, though at the scale of a boss.
Ref<Object> MakeBossFigure(int cardId) {
  const CardInfo* card = CardInfoList::GetCardInfoById(cardId);
  const GModelInfo* model = card ? GModelInfoList::GetGModelInfo(card->g_id) : nullptr;
  const Ref<Object> figure = model ? CreateGeneral(*model) : nullptr;
  if (const auto points = figure ? figure->Get<PersonAttachments>() : nullptr) {
    points->SetEnabled(false);
  }
  return figure;
}

/// An unknown soldier is drawn as the first kind.
std::string SoldierModelOf(int id) {
  const auto row = Find<CountryWarNpcInfo>(id);
  return row && std::ranges::count(kSoldierModels, row->pic) ? row->pic : kSoldierModels[0];
}

}  // namespace

CampWarSceneEffect::Soldier CampWarSceneEffect::SoldierOf(const std::string& id) const {
  const auto found = npcModelDic.find(id);
  return found == npcModelDic.end() ? Soldier() : found->second;
}

void CampWarSceneEffect::ShowSoldier(const CWNpcData& npc, bool runsIn) {
  const std::string& id = npc.record_id;
  // A second entry under the same id would replace the first and leave its figure and label on the
  // field, out of reach of HideSoldier.
  if (npcModelDic.contains(id)) return Debugger::LogError("已存在npc" + id);
  auto& actor = CreateNpcObj(npc)->Attach<ItemSoldier>();
  NpcTop& top = CreatePersonTop(npc);
  npcModelDic[id] = {actor, top};

  actor.topTran = top.GetObject();
  // The callbacks hold their own copy of id, as they may run after npc is gone.
  actor.delBack = [this, id] { model.DeleteNpc(id); };
  if (runsIn) actor.runBack = [this, id] { model.ItemRunBack(id); };
  // The enemy of the enemy is the soldier's own army. He starts at his own tower of the road,
  // makes for the enemy's tower on the same road and ends at building 0, the enemy's home.
  const LaneModel::Army& enemy = model.EnemyOf(npc.country);
  const ItemSoldier::Route route{
      .isLeft = npc.country == model.a.country,
      .begin = BuildingOf(model.EnemyOf(enemy.country), npc.road).Place(),
      .target = BuildingOf(enemy, npc.road).Place(),
      .end = BuildingOf(enemy, 0).Place()};
  const UnixSeconds now = ServerNow();
  // Passes the time since he set out and, for a boss, the time he has left. With begin_time 1000,
  // end_time 1060 and now 1012 these are 12 and 48 seconds; an ordinary soldier gets 0 for the
  // second.
  actor.InitParam(route, model.rules, now - npc.begin_time, npc.isBoss ? npc.end_time - now : 0);
  actor.InitState(model.checkRed(npc.country, npc.road));
}

Ref<Object> CampWarSceneEffect::CreateNpcObj(const CWNpcData& npc) {
  Ref<Object> figure = npc.isBoss ? MakeBossFigure(npc.id) : nullptr;
  float scale = npc.isBoss ? BOSS_SCALE : SOLDIER_SCALE;
  if (figure) {
    figure->PutUnder(*npc_3DUI);
  } else {
    const std::string pic = SoldierModelOf(npc.id);
    figure = Skin::Make("Game/CampWar/Model/" + pic, npc_3DUI);
    figure->SetName(pic);
    if (size_t(npc.country) < std::size(kRobes))
      figure->Get<Puppet>()->SetRobe(kRobes[npc.country]);
    if (pic == kSoldierModels[2]) scale *= kHeavyScale;
  }
  MakeCountryModel("Shadow", npc.country, *figure);
  figure->SetName(Format("{0}_{1}_{2}", figure->Name(), npc.country, npc.id));
  figure->SetScale(scale);
  return figure;
}

/// The label stays hidden until the soldier has left his own tower behind.
CampWarSceneEffect::NpcTop& CampWarSceneEffect::CreatePersonTop(const CWNpcData& npc) {
  Object& object = *Skin::Make("Game/CampWar/CWNpcTop", npc_2DUI);
  object.SetActive(false);
  object.SetName(npc.record_id + (npc.isBoss ? "|boss" : ""));
  NpcTop& top = Row::For<NpcTop>(object, 0);
  const int depth = npc.isBoss ? 21 : Random().Int(10, 19);  // a boss stays in front of a crowd
  top.isBoss = npc.isBoss;
  top.bg->SetDepth(depth);
  top.value->SetDepth(depth + 1);
  WriteTop(top, npc);

  TapBox& body = *object.Get<TapBox>();
  const float size = npc.isBoss ? BOSS_SCALE / SOLDIER_SCALE : 1;
  const float ahead = npc.country == model.a.country ? kLunge : -kLunge;
  // Widens the box by 40 pixels toward the enemy and keeps its rear edge. On the left side an area
  // 60 wide centred on 0 becomes 100 wide centred on 20, from -30 to 70. For a boss all of it
  // grows by 0.75 / 0.5 = 1.5.
  body.SetArea((body.size + Vector2(kLunge, 0)) * size,
               (body.center + Vector2(ahead / 2, 0)) * size);
  body.SetEnabled(isMember && npc.country != myCountry);
  // The click passes on npc as it was when the label was made, without the changes of health that
  // came later.
  PointerEvents::Of(object).onClick = [this, npc] { onPersonClicked.Raise(npc); };
  TakeDrags(object);
  return top;
}

/// A label turns red once the soldier has been wounded; the player's own soldiers tell no health.
void CampWarSceneEffect::WriteTop(NpcTop& top, const CWNpcData& npc) const {
  const bool isOwn = npc.country == myCountry, isWounded = top.healthUpdates > 0;
  const std::string health = Format("{0}%", npc.red);
  std::string words;
  if (!npc.isBoss && isOwn) {
    words = "[FFC52A]" + Text(kOwnTroops);
  } else if (!npc.isBoss) {
    words = (isWounded ? "[FF0050]" : "[FFC52A]") + health;
  } else {
    // A wounded boss changes colour with each update, odd counts in the first tone and even ones
    // in the second, so a further hit shows on the label.
    if (isWounded) words = top.healthUpdates % 2 == 1 ? "[FF0050]" : "[FF0000]";
    words += isOwn ? Text(kOwnBoss, npc.name, npc.lv) + (isWounded ? health : "")
                   : Text(kEnemyBoss, npc.name, npc.lv, npc.red);
  }
  top.value->SetText(words);
  top.bg->SetWidth(top.value->Width() + 20);
  top.bg->SetSpriteName(isOwn ? "label-jade" : "label");
}

/// Gives the free places before each camp to those who besiege it. A boss always gets one.
void CampWarSceneEffect::PlaceBesiegers() {
  std::map<bool, std::set<int>> taken;  // by the side that attacks
  std::vector<ItemSoldier*> waiting;
  for (const auto& [id, soldier] : npcModelDic) {
    if (!soldier.actor || soldier.actor->mState != ItemSoldier::AtHome) continue;
    const std::optional<int> place = soldier.actor->SiegePlace();
    place ? void(taken[soldier.actor->GoesRight()].insert(*place))
          : waiting.push_back(soldier.actor.Get());
  }
  std::ranges::stable_partition(waiting, &ItemSoldier::IsBoss);
  for (ItemSoldier* soldier : waiting) {
    std::set<int>& full = taken[soldier->GoesRight()];
    // Finds the lowest free number: with 0 and 2 taken it is 1. Once all places are full it ends
    // at kSiegePlaces; a soldier then waits for a later frame, while a boss wraps round to 0 and
    // shares that place.
    int place = 0;
    while (full.contains(place)) ++place;
    if (place >= ItemSoldier::kSiegePlaces && !soldier->IsBoss()) continue;
    place %= ItemSoldier::kSiegePlaces;
    soldier->TakeSiegePlace(place);
    full.insert(place);
  }
}

/// Of labels that would overlap only one is drawn: a boss's first, then a wounded soldier's. Any
/// other one also keeps off the faces beside it. Those that are not drawn keep their tap boxes.
void CampWarSceneEffect::ThinOutTops() {
  std::vector<NpcTop*> tops, drawn;
  for (const auto& [id, soldier] : npcModelDic) {
    if (soldier.top && soldier.top->IsEnabledAndActive()) tops.push_back(soldier.top.Get());
  }
  // Descending pairs put bosses first and, within each group, the wounded ahead of the rest. The
  // stable sort keeps equals in order of id, so the choice between them does not flicker from
  // frame to frame.
  std::ranges::stable_sort(tops, std::greater(), [](const NpcTop* top) {
    return std::pair(top->isBoss, top->healthUpdates > 0);
  });
  for (NpcTop* top : tops) {
    const auto meets = [top](NpcTop* other, float width, float height, float below) {
      // Two boxes overlap when their centres are nearer than half the sum of their sizes on both
      // axes: widths of 80 and 60 meet below 70. Adding below moves the other box down, so 38 puts
      // it over the face under that label.
      const Vector3 apart = top->GetObject().Position() - other->GetObject().Position();
      return std::abs(apart.x) < (float(top->bg->Width()) + width) / 2 &&
             std::abs(apart.y + below) < (float(top->bg->Height()) + height) / 2;
    };
    const auto meetsLabel = [&](NpcTop* other) {
      return meets(other, float(other->bg->Width()), float(other->bg->Height()), 0);
    };
    const auto meetsFace = [&](NpcTop* other) {
      return meets(other, kFaceSize, kFaceSize, kFaceBelowLabel);
    };
    const bool isPlain = !top->isBoss && top->healthUpdates == 0;
    // Labels are checked against those already drawn, but faces against all of tops, because a
    // soldier whose label is hidden still shows his face.
    const bool isDrawn = std::ranges::none_of(drawn, meetsLabel) &&
                         !(isPlain && std::ranges::any_of(tops, meetsFace));
    top->bg->SetEnabled(isDrawn);
    top->value->SetEnabled(isDrawn);
    if (isDrawn) drawn.push_back(top);
  }
}

void CampWarSceneEffect::HideSoldier(const std::string& id) {
  // Taken out of the map before the objects are destroyed, so that no lookup finds a soldier on
  // his way out. An unknown id does nothing.
  const auto soldier = npcModelDic.extract(id);
  if (!soldier) return;
  if (const auto& actor = soldier.mapped().actor) actor->GetObject().Destroy();
  if (const auto& top = soldier.mapped().top) top->GetObject().Destroy();
}

// --- Tips

void CampWarSceneEffect::InitReadyTip(bool isRight, Object& tip) {
  deleteTip();
  if (!IsEnabledAndActive()) return;
  // Tips appear after 0.8 seconds and go 5 seconds later. A road with no enemy shown, or whose
  // first one has no label, gets none.
  Start([this, isRight, original = Ref<Object>(tip)]() -> Routine {
    co_await Seconds(kTipDelay);
    for (const std::vector<CWNpcData>& road : (isRight ? model.a : model.b).shown) {
      const Ref<NpcTop> top = road.empty() ? nullptr : SoldierOf(road.front().record_id).top;
      if (!top) continue;
      // The copy hangs under the label, so it moves with the soldier and is destroyed with him.
      // That is why deleteTip tests each reference.
      Object& copy = original->Copy(top->GetObject());
      copy.SetPosition({isRight ? -kTipDistance : kTipDistance, 0, 0});
      copy.SetActive(true);
      tips.emplace_back(copy);
    }
    co_await Seconds(kTipSeconds);
    deleteTip();
  });
}

void CampWarSceneEffect::deleteTip() {
  for (const Ref<Object>& tip : std::exchange(tips, {})) {
    if (tip) tip->Destroy();
  }
}

}  // namespace game
