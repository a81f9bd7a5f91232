#include <cmath>

#include "app/text/TextParts.h"
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/make/Roads.h"
#include "world/make/Waves.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using engine::Format;

constexpr int kNormalPart = 1, kBiographies = 2;
constexpr int kStageStamina = 5, kGateFightsADay = 10, kStarsOfStage = 3;
constexpr int kBiographyStamina = 10, kBiographyFightsADay = 3;
constexpr int kFirstClearGold = 50, kGoldOfStarBoxes[] = {50, 100, 150};
constexpr int kCardsInLineUp = 5;

struct ListedChapter {
  ListLine line;
  std::vector<ListLine> stages;
  int Id() const { return line.Int(1); }
};
struct ListedPart {
  ListLine line;
  std::vector<ListedChapter> chapters;
  int Type() const { return line.Int(3); }
};

std::vector<ListedPart> ReadParts(const std::vector<ListLine>& lines) {
  std::vector<ListedPart> parts;
  for (const ListLine& line : lines) {
    const std::string& kind = line.Word(0);
    if (kind == "part") {
      parts.push_back({line, {}});
    } else if (kind == "chapter" && !parts.empty()) {
      parts.back().chapters.push_back({line, {}});
    } else if (!parts.empty() && !parts.back().chapters.empty()) {
      parts.back().chapters.back().stages.push_back(line);
    } else {
      line.Fail("a stage belongs to a chapter, and a chapter to a part");
    }
  }
  return parts;
}

/// All experience up to a level, which may lie between two.
int ExperienceUpTo(double level, int (*needed)(int)) {
  int total = 0;
  for (int whole = 2; whole <= int(level); ++whole) total += needed(whole);
  return total + int(std::ceil((level - int(level)) * needed(int(level) + 1)));
}

/// Returns a handful of cards that give at least so much experience.
std::string ExperienceCards(int experience) {
  int quality = 3;
  while (quality < 7 && experience > 4 * ExperienceOfCard(quality)) quality += 2;
  const int count =
      std::max(1, (experience + ExperienceOfCard(quality) - 1) / ExperienceOfCard(quality));
  return Format("10:{0}:{1}", CardId(kExperienceGeneral, quality), count);
}

/// A first clear brings the line-up from one level to the next, and the player a part of the way.
void WriteRewards(double from, double to, bool isGate, const std::string& gifts, MadeRow& row) {
  const auto gained = [&](int (*needed)(int)) {
    return ExperienceUpTo(to, needed) - ExperienceUpTo(from, needed);
  };
  const int level = int(from), experience = gained(PlayerExperience);
  std::string always = Format("1:0:{0}|12:{1}:{2}", StagePay(level), kManual, 1 + level / 20);
  std::string first = Format("2:0:{0}|{1}", kFirstClearGold,
                             ExperienceCards(kCardsInLineUp * gained(CardExperience)));
  if (experience > 0) {
    const int repeat = std::min(RepeatExperience(level), experience);
    always = Format("3:0:{0}|", repeat) + always;
    const FirstClear& pay = *std::ranges::lower_bound(kFirstClears, to, {}, &FirstClear::upToLevel);
    const int share = isGate ? pay.ofGate : pay.ofStage;
    first += Format("|3:0:{0}", std::max(experience * share / 100 - repeat, 0));
  }
  if (isGate) {
    const int stones = AdvanceStones(QualityFor(level));
    always += Format("|27:{0}:{1}", kAdvanceStone, stones);
    first += Format("|27:{0}:{1}", kAdvanceStone, (kCardsInLineUp - 1) * stones);
  }
  if (gifts != "-") first += "|" + gifts;
  row("reward_show", always)("first_reward_show", first);
}

/// A biography pays souls, a few times a day.
void WriteBiography(int level, MadeRow& row) {
  row("need_action", kBiographyStamina)("max_num", kBiographyFightsADay);
  row("reward_show", Format("20:0:{0}|1:0:{1}", level, StagePay(level)));
  row("first_reward_show", Format("2:0:{0}|20:0:{1}", kFirstClearGold, 5 * level));
}

/// A gate stands on the board of first clears for each country that comes by it.
void MakeFirstClear(const ListedPart& part, int stage, int leader, int level, MadeTables& tables) {
  constexpr int kPartBeforeCountries = 1, kCountries = 3;
  const int ownCountry = part.line.Int(1) - kPartBeforeCountries;
  for (int country = 1; country <= kCountries; ++country) {
    if (ownCountry >= 1 && ownCountry <= kCountries && country != ownCountry) continue;
    MadeRow& row = tables.Row("DB/stage_frist_reward");
    row("s_id", stage)("country", country)("pic", leader);
    row("user_reward", Format("2:0:{0}|8:402:10", 20 * level));
    row("all_reward", Format("2:0:20|1:0:{0}", 2 * StagePay(level)));
  }
}

