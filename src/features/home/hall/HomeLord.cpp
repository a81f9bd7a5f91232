/*
 * Binds the labels and the portrait in the home scene's corner to the user model, so that each is
 * drawn once at creation and again whenever its value reports a change. The power comes from the
 * PVE line-up instead.
 */
#include "features/home/hall/HomeLord.h"

#include "app/assets/ResourceMgr.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/QualityInfo.h"
#include "player/model/UserModel.h"
#include "ui/generals/HeadText.h"

namespace game {

void HomeLord::Created() {
  // Subscribes and then draws at once, so the current value appears without waiting for a change.
  const auto follow = [this](auto& news, auto show) {
    On(news, show);
    show();
  };
  UserModel& user = GetModel<UserModel>();
  follow(user.rechangeName, [this, &user] { labelNickName->SetText(user.name); });
  follow(user.lv, [this, &user] { labelLv->SetText(user.lv); });
  follow(user.vipLv, [this, &user] { VIPLv->SetText(user.vipLv); });
  follow(user.headString, [this] { UpdateHead(); });
  // Only subscribed, since the line before has already drawn the portrait with its quality.
  On(user.headQuality, [this] { UpdateHead(); });
  if (const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE)) {
    follow(lineUp->score, [this, &score = lineUp->score] { labelCorpsScore->SetText(score); });
  }
}

/// The ring has the colour of the portrait's quality; a special portrait brings its own frame.
void HomeLord::UpdateHead() {
  const UserModel& user = GetModel<UserModel>();
  const HeadText portrait = HeadText::Parse(user.headString.Get());
  // Without a usable id the pictures stay as they are.
  if (portrait.id <= 0) return;
  ResourceMgr::SetUISprite(head, ResourceType::IconGHead, std::to_string(portrait.id));

  const bool isSpecial = portrait.kind == "s";
  if (isSpecial) {
    ResourceMgr::SetUISprite(frame, ResourceType::IconGHead, Format("s_{0}", portrait.id));
  } else {
    ResourceMgr::SetUISprite(frame, "Public/Atlases/Public", "token");
  }
  // A null quality hides the ring, be it for a special portrait or for a quality that is not in
  // the list.
  const QualityInfo* quality =
      isSpecial ? nullptr : QualityInfoList::GetQualityInfoById(user.headQuality);
  ring->GetObject().SetActive(quality != nullptr);
  if (quality) ring->SetSpriteName(Format("ring_{0}", quality->color));
}

}  // namespace game
