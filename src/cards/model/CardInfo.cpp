/*
 * Reads a card's row from the configuration and finds cards by id or by general and quality. A row
 * stores only the ids of its general and quality, which generalInfo and qualityInfo look up on
 * each call.
 */
#include "cards/model/CardInfo.h"

#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"

namespace game {

void CardInfo::Parse(Columns& row) {
  // Handed to each column read through Share as its scale; the other columns are read without one.
  constexpr float kParts = 10000;
  row("id", id);
  row("g_id", g_id);
  row("quality", quality);
  row("max_lv", max_lv);
  row("up_q_id", up_q_id);
  row("up_q_need", up_q_need);
  row("up_q_type", up_q_type);
  row("rune_num", rune_num);
  row("red", red);
  row("red_add", red_add);
  row("atk_type", atk_type);
  row("atk", atk);
  row("atk_add", atk_add);
  row("score", score);
  row("score_add", score_add);
  row("blue", blue);
  row("get_red", get_red);
  row.Share("sunder", kParts, sunder);
  row.Share("penetrate", kParts, penetrate);
  row("def", def);
  row("less_damage", less_damage);
  row("m_def", m_def);
  row.Share("move", kParts, move);
  row.Share("atk_distance", kParts, atk_distance);
  row.Share("atk_speed", kParts, atk_speed);
  row.Share("hit", kParts, hit);
  row.Share("crit", kParts, crit);
  row.Share("crit_damage", kParts, crit_damage);
  row.Share("dodge", kParts, dodge);
  row.Share("block", kParts, block);
  row.Share("critical_block", kParts, critical_block);
  row.Share("quickness", kParts, quickness);
  row.Share("atk_get_red", kParts, atk_get_red);
  row.Share("cure", kParts, cure);
  row.Share("deadly", kParts, deadly);
  row.Share("heal", kParts, heal);
  row("exp", exp);
  row("use_coin", use_coin);
  row("sell_price", sell_price);
  row("need_general_return", need_general_return);
  row("card_return", cardReturn);
  row("rebirth", rebirth);
  row("universal_prop", universal_prop);
  row("max_star", max_star);
  row("star_exp", star_exp);
}

const GeneralInfo* CardInfo::generalInfo() const {
  return GeneralInfoList::GetGeneralInfoById(g_id);
}
const QualityInfo* CardInfo::qualityInfo() const {
  return QualityInfoList::GetQualityInfoById(quality);
}

// An unknown id is logged as a warning and gives null, so callers must test the result, as
// InheritSide::Show does.
const CardInfo* CardInfoList::GetCardInfoById(int id) {
  const CardInfo* card = Find<CardInfo>(id);
  if (!card) Debugger::LogWarning(Format("配置中未找到卡牌数据，cardId={0}", id));
  return card;
}

// Card ids are built from both numbers: general 12 with quality 5 is card 12005. This needs a
// quality below 1000, since 1000 would give 13000, the range of general 13.
const CardInfo* CardInfoList::GetCardInfoByGeneralId(int generalId, int quality) {
  return GetCardInfoById(generalId * 1000 + quality);
}

}  // namespace game
