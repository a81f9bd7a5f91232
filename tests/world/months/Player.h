#pragma once
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/months/Device.h"

namespace game::world {

/// A player who does each day what a sensible person would, by the requests that the screens send.
/// His fights are decided by the power of both sides and by chance.
class Player {
 public:
  Player(Realm& realm, const std::string& zone, int luck)
      : realm(realm), device(realm, zone), luck(luck) {}

  /// Plays for so many minutes from a moment on.
  void Play(int moment, int minutes);

  /// How he stands.
  int Level() const { return Main().lv(); }
  int Power() const;
  int Coins() const { return Main().coin(); }
  int Gold() const { return Main().gold(); }
  int LastStage() const;
  int Buns() const { return Has(ItemType::Prop, 409); }
  int HellStages() const;  // won
  int TowerFloors() const { return Note("tower/best"); }
  int Stars() const { return Note("stars/nodes"); }
  int LadderTier() const { return Note("ladder/promotions") + 1; }
  int Has(ItemType type, int id = 0) const;
  int CitiesLeft() const { return citiesLeft; }  // to take, when he came to the war that day
  int64_t CoinsSpent() const { return coinsSpent; }
  /// Returns where his coins came from, by the name of the request.
  const std::map<int, int64_t>& Income() const { return income; }

 private:
  using Card = ProtocolBuf::Gbagitem;

  // --- What he knows
  Role& Self() const { return device.GetRole(); }
  const ProtocolBuf::Resusermain_Pb& Main() const;
  int Note(const char* name) const { return std::as_const(Self().notes).Number(name); }
  int Profession(const Card& card) const;
  std::vector<Card> Cards() const;
  std::optional<Card> CardOf(int record) const;
  std::vector<ProtocolBuf::Storageitem> Bag() const;
  /// Returns "ids: 1 ids: 2" for his team.
  std::string TeamAs(const char* field) const;
  /// Returns the power of a player's line-up that is as strong as one at par for a level.
  int ParPower(int level) const;

  // --- What he does
  template <class... Words>
  bool Ask(Words&&... words) {
    const int before = Coins();
    const bool isGranted = device.Ask(std::forward<Words>(words)...);
    CountCoins(Coins() - before);
    return isGranted;
  }
  /// Asks for each of these numbers: `AskEach(Msg::Reqopen_Pb, "day", {1, 2, 3})`.
  void AskEach(auto request, const char* field, const std::vector<int>& numbers) {
    for (const int number : numbers) Ask(request, engine::Format("{0}: {1}", field, number));
  }
  void CountCoins(int gained);
  bool HasTime() const { return realm.clock.Seconds() < end; }
  void Pass(int seconds) { realm.clock.Set(realm.clock.Now() + seconds, kZone); }
  /// Fights for a minute against so much power. Returns the report's text, without its braces.
  bool Wins(double foe);

  // Growth.cpp
  void Grow();
  void ChooseTeam();
  bool IsHungry() const;
  void OpenThings();
  void Feed();
  void Train(int card);
  void RaiseSkills();
  void Wear();
  void RaiseStars();
  void Bless();
  void SpendHonours();
  void Draw();

  // Road.cpp
  double FoeOf(const Row& stage) const;
  void WalkRoad();
  bool EatForStamina();
  int NextStage() const;
  void OpenStarBoxes(int chapter);
  void Sweep();
  void FightElite();
  void ClimbTower();
  void GoOnExpeditions();

  // Days.cpp
  void Claim();
  void FightInArena();
  void FightOnLadder();
  void FightBosses();
  void Explore();
  void Escort();
  void ServeGuild();
  void HuntTreasure();
  void ReadStars();
  void GoToWar();
  bool AttackCity();

  static constexpr int kZone = 8 * 3600;
  Realm& realm;
  Device device;
  int luck;     // another number gives him other chances
  int end = 0;  // of this session
  std::vector<int> team;
  std::map<std::string, int> lostWith;  // the power with which he lost a fight
  int saved = 0;                        // the coins for the next quality of a general
  int citiesLeft = 0, warDay = 0;
  int64_t coinsSpent = 0;
  std::map<int, int64_t> income;
};

}  // namespace game::world
