/*
 * Carries one value of an object from a start to an end over time. Launch sets up a tween, Begin
 * fixes both ends and Run enters it in the list of Tweens, which advances its entries in the
 * motion phase. Advance uses up the delay, moves the place and has Show write the value; on
 * arrival Finish tells those who wait. Handlers may start, replace or remove tweens meanwhile, so
 * run numbers and launch counts tell old entries from new ones.
 */
#include "engine/motion/Tween.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/layout/Arrangement.h"

namespace engine {
namespace {

// Local and world positions move the same thing, so that one replaces the other.
TweenKind Slot(TweenKind kind) {
  return kind == TweenKind::WorldPosition ? TweenKind::Position : kind;
}

}  // namespace

// Three numbers get a fourth part of 1, while a single number fills all four: 0.5 works for an
// alpha as well as for an even scale.
static bool ReadField(std::string_view text, const FieldPlace& place,
                      std::optional<glm::vec4>& value) {
  Color color;
  Vector3 vector{0};
  float number = 0;
  if (text.starts_with('#') && ReadField(text, place, color)) {
    value = {color.r, color.g, color.b, color.a};
  } else if (ReadField(text, place, vector)) {
    value = glm::vec4(vector, 1);
  } else if (ReadField(text, place, number)) {
    value = glm::vec4(number);
  } else {
    return false;
  }
  return true;
}

void Tween::DescribeFields(Fields& fields) {
  fields.Add("kind", &Tween::kind)
      .Add("from", &Tween::from)
      .Add("to", &Tween::to)
      .Add("seconds", &Tween::seconds)
      .Add("delay", &Tween::delay)
      .Add("curve", &Tween::curve)
      .Add("repeat", &Tween::repeat)
      .Add("message", &Tween::message)
      .Add("listener", &Tween::listener)
      .Add("laysOut", &Tween::laysOut)
      .Add("onGameTime", &Tween::onGameTime)
      .Add("startsAlone", &Tween::startsAlone);
}

Tween& Tween::Move(Object& object, Vector3 to, TweenSettings settings) {
  return Start(object, TweenKind::Position, to, std::move(settings));
}
Tween& Tween::MoveInWorld(Object& object, Vector3 to, TweenSettings settings) {
  return Start(object, TweenKind::WorldPosition, to, std::move(settings));
}
Tween& Tween::Grow(Object& object, Vector3 to, TweenSettings settings) {
  return Start(object, TweenKind::Scale, to, std::move(settings));
}
Tween& Tween::Turn(Object& object, Vector3 toEuler, TweenSettings settings) {
  return Start(object, TweenKind::Rotation, toEuler, std::move(settings));
}
Tween& Tween::FadeTo(Object& object, float alpha, TweenSettings settings) {
  return Start(object, TweenKind::Alpha, Vector3(alpha), std::move(settings));
}
Tween& Tween::Paint(Object& object, Color to, TweenSettings settings) {
  return Launch(object, TweenKind::WidgetColor, Value(to.r, to.g, to.b, to.a), std::move(settings));
}
Tween& Tween::Start(Object& object, TweenKind kind, Vector3 to, TweenSettings settings) {
  // Three numbers carry no alpha, so a widget's colour keeps the one it has.
  const float alpha = kind == TweenKind::WidgetColor ? ReadTweenValue(object, kind).w : 1;
  return Launch(object, kind, Value(to, alpha), std::move(settings));
}

// An object's tween of the same slot is used again, so a new move takes over from one under way.
// Without settings.from it sets out from where the object is at that moment.
Tween& Tween::Launch(Object& object, TweenKind kind, Value to, TweenSettings settings) {
  const Ref<Tween> found = Find(object, kind);
  Tween& tween = found ? *found : object.Attach<Tween>(kind);
  tween.kind = kind;
  // Cleared before SetEnabled, so that Enabled does not begin the tween ahead of the call below.
  tween.startsAlone = false;
  tween.from.reset();
  if (settings.from) tween.from = Value(*settings.from, ReadTweenValue(object, kind).w);
  tween.to = to;
  tween.seconds = settings.seconds;
  tween.delay = settings.delay;
  tween.curve = settings.curve;
  tween.repeat = settings.repeat;
  tween.finished = std::move(settings.finished);
  tween.message = std::move(settings.message);
  tween.listener = settings.listener;
  tween.laysOut = settings.laysOut;
  tween.onGameTime = settings.onGameTime;
  // Those who waited for the earlier launch are not told of the end of this one.
  tween.onFinished.Clear();
  ++tween.launches;
  tween.SetEnabled(true);
  tween.Begin();
  return tween;
}

Ref<Tween> Tween::Find(const Object& object, TweenKind kind) {
  for (const Ref<Tween>& tween : object.GetAll<Tween>()) {
    if (Slot(tween->kind) == Slot(kind)) return tween;
  }
  return {};
}

bool Tween::RunsOnOrAbove(const Object& object, TweenKind kind) {
  const Ref<Tween> tween = Find(object, kind);
  if (tween && tween->IsRunning()) return true;
  const Ref<Object> above = object.Parent();
  return above && RunsOnOrAbove(*above, kind);
}

void Tween::Enabled() {
  // Begun stays set, so a tween that is switched off and on again does not start over.
  if (startsAlone && !begun) Begin();
}

void Tween::Begin() {
  // Read before SetToStart writes to the object, since a missing start or end takes this value.
  const Value present = ReadTweenValue(GetObject(), kind);
  start = from.value_or(present);
  end = to.value_or(present);
  begun = true;
  forward = true;
  SetToStart();
  // The end shows at once, but Finish waits for the next Advance, so a caller can still add
  // handlers to the tween it gets back.
  if (seconds <= 0 && delay <= 0) SetToEnd();
  Run();
}

void Tween::Run() {
  running = true;
  // The new number makes earlier entries in the list count as over; otherwise a tween run twice
  // would advance twice a frame.
  ++run;
  Service<Tweens>().Add(*this);
}

void Tween::Play(bool ahead) {
  SetEnabled(true);
  if (!begun) return Begin();
  // Playing ahead from the end starts over; a tween that is still on its way just turns around
  // where it is.
  if (ahead && !running && place >= seconds) SetToStart();
  forward = ahead;
  Run();
}

void Tween::SetToStart() {
  place = 0;
  wait = delay;
  Show();
}

void Tween::SetToEnd() {
  place = seconds;
  wait = 0;
  Show();
}

void Tween::Advance(double passed) {
  wait -= passed;
  if (wait > Clock::kEarly) return;
  // With 0.05 seconds of delay left and a frame of 0.08, wait becomes -0.03 and the tween moves by
  // 0.03.
  passed = std::min(passed, std::max(-wait, 0.0));  // what the delay has left of this frame
  wait = 0;

  const double length = std::max(seconds, 0.0f);
  place += forward ? passed : -passed;
  // A length of 0 ends like a single run, which also keeps it from the divisions below.
  if (repeat == TweenRepeat::Once || length == 0) {
    const bool arrived = forward ? place >= length - Clock::kEarly : place <= Clock::kEarly;
    if (arrived) place = forward ? length : 0;
    Show();
    if (arrived) Finish();
    return;
  }
  if (repeat == TweenRepeat::Loop) {
    // With length 2, a place of 2.3 becomes 0.3, and -0.3 on the way back becomes 1.7.
    place -= std::floor(place / length) * length;
  } else {
    // There and back is one round of twice the length. With length 1, a place of 1.2 on the way
    // out turns into 0.8 on the way back.
    const double round = std::fmod((forward ? place : 2 * length - place), 2 * length);
    forward = round < length;
    place = forward ? round : 2 * length - round;
  }
  Show();
}

void Tween::Show() {
  // Without a length, the start shows while the delay lasts and the end after it.
  const float way = EasedTween(curve, seconds > 0 ? float(place / seconds) : (wait > 0 ? 0 : 1));
  WriteTweenValue(GetObject(), kind, start * (1 - way) + end * way);
  if (!laysOut) return;
  const Ref<Object> above = GetObject().Parent();
  if (const auto layout = above ? above->Nearest<Arrangement>() : nullptr) layout->LayOutLater();
}

void Tween::Finish() {
  running = false;
  const Ref<Tween> self = this;  // a handler may remove the tween or replace it
  const int launched = launches;
  // All that is needed later is copied first, because the handler may destroy this tween.
  const auto set = finished;
  const std::string text = message;
  const Ref<Object> told = listener ? listener : Ref<Object>(GetObject());
  if (set) Guarded(set, [&] { return self ? Describe() : "a tween's end"; });
  // After a new launch the handlers on onFinished belong to that one, so they are not called for
  // this end; the copied message is still sent.
  if (self && launches == launched) onFinished.Raise();
  if (!text.empty() && told) told->Send(text);
}

// --- All of them

Tweens::Tweens() {
  Engine::Get().At(Phase::Motion, [this] { Advance(); });
}

void Tweens::Add(Tween& tween) { runs.push_back({tween, tween.run}); }

bool Tweens::IsOver(const Run& run) {
  const Tween* tween = run.tween.Get();
  return !tween || !tween->running || tween->run != run.number;
}

void Tweens::Advance() {
  // Handlers can add entries during the loop, so it goes by index up to the old count, and entries
  // are erased only afterwards.
  const size_t count = runs.size();  // what a handler starts waits for the next frame
  for (size_t i = 0; i < count; ++i) {
    if (IsOver(runs[i])) continue;
    Tween& tween = *runs[i].tween;
    // A tween that is switched off keeps its entry and its place, and goes on from there later.
    if (!tween.IsEnabledAndActive()) continue;
    tween.Advance(tween.onGameTime ? Time().FrameTime() : Time().UnscaledFrameTime());
  }
  std::erase_if(runs, IsOver);
}

// Tweens that repeat are left out, as they would keep the answer true without end; one that waits
// out its delay counts as moving.
bool Tweens::AreSomeMoving() const {
  return std::ranges::any_of(runs, [](const Run& run) {
    return !IsOver(run) && run.tween->IsEnabledAndActive() &&
           run.tween->repeat == TweenRepeat::Once;
  });
}

}  // namespace engine
