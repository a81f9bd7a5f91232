#include "world/handlers/LineUps.h"

#include <set>

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kNeverFights{2011}, kGeneralTwice{2012}, kNobodyLeft{2013};

/// A card names the kinds of line-up that it stands in: "1|1007", or "0".
void MarkCard(int record, int lineUp, bool isMember, Visit& visit) {
  const Gbagitem* card = visit.Card(record);
  if (!card) return;
  std::vector<int> kinds = ParseInts(card->corps());
  std::erase_if(kinds, [=](int kind) { return kind == 0 || kind == lineUp; });
  if (isMember) kinds.push_back(lineUp);
  std::string text;
  for (const int kind : kinds) text += (text.empty() ? "" : "|") + std::to_string(kind);
  Gbagitem change;
  change.set_id(record);
  change.set_corps(text.empty() ? "0" : text);
  if (change.corps() != card->corps()) visit.ChangeCard(change);
}

/// He keeps his leader if he can; else the strongest leads.
std::vector<int> WithLeaderFirst(std::vector<int> records, int lineUp, const Visit& visit) {
  const std::vector<int> before = MembersOf(visit, lineUp);
  const auto leader = std::ranges::max_element(records, {}, [&](int record) {
    return std::pair(!before.empty() && record == before.front(), visit.Card(record)->score());
  });
  std::iter_swap(records.begin(), leader);
  return records;
}

void WriteLineUp(int lineUp, const std::vector<int>& leaderFirst, Visit& visit) {
  for (const int record : MembersOf(visit, lineUp)) {
    if (std::ranges::count(leaderFirst, record) == 0) MarkCard(record, lineUp, false, visit);
  }
  auto& all = *visit.role.game.Change(Msg::Resupcorpsmem_Pb).mutable_corpsmem();
  all.erase(std::remove_if(all.begin(), all.end(),
                           [=](const Corpsmem& member) { return member.c_id() == lineUp; }),
            all.end());
  for (const int record : leaderFirst) {
    Corpsmem& member = *all.Add();
    member.set_c_id(lineUp);
    member.set_uid(visit.role.uid);
    member.set_card_id(record);
    member.set_is_order(record == leaderFirst.front());
  }
  for (const int record : leaderFirst) MarkCard(record, lineUp, true, visit);
}

void RemoveFromLineUp(const Reqcorpsdelallmem_Pb& asked, Visit& visit) {
  std::vector<int> members = MembersOf(visit, kCampaignLineUp);
  if (std::erase(members, asked.id()) == 0) return visit.Refuse();
  if (!SetLineUp(kCampaignLineUp, members, visit)) return;
  Rescorpsdelallmem_Pb answer;
  answer.set_is_ok(1);
  answer.add_neworder(
      engine::Format("{0}|{1}", kCampaignLineUp, MembersOf(visit, kCampaignLineUp).front()));
  visit.Answer(Msg::Rescorpsdelallmem_Pb, answer);
}

}  // namespace

bool SetLineUp(int lineUp, std::vector<int> records, Visit& visit) {
  constexpr int kFirstMaterial = 7;  // among the professions
  const auto refuse = [&](Report why) { return visit.Refuse(why), false; };
  std::set<int> generals;
  for (const int record : records) {
    const Gbagitem* card = visit.Card(record);
    const auto general = visit.realm.rows.Find("DB/general_list", card ? card->c_id() / 1000 : 0);
    if (!general) return refuse(kNoSuchCard);
    if (general->Int("profession") >= kFirstMaterial) return refuse(kNeverFights);
    if (!generals.insert(general->Int("id")).second) return refuse(kGeneralTwice);
  }
  if (records.empty()) return refuse(kNobodyLeft);
  if (records.size() > kLineUpSize) return refuse(CannotBeDone);
  WriteLineUp(lineUp, WithLeaderFirst(std::move(records), lineUp, visit), visit);
  return true;
}

bool SetLeader(int lineUp, int record, Visit& visit) {
  std::vector<int> members = MembersOf(visit, lineUp);
  const auto leader = std::ranges::find(members, record);
  if (leader == members.end()) return false;
  std::iter_swap(members.begin(), leader);
  WriteLineUp(lineUp, members, visit);
  return true;
}

void AddLineUps(Handlers& handlers) {
  handlers.On(Msg::Reqcorpschangemem_Pb, [](const Reqcorpschangemem_Pb& asked, Visit& visit) {
    if (asked.type() != kCampaignLineUp) return visit.Refuse();
    if (!SetLineUp(kCampaignLineUp, {asked.ids().begin(), asked.ids().end()}, visit)) return;
    Resupcorpsmem_Pb members = visit.role.game.Read(Msg::Resupcorpsmem_Pb);
    members.set_is_new(1);
    visit.Tell(Msg::Resupcorpsmem_Pb, members);
  });
  handlers.On(Msg::Reqcorpschangeorder_Pb, [](const Reqcorpschangeorder_Pb& asked, Visit& visit) {
    if (!SetLeader(asked.type(), asked.id(), visit)) visit.Refuse();
  });
  handlers.On(Msg::Reqcorpsdelallmem_Pb, RemoveFromLineUp);
}

}  // namespace game::world
