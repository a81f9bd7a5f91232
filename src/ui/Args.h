#pragma once
#include <any>
#include <memory>
#include <optional>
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

  /// Returns whether the argument is a `T` or a shared one, for a screen that takes several kinds.
  template <class T>
  bool Holds(int index) const {
    if (!Has(index)) return false;
    return Shared<T>(index) || all[size_t(index)].type() == typeid(KeptAs<T>);
  }

  // An absent argument reads as the fallback. So does one of another type, but that is an error of
  // the program: the log tells where.

  /// 12 and "12" read 12.
  int Int(int index, int fallback = 0, Place place = Place::current()) const;
  float Float(int index, float fallback = 0, Place place = Place::current()) const;
  bool Bool(int index, bool fallback = false, Place place = Place::current()) const;
  /// Returns the fallback for anything but a text.
  std::string Text(int index, const std::string& fallback = "",
                   Place place = Place::current()) const;

  /// Returns a shared object, or null.
  template <class T>
  std::shared_ptr<T> Get(int index, Place place = Place::current()) const {
    if (!Has(index)) return nullptr;
    const auto kept = Shared<T>(index);
    if (!kept) TellWrongType(index, place);
    return kept.value_or(nullptr);
  }

  /// Returns any other value (a callback, a list), or the type's empty value if there is none.
  template <class T>
  T Value(int index, Place place = Place::current()) const {
    if (!Has(index)) return T{};
    if (const auto* kept = std::any_cast<T>(&all[size_t(index)])) return *kept;
    TellWrongType(index, place);
    return T{};
  }

 private:
  static void TellWrongType(int index, Place place);

  template <class T>
  std::optional<std::shared_ptr<T>> Shared(int index) const {
    const std::any& value = all[size_t(index)];
    if (const auto* kept = std::any_cast<std::shared_ptr<T>>(&value)) return *kept;
    if (const auto* kept = std::any_cast<std::shared_ptr<std::remove_const_t<T>>>(&value)) {
      return *kept;
    }
    return {};
  }

  /// All whole numbers are kept as one type, and so are all fractions.
  template <class T>
  using KeptAs =
      std::conditional_t<(std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>,
                         long long, std::conditional_t<std::is_floating_point_v<T>, double, T>>;

  template <class V>
  static std::any Keep(V&& value) {
    using Plain = std::remove_cvref_t<V>;
    if constexpr (std::is_arithmetic_v<Plain> || std::is_enum_v<Plain>) {
      return static_cast<KeptAs<Plain>>(value);
    } else if constexpr (std::is_same_v<Plain, std::nullptr_t>) {
      return {};
    } else if constexpr (std::is_convertible_v<V, std::string> ||
                         std::is_same_v<Plain, std::string_view>) {
      return std::string(std::forward<V>(value));
    } else {
      return std::any(std::forward<V>(value));
    }
  }

  std::vector<std::any> all;
};

}  // namespace game
