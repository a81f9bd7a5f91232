#pragma once
#include "battle/control/Statistics.h"
#include "battle/model/BattleTypes.h"
#include "battle/model/kinds/PlayerData.h"
#include "ui/SpriteBase.h"

namespace game {

class Battlefield;
class Battlefield3D;
class Battlefield3DFormation;
class BattlefieldGround;
class UIFighting;

/// One battle on the screen. It leads from the line-up through the ready step into the fight, and
/// afterwards answers questions about the result until `LogicPlayer::Stop`.
class Player final : public LayerSprite {
  std::shared_ptr<PlayerData> ownData;

 public:
  explicit Player(PlayerData data);

  PlayerData& playerData;
  Ref<Battlefield> battlefield;
  Ref<Battlefield3DFormation> bf3DF;    // until the fight starts
  Ref<UIFighting> uiFighting;           // from then on
  Event<Object&> onActiveSkillEnabled;  // the ball of a great skill has landed

  // --- The steps

  void Begin();
  void StartReady();
  void ReadyFaild();
  void StartFight();
  /// Takes the battle off the screen.
  void Leave();

  // --- The result. Before the fight all of it is 0 or empty.

  int GetFightingStar() const;  // as it stands now; -1 in a kind without stars
  int GetStar() const;          // 0 unless it was won in time
  std::vector<CardStatus> GetCorpsCardStatus() const;
  std::vector<CardStatus> GetDefendStatus() const;
  int GetEndRound() const;
  int GetDefenderLost() const;
  std::vector<Statistics::PersonStatistics> GetStatistics(Team team) const;
  /// The record that every end request carries.
  Endwar_Pb GetEndwar_pb() const;

  static void PlayMusic(const std::string& name);
  float zSpace() const override { return 200; }

 private:
  template <class Step>
  Step& ShowStep(const char* name);
  Ref<Battlefield3D> Fight() const;
  void ResetLvRepress() const;
  void OnDecided(bool won);
  void OnOver(bool won);

  Part<Object> battlefield2D{this, "Battlefield2D"}, stepPlace{this, "Step"};
  Ref<Object> step;
  Ref<BattlefieldGround> bfGround;
};

}  // namespace game
