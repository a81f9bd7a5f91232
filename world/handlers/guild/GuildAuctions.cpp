// The auction. A lot's five minutes begin when the player first sees it, and one member bids on it.
// A bid is taken at once, and given back unless it is the highest at the end.
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

constexpr Report kBiddingHasEnded{2615}, kBidIsNotHigher{2616}, kTooLittleCourage{2617};

constexpr int kBiddingTime = 5 * kMinute, kMostLots = 12;

constexpr std::string_view kBids = "member/bids/";
std::string BidsNote(int lot) { return Format("{0}{1}", kBids, lot); }  // "uid:price:time|..."

/// Replaces the bid that this bidder had made.
void NoteBid(int lot, const std::string& uid, int price, Visit& visit) {
  std::string& bids = visit.role.notes.Text(BidsNote(lot));
  for (const std::string& bid : SplitText(std::exchange(bids, ""))) {
    if (!bid.starts_with(uid + ":")) Append(bids, bid);
  }
  Append(bids, Format("{0}:{1}:{2}", uid, price, visit.Now()));
}

/// Returns the highest first; of equal ones the earlier.
std::vector<TextParts> BidsOn(int lot, const Visit& visit) {
  auto bids = TextParts::Entries(std::as_const(visit.role.notes).Text(BidsNote(lot)));
  std::ranges::stable_sort(bids, std::greater(), [](const TextParts& bid) { return bid.Int(1); });
  return bids;
}

int OwnBid(int lot, const Visit& visit) {
  for (const TextParts& bid : BidsOn(lot, visit)) {
    if (bid.Text(0) == visit.role.uid) return bid.Int(1);
  }
  return 0;
}

std::string BidderName(const TextParts& bid, const Visit& visit) {
  const Lord* lord = visit.realm.cast.Find(bid.Text(0));
  return lord ? lord->name : visit.Main().name();
}

void KnockDown(const Auctions& lot, Visit& visit) {
  const auto bids = BidsOn(lot.id(), visit);
  Auctionlogs& record =
      AddNewest(*visit.role.game.Change(Msg::Requnionauctionlog_Pb).mutable_auctionlogs());
  CopyShared(lot, record);
  record.set_name(bids.empty() ? "0" : BidderName(bids.front(), visit));
  record.set_max_price(bids.empty() ? 0 : bids.front().Int(1));
  if (!bids.empty() && bids.front().Text(0) == visit.role.uid) {
    SendMail(visit, "军团拍卖成交", "主公的出价最高，拍品随信奉上。",
             {{lot.item_type(), lot.item_id(), lot.item_num()}});
  } else {
    visit.Give({ItemType::UnionJiFen, 0, OwnBid(lot.id(), visit)});
  }
}

/// Bids are kept as long as their lot is listed.
void ForgetOldBids(Visit& visit) {
  const auto& lots = visit.role.game.Read(Msg::Requnionauction_Pb).auctions();
  const auto& finished = visit.role.game.Read(Msg::Requnionauctionlog_Pb).auctionlogs();
  std::erase_if(visit.role.notes.texts, [&](const auto& note) {
    if (!note.first.starts_with(kBids)) return false;
    const int lot = engine::ToInt(note.first.substr(kBids.size()));
    return !RecordWith(lots, lot, &Auctions::id) && !RecordWith(finished, lot, &Auctionlogs::id);
  });
}

void CloseEndedLots(Visit& visit) {
  const auto hasEnded = [&](const Auctions& lot) {
    return lot.end_time() != 0 && lot.end_time() <= visit.Now();
  };
  if (std::ranges::none_of(visit.role.game.Read(Msg::Requnionauction_Pb).auctions(), hasEnded))
    return;
  auto& lots = *visit.role.game.Change(Msg::Requnionauction_Pb).mutable_auctions();
  for (const Auctions& lot : lots) {
    if (hasEnded(lot)) KnockDown(lot, visit);
  }
  EraseRecords(lots, hasEnded);
  ForgetOldBids(visit);
}

void TellLots(Visit& visit) {
  CloseEndedLots(visit);
  const GuildState guild = *OwnGuild(visit);
  Resunionauction_Pb& auction = visit.role.game.Change(Msg::Requnionauction_Pb);
  auction.set_courage(visit.Has(ItemType::UnionJiFen));
  auction.clear_bidders();
  for (Auctions& lot : *auction.mutable_auctions()) {
    if (lot.end_time() == 0 && !guild.lords.empty()) {
      const Lord& bidder = *guild.lords[size_t(visit.Chance(int(guild.lords.size())))].lord;
      NoteBid(lot.id(), bidder.uid, 20 + 5 * visit.Chance(9), visit);
    }
    if (lot.end_time() == 0) lot.set_end_time(visit.Now() + kBiddingTime);
    if (const int price = OwnBid(lot.id(), visit)) {
      Bidders& bid = *auction.add_bidders();
      bid.set_a_id(lot.id());
      bid.set_price(price);
    }
  }
}

void Bid(const Requnionbidder_Pb& asked, Visit& visit) {
  const Auctions* lot = RecordWith(visit.role.game.Read(Msg::Requnionauction_Pb).auctions(),
                                   asked.id(), &Auctions::id);
  if (!lot || lot->end_time() <= visit.Now()) return visit.Refuse(kBiddingHasEnded);
  const int before = OwnBid(asked.id(), visit);
  if (asked.price() <= before) return visit.Refuse(kBidIsNotHigher);
  if (!visit.Take({{ItemType::UnionJiFen, 0, asked.price() - before}}))
    return visit.Refuse(kTooLittleCourage);
  NoteBid(asked.id(), visit.role.uid, asked.price(), visit);
  visit.Answer(Msg::Resunionbidder_Pb, Granted());
}

void TellBids(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto& finished = visit.role.game.Read(Msg::Requnionauctionlog_Pb).auctionlogs();
  if (!RecordWith(finished, asked.id(), &Auctionlogs::id)) return visit.Refuse();
  Resunionbidderlog_Pb answer;
  for (const TextParts& bid : BidsOn(asked.id(), visit)) {
    Bidderlogs& record = *answer.add_bidderlogs();
    record.set_name(BidderName(bid, visit));
    record.set_price(bid.Int(1));
    record.set_time(bid.Int(2));
  }
  visit.Answer(Msg::Resunionbidderlog_Pb, answer);
}

}  // namespace

void PutUpLots(const Items& items, Visit& visit) {
  auto& lots = *visit.role.game.Change(Msg::Requnionauction_Pb).mutable_auctions();
  for (const ItemData& item : items) {
    if (lots.size() >= kMostLots) return;
    Auctions& lot = *lots.Add();
    lot.set_id(++visit.role.notes.Number("member/lastLot"));
    lot.set_item_type(int(item.type));
    lot.set_item_id(item.id);
    lot.set_item_num(item.num);
    lot.set_end_time(0);
  }
}

bool HasOpenLots(const Visit& visit) {
  return !visit.role.game.Read(Msg::Requnionauction_Pb).auctions().empty();
}

void AddGuildAuctions(MemberHandlers& handlers) {
  handlers.all.OnBeat(CloseEndedLots);
  handlers.On(Msg::Requnionauction_Pb, TellLots);
  handlers.On(Msg::Requnionbidder_Pb, Bid);
  handlers.On(Msg::Requnionbidderlog_Pb, TellBids);
  handlers.On(Msg::Requnionauctionlog_Pb, [](Visit& visit) {
    CloseEndedLots(visit);
    visit.Answer(Msg::Resunionauctionlog_Pb, visit.role.game.Read(Msg::Requnionauctionlog_Pb));
  });
}

}  // namespace game::world
