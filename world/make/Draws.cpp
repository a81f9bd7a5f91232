/*
 * Spreads the chances of each line of "draws" evenly over its generals, one row for each card.
 * GeneralsOfPool finds the generals, either named one by one or chosen by rarity, and
 * MakeDrawPools divides by their number.
 */
#include "world/make/Figures.h"
#include "world/make/Makers.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr size_t kPoolGenerals = 4;  // the word at which a line names its generals

std::vector<int> GeneralsOfPool(const ListLine& line, const std::map<int, General>& generals) {
  std::vector<int> ids;
  if (line.Word(kPoolGenerals) != "rarity") {
    for (size_t i = kPoolGenerals; line.Has(i); ++i) ids.push_back(line.Int(i));
    return ids;
  }
  for (const auto& [id, general] : generals) {
    // A rarity takes in only generals who have a card of the line's quality and are not mere food.
    // Generals named by id are taken without this test.
    const bool isOwnable =
        !general.IsMaterial() && std::ranges::count(general.qualities, line.Int(1));
    if (isOwnable && general.rarity == line.Int(kPoolGenerals + 1)) ids.push_back(id);
  }
  // The shares are divided by the number of ids, so an empty pool must not get through.
  if (ids.empty()) line.Fail("no general has this rarity");
  return ids;
}

}  // namespace

void MakeDrawPools(MadeTables& tables) {
  const std::map<int, General> generals = ReadGenerals(tables);
  for (const ListLine& line : tables.List("draws")) {
    const std::vector<int> ids = GeneralsOfPool(line, generals);
    // Rounded down: a word of 20 among three generals gives 666 each, 1998 of 2000 together.
    const auto share = [&](size_t word) { return line.Int(word) * 100 / int(ids.size()); };
    for (const int id : ids) {
      MadeRow& row = tables.Row("DB/general_card_prob");
      row("b_id", line.Int(0))("quality", line.Int(1))("c_id", CardId(id, line.Int(1)));
      row("prob", share(2))("show_prob", share(2))("must_prob", share(3));
    }
  }
}

}  // namespace game::world
