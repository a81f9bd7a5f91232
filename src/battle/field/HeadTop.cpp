#include "battle/field/HeadTop.h"

#include "battle/field/Battlefield2D.h"
#include "battle/field/Battlefield3D.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {
namespace {

constexpr float kTextAboveHead = 0.05f;  // in units of the scene
constexpr float kTextLine = 24;
constexpr float kHalfHead = 24;
constexpr float kGap = 10;  // to the next column, or two numbers read as one
constexpr float kHighestRise = 76;
constexpr float kLowestBar = 250, kSideOfScreen = 568;

bool BoxesMeet(const engine::Rect& a, const engine::Rect& b) {
  constexpr float kTouch = 0.5f;
  return a.x < b.x + b.width && b.x < a.x + a.width &&  //
         a.y + kTouch < b.y + b.height && b.y + kTouch < a.y + a.height;
}

}  // namespace

void HeadTop::DescribeFields(engine::Fields& fields) {
  fields.Add("length", &HeadTop::length).Add("queue", &HeadTop::queue);
  fields.Add("overAll", &HeadTop::overAll);
}

void HeadTop::Show(Person& unit, std::function<void()> onEnd) {
  over = &unit;
  behind = 0;
  steps = 0;
  GetObject().SetScale(Vector3(1));
  GetObject().SetWorldPosition(Battlefield2D::HeadPoint(unit, kTextAboveHead));
  Follow();
  if (overAll) RiseOverAll();
  risen = 0;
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

void HeadTop::RiseOverAll() {
  const Vector3 place = GetObject().Position();
  float highest = place.y;
  for (const Person* other : over->battle.GetPersonsAll(true, true)) {
    const Vector3 head =
        GetObject().Parent()->ToLocal(Battlefield2D::HeadPoint(*other, kTextAboveHead));
    if (std::abs(head.x - place.x) < Size().x / 2 + kHalfHead) highest = std::max(highest, head.y);
  }
  Rise(highest - place.y);
}

Vector2 HeadTop::Size() const {
  const Ref<Sprite> plate = Find("Body")->Get<Sprite>();
  return plate ? plate->Size() : Vector2(label().Width(), label().FontSize());
}

float HeadTop::WordWidth() const {
  const Ref<Object> word = Find("Body/Word");
  return word ? float(word->Get<Label>()->Width()) : 0;
}

engine::Rect HeadTop::Box() const {
  const Vector2 size = Size();
  const float scale = GetObject().Scale().x;
  const Vector2 corner = Vector2(Find("Body")->Position()) - size / 2.f - Vector2(WordWidth(), 0);
  const Vector2 place = Vector2(GetObject().Position()) + corner * scale;
  const float gap = over && over->team() == Team::Attack ? kGap : 0;  // on the side of his back
  return {place.x - gap, place.y, (size.x + WordWidth()) * scale + kGap, size.y * scale};
}

void HeadTop::FindRoom(Boxes taken, Boxes keptClear) {
  constexpr int kMostSteps = 6;
  while (!RiseAbove(taken)) {
    if (steps < kMostSteps) {
      StepAside();
      continue;
    }
    behind = 0;  // better over another text than out of sight
    Rise(-risen);
    Follow();
    if (!RiseAbove(keptClear)) Rise(-risen);
    return;
  }
}

/// Returns false when it would be too far from its unit, under the bars or off the screen. Where a
/// bar leaves no room above itself, it sinks below that: a little over its unit, further beside
/// him.
bool HeadTop::RiseAbove(Boxes taken) {
  bool hasSunk = false;
  while (risen <= kHighestRise) {
    const engine::Rect box = Box();
    const bool isCut = box.x < -kSideOfScreen || box.x + box.width > kSideOfScreen;
    if (box.y + box.height > kLowestBar || (steps > 0 && isCut)) return false;
    const auto covered = std::ranges::find_if(taken, std::bind_front(BoxesMeet, box));
    if (covered == taken.end()) return true;
    const float above = covered->y + covered->height, below = covered->y - box.height;
    const float furthest = steps > 0 ? kHighestRise : kHalfHead;
    if (!hasSunk && risen <= 0 && above + box.height > kLowestBar && box.y - below < furthest) {
      hasSunk = true;
      Rise(below - box.y);
    } else {
      Rise(above - box.y);
    }
  }
  return false;
}

/// Moves to the column behind its unit, then to the one before him, then two behind...
void HeadTop::StepAside() {
  constexpr float kSmaller = 0.75f;
  GetObject().SetScale(Vector3(kSmaller));
  ++steps;
  const float columns = float((steps + 1) / 2);
  behind = (steps % 2 == 1 ? columns : -columns) * Box().width;
  Rise(-risen);
  Follow();
}

void HeadTop::LateFrame() {
  if (Present(over)) Follow();
}

/// Numbers run from the head backwards, so that they hide neither the faces of those who stand
/// behind nor what happens between the two sides.
void HeadTop::Follow() {
  const bool isOurs = over->team() == Team::Attack;
  const float half = Size().x / 2 - kHalfHead;
  const float aside = (overAll  ? 0
                       : isOurs ? -half
                                : half + WordWidth()) +
                      (isOurs ? -behind : behind);
  Vector3 place = GetObject().Position();
  place.x = GetObject().Parent()->ToLocal(Battlefield2D::HeadPoint(*over)).x + aside;
  GetObject().SetPosition(place);
}

void HeadTop::SetValue(const Label& font, const std::string& number) {
  Label& shown = label();
  shown.SetFontSize(font.FontSize());
  shown.SetGradient(font.GetGradient());
  shown.SetEffect(font.Effect(), font.EffectColor(), font.EffectSize());
  shown.SetText(number);
  // The word of a critical or blocked hit stands before the number.
  if (const Ref<Object> word = Find("Body/Word")) word->SetPosition({-shown.Width() / 2, 0, 0});
  Follow();
}

void HeadTop::SetText(const std::string& content, bool useful) {
  const Color kGood{0.663f, 0.925f, 0.3765f, 1}, kBad{0.784f, 0, 0, 1};
  label().SetText(content);
  label().SetColor(useful ? kGood : kBad);
  Object& icon = *Find("Body/Icon");
  icon.Get<Sprite>()->SetSpriteName(useful ? "lvshang" : "hongxia");
  icon.SetPosition({label().GetObject().Position().x + float(label().Width() / 2), 0, 0});
  Follow();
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
