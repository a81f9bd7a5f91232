#include "battle/field/Battlefield2D.h"

#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "engine/motion/Clips.h"
#include "engine/skins/Skin.h"

namespace game {
namespace {

// The numbers of the fonts "Public/Fonts/BMFont_N"
constexpr int kDamageFont = 3, kHealingFont = 4, kSpiritFont = 5;
constexpr int kGreatHealingFont = 8, kGreatDamageFont = 9;

bool ComesFromGreatSkill(const auto& record) {
  const SkillDetailInfo* skill = record.skillDetailInfo;
  return record.style == AttackStyle::Skill && skill && (skill->isCombo() || skill->isActive1());
}

}  // namespace

void Battlefield2D::AddTypes(ComponentTypes& types) {
  types.Add<HeadTop>("HeadTop");
  types.Add<HpStatus>("HpStatus");
}

void Battlefield2D::Created() {
  bars = Object::Make("Bars", GetObject());
  texts = Object::Make("Texts", GetObject());
  BattleEvents& events = fight.BattleEvent;
  On(events.AttackerCome, [this] {
    for (Person* unit : fight.attackers) CreateHpState(*unit);
  });
  On(events.DefenderCome, [this] {
    for (Person* unit : fight.defenders) CreateHpState(*unit);
  });
  On(events.CallPerson, [this](Person& unit) { CreateHpState(unit); });
  On(events.PersonDestroy, [this](Person& unit) { RemoveHpState(unit); });
  On(events.PersonUseSkill, std::bind_front(&Battlefield2D::ShowSkill, this));
  On(events.HpDamage, std::bind_front(&Battlefield2D::ShowDamage, this));
  On(events.HpHealing, std::bind_front(&Battlefield2D::ShowHealing, this));
  On(events.Mp, [this](Person& unit, int value) { ShowNumber(unit, "Value", kSpiritFont, value); });
  On(events.TextCue, [this](Person& unit, const TextCue& cue) {
    StartHeadTop(unit, "Text").SetText(cue.content, cue.useful);
  });
}

void Battlefield2D::Destroy() {
  for (const Ref<Object>& shown : {bars, texts}) {
    if (shown) shown->Destroy();
  }
  Component::Destroy();
}

Vector3 Battlefield2D::HeadPoint(const Person& unit, float above) {
  const Vector3 head = unit.personAttachments.GetHeadDummyWorldPoint();
  return unit.battle.field.WorldToUI(head + Vector3(0, above, 0));
}

// --- Bars

void Battlefield2D::CreateHpState(Person& unit) {
  if (std::ranges::count(hpStateList, &unit, &HpStatus::person) > 0) return;
  auto spare = std::ranges::find(hpStateList, nullptr, &HpStatus::person);
  if (spare == hpStateList.end()) {
    const Ref<Object> made = Skin::Make("Game/Player/Battlefield/HpStatus", bars);
    spare = hpStateList.insert(spare, made->Get<HpStatus>());
  }
  (*spare)->GetObject().SetName("HpStatus_" + unit.name());
  (*spare)->SetPerson(&unit);
}

void Battlefield2D::RemoveHpState(Person& unit) {
  const auto bar = std::ranges::find(hpStateList, &unit, &HpStatus::person);
  if (bar != hpStateList.end()) (*bar)->SetPerson(nullptr);
}

// --- Texts

void Battlefield2D::ShowDamage(Person& unit, const HpDamage& hit) {
  const int font = ComesFromGreatSkill(hit) ? kGreatDamageFont : kDamageFont;
  const int lost = -std::max(hit.value(), 0);
  if (hit.absorb && hit.value() == 0) {
    StartHeadTop(unit, "Absorb");
  } else if (hit.crit || hit.block) {
    ShowNumber(unit, hit.crit ? "Crit" : "Block", font, lost);
  } else if (hit.dodge) {
    StartHeadTop(unit, "Dodge")
        .Get<Clips>()
        ->Play(unit.team() == Team::Attack ? "HeadTop_Dodge_Left" : "HeadTop_Dodge_Right", 0);
  } else if (!hit.hit) {
    StartHeadTop(unit, "Miss");
  } else if (hit.style == AttackStyle::Skill) {
    ShowNumber(unit, "Value", font, lost);
  }
}

void Battlefield2D::ShowHealing(Person& unit, const HpHealing& healing) {
  ShowNumber(unit, healing.crit ? "Crit" : "Value",
             ComesFromGreatSkill(healing) ? kGreatHealingFont : kHealingFont, healing.value);
}

void Battlefield2D::ShowSkill(Person& unit, const SkillDetailInfo& skill, int multiple) {
  const bool isFullChain = multiple == SkillDetailInfo::kMultiples && skill.isActive2();
  if (!unit.personModel.isNpc() && !isFullChain && !skill.isActive1()) return;
  StartHeadTop(unit, "Skill").SetSkill(skill, multiple);
}

void Battlefield2D::ShowNumber(Person& unit, const std::string& kind, int font, int value) {
  StartHeadTop(unit, kind).SetValue(Font(font), std::to_string(value));
}

HeadTop& Battlefield2D::StartHeadTop(Person& unit, const std::string& kind) {
  auto& spare = spareTexts[kind];
  if (spare.empty()) {
    spare.push_back(Skin::Make("Game/Player/Battlefield/HeadTop_" + kind, texts)->Get<HeadTop>());
  }
  HeadTop& text = *spare.back();
  spare.pop_back();
  for (const Ref<HeadTop>& older : headTops) {
    if (older->person() == &unit) older->MakeRoom();
  }
  headTops.emplace_back(text);
  text.GetObject().SetSiblingIndex(texts->ChildCount() - 1);  // the newest lies on top
  text.Show(unit, [this, &text, &spare] {
    text.GetObject().SetActive(false);
    std::erase(headTops, &text);
    spare.emplace_back(text);
  });
  return text;
}

void Battlefield2D::LateFrame() {
  if (headTops.empty()) return;
  std::vector<engine::Rect> taken;
  for (const Ref<Object>& shown : keptClear) {
    const auto bounds = shown ? engine::Widget::BoundsBelow(*shown, *texts) : std::nullopt;
    if (!bounds) continue;
    const Vector3 size = bounds->Size();
    taken.push_back({bounds->low.x, bounds->low.y, size.x, size.y});
  }
  const size_t kept = taken.size();
  const auto place = [&taken, kept](HeadTop& text) {
    text.FindRoom(taken, std::span(taken).first(kept));
    taken.push_back(text.Box());
  };
  for (const Ref<HeadTop>& text : headTops) {
    if (text->overAll) place(*text);
  }
  for (const Ref<HeadTop>& text : headTops) {
    if (!text->overAll && !text->queue) place(*text);
  }
  for (size_t i = headTops.size(); i-- > 0;) {
    if (headTops[i]->queue) place(*headTops[i]);
  }
}

const Label& Battlefield2D::Font(int number) {
  Ref<Label>& font = fonts[number];
  if (!font) font = Skin::Make(Format("Public/Fonts/BMFont_{0}", number), bars)->Get<Label>();
  return *font;
}

}  // namespace game
