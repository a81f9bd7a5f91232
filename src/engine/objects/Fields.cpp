/*
 * Turns the text of skin attributes into typed values, and points copied object references at
 * their copies. The number-like overloads of ReadField go through ReadNumber, alone or once for
 * each piece between commas. References are paths resolved against a FieldPlace, and Remap later
 * swaps those that the CopyMap knows.
 */
#include "engine/objects/Fields.h"

#include <charconv>

#include "engine/draw/Palette.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Object.h"

namespace engine {
namespace {

template <class N>
bool ReadNumber(std::string_view text, N& value) {
  // The whole text must be used up: "12px" fails although from_chars has already stored 12 in the
  // value.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

template <size_t N>
bool ReadNumbers(std::string_view text, float* const (&parts)[N]) {
  // "1,2" for two parts gives "1", then the rest "2". The last part takes all that is left, so
  // "1,2,3" fails on "2,3". Parts read before a failure stay written.
  for (size_t i = 0; i < N; ++i) {
    const size_t end = i + 1 < N ? text.find(',') : text.size();
    if (end == std::string_view::npos || !ReadNumber(text.substr(0, end), *parts[i])) return false;
    if (i + 1 < N) text.remove_prefix(end + 1);
  }
  return true;
}

}  // namespace

std::vector<std::string_view> SplitField(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  while (true) {
    const size_t end = text.find(separator);
    // Empty pieces are kept: "a||b" split at '|' gives "a", "" and "b", and an empty text gives
    // one empty part. The parts are views into the caller's text.
    parts.push_back(text.substr(0, end));
    if (end == std::string_view::npos) return parts;
    text.remove_prefix(end + 1);
  }
}

bool ReadField(std::string_view text, const FieldPlace&, int& value) {
  return ReadNumber(text, value);
}
bool ReadField(std::string_view text, const FieldPlace&, float& value) {
  return ReadNumber(text, value);
}
bool ReadField(std::string_view text, const FieldPlace&, double& value) {
  return ReadNumber(text, value);
}

bool ReadField(std::string_view text, const FieldPlace&, bool& value) {
  value = text == "1" || text == "true";
  return value || text == "0" || text == "false";
}

bool ReadField(std::string_view text, const FieldPlace&, std::string& value) {
  value = text;
  return true;
}

bool ReadField(std::string_view text, const FieldPlace&, Vector2& value) {
  return ReadNumbers(text, {&value.x, &value.y});
}

bool ReadField(std::string_view text, const FieldPlace&, Vector3& value) {
  // For "1,2" the first try fails for want of a second comma, and the second try leaves z as it
  // was.
  if (ReadNumbers(text, {&value.x, &value.y, &value.z})) return true;
  return ReadNumbers(text, {&value.x, &value.y});  // flat things leave out their z
}

bool ReadField(std::string_view text, const FieldPlace&, Color& value) {
  auto read = Color::Parse(text);
  if (!read) read = Service<Palette>().Find(text);
  if (read) value = *read;
  return read.has_value();
}

bool ReadField(std::string_view text, const FieldPlace&, Rect& value) {
  return ReadNumbers(text, {&value.x, &value.y, &value.width, &value.height});
}

Ref<Object> ReferencedObject(std::string_view text, const FieldPlace& place) {
  // The "@/" forms are tested before the bare "@" because they start with it too.
  if (text == "@") return place.node;
  if (text == "@/") return place.root;
  if (text.starts_with("@/") && place.root) return place.root->Find(text.substr(2));
  if (text.starts_with("@") && place.node) return place.node->Find(text.substr(1));
  return {};
}

bool ReadField(std::string_view text, const FieldPlace& place, Ref<Object>& value) {
  // An empty text clears the reference and succeeds; a path that leads nowhere clears it and
  // fails.
  value = ReferencedObject(text, place);
  return text.empty() || value;
}

void Remap(Ref<Object>& value, const CopyMap& map) {
  const auto found = map.objects.find(value.Get());
  // A reference to something outside the copied tree is not in the map and keeps its target.
  if (found != map.objects.end()) value = found->second;
}

const Field* Fields::Find(std::string_view name) const {
  const auto found = std::ranges::find(all, name, &Field::name);
  return found == all.end() ? nullptr : &*found;
}

}  // namespace engine
