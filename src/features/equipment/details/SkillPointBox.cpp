#include "features/equipment/details/SkillPointBox.h"

#include "app/tables/ItemTables.h"
#include "app/text/UnitTexts.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "features/shared/growth/SkillPoints.h"
#include "player/model/UserModel.h"
#include "ui/tips/NumberTips.h"

namespace game {
namespace {

constexpr TextId<2> kPointsComeEvery{3334};
constexpr TextId<1> kNextPointAt{3336};

}  // namespace

void SkillPointBox::Created() {
  UserModel& user = GetModel<UserModel>();
  max = user.MaxSkillPoint();
  ShowCount();
  On(user.skill_point, [this](int before, int now) {
    ShowCount();
    ShowChange(now - before);
  });
  OnTap(btnAdd, OfferSkillPoints);
  PointerEvents::Of(lblCount->GetObject()).onPress = [this](bool down) { ShowTip(down); };
}

void SkillPointBox::ShowCount() {
  lblCount->SetText(Format("{0}/{1}", GetModel<UserModel>().skill_point.Get(), max));
}

void SkillPointBox::ShowChange(int change) {
  Object& number = numTips->Copy(GetObject());
  number.SetPosition(numTips->Position());
  number.SetActive(true);
  number.GetOrAttach<NumberTips>().SetNumber(change);
  Tween::FadeTo(number, 0,
                {.seconds = 1.5f, .delay = 1, .finished = [&number] { number.Destroy(); }});
}

void SkillPointBox::ShowTip(bool shows) {
  spTips->SetActive(shows);
  if (!shows) return;
  const int interval = DBConfig::GetInt("add_skill_point_interval");
  const UnixSeconds now = ServerNow();
  const int64_t left = int64_t(interval) + GetModel<UserModel>().skillPointTime - now;
  const ItemTypeInfo* kind = Find<ItemTypeInfo>(int(ItemType::SkillPoint));
  lblDesc->SetText(kind ? kind->desc : "");
  lblTitles[0]->SetText(
      Text(kPointsComeEvery, DBConfig::GetInt("skill_point_interval_add_num"), interval / 60));
  lblTitles[1]->SetText(Text(kTimeNow, LocalDate(now, "HH:mm:ss")));
  lblTitles[2]->SetText(
      Text(kNextPointAt, LocalDate(now + (left < 0 ? interval : left), "HH:mm:ss")));
}

}  // namespace game
