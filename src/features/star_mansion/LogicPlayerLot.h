#pragma once
#include "engine/objects/Object.h"
#include "features/star_mansion/model/PlayerLotData.h"
#include "net/LogicBase.h"

namespace game {

class PlayerLot;

/// Opens and ends the view of the star boss, whom the player's generals beat without end.
class LogicPlayerLot final : public LogicBase {
 public:
  using OnCallBack = std::function<void()>;
  static LogicPlayerLot& GetInstance() { return GetLogic<LogicPlayerLot>(); }

  /// Hides the scene and its dialogs meanwhile. `cb` runs when the player leaves by the way back.
  void Play(PlayerLotData playerLotData, OnCallBack cb);
  /// Runs the callback, then ends the view.
  void Finish();
  /// Ends the view, if there is one, without the callback.
  void Destroy();

  Ref<PlayerLot> playerLot() const { return view; }
  bool DefPlay = false;  // the first boss has come into play

 private:
  Ref<PlayerLot> view;
  OnCallBack callBack;
  std::string musicRecoder;  // what played before
};

}  // namespace game
