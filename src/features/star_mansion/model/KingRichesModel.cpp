/*
 * Keeps the treasure hunt's run, rewards and guards, and turns the server's text of survivors into
 * a life share for each guard.
 */
#include "features/star_mansion/model/KingRichesModel.h"

#include "app/log/Debugger.h"
#include "app/text/TextParts.h"
#include "cards/model/CardModel.h"

namespace game {

void KingRichesModel::SetAtkNum(int run) {
  atk_Num = run;
  Debugger::Log(std::to_string(run));
}

void KingRichesModel::Credit(const Items& rewards) {
  for (const ItemData& item : rewards) {
    if (item.type == ItemType::KingSupply) supply += item.num;
    if (item.type == ItemType::KingTab) tab += item.num;
  }
}

void KingRichesModel::SetPlayerMen(const std::string& text) {
  playerMen = text;
  // Cleared before the early return, so the last stage's wounds do not carry over.
  listed.reset();
  if (text.empty() || IsFullHP()) return;
  listed.emplace();
  for (const TextParts& entry : TextParts::Entries(text)) {
    listed->emplace_back(ToInt32(entry.Float(0)), ToInt32(entry.Float(1)));
  }
}

float KingRichesModel::LifeOfGuard(int id) const {
  // Without a list everybody is whole. After "12:5000|15:2500", guard 12 has 5000 / kFullLife and
  // guard 20 has 0.
  if (!listed) return 1;
  const auto found = std::ranges::find(*listed, id, &Survivors::value_type::first);
  return found == listed->end() ? 0 : float(found->second) / CardModel::kFullLife;
}

}  // namespace game
