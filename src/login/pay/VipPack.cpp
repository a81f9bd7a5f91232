#include "login/pay/VipPack.h"

#include "app/text/Localization.h"
#include "cards/model/CardInfo.h"
#include "player/model/PropInfo.h"
#include "ui/generals/RebirthBadge.h"

namespace game {
namespace {

constexpr TextId kPriceNow{2130};
constexpr TextId kPlainPrice{2129};

}  // namespace

VipPack::VipPack(PartOwner* owner, const std::string& path, Words words)
    : words(words),
      level(owner, path + "/" + words.level),
      backPrice(owner, path + "/oldPrice/backPrice"),
      nowPrice(owner, path + "/newPrice/nowPrice"),
      nowPriceStr(owner, path + "/newPrice/nowPriceStr"),
      limitLabel(owner, path + "/LimitLabel"),
      line(owner, path + "/oldPrice/Line"),
      oldPrice(owner, path + "/oldPrice"),
      newPrice(owner, path + "/newPrice"),
      btnGo(owner, path + "/BtnGo"),
      get(owner, path + "/get"),
      // A little smaller than elsewhere, but not so small that the numbers cannot be read.
      list(owner, path + "/list", {.scale = 0.9f, .perLine = 100, .pivot = Pivot::Center}) {}

void VipPack::Show(int vipLevel, const ShopInfo& sold) {
  level->SetText(vipLevel);
  const PropInfo* pack = Find<PropInfo>(sold.item_id);
  if (!pack) return Withdraw();
  goods = sold;
  constexpr size_t kRoom = 4;
  Items inside = ParseItems(pack->effect, SkipBroken);
  inside.resize(std::min(inside.size(), kRoom));
  list.Show(std::move(inside));
  MarkRebirths();

  newPrice->SetActive(true);
  const bool wasDearer = !goods->isOnlyNowPrice();
  oldPrice->SetActive(wasDearer);
  nowPriceStr->SetText(Text(wasDearer ? kPriceNow : kPlainPrice));
  nowPrice->SetText(goods->price);
  backPrice->SetText(goods->m7b_price);
  line->SetWidth(backPrice->Width() + 20);
}

void VipPack::Withdraw() {
  goods.reset();
  list.Show(Items());
  limitLabel->SetText("");
  for (Part<Object>* piece : {&oldPrice, &newPrice, &btnGo, &get}) (*piece)->SetActive(false);
}

void VipPack::MarkRebirths() {
  const auto cells = list.View()->GetItemList();
  const Items& shown = list.View()->Shown();
  for (size_t i = 0; i < shown.size() && i < cells.size(); ++i) {
    const CardInfo* card =
        shown[i].type == ItemType::Card ? CardInfoList::GetCardInfoById(shown[i].id) : nullptr;
    if (const Ref<Object> icon = cells[i]->Find("icon")) {
      SetCardRebirthIcon(*icon, card ? card->rebirth : 0, {-37, 10, 0}, true);
    }
  }
}

void VipPack::ShowStock(bool isSoldOut) {
  limitLabel->SetText(Text(isSoldOut ? words.soldOut : words.waits));
  btnGo->SetActive(!isSoldOut);
  get->SetActive(isSoldOut);
}

}  // namespace game
