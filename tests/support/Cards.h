/*
 * Builds card ids and puts cards into the library model for tests that need a player who owns
 * some.
 */
#pragma once
#include "app/session/Session.h"
#include "cards/model/CardLibraryModel.h"

namespace game {

// Generals of the local world's tables.
inline constexpr int kCaoCao = 49, kLiuBei = 41, kGuanYu = 42, kZhangFei = 43, kHuangZhong = 46;
inline constexpr int kDiaoChan = 62, kExperienceCard = 90, kUniversalCard = 999;

// CardOf(49, 2) is 49002; a quality of 1000 or more would run into the general's digits.
constexpr int CardOf(int general, int quality) { return general * 1000 + quality; }

/// Puts cards into the store.
inline CardRecords Own(const std::vector<CardValues>& values) {
  CardRecords cards;
  for (const CardValues& one : values) cards.push_back(CardModel::Make(one));
  GetModel<CardLibraryModel>().AddCard(cards);
  return cards;
}

inline std::vector<int> RecordsOf(const CardRecords& cards) {
  std::vector<int> records;
  for (const CardRecord& card : cards) records.push_back(card->id);
  return records;
}

}  // namespace game
