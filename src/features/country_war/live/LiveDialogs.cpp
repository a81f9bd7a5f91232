/*
 * Holds the dialogs that open over a running war: barracks, buffs, ranking and final result.
 * Barracks and buffs work alike: they get the war soul as an argument, check it before sending a
 * request, and lower their own count when the server's reply arrives. That count is separate from
 * the scene's, which hears of purchases through messages or the bought event. The ranking fills
 * itself from one reply, and the result is drawn from its arguments alone.
 */
#include "features/country_war/live/LiveDialogs.h"

#include "app/assets/ResourceMgr.h"
#include "app/tables/CountryDef.h"
#include "app/text/OutcomeTexts.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "features/country_war/model/WarResults.h"
#include "net/Requests.h"
#include "net/messages/CountryWar.pb.h"

namespace game {
namespace {

constexpr TextId kTooLittleWarSoul{3220};
constexpr TextId kSoldiersLevel{3222};
constexpr TextId kSoldiersRaised{3223};
constexpr TextId kSoldiersTrained{3224};
constexpr TextId kBossCalled{3225};
constexpr TextId<2> kWarBetween{3226};
constexpr TextId<2> kHomesStanding{3227};
constexpr TextId<2> kHealthLeft{3228};

constexpr int kUsualBossPrice = 100;

}  // namespace

// --- The barracks

void PanelCWCamp::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnLvUp", [this] {
    if (soulNum < addExp) return Warn(kTooLittleWarSoul);
    // Nothing is deducted here. TakeTraining does that with the price that the server names.
    server.Send(Msg::Reqcwupnpclv);
  });
  OnButtons("BtnRoad", [this](std::string_view road) { CallBoss(ToInt(road)); });
  server.On(Msg::Rescwneednum_Pb, [this](auto& spent) { TakeTraining(spent.need_num()); });
  server.On(Msg::Rescwbuybossneednum_Pb, [this](const Rescwneednum_Pb& spent) {
    Done(kBossCalled);
    soulNum -= spent.need_num();
    Close();
  });
  // The figures change once the bar has finished moving, so that both show the same progress at
  // the end.
  barTween->PlayBack = [this] {
    ShowProgress();
    Done(kSoldiersTrained);
  };
}

void PanelCWCamp::OnSetArgs(const Args& args) {
  const int npclv = args.Int(1);
  const TextParts npcexp(args.Text(2), '|');
  const auto levelRow = Find<country_war_lv_listInfo>(npclv);
  soulNum = args.Int(0);
  // From "30|100" come 30 and 100. Text with a single part counts as no progress.
  curVal = npcexp.Count() > 1 ? npcexp.Int(0) : 0;
  allVal = npcexp.Int(1);
  addExp = country_war_configInfoList::GetValueByName("add_npc_exp_need_num");
  // A level without a row in the table falls back to the usual price.
  bossPrice = levelRow ? levelRow->war_need : kUsualBossPrice;

  level->SetText(Format("{0}([00ff00]{1}[-])", Text(kSoldiersLevel), npclv));
  trainingNeed->SetText(addExp);
  bossNeed->SetText(bossPrice);
  ShowProgress();
}

void PanelCWCamp::ShowProgress() {
  bar->SetValue(ShareOf(curVal));
  progress->SetText(Format("{0}/{1}", curVal, allVal));
}

/// A bar that is exactly full is no level yet. The new level comes as a command.
void PanelCWCamp::TakeTraining(int spent) {
  soulNum -= spent;
  curVal += addExp;
  // With 100 needed and 5 for each training, 95 becomes 100 and the bar just fills. The next one
  // makes 105, so the dialog reports the raise and closes, as its level and limit are now out of
  // date.
  if (curVal <= allVal) return barTween->PlayAdd(ShareOf(addExp), ShareOf(addExp));
  ShowProgress();
  Done(kSoldiersRaised);
  Close();
}

void PanelCWCamp::CallBoss(int road) {
  // A check on the count held here. The price itself comes off when the server confirms the boss.
  if (soulNum < bossPrice) return Warn(kTooLittleWarSoul);
  Reqcwbuyboss_Pb boss;
  boss.set_road(road);
  // The leader's card goes first. Without a country line-up the request is sent with no cards.
  if (const auto corps = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::COUNTRY)) {
    for (const int card : corps->LeaderFirst()) boss.add_atk_id(card);
  }
  server.Send(Msg::Reqcwbuyboss_Pb, boss);
}

