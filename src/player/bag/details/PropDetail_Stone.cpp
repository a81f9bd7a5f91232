#include "player/bag/details/PropDetail_Stone.h"

#include "app/text/Localization.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/QualityInfo.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr TextId<1> kInPlainColor{1308};
constexpr TextId kAffix{1309};
constexpr TextId<2> kAskSellStone{1310};
constexpr TextId kStoneOfGeneral{1311};

std::string DescriptionOf(const StoneInfo& stone) {
  std::string text = stone.desc;
  if (stone.type != StoneInfo::kOwnStone) {
    if (!text.empty()) text += "\n";
    const auto raised = EffectInfoList::GetAttributeInfoById(stone.effect);
    text += (raised ? raised->name : "") + " +" + stone.value;
  }
  if (!text.starts_with("[322213]")) text = Text(kInPlainColor, text);
  const auto affix = General_stone_affixInfoList::GetAffixInfoById(stone.affix);
  return text + Text(kAffix) + (affix ? affix->name : "");
}

}  // namespace

void PropDetail_Stone::Draw() {
  stone = Find<StoneInfo>(prop->item_id).value_or(StoneInfo());
  lvTrans->SetText(Format("Lv.{0}", stone.lv));
  describeLabel->SetText(DescriptionOf(stone));
  Offer({.use = true, .price = stone.sell_price, .several = stone.over_max > 1});
}

void PropDetail_Stone::Use() { Open(PanelName::PanelStoneCompose, prop); }

void PropDetail_Stone::Sell() {
  const bool isOwn = stone.type == StoneInfo::kOwnStone;
  const bool isPrecious = stone.quality >= kPrecious;
  if (!isOwn && !isPrecious) return SellAtOnce();
  AskToSell(
      Text(kAskSellStone, QualityInfoList::GetPaperColorStrByQuality(stone.quality), stone.name) +
      (isOwn ? Text(kStoneOfGeneral) : "") + (isPrecious ? Text(kItIsPrecious) : ""));
}

}  // namespace game
