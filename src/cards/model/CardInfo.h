#pragma once
#include "app/tables/Tables.h"

namespace game {

struct GeneralInfo;
struct QualityInfo;

/// A general at one quality: his strength, how it grows with the level, and what comes next.
struct CardInfo {
  /// All cards of one quality lie in one table, which is read when the first of them is needed.
  static constexpr TableSpec spec{
      .name = "general_card_{0}", .key = "id", .shard = [](int id) { return id % 100; }};

  int id = 0;  // the general's * 1000 + quality
  int g_id = 0;
  int quality = 0;
  int max_lv = 0;
  int up_q_id = 0;        // the card that it advances to; 0 = it is the last
  std::string up_q_need;  // what that costs
  std::string up_q_type;
  int rune_num = 0;  // slots for stones

  // --- At level 1, and what each further level adds

  int red = 0;  // life
  float red_add = 0;
  int atk_type = 0;
  int atk = 0;
  float atk_add = 0;
  int score = 0;
  int score_add = 0;
  int blue = 0;
  int get_red = 0;

  // --- In battle; what is a share of 1 is the card's own part of it

  float sunder = 0, penetrate = 0;
  int def = 0, less_damage = 0, m_def = 0;
  float move = 0, atk_distance = 0, atk_speed = 0;
  float hit = 0, crit = 0, crit_damage = 0, dodge = 0, block = 0, critical_block = 0;
  float quickness = 0, atk_get_red = 0, cure = 0, deadly = 0, heal = 0;

  // --- What it is worth

  int exp = 0;  // to the card that is fed with it
  int use_coin = 0, sell_price = 0;
  std::string need_general_return, cardReturn;
  int rebirth = 0;
  int universal_prop = 0;  // a prop that stands in for missing level-up stones
  int max_star = 0, star_exp = 0;

  void Parse(Columns& row);

  const GeneralInfo* generalInfo() const;
  const QualityInfo* qualityInfo() const;
};

/// Finds cards.
struct CardInfoList {
  static const CardInfo* GetCardInfoById(int id);
  static const CardInfo* GetCardInfoByGeneralId(int generalId, int quality);
  /// The number of the table that holds a card.
  static int GetTableIdById(std::string_view cardId) { return CardInfo::spec.shard(ToInt(cardId)); }
};

}  // namespace game
