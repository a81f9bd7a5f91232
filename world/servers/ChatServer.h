#pragma once
#include <atomic>
#include <deque>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "world/players/Secrets.h"
#include "world/servers/Port.h"
#include "world/servers/Trouble.h"

namespace game::world {

/// A chat server: lines of text between all who have shown the key that they were given.
class ChatServer {
 public:
  ChatServer(Trouble& trouble, const WorldClock& clock, Secrets& secrets);
  ~ChatServer();

  int PortNumber() const { return port.Number(); }
  void Open();
  void Close();
  bool IsOpen() const { return thread.joinable(); }

  /// Dates what is said from now on by a clock that is ahead of the world's: that of the role which
  /// is played.
  void PutAhead(int seconds) { secondsAhead = seconds; }

  /// The key with which a player shows who he is.
  std::string NewKey(const std::string& uid);

  /// Sends a line to everybody as it stands: "202|0|0|upnotice" has the notices asked for again.
  void Say(const std::string& line);
  /// What a player says on a channel; "0" is that of the whole world.
  void SayOnChannel(const std::string& channel, const std::string& uid, const std::string& text);
  /// The same for a player who reads the channel up later; nobody hears it now. Said again, it
  /// only moves to the end.
  void LeaveOnChannel(const std::string& channel, const std::string& uid, const std::string& to,
                      const std::string& text);

  struct Said {
    std::string channel, uid, to, text;  // the channel is empty between two players
    int time;
    std::set<std::string> deletedBy = {};
  };
  /// What a player can still read up, the oldest first. The channels, too, hold only what was said
  /// by him or to him: the other accounts of this machine are nobody whom he could meet.
  std::vector<Said> Heard(const std::string& uid);
  /// A player no longer reads up his private lines with another.
  void DeleteTalk(const std::string& uid, const std::string& other);
  /// Has a made-up player answer each private line with this one.
  void SetAnswer(const std::string& uid, const std::string& text);

  /// Returns whether something has come that is not dealt with yet. A play's clock stands still
  /// meanwhile.
  bool IsBusy();

 private:
  struct Visitor {
    int socket;
    std::string uid;  // empty until he has shown his key
  };
  void Run();
  void Admit();
  bool Take(Visitor& visitor);
  void TakeBlock(Visitor& visitor, const std::string& type, const std::string& first,
                 const std::string& second);
  void Remember(Said said);
  void Send(const Visitor& visitor, const std::string& line);
  int Now() const { return clock.Seconds() + secondsAhead; }

  Trouble& trouble;
  const WorldClock& clock;
  std::atomic<int> secondsAhead = 0;
  Secrets& secrets;
  const Port port;
  std::recursive_mutex lock;
  std::map<std::string, std::string> keys, answers;  // by player
  std::vector<Visitor> visitors;
  std::deque<Said> said;
  int listener = -1, wake = -1;
  std::thread thread;
};

}  // namespace game::world
