/*
 * Builds the state of the boss fight from one server reply and then counts it on locally. From
 * takes the reply apart; TickSecond and TickMinute measure no time themselves, so each relies on
 * being called once per second or minute. Both rates pass through WithStarHelp, so a help that
 * starts or runs out changes them at the next reading.
 */
#include "features/star_mansion/model/StarBossTally.h"

#include "app/Toolkit.h"
#include "app/tools/RandomTool.h"
#include "cards/model/CardLibraryModel.h"
#include "net/messages/Stars.pb.h"

namespace game {
namespace {

constexpr int kSecondsAMinute = 60;

/// Returns a rate as the running help of an id makes it.
double WithStarHelp(int rate, int id, const StarHelps& helps) {
  // A value of 150 turns a rate of 200 into 300. Without a running help, or without its row, the
  // plain rate stands.
  const bool runs = std::ranges::count(helps.effList, id, &StarHelps::Running::id) > 0;
  const auto row = runs ? StarSoulHelpInfoList::GetStarSoulHelpInfoById(id) : std::nullopt;
  return row ? double(rate) * row->value / 100 : rate;
}

StarHelps StarHelpsIn(const ProtocolBuf::Resgetuserstarboss_Pb& reply, UnixSeconds now) {
  StarHelps helps;
  for (const TextParts& help : TextParts::Entries(reply.help_info(), '|', ':', 3)) {
    const int id = help.Int(0);
    int64_t left = help.Int(2);
    if (StarHelps::IsHelp(id)) {
      // What is left counts from the later of the help's own start and the last settlement, which
      // is a_time for damage and s_time for yield. With start 1000, length 600, settlement 1200
      // and now 1500, 600 + 1200 - 1500 leaves 300 seconds.
      const int settled = id == StarSoulHelpInfo::kDamage ? reply.a_time() : reply.s_time();
      left += std::max(help.Int(1), settled) - now.value;
    }
    if (left >= 0) helps.effList.push_back({id, left});
  }
  for (const TextParts& bought : TextParts::Entries(reply.help_buy_info(), '|', ':', 2)) {
    // The id check also keeps the index inside the two places of buyArr.
    if (StarHelps::IsHelp(bought.Int(0))) helps.buyArr[size_t(bought.Int(0) - 1)] = bought.Int(1);
  }
  return helps;
}

}  // namespace

int64_t StarHelps::SecondsLeft(int id) const {
  const auto found = std::ranges::find(effList, id, &Running::id);
  return found == effList.end() ? 0 : found->left;
}

std::optional<StarBossTally> StarBossTally::From(const ProtocolBuf::Resgetuserstarboss_Pb& reply,
                                                 UnixSeconds now) {
  const auto boss = StarSoulBossInfoList::GetStarSoulBossInfoById(reply.b_id());
  if (!boss) return {};
  StarBossTally tally;
  tally.nowBoss = *boss;
  tally.nowBossHp = reply.red();
  tally.SetPower(reply.score());
  tally.fastNum = reply.e_num();
  tally.helps = StarHelpsIn(reply, now);
  tally.getTimeMax = DBConfig::GetInt("star_soul_boss_max_minute");
  const int waited = ToInt32(double(now - reply.s_time()));
  // With a limit of 600 minutes, endTime stops at 36000 seconds.
  tally.endTime = std::min(waited, tally.getTimeMax * kSecondsAMinute);
  tally.getTimeNow = waited / kSecondsAMinute;
  // "0" stands for an empty line-up and must not be read as card record 0.
  if (reply.general_info() != "0") tally.heroIds = ParseInts(reply.general_info());
  tally.heronum = reply.general_num();
  return tally;
}

// --- What is shown

float StarBossTally::LifeLeft() const {
  // Damage of 250 against a life of 1000 leaves 0.75. The first test keeps the share from falling
  // below 0 when the damage has run past his life, and prevents a division by zero.
  return IsFull() || nowBoss.npc_red <= 0 ? 0
                                          : float(1 - double(nowBossHp) / double(nowBoss.npc_red));
}

float StarBossTally::Collected() const {
  return getTimeMax == 0 ? 0 : float(getTimeNow) / float(getTimeMax);
}

float StarBossTally::DamageRate() const {
  return float(WithStarHelp(nowAtt, StarSoulHelpInfo::kDamage, helps));
}

float StarBossTally::YieldRate() const {
  return float(WithStarHelp(nowBoss.num, StarSoulHelpInfo::kYield, helps));
}

int StarBossTally::aoNowAtt() const {
  return ToInt32(WithStarHelp(nowAtt, StarSoulHelpInfo::kDamage, helps));
}

// endTime is negative when the last collection lies ahead of the given time; no clock is shown
// then.
std::string StarBossTally::TimeText() const { return endTime < 0 ? "" : ClockText(endTime); }

// --- Counting on

void StarBossTally::SetPower(int power) {
  // The damage follows from the power, so both are set together.
  nowPow = power;
  nowAtt = ToInt32(float(power) * DBConfig::GetFloat("star_soul_boss_score_ratio"));
}

void StarBossTally::TickSecond() { endTime = std::min(endTime + 1, getTimeMax * kSecondsAMinute); }

void StarBossTally::TickMinute() {
  // Helps age before the damage is added: one with 60 seconds left is removed first, and this
  // minute counts at the plain rate.
  for (StarHelps::Running& help : helps.effList) help.left -= kSecondsAMinute;
  std::erase_if(helps.effList, [](const StarHelps::Running& help) { return help.left <= 0; });
  nowBossHp += aoNowAtt();
  if (getTimeMax != 0) ++getTimeNow;
}

void StarBossTally::AddHelp(const StarSoulHelpInfo& help) {
  auto running = std::ranges::find(helps.effList, help.id, &StarHelps::Running::id);
  // The insertion may move the list's storage, so the iterator is taken anew from its result. A
  // help that already runs is extended: 30 minutes more add 1800 seconds to what is left.
  if (running == helps.effList.end()) running = helps.effList.insert(running, {help.id, 0});
  running->left += int64_t(help.time) * kSecondsAMinute;
  if (StarHelps::IsHelp(help.id)) ++helps.buyArr[size_t(help.id - 1)];
}

std::vector<int> GeneralsOnStarField(const std::vector<int>& records) {
  constexpr size_t kMostOnField = 5;
  std::vector<int> generals;
  const auto add = [&](int record) {
    const CardRecord card = GetModel<CardLibraryModel>().GetCard(record);
    // Both passes below go through this limit of five.
    if (!card || generals.size() == kMostOnField) return;
    const int general = card->generalInfo->id;
    if (std::ranges::count(generals, general) == 0) generals.push_back(general);
  };
  if (records.size() > kMostOnField) {
    std::vector<int> drawn;
    while (drawn.size() < kMostOnField) {
      drawn.push_back(RandomTool::GetRandom(std::views::iota(0, int(records.size())), drawn));
    }
    for (const int place : drawn) add(records[size_t(place)]);
  }
  // Fills the places that the draw left open because a card was gone or a general came twice.
  // Those already chosen are passed over, and a line-up of five or fewer is simply taken in order.
  std::ranges::for_each(records, add);
  return generals;
}

}  // namespace game
