#pragma once
#include <string>

namespace game {

/// The kinds of reminders; a kind's value is also the alarm's id where it has only one.
enum class NotificationType {
  Defalult = 0,
  ExploreEnd = 100,  // 101, 102... one for each running exploration
  CarryOver = 200,
  CardBagFree = 300,
  ActionFull = 400,
  GetAction = 500  // 511, 512... one for each daily window
};

/// Has the device remind the player of something while the game is not in front.
class NotificationManager {
 public:
  /// Sends it after so many seconds, counted from the later of the device's and the server's clock.
  void SendAfter(int id, const std::string& content, double seconds, bool repeat = false);
  /// Sends it at `moment`, in Unix seconds. A moment that has passed is dropped. Fails if the
  /// content is empty.
  void SendAt(int id, const std::string& content, double moment, bool repeat = false);
  void Cancle(int id);
  void ClearAll();

  /// Nothing is sent from now on until the client starts again.
  void Dispose() { disposed = true; }

 private:
  bool disposed = false;
};

}  // namespace game
