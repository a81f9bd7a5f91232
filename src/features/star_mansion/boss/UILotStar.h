#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/star_mansion/boss/HeadLotTop.h"
#include "features/star_mansion/model/StarBossTally.h"
#include "ui/Toolkit.h"

namespace game {

class PlayerLot;

/// The buttons and numbers before the star boss's field. It also hears the replies to what its two
/// dialogs ask.
class UILotStar final : public SpriteBase {
 public:
  explicit UILotStar(PlayerLot& view);

 private:
  void OnInitDone() override;

  void ResgetUserStarBoss(const Resgetuserstarboss_Pb& reply);
  void ChangeLineUp(const std::vector<int>& heroIds, int power);
  void Resbuystarhelp(int helpId);
  void Resnextstarboss(int souls);
  void Collect(int souls);
  void CollectQuickly(int souls);

  void StartFight();
  void OpenLineUp();
  void ReplaceBoss();
  void ToggleFastBox();
  void TickMinute();

  void ShowBoss();
  void ShowFastBox(int price);
  void ShowHelps() const;  // in their dialog, if it is open
  void updateText();
  void BossHpReduce(int damage);

  PlayerLot& view;
  std::optional<StarBossTally> tally;  // from the server's first answer on
  UnixSeconds ticked;                  // when its clocks last went on
  bool isFighting = false;             // the field has its line-up
  Call minuteTick;
  std::vector<Ref<HeadLotTop>> valuePool;

  Part<Object> info{this, "Info"};
  Part<Sprite> boosBg{this, "Info/Boss/boosBg"};
  Part<Sprite> bossIcon{this, "Info/Boss/bossIcon"};
  Part<Label> bossLv{this, "Info/Boss/bossLv"};
  Part<Label> bossName{this, "Info/Boss/bossName"};
  Part<ProgressBar> boosHpS{this, "Info/Boss/boosHpS"};
  Part<Object> BtnNext{this, "Info/BtnNext"};
  Part<Sprite> GetIcon{this, "Info/BtnGet/GetIcon"};
  Part<Label> timeText{this, "Info/Rates/timeText"};
  Part<Label> obtText{this, "Info/Rates/obtText"};
  Part<Label> hurtText{this, "Info/Rates/hurtText"};
  Part<Label> powText{this, "Info/Rates/powText"};
  Part<Object> fastGoRed{this, "Info/BtnFast/Dot"};
  Part<Object> numbers{this, "Numbers"};
  Part<Object> fastGo{this, "fastGo"};
  Part<Object> fastBg2{this, "fastGo/fastBg2"};
  Parts<Label> uilabel{this, "fastGo/Box/uilabel{0}", 1, 4};
  GuideButton guideBack{this, BtnId::UILotStar_Back, "BtnBack"};
  GuideButton guideFast{this, BtnId::UILotStar_Fast, "Info/BtnFast"};
  GuideButton guideFastOk{this, BtnId::UILotStar_FastOk, "fastGo/Box/BtnFastOk"};
};

}  // namespace game
