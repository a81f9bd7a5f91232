/*
 * Shows the skills of a card or a general as rows that fold open, and lets the player raise them.
 * The InitData overloads set the card, the levels and the conditions, then InitAllSkill fills the
 * rows through UpDataSkill and stacks them with LayOutRows. A raise runs from ClickButtonUp to the
 * server and back to UpSuccess, which updates lvDic and the row. Rows and skillConditions share
 * their order, so an index into one serves for the other.
 */
#include "features/shared/growth/CardInfoSkill.h"

#include <regex>

#include "app/assets/AssetMgr.h"
#include "app/assets/ResourceMgr.h"
#include "cards/model/CardInfo.h"
#include "cards/model/CardTexts.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "cards/model/skills/SkillLvInfo.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "features/shared/growth/GrowthEffects.h"
#include "features/shared/growth/SkillPoints.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId<1> kExchangedSkill{3288}, kSkillNeedsLevel{3293};
constexpr TextId<2> kSkillNeedsQuality{3292};
constexpr TextId kSkillAtCardLevel{3295}, kSkillAtTop{3296};

constexpr int kFoldedSkillHeight = 84, kSkillRowGap = 4, kSkillCostHeight = 62;
constexpr float kSkillSightMargin = 47;
constexpr Color kTopLevelColor{1, 0.92156863f, 0.015686275f};

struct SkillLook {
  SkillType type;
  const char* frame;
  TextId<> name;
};
constexpr SkillLook kSkillLooks[] = {{SkillType::Active1, "bg_12_1", kGreatSkillWord},
                                     {SkillType::Passive, "bg_12_3", kTalentWord},
                                     {SkillType::Active2, "bg_12_2", kBallSkillWord}};

// The last entry of q_list is taken as the best quality. An empty list gives null, which
// WithValues allows for.
const CardInfo* BestCardOf(const GeneralInfo& general) {
  const std::vector<int> qualities = ParseInts(general.q_list);
  return qualities.empty() ? nullptr
                           : CardInfoList::GetCardInfoByGeneralId(general.id, qualities.back());
}

std::string WithoutColourMarks(const std::string& text) {
  // The match is the shortest one, so "[edd365]Lv[-]" becomes "Lv" instead of vanishing whole.
  static const std::regex mark(R"(\[.*?\])");
  return std::regex_replace(text, mark, "");
}

}  // namespace

// An empty skill_lv turns the level display off. Entries with fewer than two parts are skipped,
// and LevelOf later counts their skills as level 1.
void CardInfoSkill::InitData(CardRecord card, const std::string& skill_lv) {
  cardModel = std::move(card);
  const int rebirth = cardModel->cardInfo->rebirth;
  maxLv = SkilllvList::GetMaxLv(rebirth);
  isShowLvGroup = !skill_lv.empty();
  lvDic.clear();
  for (const TextParts& entry : TextParts::Entries(skill_lv)) {
    if (entry.Count() > 1) lvDic[entry.Int(0)] = entry.Int(1);
  }
  cardInfo = BestCardOf(*cardModel->generalInfo);
  InitData(cardModel->generalInfo->GetSkillConditionsByRebirth(rebirth));
}

// Without useUndefine cardInfo is null, and WithValues then relies on cardattributes or leaves the
// description as it is.
void CardInfoSkill::InitData(const GeneralInfo& general, bool useUndefine) {
  cardInfo = useUndefine ? BestCardOf(general) : nullptr;
  InitData(general.GetSkillConditionsByRebirth(0));
}

void CardInfoSkill::InitData(std::vector<SkillCondition> skills) {
  skillConditions = std::move(skills);
  InitAllSkill();
}

void CardInfoSkill::SwitchSpecSkill(bool spec, int oldSkill, int newSkill) {
  oldSkillId = spec ? oldSkill : -1;
  newSkillId = newSkill;
  InitAllSkill();
}

void CardInfoSkill::ResetTable() {
  for (int i = 0; i < itemSkills.Count(); ++i) itemSkills[i].isOpen = false;
  LayOutRows();
  scrollView->ResetPosition();
}

// --- The rows

void CardInfoSkill::InitAllSkill() {
  itemSkills.Show(skillConditions, [this](SkillRow& row, const SkillCondition& condition) {
    UpDataSkill(row, condition);
  });
  LayOutRows();
}

