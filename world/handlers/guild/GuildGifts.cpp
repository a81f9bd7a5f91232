// Red gifts. The members grab all shares but one at once, and that one too after an hour.
#include "net/messages/Login.pb.h"
#include "world/handlers/Pay.h"
#include "world/handlers/guild/GuildHandlers.h"

namespace game::world {
namespace {

constexpr Report kGiftIsEmpty{2628};

constexpr int kLuckyShares = 1, kLastShareWaits = kHour;
constexpr size_t kLongestGiftWords = 20;
constexpr int kGiftsRemembered = 30;

/// A gift of the guild, in one note: "sender|pack|time|words", and one for those who took a share.
struct GuildGift {
  GuildGift(int id, const Visit& visit) : id(id) {
    const TextParts noted(std::as_const(visit.role.notes).Text(Note()), '|');
    sender = noted.Text(0), time = noted.Int(2), words = noted.Text(3);
    takers = TextParts::Entries(std::as_const(visit.role.notes).Text(Note() + "/takers"));
    if (const auto pack = visit.realm.rows.Find("DB/union_money_list", noted.Int(1))) {
      type = pack->Int("type"), shares = pack->Int("num"), gold = pack->Int("money");
    }
  }

  std::string Note() const { return Format("guild/gift/{0}", id); }
  int Left() const { return shares - int(takers.size()); }
  int PlaceOf(const std::string& uid) const {
    const auto found =
        std::ranges::find(takers, uid, [](const TextParts& taker) { return taker.Text(0); });
    return found == takers.end() ? -1 : int(found - takers.begin());
  }

  /// Lucky shares go in pairs, of which one gets what the other lacks.
  int Share(int place) const {
    const int even = gold / shares + (place == 0 ? gold % shares : 0);
    if (type != kLuckyShares || (place ^ 1) >= shares) return even;
    const int luck = (time + place / 2 * 7) % (gold / shares);
    return place % 2 == 0 ? even + luck : even - luck;
  }

  void Take(const std::string& uid, int moment, Visit& visit) {
    const std::string taker = Format("{0}:{1}", uid, moment);
    Append(visit.role.notes.Text(Note() + "/takers"), taker);
    takers.emplace_back(taker, ':');
  }

  void Write(auto& record) const {
    record.set_desc(words);
    record.set_type(type);
    record.set_num(shares);
    record.set_use_num(int(takers.size()));
  }

  std::string ChatLine() const { return Format("red|{0}|0|{1}|{2}|{3}", sender, id, type, words); }

