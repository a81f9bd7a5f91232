#pragma once
#include "app/text/ItemData.h"
#include "world/Realm.h"

namespace game::world {

/// Reasons for a refusal: numbers of texts in the table "lang". A feature declares its own reasons
/// where it uses them: `constexpr Report kGuildIsFull{2601};`
enum Report : int {
  CannotBeDone = 100,
  TooLittleGold = 101,
  TooFewItems = 102,
  NameIsTaken = 103,
  UnknownCode = 104,
  SoldOut = 105,
  TooLowVip = 106,
  TooFewCoins = 107,
  TooLittleStamina = 108,
  HadAlready = 109,
  TooLowLevel = 110,
  NoAttemptsLeft = 111,
  NotEarnedYet = 112,
  LoginExpired = 159,  // sends the player back to the login; its argument says why
  NoReport = 0,        // for the few refusals for which the client has its own text
};

/// One request as a handler sees it: the player, his state and the answer. If the handler neither
/// answers nor refuses, the reply comes from the player's stored state or from the answer file.
class Visit {
 public:
  Visit(Realm& realm, Role& role) : realm(realm), role(role) {}

  Realm& realm;
  Role& role;
  int id = 0;           // the request's number
  std::string session;  // the session id of the zone login
  int daysPassed = 0;   // while his day turns: how many have passed since his last
  Notes lastDay;        // while his day turns: what `role.today` held on his last

  // --- The answer

  template <class Server, class Reply>
  void Answer(ReplyId<Server, Reply> id, const Reply& reply) {
    AnswerByNumber(id, reply);
  }
  /// Refuses the request and undoes the handler's changes to the player. The reply is sent with
  /// `is_ok` 0, or not at all if it has no such field.
  void Refuse(Report why = CannotBeDone);

  // --- The player's state

  /// Sends a message after the answer, and merges it into the player's stored state.
  template <class News>
  void Tell(ReplyId<GameServer, News> id, const News& news) {
    role.Tell(id, news);
  }
  /// Sends the messages told so far before the answer, for a screen that needs them by then.
  void SendNews();
  /// Drops the told messages of one kind, for a screen that applies the change itself later.
  template <class News>
  void Withhold(ReplyId<GameServer, News> id) {
    std::erase_if(role.news, [&](const auto& news) { return news.first == id; });
  }

  /// Returns the player's main record: name, level, money.
  const ProtocolBuf::Resusermain_Pb& Main() const;
  ProtocolBuf::Resusermain_Pb& ChangeMain();
  /// Builds the reply of this number from the fields of the main record.
  std::unique_ptr<Message> PartOfMain(int reply) const;
  int Level() const;

  // --- Time and chance

  /// Returns Unix seconds on the role's own clock, which gift codes can advance.
  int Now() const;
  /// Returns the days since the role's zone opened, counting the first as 0.
  int DaysOpen() const;
  /// Returns a random number from 0 to `count` - 1. The seed is saved with the role.
  int Chance(int count);

  // --- The player's items (Purses.cpp). A currency without a message of its own, such as honor,
  // is counted but not sent: its feature puts `Has` into its replies.

  void Give(const Items& items);
  void Give(const ItemData& item);
  /// Returns false, and takes nothing, if he has too little.
  [[nodiscard]] bool Take(const Items& costs);
  /// Takes the costs, or refuses with the text for what he lacks: `if (!visit.Pay(costs)) return;`
  [[nodiscard]] bool Pay(const Items& costs);
  int Has(const ItemData& item) const;
  int Has(ItemType currency) const { return Has({currency, 0, 0}); }

  /// Returns a record of the bag, or an empty one if the bag has no such record.
  ProtocolBuf::Storageitem Record(int record) const;
  /// Returns false if there is no such record or it holds less.
  bool TakeFromRecord(int record, int count);

  /// Returns a card of the bag by its record, or null. The pointer is valid until the player's
  /// cards change.
  const ProtocolBuf::Gbagitem* Card(int record) const;
  /// Returns the new card's record.
  int GiveCard(int card, int level = 1);
  /// `change` holds the record's `id` and the fields that are new. The power is recomputed.
  void ChangeCard(const ProtocolBuf::Gbagitem& change);
  /// Returns false if he has no such card.
  bool TakeCard(int record);

  // --- For the server

  void AnswerByNumber(int id, const Message& reply);
  bool answered = false;
  std::vector<std::pair<int, std::string>> replies;
  std::optional<Report> refused;
};

/// Returns the items with each count multiplied.
Items Times(Items items, int count);

/// Writes an item into a reply's reward record.
void WriteItem(const ItemData& item, auto& record) {
  record.set_type(int(item.type));
  record.set_id(item.id);
  record.set_num(item.num);
}

/// `WriteItems(rewards, *answer.mutable_getitems_pb()->mutable_iteminfo());`
void WriteItems(const Items& items, auto& records) {
  for (const ItemData& item : items) WriteItem(item, *records.Add());
}

}  // namespace game::world
