#pragma once
#include "app/session/Watched.h"
#include "features/campaign/model/ChapterInfo.h"
#include "net/messages/Classes.h"

namespace game {

/// A part of the campaign that is open to the player.
class PartModel final : public BaseModel {
 public:
  explicit PartModel(int id) : id(id), partInfo(PartInfoList::GetPartInfo(id)) {}

  const int id;
  const std::optional<PartInfo> partInfo;
  Watched<int> lastStage{this, "lastStage"};  // the last one passed; 0 = not one yet
};

/// How far the player has come in the campaign. Stars, boxes and attempts stay on the server.
class PveModel final : public BaseModel {
 public:
  using PartModels = std::vector<std::shared_ptr<PartModel>>;

  static int GetPartIdByStageId(int stageId) { return stageId / 10000; }
  static int GetChapterIdByStageId(int stageId) { return stageId / 100; }
  static int GetPartIdByChapterId(int chapterId) { return chapterId / 100; }

  Event<> onUpdatePartModel;
  Event<const std::vector<int>&> onUnlockPart;
  Event<int, int> onLastStageChange;  // the part, its new last stage

  /// Returns null while the part is locked.
  std::shared_ptr<PartModel> GetPartModel(int partId) const;
  /// Returns the parts in the order in which lists show them.
  PartModels GetPartModelListByType(PveType type) const;

  /// The passed stages are unlocked, and the one behind them.
  bool CheckStageUnlocked(int stageId) const;
  bool CheckStagePassed(int stageId) const;

  void UpdatePartModel(const ProtocolBuf::Resgetpart_Pb& reply);
  void UnlockPart(const std::vector<int>& ids);
  void LastStageChange(int partId, int lastStageId) {
    onLastStageChange.Raise(partId, lastStageId);
  }
  /// Takes up a won stage. A replay changes nothing.
  void PassStage(int stageId);

 private:
  void Sort();

  PartModels partModelList;
};

}  // namespace game
