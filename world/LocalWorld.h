#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "app/text/ItemData.h"

namespace game {

/// The servers that the client plays against, all on this machine: asset host, web platform, game
/// server, country-war server and two chat servers. They run on threads of their own and keep their
/// players in a folder.
class LocalWorld {
 public:
  struct Options {
    std::string data;   // where the players are kept; empty = below the client's own folder
    std::string files;  // the folder world/ with its answers and tables; empty = the shipped one
    int port = 0;       // of the asset host and the platform; 0 = a free one
  };
  LocalWorld();
  explicit LocalWorld(Options options);
  ~LocalWorld();

  /// What stands for "local-world" in the client's start-up file: host and port.
  std::string Address() const;
  std::string GameUrl() const;
  std::string WarUrl() const;

  /// The servers live by the clock of the running engine from now on.
  void FollowEngine();
  /// Lets happen what nobody asks for. Without an engine to follow, call it once a second or more.
  void Beat();

  /// The payment service that the client's host calls: it is paid at once.
  void Pay(const std::array<std::string, 17>& texts);

  // --- Trouble and news, for plays and tests

  /// One of "web", "game", "war", "chat" and "warchat", or all of them.
  void Stop(const std::string& server = "");
  /// Starts them, and ends all other trouble.
  void Start(const std::string& server = "");
  void Slow(double seconds);
  void TalkNonsense();
  void FallSilent();
  /// Returns whether a server is stopped, silent or talks nonsense.
  bool IsInTrouble() const;

  /// The next reply of the game server also carries this message, written as the answers are. What
  /// it says of the player is so from then on.
  void Push(int id, const std::string& text);
  void PushWar(int id, const std::string& text);
  /// A line to all who chat: "202|0|0|upnotice".
  void Chat(const std::string& line);
  void WarChat(const std::string& line);  // the same in the state war's

  /// Gives items to all who have logged in; each hears of it with his next reply. A negative
  /// count takes.
  void Give(const Items& items);
  /// Brings them to a stage of the campaign in the same way.
  void Reach(int stage);
  /// How much of a currency a role owns.
  int Has(const std::string& uid, ItemType currency);
  /// The records of a role's bag, and his cards.
  Items Things(const std::string& uid);
  /// Returns whether a message was pushed or trouble was made: the client may count otherwise
  /// since.
  bool WasDisturbed() const { return wasDisturbed; }

  /// All that opened an account or a chat here so far. No log may hold any of it.
  std::vector<std::string> Secrets() const;

  /// How many things a play has to wait for, less those that are late on purpose.
  int UnderWay();

 private:
  struct Servers;
  std::unique_ptr<Servers> servers;
  bool wasDisturbed = false;
};

}  // namespace game
