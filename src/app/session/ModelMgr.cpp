#include "app/session/ModelMgr.h"

namespace game {

std::string BaseModel::Describe() const { return std::string("model ") + typeid(*this).name(); }

void ModelMgr::Clear() {
  const auto ending = std::exchange(models, {});
  for (const auto& [type, model] : ending) model->Retire();
}

}  // namespace game
