#pragma once
#include "features/campaign/model/ChapterInfo.h"
#include "features/campaign/widgets/DraggingStrip.h"
#include "ui/Toolkit.h"

namespace game {

/// A star box in a list: the stars that it asks for, what it holds, and its button or stamp.
class ItemStarReward final : public Row {
 public:
  /// `openStar` is what the last claimed box asks for.
  void InitItem(const ChapterReward& reward, int haveStar, int openStar) {
    const bool isClaimed = openStar >= reward.star,
               isWaiting = !isClaimed && haveStar >= reward.star;
    lblStar->SetText(reward.star);
    end->SetActive(isClaimed);
    btn->SetActive(isWaiting);
    ground->SetSpriteName(isClaimed ? "row-done" : isWaiting ? "row-ready" : "row");
    items.Show(reward.itemDatas);
  }

  Part<Object> btn{this, "BtnGet"};

 private:
  Part<Label> lblStar{this, "Top/LblStar"};
  Part<Object> end{this, "End"};
  Part<Sprite> ground{this, "bg"};
  DraggingStrip items{this, "List", {.scale = 0.85f, .perLine = 5}};
};

}  // namespace game
