#include "features/rewards/sign/SceneOnlineReward.h"

#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "app/time/TimeMgr.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/QualityInfo.h"
#include "features/home/model/GoddessInfo.h"
#include "features/home/model/GoddessSteps.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kFeaturedAttack{101};
constexpr TextId kFeaturedLife{116};
constexpr TextId kFeaturedDefence{118};
constexpr TextId<1> kStayOnlineFor{2098};
constexpr TextId kOnlineRewardTitle{2099};
constexpr TextId<2> kFeaturedCard{2100};
constexpr TextId kFeaturedMagicDefence{2103};

constexpr int kFeaturesGeneral = 1;

}  // namespace

void ItemOnlineReward::InitData(const OnlineRewardInfo& step, const Resonlinereward_Pb& state,
                                const std::function<void()>& claim) {
  const auto draw = [this](int64_t seconds) { time->SetText(ClockText(seconds)); };
  const bool isNext = step.num - 1 == state.use_num();
  const int64_t left = isNext ? UnixSeconds(state.next_time()) - ServerNow() : step.time * 60LL;

  timer.Stop();
  Show(Text(kStayOnlineFor, step.time), step.reward,
       ClaimStateOf(isNext && left < 1, step.num <= state.use_num()), claim);
  draw(std::max<int64_t>(left, 0));
  if (!isNext || left < 1) return;
  timer.Until(state.next_time(),
              {.draw = draw, .end = [this, claim] { button.Show(ClaimState::Claimable, claim); }});
}

void SceneOnlineReward::OnInitDone() {
  if (const auto topBar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kOnlineRewardTitle))) {
    guideBack.Bind(topBar->BtnBack());
  }
  OnDayTurn(*this, [this] { server.Send(Msg::Reqonlinereward_Pb); });
  server.On(Msg::Resonlinereward_Pb, [this](const Resonlinereward_Pb& state) {
    ShowSteps(state);
    ShowFeatured();
  });
  server.On(Msg::Resdogetonlinereward_Pb, [this](auto& state) { TakeClaim(state); });
}

void SceneOnlineReward::ShowSteps(const Resonlinereward_Pb& state) {
  Debugger::Log(Format("{0}|{1}|{2}", state.day(), state.next_time(), state.use_num()));
  GetModel<UserModel>().next_online_reward_time = state.next_time();
  OnlineRewardInfos = Where(&OnlineRewardInfo::day, state.day());

  std::vector<OnlineRewardInfo> ordered = OnlineRewardInfos;
  std::ranges::stable_sort(ordered, {}, &OnlineRewardInfo::num);
  steps.Show(std::move(ordered), [this, state](ItemOnlineReward& row, const auto& step) {
    row.InitData(step, state, [this] { server.Send(Msg::Reqdogetonlinereward_Pb); });
  });
}

void SceneOnlineReward::TakeClaim(const Resonlinereward_Pb& state) {
  ShowSteps(state);
  const auto step = std::ranges::find(OnlineRewardInfos, state.use_num(), &OnlineRewardInfo::num);
  if (step != OnlineRewardInfos.end()) CreditAndShow(step->reward);
}

void SceneOnlineReward::ShowFeatured() {
  if (OnlineRewardInfos.empty()) return;
  const TextParts featured(OnlineRewardInfos.front().pic, ':');
  if (featured.Count() < 3) return;
  daySprite->SetSpriteName("Online_Num" + featured.Text(1));
  featured.Int(0) == kFeaturesGeneral ? ShowGeneral(featured.Int(2)) : ShowGoddess(featured.Int(2));
}

void SceneOnlineReward::ShowGeneral(int cardId) {
  const CardInfo* card = Find<CardInfo>(cardId);
  const GeneralInfo* general = card ? GeneralInfoList::GetGeneralInfoById(card->g_id) : nullptr;
  if (!general) return;

  if (!preview) {
    preview = LogicCommon::CreateGPreview(false, false);
    preview->GetObject().PutUnder(*generalPlace);
    preview->SetScale(1.2f);
    preview->SetDepth(2);
  }
  preview->SetGeneral(general, true);
  goddessPicture->GetObject().SetActive(false);

  const QualityInfo* quality = QualityInfoList::GetQualityInfoById(card->quality);
  labelTitle->SetText(Text(kFeaturedCard, quality ? quality->name : "", general->name));
  ShowAttributes({{Text(kFeaturedAttack), std::to_string(card->atk)},
                  {Text(kFeaturedDefence), std::to_string(card->def)},
                  {Text(kFeaturedMagicDefence), std::to_string(card->m_def)},
                  {Text(kFeaturedLife), std::to_string(card->red)}});
  goddessSkill->SetActive(false);
  skills.Show(*general, 1);
}

void SceneOnlineReward::ShowGoddess(int goddessId) {
  const auto goddess = Find<GoddessInfo>(goddessId);
  if (!goddess) return;

  if (preview) preview->GetObject().Destroy();
  goddessPicture->GetObject().SetActive(true);
  goddessPicture->SetPath("ImgGoddess/" + goddess->pic);
  labelTitle->SetText(goddess->name);

  Attributes attributes;
  const auto level = Find<GoddessLvlInfo>(goddessId, 1);
  for (const TextParts& effect : TextParts::Entries(level ? level->eft : "", '|', ':', 2)) {
    const auto known = EffectInfoList::GetAttributeInfoById(effect.Int(0));
    if (known) attributes.emplace_back(known->name, effect.Text(1));
  }
  ShowAttributes(attributes);

  skills.Hide();
  auto star = Find<GoddessStarInfo>(goddessId, 0);
  if (!star) star = Find<GoddessStarInfo>(goddessId, goddess->init_star);
  goddessSkill->SetActive(star.has_value());
  if (!star) return;
  goddessSkillDesc->SetText(star->buff);
  const SkillInfo* skill =
      star->show_skill.empty() ? nullptr : SkillInfoList::GetSkillInfoById(star->show_skill[0]);
  if (skill) ResourceMgr::SetUISprite(goddessSkillIcon, ResourceType::IconSkill, skill->pic);
}

void SceneOnlineReward::ShowAttributes(const Attributes& attributes) {
  propertyList.Show(attributes, [](Property& row, const auto& attribute) {
    row.name->SetText(attribute.first);
    row.value->SetText(attribute.second);
  });
}

}  // namespace game
