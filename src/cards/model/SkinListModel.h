#pragma once
#include <map>

#include "app/session/Watched.h"
#include "cards/model/SkinInfo.h"
#include "net/messages/Classes.h"

namespace game {

/// The looks of one general that the player owns, and the one that he wears.
class SkinModel final : public BaseModel {
 public:
  explicit SkinModel(int gid) : gid(gid) {}
  const int gid;
  Watched<std::vector<int>, Always> skinList{this, "skinList"};
  Watched<int> crtSkin{this, "crtSkin"};  // 0 = as he always looks
  bool hasSkin(int skin) const { return std::ranges::count(skinList.Get(), skin) > 0; }
};

/// The looks of all generals.
class SkinListModel final : public BaseModel {
 public:
  /// An empty one for a general that nobody has asked for yet.
  SkinModel& GetSkinModelByGid(int gid);
  int GetCrtSkinByGid(int gid) const;
  std::optional<SkinInfo> GetCrtSkinInfoByGid(int gid) const;
  /// Returns true for skin 0 too, the plain look.
  bool IsOwned(const SkinInfo& skin) {
    return skin.id == 0 || GetSkinModelByGid(skin.g_id).hasSkin(skin.id);
  }

  void UpdateSkinModel(const ProtocolBuf::Gshape& news);

 private:
  std::map<int, std::unique_ptr<SkinModel>> skins;
};

}  // namespace game
