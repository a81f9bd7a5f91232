#pragma once
#include "features/campaign/model/StageInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// A stage in the list of a biography. It asks for its own attempts and stars.
class ItemBioStage final : public Row {
 public:
  void SetItemData(const StageInfo& stage, bool isOpen);

  Part<Object> btnFight{this, "Btn"}, btnBuy{this, "BtnBuy"};

 private:
  void Created() override;
  void ReqStageInfo();
  void UpdateTimes(const Resstageinfo_Pb& reply);
  void UpdateStar(int count);

  ServerLink server{this};
  const StageInfo* stageInfo = nullptr;

  Part<Label> name{this, "Name"}, level{this, "Lv"}, times{this, "Times"};
  Part<Object> full{this, "Full"};
  Parts<Sprite> stars{this, "Star{0}", 1, 3};
  GuideButton guideFight{this, BtnId::SceneBiographies_Fight, "Btn"};
};

}  // namespace game
