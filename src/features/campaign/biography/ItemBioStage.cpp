/*
 * Fills one stage row and keeps its attempts, buttons and stars in line with the server.
 * `SetItemData` asks for the stage's state if it is open, and a reset of the same stage asks
 * again.
 */
#include "features/campaign/biography/ItemBioStage.h"

#include "features/campaign/Requests.h"
#include "features/campaign/model/VipRights.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"

namespace game {

void ItemBioStage::Created() {
  server.On(Msg::Resstageinfo_Pb, [this](auto& reply) {
    // Replies about other stages arrive here too, so the id decides.
    if (!stageInfo || reply.s_id() != stageInfo->id) return;
    UpdateTimes(reply);
    UpdateStar(reply.num());
  });
  server.On(Msg::Resdoresetstage, [this](auto&, const Answer& answer) {
    if (stageInfo && answer.Asked<Reqonlyidint_Pb>().id() == stageInfo->id) ReqStageInfo();
  });
}

void ItemBioStage::SetItemData(const StageInfo& stage, bool isOpen) {
  // Stages are compared by address, and the pointer is kept, so the stage must outlive its use by
  // the row.
  const bool isAnother = std::exchange(stageInfo, &stage) != &stage;
  name->SetText(stage.name);
  level->SetText(stage.needLv);
  times->GetObject().SetActive(isOpen);
  if (isOpen) ReqStageInfo();
  if (isOpen && !isAnother) return;  // what it shows holds until the answer comes
  times->SetText(stage.maxNum);
  SetLook(btnFight, "btn_2", ButtonLook::Disabled);
  btnFight->SetActive(true);
  btnBuy->SetActive(false);
  full->SetActive(false);
  UpdateStar(0);
}

void ItemBioStage::ReqStageInfo() {
  server.Send(Msg::Reqstageinfo_Pb, WithId<Reqstageinfo_Pb>(stageInfo->id));
}

void ItemBioStage::UpdateTimes(const Resstageinfo_Pb& reply) {
  const int left = stageInfo->maxNum - reply.war_num();
  const bool canReset = ResetsLeft(reply.reset_num()) > 0;
  times->SetText(Format("{0}/{1}", left, stageInfo->maxNum));
  SetLook(btnFight, "btn_2");
  // One of the three shows: with 5 of 5 attempts used, `btnBuy` if a reset is left, otherwise
  // `full`.
  btnFight->SetActive(left > 0);
  btnBuy->SetActive(left <= 0 && canReset);
  full->SetActive(left <= 0 && !canReset);
}

void ItemBioStage::UpdateStar(int count) {
  for (int i = 0; i < stars.Count(); ++i) {
    // A count of 0 hides the stars; 2 gives two "star" and one "star_0".
    stars[i]->GetObject().SetActive(count > 0);
    stars[i]->SetSpriteName(i < count ? "star" : "star_0");
  }
}

}  // namespace game
