#include "cards/model/SkinListModel.h"

#include "app/text/TextParts.h"
#include "net/messages/Cards.pb.h"

namespace game {

SkinModel& SkinListModel::GetSkinModelByGid(int gid) {
  auto& skin = skins[gid];
  if (!skin) skin = std::make_unique<SkinModel>(gid);
  return *skin;
}

int SkinListModel::GetCrtSkinByGid(int gid) const {
  const auto known = skins.find(gid);
  return known == skins.end() ? 0 : known->second->crtSkin.Get();
}

std::optional<SkinInfo> SkinListModel::GetCrtSkinInfoByGid(int gid) const {
  const int worn = GetCrtSkinByGid(gid);
  return worn ? SkinInfoList::GetSkinInfo(worn) : std::nullopt;
}

void SkinListModel::UpdateSkinModel(const ProtocolBuf::Gshape& news) {
  constexpr int kUnchanged = -1;
  SkinModel& skin = GetSkinModelByGid(news.g_id());
  if (!news.have_shape().empty()) skin.skinList = ParseInts(news.have_shape());
  if (news.cur_shape() != kUnchanged) skin.crtSkin = news.cur_shape();
}

}  // namespace game
