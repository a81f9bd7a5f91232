/*
 * Makes up the lords and guilds from a list and the tables, then answers questions about them.
 * Each query goes through Load, which builds the cast at the first call and keeps it. The pointers
 * handed out lead into that store and stay good as long as the Cast lives. Nearly all of a lord
 * follows from his number, so the same list and tables give the same cast again.
 */
#include "world/rules/lords/Cast.h"

#include "world/rules/Lists.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

constexpr int kLords = 60, kFirstLordUid = 9001, kLowestLordLevel = 3;
constexpr int kNamedEvery = 5;  // so many lords, one is written in the list
constexpr int kCountries = 3, kLevelsPerVip = 12;

constexpr const char* kHomes[] = {"涿郡", "颍川", "庐江", "南阳", "陇西", "琅琊", "吴郡"};

/// The professions that a lord fills his line-up with: guard, blade, bow, far magic, healer.
constexpr int kRoles[] = {3, 1, 4, 5, 6};

/// Puts his home before the name, so that no name that the client draws for a player is taken.
std::string NickName(int number, Rows& rows) {
  std::vector<std::string> parts[2];
  for (const Row& row : rows.All("ClientDB/nick_name")) {
    parts[row.Int("type") == 1 ? 0 : 1].push_back(row.Text("content"));
  }
  // The family names go round, and each round shifts the second part. With 20 families, number 25
  // takes home 4, family 5 and round 1, and so second part 26, wrapped to the size of that list.
  // Neither list may be empty.
  const int family = number % std::ssize(parts[0]), round = number / std::ssize(parts[0]);
  return kHomes[number % std::size(kHomes)] + parts[0][family] +
         parts[1][(round + family * 5) % parts[1].size()];
}

// Adds one general for each role but the favourite's own, until there are five. If the favourite
// has none of these professions, the healer is the one left out. As the professions differ, no
// general comes twice.
std::vector<int> LineUpAround(int favourite, int number, Rows& rows) {
  const auto professionOf = [&](int general) {
    return rows.Find("DB/general_list", general).value().Int("profession");
  };
  std::vector<int> lineUp{favourite};
  for (const int role : kRoles) {
    if (role == professionOf(favourite) || lineUp.size() == kLineUpSize) continue;
    std::vector<int> fitting = Generals(rows);
    std::erase_if(fitting, [&](int general) { return professionOf(general) != role; });
    // Number 12 and role 4 give 12 + 2 + 4 = 18, which is place 8 among 10 generals. The table
    // needs at least one collectable general of each role.
    lineUp.push_back(fitting.at((number + number / kNamedEvery + role) % fitting.size()));
  }
  return lineUp;
}

}  // namespace

int Lord::Card() const { return CardId(generals.front(), quality); }

const Cast::All& Cast::Load() const {
  if (!all.lords.empty()) return all;
  All read;
  std::vector<ListLine> named;
  std::vector<std::string> sentences;
  for (const ListLine& line : ReadList(file)) {
    if (line.Word(0) == "lord") {
      named.push_back(line);
    } else if (line.Word(0) == "says") {
      sentences.push_back(line.Word(1));
    } else {
      // Guilds get ids from 1 in the order of the list, and the countries go round: the first and
      // the fourth both belong to country 1.
      const int before = int(read.guilds.size());
      read.guilds.push_back({before + 1, before % kCountries + 1, line.Word(1), line.Word(2)});
    }
  }
  const std::vector<int> generals = Generals(rows);
  for (int number = 0; number < kLords; ++number) {
    // Picks the numbers 4, 9, 14 and so on, which take the list's lords in order. Sixty lords need
    // twelve such lines; at() throws if there are fewer.
    const bool isNamed = number % kNamedEvery == kNamedEvery - 1;
    const ListLine* line = isNamed ? &named.at(number / kNamedEvery) : nullptr;
    const Guild& guild = read.guilds.at(number % read.guilds.size());
    // The reference holds for this round of the loop, since nothing more is added to the vector
    // until the next.
    Lord& lord = read.lords.emplace_back();
    lord.uid = std::to_string(kFirstLordUid + number);
    lord.name = line ? line->Word(1) : NickName(number, rows);
    lord.sentence = line ? line->Word(3) : sentences.at(number % sentences.size());
    lord.level = kLowestLordLevel + number;
    lord.vipLevel = lord.level / kLevelsPerVip;
    lord.country = guild.country;
    lord.guild = guild.id;
    lord.quality = QualityFor(lord.level);
    // Steps of seven keep neighbours in level from having neighbours in the table: lord 3 among 50
    // generals leads with the one at place 21.
    const int favourite = line ? line->Int(2) : generals.at(number * 7 % generals.size());
    lord.generals = LineUpAround(favourite, number, rows);
    for (const int general : lord.generals) {
      // Needs the level and the generals set above, and adds up par scores without any bonus.
      lord.score += ParStrength(rows, general, lord.level).power.score;
    }
  }
  // Stored when complete, so an exception on the way leaves the cast empty and the next call
  // starts afresh.
  return all = std::move(read);
}

const Lord* Cast::Find(const std::string& uid) const {
  const auto found = std::ranges::find(Lords(), uid, &Lord::uid);
  return found == Lords().end() ? nullptr : &*found;
}

const Lord* Cast::Named(const std::string& name) const {
  const auto found = std::ranges::find(Lords(), name, &Lord::name);
  return found == Lords().end() ? nullptr : &*found;
}

const Guild* Cast::FindGuild(int id) const {
  const auto found = std::ranges::find(Guilds(), id, &Guild::id);
  return found == Guilds().end() ? nullptr : &*found;
}

std::vector<const Lord*> Cast::MembersOf(int guild) const {
  std::vector<const Lord*> members;
  for (const Lord& lord : Lords()) {
    // The lords run from the weakest up, so inserting at the front puts the highest level first.
    // An unknown guild gives an empty list.
    if (lord.guild == guild) members.insert(members.begin(), &lord);
  }
  return members;
}

std::vector<const Lord*> Cast::Near(int level, int count) const {
  std::vector<const Lord*> near;
  for (const Lord& lord : Lords()) near.push_back(&lord);
  // The sort is stable: for level 10, the lord of level 9 comes before the one of level 11.
  std::ranges::stable_sort(near, {},
                           [&](const Lord* lord) { return std::abs(lord->level - level); });
  // The limit keeps resize from adding null pointers when more lords are asked for than there are.
  near.resize(std::clamp(count, 0, kLords));
  return near;
}

std::vector<Ranked> Cast::Ranking(const std::function<int(const Lord&)>& valueOf,
                                  int players) const {
  // The player goes in first and the sort is stable, which is how he wins a tie. Ranks are places,
  // so equal values still get different ranks.
  std::vector<Ranked> ranking{{nullptr, players, 0}};
  for (const Lord& lord : Lords()) ranking.push_back({&lord, valueOf(lord), 0});
  std::ranges::stable_sort(ranking, std::greater(), &Ranked::value);
  for (size_t i = 0; i < ranking.size(); ++i) ranking[i].rank = int(i) + 1;
  return ranking;
}

}  // namespace game::world
