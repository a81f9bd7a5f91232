#pragma once
#include "cards/model/CardModel.h"
#include "features/campaign_map/model/ExploreTaskInfo.h"
#include "net/messages/Exploration.pb.h"

// The rules that the screens of the exploration share.
namespace game {

/// The `status` of a slot's record. A started task is over once its end time has passed.
enum ExploreStatus { ExploreOffered = 0, ExploreStarted = 1 };

/// The most generals who count for the chance and are shown.
inline constexpr int kMostExplorers = 3;

/// A general on a task, or chosen for one.
struct Explorer {
  int record = 0, cardId = 0, level = 0;
};
std::vector<Explorer> ExplorersOf(const ProtocolBuf::Exploreitem& slot);

struct WantedProfession {
  int profession = 0;
  int FixedAddSuccess = 0;
  bool isTick = false;  // a chosen general has it
};

struct ExploreChance {
  int success = 0;  // percent; 0 while there are too few generals
  std::vector<WantedProfession> professions;
};
ExploreChance ChanceOf(const ExploreTaskInfo& task, const std::vector<Explorer>& generals);

/// Returns the best free card for each wanted profession, or one of another profession if nobody
/// has it.
std::vector<int> PickExplorers(const ExploreTaskInfo& task, CardRecords owned,
                               const std::vector<int>& away);

/// Returns how far a started task has come at a moment.
struct ExploreProgress {
  ExploreProgress(const ExploreTaskInfo& task, const ProtocolBuf::Exploreitem& slot, int64_t now);

  bool isOver = false;
  int stage = 0;    // of the reward
  int percent = 0;  // of the time
  int chest = 0;    // the stage that the slot shows; 0 at the very moment of a milestone
  double minutesLeft = 0;
};

/// Returns "1天1小时", "1小时30分钟" or "45分钟". Minutes are rounded up.
std::string ExploreTimeText(double minutes);

/// Relays the server's replies to the open scene.
class ExploreModel final : public BaseModel {
 public:
  Event<const ProtocolBuf::Resupexplore_Pb&> updateExplore;
  Event<int, const ProtocolBuf::Ressuccess_Pb&> overExplore;  // with the slot
  Event<> doOpenExplore;                                      // a slot has been bought
};

}  // namespace game
