/*
 * Fills one row of the friends scene. The page decides which group of controls is shown, and the
 * values that only a friend has are set just on the friends page. `ShowFigure` creates one preview
 * for the row and gives it a new model each time the row is filled.
 */
#include "features/social/friends/FriendsItem.h"

#include "cards/model/GeneralInfo.h"
#include "features/social/model/ChatData.h"

namespace game {
namespace {

constexpr TextId kTalkWord{4111}, kAcceptWord{4112};

}  // namespace

void FriendsItem::InitFriemdsItem(const Friend& player, FriendsPage page) {
  head.Show(player.head(), player.head_quality());
  ShowFigure(player.head());
  title.Show(player.title());
  // VIP level 3 adds "  VIP3" to the name; level 0 adds nothing.
  nameLabel->SetText(PlainName(player.name()) +
                     (player.vip_lv() > 0 ? Format("  VIP{0}", player.vip_lv()) : ""));
  level->SetText(player.lv());

  ofFriend->SetActive(page == FriendsPage::Friends);
  ofApplicant->SetActive(page == FriendsPage::Applications);
  btnRecommendedAdd->SetActive(page == FriendsPage::Recommended);
  acceptLabel->SetText(Text(kAcceptWord));
  // What follows belongs to the `Friend` group, which is hidden on the other pages.
  if (page != FriendsPage::Friends) return;

  const WallTime now = WallTime::OnDevice(int64_t(Time().DeviceTime()));
  loginTime->SetText(DateStringFromNow(player.last_login_time(), now));
  initmacy->SetText(player.f_value());
  talkLabel->SetText(Text(kTalkWord));
  btnGift->SetActive(HasGiftToTake(player));
  // With `gift()` at 1, exactly one of the two gift buttons is on.
  btnGiftDis->SetActive(player.gift() == 1 && !HasGiftToTake(player));
  btnSend->SetActive(player.send_gift() != 1);
  btnSended->SetActive(player.send_gift() == 1);
}

/// Puts the general of the player's portrait above the card, or a soldier if it is nobody's.
/// Neighbours face each other.
void FriendsItem::ShowFigure(std::string_view portrait) {
  constexpr float kFacingRight = 180, kFacingLeft = -90;
  constexpr float kHighest = 168;  // leaves room for a raised weapon
  if (!figure) {
    figure = place->GetOrAttach<GPreviewTexture>();
    figure->SetClickEnabled(false);
    figure->SetRotateEnabled(false);
    figure->SetCameraAngle(0);
    figure->SetMaxHeight(kHighest);
  }
  const auto generals = Where(&GeneralInfo::pic, HeadText::Parse(portrait).id);
  // If several generals have this picture, the first one counts.
  figure->SetGeneralByGModelId(generals.empty() ? GeneralInfo().model : generals.front()->model);
  // Row 0 is turned to 180, row 1 to -90, row 2 to 180 again.
  figure->SetRotationY(index % 2 == 0 ? kFacingRight : kFacingLeft);
}

}  // namespace game
