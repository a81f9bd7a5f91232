#pragma once

namespace game {

/// The pages of the pay scene: `SwitchTo(SceneType::ScenePay, PayTab::Recharge)`.
enum class PayTab { Vip = 0, Recharge = 1 };

}  // namespace game
