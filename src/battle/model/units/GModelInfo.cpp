/*
 * Turns the XML document of one model into a `GModelInfo` and keeps it for later requests.
 * `GetGModelInfo` answers from the cache or calls `Load`, which lets `Parse` fill the nested parts
 * and keeps the result only if the row reports no fault. The lookups then search the parsed lists
 * from the front and hand out pointers into them, so those lists must not change while somebody
 * holds one.
 */
#include "battle/model/units/GModelInfo.h"

#include "app/assets/AssetMgr.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {
namespace {

template <class Row, class Member, class Value>
const Row* FirstWith(const std::vector<Row>& rows, Member Row::*field, const Value& value) {
  const auto found = std::ranges::find(rows, value, field);
  return found == rows.end() ? nullptr : &*found;
}

}  // namespace

void MissileInfo::Parse(Columns& row) {
  const TextParts fields(row.Inner(), ',');
  if (fields.Count() < 2) return row.Spoil("speed", "is missing");
  path = fields.Text(0);
  speed = fields.Float(1);
  // The sound is taken only from exactly three fields: "a,12,b" gives path a, speed 12 and sound
  // b, while "a,12" leaves `snd` empty.
  if (fields.Count() == 3) snd = fields.Text(2);
}

void GModelInfo::AttackActionInfo::Parse(Columns& row) {
  const TextParts fields(row.Inner(), ',');
  if (fields.Count() < 2) return row.Spoil("time", "is missing");
  actionName = fields.Text(0);
  affectTime = fields.Float(1);
}

void GModelInfo::HealingAttackInfo::Parse(Columns& row) {
  row.Rows("attackAction", attackActions);
  row.MaybeRow("attackMissile", attackMissile);
  row.Rows("attackCreateEffect", attackCreateEffects);
  row.Optional("sndHit", sndHit);
  row.Optional("sndCrit", sndCrit);
}

void GModelInfo::ActionInfo::Parse(Columns& row) {
  row("name", name);
  row.Rows("effect", effects);
  row.Optional("snd", snd);
}

void GModelInfo::Figure::Parse(Columns& row) {
  row("gModel", gModel);
  row("gAni", gAni);
  row.Optional("gWeapon1", gWeapon1);
  row.Optional("gWeapon2", gWeapon2);
}

void GModelInfo::SkinInfo::Effect::Parse(Columns& row) {
  row.Attribute("o", o);
  row.Attribute("n", n);
}

void GModelInfo::SkinInfo::Parse(Columns& row) {
  row("id", id);
  // The base part reads from the same row, so a skin names its resources beside its own id.
  Figure::Parse(row);
  row.Rows("effect", effects);
}

void GModelInfo::Show::ShowSkillAction::Parse(Columns& row) {
  row.Attribute("id", id);
  actions = SplitText(row.Inner(), ',');
}

void GModelInfo::Show::Parse(Columns& row) {
  row.Optional("showActions", showActions, ',');
  row.Optional("showSnds", showSnds);
  row.Rows("showSkillAction", showSkillActions);
}

void GModelInfo::Parse(Columns& row) {
  row("id", id);
  figure.Parse(row);
  row("moveSpeed", moveSpeed);
  row("height", height);
  // A fault noted here makes `Load` drop the whole model, though the remaining columns are still
  // parsed.
  if (height <= 0) row.Spoil("height", "must be above 0");
  row("radius", radius);
  row.Rows("attackAction", attackActions);
  row.MaybeRow("attackMissile", attackMissile);
  row.Rows("attackCreateEffect", attackCreateEffects);
  row.Optional("sndHit", sndHit);
  row.Optional("sndMiss", sndMiss);
  row.Optional("sndDodge", sndDodge);
  row.Optional("sndBlock", sndBlock);
  row.Optional("sndCrit", sndCrit);
  row.MaybeRow("healingAttack", healingAttack);
  row.Rows("action", actions);
  row.Rows("skin", skins);
  row.MaybeRow("show", show);
}

const GModelInfo::Show::ShowSkillAction* GModelInfo::Show::GetShowSkillAction(int skillId) const {
  return FirstWith(showSkillActions, &ShowSkillAction::id, skillId);
}
const GModelInfo::ActionInfo* GModelInfo::GetActionByName(std::string_view name) const {
  return FirstWith(actions, &ActionInfo::name, name);
}
const GModelInfo::SkinInfo* GModelInfo::GetSkinById(int id) const {
  // 0 means no skin, so a skin listed under id 0 can never be found.
  return id == 0 ? nullptr : FirstWith(skins, &SkinInfo::id, id);
}
const GModelInfo::Figure& GModelInfo::FigureWith(int skin) const {
  const SkinInfo* worn = GetSkinById(skin);
  // A skin is itself a `Figure`, so both branches refer to an object inside the model and nothing
  // is copied.
  return worn ? *worn : figure;
}

const GModelInfo* GModelInfoList::GetGModelInfo(int key) {
  auto& cache = Service<GModelInfoList>().cache;
  const auto known = cache.find(key);
  if (known != cache.end()) return known->second.get();
  // Leaves before anything is cached, so a later call with the same key tries again.
  if (!AssetMgr::HasBundle(AssetType::GModelInfo)) return nullptr;  // not downloaded yet
  // A null from `Load` is cached as well, so a broken model is read and logged once. The map holds
  // each model through a pointer, which keeps the model's address when the map grows.
  return (cache[key] = Load(key)).get();
}

std::unique_ptr<GModelInfo> GModelInfoList::Load(int key) {
  const std::string name = std::to_string(key);
  const auto root = Service<AssetMgr>().CreateXMLDocument(AssetType::GModelInfo, name);
  if (!root) return nullptr;
  auto model = std::make_unique<GModelInfo>();
  Columns row(*root, false);
  model->Parse(row);
  if (row.Fault().empty()) return model;
  Log::Error(Format("the model {0} cannot be used, {1}", key, row.Fault()));
  return nullptr;
}

}  // namespace game
