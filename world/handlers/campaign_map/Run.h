#pragma once
#include "net/messages/Exploration.pb.h"
#include "world/Visit.h"

namespace game::world {

/// A player's run on the campaign map. It lies in his answers to the requests for its state and
/// its generals; each step of the way reads "step:point:status:kind".
class Run {
 public:
  enum Status { NoRun = 0, UnderWay = 1, Failed = 2, Left = 3, Cleared = 4 };
  enum Kind { Road = 0, Final = 2, Battle = 4, Supply, Chest, Help, Revive, Exit, Random };
  enum Progress { Reached, Entered, Done, AwaitsFight, AwaitsRevive };
  struct Point {
    int step = 0, id = 0;
    Progress progress{};
    Kind kind{};  // what a random point has turned into, once it is drawn
  };
  static constexpr int kWholeLife = 10000;

  explicit Run(Visit& visit);

  /// Refuses, and returns false, unless the run is under way.
  bool IsUnderWay() const;
  std::optional<Row> War() const { return visit.realm.rows.Find("DB/battle_war", state.b_w_id()); }
  std::optional<Row> StepOfRoute(int step) const;
  Point Here() const;
  void SetHere(const Point& point);
  void WalkTo(const Row& step);
  /// The key of the foes and of the reward at the present point.
  int KeyOfPoint() const { return state.b_w_id() * 100 + Here().id % 100; }

  /// Returns null for a card that is not on the run.
  ProtocolBuf::Battlemem* Member(int record);
  static bool IsWounded(const ProtocolBuf::Battlemem& one) { return one.red() < kWholeLife; }

  /// Gives a reward, doubled if he has paid for that, as far as today's limits allow. Returns it.
  Items Pay(Items reward);
  /// Returns the state with today's winnings, as the client is told it.
  ProtocolBuf::Resupuserbattle_Pb Told() const;
  void Tell() const { visit.Tell(Msg::Resupuserbattle_Pb, Told()); }

  ProtocolBuf::Resupuserbattle_Pb& state;
  ProtocolBuf::Resupbattlemem_Pb& members;

 private:
  int& WonToday(int kind) const;

  Visit& visit;
};

}  // namespace game::world
