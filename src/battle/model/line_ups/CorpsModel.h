#pragma once
#include <memory>
#include <vector>

#include "app/session/Watched.h"
#include "battle/model/line_ups/CorpsType.h"
#include "net/messages/Classes.h"

namespace game {

class CardModel;
struct CardInfo;
struct GeneralInfo;

/// One card of a line-up.
struct CorpsMember {
  int corpsId = 0;
  int cardIndex = 0;     // `CardModel::id`
  bool isOrder = false;  // flagged as the leader

  // All three return null once the card is no longer owned.
  CardModel* cardModel() const;
  const CardInfo* cardInfo() const;
  const GeneralInfo* generalInfo() const;
};

/// The generals that the player sends into one kind of battle, with their leader.
class CorpsModel final : public BaseModel {
 public:
  explicit CorpsModel(CorpsType type, int id = 0) : type(type), id(id) {}

  const CorpsType type;
  const int id;  // on the server; 0 for a line-up of the device
  Watched<int, Clamped> score{this, "score"};
  Watched<int, Clamped> priority{this, "priority"};  // the side with more uses its balls first
  Watched<int> leaderCard{this, "leader"};           // the leader's card index; 0 = no leader

  Event<> updateFinish;     // the members changed
  Event<int> leaderChange;  // with his place among the members
  Event<> clearMember;
  Event<> changed;  // after each edit that is not the server's list of members

  /// The shortest reach first.
  const std::vector<CorpsMember>& corpsMembers() const { return members; }
  int num() const { return int(members.size()); }
  bool isLocal() const { return CorpsDef::IsLocal(type); }
  const CorpsMember* leader() const { return GetMember(leaderCard); }
  const CorpsMember* GetMember(int cardIndex) const;
  const CorpsMember* GetMemberByGid(int gid) const;
  /// The card indexes as start requests carry them: the leader first.
  std::vector<int> LeaderFirst() const;

  /// Takes the server's records.
  void SetCorpsMember(const std::vector<const ProtocolBuf::Corpsmem*>& records);
  /// Takes the cards chosen in an editor.
  void SetCorpsMember(const std::vector<int>& cardIndexes);
  void SetCorpsLeader(int cardIndex);
  void RemoveMember(int cardIndex);
  void ClearMember();

  void UpdateScore();
  /// Drops the cards that are no longer owned from a line-up of the device.
  void UpdateForLocalCorps();
  std::shared_ptr<CorpsModel> Clone(CorpsType as) const;

 private:
  friend class CorpsListModel;
  void RemoveAllBut(const std::vector<int>& cardIndexes, const char* logLine);
  void MembersChanged();
  void UpdateLeader();
  int FindLeader() const;
  void UpdatePosition();
  void Changed();
  static void Trace(const char* pattern, const CorpsMember& member);

  std::vector<CorpsMember> members;
};

}  // namespace game
