/*
 * Declares the support page, a component that finds its parts by path under its own object. Its
 * owner calls Show with a goddess id, and ShowFirstTab to go back to the first tab; later redraws
 * come from the events bound in Created.
 */
#pragma once
#include "features/home/goddess/GoddessRows.h"

namespace game {

/// The second page of the goddess scene: a goddess's support level and its enhancement.
class GoddessSupport final : public Row {
 public:
  /// Draws the chosen tab for this goddess.
  void Show(int goddess);
  void ShowFirstTab() { tabs.Select(kLevelTab); }

 private:
  static constexpr int kLevelTab = 0;

  void Created() override;
  void Draw();
  void setG2P1();
  void setG2P2();

  // Stays 0 until the first Show, and Draw does nothing while it is 0.
  int goddessId = 0;

  Tabs tabs{this, "SceneGoddess.Support", {"G2Sw1", "G2Sw2"}};
  Part<Object> upLvPanel2{this, "UpLvPanel"};
  // Lies outside both tab panels and serves both, so the tab drawn last decides the price.
  Copies<GoddessCostRow> needs{this, "UpLvPanel/needs"};

  Part<Object> G2panel1{this, "G2panel1"}, G2p1BtnUpLvl{this, "G2panel1/BtnUpSupport"};
  Part<Label> nowlv{this, "G2panel1/nowlv"}, uplv{this, "G2panel1/uplv"},
      needStar{this, "G2panel1/need/add1"}, needLv{this, "G2panel1/need/add2"};
  Copies<GoddessEffectRow> effectsNow{this, "G2panel1/now"}, effectsNext{this, "G2panel1/next"};

  Part<Object> G2panel2{this, "G2panel2"}, G2p2BtnUpLvl{this, "G2panel2/BtnEnhance"};
  Part<Label> G2p2nowlv{this, "G2panel2/nowlv"}, G2p2nextlv{this, "G2panel2/nextlv"},
      shareNow{this, "G2panel2/add1"}, shareNext{this, "G2panel2/add2"},
      needSupport{this, "G2panel2/need/add2"}, needStar2{this, "G2panel2/need/add1"};
};

}  // namespace game
