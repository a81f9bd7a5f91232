#pragma once
#include "app/assets/ResourceMgr.h"

namespace game {

/// Gives sprites of a skin the icon atlases of kinds of things: the first sprite the first kind's.
class UIAltasTag final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields) {
    fields.Add("uiSprites", &UIAltasTag::uiSprites).Add("assetTypes", &UIAltasTag::assetTypes);
  }

 protected:
  void Created() override {
    for (size_t i = 0; i < std::min(uiSprites.size(), assetTypes.size()); ++i) {
      ResourceMgr::SetUISprite(uiSprites[i], ResourceType(assetTypes[i]));
    }
  }

 private:
  std::vector<Ref<Sprite>> uiSprites;
  std::vector<int> assetTypes;  // numbers of `ResourceType`
};

}  // namespace game
