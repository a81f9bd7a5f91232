#pragma once
#include "features/shared/players/PlayerHead.h"
#include "features/social/model/FriendRules.h"
#include "ui/generals/GPreviewTexture.h"

namespace game {

/// The pages of the friends scene, in the order of their tabs.
enum class FriendsPage { Friends, Applications, Recommended, Talk };

/// A lord in the garden of the friends scene: a friend, an applicant or a recommended player.
class FriendsItem final : public Row {
 public:
  void InitFriemdsItem(const ProtocolBuf::Friend& player, FriendsPage page);

  Part<Object> btnChat{this, "Friend/BtnChat"};
  Part<Object> btnFight{this, "Friend/BtnFight"};
  Part<Object> btnClose{this, "Friend/BtnDelete"};
  Part<Object> btnGift{this, "Friend/BtnGift"};
  Part<Object> btnGiftDis{this, "Friend/BtnGiftDis"};
  Part<Object> btnSend{this, "Friend/BtnSend"};
  Part<Object> btnYes{this, "Applicant/BtnYes"};
  Part<Object> btnNo{this, "Applicant/BtnNo"};
  Part<Object> btnRecommendedAdd{this, "BtnRecommendedAdd"};

 private:
  void ShowFigure(std::string_view portrait);

  Part<Object> place{this, "Figure"};
  Ref<GPreviewTexture> figure;
  PlayerHead head{this, "Head"};
  PlayerTitle title{this, "BestKing"};
  Part<Label> nameLabel{this, "Name"};
  Part<Label> level{this, "Level"};
  Part<Object> ofFriend{this, "Friend"};
  Part<Label> loginTime{this, "Friend/LoginTime"};
  Part<Label> initmacy{this, "Friend/Initmacy/Label"};
  Part<Label> talkLabel{this, "Friend/BtnChat/Label"};
  Part<Object> btnSended{this, "Friend/Sent"};
  Part<Object> ofApplicant{this, "Applicant"};
  Part<Label> acceptLabel{this, "Applicant/BtnYes/Label"};
};

}  // namespace game
