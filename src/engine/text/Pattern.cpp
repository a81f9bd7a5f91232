/*
 * Wraps PCRE2 for compiling, finding and replacing. Compile turns a pattern into shared compiled
 * code; Find and Replace both go through Search, which applies the limits and turns a failed
 * search into "not found" with a log line. The working memory belongs to the thread and is
 * overwritten by its next search, so Search hands out copied offsets.
 */
#include "engine/text/Pattern.h"

// Must stand before the include: it makes the plain pcre2 names mean the functions for 8-bit
// units.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include "engine/base/Log.h"
#include "engine/text/Utf8.h"

namespace engine {
namespace {

constexpr uint32_t kMostSteps = 200'000, kMostMemory = 16'384;  // of one search; kilobytes

// The freeing function is part of the type, so a pointer with this deleter needs no room for it.
template <auto Free>
struct Freer {
  void operator()(auto* what) const { Free(what); }
};
using MatchContext = std::unique_ptr<pcre2_match_context, Freer<pcre2_match_context_free>>;
using MatchData = std::unique_ptr<pcre2_match_data, Freer<pcre2_match_data_free>>;

std::string MessageOf(int error) {
  PCRE2_UCHAR message[200] = {};
  pcre2_get_error_message(error, message, sizeof message);
  return reinterpret_cast<const char*>(message);
}

PCRE2_SPTR Units(std::string_view text) {
  // An empty view may hold a null pointer; PCRE2 then gets the address of an empty string with
  // length 0.
  return reinterpret_cast<PCRE2_SPTR>(text.data() ? text.data() : "");
}

}  // namespace

std::optional<Pattern> Pattern::Compile(std::string_view pattern, Case letters) {
  // With these options classes such as \w follow Unicode, a text with broken UTF-8 is still
  // searched, and \C, which could split a character, is refused.
  const uint32_t options = PCRE2_UTF | PCRE2_UCP | PCRE2_MATCH_INVALID_UTF |
                           PCRE2_NEVER_BACKSLASH_C | (letters == AnyCase ? PCRE2_CASELESS : 0);
  int error = 0;
  size_t at = 0;
  pcre2_code* code = pcre2_compile(Units(pattern), pattern.size(), options, &error, &at, nullptr);
  if (!code) {
    Log::Warn("the pattern \"" + std::string(pattern) + "\" is left out: " + MessageOf(error) +
              " at " + std::to_string(at));
    return {};
  }
  Pattern made;
  // Copies of a Pattern share this code, and the last one frees it. The deleter casts back because
  // the header knows only void.
  made.code = std::shared_ptr<void>(
      code, [](void* old) { pcre2_code_free(static_cast<pcre2_code*>(old)); });
  return made;
}

std::optional<Pattern::Place> Pattern::Search(std::string_view text, size_t from,
                                              bool mayBeEmpty) const {
  // One working memory serves all patterns, thousands of which may exist.
  thread_local const MatchData data(pcre2_match_data_create(1, nullptr));
  thread_local const MatchContext limits = [] {
    MatchContext made(pcre2_match_context_create(nullptr));
    pcre2_set_match_limit(made.get(), kMostSteps);
    pcre2_set_heap_limit(made.get(), kMostMemory);
    return made;
  }();
  const uint32_t options = mayBeEmpty ? 0 : PCRE2_NOTEMPTY_ATSTART;
  const int found = pcre2_match(static_cast<pcre2_code*>(code.get()), Units(text), text.size(),
                                from, options, data.get(), limits.get());
  if (found == PCRE2_ERROR_NOMATCH) return {};
  // 0 is a match as well: the match data has room for the whole match alone, and PCRE2 returns 0
  // if a pattern has groups beyond that.
  if (found < 0) {
    Log::Warn("a search was given up: " + MessageOf(found));
    return {};
  }
  const size_t* ends = pcre2_get_ovector_pointer(data.get());
  return Place{std::min(ends[0], ends[1]), ends[1]};  // "\K" can turn them round
}

std::optional<std::string> Pattern::Find(std::string_view text) const {
  const auto place = Search(text, 0, true);
  if (!place) return {};
  return std::string(text.substr(place->begin, place->end - place->begin));
}

std::string Pattern::Replace(std::string_view text, std::string_view with) const {
  std::string result;
  size_t done = 0;
  bool mayBeEmpty = true;
  // The whole text is passed each time, so "^" and lookbehinds see what stands before `done`.
  // Replacing "b*" in "abc" by "-" matches at 0, at 1 to 2 and at 3, giving "-a-c-".
  while (const auto place = Search(text, done, mayBeEmpty)) {
    // A match that begins before `done` would make the length below wrap around.
    if (place->begin < done) break;
    result += text.substr(done, place->begin - done);
    // Goes in literally; "$1" has no meaning here.
    result += with;
    mayBeEmpty = false;  // no second match at the end of this one
    done = place->end;
  }
  return result += text.substr(done);
}

}  // namespace engine
