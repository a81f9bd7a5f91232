// Feeding, advance, rebirth and star-up, and what they add to a card.
#include "engine/text/Numbers.h"
#include "net/messages/Equipment.pb.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/handlers/home/Home.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"
#include "world/rules/cards/Wardrobe.h"
#include "world/rules/cards/Worn.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kLevelIsFull{2004}, kCannotAdvance{2005}, kNotReadyToAdvance{2006};
constexpr Report kStarsAreFull{2007};
constexpr int kSkillLevelOfVeteran = 10;

// --- What a card is like

void TellDetails(const Reqgetgeneral_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  const Growth growth = GrowthOf(visit, *card);
  const Generalinfo_Pb record = StrengthOf(visit, *card).record;
  Resgetgeneral_Pb details;
  CopyShared(*card, details);
  details.set_uid(visit.role.uid);
  details.set_g_id(GeneralOf(card->c_id()));
  details.set_skill_lv(record.skill_lv());
  details.set_stone_skill(record.stone_skill());
  details.set_star_exp(growth.starExp);
  // Sets a numbered field by its name, since the message has one field per slot. The name is
  // looked up at run time, so renaming such a field in the message still compiles but breaks here.
  const auto set = [&details](const std::string& name, int value) {
    details.GetReflection()->SetInt32(&details, details.GetDescriptor()->FindFieldByName(name),
                                      value);
  };
  for (int slot = 0; slot < kOwnSlots; ++slot) {
    // Slots count from 0, the message's fields from 1: slot 0 fills e_1 and e_lv_1.
    const Growth::Piece piece = growth.equipment[size_t(slot)];
    set("e_" + std::to_string(slot + 1), PieceId(slot, piece.quality));
    set("e_lv_" + std::to_string(slot + 1), piece.lv);
  }
  details.set_stone_add(0);
  details.set_new_e_suit(SuitsOf(*card, visit));
  details.set_is_banner(IsBannerCard(card->id(), visit));
  details.set_part("");
  visit.Answer(Msg::Resgetgeneral_Pb, details);
}

void TellAttributes(const Reqgetgeneralinfo_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  Resgetgeneralinfo_Pb reply;
  *reply.mutable_generalinfo_pb() = StrengthOf(visit, *card).record;
  visit.Answer(Msg::Resgetgeneralinfo_Pb, reply);
}

std::optional<Row> StarRow(int star, const Visit& visit) {
  return visit.realm.rows.Find("DB/general_star_lv", star, "lv");
}

// Takes shares of what the record holds at the time of the call, so anything added to it earlier
// is raised as well.
void AddStars(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  constexpr double kParts = 10000;
  const auto stars = StarRow(card.star(), visit);
  if (!stars) return;
  // The columns count in parts of 10000: a maximum life of 20000 with 500 parts gains 1000.
  // Fractions are cut off.
  const int life = int(record.max_red() * (stars->Int("count_red_add") / kParts));
  const int attack = int(record.atk() * (stars->Int("count_atk_add") / kParts));
  record.set_max_red(record.max_red() + life);
  record.set_atk(record.atk() + attack);
  // Only the gain is scored, since the rest of the life and attack is not this function's doing.
  power.score += PowerOf(life, attack);
  power.priority += stars->Int("count_priority_add");
}

void AddGrowth(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  Rows& rows = visit.realm.rows;
  const Growth growth = GrowthOf(visit, card);
  for (int slot = 0; slot < kOwnSlots; ++slot) {
    const Growth::Piece piece = growth.equipment[size_t(slot)];
    // Quality 1 at level 1 sums to 2 and is the first level meant below; quality 1 at level 2
    // already counts.
    const auto level = piece.quality + piece.lv > 2 ? EnhanceRow(rows, slot, piece) : std::nullopt;
    if (!level) continue;  // the very first level gives nothing
    AddAttributes(record, level->Text("add"));
    power.score += level->Int("all_score");
  }
  const auto skills = SkillsOf(rows, card.c_id(), growth);
  for (const OwnSkill& skill : skills) {
    const auto level = SkillLevelRow(rows, skill.lv, RebirthOf(card.c_id()));
    // Level 1 adds nothing, and at 30 per level a skill of level 4 adds 90.
    if (level) power.score += level->Int("add_score") * (skill.lv - 1);  // all levels add alike
  }
  record.set_skill_lv(SkillText(skills));
  record.set_shape(WornSkin(GeneralOf(card.c_id()), visit));
}

// --- Feeding

int LevelColumn(const char* column, int level, const Gbagitem& card, const Visit& visit) {
  // The table is keyed by level and rebirth together, so the same level can cost differently after
  // a rebirth. A missing row reads as 0, which Feed takes for the end of the table.
  const auto row = visit.realm.rows.FindWhere("DB/general_card_lv",
                                              {{"lv", level}, {"rebirth", RebirthOf(card.c_id())}});
  return row ? row->Int(column) : 0;
}

