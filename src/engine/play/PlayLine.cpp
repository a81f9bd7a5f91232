#include "engine/play/PlayLine.h"

#include <charconv>

namespace engine {
namespace {

constexpr std::string_view kBlanks = " \t\r";

std::string_view Trim(std::string_view text) {
  const size_t first = text.find_first_not_of(kBlanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

/// Returns where the quoted text at the start ends, behind its closing quote.
size_t EndOfQuoted(std::string_view text) {
  for (size_t i = 1; i < text.size(); ++i) {
    if (text[i] == '\\') {
      ++i;
    } else if (text[i] == '"') {
      return i + 1;
    }
  }
  throw PlayFailure("a quote is not closed");
}

std::string_view WithoutComment(std::string_view text) {
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '#') return text.substr(0, i);
    if (text[i] == '"') i += EndOfQuoted(text.substr(i)) - 1;
  }
  return text;
}

std::string Unquote(std::string_view quoted) {
  std::string text;
  for (size_t i = 1; i + 1 < quoted.size(); ++i) {
    const bool isEscaped = quoted[i] == '\\';
    if (isEscaped) ++i;
    text += isEscaped && quoted[i] == 'n' ? '\n' : quoted[i];
  }
  return text;
}

}  // namespace

PlayLine::PlayLine(std::string_view text) : left(Trim(WithoutComment(text))) {}

std::string PlayLine::Word() {
  if (left.empty()) throw PlayFailure("something is missing at the end");
  const bool quoted = left[0] == '"';
  const size_t end =
      quoted ? EndOfQuoted(left) : std::min(left.find_first_of(kBlanks), left.size());
  const std::string word = quoted ? Unquote(left.substr(0, end)) : left.substr(0, end);
  left = std::string(Trim(std::string_view(left).substr(end)));
  return word;
}

double PlayLine::Number() {
  const std::string word = Word();
  double number = 0;
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (error != std::errc() || end != word.data() + word.size()) {
    throw PlayFailure("\"" + word + "\" is no number");
  }
  return number;
}

std::string PlayLine::Rest() {
  if (!left.empty() && left[0] == '"' && EndOfQuoted(left) == left.size()) return Word();
  return std::exchange(left, {});
}

void PlayLine::End() const {
  if (!left.empty()) throw PlayFailure("\"" + left + "\" is too much");
}

}  // namespace engine
