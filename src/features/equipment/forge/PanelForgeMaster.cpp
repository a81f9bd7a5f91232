#include "features/equipment/forge/PanelForgeMaster.h"

#include "app/text/UnitTexts.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "features/equipment/model/Attributes.h"

namespace game {
namespace {

constexpr TextId<1> kMasterExplained{4460};

void ShowMasterBonus(Label& base, Label& special, const std::optional<ForgeMasterInfo>& row,
                     size_t part) {
  const auto bonus = row ? row->parts[part] : ForgeMasterInfo::Bonus();
  base.SetText(bonus.base >= 0 ? Format("+{0}%", NumberText(bonus.base * 100)) : "");
  special.SetText(bonus.special != 0
                      ? Format("{0}+{1}", AttributeName(bonus.special), bonus.specialValue)
                      : "");
}

}  // namespace

void PanelForgeMaster::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelForgeMaster::OnSetArgs(const Args& args) {
  const int profession = args.Int(0);
  const ForgeLevels levels = ForgeLevels::Of(profession);
  const auto now = ForgeMasterInfoList::GetForgeMasterInfo(profession, levels.MasterLevel());
  const auto next =
      now ? ForgeMasterInfoList::GetForgeMasterInfo(profession, now->lv + 1) : std::nullopt;
  descLabel->SetText(Text(kMasterExplained, ReadXmlCardInfo::GetProfessionByPro(profession)));
  level.now->SetText(now ? Text(kLevelIs, now->lv) : "");
  level.next->SetText(next ? Text(kLevelIs, next->lv) : "");
  for (size_t i = 0; i < std::size(parts); ++i) {
    parts[i].progress.Show(levels.parts[i], levels.Goal());
    ShowMasterBonus(*parts[i].base.now, *parts[i].special.now, now, i);
    ShowMasterBonus(*parts[i].base.next, *parts[i].special.next, next, i);
  }
}

}  // namespace game
