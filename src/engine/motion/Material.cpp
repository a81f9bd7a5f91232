/*
 * Manages the materials of painted components, which share one as long as they look alike. Fields
 * are read into a component's first material; Created then loads its picture and swaps the
 * material for a known one of the same likeness. Whoever wants to change a material later goes
 * through OwnMaterial, which splits it off first. Colours and words of a picture may come from the
 * nearest Dye.
 */
#include "engine/motion/Material.h"

#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/objects/Engine.h"

namespace engine {

float Material::Number(std::string_view name, float otherwise) const {
  for (const auto& [known, value] : numbers) {
    if (known == name) return value;
  }
  return otherwise;
}

void Material::SetNumber(std::string_view name, float value) {
  // Overwrites a known name, so that Number, which takes the first match, finds the new value.
  for (auto& [known, old] : numbers) {
    if (known == name) {
      old = value;
      return;
    }
  }
  numbers.emplace_back(name, value);
}

Color Material::Tint(const Color& own) const {
  Color all = color * own;
  // A number set as "_Alpha" goes before the alpha of the look: with 0.5 there, an alpha of 0.8
  // becomes 0.4.
  if (look.kind == Look::Fade) all.a *= Number("_Alpha", look.alpha);
  return all;
}

// --- Things that have some

namespace {

struct SharedMaterials {
  // Held weakly, so a material goes when the last component lets go of it.
  std::unordered_map<std::string, std::weak_ptr<Material>> byLikeness;
};

}  // namespace

void Dye::DescribeFields(Fields& fields) {
  fields.Add("colors", &Dye::colors).Add("words", &Dye::words);
}

void Dye::SetWords(std::string value) {
  words = std::move(value);
  for (const Ref<Painted>& one : GetObject().Below<Painted>(Sweep::All)) {
    // The new words must not reach others who share the material, so each gets its own first.
    // LoadPicture then looks up the nearest Dye again.
    if (one->words == Painted::kWordsOfDye) one->LoadPicture(one->OwnMaterial());
  }
}

// One material must be there from the start, since the field setters and Created use the first
// without asking.
Painted::Painted() { materials.emplace_back(); }

void Painted::DescribeFields(Fields& fields) {
  fields
      .Put({"shader",
            [](Component& at, std::string_view text, const FieldPlace&) {
              const auto look = Look::ByShaderName(text);
              // Written straight into the material, as are colour and queue, so fields must be
              // read before Created shares it.
              if (look) static_cast<Painted&>(at).materials[0].material->look = *look;
              return look.has_value();
            },
            nullptr})
      .Put({"color",
            [](Component& at, std::string_view text, const FieldPlace& place) {
              return ReadField(text, place, static_cast<Painted&>(at).materials[0].material->color);
            },
            nullptr})
      .Put({"queue",
            [](Component& at, std::string_view text, const FieldPlace& place) {
              int queue = 0;
              if (!ReadField(text, place, queue)) return false;
              static_cast<Painted&>(at).materials[0].material->queue = queue;
              return true;
            },
            nullptr})
      .Add("picture", &Painted::picturePath)
      .Add("colors", &Painted::colors)
      .Add("words", &Painted::words)
      .Put({"materials", [](Component&, std::string_view, const FieldPlace&) { return false; },
            [](const Component& from, Component& to, const CopyMap&) {
              auto& copies = static_cast<Painted&>(to).materials;
              copies = static_cast<const Painted&>(from).materials;
              for (Held& held : copies) {
                // A shared material stays shared with the copy; one that was split off is cloned,
                // or changes to the copy would show on the source.
                if (held.own) held.material = std::make_shared<Material>(*held.material);
              }
              // A copy of a settled component keeps its materials as they are and loads nothing
              // again.
              static_cast<Painted&>(to).settled = static_cast<const Painted&>(from).settled;
            }});
}

std::string Painted::LoadPicture(Material& material) {
  if (picturePath.empty()) return colors;
  const Ref<Dye> dye = GetObject().Nearest<Dye>();
  // Own colours win over those of the Dye, while its words are used only when the component asks
  // for them. Both go into the result, as they decide what the picture looks like.
  const std::string& shownColors = dye && colors.empty() ? dye->colors : colors;
  const std::string& shownWords = dye && words == kWordsOfDye ? dye->words : words;
  material.picture = Picture::Load(picturePath, shownColors, shownWords);
  return shownColors + "|" + shownWords;
}

void Painted::Created() {
  if (std::exchange(settled, true)) return;
  Held& first = materials[0];
  Material& material = *first.material;
  const std::string dyed = LoadPicture(material);
  if (first.own) return;
  // Whatever makes two materials differ must be part of this text, or components that should look
  // different would share one.
  const std::string likeness = typeid(*this).name() + ("|" + picturePath) + "|" + dyed + "|" +
                               std::to_string(material.look.kind) + material.color.ToText() +
                               std::to_string(material.queue.value_or(-1)) + "|" + Likeness();
  auto& known = Service<SharedMaterials>().byLikeness[likeness];
  // Fails for a new likeness as well as for one whose material is gone; this one then takes the
  // place.
  if (const auto shared = known.lock()) {
    first.material = shared;
  } else {
    known = first.material;
  }
}

Material& Painted::OwnMaterial(int index) {
  Held& held = materials[size_t(index)];
  // Clones on the first call only; later calls return the same material.
  if (!std::exchange(held.own, true)) held.material = std::make_shared<Material>(*held.material);
  return *held.material;
}

void Painted::SetQueue(std::optional<int> value) {
  for (int i = 0; i < MaterialCount(); ++i) OwnMaterial(i).queue = value;
}

float Painted::SharpnessAt(const Camera& camera, Vector3 world) {
  const Vector3 up = camera.GetObject().DirectionToWorld({0, 1, 0});
  // One unit along the camera's up direction, measured on the screen: if it covers 200 at 2 pixels
  // per unit, the result is 100.
  const Vector2 one = camera.ToScreen(world + up) - camera.ToScreen(world);
  return std::min(glm::length(one) / Service<Window>().PixelsPerUnit(), 1000.0f);
}

SceneList::Corner Painted::Corner(Vector3 at, Vector2 uv, const PagePlace& place,
                                  const Color& color) {
  // Rounds to the nearest step, so 0.5 becomes 128. Clamping comes first because a float outside
  // the range of a byte has no defined conversion.
  const auto byte = [](float part) { return uint8_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
  // `uv` runs over the picture and is mapped into its place on the page: 0.5 in a place that
  // starts at 0.25 and is 0.5 wide gives 0.5.
  return {at,
          {place.uv.x + uv.x * place.uv.width, place.uv.y + uv.y * place.uv.height},
          byte(color.r),
          byte(color.g),
          byte(color.b),
          byte(color.a)};
}

}  // namespace engine
