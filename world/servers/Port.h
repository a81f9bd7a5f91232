#pragma once

namespace game::world {

/// A port that only this machine reaches. It stays ours while nobody listens at it, so that a
/// stopped server refuses its visitors and comes back under the same address.
class Port {
 public:
  explicit Port(int wanted = 0);  // 0 = a free one
  Port(const Port&) = delete;
  ~Port();
  int Number() const { return number; }
  /// A socket that listens here. Whoever asks for it closes it.
  int Listen() const;

 private:
  int keeper = -1, number = 0;
};

}  // namespace game::world
