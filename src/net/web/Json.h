#pragma once
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// One object of what the web platform answers. The platform writes numbers as texts at times and
/// the other way round, so either is read; what is missing reads as 0, "" or null.
class Json {
 public:
  /// Returns nothing if the text is no JSON object.
  static std::optional<Json> Parse(std::string_view text);

  bool Has(const char* key) const;
  int Int(const char* key, int otherwise = 0) const;
  std::string Text(const char* key) const;
  std::optional<Json> Object(const char* key) const;
  std::vector<Json> List(const char* key) const;  // its objects

 private:
  explicit Json(std::shared_ptr<const nlohmann::json> value) : value(std::move(value)) {}
  const nlohmann::json* Find(const char* key) const;  // returns nullptr for JSON's null too
  Json Share(const nlohmann::json& part) const;
  std::shared_ptr<const nlohmann::json> value;
};

}  // namespace game
