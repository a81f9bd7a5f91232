#pragma once
#include "net/messages/Campaign.pb.h"
#include "world/Visit.h"

namespace game::world {

inline constexpr Report kStageIsShut{2100}, kNotClearedYet{2101};

/// What the world notes of a player's stages, and the rules that all tiers share. The normal stages
/// and those of the harder tiers have a ledger each, since their numbers overlap.
class Ledger {
 public:
  Ledger(std::string tier, Visit& visit) : tier(std::move(tier)), visit(visit) {}

  int& Stars(int stage) { return Note("stars", stage); }      // 0 = never won
  int& LastBox(int chapter) { return Note("box", chapter); }  // the stars that it asked for
  int StarsOf(const std::vector<Row>& stages);
  void WriteChapter(int chapter, const std::vector<Row>& stages, auto& record) {
    record.set_c_id(chapter);
    record.set_is_over(!stages.empty() && Stars(stages.back().Int("id")) > 0);
    record.set_num(StarsOf(stages));
    record.set_use_num(LastBox(chapter));
  }

  /// These return false, or nothing, when they have refused.
  bool Begin(int stage, int stamina);
  /// Returns whether a fight or sweep has begun today. One that midnight overtakes takes none of
  /// the new day's attempts.
  bool HasBegunToday() const { return BegunToday() != 0; }
  /// Ends the fight that was begun, once. Returns whether it is the stage's first win.
  std::optional<bool> Win(const ProtocolBuf::Reqendwar_Pb& report);
  std::optional<ProtocolBuf::Rescommonraid_Pb> Sweep(const Row& stage, int times, int stamina,
                                                     const Items& drops);
  /// Boxes are claimed in their order.
  std::optional<ProtocolBuf::Reschapterreward_Pb> OpenBox(const Row& chapter, int stars, int box);
  /// Few return to a chapter once its last stage has fallen, so a mail tells what stays behind in
  /// its boxes.
  void MailBoxesLeft(const Row& chapter, const std::vector<Row>& stages);

 private:
  int& Note(const char* what, int id);
  int& BegunToday() const { return visit.role.today.Number(tier + "/begun"); }

  const std::string tier;
  Visit& visit;
};

}  // namespace game::world
