/*
 * Turns the ladder's tables and the server's packed texts into what its screens show: rewards,
 * tier names, rivals, log lines and the shelves of the honor shop. Texts are split into fields,
 * and the first field or the type picks the reader. Rivals and log lines that can't be read come
 * back empty, so callers must check for that. Names of rivals get a server suffix, either from the
 * fields sent along or from the player's own server.
 */
#include "features/pvp/model/LadderRules.h"

#include "app/start/AppData.h"
#include "features/pvp/model/ServerSuffix.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId<2> kBeatPlayer{4039}, kLostToPlayer{4040};
constexpr TextId<1> kFellToTier{4041};
constexpr TextId<1> kBeatNpc{4042}, kLostToNpc{4044};
constexpr TextId kAndWasPromoted{4043}, kAndFailedPromotion{4045};
constexpr TextId<1> kHeldAgainst{4046}, kWasBeatenBy{4047};

/// Reads "1|id|name|kind|won|credit|tier|time|sname|pname".
LadderLogLine AttackLine(const TextParts& line) {
  const std::string& kind = line.Text(3);
  const bool isNpc = kind == "3", won = line.Text(4) == "1", hasNewTier = line.Text(6) != "0";
  std::string name = line.Text(2);
  // Kind "1" takes its suffix from the last two fields of the line, while "2" and "3" count as the
  // player's own server.
  if (kind == "1") name += GetServerSuffix(line.Text(9), line.Text(8));
  if (kind == "2" || isNpc) name += OwnServerSuffix();

  std::string info;
  if (isNpc && won) {
    info = Text(kBeatNpc, name) + (hasNewTier ? Text(kAndWasPromoted) : "");
  } else if (isNpc) {
    // After a defeat by an NPC, a credit other than 0 marks a failed promotion; the tier field is
    // not looked at.
    info = Text(kLostToNpc, name) + (line.Int(5) != 0 ? Text(kAndFailedPromotion) : "");
  } else if (won) {
    info = Text(kBeatPlayer, name, line.Text(5));
  } else {
    // A loss of -15 is shown as 15. The value is widened first because the lowest int has no
    // positive counterpart.
    info = Text(kLostToPlayer, name, std::to_string(std::abs(int64_t(line.Int(5)))));
    if (hasNewTier) info += Text(kFellToTier, TierName(line.Int(6)));
  }
  return {info, won, line.Int(7)};
}

/// Reads "2|id|name|outcome|time|sname|pname".
LadderLogLine DefenceLine(const TextParts& line) {
  const std::string& outcome = line.Text(3);
  const bool won = outcome == "1";
  std::string name = line.Text(2);
  // Outcomes "0" and "2" are both defeats; they differ in where the suffix comes from.
  if (won || outcome == "0") name += GetServerSuffix(line.Text(6), line.Text(5));
  if (outcome == "2") name += OwnServerSuffix();
  return {Text(won ? kHeldAgainst : kWasBeatenBy, name), won, line.Int(4)};
}

/// Reads "uid:name:type".
std::optional<Opponent> RivalOf(const TextParts& entry, const Resmultsportscanatk_Pb& offer) {
  if (entry.Count() < 3) return {};
  // Type "1" is a player, whose details must be among those sent with the offer. Any other type is
  // looked up as an NPC's row. If neither is found, there is no rival.
  if (entry.Text(2) != "1") {
    const auto npc = Find<BestKingNpcInfo>(entry.Int(0));
    return npc ? std::optional(Opponent::Of(*npc, entry.Text(1))) : std::nullopt;
  }
  for (const Musduserinfo& player : offer.musduserinfo()) {
    if (player.uid() == entry.Text(0)) return Opponent::Of(player, entry.Text(1));
  }
  return {};
}

}  // namespace

std::vector<BestKingRewardInfo> BestKingRewardList::GetRewardList() {
  std::vector<BestKingRewardInfo> bands = All<BestKingRewardInfo>();
  // The negated id puts higher tiers first, and the smaller `min_rank` puts better bands first:
  // tier 3 up to rank 1, tier 3 up to rank 10, then tier 2.
  std::ranges::stable_sort(bands, {},
                           [](const auto& band) { return std::pair(-band.id, band.min_rank); });
  return bands;
}

