#include "world/rules/GeneralOfMonth.h"

#include "engine/text/Dates.h"
#include "world/rules/Claims.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr int kLetter = 506;

std::string& LettersNote(Visit& visit) { return visit.role.notes.Text("sign/letters"); }

}  // namespace

int GeneralOfMonth(int month, const Visit& visit) {
  return ParseInts(visit.realm.rows.SettingText("sign_month_general")).at(size_t(month - 1));
}

void NoteLetters(const Items& rewards, int month, Visit& visit) {
  for (const ItemData& item : rewards) {
    if (item.type == ItemType::Chest && item.id == kLetter)
      Append(LettersNote(visit), std::to_string(GeneralOfMonth(month, visit)));
  }
}

Items OpenLetters(int count, Visit& visit) {
  constexpr int kQuality = 7;
  std::vector<int> generals = ParseInts(std::exchange(LettersNote(visit), ""));
  const auto today = engine::WallTime::At(visit.Now(), visit.realm.clock.DeviceZone());
  while (std::ssize(generals) < count) generals.push_back(GeneralOfMonth(today.month, visit));
  Items cards;
  for (const int general : generals) {
    if (std::ssize(cards) < count) {
      cards.push_back({ItemType::Card, CardId(general, kQuality), 1});
    } else {
      Append(LettersNote(visit), std::to_string(general));
    }
  }
  return cards;
}

}  // namespace game::world
