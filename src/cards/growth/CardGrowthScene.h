#pragma once
#include "cards/model/CardModel.h"
#include "ui/Toolkit.h"

namespace game {

/// Base of the scenes that improve one card. Argument 0: its record, or the card itself.
class CardGrowthScene : public SceneBase {
 protected:
  /// Makes the top bar and finds `mModel`. Returns false, with a line in the log, if there is no
  /// such card: the scene then shows nothing but the bar.
  bool TakeCard(const Args& args, const std::string& title, const char* noArguments);

  /// Takes cards that the server has used up out of the store, unless its own news was quicker.
  static void RemoveUsed(const Reqaddgeneralexp_Pb& request);
  /// Plays an effect from its beginning.
  static void Replay(Object& effect);

  CardRecord mModel;
  Ref<Object> btnBack;
};

}  // namespace game
