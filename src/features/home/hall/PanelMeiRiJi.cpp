/*
 * Lists the player's eggs and claims their rewards, one by one or all at once. Opening the panel
 * requests the list, whose reply fills listData; the rows, the count and the look of the button
 * for all are drawn from it. A claim's reply changes the status in listData, so the list is not
 * requested again.
 */
#include "features/home/hall/PanelMeiRiJi.h"

#include "app/text/UnitTexts.h"
#include "app/tools/OrderBy.h"
#include "features/home/hall/Homefield.h"
#include "net/Requests.h"
#include "net/ToItems.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropInfo.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr int kEggWaits = 1, kEggClaimed = 2;
constexpr int kEveryEgg = 0;

}  // namespace

void itemMeiriJi::InitData(const Getegginfo& egg) {
  btnGet->SetActive(egg.status() == kEggWaits);
  labelHadAttach->SetActive(egg.status() == kEggClaimed);
  const PropInfo* prop = game::Find<PropInfo>(egg.p_id());
  labelTitle->SetText(prop ? prop->name : "");
  LogicItem::SetItemBG(*iconbg, ItemType::Prop, egg.p_id());
  LogicItem::SetItemSprite(*icon, ItemType::Prop, egg.p_id());
  LogicItem::SetSpritePerfect(*icon, *iconbg);

  // The effect text holds one part per day, split by '|', and now_day counts from 1. With three
  // parts, day 1 shows the first and leaves 2, and day 3 leaves 0. A day outside the range shows
  // no rewards and 0 left.
  const std::vector<std::string> days = SplitText(prop ? prop->effect : "", '|');
  const bool isKnownDay = egg.now_day() >= 1 && egg.now_day() <= int(days.size());
  leave->SetText(Text(kSoManyDays, isKnownDay ? int(days.size()) - egg.now_day() : 0));
  std::string today = isKnownDay ? days[size_t(egg.now_day() - 1)] : "";
  // Within a day the text uses '*', since '|' already parts the days; the reward strip is given
  // '|' again.
  std::ranges::replace(today, '*', '|');
  rewards.Show(today);
}

void PanelMeiRiJi::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnOneKey", [this] {
    server.Send(Msg::Reqgetusereggreward, OnlyId(kEveryEgg));
    SetLook(btnOneKey, "btn_1", ButtonLook::Disabled);
  });
  server.On(Msg::Resgetuseregginfo, [this](const Resgetuseregginfo_Pb& reply) {
    listData.assign(reply.getegginfo().begin(), reply.getegginfo().end());
    Initwrap(true);
  });
  server.On(Msg::Resgetusereggreward, [this](const Resdodecompose_Pb& reply, const Answer& answer) {
    ShowRewards(ToItems(reply.getitems_pb().iteminfo()));
    // The egg's id is taken from the request that this reply answers.
    Claimed(answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void PanelMeiRiJi::OnSetArgs(const Args&) { server.Send(Msg::Reqgetuseregginfo); }

void PanelMeiRiJi::Initwrap(bool fliesIn) {
  // Status 1 sorts before 2, so waiting eggs come ahead of claimed ones, then the lower day and
  // the lower id.
  std::ranges::sort(
      listData, OrderBy(Asc(&Getegginfo::status), Asc(&Getegginfo::now_day), Asc(&Getegginfo::id)));
  resetNumber();
  wrap.options.wrapType = fliesIn ? std::optional(UpSide) : std::nullopt;
  wrap.Show(&listData, [this](itemMeiriJi& row, const Getegginfo& egg) {
    row.InitData(egg);
    // The id is copied, because sorting moves the records about.
    row.OnTap(row.btnGet,
              [this, id = egg.id()] { server.Send(Msg::Reqgetusereggreward, OnlyId(id)); });
  });
}

void PanelMeiRiJi::resetNumber() {
  const int waiting = int(std::ranges::count(listData, kEggWaits, &Getegginfo::status));
  labelNum->SetText(Format("{0}/{1}", waiting, int(listData.size())));
  SetLook(btnOneKey, "btn_1", waiting > 0 ? ButtonLook::Normal : ButtonLook::Disabled);
  // Tells the rest of the home scene through the user model that nothing is left to claim.
  if (waiting == 0) GetModel<UserModel>().dayRewards = Homefield::EggsClaimed;
}

// Claiming all sorts and shows the list again without the fly-in. A single claim only refreshes
// it, so the rows keep their places.
void PanelMeiRiJi::Claimed(int egg) {
  for (Getegginfo& record : listData) {
    if (egg == kEveryEgg || record.id() == egg) record.set_status(kEggClaimed);
  }
  if (egg == kEveryEgg) return Initwrap(false);
  wrap.Refresh();
  resetNumber();
}

}  // namespace game
