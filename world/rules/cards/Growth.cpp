/*
 * Saves what a card has gained outside its record in three notes per record id: equipment, skill
 * levels and star experience. GrowthOf reads them, or falls back on FirstGrowth, and SetGrowth
 * replaces them as a whole. Skill levels are saved by position alone, so FirstGrowth and SkillsOf
 * both take the order from SkillConditions. The last functions turn pieces and levels into table
 * rows.
 */
#include "world/rules/cards/Growth.h"

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "world/rules/Claims.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using engine::Format;

std::string GrowthNote(const char* what, int record) {
  return Format("cards/{0}/{1}", what, record);
}

// Rebirth is read off the quality alone, so a card whose quality crosses kFirstRebornQuality also
// changes its set of skills.
int RebirthAt(int quality) { return quality >= kFirstRebornQuality ? 1 : 0; }

/// The general's entries "rebirth:quality:skill" of the card's rebirth.
std::vector<TextParts> SkillConditions(Rows& rows, int card) {
  const auto general = rows.Find("DB/general_list", GeneralOf(card));
  auto conditions = TextParts::Entries(general ? general->Text("skill") : "");
  // Filtering keeps the table's order, on which the saved skill levels rely. An unknown general
  // simply has no skills.
  std::erase_if(conditions,
                [=](const TextParts& skill) { return skill.Int(0) != RebirthOf(card); });
  return conditions;
}

}  // namespace

int RebirthOf(int card) { return RebirthAt(QualityOf(card)); }

Growth FirstGrowth(Rows& rows, int card) {
  Growth first;
  // A card not yet reborn starts with the defaults: pieces of quality 1 and level 1, and no skill
  // levels, which read as 1.
  if (RebirthOf(card) == 0) return first;
  if (const auto step = rows.Find("DB/general_card_rebirth", RebirthOf(card), "num")) {
    first.equipment.fill({.quality = step->Int("e_qua")});
    // Skills that the card's quality does not open yet get a level too, so the positions still fit
    // when it rises.
    first.skillLevels.assign(SkillConditions(rows, card).size(), step->Int("s_lv"));
  }
  return first;
}

Growth GrowthOf(const Visit& visit, const ProtocolBuf::Gbagitem& card) {
  const Notes& notes = visit.role.notes;
  const auto pieces = TextParts::Entries(notes.Text(GrowthNote("equipment", card.id())));
  // Any other number of pieces means that no full growth is saved; the notes for skills and star
  // experience are then ignored as well.
  if (pieces.size() != kOwnSlots) return FirstGrowth(visit.realm.rows, card.c_id());
  Growth growth;
  std::ranges::transform(pieces, growth.equipment.begin(), [](const TextParts& piece) {
    return Growth::Piece{piece.Int(0), piece.Int(1)};
  });
  growth.skillLevels = ParseInts(notes.Text(GrowthNote("skills", card.id())));
  growth.starExp = notes.Number(GrowthNote("starExp", card.id()));
  return growth;
}

// Star experience is left out, so cards that differ only in it give the same text. A card without
// notes gives "/".
std::string GrowthText(const Visit& visit, int record) {
  const Notes& notes = visit.role.notes;
  return notes.Text(GrowthNote("equipment", record)) + "/" +
         notes.Text(GrowthNote("skills", record));
}

void SetGrowth(Visit& visit, int record, const Growth& growth) {
  // Append adds to what a note holds. Were the old notes kept, new pieces would pile up behind
  // them and GrowthOf would no longer find kOwnSlots of them.
  ForgetGrowth(visit, record);
  Notes& notes = visit.role.notes;
  for (const auto& [quality, lv] : growth.equipment) {
    // A piece of quality 3 at level 5 is written as "3:5", the order in which GrowthOf reads it.
    Append(notes.Text(GrowthNote("equipment", record)), Format("{0}:{1}", quality, lv));
  }
  for (const int level : growth.skillLevels) {
    Append(notes.Text(GrowthNote("skills", record)), std::to_string(level));
  }
  notes.Number(GrowthNote("starExp", record)) = growth.starExp;
}

void ForgetGrowth(Visit& visit, int record) {
  Notes& notes = visit.role.notes;
  notes.texts.erase(GrowthNote("equipment", record));
  notes.texts.erase(GrowthNote("skills", record));
  notes.numbers.erase(GrowthNote("starExp", record));
}

std::vector<OwnSkill> SkillsOf(Rows& rows, int card, const Growth& growth) {
  std::vector<OwnSkill> skills;
  const auto conditions = SkillConditions(rows, card);
  for (size_t i = 0; i < conditions.size(); ++i) {
    // Skipped skills still use up their index. If the entries need qualities 3, 5 and 4, a card of
    // quality 4 gets the first and third, with the levels at 0 and 2.
    if (conditions[i].Int(1) > QualityOf(card)) continue;
    skills.push_back({conditions[i].Int(2), growth.SkillLevel(i)});
  }
  return skills;
}

std::string SkillText(const std::vector<OwnSkill>& skills) {
  std::string text;
  for (const auto& [id, lv] : skills) Append(text, Format("{0}:{1}", id, lv));
  return text;
}

std::optional<Row> PieceRow(Rows& rows, int slot, Growth::Piece piece) {
  return rows.Find("DB/equipment_list", PieceId(slot, piece.quality));
}

// Each quality has its own table: a piece of quality 3 at level 5 is looked up in
// "DB/equipment_enhanced_3". Without a row for that level the result is empty.
std::optional<Row> EnhanceRow(Rows& rows, int slot, Growth::Piece piece) {
  return rows.FindWhere(Format("DB/equipment_enhanced_{0}", piece.quality),
                        {{"e_id", PieceId(slot, piece.quality)}, {"lv", piece.lv}});
}

std::optional<Row> SkillLevelRow(Rows& rows, int level, int rebirth) {
  return rows.FindWhere("DB/skill_lv", {{"lv", level}, {"rebirth", rebirth}});
}

}  // namespace game::world
