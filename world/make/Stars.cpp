#include "app/text/TextParts.h"
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/rules/cards/Par.h"

// The star board, the star bosses and the guards of the treasure hunt.
namespace game::world {
namespace {

using engine::Format;

constexpr int kStarsBlock = 31, kStarChart = 3101;
constexpr int kStarsOfMansion = 7;

void MakeStarNodes(int mansion, int series, const std::string& name, MadeTables& tables) {
  constexpr const char* kOrdinals[] = {"一", "二", "三", "四", "五", "六", "七"};
  constexpr struct {
    int attribute, value, score;
  } kGains[] = {{1, 12, 1}, {2, 1, 2}, {6, 2, 1}, {7, 2, 1}, {1, 12, 1}, {2, 1, 2}, {1, 24, 2}};
  const int factor = series * series;  // the later ones cost a day each
  for (int i = 0; i < kStarsOfMansion; ++i) {
    const int id = (mansion - 1) * kStarsOfMansion + i + 1;
    const bool isLast = i + 1 == kStarsOfMansion;
    const auto& gain = kGains[i];
    MadeRow& row = tables.Row("DB/star_node");
    row("id", id)("name", name + kOrdinals[i])("pic", "")("mansion_id", mansion);
    row("next_id", isLast ? 0 : id + 1)("need", 20 + 10 * id + id * id / 3);
    row("add_eft", Format("{0}:{1}{2}", gain.attribute, gain.value * factor,
                          isLast ? Format("|2:{0}", factor) : ""));
    row("add_score", (gain.score + (isLast ? 2 : 0)) * factor);
  }
}

void MakeStarSeries(const ListLine& line, int series, int& mansion, MadeTables& tables) {
  tables.Row("DB/star_series")("id", series)("name", line.Word(1))("pic", line.Word(2))(
      "s_m_id", mansion + 1);
  for (const std::string& letter : SplitText(line.Word(3))) {
    const int id = ++mansion;
    const bool bringsPlace = id > 1 && (id % 7 == 1 || id % 7 == 4 || id % 7 == 0);
    const std::string charts = id > 1 ? Format("|8:{0}:{1}", kStarChart, id / 2) : "";
    MadeRow& row = tables.Row("DB/star_mansion");
    row("id", id)("name", letter + "宿")("pic", "")("series_id", series)("next_id", id + 1);
    row("ini_node_id", (id - 1) * kStarsOfMansion + 1);
    row("need_prop", Format("1:0:{0}{1}", StagePay(25 * id), charts));
    row("add_eft", Format("1:{0}", 24 * series))("add_score", 2 * series)("add_priority", series);
    row("add_star_boss_general", int(bringsPlace));
    MakeStarNodes(id, series, letter + "宿", tables);
  }
}

void MakeStarBoss(const ListLine& line, int id, bool isLast, MadeTables& tables, Foes& foes) {
  const Foe boss{.general = line.Int(2), .level = line.Int(3), .size = 150, .isBoss = true};
  MadeRow& row = tables.Row("DB/star_soul_boss");
  row("id", id)("name", line.Word(1))("next_id", isLast ? id : id + 1);
  row("npc_id", foes.Numbered(kStarsBlock, boss))("npc_red", line.Int(4))("num", line.Int(5));
}

void MakeTreasureGuards(const ListLine& line, MadeTables& tables, Foes& foes) {
  constexpr int kFirstLevel = 16, kLastLevel = 70, kLevelsApart = 6;
  const std::vector<int> generals = ParseInts(line.Word(3));
  for (int level = kFirstLevel; level <= kLastLevel; level += kLevelsApart) {
    std::vector<int> team;
    for (const int general : generals) {
      team.push_back(foes.Numbered(kStarsBlock, {general, level, line.Float(5), line.Float(6)}));
    }
    MadeRow& row = tables.Row("DB/treasure_npc");
    row("id", line.Int(1) * 100 + level)("name", line.Word(2))("country", 4)("union", "");
    row("s_id", line.Int(1))("pic", generals.front())("pic_qua", QualityFor(level))("lv", level);
    row("score", 0)("mem", Joined(team))("goddess_id", line.Int(4))("goddess_star", 2)("rand", 1);
  }
}

}  // namespace

void MakeStars(MadeTables& tables, Foes& foes) {
  const std::vector<ListLine> lines = tables.List("stars");
  const auto bosses = std::ranges::count(lines, "boss", [](auto& line) { return line.Word(0); });
  int series = 0, mansion = 0, boss = 0;
  for (const ListLine& line : lines) {
    if (line.Word(0) == "series") {
      MakeStarSeries(line, ++series, mansion, tables);
    } else if (line.Word(0) == "boss") {
      ++boss;
      MakeStarBoss(line, boss, boss == bosses, tables, foes);
    } else if (line.Word(0) == "guards") {
      MakeTreasureGuards(line, tables, foes);
    } else {
      line.Fail("a line begins with series, boss or guards");
    }
  }
}

}  // namespace game::world
