/*
 * Runs two events: a board on which bought dice move the player from prize to prize, and a daily
 * sale whose stock shrinks by the hour. Both take their terms from the tables and the running
 * event, and keep the player's progress in his notes. The dice bought are counted by round, while
 * the position and a waiting multiplier carry over from one round to the next. The sale stores
 * only what he bought today; its stock is computed from the clock at each request.
 */
#include "net/messages/Shops.pb.h"
#include "world/handlers/activities/ActivityHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Rounds.h"

namespace game::world {
namespace {

constexpr int kFlashSaleEvent = 17, kDiceEvent = 25;

// --- The dice. A multiplier cell raises the next prize only.

constexpr int kRingCells = 20, kMostThrows = 1000;

// The setting holds the type and the id of the die. A count of 0 serves TellBoard, which only
// needs to name the item to learn how many he has.
ItemData Dice(int count, Visit& visit) {
  const TextParts die(visit.realm.rows.SettingText("wheel_surf_prop"), ':');
  return {die.Int(0), die.Int(1), count};
}

void TellBoard(Visit& visit) {
  Notes& notes = visit.role.notes;
  Resgetwheelsurfinfo_Pb board;
  board.set_pos(notes.Number("dice/position"));
  board.set_num(visit.Has(Dice(0, visit)));
  board.set_multiple(std::max(notes.Number("dice/multiple"), 1));
  board.set_buy_num(notes.Number(RoundOf(visit).Note("dice/bought")));
  visit.Answer(Msg::resgetwheelsurfinfo, board);
}

void BuyDice(const Reqfacebookreward_Pb& asked, Visit& visit) {
  const auto event = RunningActivity(visit, kDiceEvent);
  if (!event || asked.num() < 1) return visit.Refuse();
  // The event's value holds the price, the most dice for one round and the ring, which ThrowDice
  // reads.
  const TextParts value(event->Text("value"), '|'), price(value.Text(0), ':');
  int& bought = visit.role.notes.Number(RoundOf(visit).Note("dice/bought"));
  // With a limit of 10 and 8 bought, 2 more are sold and 3 are refused. Subtracting keeps a huge
  // number in the request from overflowing the sum.
  if (asked.num() > value.Int(1) - bought) return visit.Refuse(SoldOut);
  bought += asked.num();
  if (!visit.Pay({{price.Int(0), 0, price.Int(1) * asked.num()}})) return;
  visit.Give(Dice(asked.num(), visit));
  visit.Answer(Msg::resdobuydice, Granted());
}

void ThrowDice(const Reqfacebookreward_Pb& asked, Visit& visit) {
  const auto event = RunningActivity(visit, kDiceEvent);
  if (!event || asked.num() < 1 || asked.num() > kMostThrows) return visit.Refuse();
  if (!visit.Pay({Dice(asked.num(), visit)})) return;
  // The modulo lets a table count its cells from 1 to 20, as cell 20 becomes 0. Each of the 20
  // positions needs a cell, because at() throws for one that is absent.
  std::map<int, ItemData> ring;
  for (const TextParts& cell :
       TextParts::Entries(TextParts(event->Text("value"), '|').Text(2), ':', '_')) {
    ring[cell.Int(0) % kRingCells] = {cell.Int(1), cell.Int(2), cell.Int(3)};
  }
  int& position = visit.role.notes.Number("dice/position");
  int& multiple = visit.role.notes.Number("dice/multiple");
  Resdowheelsurf_Pb answer;
  Items prizes;
  for (int i = 0; i < asked.num(); ++i) {
    answer.add_move(1 + visit.Chance(6));
    // The position is a reference into the notes, so each throw goes on from the last, also across
    // requests. From 18 a move of 5 leads to 23 % 20 = 3.
    position = (position + answer.move(i)) % kRingCells;
    ItemData prize = ring.at(position);
    // The exchange uses up the waiting multiplier; a note still at 0 counts as 1. After a
    // multiplier cell of 2, a prize of 10 becomes 20 and the next one is plain again. Two such
    // cells in a row make 4, as the second is itself doubled.
    prize.num *= std::max(std::exchange(multiple, 1), 1);
    if (prize.type == ItemType::PropDialDouble) {
      multiple = prize.num;
    } else {
      prizes.push_back(prize);
    }
  }
  answer.set_pos(position);
  answer.set_multiple(multiple);
  WriteItems(prizes, *answer.mutable_getitem());
  visit.Give(prizes);
  visit.Answer(Msg::resdowheelsurf, answer);
}

// --- The flash sale. Its goods take turns by the day, and the other lords buy one each hour.

std::vector<Row> FlashGoods(int daysAhead, const Visit& visit) {
  if (!RunningActivity(visit, kFlashSaleEvent)) return {};
  std::vector<Row> goods = visit.realm.rows.All("DB/rush_goods");
  // The goods alternate between two sets. On open day 7 those with turn 1 are on sale, and one day
  // ahead gives 8 % 2, so turn 0 comes next.
  std::erase_if(
      goods, [&](const Row& one) { return one.Int("turn") != (visit.DaysOpen() + daysAhead) % 2; });
  return goods;
}

int& BoughtAtSale(const Row& goods, Visit& visit) {
  return visit.role.today.Number("rush/" + goods.Text("id"));
}

// Only full hours since the start of the day count. A stock of 20 at half past two in the
// afternoon is 20 - 14 = 6, or 5 if he has bought his own.
int FlashStock(const Row& goods, Visit& visit) {
  const int hour = (visit.Now() - StartOfDay(DayOf(visit.Now()))) / kHour;
  return std::max(goods.Int("stock") - hour - BoughtAtSale(goods, visit), 0);
}

// The type of the record is left open because today's and tomorrow's goods are different messages
// with the same setters. Only the first item is shown, so a row needs at least one.
void WriteFlashGoods(const Row& goods, int stock, auto& record) {
  const ItemData item = goods.ItemsIn("item").at(0);
  record.set_count_num(stock);
  record.set_item_type(int(item.type));
  record.set_item_id(item.id);
  record.set_item_num(item.num);
  record.set_price(goods.Int("price"));
  record.set_cur_price(goods.Int("cur_price"));
}

void TellFlashSale(Visit& visit) {
  Resgetrushinfo_Pb answer;
  for (const Row& goods : FlashGoods(0, visit)) {
    Rushcur& today = *answer.add_rushcur();
    WriteFlashGoods(goods, FlashStock(goods, visit), today);
    today.set_id(goods.Int("id"));
    today.set_is_buy(BoughtAtSale(goods, visit));
  }
  // Tomorrow's goods show their full stock, since no hour of that day has passed.
  for (const Row& goods : FlashGoods(1, visit))
    WriteFlashGoods(goods, goods.Int("stock"), *answer.add_rushnext());
  visit.Answer(Msg::Resgetrushinfo, answer);
}

void TellFlashStock(Visit& visit) {
  Resgetrushcurnum_Pb answer;
  for (const Row& goods : FlashGoods(0, visit)) {
    Rushcurnum& stock = *answer.add_rushcurnum();
    stock.set_id(goods.Int("id"));
    stock.set_count_num(FlashStock(goods, visit));
  }
  visit.Answer(Msg::Resgetrushcurnum, answer);
}

void BuyAtFlashSale(const Reqonlyidint_Pb& asked, Visit& visit) {
  for (const Row& goods : FlashGoods(0, visit)) {
    // Goods that have run out fall through to the refusal at the end, as do unknown ids and a sale
    // that is shut. His own purchase lowers the stock too, so if he took the last one he hears
    // SoldOut rather than HadAlready.
    if (goods.Int("id") != asked.id() || FlashStock(goods, visit) < 1) continue;
    if (std::exchange(BoughtAtSale(goods, visit), 1) == 1) return visit.Refuse(HadAlready);
    if (!visit.Pay({{ItemType::Gold, 0, goods.Int("cur_price")}})) return;
    visit.Give(goods.ItemsIn("item"));
    return visit.Answer(Msg::Resdobuyrushprop, Granted());
  }
  visit.Refuse(SoldOut);
}

}  // namespace

void AddDiceAndFlashSale(Handlers& handlers) {
  // TellBoard answers even when the event is not running; buying and throwing check for it
  // themselves.
  handlers.On(Msg::reqgetwheelsurfinfo, TellBoard);
  handlers.On(Msg::reqdobuydice, BuyDice);
  handlers.On(Msg::reqdowheelsurf, ThrowDice);
  handlers.On(Msg::Reqgetrushinfo, TellFlashSale);
  handlers.On(Msg::Reqgetrushcurnum, TellFlashStock);
  handlers.On(Msg::Reqdobuyrushprop, BuyAtFlashSale);
}

}  // namespace game::world
