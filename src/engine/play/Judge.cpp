#include "engine/play/Judge.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Palette.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Engine.h"
#include "engine/play/Meant.h"
#include "engine/text/Format.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scrolling/ScrollBar.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/text/TextInput.h"

namespace engine {
namespace {

constexpr float kOverhang = 1.5f;  // that nobody sees
constexpr float kLeading = 0.2f;   // the empty part of a line above and below its letters

/// A rectangle on the design screen.
struct Box {
  Vector2 low{0}, high{0};

  Vector2 Size() const { return high - low; }
  bool IsEmpty() const { return high.x <= low.x || high.y <= low.y; }
  bool Holds(Vector2 at) const { return glm::clamp(at, low, high) == at; }
  Box Within(const Box& other) const {
    return {glm::max(low, other.low), glm::min(high, other.high)};
  }
  /// How far it reaches beyond another, along each axis.
  Vector2 Beyond(const Box& other) const { return glm::max(other.low - low, high - other.high); }
};

Box BoxAround(Vector3 cornerInWorld, Vector3 oppositeInWorld) {
  const Object& root = Engine::Get().UiRoot();
  const Vector2 a(root.ToLocal(cornerInWorld)), b(root.ToLocal(oppositeInWorld));
  return {glm::min(a, b), glm::max(a, b)};
}

Box BoxOf(const Object& object, const Rect& rect) {
  return BoxAround(object.ToWorld({rect.x, rect.y, 0}),
                   object.ToWorld({rect.x + rect.width, rect.y + rect.height, 0}));
}

Box BoxOfLetters(const Label& label) {
  Rect rect = label.WordsRect();
  const float leading = kLeading * float(label.ShownSize());
  rect.y += leading;
  rect.height -= 2 * leading;
  return BoxOf(label.GetObject(), rect);
}

bool IsMeant(const Object& object, Flaw flaw) {
  for (const Object* at = &object; at; at = at->Parent().Get()) {
    const Ref<Meant> meant = at->Get<Meant>();
    if (meant && std::ranges::count(meant->what, flaw)) return true;
  }
  return false;
}

bool IsInMotion(const Object& object) {
  return std::ranges::any_of(
      std::array{TweenKind::Position, TweenKind::WorldPosition, TweenKind::Scale},
      [&](TweenKind kind) { return Tween::RunsOnOrAbove(object, kind); });
}

/// One look at the screen.
class Inspection {
 public:
  explicit Inspection(const Judge& judge) : judge(judge) {
    Engine& engine = Engine::Get();
    Drawing& drawing = Service<Drawing>();
    drawing.Prepare();
    for (const Ref<Component>& one : drawing.Order(*engine.UiCamera().Get<Camera>())) {
      if (const auto* label = dynamic_cast<const Label*>(one.Get())) InspectWords(*label);
      if (const auto* sprite = dynamic_cast<const Sprite*>(one.Get())) plates.push_back(sprite);
    }
    for (const Ref<Sprite>& sprite : engine.UiRoot().Below<Sprite>()) InspectSprite(*sprite);
    for (const Ref<TapBox>& box : engine.UiRoot().Below<TapBox>()) InspectTouch(*box);
  }

  std::vector<std::string> findings;

 private:
  void InspectSprite(const Sprite& sprite) {
    const std::string& name = sprite.SpriteName();
    const Ref<Atlas> atlas = sprite.GetAtlas();
    if (!sprite.IsEnabled() || name.empty() || (atlas && atlas->Find(name))) return;
    findings.push_back(Format("{0}: there is no sprite \"{1}\" in {2}", sprite.GetObject().Path(),
                              name, atlas ? atlas->Path() : "any atlas"));
  }

  void InspectTouch(const TapBox& box) {
    const Object& object = box.GetObject();
    const bool isLink = bool(object.Get<Label>());
    if (!box.IsEnabled() || isLink || object.Nearest<ScrollBar>() || IsInMotion(object)) return;
    const Vector2 size = BoxOf(object, box.LocalRect()).Size() / box.effectScale;
    const Vector2 lack = Judge::kSmallestTouch - size;
    if (std::max(lack.x, lack.y) <= kOverhang) return;
    Note(object, Flaw::SmallTouch, Format("its tap box has only {0:0} x {1:0}", size.x, size.y));
  }

