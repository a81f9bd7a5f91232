#pragma once
#include "app/text/ItemData.h"
#include "world/Realm.h"

namespace game::world {

/// Why a server says no: numbers of texts in the table "lang".
enum Report {
  NoReport = 0,
  TooLittleGold = 101,
  TooFewItems = 102,
  NameIsTaken = 103,
  UnknownCode = 104,
  SoldOut = 105,
  TooLowVip = 106,
};

/// One request of a player, as a handler sees it: who asks, what the world knows of him, and what
/// he is answered. Without a word of the handler the answer is what the file or his own state says.
class Visit {
 public:
  Visit(Realm& realm, Role& role) : realm(realm), role(role) {}

  Realm& realm;
  Role& role;
  int id = 0;           // the request
  std::string session;  // of his login into the zone

  // --- The answer

  template <class Server, class Reply>
  void Answer(ReplyId<Server, Reply> id, const Reply& reply) {
    AnswerByNumber(id, reply);
  }
  /// Says no: `is_ok` is 0 if the reply has one, else there is no reply.
  void Refuse(Report why = NoReport);

  // --- The player's state. What he is told goes out with the answer and is known from then on.

  template <class News>
  void Tell(ReplyId<GameServer, News> id, const News& news) {
    role.Tell(id, news);
  }
  /// The page that the client loads first: name, level, money.
  const ProtocolBuf::Resusermain_Pb& Main() const;
  ProtocolBuf::Resusermain_Pb& ChangeMain();
  /// A reply that repeats a part of that page.
  std::unique_ptr<Message> PartOfMain(int reply) const;

  /// Rewards, as tables write them: money, experience, items, cards.
  void Give(const Items& items);
  void Give(const ItemData& item);
  /// Costs. False, and nothing is taken, when he has too little.
  bool Take(const Items& costs);
  int Has(const ItemData& item) const;

  /// A record of the bag by its number, or an empty one.
  ProtocolBuf::Storageitem Record(int record) const;
  /// False when there is no such record or it holds less.
  bool TakeFromRecord(int record, int count);

  // --- For the server

  void AnswerByNumber(int id, const Message& reply);
  bool answered = false;
  std::vector<std::pair<int, std::string>> replies;
  std::optional<Report> refused;

 private:
  void GiveExperience(int amount);
  void GiveCard(int card);
  void GiveEquipment(int id);
  void GiveToBag(const ItemData& item, int content = 0);
  void SetCount(const ProtocolBuf::Storageitem& record, int count);
};

}  // namespace game::world
