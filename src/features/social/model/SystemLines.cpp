/*
 * Words the chat server's own lines for display. Each public function picks its fields by
 * position, looks up the table rows they name and fills a text pattern. Nullopt means that the
 * line cannot be worded, while an empty string means that there is nothing to tell this player.
 * For "tips" lines, TipsText picks the pattern, FillTip fills it, and TipArguments remembers along
 * the way whether something was missing.
 */
#include "features/social/model/SystemLines.h"

#include "app/Toolkit.h"
#include "app/tables/CountryDef.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/equipment/NewEquipInfo.h"
#include "features/guild/model/UnionBossInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/home/model/GoddessInfo.h"
#include "features/social/model/ChatData.h"
#include "features/state_war/model/CityInfo.h"
#include "player/model/NoticeInfo.h"
#include "player/model/PropInfo.h"

namespace game {
namespace {

constexpr TextId kSideWei{3091}, kSideShu{3092}, kSideWu{3093};
constexpr TextId<1> kBeatHim{4178}, kLostToHim{4179}, kHeBeatYou{4180}, kHeLostToYou{4181};
constexpr TextId<3> kCityTaken{14180};
constexpr TextId<2> kBossCalled{4074};
constexpr TextId<1> kBossFell{4075};
constexpr TextId kYouJoined{4076}, kYouLeft{4079}, kYouWereDismissed{4080};
constexpr TextId<1> kHeJoined{4078}, kHeLeft{4081}, kHeWasDismissed{4082};
constexpr TextId<3> kStageOpened{4083};
constexpr TextId<2> kImpeached{4084};

constexpr int kLastTip = 16;

/// The arguments of a "tips" line. Asking for one that is missing, or for a row that is, spoils it.
class TipArguments {
 public:
  // Only a reference is kept, so the parts must outlive this object.
  explicit TipArguments(const TextParts& line) : line(line) {}
  bool isSpoilt = false;

  std::string Words(int field) {
    // The flag is only ever raised, so the order in which Format's arguments are evaluated does
    // not matter.
    isSpoilt |= field >= line.Count();
    return PlainLine(line.Text(field));
  }
  // Does not spoil the tip by itself. In FillTip a missing number shows up through the row lookup
  // it feeds, or through a later field read by Words.
  int Number(int field) const { return line.Int(field); }

  template <class Found>
  auto RowOf(const Found& found) {
    // A missing row is replaced by an empty one, so that formatting can run to its end and the
    // caller checks the flag once.
    isSpoilt |= !found;
    return found ? *found : std::remove_cvref_t<decltype(*found)>{};
  }
  std::string QualityName(int quality) { return Coloured(quality, Quality(quality).name); }
  // The colour marks are added here, after PlainLine has replaced the brackets in players' words,
  // so only marks made here take effect around a name.
  std::string Coloured(int quality, const std::string& name) {
    return Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByColorId(Quality(quality).color),
                  name);
  }
  std::string GeneralName(int id) { return RowOf(GeneralInfoList::GetGeneralInfoById(id)).name; }

 private:
  QualityInfo Quality(int id) { return RowOf(QualityInfoList::GetQualityInfoById(id)); }
  const TextParts& line;
};

std::string FillTip(int id, const std::string& pattern, TipArguments& a) {
  switch (id) {
    case 1:
      return Format(pattern, a.Words(2), a.GeneralName(a.Number(3)), a.QualityName(a.Number(4)));
    case 2:
    case 12: {
      // The colour comes from the card, but the name from the general that the card points to.
      const CardInfo card = a.RowOf(CardInfoList::GetCardInfoById(a.Number(3)));
      return Format(pattern, a.Words(2), a.Coloured(card.quality, a.GeneralName(card.g_id)));
    }
    case 3:
    case 9:
      return Format(pattern, a.Words(2), a.Words(3));
    case 4: {
      const auto piece = a.RowOf(NewEquipInfoList::GetNewEquipInfoById(a.Number(3)));
      return Format(pattern, a.Words(2), a.QualityName(piece.quality),
                    a.Coloured(piece.quality, piece.name));
    }
    case 5: {
      const auto stone = a.RowOf(Find<StoneInfo>(a.Number(3)));
      return Format(pattern, a.Words(2), stone.lv, a.Coloured(stone.quality, stone.name));
    }
    case 6:
      return Format(pattern, a.Words(2), a.RowOf(Find<GoddessInfo>(a.Number(3))).name, a.Words(4));
    case 8:
    case 13:
      // The country is no row lookup here, but Words(3) spoils a line too short to hold field 2.
      return Format(pattern, CountryDef::GetCountryNameById(a.Number(2)), a.Words(3));
    case 10:
    case 11:
      // Field 2 is not used by these two kinds, so the words start at field 3.
      return Format(pattern, a.Words(3), a.RowOf(Find<UnionBossInfo>(a.Number(4))).name);
    case 14:
    case 15:
      return Format(pattern, a.Words(2));
    case 16:
      return Format(pattern, a.Words(2), a.Words(3), a.Words(4));
    default:
      // Within the range that TipsText lets through, only 7 has no case, and its pattern needs no
      // arguments.
      return pattern;
  }
}

}  // namespace

