// The mastery boards. Each level of a type costs more than the one before; a reset returns them.
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

constexpr Report kNodeIsAtTop{3302};
constexpr const char* kMasteryNodes = "DB/general_mastery_list";
constexpr int kMasteryTypes = 3;
constexpr int kResetCoinsALevel = 5000, kResetGoldALevel = 5;

std::string NodeNote(int node) { return "mastery/node/" + std::to_string(node); }
std::string TypeNote(int type) { return "mastery/type/" + std::to_string(type); }

int NodeLevel(int node, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(NodeNote(node));
}

int LevelsInvested(int type, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(TypeNote(type));
}

/// The table names the first level that costs each price.
int PriceOfLevel(int number, const Visit& visit) {
  int price = 0;
  for (const Row& step : visit.realm.rows.All("DB/general_mastery_lv")) {
    if (step.Int("num") <= number) price = step.Int("need");
  }
  return price;
}

int NextMasteryPrice(int type, const Visit& visit) {
  return PriceOfLevel(LevelsInvested(type, visit) + 1, visit);
}

/// "unlock_id" is "node:level|...", all of which it needs.
bool IsNodeUnlocked(const Row& node, const Visit& visit) {
  return std::ranges::all_of(
      TextParts::Entries(node.Text("unlock_id")),
      [&](const TextParts& need) { return NodeLevel(need.Int(0), visit) >= need.Int(1); });
}

void TellMastery(Visit& visit) {
  Resgetmastery_Pb state;
  state.set_mastery_num(visit.Has(ItemType::Mastery));
  for (int type = 1; type <= kMasteryTypes; ++type) {
    Masterytype& told = *state.add_masterytype();
    told.set_type(type);
    told.set_up_num(LevelsInvested(type, visit));
  }
  visit.Answer(Msg::Resgetmastery_Pb, state);
}

void TellMasteryNodes(const Reqonlytype_Pb& asked, Visit& visit) {
  Resgetmasterylist_Pb list;
  list.set_up_need(NextMasteryPrice(asked.type(), visit));
  for (const Row& node : visit.realm.rows.All(kMasteryNodes)) {
    if (node.Int("type") != asked.type() || !IsNodeUnlocked(node, visit)) continue;
    Masteryeft& told = *list.add_masteryeft();
    told.set_m_id(node.Int("id"));
    told.set_lv(NodeLevel(node.Int("id"), visit));
  }
  visit.Answer(Msg::Resgetmasterylist_Pb, list);
}

void RaiseMasteryNode(const Reqmasteryuplv_Pb& asked, Visit& visit) {
  const auto node = visit.realm.rows.Find(kMasteryNodes, asked.m_id());
  if (!node || node->Int("type") != asked.type() || !IsNodeUnlocked(*node, visit))
    return visit.Refuse();
  if (NodeLevel(asked.m_id(), visit) >= node->Int("max_lv")) return visit.Refuse(kNodeIsAtTop);
  if (!visit.Pay({{ItemType::Mastery, 0, NextMasteryPrice(asked.type(), visit)}})) return;
  ++visit.role.notes.Number(NodeNote(asked.m_id()));
  ++visit.role.notes.Number(TypeNote(asked.type()));

  Resmasteryuplv_Pb answer;
  answer.set_up_need(NextMasteryPrice(asked.type(), visit));
  visit.Answer(Msg::Resmasteryuplv_Pb, answer);
}

void TellResetPrices(const Reqonlytype_Pb& asked, Visit& visit) {
  Resgetmasteryreset_Pb prices;
  prices.set_need_coin(LevelsInvested(asked.type(), visit) * kResetCoinsALevel);
  prices.set_need_gold(LevelsInvested(asked.type(), visit) * kResetGoldALevel);
  visit.Answer(Msg::Resgetmasteryreset_Pb, prices);
}

void ResetMastery(const Reqmasteryreset_Pb& asked, Visit& visit) {
  const int levels = LevelsInvested(asked.type(), visit);
  if (levels == 0) return visit.Refuse();
  const ItemData price = asked.use_type() == 1
                             ? ItemData(ItemType::Coin, 0, levels * kResetCoinsALevel)
                             : ItemData(ItemType::Gold, 0, levels * kResetGoldALevel);
  if (!visit.Pay({price})) return;

  for (int level = 1; level <= levels; ++level)
    visit.Give({ItemType::Mastery, 0, PriceOfLevel(level, visit)});
  for (const Row& node : visit.realm.rows.All(kMasteryNodes)) {
    if (node.Int("type") == asked.type()) visit.role.notes.Number(NodeNote(node.Int("id"))) = 0;
  }
  visit.role.notes.Number(TypeNote(asked.type())) = 0;
  AnswerGranted(visit);
}

/// Returns the percent by which a type raises each attribute.
std::map<int, float> MasteryPercents(int type, const Visit& visit) {
  std::map<int, float> percents;
  for (const Row& node : visit.realm.rows.All(kMasteryNodes)) {
    const int level = node.Int("type") == type ? NodeLevel(node.Int("id"), visit) : 0;
    if (level == 0) continue;
    const TextParts ids(node.Text("eft_ids"), '|'), bases(node.Text("init_eft_value"), '|'),
        steps(node.Text("up_lv_eft_value"), '|');
    for (int i = 0; i < ids.Count(); ++i)
      percents[ids.Int(i)] += bases.Float(i) + steps.Float(i) * float(level);
  }
  return percents;
}

/// Life, attack and the two defences each make up a quarter of a card's power.
void AddMasteryBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record,
                     Power& power) {
  Rows& rows = visit.realm.rows;
  for (const Row& type : rows.All("DB/general_mastery_type")) {
    if (LevelsInvested(type.Int("id"), visit) == 0) continue;
    const auto general = rows.Find("DB/general_list", card.c_id() / 1000);
    if (!general ||
        std::ranges::count(ParseInts(type.Text("profession")), general->Int("profession")) == 0)
      continue;

    const std::map<int, int> values = {
        {1, record.max_red()}, {2, record.atk()}, {6, record.def()}, {7, record.m_def()}};
    const auto share = [](int value, float percent) {
      return int(std::ceil(float(value) * percent / 100));
    };
    float sum = 0;
    for (const auto& [attribute, percent] : MasteryPercents(type.Int("id"), visit)) {
      AddAttribute(record, attribute, share(values.at(attribute), percent));
      sum += percent;
    }
    power.score += share(power.score, sum / float(values.size()));
  }
}

}  // namespace

void AddMastery(Handlers& handlers) {
  handlers.On(Msg::Reqgetmastery_Pb, TellMastery);
  handlers.On(Msg::Reqgetmasterylist_Pb, TellMasteryNodes);
  handlers.On(Msg::Reqmasteryuplv_Pb, RaiseMasteryNode);
  handlers.On(Msg::Reqgetmasteryreset_Pb, TellResetPrices);
  handlers.On(Msg::Reqmasteryreset_Pb, ResetMastery);
  handlers.AddBonus(AddMasteryBonus);
}

}  // namespace game::world
