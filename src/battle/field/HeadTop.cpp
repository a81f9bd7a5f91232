#include "battle/field/HeadTop.h"

#include "battle/field/Battlefield2D.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {
namespace {

constexpr float kTextAboveHead = 0.05f;  // in units of the scene
constexpr float kTextLine = 24;
constexpr float kHighestRise = 76;

bool BoxesMeet(const engine::Rect& a, const engine::Rect& b) {
  constexpr float kTouch = 0.5f;
  return a.x < b.x + b.width && b.x < a.x + a.width &&  //
         a.y + kTouch < b.y + b.height && b.y + kTouch < a.y + a.height;
}

}  // namespace

void HeadTop::DescribeFields(engine::Fields& fields) {
  fields.Add("length", &HeadTop::length).Add("queue", &HeadTop::queue);
}

void HeadTop::Show(Person& unit, std::function<void()> onEnd) {
  over = &unit;
  risen = 0;
  Find("Body")->SetActive(true);
  GetObject().SetWorldPosition(Battlefield2D::HeadPoint(unit, kTextAboveHead));
  GetObject().SetActive(true);
  After(length, std::move(onEnd));
}

void HeadTop::MakeRoom() {
  if (queue) Rise(kTextLine);
}

void HeadTop::Rise(float way) {
  risen += way;
  GetObject().SetPosition(GetObject().Position() + Vector3(0, way, 0));
}

engine::Rect HeadTop::Box() const {
  const Object& body = *Find("Body");
  const Ref<Sprite> plate = body.Get<Sprite>();
  const Vector2 size = plate ? plate->Size() : Vector2(label().Width(), label().FontSize());
  const Ref<Object> word = body.Find("Word");
  const float before = word ? word->Get<Label>()->Width() : 0;
  const Vector2 corner = Vector2(GetObject().Position() + body.Position()) - size / 2.f;
  return {corner.x - before, corner.y, size.x + before, size.y};
}

bool HeadTop::RiseAbove(const std::vector<engine::Rect>& taken) {
  while (risen <= kHighestRise) {
    const engine::Rect box = Box();
    const auto covered = std::ranges::find_if(taken, std::bind_front(BoxesMeet, box));
    if (covered == taken.end()) return true;
    Rise(covered->y + covered->height - box.y);
  }
  Find("Body")->SetActive(false);
  return false;
}

void HeadTop::LateFrame() {
  if (!Present(over)) return;
  Vector3 place = GetObject().WorldPosition();
  place.x = Battlefield2D::HeadPoint(*over).x;
  GetObject().SetWorldPosition(place);
}

void HeadTop::SetValue(const Label& font, const std::string& number) {
  Label& shown = label();
  shown.SetFontSize(font.FontSize());
  shown.SetGradient(font.GetGradient());
  shown.SetEffect(font.Effect(), font.EffectColor(), font.EffectSize());
  shown.SetText(number);
  // The word of a critical or blocked hit stands before the number.
  if (const Ref<Object> word = Find("Body/Word")) word->SetPosition({-shown.Width() / 2, 0, 0});
}

void HeadTop::SetText(const std::string& content, bool useful) {
  const Color kGood{0.663f, 0.925f, 0.3765f, 1}, kBad{0.784f, 0, 0, 1};
  label().SetText(content);
  label().SetColor(useful ? kGood : kBad);
  Object& icon = *Find("Body/Icon");
  icon.Get<Sprite>()->SetSpriteName(useful ? "lvshang" : "hongxia");
  icon.SetPosition({label().GetObject().Position().x + float(label().Width() / 2), 0, 0});
}

void HeadTop::SetSkill(const SkillDetailInfo& skill, int multiple) {
  label().SetText(skill.skillInfo() ? skill.skillInfo()->name : "");
  ResourceMgr::SetUISprite(Find("Body/Icon")->Get<Sprite>(), ResourceType::IconGHead,
                           std::to_string(over->personModel.generalInfo->pic));
  Object& badge = *Find("Body/Type");
  badge.SetActive(skill.isActive1() || multiple == SkillDetailInfo::kMultiples);
  badge.Get<Sprite>()->SetSpriteName(skill.isActive1() ? "aoyi" : "3xiao");
}

}  // namespace game
