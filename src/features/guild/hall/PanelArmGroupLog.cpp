#include "features/guild/GuildScene.h"
#include "features/guild/LogLine.h"

namespace game {
namespace {

/// What has happened in the guild, day by day. The next page is asked for when the last line is
/// drawn.
class PanelArmGroupLog final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmGroupLog, "Game/ArmGroup/ArmGroupMgr/PanelArmGroupLog");

 private:
  static constexpr int kPageSize = 10;

  void OnInitDone() override {
    list.Show(&lines, [this](LogLine& row, const DayLine<Unionlog>& line) {
      row.Show(line, [](const Unionlog& entry) {
        return std::pair(LogText(entry), entry.action_time());
      });
      if (row.index + 1 == int(lines.size())) AskForPage();
    });
    On(armModel.onLogPage, [this](const Resunionlog_Pb* page) { TakePage(page); });
    AskForPage();
  }

  void AskForPage() {
    if (!std::exchange(isReqNext, true)) logicArmGroup.Getlog(curPage + 1, kPageSize);
  }

  void TakePage(const Resunionlog_Pb* page) {
    isReqNext = page && page->unionlog_size() < kPageSize;
    if (!page) return;
    ++curPage;
    listUnion.insert(listUnion.end(), page->unionlog().begin(), page->unionlog().end());
    lines = ByDay(listUnion, &Unionlog::action_time);
    list.Refresh();
  }

  int curPage = 0;         // the last that has come
  bool isReqNext = false;  // a page is on its way, or there is no more
  std::vector<Unionlog> listUnion;
  std::vector<DayLine<Unionlog>> lines;
  List<LogLine> list{this, "PanelMove/Warp"};
};

}  // namespace

void AddGuildLog(Screens& screens) { screens.Add<PanelArmGroupLog>(); }

}  // namespace game
