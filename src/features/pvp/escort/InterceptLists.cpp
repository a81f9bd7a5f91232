#include "features/pvp/escort/EscortWidgets.h"
#include "features/shared/players/LineUpHeads.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId kNeverRobbed{14178};

/// The fields of a line of the log. "|:|" stands between them, and empty ones do not count.
std::vector<std::string> FieldsOfRobbery(std::string_view line) {
  constexpr std::string_view kSeparator = "|:|";
  std::vector<std::string> fields;
  while (!line.empty()) {
    const size_t end = std::min(line.find(kSeparator), line.size());
    if (end > 0) fields.emplace_back(line.substr(0, end));
    line.remove_prefix(std::min(end + kSeparator.size(), line.size()));
  }
  return fields;
}

/// Who has robbed the carriage that is out.
class PanelInterceptInfo final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelInterceptInfo, "Game/Escort/PanelInterceptInfo", CenterScaleBigNomal);

 private:
  struct ItemIntercept : Row {
    void SetVictimData(const Vicinfo& robber) {
      playerName->SetText(robber.name());
      num->SetText(robber.num());
      head.Show(CardIds(robber.mem()), LineUpHeads::NoBadges);
    }

    Part<Label> playerName{this, "Name"};
    Part<Label> num{this, "Num"};
    LineUpHeads head{this, "Head"};
  };

  void OnInitDone() override {
    CloseOn("Btn");
    On(GetModel<EscortModel>().GetCarryVictim, [this](const Rescarryvictim_Pb& reply) {
      none->SetActive(reply.vicinfo().empty());
      itemView.Show(reply.vicinfo(),
                    [](ItemIntercept& row, const Vicinfo& robber) { row.SetVictimData(robber); });
    });
    GetLogic<LogicEscort>().GetVictimInfo();
  }

  List<ItemIntercept> itemView{this, "Move/PanelMove/Items"};
  Part<Object> none{this, "None"};
};

/// All who have robbed the player lately, and what they took.
class PanelBeIntercept final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBeIntercept, "Game/Escort/PanelBeIntercept");

 private:
  struct ItemBeIntercept : Row {
    void SetItemData(const std::string& line) {
      std::vector<std::string> fields = FieldsOfRobbery(line);
      fields.resize(4);  // name, level, line-up, items
      name->SetText(fields[0]);
      lv->SetText(fields[1]);
      head.Show(CardIds(fields[2]));
      items.Show(fields[3]);
    }

    Part<Label> name{this, "NameBg/Label"};
    Part<Label> lv{this, "Lv"};
    LineUpHeads head{this, "Head"};
    ItemStrip items{this, "Items", {.perLine = 5, .style = ItemGridOptions::IconAddNumber}};
  };

  void OnInitDone() override {
    server.Ask(Msg::Reqgetuserviclog, [this](const Resmultsportslog_Pb& reply) {
      note->SetText(reply.logs().empty() ? Text(kNeverRobbed) : "");
      wrap.Show(reply.logs(),
                [](ItemBeIntercept& row, const std::string& line) { row.SetItemData(line); });
    });
  }

  List<ItemBeIntercept> wrap{this, "MovePanel/Items"};
  Part<Label> note{this, "Border/Label"};
};

}  // namespace

void AddInterceptLists(Screens& screens) { screens.Add<PanelInterceptInfo, PanelBeIntercept>(); }

}  // namespace game
