#pragma once
#include "cards/model/SkinInfo.h"

namespace game {

// TODO(activities): `ActivityModel::SkinInfosInShop`.
inline std::vector<SkinInfo> SkinOffer() { return {}; }

}  // namespace game