std::optional<std::string> TipsText(const TextParts& line) {
  if (!line.IsInt(1)) return {};
  const int id = line.Int(1);
  if (id < 1 || id > kLastTip) {
    std::string words;
    // Such a line brings its own words, joined without the separators: "tips|20|a|b" gives "ab".
    for (int field = 2; field < line.Count(); ++field) words += line.Text(field);
    return words;
  }
  TipArguments arguments(line);
  // A missing notice row spoils the tip as well, so an empty pattern is not returned as a success.
  std::string words = FillTip(id, arguments.RowOf(Find<NoticeInfo>(id)).content, arguments);
  return arguments.isSpoilt ? std::nullopt : std::optional(std::move(words));
}

std::string StudyText(const TextParts& line, const std::string& ownUid) {
  // The result is that of the first player, so for the second one "1" means a defeat.
  const bool won = line.Text(5) == "1";
  if (line.Text(1) == ownUid) return Text(won ? kBeatHim : kLostToHim, PlainName(line.Text(4)));
  if (line.Text(3) == ownUid) return Text(won ? kHeBeatYou : kHeLostToYou, PlainName(line.Text(2)));
  return "";
}

std::string GetCountryName(const std::string& id) {
  // Every id other than "1" and "2" falls to the third side.
  return Text(id == "1" ? kSideWei : id == "2" ? kSideShu : kSideWu);
}

std::optional<std::string> CityChangeText(const TextParts& line) {
  if (line.Count() < 4) return {};
  const auto city = Find<CityInfo>(line.Int(1));
  if (!city) return {};
  // The winner in field 3 is named before the loser in field 2.
  return Text(kCityTaken, GetCountryName(line.Text(3)), GetCountryName(line.Text(2)), city->name);
}

std::optional<std::string> UnionSystemText(const TextParts& line, const std::string& ownUid) {
  const std::string& kind = line.Text(0);
  const auto name = [&](int field) { return PlainName(line.Text(field)); };
  // Only "add" and "leave" use this, as field 1 holds a name or a boss id in other kinds.
  const bool isOwn = line.Text(1) == ownUid;
  if (kind == "callboss" || kind == "bossdie") {
    const bool isCall = kind == "callboss";
    // "callboss" names the caller first and the boss in field 2, while "bossdie" has the boss in
    // field 1.
    const auto boss = Find<UnionBossInfo>(line.Int(isCall ? 2 : 1));
    if (!boss) return {};
    return isCall ? Text(kBossCalled, name(1), boss->name) : Text(kBossFell, boss->name);
  }
  if (kind == "stage") {
    const auto stage = Find<UnionStageInfo>(line.Int(4));
    if (!stage) return {};
    return Text(kStageOpened, name(2), stage->name, stage->lv);
  }
  // The boss and stage kinds have returned by now, so what is left over is unknown and gives an
  // empty text, not a failure.
  if (kind != "add" && kind != "leave" && kind != "impeachment") return "";
  // "leave" needs a fourth field, which tells a member who went by himself from one who was
  // dismissed.
  if (line.Count() < (kind == "leave" ? 4 : 3)) return {};
  if (kind == "impeachment") return Text(kImpeached, name(1), name(2));
  if (kind == "add") return isOwn ? Text(kYouJoined) : Text(kHeJoined, name(2));
  const bool wentByHimself = line.Text(3) == "1";
  if (isOwn) return Text(wentByHimself ? kYouLeft : kYouWereDismissed);
  return Text(wentByHimself ? kHeLeft : kHeWasDismissed, name(2));
}

}  // namespace game