// --- Buffs

void PanelCWBuff::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.On(Msg::Rescwbuybuff, [this](const Rescommon_Pb& reply, const Answer& answer) {
    // The reply says only whether the purchase was granted, so the buff's id is taken from the
    // request that it answers.
    if (IsGrantedInWar(reply)) TakePurchase(answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void PanelCWBuff::OnSetArgs(const Args& args) {
  soulNum = args.Int(0);
  numDic = args.Value<WarBuffs>(1);
  buffs.Show(All<country_war_buff_Info>(),
             [this](BuffRow& row, const country_war_buff_Info& buff) { Fill(row, buff); });
}

void PanelCWBuff::Fill(BuffRow& row, const country_war_buff_Info& buff) {
  row.name->SetText(buff.name);
  row.desc->SetText(buff.desc);
  ResourceMgr::SetUISprite(row.headIcon, ResourceType::IconSkill, buff.pic);
  row.need->SetText(buff.need);
  row.num->SetText(numDic[buff.id]);
  // The row's data is captured by value because a tap comes after Fill has returned, while soulNum
  // is read through the dialog and is current at the tap.
  row.OnTap(row.levelUp, [this, buff] {
    if (soulNum < buff.need) return Warn(kTooLittleWarSoul);
    server.Send(Msg::Reqcwbuybuff, OnlyId(buff.id));
  });
}

void PanelCWBuff::TakePurchase(int id) {
  const auto buff = Find<country_war_buff_Info>(id);
  if (!buff) return;
  Done(kPurchaseMade);
  soulNum -= buff->need;
  // One purchase can add several stacks: with 2 owned and a num of 3 the player has 5. The event
  // passes on the new total, not the increase.
  numDic[id] += buff->num;
  bought.Raise(id, numDic[id], buff->need);
  // Fills the rows again, so that the new number of stacks appears.
  buffs.Refresh();
}

// --- The ranking

void PanelCWRank::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelCWRank::OnSetArgs(const Args& args) {
  // The list stays as it is until the reply comes. The slot goes out as the id.
  server.Ask(Msg::Reqcwgetkillrank_Pb, OnlyId(args.Int(0)), [this](auto& reply) {
    list.Show(reply.cwgkillrank(), [](KillRow& row, const Cwgkillrank& player) {
      row.name->SetText(player.name());
      row.score->SetText(player.score());
      row.kills->SetText(player.kill_num());
    });
  });
}

// --- The end

void PanelCWResult::OnInitDone() {
  OnButton("Btn_Click", [this] {
    // Taken out before closing, since the dialog and its member may be gone when the callback
    // runs.
    const auto back = closeBack;
    CloseImmediate();
    if (back) back();
  });
}

void PanelCWResult::OnSetArgs(const Args& args) {
  const TextParts sides[] = {{args.Text(0), ':'}, {args.Text(1), ':'}};
  // A home counts as fallen only if its side lost and its health reads exactly "0". A side that
  // lost with 350 left still has 1.
  const auto homes = [](const TextParts& side) {
    return side.Int(1) == WarLost && side.Text(2) == "0" ? 0 : 1;
  };
  title->SetText(CountryWarGameInfo::NameOf(args.Int(2)));
  countries->SetText(Text(kWarBetween, CountryDef::GetCountryNameById(sides[0].Int(0)),
                          CountryDef::GetCountryNameById(sides[1].Int(0))));
  for (int i = 0; const TextParts& side : sides) {
    seals[i]->SetPath(SealOfVerdict(side.Int(1)));
    // An id outside 1 to 3 is moved to the nearest one, so that the name stays one of three
    // pictures.
    capitals[i++]->SetSpriteName(Format("capital_{0}", std::clamp(side.Int(0), 1, 3)));
  }
  labelM->SetText(Text(kHomesStanding, homes(sides[0]), homes(sides[1])));
  labelS->SetText(Text(kHealthLeft, sides[0].Text(2), sides[1].Text(2)));
}

}  // namespace game
