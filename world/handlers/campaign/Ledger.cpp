/*
 * Keeps a player's stars, claimed boxes and the running fight as numbers in the role's notes,
 * under keys that begin with the tier. Begin records a stage and Win takes that record out again,
 * so a win counts only after a Begin of the same tier and stage. Sweep and OpenBox check, then pay
 * or mark, then give the items; the caller sends the answer they return.
 */
#include "world/handlers/campaign/Ledger.h"

#include "app/text/PackedItems.h"
#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "world/rules/Mail.h"

namespace game::world {

// Returns a reference, so callers read and assign through it. Stage 10203 of the tier "campaign"
// has its stars at "campaign/stars/10203".
int& Ledger::Note(const char* what, int id) {
  return visit.role.notes.Number(engine::Format("{0}/{1}/{2}", tier, what, id));
}

int Ledger::StarsOf(const std::vector<Row>& stages) {
  constexpr int kOnceOnly = 3;
  int stars = 0;
  for (const Row& stage : stages) {
    // Stages of this kind are left out of the chapter's sum, so their stars count towards no box.
    if (stage.Int("show_type") != kOnceOnly) stars += Stars(stage.Int("id"));
  }
  return stars;
}

bool Ledger::Begin(int stage, int stamina) {
  visit.role.notes.Number(tier + "/fighting") = stage;
  BegunToday() = 1;
  return stamina == 0 || visit.Pay({{ItemType::Action, 0, stamina}});
}

std::optional<bool> Ledger::Win(const ProtocolBuf::Reqendwar_Pb& report) {
  // The exchange clears the mark even when the ids differ, so a report that comes twice is refused
  // the second time.
  const int begun = std::exchange(visit.role.notes.Number(tier + "/fighting"), 0);
  if (begun == 0 || begun != report.id()) return visit.Refuse(), std::nullopt;
  int& stars = Stars(begun);
  // Must be read before the next line raises the stars through the reference.
  const bool isFirst = stars == 0;
  // Keeps the best result: 3 stars followed by 1 stay 3. A reported 0 counts as 1, since 0 means
  // never won.
  stars = std::max(stars, std::clamp(engine::ToInt(report.endwar_pb().star()), 1, 3));
  return isFirst;
}

std::optional<ProtocolBuf::Rescommonraid_Pb> Ledger::Sweep(const Row& stage, int times, int stamina,
                                                           const Items& drops) {
  constexpr int kMostAtOnce = 10, kTicket = 402;
  if (times < 1 || times > kMostAtOnce) return visit.Refuse(), std::nullopt;
  if (Stars(stage.Int("id")) == 0) return visit.Refuse(kNotClearedYet), std::nullopt;
  if (!visit.Pay(Times({{ItemType::Action, 0, stamina}, {ItemType::Prop, kTicket, 1}}, times))) {
    return {};
  }
  BegunToday() = 1;
  ProtocolBuf::Rescommonraid_Pb answer;
  for (int i = 0; i < times; ++i) WriteItems(drops, *answer.add_raidlist()->mutable_raiditem());
  visit.Give(Times(drops, times));
  return answer;
}

std::optional<ProtocolBuf::Reschapterreward_Pb> Ledger::OpenBox(const Row& chapter, int stars,
                                                                int box) {
  int& last = LastBox(chapter.Int("id"));
  if (box <= last) return visit.Refuse(HadAlready), std::nullopt;
  const auto boxes = TextParts::Entries(chapter.Text("reward"));
  // Takes the first box above the last claimed one. With boxes at 10, 20 and 30 and 10 claimed,
  // only 20 can be opened, even by a player with 30 stars.
  const auto next =
      std::ranges::find_if(boxes, [&](const TextParts& one) { return one.Int(0) > last; });
  if (next == boxes.end() || next->Int(0) != box || stars < box) {
    return visit.Refuse(NotEarnedYet), std::nullopt;
  }
  last = box;
  const Items items = ParsePackedItems(next->Text(1), ';', ',');
  ProtocolBuf::Reschapterreward_Pb answer;
  WriteItems(items, *answer.mutable_critem());
  visit.Give(items);
  return answer;
}

void Ledger::MailBoxesLeft(const Row& chapter, const std::vector<Row>& stages) {
  int boxes = 0, gold = 0;
  const int stars = StarsOf(stages);
  bool hasStars = true;
  for (const TextParts& box : TextParts::Entries(chapter.Text("reward"))) {
    if (box.Int(0) <= LastBox(chapter.Int("id"))) continue;
    ++boxes;
    // Turns false as soon as one unclaimed box is out of reach, and the mail then adds the words
    // about missing stars.
    hasStars = hasStars && stars >= box.Int(0);
    for (const ItemData& item : ParsePackedItems(box.Text(1), ';', ','))
      gold += item.type == ItemType::Gold ? item.num : 0;
  }
  if (boxes == 0) return;
  const std::string name = chapter.Text("name");
  SendMail(
      visit, name + "的星级宝箱",
      engine::Format("{0}已经通关。这一章还有{1}个星级宝箱没有打开，共藏有{2}元宝。回到这一章，"
                     "{3}点开地图上的宝箱即可领取。",
                     name, boxes, gold, hasStars ? "" : "凑足星数，"));
}

}  // namespace game::world