int ExperienceOf(const Gbagitem& food, const Visit& visit) {
  const float kept = engine::ToFloat(visit.realm.rows.SettingText("g_card_retain_exp"));
  // The food passes on a share of the experience listed for its level, plus what its card is worth
  // by itself. With a share of 0.8, 1000 for the level and 50 for the card this makes 850, before
  // the city's bonus.
  const float bare = kept * float(LevelColumn("exp", food.lv(), food, visit)) +
                     RowOfCard(food, visit).Float("exp");
  // Halves go to the even neighbour, so 850.5 becomes 850 and 851.5 becomes 852.
  return CardExpWithCityBonus(engine::RoundHalfEven(bare), visit);
}

int PriceOfFeeding(int experience, const Visit& visit) {
  const auto discount = float(VipRight("card_merge_coin_use", visit));
  // One coin per point of experience, less the VIP discount in percent: 1000 points at 10 percent
  // cost 900 coins.
  return engine::ToInt32(float(experience) - float(experience) * discount * 0.01f);
}

/// A card rises as far as its player's level, whatever its quality; there its bar fills up.
void Feed(const Reqaddgeneralexp_Pb& asked, Visit& visit) {
  const auto food = UseUpCards(asked.use_ids(), visit);
  auto card = food.empty() ? std::nullopt : OwnCard(asked.id(), visit);
  if (!card) return;
  // Reads the card's level at each call, so in the loop below it always gives the need of the next
  // level.
  const auto need = [&] { return LevelColumn("need_exp", card->lv() + 1, *card, visit); };
  // At the player's level a card may still be fed until its bar is full.
  if (card->lv() >= visit.Level() && card->exp() >= need()) return visit.Refuse(kLevelIsFull);
  int gain = 0;
  for (const Gbagitem& one : food) gain += ExperienceOf(one, visit);
  if (!visit.Pay({{ItemType::Coin, 0, PriceOfFeeding(gain, visit)}})) return;

  const int levelBefore = card->lv();
  int exp = card->exp() + gain;
  // From level 10 with 50, a gain of 300 and needs of 100 and 200 lead to level 12 with 50 left.
  // The test for a need above 0 stops the loop at the end of the table, where levels would
  // otherwise cost nothing.
  while (card->lv() < visit.Level() && need() > 0 && exp >= need()) {
    exp -= need();
    card->set_lv(card->lv() + 1);
  }
  // What exceeds the full bar is lost: with 500 left and a need of 300 the card keeps 300.
  card->set_exp(std::min(exp, need()));
  visit.ChangeCard(*card);

  Resaddgeneralexp_Pb reply;
  reply.set_add_lv(card->lv() - levelBefore);
  reply.set_exp(card->exp());
  visit.Answer(Msg::Resaddgeneralexp_Pb, reply);
  CountDeed(Deed::FeedGeneral, visit);
}

// --- Advance and rebirth

bool IsEquippedFor(int quality, const Growth& growth) {
  return std::ranges::all_of(growth.equipment, [=](const Growth::Piece& piece) {
    // Pairs compare the quality first and the level only if that is equal. For quality 4 a piece
    // of quality 5 passes at any level, while one of quality 4 must have all its levels.
    return std::pair(piece.quality, piece.lv) >= std::pair(quality, kLevelsOfPiece);
  });
}

bool HasSkillsForRebirth(const Gbagitem& card, const Growth& growth, Rows& rows) {
  const auto& settings = rows.All("ClientDB/config");
  const auto setting =
      std::ranges::find(settings, "Rbneedskilllv", [](const Row& row) { return row.Text("name"); });
  // Without the setting the needed level is 0 and every skill passes.
  const int needed = setting == settings.end() ? 0 : setting->Int("value");
  return std::ranges::all_of(SkillsOf(rows, card.c_id(), growth),
                             [=](const OwnSkill& skill) { return skill.lv >= needed; });
}

