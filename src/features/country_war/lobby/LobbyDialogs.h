#pragma once
#include "net/messages/CountryWar.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// A dialog that opens beside the lobby's menu. The lobby catches the clicks outside it.
class LobbyDialog : public PanelBase {
 public:
  Event<> closing;

 protected:
  static constexpr DialogSpec BesideMenu(PanelName name, const char* skin) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = None,
            .endsWithScene = true};
  }

 private:
  void OnInitSkinDone() final;
  void OnHideFront() final { closing.Raise(); }
};

using WarRoster = std::vector<Cwcuser>;

/// Those who may take part this week. Argument: the `WarRoster`.
class PanelCampNames final : public LobbyDialog {
 public:
  static constexpr DialogSpec spec =
      BesideMenu(PanelName::PanelCampNames, "Game/CampWar/PanelCampNames");

 private:
  struct CWNameItem : Row {
    Part<Label> lblName{this, "lblName"};
    Part<Label> lblLv{this, "lblLv"};
    Part<Label> lblScore{this, "lblScore"};
  };

  void OnSetArgs(const Args& args) override;

  List<CWNameItem> roster{this, "PanelMove/Items", {.wrapType = UpSide}};
};

/// The vote for the kingdom that the player expects to win.
class PanelCampSupport final : public LobbyDialog {
 public:
  static constexpr DialogSpec spec =
      BesideMenu(PanelName::PanelCampSupport, "Game/CampWar/PanelCampSupport");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void choose(const Rescwgetsupport_Pb& reply, int kingdom);

  Parts<Label> counts{this, "PanelMenu/Frame_{0}/Label", 0, 2};
  Parts<Object> marks{this, "PanelMenu/Support{0}", 1, 3};
  Parts<Object> buttons{this, "PanelMenu/BtnSupport{0}", 1, 3};
};

/// The places of the three countries in past weeks.
class PanelCampHistroy final : public LobbyDialog {
 public:
  static constexpr DialogSpec spec =
      BesideMenu(PanelName::PanelCampHistroy, "Game/CampWar/PanelCampHistroy");

 private:
  struct WeekRow : Row {
    struct Line {
      Line(Row* row, const std::string& path)
          : medal(row, path), standing(row, path + "/Label_1"), wars(row, path + "/Label_3") {}

      Part<Sprite> medal;
      Part<Label> standing, wars;
    };

    void Show(const Cwlog& week);

    Part<Label> time{this, "Time"};
    Line lines[3]{{this, "First"}, {this, "Second"}, {this, "Third"}};
  };

  void OnSetArgs(const Args& args) override;

  List<WeekRow> weeks{this, "PanelMove/Items", {.wrapType = UpSide}};
  EmptyNote promptDialog{this, "PanelMenu"};
};

/// The schedule of the week, with a mark at the current stage.
class PanelCampFixture final : public LobbyDialog {
 public:
  static constexpr DialogSpec spec =
      BesideMenu(PanelName::PanelCampFixture, "Game/CampWar/PanelCampFixture");

 private:
  struct Moment : Row {
    Part<Label> time{this, ""};
    Part<Label> words{this, "Label"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Parts<Object> lines{this, "PanelMove/Items/Label_{0}", 1, 6};
  Parts<Sprite> points{this, "PanelMove/Items/Label_{0}/Point", 1, 6};
};

}  // namespace game
