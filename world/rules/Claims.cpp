#include "world/rules/Claims.h"

#include "app/text/PackedItems.h"
#include "app/text/Summed.h"

namespace game::world {

void AnswerGranted(Visit& visit) {
  visit.AnswerByNumber(visit.realm.game.ReplyTo(visit.id), Granted());
}

void AnswerWithItems(const Items& items, Visit& visit) {
  visit.Give(items);
  ProtocolBuf::Resdodecompose_Pb answer;
  WriteItems(items, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.AnswerByNumber(visit.realm.game.ReplyTo(visit.id), answer);
}

Ladder Ladder::OfText(const std::string& text, int reached, std::string note) {
  Ladder ladder{std::move(note), {}};
  for (const TextParts& tier : TextParts::Entries(text, 'c')) {
    ladder.rungs.push_back(
        {tier.Text(0), reached >= tier.Int(0), ParseLetteredItems(tier.Text(1))});
  }
  return ladder;
}

Ladder Ladder::OfRows(const std::vector<Row>& rows, const char* key, int reached,
                      std::string note) {
  Ladder ladder{std::move(note), {}};
  for (const Row& row : rows) {
    ladder.rungs.push_back({row.Text(key), reached >= row.Int(key), row.ItemsIn("reward")});
  }
  return ladder;
}

std::string Ladder::Claimed(const Visit& visit) const {
  const std::string keys = std::as_const(visit.role.notes).Text(note);
  return keys.empty() ? "0" : keys;
}

std::string Ladder::Claimable(const Visit& visit) const {
  std::string keys;
  for (const Rung& rung : rungs) {
    if (rung.isEarned && !IsClaimed(rung.key, visit)) Append(keys, rung.key);
  }
  return keys.empty() ? "0" : keys;
}

bool Ladder::IsClaimed(const std::string& key, const Visit& visit) const {
  return std::ranges::count(SplitText(Claimed(visit)), key) > 0;
}

bool Ladder::IsAllClaimed(const Visit& visit) const {
  return std::ranges::all_of(rungs, [&](const Rung& rung) { return IsClaimed(rung.key, visit); });
}

void Ladder::Claim(const std::string& key, Visit& visit) const {
  visit.Give(Take(key, visit));
  AnswerGranted(visit);
}

Items Ladder::Take(const std::string& key, Visit& visit) const {
  const auto rung = std::ranges::find(rungs, key, &Rung::key);
  const bool isHad = IsClaimed(key, visit);
  if (rung == rungs.end() || !rung->isEarned || isHad) {
    visit.Refuse(rung == rungs.end() ? CannotBeDone : isHad ? HadAlready : NotEarnedYet);
    return {};
  }
  Append(visit.role.notes.Text(note), key);
  return rung->reward;
}

Items Ladder::TakeMissed(Visit& visit) const {
  Items missed;
  for (const Rung& rung : rungs) {
    if (!rung.isEarned || IsClaimed(rung.key, visit)) continue;
    missed = Summed(missed, rung.reward);
    Append(visit.role.notes.Text(note), rung.key);
  }
  return missed;
}

}  // namespace game::world