void Advance(const Reqonlyidint_Pb& asked, Visit& visit) {
  Rows& rows = visit.realm.rows;
  auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  const Row row = RowOfCard(*card, visit);
  const int next = row.Int("up_q_id");
  // A card whose next id has no row is at the end of its line.
  if (!rows.Card(next)) return visit.Refuse(kCannotAdvance);
  const Growth growth = GrowthOf(visit, *card);
  // The step is a rebirth if the next card id has a higher rebirth than the present one. This
  // decides both the extra demand on skills and whether growth starts over.
  const bool isRebirth = RebirthOf(next) > RebirthOf(card->c_id());
  if (card->lv() < row.Int("max_lv") || !IsEquippedFor(row.Int("quality"), growth) ||
      (isRebirth && !HasSkillsForRebirth(*card, growth, rows))) {
    return visit.Refuse(kNotReadyToAdvance);
  }
  if (!visit.Pay(row.ItemsIn("up_q_need"))) return;

  card->set_c_id(next);
  // A plain advance changes only the card id; level, experience, equipment and skills stay. A
  // rebirth replaces the growth with the first one of the new card, but keeps the star experience.
  if (isRebirth) {
    Growth reborn = FirstGrowth(rows, next);
    reborn.starExp = growth.starExp;
    SetGrowth(visit, card->id(), reborn);
    // A reborn card starts at the level its rebirth's row names, not necessarily at 1. value()
    // throws if that row is missing.
    card->set_lv(rows.Find("DB/general_card_rebirth", RebirthOf(next), "num").value().Int("lv"));
    card->set_exp(0);
  }
  visit.ChangeCard(*card);
  visit.Answer(Msg::Resaddgeneralqua_Pb, Granted());
}

// --- Star-up

void StarUp(const Reqaddgeneralexp_Pb& asked, Visit& visit) {
  const auto used = UseUpCards(asked.use_ids(), visit);
  auto card = used.empty() ? std::nullopt : OwnCard(asked.id(), visit);
  if (!card) return;
  const int most = RowOfCard(*card, visit).Int("max_star"), starsBefore = card->star();
  if (starsBefore >= most) return visit.Refuse(kStarsAreFull);

  Growth growth = GrowthOf(visit, *card);
  const int universal = visit.realm.rows.Setting("universal_general_id");
  for (const Gbagitem& one : used) {
    const int general = GeneralOf(one.c_id());
    // Only cards of the same general or of the universal one may be used, whatever their quality.
    if (general != GeneralOf(card->c_id()) && general != universal) {
      return visit.Refuse(kWrongKindOfCard);
    }
    const auto stars = StarRow(one.star(), visit);
    // A used card brings its own star experience plus that of the stars it has: 100 for the card
    // and 250 for its stars make 350.
    growth.starExp += RowOfCard(one, visit).Int("star_exp") + (stars ? stars->Int("count_exp") : 0);
  }
  // With 700 points and needs of 200 and 300 the card gains two stars and keeps 200. A missing row
  // ends the rise like too little experience does.
  while (card->star() < most) {
    const auto next = StarRow(card->star() + 1, visit);
    if (!next || growth.starExp < next->Int("need_exp")) break;
    growth.starExp -= next->Int("need_exp");
    card->set_star(card->star() + 1);
  }
  // At the last star no further one can be earned, so the remainder is dropped.
  if (card->star() == most) growth.starExp = 0;
  SetGrowth(visit, card->id(), growth);
  visit.ChangeCard(*card);

  Resaddgeneralexp_Pb reply;
  reply.set_add_lv(card->star() - starsBefore);
  reply.set_exp(growth.starExp);
  visit.Answer(Msg::resaddgeneralstarexp, reply);
}

// --- The start

/// The veteran has kept the equipment and skills of his grown cards up to their quality.
void TrainVeteransCards(Visit& visit) {
  if (!visit.role.IsVeteran()) return;
  // The list is a copy, so changing cards in the loop does not disturb the iteration.
  const auto cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  for (Gbagitem card : cards) {
    // A card still at level 1 has not been grown and keeps its first equipment and skills.
    if (card.lv() == 1) continue;
    const int quality = QualityOf(card.c_id());
    Growth growth = GrowthOf(visit, card);
    growth.equipment.fill({quality, kLevelsOfPiece});
    // One level is stored per skill, so the number of skills is asked first and each is then set
    // to the veteran's level.
    growth.skillLevels.assign(SkillsOf(visit.realm.rows, card.c_id(), growth).size(),
                              kSkillLevelOfVeteran);
    SetGrowth(visit, card.id(), growth);
    // Whole division: quality 7 gives 2 stars, and a quality below 3 gives none.
    card.set_star(quality / 3);
    visit.ChangeCard(card);
  }
}

}  // namespace

void AddCardGrowth(Handlers& handlers) {
  handlers.On(Msg::Reqgetgeneral_Pb, TellDetails);
  handlers.On(Msg::Reqgetgeneralinfo_Pb, TellAttributes);
  handlers.On(Msg::Reqaddgeneralexp_Pb, Feed);
  handlers.On(Msg::Reqaddgeneralqua_Pb, Advance);
  // Shares its request and reply types with Feed; here the reply's add_lv counts stars and its exp
  // is star experience.
  handlers.On(Msg::reqaddgeneralstarexp, StarUp);
  // The order in which these two bonuses run matters: AddStars takes a share of the record's
  // values, while AddGrowth adds to the record outright.
  handlers.AddBonus(AddStars);
  handlers.AddBonus(AddGrowth);
  handlers.OnStart(TrainVeteransCards);
}

}  // namespace game::world
