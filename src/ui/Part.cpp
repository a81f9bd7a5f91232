#include "ui/Part.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"

namespace game {
namespace {

/// The rows of a list all lack the same part: one line says it.
struct Missing {
  std::set<std::string> told;
};

}  // namespace

int PartOwner::BindParts() {
  int missing = 0;
  for (PartBase* part : parts) missing += !part->Bind();
  return missing;
}

int PartOwner::CheckRows() {
  int missing = 0;
  for (PartBase* part : parts) missing += part->CheckRows();
  return missing;
}

void PartOwner::TellEntry(int entry) {
  for (PartBase* part : parts) part->ShowsEntry(entry);
}

PartBase::PartBase(PartOwner* owner, std::string path, PartNeed need)
    : owner(owner), path(std::move(path)), need(need) {
  owner->parts.push_back(this);
}

Ref<Object> PartBase::FindObject() const {
  const Ref<Object> root = owner->PartRoot();
  if (!root) return {};
  return path.empty() ? root : root->Find(path);
}

void PartBase::LogMissing(const char* what) const {
  if (need == PartNeed::Optional) return;
  const std::string line = owner->PartOwnerName() + " has no " + what + " \"" + path + "\"";
  if (Service<Missing>().told.insert(line).second) Log::Error(line);
}

Object& Nowhere() {
  static Ref<Object> nowhere;
  if (!nowhere) {
    nowhere = Object::Make("Nowhere");
    nowhere->SetActive(false);
  }
  return *nowhere;
}

}  // namespace game
