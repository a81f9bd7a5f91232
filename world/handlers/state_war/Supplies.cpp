// What the state war's attacks and marches cost, and the stratagems of the day.
#include "net/messages/Player.pb.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Claims.h"

namespace game::world {
namespace {

// Notes of today, so that each day begins with full points and new stratagems.
constexpr const char *kActionGained = "state/actionGained", *kMovesLacking = "state/movesLacking";
constexpr const char* kMovesCountedAt = "state/movesCountedAt";
constexpr const char* kProps = "state/props";  // "type:id:used|..."

constexpr const char* kPropTable = "CountryDB/prop_list";
constexpr int kLastsTheDay = 1, kGivesAction = 2, kGivesMoves = 3;  // a stratagem's type
constexpr int kPropsDealt = 4;
constexpr Report kTooFewActionPoints{2907}, kTooFewMovePoints{2908}, kNoRoomForProp{2909};

const char* PurchasesNote(bool ofAction) {
  return ofAction ? "state/actionBought" : "state/movesBought";
}

/// The client works the same price out from the same settings.
int PriceOfPurchase(const Visit& visit, bool ofAction, int number) {
  const TextParts terms(WarSettingText(visit, ofAction ? "action_formula" : "move_formula"), ',');
  if (!ofAction) return terms.Int(0) * number;
  return number < terms.Int(0) ? terms.Int(1) * number : terms.Int(2) * (number - terms.Int(3));
}

/// Refuses, and returns false, if he may not buy so often or cannot pay.
bool PayForPurchases(Visit& visit, bool ofAction, int count) {
  const auto vip = visit.realm.rows.Find("CountryDB/vip_info", visit.Main().vip_lv(), "lv");
  int& had = visit.role.today.Number(PurchasesNote(ofAction));
  if (!vip || count < 1 || count > vip->Int(ofAction ? "buy_action" : "buy_move") - had) {
    visit.Refuse(NoAttemptsLeft);
    return false;
  }
  int price = 0;
  for (int i = 0; i < count; ++i) price += PriceOfPurchase(visit, ofAction, ++had);
  return visit.Pay({{ItemType::Gold, 0, price}});
}

void GainMoves(Visit& visit, int points) {
  MovePoints(visit);
  visit.role.today.Number(kMovesLacking) -= points;
}

void BuyAction(const PBCountry::Reqonlyidint_Pb& asked, Visit& visit) {
  if (!PayForPurchases(visit, true, asked.id())) return;
  visit.role.today.Number(kActionGained) += asked.id() * WarSetting(visit, "buy_action_num");
  visit.Answer(WarMsg::Resdobuyaction, WarSays(ActionPoints(visit)));
}

void BuyMoves(const PBCountry::Reqonlyidint_Pb& asked, Visit& visit) {
  if (!PayForPurchases(visit, false, asked.id())) return;
  GainMoves(visit, asked.id() * WarSetting(visit, "buy_move_num"));
  visit.Answer(WarMsg::Resdobuymove, MovePoints(visit));
}

// --- Stratagems

/// The id of each stratagem that he holds, and whether he has used it.
using Hand = std::map<int, bool>;

Hand HandOf(const Visit& visit) {
  Hand hand;
  for (const TextParts& prop : TextParts::Entries(std::as_const(visit.role.today).Text(kProps))) {
    hand[prop.Int(1)] = prop.Int(2) == 1;
  }
  return hand;
}

void KeepHand(Visit& visit, const Hand& hand) {
  std::string& note = visit.role.today.Text(kProps) = "";
  for (const auto& [id, isUsed] : hand) {
    const int type = visit.realm.rows.Find(kPropTable, id).value().Int("type");
    Append(note, Format("{0}:{1}:{2}", type, id, int(isUsed)));
  }
}

bool HasRoomForProp(const Visit& visit) {
  return std::ranges::count(HandOf(visit), true, &Hand::value_type::second) <
         WarSetting(visit, "props_pos");
}

/// A day begins with the first rows of the table; chance comes in when he pays for others.
void TellProps(Visit& visit) {
  Hand hand = HandOf(visit);
  for (const Row& prop : visit.realm.rows.All(kPropTable)) {
    if (hand.size() < kPropsDealt) hand.emplace(prop.Int("id"), false);
  }
  KeepHand(visit, hand);
  PBCountry::Resgetuserprops_Pb answer;
  answer.set_prop_info(visit.role.today.Text(kProps));
  answer.set_reset_need_gold(WarSetting(visit, "reset_prop_gold"));
  visit.Answer(WarMsg::Resgetuserprops_Pb, answer);
}

void UseProp(const PBCountry::Reqonlyidint_Pb& asked, Visit& visit) {
  Hand hand = HandOf(visit);
  if (!hand.contains(asked.id()) || hand[asked.id()]) return visit.Refuse();
  if (!HasRoomForProp(visit)) return visit.Refuse(kNoRoomForProp);
  hand[asked.id()] = true;
  KeepHand(visit, hand);
  const Row prop = visit.realm.rows.Find(kPropTable, asked.id()).value();
  if (prop.Int("type") == kGivesAction) {
    visit.role.today.Number(kActionGained) += prop.Int("add_eft");
  }
  if (prop.Int("type") == kGivesMoves) GainMoves(visit, prop.Int("add_eft"));
  visit.Answer(WarMsg::Resuseprop, WarSays(1));
}

/// Those in use stay; the others give way to some that he did not hold.
void DealAnew(Visit& visit) {
  if (!HasRoomForProp(visit)) return visit.Refuse(kNoRoomForProp);
  if (!visit.Pay({{ItemType::Gold, 0, WarSetting(visit, "reset_prop_gold")}})) return;
  Hand hand = HandOf(visit);
  std::vector<Row> pile = visit.realm.rows.All(kPropTable);
  std::erase_if(pile, [&](const Row& prop) { return hand.contains(prop.Int("id")); });
  std::erase_if(hand, [](const auto& prop) { return !prop.second; });
  while (hand.size() < kPropsDealt && !pile.empty()) {
    const auto drawn = pile.begin() + visit.Chance(int(pile.size()));
    hand.emplace(drawn->Int("id"), false);
    pile.erase(drawn);
  }
  KeepHand(visit, hand);
  visit.Answer(WarMsg::Resresetprop, WarSays(1));
}

}  // namespace

int ActionPoints(const Visit& visit) {
  const Notes& today = visit.role.today;
  return WarSetting(visit, "reset_action") + today.Number(kActionGained) -
         today.Number(kActionUsed);
}

bool CanAffordAttack(Visit& visit) {
  const bool hasEnough = ActionPoints(visit) >= WarSetting(visit, "atk_need_action");
  if (!hasEnough) visit.Refuse(kTooFewActionPoints);
  return hasEnough;
}

bool PayForAttack(Visit& visit) {
  if (!CanAffordAttack(visit)) return false;
  visit.role.today.Number(kActionUsed) += WarSetting(visit, "atk_need_action");
  return true;
}

PBCountry::Resgetusermove_Pb MovePoints(Visit& visit) {
  const int period = std::max(WarSetting(visit, "move_back_seconds"), 1);
  int& lacking = visit.role.today.Number(kMovesLacking);
  int& countedAt = visit.role.today.Number(kMovesCountedAt);
  const int regained = std::clamp((visit.Now() - countedAt) / period, 0, std::max(lacking, 0));
  lacking -= regained;
  countedAt = lacking > 0 ? countedAt + regained * period : visit.Now();
  PBCountry::Resgetusermove_Pb points;
  points.set_move(WarSetting(visit, "reset_move") - lacking);
  points.set_move_time(countedAt + period);
  return points;
}

bool PayMovePoints(Visit& visit, int points) {
  if (MovePoints(visit).move() < points) {
    visit.Refuse(kTooFewMovePoints);
    return false;
  }
  GainMoves(visit, -points);
  return true;
}

int PurchasesToday(const Visit& visit, bool ofAction) {
  return std::as_const(visit.role.today).Number(PurchasesNote(ofAction));
}

int PercentOf(WarEffect effect, const Visit& visit, int city) {
  int percent = 0;
  const auto add = [&](const std::optional<Row>& row, const char* column) {
    for (const TextParts& entry : TextParts::Entries(row ? row->Text(column) : "")) {
      if (entry.Int(0) == int(effect)) percent += entry.Int(1);
    }
  };
  add(CityRow(visit, city), "war_eft");
  add(visit.realm.rows.Find("CountryDB/country_offer", PostOf(visit, nullptr)), "add_eft");
  for (const auto& [id, isUsed] : HandOf(visit)) {
    const auto prop = visit.realm.rows.Find(kPropTable, id);
    if (isUsed && prop && prop->Int("type") == kLastsTheDay) add(prop, "add_eft");
  }
  return percent;
}

void AddWarSupplies(Handlers& handlers) {
  handlers.On(WarMsg::Reqgetuseraction, [](Visit& visit) {
    visit.Answer(WarMsg::Resgetuseraction, WarSays(ActionPoints(visit)));
  });
  handlers.On(WarMsg::Reqgetusermove,
              [](Visit& visit) { visit.Answer(WarMsg::Resgetusermove, MovePoints(visit)); });
  handlers.On(WarMsg::Reqdobuyaction, BuyAction);
  handlers.On(WarMsg::Reqdobuymove, BuyMoves);
  handlers.On(WarMsg::Reqgetuserprops_Pb, TellProps);
  handlers.On(WarMsg::Requseprop, UseProp);
  handlers.On(WarMsg::Reqresetprop, DealAnew);
}

}  // namespace game::world
