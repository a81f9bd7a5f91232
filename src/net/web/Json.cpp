#include "net/web/Json.h"

#include <nlohmann/json.hpp>

#include "engine/text/Numbers.h"

namespace game {

std::optional<Json> Json::Parse(std::string_view text) {
  auto parsed = nlohmann::json::parse(text, nullptr, /*allow_exceptions=*/false);
  if (!parsed.is_object()) return {};
  return Json(std::make_shared<const nlohmann::json>(std::move(parsed)));
}

const nlohmann::json* Json::Find(const char* key) const {
  const auto found = value->find(key);
  return found == value->end() || found->is_null() ? nullptr : &*found;
}

Json Json::Share(const nlohmann::json& part) const {
  return Json(std::shared_ptr<const nlohmann::json>(value, &part));
}

bool Json::Has(const char* key) const { return Find(key) != nullptr; }

int Json::Int(const char* key, int otherwise) const { return engine::ToInt(Text(key), otherwise); }

std::string Json::Text(const char* key) const {
  const nlohmann::json* found = Find(key);
  if (!found || found->is_structured()) return "";
  return found->is_string() ? found->get<std::string>() : found->dump();
}

std::optional<Json> Json::Object(const char* key) const {
  const nlohmann::json* found = Find(key);
  if (!found || !found->is_object()) return {};
  return Share(*found);
}

std::vector<Json> Json::List(const char* key) const {
  std::vector<Json> all;
  const nlohmann::json* found = Find(key);
  if (!found || !found->is_array()) return all;
  for (const nlohmann::json& part : *found) {
    if (part.is_object()) all.push_back(Share(part));
  }
  return all;
}

}  // namespace game
