/*
 * Edits one line-up and keeps what follows from its members: score, priority, leader and order.
 * Members hold card indexes, and card data is looked up in the library when needed, so a card that
 * has gone yields null. Edits update the derived values first and raise their events afterwards.
 * Edits made by the player end in `Changed`, which also saves a local line-up; records from the
 * server go without it.
 */
#include "battle/model/line_ups/CorpsModel.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "net/messages/Battle.pb.h"

namespace game {

// The pointer owns nothing and is null for a card that the library does not have.
CardModel* CorpsMember::cardModel() const {
  return GetModel<CardLibraryModel>().GetCard(cardIndex).get();
}

const CardInfo* CorpsMember::cardInfo() const {
  const CardModel* card = cardModel();
  return card ? card->cardInfo : nullptr;
}

const GeneralInfo* CorpsMember::generalInfo() const {
  const CardModel* card = cardModel();
  return card ? card->generalInfo : nullptr;
}

// The result points into `members` and is invalid once that vector changes.
const CorpsMember* CorpsModel::GetMember(int cardIndex) const {
  const auto found = std::ranges::find(members, cardIndex, &CorpsMember::cardIndex);
  return found == members.end() ? nullptr : &*found;
}

// `gid` belongs to the card's data, not to the owned card, so members whose card is missing cannot
// match.
const CorpsMember* CorpsModel::GetMemberByGid(int gid) const {
  for (const CorpsMember& member : members) {
    if (const CardInfo* card = member.cardInfo(); card && card->g_id == gid) return &member;
  }
  return nullptr;
}

std::vector<int> CorpsModel::LeaderFirst() const {
  std::vector<int> cards;
  for (const CorpsMember& member : members) cards.push_back(member.cardIndex);
  // The stable partition keeps the others in order: 11, 12, 13 with leader 13 become 13, 11, 12.
  // If no member leads, nothing moves.
  std::ranges::stable_partition(cards, [this](int card) { return card == leaderCard; });
  return cards;
}

std::shared_ptr<CorpsModel> CorpsModel::Clone(CorpsType as) const {
  auto copy = std::make_shared<CorpsModel>(as);
  copy->members = members;
  copy->score = score;
  copy->priority = priority;
  // Only a leader marked by a flag is carried over, not one that was merely picked as the
  // strongest.
  if (const CorpsMember* head = leader(); head && head->isOrder) copy->leaderCard = leaderCard;
  return copy;
}

// --- Edits

void CorpsModel::SetCorpsMember(const std::vector<const ProtocolBuf::Corpsmem*>& records) {
  std::vector<int> cards;
  for (const auto* record : records) cards.push_back(record->card_id());
  // Removal comes first, so the loop below has only to update or add.
  RemoveAllBut(cards, "删除军团成员cardIndex:{0},cardId{1}");
  for (const auto* record : records) {
    const bool leads = record->is_order() == 1;
    const auto known = std::ranges::find(members, record->card_id(), &CorpsMember::cardIndex);
    if (known != members.end()) {
      // Known members are updated in place, and their flag follows the record, so a former leader
      // loses it.
      known->isOrder = leads;
      Trace("更新军团成员cardIndex:{0},cardId{1}", *known);
    } else {
      members.push_back({record->c_id(), record->card_id(), leads});
      Trace("军团添加成员cardIndex:{0},cardId{1}", members.back());
    }
  }
  MembersChanged();
}

void CorpsModel::SetCorpsMember(const std::vector<int>& cardIndexes) {
  RemoveAllBut(cardIndexes, "删除本地军团成员cardIndex:{0},cardId{1}");
  for (int card : cardIndexes) {
    if (GetMember(card)) continue;
    // A new card gets the flag if it is the present leader's; members that stay keep their flags.
    members.push_back({0, card, card == leaderCard});
    Trace("本地军团添加成员cardIndex:{0},cardId{1}", members.back());
  }
  MembersChanged();
  Changed();
}

void CorpsModel::SetCorpsLeader(int cardIndex) {
  // The leader must be a member, and naming the same one again raises no event and saves nothing.
  if (!GetMember(cardIndex) || cardIndex == leaderCard) return;
  for (CorpsMember& member : members) member.isOrder = member.cardIndex == cardIndex;
  UpdateLeader();
  // Listeners get the place in `members`, counted from 0, so the third member is reported as 2.
  leaderChange.Raise(int(GetMember(cardIndex) - members.data()));
  Changed();
}

void CorpsModel::RemoveMember(int cardIndex) {
  std::erase_if(members, [=](const CorpsMember& member) { return member.cardIndex == cardIndex; });
  UpdateScore();
  // The flag went with the erased member, so the strongest of the rest takes over. Removing
  // another card leaves the leader alone.
  if (cardIndex == leaderCard) UpdateLeader();
  updateFinish.Raise();
  Changed();
}

void CorpsModel::ClearMember() {
  members.clear();
  UpdateScore();
  UpdateLeader();
  clearMember.Raise();
  Changed();
}

void CorpsModel::UpdateForLocalCorps() {
  // The server's line-up is left as it was sent, even if a card is missing from the library.
  if (!isLocal()) return;
  std::erase_if(members, [](const CorpsMember& member) { return !member.cardModel(); });
  UpdateScore();
  // A new leader is sought only if there was one and his card has gone. Nothing is saved and no
  // event is raised here.
  if (leaderCard != 0 && !leader()) UpdateLeader();
}

void CorpsModel::RemoveAllBut(const std::vector<int>& cardIndexes, const char* logLine) {
  std::erase_if(members, [&](const CorpsMember& member) {
    const bool stays = std::ranges::count(cardIndexes, member.cardIndex) > 0;
    // Logged from within the test, while the member still exists.
    if (!stays) Trace(logLine, member);
    return !stays;
  });
}

void CorpsModel::MembersChanged() {
  // The leader is settled before the sorting, so equal scores are decided by the order before it.
  // `updateFinish` comes last, when listeners can read finished values.
  UpdateScore();
  UpdateLeader();
  UpdatePosition();
  updateFinish.Raise();
}

void CorpsModel::Changed() {
  // Saved before the event, so listeners find the storage up to date.
  if (isLocal()) CorpsListModel::WriteLocalCorps(*this);
  changed.Raise();
}

// --- What follows from the members

void CorpsModel::UpdateScore() {
  int scores = 0, priorities = 0;
  for (const CorpsMember& member : members) {
    // Members without a card add nothing to either sum.
    if (const CardModel* card = member.cardModel()) {
      scores += card->score();
      priorities += card->priority_value();
    }
  }
  score = scores;
  priority = priorities;
}

void CorpsModel::UpdateLeader() {
  // A flag outranks strength. With several flags the first member counts, and with no flag the
  // strongest card is taken.
  const auto flagged = std::ranges::find(members, true, &CorpsMember::isOrder);
  leaderCard = flagged != members.end() ? flagged->cardIndex : FindLeader();
}

/// The strongest card, the earlier of equals.
int CorpsModel::FindLeader() const {
  const CardModel* best = nullptr;
  for (const CorpsMember& member : members) {
    const CardModel* card = member.cardModel();
    // The strict comparison keeps the earlier of equals: scores 500, 700, 700 choose the second
    // card. If no card is found the result is 0, which stands for no leader.
    if (card && (!best || card->score() > best->score())) best = card;
  }
  return best ? best->id : 0;
}

void CorpsModel::UpdatePosition() {
  // Sorts by attack distance and then by `g_id`: (3, 5), (1, 30), (1, 12) become (1, 12), (1, 30),
  // (3, 5). A member without card data sorts as (0, 0).
  std::ranges::stable_sort(members, {}, [](const CorpsMember& member) {
    const CardInfo* card = member.cardInfo();
    return card ? std::pair(card->atk_distance, card->g_id) : std::pair(0.f, 0);
  });
}

void CorpsModel::Trace(const char* pattern, const CorpsMember& member) {
  const CardInfo* card = member.cardInfo();
  Debugger::Log(Format(pattern, member.cardIndex, card ? card->id : 0));
}

}  // namespace game
