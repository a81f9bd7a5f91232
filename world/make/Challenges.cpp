/*
 * Makes the elite stages and the tower from the lists "elite" and "tower". An elite part is a
 * heading line followed by six stage lines: MakeElitePart writes the part, its single chapter and
 * the rewards by rank, and MakeEliteStage a stage with its waves. The two work out the chapter's
 * number separately and have to agree on it. MakeTower turns each line into a floor whose guards
 * grow from below par to far above it. Both take their foes from the same block, so they share its
 * thousand numbers.
 */
#include "app/text/TextParts.h"
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/make/Roads.h"
#include "world/make/Waves.h"
#include "world/rules/cards/Par.h"

// The campaign's harder tiers and its tower.
namespace game::world {
namespace {

using engine::Format;

constexpr int kCampaignBlock = 21;
constexpr int kEliteStamina = 10, kStagesOfElitePart = 6;

void MakeEliteStage(const ListLine& part, const ListLine& line, int index, MadeTables& tables,
                    Foes& foes) {
  constexpr double kExperience[] = {1, 3.5};  // times that of a repeat in the campaign
  // Part 3 has the chapter 301 and the stages 30101 to 30106. The mode must be 1 or 2, as it picks
  // a place in kExperience.
  const int chapter = part.Int(1) * 100 + 1, id = chapter * 100 + index + 1, mode = part.Int(3);
  // Spreads the levels evenly from the first stage to the last: from 40 to 55, index 2 gets 40 +
  // 15 * 2 / 5 = 46, and index 5 exactly 55.
  const int level = part.Int(5) + (part.Int(6) - part.Int(5)) * index / (kStagesOfElitePart - 1);
  const Waves waves = MakeWaves(foes, kCampaignBlock, level, Hardness::Named(line.Word(0)),
                                ParseInts(part.Word(7)), index, line.Int(2));
  const int stones = AdvanceStones(QualityFor(level));
  MadeRow& row = tables.Row("DB/elite_stage");
  row("id", id)("name", line.Word(1))("desc", line.Word(4))("bg_id", line.Int(3))("chapter",
                                                                                  chapter);
  row("next_stage", index + 1 < kStagesOfElitePart ? id + 1 : 0)("lv", level);
  row("npc", waves.all)("show_npc", waves.shown)("need_action", kEliteStamina);
  // A repeat brings half the stones, rounded up, times the mode: 7 stones become 4 in mode 1 and 8
  // in mode 2. The first clear below pays the full 7 in either mode.
  row("reward_show",
      Format("3:0:{0}|1:0:{1}|27:{2}:{3}", int(kExperience[mode - 1] * RepeatExperience(level)),
             StagePay(level), kAdvanceStone, (stones + 1) / 2 * mode));
  row("first_reward_show", Format("2:0:{0}|27:{1}:{2}", 50 * mode, kAdvanceStone, stones));
  row("bg_pos", PlaceOnRoad(part, index, kStagesOfElitePart));
}

void MakeElitePart(const ListLine& line, MadeTables& tables) {
  const int id = line.Int(1), mode = line.Int(3), chapter = id * 100 + 1;
  MadeRow& part = tables.Row("DB/elite_part");
  part("id", id)("name", line.Word(2))("desc", line.Word(9))("pic", Format("elite_{0}", id));
  part("country", line.Int(4))("start_chapter", chapter)("type", mode)("show", id);
  // The second condition is left out when its word is "-".
  part("start_need",
       Format("1:{0}", line.Int(5)) + (line.Word(8) == "-" ? "" : "|2:" + line.Word(8)));

  // Boxes stand at 6, 12 and 18, three for each of the six stages. In mode 1 the first reads
  // "6:2,0,50;27,701,5"; commas and semicolons part the items, since colon and bar already part
  // the boxes.
  std::string boxes;
  for (int box = 1; box <= 3; ++box) {
    boxes += Format("{0}{1}:2,0,{2};27,{3},{4}", box > 1 ? "|" : "", kStagesOfElitePart * box,
                    50 * box, kAdvanceStone, 5 * box * mode);
  }
  MadeRow& row = tables.Row("DB/elite_chapter");
  row("id", chapter)("name", line.Word(2))("desc", line.Word(9))("pic", Format("elite_{0}", id))(
      "part", id);
  row("next_chapter", 0)("start_stage", chapter * 100 + 1)("reward", boxes);

  constexpr struct {
    int start, end, gold;
  } kBands[] = {{1, 1, 30}, {2, 2, 25}, {3, 3, 20}, {4, 10, 15}, {11, 20, 10}, {21, 61, 5}};
  for (const auto& [start, end, gold] : kBands) {
    MadeRow& band = tables.Row("DB/elite_rank_reward");
    // The row is numbered by where its band starts, 304 for ranks 4 to 10 of part 3, so no two
    // bands may start at the same rank.
    band("id", id * 100 + start)("part_id", id)("start", start)("end", end)("type", mode);
    band("reward", Format("2:0:{0}|1:0:{1}", gold * mode, 200 * gold * mode));
  }
}

}  // namespace

void MakeEliteStages(MadeTables& tables, Foes& foes) {
  const std::vector<ListLine> lines = tables.List("elite");
  // Moves on by seven lines, the heading and its stages. A stage too many puts a wrong line where
  // the next heading belongs, and a last part that is too short makes at() throw below.
  for (size_t at = 0; at < lines.size(); at += 1 + kStagesOfElitePart) {
    if (lines[at].Word(0) != "part") lines[at].Fail("a part has six stages");
    MakeElitePart(lines[at], tables);
    for (int i = 0; i < kStagesOfElitePart; ++i)
      MakeEliteStage(lines[at], lines.at(at + 1 + i), i, tables, foes);
  }
}

void MakeTower(MadeTables& tables, Foes& foes) {
  constexpr int kFirstLevel = 35, kLastLevel = kHighestCardLevel;
  constexpr double kLife = 0.8, kFirstAttack = 0.85, kAttackAFloor = 0.015;  // times par
  constexpr double kEnoughToWin = 1.16;  // four fights in five, times the power to match
  constexpr double kSteeper = 0.0004;    // with the third power of the floor
  constexpr std::string_view kLights[] = {"dusk", "morning", "moon", "snow",
                                          "fire"};  // of places 1 to 5
  const std::vector<ListLine> lines = tables.List("tower");
  int floor = 0;
  for (const ListLine& line : lines) {
    // Grows slowly at first, then fast: 1.4 when ten floors lie below, but 4.2 with twenty.
    const double steep = 1 + kSteeper * floor * floor * floor;
    const double life = kLife * steep, attack = (kFirstAttack + kAttackAFloor * floor) * steep;
    // Here the floor is counted up: the lines above use the number of floors below, from 0, and
    // the rows further down the floor's own number, from 1. Moving a line across this one shifts
    // its values. The list needs at least two lines, as the division is by their number less one;
    // with 35 lines, the eleventh floor has level 60.
    const int level = kFirstLevel + (kLastLevel - kFirstLevel) * floor++ / (int(lines.size()) - 1);
    std::vector<int> guards;
    for (const int general : ParseInts(line.Word(3))) {
      guards.push_back(foes.Numbered(kCampaignBlock, {general, level, life, attack}));
    }
    MadeRow& row = tables.Row("DB/eight_battle_formation_info");
    row("id", floor)("level", floor)("next_id", floor + 1)("name", line.Word(0))("desc",
                                                                                 line.Word(4));
    // Places count from 1 and go round after five, so place 6 has the light of place 1.
    row("war_bg_pic", line.Int(1))("bg_pic",
                                   std::string(kLights[(line.Int(1) - 1) % std::size(kLights)]));
    row("buff_skill", line.Int(2))("mem", Joined(guards, ':'))("show_mem", Joined(guards, ':'));
    // The guards' steepness raises par before it is matched; the result is cut to full hundreds,
    // so 12345 shows as 12300.
    row("recommend_score",
        int(PowerToMatch(ParPower(tables, level) * steep) * kEnoughToWin) / 100 * 100);
    row("reward", Format("37:0:{0}|1:0:{1}", 2 + floor / 2, StagePay(level) / 2));
    // Each fourth floor pays 100 instead of 30.
    row("first_reward", Format("2:0:{0}|37:0:{1}", floor % 4 ? 30 : 100, 5 * floor));
  }
}

}  // namespace game::world
