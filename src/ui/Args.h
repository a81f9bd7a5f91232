#pragma once
#include <any>
#include <memory>
#include <source_location>
#include <string>
#include <type_traits>
#include <vector>

namespace game {

/// What a screen was opened with: numbers, texts, flags, callbacks and shared objects. It also lies
/// in the back history, so that a scene comes back as it was left.
class Args {
 public:
  using Place = std::source_location;

  Args() = default;
  template <class... Values>
    requires(!(sizeof...(Values) == 1 &&
               (std::is_same_v<std::remove_cvref_t<Values>, Args> && ...)))
  explicit Args(Values&&... values) {
    (all.push_back(Keep(std::forward<Values>(values))), ...);
  }

  template <class V>
  void Add(V&& value) {
    all.push_back(Keep(std::forward<V>(value)));
  }

  int Count() const { return int(all.size()); }
  bool Has(int index) const {
    return index >= 0 && index < Count() && all[size_t(index)].has_value();
  }

  /// 12 and "12" read 12; nothing reads the fallback.
  int Int(int index, int fallback = 0) const;
  float Float(int index, float fallback = 0) const;
  bool Bool(int index, bool fallback = false) const;
  /// Only a text reads as one.
  std::string Text(int index, const std::string& fallback = "") const;

  /// A shared object; none when absent or of another type.
  template <class T>
  std::shared_ptr<T> Get(int index) const {
    if (!Has(index)) return nullptr;
    const std::any& value = all[size_t(index)];
    if (const auto* kept = std::any_cast<std::shared_ptr<T>>(&value)) return *kept;
    if constexpr (std::is_const_v<T>) {
      if (const auto* kept = std::any_cast<std::shared_ptr<std::remove_const_t<T>>>(&value))
        return *kept;
    }
    return nullptr;
  }

  /// Any other value (a callback, a list); the type's empty value when absent. Reading it as what
  /// it is not is an error of the program: the log tells where.
  template <class T>
  T Value(int index, Place place = Place::current()) const {
    if (!Has(index)) return T{};
    if (const auto* kept = std::any_cast<T>(&all[size_t(index)])) return *kept;
    TellWrongType(index, place);
    return T{};
  }

 private:
  static void TellWrongType(int index, Place place);

  template <class V>
  static std::any Keep(V&& value) {
    using Plain = std::remove_cvref_t<V>;
    if constexpr (std::is_same_v<Plain, bool>) {
      return value;
    } else if constexpr (std::is_enum_v<Plain>) {
      return static_cast<long long>(value);
    } else if constexpr (std::is_integral_v<Plain>) {
      return static_cast<long long>(value);
    } else if constexpr (std::is_floating_point_v<Plain>) {
      return static_cast<double>(value);
    } else if constexpr (std::is_same_v<Plain, std::nullptr_t>) {
      return {};
    } else if constexpr (std::is_convertible_v<V, std::string>) {
      return std::string(std::forward<V>(value));
    } else {
      return std::any(std::forward<V>(value));
    }
  }

  std::vector<std::any> all;
};

}  // namespace game
