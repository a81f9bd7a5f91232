/*
 * Runs effects made of many small pictures and draws those that are alive. Each frame Advance
 * gives out the first burst if it is still due, moves the particles, drops those whose life is
 * over and then emits what the rate and a new round ask for. Build later turns the survivors into
 * quads that share one place on a page. Restart only empties the state, so the burst waits for the
 * next Advance that is not paused. Places are kept in the object's space, or in the world with
 * staysBehind, and Emit, Move and PlaceOf have to agree on which.
 */
#include "engine/motion/Particles.h"

#include "engine/draw/cameras/Camera.h"
#include "engine/motion/Advancing.h"
#include "engine/motion/Clips.h"

namespace engine {

// A single number becomes both bounds, so 5 gives low 5 and high 5, and Draw then returns 5
// whatever the chance.
bool ReadField(std::string_view text, const FieldPlace& place, Range& value) {
  Vector2 both{0};
  if (ReadField(text, place, both)) {
    value = {both.x, both.y};
    return true;
  }
  if (!ReadField(text, place, value.low)) return false;
  value.high = value.low;
  return true;
}

void Particles::DescribeFields(Fields& fields) {
  Painted::DescribeFields(fields);
  fields.Add("count", &Particles::count)
      .Add("rate", &Particles::rate)
      .Add("seconds", &Particles::seconds)
      .Add("loops", &Particles::loops)
      .Add("unit", &Particles::unit)
      .Add("area", &Particles::area)
      .Add("direction", &Particles::direction)
      .Add("spread", &Particles::spread)
      .Add("staysBehind", &Particles::staysBehind)
      .Add("lives", &Particles::lives)
      .Add("speed", &Particles::speed)
      .Add("size", &Particles::size)
      .Add("turn", &Particles::turn)
      .Add("spin", &Particles::spin)
      .Add("push", &Particles::push)
      .Add("pull", &Particles::pull)
      .Add("drag", &Particles::drag)
      .Add("sway", &Particles::sway)
      .Add("endSize", &Particles::endSize)
      .Add("startColor", &Particles::startColor)
      .Add("endColor", &Particles::endColor)
      .Add("fade", &Particles::fade)
      .Add("stretch", &Particles::stretch);
}

void Particles::Enabled() {
  Painted::Enabled();
  Advancing<Particles>::Add(*this);
  Restart();
}

void Particles::Disabled() {
  Painted::Disabled();
  Advancing<Particles>::Remove(*this);
}

namespace {

/// Gives each play of an effect its own chances, the same ones in every run.
struct ParticleSeeds {
  std::minstd_rand source{1};
};

}  // namespace

void Particles::Restart() {
  // Effects take their seeds in the order in which they restart; an additional restart shifts the
  // chances of those that come later.
  chance.seed(Service<ParticleSeeds>().source());
  all.clear();
  age = debt = 0;
  begun = false;
}

// An effect that has not begun counts as alive, so whoever asks before its first frame does not
// take it for finished.
bool Particles::IsAlive() const {
  return !all.empty() || !begun || loops || (rate > 0 && age < seconds);
}

// The lower bound keeps its share of the largest: sizes 4 to 8 at unit 1, set to 16, become 8 to
// 16.
void Particles::SetStartSize(float value) {
  const float largest = StartSize();
  size = largest > 0 ? Range{size.low * value / largest, value / unit}
                     : Range{value / unit, value / unit};
}

void Particles::Advance(float passed) {
  if (paused) return;
  // This comes before the check of the time, so the first burst appears even in a frame of no
  // length; a paused effect does not begin at all.
  if (!std::exchange(begun, true)) {
    for (int i = 0; i < count; ++i) Emit();
  }
  if (passed <= 0) return;
  const float before = age;
  age += passed;
  for (Particle& particle : all) Move(particle, passed);
  // Dropping follows moving, so no particle that has just outlived its time reaches ColorOf with a
  // share of life of 1 or more.
  std::erase_if(all, [](const Particle& particle) { return particle.age >= particle.lives; });

  // Without loops only the part of the frame inside the round counts: with 1 second, going from
  // 0.9 to 1.2 adds 0.1 seconds of the rate. Fractions stay in debt until they make a whole
  // particle.
  if (loops || before < seconds) debt += rate * (loops ? passed : std::min(age, seconds) - before);
  for (; debt >= 1; --debt) Emit();
  // Whole rounds are compared: with 2 seconds, going from 1.9 to 2.1 turns 0 into 1 and brings a
  // burst. A frame that spans several rounds still brings one.
  const bool newRound = loops && seconds > 0 && int(age / seconds) > int(before / seconds);
  for (int i = 0; newRound && i < count; ++i) Emit();
}

void Particles::Emit() {
  Particle made{};
  const auto within = [&](float extent) { return Draw({-extent / 2, extent / 2}) * unit; };
  // Each Draw uses up chance, so another order of these lines changes how effects look with the
  // same seed.
  made.at = {within(area.x), within(area.y), within(area.z)};
  const float angle = glm::radians(direction + Draw({-spread, spread}));
  made.way = (Vector3(std::cos(angle), std::sin(angle), 0) * Draw(speed) + push) * unit;
  made.lives = Draw(lives);
  made.size = Draw(size) * unit;
  made.turn = Draw(turn);
  made.spin = Draw(spin);
  made.phase = Draw({0, 1});
  if (staysBehind) {
    // The difference of two points drops the object's position but keeps its turn and size. It
    // needs the local place, so it has to come before the next line.
    made.way = GetObject().ToWorld(made.at + made.way) - GetObject().ToWorld(made.at);
    made.at = GetObject().ToWorld(made.at);
  }
  all.push_back(made);
}

void Particles::Move(Particle& one, float passed) const {
  one.age += passed;
  // The exponent makes the loss by drag independent of the frame rate: two steps of 0.1 seconds
  // slow a particle as much as one of 0.2.
  one.way = (one.way + pull * (unit * passed)) * std::exp(-drag * passed);
  one.at += one.way * passed;
  one.turn += one.spin * passed;
}

Color Particles::ColorOf(const Particle& one) const {
  const float way = one.age / one.lives, left = 1 - way;
  Color color{std::lerp(startColor.r, endColor.r, way), std::lerp(startColor.g, endColor.g, way),
              std::lerp(startColor.b, endColor.b, way), std::lerp(startColor.a, endColor.a, way)};
  // A fade of 0 never gets to the division. With fade.y at 0.3, a particle with 0.15 of its life
  // left has half its alpha.
  if (way < fade.x) color.a *= way / fade.x;
  if (left < fade.y) color.a *= left / fade.y;
  return color;
}

PagePlace Particles::PictureFor(const SceneList& list, const Camera& camera) const {
  const Material& material = GetMaterial();
  if (!material.picture) return {};
  const Vector2 picture = material.picture->Size();
  const float sharpness = SharpnessAt(camera, GetObject().WorldPosition());
  // One scale serves all particles, so it is taken from the largest size they can reach; those
  // that shrink are largest at their start, hence the 1.
  const float scale =
      std::clamp(StartSize() * std::max(endSize, 1.0f) * sharpness / picture.x, 0.05f, 4.0f);
  return list.PlaceOf(*material.picture, scale, material.look);
}

void Particles::Build(SceneList& out, const Camera& camera) {
  // A rehearsal goes on without particles, so that the picture's page is still asked for.
  if (all.empty() && !out.isRehearsal) return;
  const PagePlace place = PictureFor(out, camera);
  if (!place.page) return;
  out.Use(place.page);

  const Material& material = GetMaterial();
  const Vector2 picture = material.picture->Size();
  const float slimness = picture.y / picture.x;
  for (const Particle& one : all) {
    const auto [at, right, up] = PlaceOf(one, slimness, camera.GetObject().WorldRotation());
    const Color color = material.Tint(ColorOf(one));
    out.Quad(Corner(at - right - up, {0, 0}, place, color),
             Corner(at - right + up, {0, 1}, place, color),
             Corner(at + right + up, {1, 1}, place, color),
             Corner(at + right - up, {1, 0}, place, color));
  }
}

Particles::Place Particles::PlaceOf(const Particle& one, float slimness,
                                    const Quaternion& seen) const {
  constexpr float kTurn = 2 * std::numbers::pi_v<float>;
  const float width = one.size * std::lerp(1.0f, endSize, one.age / one.lives);
  Vector3 at = one.at, way = one.way;
  // Sway is added only to the place that is drawn and never stored, so it does not build up in the
  // particle's path.
  at.x += std::sin((one.age * sway.y + one.phase) * kTurn) * sway.x * unit;
  if (!staysBehind) {
    way = GetObject().ToWorld(at + way) - GetObject().ToWorld(at);
    at = GetObject().ToWorld(at);
  }
  if (stretch == 0 || SamePoint(way, {})) {
    const float turned = glm::radians(one.turn);
    const Vector3 right(std::cos(turned), std::sin(turned), 0), up(-right.y, right.x, 0);
    return {at, seen * right * (width / 2), seen * up * (width * slimness / 2)};
  }
  // The middle moves back by half the length, so the front edge stays at the particle: width 10
  // and stretch 3 reach from there 30 units back.
  const Vector3 ahead = glm::normalize(way), tail = ahead * (width * stretch / 2);
  const Vector3 across = glm::cross(ahead, seen * Vector3(0, 0, 1));
  if (SamePoint(across, {})) return {at, {}, {}};  // seen from behind, it is a point
  return {at - tail, glm::normalize(across) * (width / 2), tail};
}

void PauseBelow(Object& object) {
  for (const Ref<Particles>& one : object.Below<Particles>()) one->Pause();
  for (const Ref<Clips>& one : object.Below<Clips>()) one->SetAllSpeeds(0);
}

void GoOnBelow(Object& object) {
  for (const Ref<Particles>& one : object.Below<Particles>()) one->GoOn();
  for (const Ref<Clips>& one : object.Below<Clips>()) one->SetAllSpeeds(1);
}

}  // namespace engine
