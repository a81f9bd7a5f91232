#pragma once
#include <string>

namespace game {

/// Names of the pictures that cards are drawn with. Names that no card has are "".
struct CardAtlasSetDef {
  // Frames, plates and stones of the six colours
  static constexpr const char *white_bg = "bg_tx_m_1", *green_bg = "bg_tx_m_2",
                              *blue_bg = "bg_tx_m_3", *purple_bg = "bg_tx_m_4",
                              *red_bg = "bg_tx_m_5", *orange_bg = "bg_tx_m_6";
  static constexpr const char *white_bg_fig = "label_2_1", *green_bg_fig = "label_2_2",
                              *blue_bg_fig = "label_2_3", *purple_bg_fig = "label_2_4",
                              *red_bg_fig = "label_2_5", *orange_bg_fig = "label_2_6";
  static constexpr const char *white_stone = "label_3_1", *green_stone = "label_3_2",
                              *blue_stone = "label_3_3", *purple_stone = "label_3_4",
                              *red_stone = "label_3_5", *orange_stone = "label_3_7";
  static constexpr const char* icon_star = "cardhome_card_star";

  static std::string GetProfessionSpByType(int profession);
  static std::string GetTeamSpByType(int country);
  /// The seal beside a country's name in a list of cards.
  static std::string GetCountryTitleSp(int country);
  /// The picture of a card's n-th star: each five have their own.
  static std::string getStarNameByNum(int number);
  /// Returns the icon of an attribute of battle, by its number in the table of effects.
  static std::string GetAttributeIconById(int id);
};

}  // namespace game
