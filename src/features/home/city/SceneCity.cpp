#include "features/home/city/SceneCity.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/OutcomeTexts.h"
#include "cards/model/EffectInfoConfig.h"
#include "features/home/LogicCity.h"
#include "features/home/model/CityModel.h"
#include "net/messages/Home.pb.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kCityTitle{257};
constexpr TextId<2> kWhatACardAddsToTheCity{1350};
constexpr TextId<2> kAskBuyCityExp{1351};
constexpr TextId<1> kDailyCityExp{1352};

constexpr int kCityHelp = 17, kPrivilegeCardsPage = 6;

void SetBonusFlag(Sprite& flag, int effect) {
  constexpr const char *kPublic = "Public/Atlases/Public", *kPublic2 = "Public/Atlases/Public2";
  constexpr std::tuple<int, const char*, const char*> kFlags[] = {
      {EffectInfoConfig::ID_Coin, kPublic, "label_21_5"},
      {EffectInfoConfig::ID_Friendship, kPublic, "label_30_2"},
      {EffectInfoConfig::ID_UnionShare, kPublic, "label_21_13"},
      {EffectInfoConfig::ID_HonorPoint, kPublic, "label_91"},
      {EffectInfoConfig::ID_StrengthenCard, kPublic2, "label_0"},
      {EffectInfoConfig::ID_CardExp, kPublic, "label_exp"},
      {EffectInfoConfig::ID_Mastery, kPublic2, "label_Mastery_6"}};
  for (const auto& [id, atlas, sprite] : kFlags) {
    if (id == effect) ResourceMgr::SetUISprite(flag, atlas, sprite);
  }
}

int DailyCityExpOfCard(int days) {
  const Items reward = ParseItems(DBConfig::GetString(Format("privilege_{0}_reward", days)));
  const auto exp = std::ranges::find(reward, ItemType::CityExp, &ItemData::type);
  return exp == reward.end() ? 0 : exp->num;
}

}  // namespace

void SceneCity::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kCityTitle), kCityHelp);
  LogicCity& logic = GetLogic<LogicCity>();  // hears of the price before the scene does
  CityModel& city = GetModel<CityModel>();
  OnTap(btnUp, [&, this] { city.need_gold == -1 ? logic.ReqGetBuyCityExpNeed() : AlertBuy(); });
  server.On(Msg::ResgetBuyCityExpNeed, [this] { AlertBuy(); });
  On(city.lv, [this] { UpdateLv(); });
  On(city.exp, [this] { UpdateExp(); });

  labelExpAuto->SetText(Text(kDailyCityExp, DBConfig::GetInt("city_auto_add_exp")));
  UpdateLv();
  UpdataCard();
}

void SceneCity::UpdateLv() {
  const CityModel& city = GetModel<CityModel>();
  labelLv->SetText(city.lv);
  UpdateExp();
  const CityLvInfo* level = city.crtLvInfo();
  wrap.Show(
      level ? level->effects : std::vector<CityLvInfo::CityEffect>(),
      [](BonusRow& row, const CityLvInfo::CityEffect& effect) {
        const auto kind = EffectInfoList::GetAttributeInfoById(effect.id);
        row.label->SetText(Format("{0} [00ff00]{1}%/{2}%[-]", kind ? kind->name : "",
                                  NumberText(CityModel::CardFactor() * float(effect.value)),
                                  NumberText(CityModel::CardFactor(true) * float(effect.value))));
        SetBonusFlag(*row.flag, effect.id);
      });
}

void SceneCity::UpdateExp() {
  const CityModel& city = GetModel<CityModel>();
  const int need = city.lvIsFull() ? 0 : city.nextLvInfo->needExp;
  labelExp->SetText(city.lvIsFull() ? Text(kAtTopLevel) : Format("{0}/{1}", city.exp.Get(), need));
  progressExp->SetValue(need > 0 ? float(city.exp) / float(need) : 0);
}

void SceneCity::UpdataCard() {
  for (int i = 0; i < cards.Count(); ++i) {
    const int days = kPrivilegeCards[size_t(i)];
    labelCards[i]->SetText(
        Text(kWhatACardAddsToTheCity, 100 * CityShareOfCard(days), DailyCityExpOfCard(days)));
    openedCards[i]->SetActive(HasPrivilegeCard(days));
    OnTap(cards[i], [] { SwitchTo(SceneType::SceneRevenueRewardEntry, kPrivilegeCardsPage); });
  }
}

void SceneCity::AlertBuy() {
  Confirm(Text(kAskBuyCityExp, DBConfig::GetString("city_buy_add_exp"),
               GetModel<CityModel>().need_gold.Get()),
          [] { GetLogic<LogicCity>().ReqbuyCityExp(); });
}

}  // namespace game
