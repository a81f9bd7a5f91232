#pragma once
#include <string_view>

namespace game {

/// What the next `shopNum` purchases cost together, when each one makes the next dearer and
/// `hadShopNum` have been made already. The formula is a type and its values: "1;0,10,2".
int Formulamoney(std::string_view formula, int hadShopNum, int shopNum);

}  // namespace game
