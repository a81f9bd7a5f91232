#pragma once
#include "cards/model/GeneralInfo.h"
#include "ui/generals/GPreview.h"
#include "ui/lists/Row.h"

namespace game {

/// The hall's terrace with five spots for generals, each under a name plate. Two who are alone face
/// each other. Its skin is "Game/Home/Terrace".
class GeneralStage : public Row {
 public:
  static constexpr int kSpots = 5;

 protected:
  struct Actor {
    const GeneralInfo* general = nullptr;
    int skin = 0;
  };
  struct Manner {
    const char* plate;  // the skin of a name plate
    double pause = 0;   // seconds from one new general to the next; 0 = a frame
    float highestPlate = std::numeric_limits<float>::max();
    float firstAbove = 0;  // how much higher a plate in the middle may be
  };
  explicit GeneralStage(Manner manner) : manner(manner) {}

  /// Those who are there already only change their spots; the others come one by one. A hidden
  /// stage waits until it is shown.
  void Present(std::vector<Actor> cast);
  /// The general of a spot changes his dress.
  void Dress(int spot, int skin);
  /// Lets petals fall while the player's setting allows it. With `atOnce` false they first come
  /// when he switches it on.
  void FollowSceneEffect(bool atOnce);

  virtual void FillPlate(Object& plate, int spot) = 0;

  void Enabled() override;

 private:
  struct Person {
    int general = 0;
    Ref<GPreview> view;
  };

  Routine UpdatePersons();
  void Place(const Person& person, int spot);
  Object& SpotOf(int index) { return actors.size() == kPair ? *pair[index] : *spots[index]; }
  void OnSceneEffectChange();

  static constexpr size_t kPair = 2;

  const Manner manner;
  std::vector<Actor> actors;
  std::vector<Person> persons;  // in no order
  std::array<Ref<Object>, kSpots> plates;
  bool needUpdate = false;
  RoutineHandle rebuild;
  Ref<Object> sceneEffect;
  Call effectDelay;

  Part<Object> ground{this, "Ground"}, plateLayer{this, "Plates"};
  Parts<Object> spots{this, "Spots/Spot{0}", 1, kSpots}, pair{this, "Spots/Pair{0}", 1, kPair};
};

}  // namespace game
