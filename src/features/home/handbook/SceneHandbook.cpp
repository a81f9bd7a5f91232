/*
 * Shows the handbook as a scrolling list in which rarity titles alternate with lines of generals.
 * Lines() builds the list from the general table, the player's records and the chosen country tab;
 * a new tab shows it from scratch, while model updates refresh it. ItemHandbook draws either kind
 * of line, and a tap on a general opens his page. OnSetArgs can open such a page at once for a
 * general, a card or a record.
 */
#include "features/home/handbook/SceneHandbook.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/CardInfo.h"
#include "cards/model/QualityInfo.h"
#include "features/home/LogicHandbook.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kHandbookTitle{255};

// The index of the first tab. The other tabs' indices equal the country numbers, so Lines()
// compares them directly.
constexpr int kAllCountries = 0;

}  // namespace

// --- A line

void ItemHandbook::Show(const HandbookLine& line) {
  // A title line is marked by a first item without a general; that item carries the rarity's id in
  // fightFlagId.
  const bool isTitle = !line.front().data;
  mTitle->SetActive(isTitle);
  if (isTitle) {
    const RareInfo* rare = RareInfoList::GetRareInfoById(line.front().fightFlagId);
    rarity->SetText(rare ? rare->name : "");
  }
  // A title gets an empty line, so a reused row doesn't keep the generals it showed before.
  slots.Show(isTitle ? HandbookLine() : line,
             [](Slot& slot, const HandbookItemData& item) { slot.Show(item); });
}

// Needs an item with a general. There are three looks: collected in colour, not collected in grey,
// and mystery, which has a grey head but keeps the frame of its quality.
void ItemHandbook::Slot::Show(const HandbookItemData& item) {
  const GeneralInfo& general = *item.data;
  const bool isMystery = item.IsMystery(), isInColour = item.isNull && !isMystery;
  // Generals of the God profession are fixed at quality 1.
  const int quality = general.profession == God ? 1 : item.HighestQuality();
  GetObject().SetName(isMystery ? "quation" : Format("Item_{0}", general.id));
  name->SetText(general.name);
  // A general who isn't collected gets frame 1, even if his highest quality is 4.
  frame->SetSpriteName(Format("g_q_{0}", isInColour || isMystery ? quality : 1));
  icon->SetAtlas(isInColour ? ResourceMgr::GetUIAtlas(ResourceType::IconGHead)
                            : LogicCommon::GetUIAtlas(LogicCommon::AtlasType::IconGHeadGray));
  icon->SetSpriteName(std::to_string(general.pic));
  // Plain is set explicitly, since a reused slot may still be grey from another general.
  camp->SetAtlas(camp->GetAtlas()->With({isInColour ? Look::Plain : Look::Grey}));
  camp->SetSpriteName(Format("bg_33_{0}", general.country));
  pro->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(general.profession));
  flag->SetActive(item.fightFlagId != 0);
  senteValue->SetActive(!isMystery);
  value->SetText(general.pValue + item.add_priority_value);

  mystery->SetActive(isMystery);  // it takes the touches, and only shows a tip
  // Only a mystery needs the card, for its tip; without a matching card no tip is attached.
  if (const CardInfo* card =
          isMystery ? CardInfoList::GetCardInfoByGeneralId(general.id, quality) : nullptr) {
    LogicItem::CommonItemTips(*mystery, {ItemType::Card, card->id, 1});
  }
  OnTap(frame, [item] { Open(PanelName::PanelHandbookBox, item); });
}

// --- The scene

void SceneHandbook::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*content, Text(kHandbookTitle));
  OnButton("BtnHome", [] { SwitchTo(SceneType::SceneHome); });
  OnButton("BtnFightFlag", [] { Open(PanelName::PanelBanner); });
  OnButton("BtnComboSkill", [] {
    Open(PanelName::PanelComboSkills, GetModel<HandbookModel>().CollectedGenerals());
  });
  On(countries.selected, [this] {
    wrap.Show(Lines(), [](ItemHandbook& row, const HandbookLine& line) { row.Show(line); });
  });
  // Selected after the handler above is attached, so that this first choice fills the list.
  countries.Select(kAllCountries);
  After(0, [this] { wrap.options.wrapType.reset(); });  // the lines fly in only once

  HandbookModel& handbook = GetModel<HandbookModel>();
  On(handbook.updateList, [this] { wrap.Refresh(Lines()); });
  On(handbook.changed, [this] { wrap.Refresh(Lines()); });
}

// Finds the general from whichever kind of argument came. A card leads to him through its g_id. If
// nothing matches or an id is unknown, just the list is shown.
void SceneHandbook::OnSetArgs(const Args& args) {
  GetLogic<LogicHandbook>().Refresh();
  const GeneralInfo* general = nullptr;
  if (args.Int(0) == OfGeneral) {
    general = GeneralInfoList::GetGeneralInfoById(args.Int(1));
  } else if (args.Int(0) == OfCard) {
    const CardInfo* card = CardInfoList::GetCardInfoById(args.Int(1));
    general = card ? GeneralInfoList::GetGeneralInfoById(card->g_id) : nullptr;
  } else if (args.Int(0) == OfRecord && args.Holds<HandbookItemData>(1)) {
    general = args.Value<HandbookItemData>(1).data;
  }
  // Even for a passed record only the general is taken from it; the rest is looked up anew.
  if (general) Open(PanelName::PanelHandbookBox, HandbookItemData::Of(*general));
}

std::vector<HandbookLine> SceneHandbook::Lines() const {
  const int country = countries.Selected();
  std::vector<HandbookItemData> generals;
  for (const GeneralInfo* general : GeneralInfoList::GetHandbookList()) {
    if (country != kAllCountries && general->country != country) continue;
    // Professions from God upwards can't be collected, so they get an item with the general alone
    // instead of a lookup of the player's record.
    const bool canBeCollected = general->profession < God;
    generals.push_back(canBeCollected ? HandbookItemData::Of(*general) : HandbookItemData{general});
  }
  return HandbookLines(std::move(generals));
}

}  // namespace game