void CardInfoSkill::UpDataSkill(SkillRow& row, const SkillCondition& condition) {
  const int id = condition.skillId;
  // An exchanged row takes the picture, name and words of the new skill, but its level and its
  // taps stay with the old id.
  const bool isExchanged = id == oldSkillId;
  const SkillInfo* skill = SkillInfoList::GetSkillInfoById(isExchanged ? newSkillId : id);
  row.GetObject().SetName(Format("skill_{0}", row.index + 1));
  // A row without a known skill is hidden rather than removed, which keeps the row indices in step
  // with the conditions. LayOutRows leaves no gap for it.
  row.GetObject().SetActive(skill != nullptr);
  if (!skill) return;

  ResourceMgr::SetUISprite(row.icon, ResourceType::IconSkill, skill->pic);
  row.title->SetText(isExchanged ? Text(kExchangedSkill, skill->name) : skill->name);
  const auto look = std::ranges::find(kSkillLooks, skill->use_type, &SkillLook::type);
  // A type that is not in the table leaves the frame and the word as they are.
  if (look != std::end(kSkillLooks)) {
    row.frame->SetSpriteName(look->frame);
    row.kind->SetText(Text(look->name));
  }
  row.OnTap(row.frame, [this, &row, id] { ClickSkill(row, id); });
  if (cardModel && skill->use_type == SkillType::Active1) guideFirst.Bind(row.frame->GetObject());

  // Quality locks a skill just while the card's rebirth is 0. Without a card nothing is locked.
  const bool isLocked = cardModel && cardModel->cardInfo->rebirth == 0 &&
                        cardModel->cardInfo->quality < condition.quality;
  const QualityInfo* needed =
      isLocked ? QualityInfoList::GetQualityInfoById(condition.quality) : nullptr;
  const std::string words = WithValues(skill->desc, LevelOf(id));
  row.description->SetText(
      needed ? Text(kSkillNeedsQuality, WithoutColourMarks(words), needed->name) : words);
  row.lock->SetActive(isLocked);
  ShowLevel(row, id, isLocked);
}

void CardInfoSkill::ShowLevel(SkillRow& row, int skill, bool isLocked) {
  const int level = LevelOf(skill);
  const bool isAtTop = isShowLvGroup && level >= maxLv;
  const bool canGrow = isShowLvGroup && !isAtTop && !isLocked;
  // The card is read behind isShowLvGroup, which InitData turns on together with setting
  // cardModel. A missing entry for the next level leaves next empty, and the row then shows
  // neither cost nor limit.
  const auto next = canGrow
                        ? SkilllvList::GetSkillLvInfoByLv(level + 1, cardModel->cardInfo->rebirth)
                        : std::nullopt;
  // The limit takes the place of the cost: a card at level 20 whose next skill level needs 25
  // shows the limit, and at 25 it shows the cost.
  const bool lacksLevel = next && cardModel->lv < next->need_lv;
  row.level->GetObject().SetActive(isAtTop || canGrow);
  row.level->SetText(isAtTop ? "MAX" : Format("[edd365]Lv[-] {0}/{1}", level, maxLv));
  row.level->SetColor(isAtTop ? kTopLevelColor : Color(1, 1, 1));
  row.iconUp->SetActive(next && CanRaise(skill));
  row.limit->GetObject().SetActive(lacksLevel);
  row.cost->SetActive(next && !lacksLevel);
  if (!next) return;
  row.limit->SetText(Text(kSkillNeedsLevel, next->need_lv));
  row.points->SetText(next->need_point);
  row.coins->SetText(ShortNumber(next->need_coin, {99999, Text201}));
  row.OnTap(row.raise, [this, skill] { ClickButtonUp(skill); });
  if (row.index == 0) guideRaise.Bind(*row.raise);
}

// The attributes fill in the values when levels are shown or no card is at hand. Otherwise the
// formula of cardInfo does, with level 0 unless levels are shown. With neither source the text
// stays unfilled.
std::string CardInfoSkill::WithValues(const std::string& desc, int level) const {
  if (cardattributes && (isShowLvGroup || !cardInfo))
    return cardattributes->ReplaceSkillString(desc, level);
  if (!cardInfo) return desc;
  const int shown = cardattributes ? level : DBConfig::GetInt("HandBookSkillLv");
  return SkillTextFormula(*cardInfo, isShowLvGroup ? shown : 0).ReplaceSkillString(desc, shown);
}

// Without a level display the configured card_skill_max_lv stands in for the level. With one, a
// skill that lvDic lacks is at level 1.
int CardInfoSkill::LevelOf(int skill) const {
  if (!isShowLvGroup) return DBConfig::GetInt("card_skill_max_lv");
  return lvDic.contains(skill) ? lvDic.at(skill) : 1;
}

bool CardInfoSkill::CanRaise(int skill) const {
  const UserModel& user = GetModel<UserModel>();
  const int level = LevelOf(skill), rebirth = cardModel->cardInfo->rebirth;
  const auto next = SkilllvList::GetSkillLvInfoByLv(level + 1, rebirth);
  return next && (cardModel->lv > level || rebirth >= 1) && cardModel->lv >= next->need_lv &&
         user.skill_point >= next->need_point && user.coin >= next->need_coin;
}

void CardInfoSkill::SkillRow::Unfold(bool value) {
  isOpen = value;
  details->SetActive(isOpen);
  // Places below the row's top are negative. Words that begin at -90 and are 60 high end at -150,
  // so the open frame is 164 high, or 226 with a foot.
  const float wordsEnd = description->GetObject().Position().y - float(description->Height());
  const bool hasFoot = cost->IsActive() || limit->GetObject().IsActive();
  cost->SetPosition({0, wordsEnd - kSkillCostHeight / 2, 0});
  // Cost and limit can share one place because ShowLevel never turns on both.
  limit->GetObject().SetPosition(cost->Position());
  frame->SetHeight(isOpen ? int(-wordsEnd) + (hasFoot ? kSkillCostHeight : 0) + 14
                          : kFoldedSkillHeight);
}

