#include "battle/field/BattlePool.h"

#include "battle/model/units/GModelInfo.h"
#include "engine/motion/Particles.h"
#include "ui/generals/GeneralFigure.h"
#include "ui/generals/PersonAttachments.h"

namespace game {

void Loan::Return() {
  if (!IsAlive()) return;
  Object& object = GetObject();
  const std::vector<Ref<Component>> all = object.Components();
  for (auto added = std::ranges::find(all, Ref<Component>(this)); added != all.end(); ++added) {
    if (*added) (*added)->Destroy();
  }
  pool ? pool->TakeBack(object, path) : object.Destroy();
}

// --- Lending

Object& BattlePool::BorrowGameObject(const std::string& path, Object& parent, Vector3 position,
                                     Quaternion rotation) {
  Object& object = TakeOut(path);
  object.PutUnder(parent, position);
  object.SetRotation(rotation);
  object.SetActive(true);
  std::erase_if(loans, [](const Ref<Loan>& loan) { return !loan; });
  loans.emplace_back(object.Attach<Loan>(*this, path));
  return object;
}

Object& BattlePool::BorrowEffect(const std::string& name, Vector3 position, Quaternion rotation) {
  return BorrowGameObject(EffectInfo::GetEffectName(name), *stage, position, rotation);
}

Object& BattlePool::BorrowGeneral(const GModelInfo& gModelInfo, int skin, Object& parent) {
  const GModelInfo::Figure& look = gModelInfo.FigureWith(skin);
  Object& figure = TakeOut(ResourceMgr::GetPath(ResourceType::GModel, look.gModel));
  figure.PutUnder(parent);
  figure.SetActive(true);
  figure.GetOrAttach<PersonAttachments>();
  return CreateGeneral(figure, look.gAni, look.gWeapon1, look.gWeapon2);
}

Object& BattlePool::TakeOut(const std::string& path) {
  auto& idle = pool[path];
  if (idle.empty()) return CreateGameObject(path);
  const Ref<Object> oldest = std::move(idle.front());
  idle.pop_front();
  if (oldest) return *oldest;
  Debugger::LogWarning(Format("归还后外部销毁,导致再借时为空对象,key={0}", path));
  return CreateGameObject(path);
}

Object& BattlePool::CreateGameObject(const std::string& path) {
  const Ref<Object> made = ResourceMgr::CreateGameObject(path, GetObject());
  if (!made) Debugger::LogError(Format("资源未找到,path={0}", path));
  Object& object = made ? *made : Object::Make(path, GetObject());
  object.SetName(path);
  object.SetActive(false);
  return object;
}

// --- Taking back

void BattlePool::Return(Ref<Object> object) {
  if (!object) return Debugger::LogError("Battlefield.ReturnGameObject  target=null");
  if (const Ref<Loan> loan = object->Get<Loan>()) return loan->Return();
  if (object->Parent() && object->Parent()->Get<BattlePool>()) return;
  Debugger::LogWarning(
      Format("在归还时，name被修改，不认识该对象，直接销毁,key={0}", object->Name()));
  object->Destroy();
}

void BattlePool::ReturnAllBelow(Object& object) {
  for (const Ref<Loan>& loan : object.Below<Loan>(Sweep::All)) {
    if (loan) loan->Return();
  }
}

void BattlePool::TakeBack(Object& object, const std::string& path) {
  GoOnBelow(object);  // it may have been paused with its last holder
  object.SetActive(false);
  object.PutUnder(GetObject());
  object.SetName(path);
  object.SetAlpha(1);
  pool[path].emplace_back(object);
}

// --- The stock

Object* BattlePool::RrepareGameObject(const std::string& path) {
  auto& idle = pool[path];
  if (idle.empty()) idle.emplace_back(CreateGameObject(path));
  return idle.front().Get();
}

void BattlePool::ClearGameObject(const std::string& path) {
  for (const Ref<Object>& idle : pool[path]) {
    if (idle) idle->Destroy();
  }
  pool.erase(path);
}

int BattlePool::LentCount() const {
  return int(std::ranges::count_if(loans, [](const Ref<Loan>& loan) { return bool(loan); }));
}

int BattlePool::IdleCount(const std::string& path) const {
  const auto idle = pool.find(path);
  return idle == pool.end() ? 0 : int(idle->second.size());
}

void BattlePool::Destroyed() {
  for (const Ref<Loan>& loan : loans) {
    if (loan) loan->GetObject().Destroy();
  }
}

}  // namespace game
