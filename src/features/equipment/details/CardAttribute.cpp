/*
 * Fills the attribute tab from two sources. InitHead needs only the card model, while InitLabelDic
 * needs the general's stats message. Clear blanks the values of the second and leaves the head
 * alone, so the head can stand while the stats are still on their way.
 */
#include "features/equipment/details/CardAttribute.h"

#include "cards/model/CardTexts.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "cards/model/growth/CardLevels.h"
#include "features/equipment/model/Attributes.h"

namespace game {

void CardAttribute::Created() {
  const auto toggle = [this] { mDescTran.IsOpen() ? mDescTran.Close() : mDescTran.Open(); };
  OnTap(mShowDesc, toggle);
  OnTap(btnHide, toggle);
}

void CardAttribute::InitHead(const CardModel& card) {
  // The card must have both rows, since they are read without a check.
  const GeneralInfo& general = *card.generalInfo;
  const CardInfo& row = *card.cardInfo;
  iconprefession->SetSpriteName(Format("label_14_{0}", int(general.profession)));
  professionName->SetText(ReadXmlCardInfo::GetProfessionByPro(general.profession));
  iconcounty->SetSpriteName(Format("label_13_{0}", general.country));

  const QualityInfo* quality = row.qualityInfo();
  std::string name = general.name;
  if (row.rebirth > 0) name += Text(kTimesReborn, row.rebirth);
  // A quality level of 2 adds \"+2\" to the name; level 0 adds nothing.
  if (quality && quality->lv > 0) name += Format("+{0}", quality->lv);
  mname->SetText(Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByQuality(row.quality), name));

  using Levels = General_CardInfo_Lv_Info;
  // The bar measures against the need of the next level. At the last level no next row exists, so
  // the current level's need stands in.
  const bool isLast = !Levels::GetCardInfoByLv(card.lv + 1, row.rebirth);
  exp.Show(card.cardExp, Levels::NeedExp(isLast ? card.lv : card.lv + 1, row.rebirth), 1);
  level->SetText(card.lv);
  score->SetText(card.score());
  starTxt->SetText(card.star);
}

void CardAttribute::InitLabelDic(const Generalinfo_Pb& stats) {
  attack->SetText(stats.atk());
  defence->SetText(stats.def());
  magicDefence->SetText(stats.m_def());
  life->SetText(stats.red());
  reach->SetText(ReachName(stats.atk_distance()));
  const CardInfo* row = CardInfoList::GetCardInfoById(stats.c_id());
  // The five main values need no table row and are already set; only the explanations depend on
  // it.
  if (!row) return;
  explanations.Show(SecondaryAttributes(stats, *row),
                    [](Explained& item, const AttributeLine& line) {
                      item.name->SetText(line.name);
                      item.say->SetText(line.say);
                    });
}

void CardAttribute::Clear() {
  for (Part<Label>* value : {&attack, &defence, &magicDefence, &life, &reach})
    (*value)->SetText("");
  // An empty list leaves nothing to fill, so the function given here has no work.
  explanations.Show(std::vector<AttributeLine>(), [](Explained&, const AttributeLine&) {});
}

}  // namespace game