Items BestKingRewardList::RewardOf(int tier, int rank) {
  std::string reward;
  for (const BestKingRewardInfo& band : GetRewardList()) {
    // `max_rank` is the smaller number: a band with `max_rank` 11 and `min_rank` 20 holds rank 15.
    // The loop goes on after a match, so a later one replaces it.
    if (band.id == tier && band.max_rank <= rank && rank <= band.min_rank) reward = band.reward;
  }
  return ParseItems(reward, SkipBroken);
}

std::string TierName(int tier) {
  // An unknown tier gives an empty name.
  return Find<BestKingLvInfo>(tier).value_or(BestKingLvInfo()).name;
}

std::string CreditText(int credit, int tier) {
  // The goal stands in the row of the next tier. With a credit of 120 and a `need_credit` there of
  // "200|5", the text is "120/200"; at the top tier it is just "120".
  const auto next = Find<BestKingLvInfo>(tier + 1);
  return std::to_string(credit) + (next ? "/" + TextParts(next->need_credit, '|').Text(0) : "");
}

std::string OwnServerSuffix() {
  std::string_view zone = AppData::Get().zoneSName;
  if (zone.starts_with('s')) zone.remove_prefix(1);  // the platform writes "s2" for the second
  return GetServerSuffix(AppData::Get().gmChannel, zone);
}

ItemData LadderProp() {
  const TextParts prop(DBConfig::GetString("mult_sports_war_need_prop"), '|');
  return {ItemType::Prop, prop.Int(0), prop.Int(1)};
}

Opponent Opponent::Of(const BestKingNpcInfo& npc, std::string name) {
  // The NPC's row travels with the rival; a player's rival has that place empty.
  return {std::to_string(npc.id), std::move(name), OwnServerSuffix(), npc, npc.score, npc.s_lv,
          "g_" + npc.pic,         npc.pic_qua};
}

Opponent Opponent::Of(const Musduserinfo& player, std::string name) {
  return {player.uid(),
          std::move(name),
          GetServerSuffix(player.pname(), player.sname()),
          {},
          player.score(),
          player.s_lv(),
          player.head(),
          player.head_quality()};
}

std::vector<std::optional<Opponent>> OfferedRivals(const Resmultsportscanatk_Pb& offer) {
  std::vector<std::optional<Opponent>> rivals;
  for (const std::string& entry : SplitText(offer.can_atk())) {
    // An entry without a rival keeps its empty place, so positions still match those of the offer.
    rivals.push_back(RivalOf(TextParts(entry, ':'), offer));
  }
  return rivals;
}

std::optional<LadderLogLine> LadderLogLine::Parse(std::string_view text) {
  const TextParts line(text, '|');
  // The required counts reach just as far as the time, at index 7 here and 4 below, so a line may
  // lack the server fields.
  if (line.Text(0) == "1" && line.Count() >= 8) return AttackLine(line);
  if (line.Text(0) == "2" && line.Count() >= 5) return DefenceLine(line);
  return {};
}

std::vector<BestKingMallPropInfo> HonorStock::Shelves() const {
  std::vector<BestKingMallPropInfo> shown = All<BestKingMallPropInfo>();
  // Goods whose limit is for good disappear once it is reached, while daily ones stay and only
  // move to the end.
  std::erase_if(
      shown, [&](auto& goods) { return goods.sell_type == SellInAll && HasReachedLimit(goods); });
  std::ranges::stable_sort(shown, {}, [&](const BestKingMallPropInfo& goods) {
    // False sorts before true: goods with `show_sort` 1 that are used up for today come after
    // available ones with 2. Equal goods keep the order of the table.
    return std::pair(goods.sell_type == SellDaily && HasReachedLimit(goods), goods.show_sort);
  });
  return shown;
}

}  // namespace game