  void InspectWords(const Label& label) {
    const Object& object = label.GetObject();
    if (label.Layout().letters.empty() || object.AlphaInTree() == 0) return;
    if (object.Nearest<TextInput>()) return;  // what is typed may be of any length
    if (label.IsCut()) NoteWords(label, Flaw::Overflow, "loses its last lines");
    InspectColors(label);
    if (IsInMotion(object)) return;
    const Box seen = InspectClipping(label);
    if (seen.IsEmpty()) return;
    InspectPlate(label, seen);
    if (const auto& lane = judge.freeLane) {
      const Box strip{{lane->x, lane->y}, {lane->x + lane->width, lane->y + lane->height}};
      if (!seen.Within(strip).IsEmpty()) NoteWords(label, Flaw::Lane, "lies in the notice's lane");
    }
  }

  /// A label maps all other colours to the palette by itself.
  void InspectColors(const Label& label) {
    const auto& gradient = label.GetGradient();
    if (!gradient || label.HasOwnColors()) return;
    for (const Color& end : {gradient->top, gradient->bottom}) {
      if (Service<Palette>().Has(end)) continue;
      findings.push_back(Format("{0}: its colour {1} is not in the palette",
                                label.GetObject().Path(), end.ToText()));
    }
  }

  /// Returns what the panels and the screen leave of the words. They may be cut only in a direction
  /// in which the player can scroll.
  Box InspectClipping(const Label& label) {
    Box seen = BoxOfLetters(label);
    glm::bvec2 scrolls{false};
    const auto clip = [&](const Box& region, const std::string& name) {
      const Vector2 cut = seen.Beyond(region);
      seen = seen.Within(region);
      const float most = std::max(scrolls.x ? 0 : cut.x, scrolls.y ? 0 : cut.y);
      if (seen.IsEmpty() || most <= kOverhang) return;
      NoteWords(label, Flaw::Overflow, Format("is cut off by {0}, {1:0} wide", name, most));
    };
    for (const Object* at = &label.GetObject(); at; at = at->Parent().Get()) {
      if (const Ref<ScrollView> view = at->Get<ScrollView>()) {
        scrolls = scrolls || glm::bvec2(view->MovesHorizontally(), view->MovesVertically());
      }
      if (const Ref<Panel> panel = at->Get<Panel>(); panel && panel->IsClipping()) {
        const auto corners = panel->WorldCorners();
        clip(BoxAround(corners[0], corners[2]), at->Name());
      }
    }
    clip({-Window::kDesign / 2.0f, Window::kDesign / 2.0f}, "the screen");
    return seen;
  }

  /// The plate of words is the last picture drawn under their middle that holds them whole or is
  /// stretched, among those that are above them in the tree or beside one that is.
  void InspectPlate(const Label& label, const Box& seen) {
    for (const Sprite* plate : plates | std::views::reverse) {
      const Object& object = plate->GetObject();
      const Box box = BoxOf(object, plate->LocalRect());
      if (!box.Holds((seen.low + seen.high) / 2.0f)) continue;
      if (!label.GetObject().IsBelow(*object.Parent()) || plate->FillAmount() < 1) continue;
      const Vector2 beyond = seen.Beyond(box);
      const float most = std::max(beyond.x, beyond.y);
      if (most <= kOverhang) return;
      if (plate->Type() != SpriteType::Sliced) continue;  // words may reach over an icon
      return NoteWords(label, Flaw::Overflow,
                       Format("leaves its plate {0} by {1:0}", object.Name(), most));
    }
  }

  void NoteWords(const Label& label, Flaw flaw, const std::string& what) {
    Note(label.GetObject(), flaw, "\"" + label.Text() + "\" " + what);
  }

  void Note(const Object& object, Flaw flaw, const std::string& what) {
    if (!IsMeant(object, flaw)) findings.push_back(object.Path() + ": " + what);
  }

  const Judge& judge;
  std::vector<const Sprite*> plates;  // that were drawn so far
};

}  // namespace

std::vector<std::string> Judge::Findings() const { return Inspection(*this).findings; }

}  // namespace engine