void MakeStage(const ListedPart& part, const ListedChapter& chapter, int index, int next,
               const Talks& talks, MadeTables& tables, Foes& foes) {
  const int id = chapter.Id() * 100 + index + 1, block = part.line.Int(4);
  const ListLine& line = chapter.stages[index];
  const int count = int(chapter.stages.size()), from = chapter.line.Int(3),
            to = chapter.line.Int(4);
  const auto levelAt = [&](int stage) { return from + double((to - from) * stage) / count; };
  const int level = int(levelAt(index));
  const std::vector<int> players = ParseInts(chapter.line.Option("players", ""));
  const int playerLevel =
      players.empty() ? level : players.at(0) + (players.at(1) - players.at(0)) * index / count;
  const Hardness hardness = Hardness::Named(line.Word(0));
  const Waves waves =
      MakeWaves(foes, block, level, hardness, ParseInts(chapter.line.Word(5)), index, line.Int(2));
  MadeRow& row = tables.Row(Format("DB/stage_{0}", chapter.Id()));
  row("id", id)("name", line.Word(1))("desc", line.Word(5));
  row("chapter", chapter.Id())("next_stage", next)("lv", playerLevel)("bg_id", line.Int(3));
  row("pre_talk", int(talks.before.contains(id)))("aft_talk", int(talks.after.contains(id)));
  row("npc", waves.all)("show_npc", waves.shown)("help_npc", 0)("war_need", 0);
  row("need_action", kStageStamina)("max_num", hardness.isGate ? kGateFightsADay : 0)(
      "show_type", hardness.isGate ? 1 : 2);
  row("bg_pos", PlaceOnRoad(chapter.line, index, count));
  WriteRewards(levelAt(index), levelAt(index + 1), hardness.isGate, line.Word(4), row);
  if (part.Type() == kBiographies) WriteBiography(level, row);
  row.Override(line);
  if (part.Type() == kNormalPart && hardness.isGate)
    MakeFirstClear(part, id, line.Int(2), level, tables);
}

/// A box for each third of the stars. Together they hold the coins for half a line-up's advance.
/// A stage that is fought only once brings no stars.
std::string StarBoxes(const ListedChapter& chapter) {
  const auto bringsStars = [](const ListLine& stage) {
    return std::ranges::count(stage.words, "show_type=3") == 0;
  };
  const int allStars = int(std::ranges::count_if(chapter.stages, bringsStars)) * kStarsOfStage;
  std::string boxes;
  for (int box = 1; box <= std::ssize(kGoldOfStarBoxes); ++box) {
    const int stars = allStars * box / int(std::ssize(kGoldOfStarBoxes));
    boxes +=
        Format("{0}{1}:2,0,{2};1,0,{3};8,402,{4}", box > 1 ? "|" : "", stars,
               kGoldOfStarBoxes[box - 1], AdvancePrice(chapter.line.Int(4)) * box / 2, 2 * box);
  }
  return boxes;
}

void MakePart(const ListedPart& part, const Talks& talks, MadeTables& tables, Foes& foes) {
  const int id = part.line.Int(1), type = part.Type();
  MadeRow& partRow = tables.Row("DB/part");
  partRow("id", id)("name", part.line.Word(2))("desc", part.line.Word(5))("pic", id)("type", type);
  partRow("start_chapter", part.chapters.at(0).Id())("next_part", 0)("show", id)
      .Override(part.line);
  for (size_t i = 0; i < part.chapters.size(); ++i) {
    const ListedChapter& chapter = part.chapters[i];
    const int next =
        type == kNormalPart && i + 1 < part.chapters.size() ? part.chapters[i + 1].Id() : 0;
    MadeRow& row = tables.Row("DB/chapter");
    row("id", chapter.Id())("name", chapter.line.Word(2))("desc", chapter.line.Word(6));
    row("pic", Format("bg_{0}", chapter.Id()))("type", type)("part", id)("show", chapter.Id());
    row("start_stage", chapter.Id() * 100 + 1)("next_chapter", next)("reward", StarBoxes(chapter));
    row("open_day", "1|2|3|4|5|6|7")("war_num", 0).Override(chapter.line);
    for (int index = 0; index < std::ssize(chapter.stages); ++index) {
      const bool isLast = index + 1 == std::ssize(chapter.stages);
      const int nextStage = !isLast ? chapter.Id() * 100 + index + 2 : next ? next * 100 + 1 : 0;
      MakeStage(part, chapter, index, nextStage, talks, tables, foes);
    }
  }
}

}  // namespace

void MakeStages(MadeTables& tables, Foes& foes, const Talks& talks) {
  for (const ListedPart& part : ReadParts(tables.List("stages")))
    MakePart(part, talks, tables, foes);
}

}  // namespace game::world
