/*
 * Declares the dialog that shows a country's post holders on numbered places, with a legend of the
 * posts' effects that is drawn from the tables.
 */
#pragma once
#include "features/state_war/WarWidgets.h"
#include "ui/generals/GPreview.h"

namespace game {

/// The five highest of the player's country on their podium, and what each post gives.
class PanelStateWarsOffice final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarsOffice, "Game/StateWars/PanelStateWarsOffice");

 private:
  // Sizes the stands, plates, names and figures alike, so one index from 0 to 4 fits them all.
  static constexpr int kPlaces = 5;

  struct LegendLine : Row {
    Part<Label> name{this, "Name"};
    Part<Label> effect{this, "Effect"};
  };

  void OnInitDone() override;
  void OnShowDone() override;
  void ShowLegend();
  void ShowHolders(const PBCountry::Resgetpost_Pb& reply);
  void ShowPlace(int place, const PBCountry::Posts* holder);

  Part<Object> zeroTip{this, "zeroTip"};
  Part<Object> legendButton{this, "Qua"};
  Part<Object> legend{this, "Legend"};
  Copies<LegendLine> legendLines{this, "Legend/Grid"};
  Parts<Object> stands{this, "Stand{0}", 0, kPlaces - 1};
  Parts<Sprite> plates{this, "title{0}", 0, kPlaces - 1};
  Parts<Label> names{this, "title{0}/txtName", 0, kPlaces - 1};
  // Each stays null until ShowPlace first needs it, and is then kept for later holders.
  Ref<GPreview> figures[kPlaces];
};

}  // namespace game
