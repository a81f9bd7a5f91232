#pragma once
#include <deque>
#include <unordered_map>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

class BattlePool;
struct GModelInfo;

/// Marks an object while it is on loan. A `Ref` to it is empty once the object has gone back, so a
/// holder never touches an effect that serves somebody else by now.
class Loan final : public Component {
 public:
  Loan(BattlePool& pool, std::string path) : pool(pool), path(std::move(path)) {}
  /// The object loses every component that was attached to it since it was borrowed.
  void Return();

 private:
  friend class BattlePool;
  Ref<BattlePool> pool;
  std::string path;
};

/// Lends the effects and figures of a battle, so that one shown a hundred times is made once. What
/// is still on loan ends with the pool.
class BattlePool final : public Component {
 public:
  /// Returns an active object, the one that has waited longest or a new one. For a resource that is
  /// missing it logs and returns an empty object.
  Object& BorrowGameObject(const std::string& path, Object& parent, Vector3 position = {},
                           Quaternion rotation = {1, 0, 0, 0});
  /// The same for "Effects/NAME", among the units and on their render layer.
  Object& BorrowEffect(const std::string& name, Vector3 position = {},
                       Quaternion rotation = {1, 0, 0, 0});
  /// Returns a figure with its movements and weapons. It is the borrower's to keep.
  Object& BorrowGeneral(const GModelInfo& gModelInfo, int skin, Object& parent);

  /// Does nothing for an object that is back already; one that was never lent is destroyed.
  static void Return(Ref<Object> object);
  /// Takes back all that hangs below an object.
  static void ReturnAllBelow(Object& object);

  /// Makes sure that one object of the path waits, and returns it.
  Object* RrepareGameObject(const std::string& path);
  /// Destroys the waiting objects of the path.
  void ClearGameObject(const std::string& path);

  int LentCount() const;
  int IdleCount(const std::string& path) const;

  Ref<Object> stage;  // where the units stand

 private:
  friend class Loan;
  void Destroyed() override;
  Object& CreateGameObject(const std::string& path);
  Object& TakeOut(const std::string& path);
  void TakeBack(Object& object, const std::string& path);

  std::unordered_map<std::string, std::deque<Ref<Object>>> pool;
  std::vector<Ref<Loan>> loans;
};

}  // namespace game