void CardInfoSkill::LayOutRows() {
  float top = 0;
  for (int i = 0; i < itemSkills.Count(); ++i) {
    SkillRow& row = itemSkills[i];
    if (!row.GetObject().IsActive()) continue;
    // Unfolding comes first, since it sets the frame height from which the next row's place
    // follows. Two folded rows of 84 with a gap of 4 stand at 0 and -88.
    row.Unfold(row.isOpen);
    row.GetObject().SetPosition({0, top, 0});
    top -= float(row.frame->Height() + kSkillRowGap);
  }
  scrollView->Remeasure();
  // Folding can shorten the content, so the way back is taken after the new measurement.
  scrollView->MoveBy(scrollView->WayBack());
}

void CardInfoSkill::ClickSkill(SkillRow& row, int skill) {
  row.isOpen = !row.isOpen;
  LayOutRows();
  if (cardModel) onSkillClicked.Raise(skill);
  // The row may be folded again during the delay, so BringIntoSight checks isOpen once more.
  if (row.isOpen) row.After(0.2, [this, &row] { BringIntoSight(row); });
}

void CardInfoSkill::BringIntoSight(SkillRow& row) {
  Object& view = scrollView->GetObject();
  const float bottom = GetObject().ToLocal({0, -float(row.frame->Height()), 0}, row.GetObject()).y;
  const float edge = -float(GetObject().Get<Widget>()->Height()) / 2;
  // In a view 600 high the lower edge is -300. A row ending at -340 misses it by 87 with the
  // margin of 47, and the content moves up by that much.
  const float missing = edge - (bottom - kSkillSightMargin);
  if (row.isOpen && missing > 0)
    PanelSpring::Begin(view, view.Position() + Vector3(0, missing, 0), 8);
}

// --- Raising a skill

void CardInfoSkill::ClickButtonUp(int skill) {
  if (waitBack) return;
  const UserModel& user = GetModel<UserModel>();
  const int level = LevelOf(skill);
  const auto next = SkilllvList::GetSkillLvInfoByLv(level + 1, cardModel->cardInfo->rebirth);
  // The first check that fails decides what the player is told. The test for a missing next level
  // must stay ahead of the two cost checks, which read it.
  if (level >= cardModel->lv) return Warn(kSkillAtCardLevel);
  if (level >= maxLv || !next) return Warn(kSkillAtTop);
  if (user.coin < next->need_coin) return void(Open(PanelName::PanelItemSkip, ItemType::Coin, 1));
  if (user.skill_point < next->need_point) return OfferSkillPoints();

  Requpgeneralskill_Pb request;
  request.set_id(cardModel->id);
  request.set_s_id(skill);
  waitBack = true;
  // The timer lifts the block on further taps, not the answer, so a failed request does not leave
  // the button dead.
  After(0.1, [this] { waitBack = false; });
  server.Ask(Msg::Requpgeneralskill_Pb, request,
             [this](const Rescommon_Pb& reply, const Answer& answer) {
               const auto& asked = answer.Asked<Requpgeneralskill_Pb>();
               if (reply.is_ok() != 1) return;
               // The new purses come behind the answer.
               After(0, [this, asked] {
                 // By now the view may show another card, and lvDic would take a level that is not
                 // its own.
                 if (asked.id() == cardModel->id && GetObject().IsActiveInTree())
                   UpSuccess(asked.s_id());
               });
             });
}

void CardInfoSkill::UpSuccess(int skill) {
  const auto condition = std::ranges::find(skillConditions, skill, &SkillCondition::skillId);
  if (condition == skillConditions.end()) return;
  // The right side is evaluated before the entry is made, so a skill missing from lvDic goes from
  // 1 to 2. The level is counted here and not read from the reply.
  const int level = lvDic[skill] = LevelOf(skill) + 1;
  SkillRow& raised = itemSkills[int(condition - skillConditions.begin())];
  // The row is filled before the layout because its foot may have gone, which changes the frame's
  // height.
  UpDataSkill(raised, *condition);
  LayOutRows();
  // The raise has used up coins and points that other rows may need, so their arrows are checked
  // again. This loop takes arrows away but does not bring them back.
  for (int i = 0; i < itemSkills.Count(); ++i) {
    if (!CanRaise(skillConditions[size_t(i)].skillId)) itemSkills[i].iconUp->SetActive(false);
  }
  const auto reached = SkilllvList::GetSkillLvInfoByLv(level, cardModel->cardInfo->rebirth);
  PlayAt(*upEffect, raised.icon->GetObject());
  ShowPowerGain(*upTips, raised.kind->GetObject(), reached ? reached->add_score : 0, 1.5f);
  onSkillRaised.Raise(skill, level);
}

}  // namespace game