  int id, time = 0, type = 0, shares = 0, gold = 0;
  std::string sender, words;
  std::vector<TextParts> takers;  // "uid:time"
};

/// Returns a gift after the members have had their turn. An unknown one has no shares.
GuildGift GiftByNow(int id, Visit& visit) {
  GuildGift gift(id, visit);
  const bool isLate = visit.Now() >= gift.time + kLastShareWaits;
  const int spared = isLate || gift.PlaceOf(visit.role.uid) >= 0 ? 0 : 1;
  if (gift.Left() <= spared) return gift;
  const GuildState guild = *OwnGuild(visit);
  for (const GuildMate& mate : guild.lords) {
    if (gift.Left() <= spared || gift.PlaceOf(mate.lord->uid) >= 0) continue;
    gift.Take(mate.lord->uid, gift.time + (gift.Left() == 1 && isLate ? kLastShareWaits : 0),
              visit);
  }
  return gift;
}

/// Returns the latest gifts, the newest first.
std::vector<GuildGift> RecentGifts(Visit& visit) {
  const int last = visit.role.notes.Number("member/lastGift");
  std::vector<GuildGift> gifts;
  for (int id = last; id > std::max(last - kGiftsRemembered, 0); --id) {
    if (GuildGift gift = GiftByNow(id, visit); gift.shares > 0) gifts.push_back(std::move(gift));
  }
  return gifts;
}

std::vector<GuildGift> OpenGifts(Visit& visit) {
  auto gifts = RecentGifts(visit);
  std::erase_if(gifts, [&](const GuildGift& gift) {
    return gift.Left() == 0 || gift.PlaceOf(visit.role.uid) >= 0;
  });
  return gifts;
}

void AddGift(const std::string& sender, int pack, const std::string& words, Visit& visit) {
  const int id = ++visit.role.notes.Number("member/lastGift");
  visit.role.notes.Text(Format("guild/gift/{0}", id)) =
      Format("{0}|{1}|{2}|{3}", sender, pack, visit.Now(), words);
  const std::string forgotten = GuildGift(id - kGiftsRemembered, visit).Note();
  visit.role.notes.Text(forgotten).clear();
  visit.role.notes.Text(forgotten + "/takers").clear();
  GiftByNow(id, visit);
}

void OrderGift(const Requnionsendmoney_Pb& asked, Visit& visit) {
  const auto pack = visit.realm.rows.Find("DB/union_money_list", asked.id());
  if (!pack) return visit.Refuse();
  if (!asked.desc().empty() && !ArePlainWords(asked.desc(), kLongestGiftWords))
    return visit.Refuse(kBadWords);
  const auto deliver = [pack = *pack, words = asked.desc()](Visit& buyer) {
    buyer.Give(pack.ItemsIn("reward"));
    // He may have left his guild while he paid.
    if (!HasGuild(buyer)) return buyer.Give({ItemType::Gold, 0, pack.Int("money")});
    AddGift(buyer.role.uid, pack.Int("id"), words, buyer);
    WriteLog(Logged::SentGift, SignedByPlayer(buyer), buyer);
    AnnounceGifts(buyer);
  };
  visit.Answer(Msg::Resunionsendmoney_Pb,
               PlaceOrder("DB/union_money_list", asked.id(), deliver, visit));
}

void GrabGift(const Reqonlyidint_Pb& asked, Visit& visit) {
  GuildGift gift = GiftByNow(asked.id(), visit);
  if (gift.PlaceOf(visit.role.uid) >= 0) return visit.Refuse(HadAlready);
  if (gift.Left() <= 0) return visit.Refuse(kGiftIsEmpty);
  gift.Take(visit.role.uid, visit.Now(), visit);
  Resuniongetmoney_Pb answer;
  WritePerson(visit.realm.cast.Find(gift.sender), visit, answer);
  answer.set_desc(gift.words);
  answer.set_num(gift.Share(gift.PlaceOf(visit.role.uid)));
  visit.Give({ItemType::Gold, 0, answer.num()});
  visit.Answer(Msg::Resuniongetmoney_Pb, answer);
}

void TellShares(const Reqonlyidint_Pb& asked, Visit& visit) {
  const GuildGift gift = GiftByNow(asked.id(), visit);
  if (gift.shares == 0) return visit.Refuse();
  Resunionsendmoneyinfo_Pb answer;
  WritePerson(visit.realm.cast.Find(gift.sender), visit, answer);
  gift.Write(answer);
  for (int place = 0; const TextParts& taker : gift.takers) {
    Unionredget& share = *answer.add_unionredget();
    WritePerson(visit.realm.cast.Find(taker.Text(0)), visit, share);
    share.set_get_time(DateText(taker.Int(1)));
    share.set_get_num(gift.Share(place++));
    answer.set_over_time(taker.Int(1) - gift.time);
  }
  visit.Answer(Msg::Resunionsendmoneyinfo_Pb, answer);
}

void TellOpenGifts(Visit& visit) {
  Resunionmoneyrobs_Pb answer;
  for (const GuildGift& gift : OpenGifts(visit)) {
    Unionrobs& record = *answer.add_unionrobs();
    WritePerson(visit.realm.cast.Find(gift.sender), visit, record);
    gift.Write(record);
    record.set_id(gift.id);
    record.set_send_time(DateText(gift.time));
  }
  visit.Answer(Msg::Resunionmoneyrobs_Pb, answer);
}

void TellSentGifts(Visit& visit) {
  Resunionsendmoneylog_Pb answer;
  for (const GuildGift& gift : RecentGifts(visit)) {
    if (gift.sender != visit.role.uid) continue;
    Unionsendmoneylog& record = *answer.add_unionsendmoneylog();
    gift.Write(record);
    record.set_id(gift.id);
    record.set_send_time(DateText(gift.time));
    record.set_money(gift.gold);
  }
  visit.Answer(Msg::Resunionsendmoneylog_Pb, answer);
}

void TellGrabbedGifts(Visit& visit) {
  Resuniongetmoneylog_Pb answer;
  for (const GuildGift& gift : RecentGifts(visit)) {
    const int place = gift.PlaceOf(visit.role.uid);
    if (place < 0) continue;
    const Lord* sender = visit.realm.cast.Find(gift.sender);
    Uniongetmoneylog& record = *answer.add_uniongetmoneylog();
    record.set_id(gift.id);
    record.set_uid(gift.sender);
    record.set_name(sender ? sender->name : visit.Main().name());
    record.set_desc(gift.words);
    record.set_type(gift.type);
    record.set_get_num(gift.Share(place));
    record.set_get_time(DateText(gift.takers[size_t(place)].Int(1)));
  }
  visit.Answer(Msg::Resuniongetmoneylog_Pb, answer);
}

}  // namespace

void SendMembersGift(const GuildState& guild, Visit& visit) {
  AddGift(guild.lords.front().lord->uid, 1, "今日也要同心协力！", visit);
}

int GiftsToGrab(Visit& visit) { return int(OpenGifts(visit).size()); }

void AnnounceGifts(Visit& visit) {
  int& announced = visit.role.notes.Number("guild/announcedGift");
  for (const GuildGift& gift : OpenGifts(visit)) {
    if (gift.id > announced) SayToGuild(gift.ChatLine(), visit);
  }
  announced = visit.role.notes.Number("member/lastGift");
}

void AddGuildGifts(MemberHandlers& handlers) {
  handlers.On(Msg::Requnionsendmoney_Pb, OrderGift);
  handlers.On(Msg::Requniongetmoney_Pb, GrabGift);
  handlers.On(Msg::Requnionsendmoneyinfo_Pb, TellShares);
  handlers.On(Msg::Requnionmoneyrobs_Pb, TellOpenGifts);
  handlers.On(Msg::Requnionsendmoneylog_Pb, TellSentGifts);
  handlers.On(Msg::Requniongetmoneylog_Pb, TellGrabbedGifts);
  // The chat keeps no line of the guild, so each session hears of the open gifts anew.
  handlers.all.OnLogin([](Visit& visit) { visit.role.notes.Number("guild/announcedGift") = 0; });
}

}  // namespace game::world
