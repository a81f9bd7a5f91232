#include "world/make/Makers.h"

namespace game::world {
namespace {

using engine::Format;

constexpr int kFirstTalkAfter = 1001, kFirstTalkWithoutStage = 1000001;

}  // namespace

Talks MakeTalks(MadeTables& tables) {
  std::map<int, std::string> groups;
  Talks talks;
  const ListLine* head = nullptr;
  int sort = 0;
  const std::vector<ListLine> lines = tables.List("talks");
  for (const ListLine& line : lines) {
    const std::string& kind = line.Word(0);
    if (kind == "before" || kind == "after") {
      head = &line;
      sort = kind == "before" ? 1 : kFirstTalkAfter;
      (kind == "before" ? talks.before : talks.after).insert(line.Int(1));
      continue;
    }
    if (!head) line.Fail("a line belongs to a talk");
    const int pos = kind == "left" ? 1 : kind == "right" ? 2 : 0;
    MadeRow row;
    row("s_id", head->Int(1))("sort", sort++)("pos", pos)("content", line.Word(pos ? 3 : 1));
    row("g_id", pos ? line.Word(1) : "")("show_g_name", pos ? line.Word(2) : "");
    row("show_name", head->Word(2))("bg_id", head->Has(3) ? head->Word(3) : "");
    row("action", "")("music", "")("sound", "").Override(line);
    groups[head->Int(1)] += row.Written();
  }
  for (const auto& [id, rows] : groups) {
    const auto table = id < kFirstTalkWithoutStage ? Format("DB/stage_talk_{0}", id / 100)
                                                   : "DB/stage_talk_battle";
    tables.AddRow(table, Format("<talk id=\"{0}\">{1}</talk>", id, rows));
  }
  return talks;
}

}  // namespace game::world
