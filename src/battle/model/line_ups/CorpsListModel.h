#pragma once
#include <map>

#include "battle/model/line_ups/CorpsModel.h"

namespace game {

/// The player's line-ups. The server keeps the campaign's; the others lie on the device and begin
/// as copies of it.
class CorpsListModel final : public BaseModel {
 public:
  CorpsListModel();

  /// Returns null for `PVE` until the server has sent it.
  std::shared_ptr<CorpsModel> GetCorpsModel(CorpsType type);
  /// Finds a line-up by the server's id.
  std::shared_ptr<CorpsModel> GetCorpsModel(int corpsId) const;
  void AddCorpsModel(std::shared_ptr<CorpsModel> corps);

  std::vector<const CorpsMember*> GetCorpsMemberByCardId(int cardIndex) const;
  std::vector<std::shared_ptr<CorpsModel>> GetCorpsModelByCardId(int cardIndex) const;
  void UpdateScore();

  std::shared_ptr<CorpsModel> ReadLocalCorps(CorpsType type);
  static void WriteLocalCorps(const CorpsModel& corps);
  /// The stored form is the leader's card index, then that of every member: "1203|1187|1203".
  static std::shared_ptr<CorpsModel> ReadLocalCropsFromString(std::string_view text,
                                                              CorpsType type);
  static std::string WriteLocalCropsToString(const CorpsModel& corps);

 private:
  std::map<CorpsType, std::shared_ptr<CorpsModel>> lineUps;
};

}  // namespace game
