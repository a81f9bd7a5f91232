#pragma once
#include "app/text/ItemData.h"
#include "world/Realm.h"

namespace game::world {

/// Why a server says no: numbers of texts in the table "lang". A feature declares its own reasons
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
  LoginExpired = 159,  // sends him to the login
  NoReport = 0,        // for the few refusals that the client words by itself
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
  /// Says no: `is_ok` is 0 if the reply has one, else there is no reply. Whatever the handler has
  /// changed of the player is taken back.
  void Refuse(Report why = CannotBeDone);

  // --- The player's state. What he is told goes out behind the answer and is known from then on.

  template <class News>
  void Tell(ReplyId<GameServer, News> id, const News& news) {
    role.Tell(id, news);
  }
  /// Sends what he has been told so far ahead of the answer, for a screen that reads it then.
  void SendNews();
  /// Drops the news of one kind, for a screen that adds the change up itself some time later.
  template <class News>
  void Withhold(ReplyId<GameServer, News> id) {
    std::erase_if(role.news, [&](const auto& news) { return news.first == id; });
  }

  /// The page that the client loads first: name, level, money.
  const ProtocolBuf::Resusermain_Pb& Main() const;
  ProtocolBuf::Resusermain_Pb& ChangeMain();
  /// A reply that repeats a part of that page.
  std::unique_ptr<Message> PartOfMain(int reply) const;
  int Level() const;

  // --- Time and chance

  /// Unix seconds by the role's own clock, which gift codes put ahead.
  int Now() const;
  /// The days since the role's zone opened, counting the first as 0.
  int DaysOpen() const;
  /// A number from 0 to `count` - 1, from a seed that is kept with the role.
  int Chance(int count);

  // --- What he owns, of every kind (Purses.cpp). A currency without a message of its own, such as
  // honor, is only counted: its feature puts `Has` into its replies.

  void Give(const Items& items);
  void Give(const ItemData& item);
  /// Returns false, and takes nothing, if he has too little.
  [[nodiscard]] bool Take(const Items& costs);
  /// Takes the costs, or refuses with the text for what he lacks: `if (!visit.Pay(costs)) return;`
  [[nodiscard]] bool Pay(const Items& costs);
  int Has(const ItemData& item) const;
  int Has(ItemType currency) const { return Has({currency, 0, 0}); }

  /// A record of the bag by its number; an empty one if there is none.
  ProtocolBuf::Storageitem Record(int record) const;
  /// Returns false if there is no such record or it holds less.
  bool TakeFromRecord(int record, int count);

  /// One of his cards by its record; null if there is none. Valid until his cards change.
  const ProtocolBuf::Gbagitem* Card(int record) const;
  /// Returns the new card's record.
  int GiveCard(int card, int level = 1);
  /// `change` holds the record's `id` and the fields that are new. The power follows by itself.
  void ChangeCard(const ProtocolBuf::Gbagitem& change);
  /// Returns false if he has no such card.
  bool TakeCard(int record);

  // --- For the server

  void AnswerByNumber(int id, const Message& reply);
  bool answered = false;
  std::vector<std::pair<int, std::string>> replies;
  std::optional<Report> refused;
};

/// Every item so many times.
Items Times(Items items, int count);

/// Writes an item into one of the records that replies have for what was won.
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
