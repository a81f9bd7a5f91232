/*
 * Translates a line-based notation for skills into the XML that the game's tables and skill assets
 * hold. The text is cut into blocks, each skill block is grouped with the buff blocks that follow
 * it, and a translator turns such a group into one asset and one table row. Numbers marked with
 * "~" grow with the skill's level, and "<a;b;c>" gives a value for each size. A bad line is logged
 * and mostly adds nothing, while a bad heading drops the whole skill.
 */
#include "world/make/SkillNotation.h"

#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "world/make/SkillWords.h"

namespace game::world {
namespace {

using namespace engine;

constexpr float kGrowthPerLevel = 0.01f;  // of a number marked with "~"
constexpr int kSizes = 3;

/// What a skill of a kind is without saying so.
struct SkillKind {
  std::string_view name;
  int useType, triggerType, spirit;
  // Decides whether numbers marked with "~" become formulas of the level or stay plain numbers.
  bool hasLevels;
  std::string_view start;  // the elements that each of its casts has
};

constexpr std::string_view kCloseUp =
    "<hightLightTime>0.7</hightLightTime><sndStart>Battle/Gong</sndStart>"
    "<riseEffect>Letter,1,1</riseEffect>";
// The last word of a skill's heading is looked up here by name. The kind gives the defaults that
// the lines `when` and `spirit` can replace.
constexpr SkillKind kSkillKinds[] = {
    {"great", 1, 1, 100, true, kCloseUp},
    {"talent", 2, 0, 0, true, ""},
    {"ball", 3, 1, 0, true, "<sndStart>Battle/Drum</sndStart>"},
    {"combo", 4, 5, 150, false, kCloseUp},
    {"goddess", 2, 6, 0, false, "<sndStart>Battle/Gong</sndStart>"}};

struct NotationLine {
  // Counted from 1 with blank lines and remarks included, so that a complaint names the line as an
  // editor shows it.
  int number = 0;
  std::string sizes;  // "23" where the line begins with "23:"; empty: every size
  std::string word, rest;
};

/// The lines from a `skill` or `buff` up to the next one.
using NotationBlock = std::vector<NotationLine>;

std::string Element(std::string_view name, std::string_view text) {
  return Format("<{0}>{1}</{0}>", name, text);
}

/// Takes the first word off a text.
std::string TakeWord(std::string& text) {
  // Without a space the whole text is the word and nothing remains. The text must not begin with a
  // space, or the word would be empty; callers pass trimmed text.
  const size_t end = std::min(text.find(' '), text.size());
  std::string word = text.substr(0, end);
  text = std::string(Trimmed(std::string_view(text).substr(end)));
  return word;
}

/// Leaves what belongs to the size of each "<a;b;c>".
std::string ForSize(std::string text, int size) {
  // For size 2, "<3;5;7>" becomes 5. Without a closing ">" the choice reaches to the end of the
  // text.
  for (size_t open; (open = text.find('<')) != text.npos;) {
    const size_t close = std::min(text.find('>', open), text.size());
    text.replace(open, close - open + 1,
                 TextParts(text.substr(open + 1, close - open - 1), ';').Text(size - 1));
  }
  return text;
}

/// Replaces each number that is marked with "~" by what `write` makes of it.
std::string WithGrowth(std::string text, const std::function<std::string(float)>& write) {
  // Each search begins again at the front, so `write` must return a text without "~", or the loop
  // would find its own result. In "~-0.5,3" the number ends at the comma, and `write` gets -0.5.
  for (size_t mark; (mark = text.find('~')) != text.npos;) {
    const size_t end = std::min(text.find_first_not_of("-.0123456789", mark + 1), text.size());
    text.replace(mark, end - mark, write(ToFloat(text.substr(mark + 1, end - mark - 1))));
  }
  return text;
}

// Translates one skill and its buffs. It refers to the blocks and the file name without copying
// them, so both must outlive it, and Translate has to run first because the other methods read the
// kind that it finds.
class SkillTranslator {
 public:
  SkillTranslator(std::string_view fileName, std::span<const NotationBlock> blocks)
      : fileName(fileName), own(blocks.front()), buffs(blocks.subspan(1)) {}

  std::optional<WrittenSkill> Translate() {
    const TextParts head(own.front().rest, ' ');
    // Must be set before anything is written: the row, the casts and all arguments depend on it.
    kind = std::ranges::find(kSkillKinds, head.Text(3), &SkillKind::name);
    if (own.front().word != "skill" || !head.IsInt(0) || kind == std::end(kSkillKinds)) {
      Complain(own.front(), "a skill begins with: skill NUMBER NAME LETTER KIND");
      return std::nullopt;
    }
    std::string asset = Element("id", head.Text(0)) + Element("trigger", Trigger());
    for (int size = 1; size <= (ComesInSizes() ? kSizes : 1); ++size) {
      asset += "\n" + Element(Format("exe{0}", size), Cast(size));
    }
    for (const NotationBlock& buff : buffs) {
      // A buff comes in sizes only if its number does, as in "buff <11;12;13> gain 5". Otherwise
      // one copy is written, with the values of size 1.
      const bool inSizes = buff.front().rest.starts_with('<');
      for (int size = 1; size <= (inSizes ? kSizes : 1); ++size) {
        asset += "\n" + Element("buff", Buff(buff, size));
      }
    }
    return WrittenSkill{head.Int(0), Row(head), Element("skill", asset) + "\n"};
  }

 private:
  std::string Row(const TextParts& head) const {
    return Element("row",
                   Element("id", head.Text(0)) + Element("name", head.Text(1)) +
                       Element("desc", Description()) + Element("pic", head.Text(2)) +
                       Element("need_general", Said("needs").value_or("")) +
                       Element("use_type", NumberText(kind->useType)) +
                       Element("need_blue", Said("spirit").value_or(NumberText(kind->spirit))) +
                       Element("remark", ""));
  }

  /// The text, with "$1" as the attack times the first growing number and "%1" as its percentage.
  std::string Description() const {
    std::string text = Said("text").value_or("");
    const auto numbers = GrowingNumbers();
    // For an empty text, size() - 1 wraps around to npos, which is also what the search returns,
    // so the loop ends at once. A sign at the very end has no digit after it and is left alone.
    for (size_t at = 0; (at = text.find_first_of("$%", at)) < text.size() - 1; ++at) {
      // One digit follows the sign, so "$1" is place 0. A character below "1" wraps to a huge
      // place and one above the count is too large as well, so an ordinary percent sign stays in
      // the text.
      const size_t place = size_t(text[at + 1] - '1');
      if (place >= numbers.size()) continue;
      const bool isPercent = text[at] == '%';
      std::string shown;
      for (const float number : numbers[place]) {
        const float full = std::abs(number) * (isPercent ? 100 : 1);
        // Level 1 must show the written number, so one step is taken off the base: 1.2 has a step
        // of 0.012 and a base of 1.188, and level 1 adds up to 1.2 again.
        const float step = kind->hasLevels ? full * kGrowthPerLevel : 0;
        shown += Format("{0}{{{1}({2}+等级*{3})}}", shown.empty() ? "" : "/",
                        isPercent ? "" : "攻击*", full - step, step);
      }
      // Without levels there is no formula to show, and both signs give a percentage of the first
      // value: 1.5 becomes "150%".
      if (!kind->hasLevels) shown = NumberText(std::abs(numbers[place].front()) * 100);
      if (isPercent || !kind->hasLevels) shown += "%";
      text.replace(at, 2, shown);
      // Moves to the last inserted character, and the loop then steps past it. Otherwise an
      // inserted "%" could be read as a new mark.
      at += shown.size() - 1;
    }
    return text;
  }

  /// The numbers marked with "~" from top to bottom, each with the values that its sizes have.
  std::vector<std::vector<float>> GrowingNumbers() const {
    std::vector<std::vector<float>> all;
    const auto collect = [&](const NotationLine& line) {
      // Every size starts again at this place, so the nth number of a line shares one entry across
      // the sizes. "~<1;1.5;2>" gives one entry with 1, 1.5 and 2, and a number equal in all sizes
      // is kept once.
      const size_t first = all.size();
      for (int size = 1; size <= kSizes && line.word != "text"; ++size) {
        size_t place = first;
        WithGrowth(ForSize(line.rest, size), [&](float number) {
          if (place == all.size()) all.emplace_back();
          std::vector<float>& values = all[place++];
          if (values.empty() || values.back() != number) values.push_back(number);
          return "";
        });
      }
    };
    std::ranges::for_each(own, collect);
    for (const NotationBlock& buff : buffs) std::ranges::for_each(buff, collect);
    return all;
  }

  bool ComesInSizes() const { return kind->name == "ball" || kind->name == "talent"; }

  // The trigger is written once for all sizes, so it reads the lines as they stand, without
  // choosing from "<a;b;c>".
  std::string Trigger() {
    std::string elements;
    for (const NotationLine& line : own) {
      if (line.word == "if") elements += Element("triggerCondition", Arguments(line.rest));
      if (line.word == "casts") elements += Element("triggerAppointSkill", line.rest);
      if (line.word == "even") elements += Permission(line);
    }
    const auto when = std::ranges::find(own, "when", &NotationLine::word);
    if (when == own.end()) return elements + Element("triggerType", NumberText(kind->triggerType));
    std::string rest = when->rest;
    const std::string moment = TakeWord(rest);
    if (moment == "entering") return elements + Element("triggerType", "4");
    if (moment == "every") {
      return elements + Element("triggerType", "3") + Element("triggerCDInterval", Arguments(rest));
    }
    if (moment != "event") Complain(*when, "when: entering, every or event");
    // Both calls take words off the same rest, so the order counts: first the event's number, then
    // the watched name, and what is left are the arguments.
    const std::string id = TakeWord(rest), watched = Named(*when, SkillWords::Watched, rest);
    // "cooldown 8 waiting" gives an interval of 8 and a 0 for full on start; without "waiting"
    // that is 1.
    const TextParts coolDown(Said("cooldown").value_or("0"), ' ');
    return elements + Element("triggerType", "2") + Element("triggerEvtId", id) +
           Element("triggerEvtTarget", watched) + Element("triggerEvtArgs", Arguments(rest)) +
           Element("triggerEvtProbability", Arguments(Said("chance").value_or("1"))) +
           Element("triggerEvtCD", Arguments(coolDown.Text(0))) +
           Element("triggerEvtCDFullOnStart", coolDown.Text(1) == "waiting" ? "0" : "1");
  }

  std::string Permission(const NotationLine& line) {
    if (line.rest == "forbidden") return Element("triggerOnForbid", "1");
    if (line.rest == "dead") return Element("triggerOnDead", "1");
    if (line.rest == "marching") return Element("triggerInRunning", "1");
    return Complain(line, "even: forbidden, dead or marching");
  }

  std::string Cast(int size) {
    // These lines belong to the skill as a whole and are read by Trigger and Row. A cast must pass
    // over them, or Common would complain about them as unknown.
    static const std::set<std::string> kOfTheSkill{"skill",    "text", "needs", "spirit", "when",
                                                   "cooldown", "if",   "casts", "even",   "chance"};
    std::string elements = Element("faceX", "1") + std::string(kind->start), partners;
    for (const NotationLine& line : LinesOfSize(own, size)) {
      std::string rest = line.rest;
      if (kOfTheSkill.contains(line.word)) continue;
      if (line.word == "rise") {
        const std::string clip = TakeWord(rest);
        elements += Element("actionRiseName", clip == "-" ? "" : clip) + Element("riseTime", rest);
      } else if (line.word == "partner") {
        const std::string general = TakeWord(rest);
        // Partners are collected apart because they all go into a single combo element at the end
        // of the cast.
        partners += Element("comboGeneral",
                            Element("comboGid", general) + Element("comboActionRiseName", rest));
      } else if (line.word == "point") {
        elements += Element("pointSelector", Selector(line, SkillWords::Points));
      } else if (line.word == "breakOnDie") {
        elements += Element("breakOnDie", "1");
      } else if (line.word == "glow") {
        elements += Element("riseEffect", Arguments(rest));
      } else if (line.word == "scene") {
        elements += Element("scene", rest);
      } else if (line.word == "cry") {
        elements += Element("sndExe", "Battle/" + rest);
      } else if (line.word == "sound") {
        elements += Element("sndAffect", "Battle/" + rest);
      } else if (line.word == "hit") {
        elements += Element("skillCreateEffect", HitEffect(rest));
      } else {
        elements += Common(line, SkillWords::SkillUnits);
      }
    }
    // A talent that only changes what other skills do, or fires another one, casts nothing.
    if (!Said("execute")) {
      elements +=
          Element("executeId", "17") + Element("executeArgs", "") + Element("personSelector", "1");
    }
    return elements + (partners.empty() ? "" : Element("combo", partners));
  }

  std::string Buff(const NotationBlock& block, int size) {
    std::string elements;
    // What these lines did not say is only known after the last one, so the defaults are written
    // below the loop.
    bool selects = false, stacks = false, stays = false;
    for (const NotationLine& line : LinesOfSize(block, size)) {
      const TextParts words(line.rest, ' ');
      selects |= line.word == "select";
      if (line.word == "buff") {
        if (words.Count() != 3)
          Complain(line, "a buff begins with: buff NUMBER gain|debuff SECONDS");
        // Any second word other than "gain" makes a debuff.
        elements += Element("id", words.Text(0)) +
                    Element("affectType", words.Text(1) == "gain" ? "1" : "2") +
                    Element("duration", Arguments(words.Text(2)));
      } else if (line.word == "shows" || line.word == "showsEach") {
        elements += Element("effect", Arguments(line.rest)) +
                    Element("effectSingle", line.word == "shows" ? "1" : "0");
      } else if (line.word == "stacks") {
        stacks = true;
        // "stacks 3 renewing" sets the limit to 3 and restarts the equal buffs with each new one.
        elements += Element("stackLimit", words.Text(0)) +
                    Element("resetSameOnStack", words.Text(1) == "renewing" ? "1" : "0");
      } else if (line.word == "stays") {
        stays = true;
      } else if (line.word == "like") {
        elements += Element("originalId", line.rest);
      } else if (line.word == "cry") {
        elements += Element("snd", "Battle/" + line.rest);
      } else if (line.word == "sound") {
        elements += Element("affectSnd", "Battle/" + line.rest);
      } else if (line.word == "hit") {
        elements += Element("affectEffect", HitEffect(line.rest));
      } else {
        elements += Common(line, SkillWords::BuffUnits);
      }
    }
    if (!selects) elements += Element("personSelector", "1");
    return elements + Element("stack", stacks ? "1" : "0") +
           Element("clearEnabled", stays ? "0" : "1");
  }

  /// The lines that casts and buffs both have.
  std::string Common(const NotationLine& line, SkillWords units) {
    if (line.word == "select") return Element("personSelector", Selector(line, units));
    std::string rest = line.rest;
    // The first word is split off for the short forms below. The order of the numbers differs
    // between them: "raise 5 ~0.1" becomes "4,0,~0.1,5,0", with the second word in front, and
    // Arguments then resolves the mark.
    const std::string first = TakeWord(rest);
    const auto affect = [&](const std::string& text) { return Element("affect", Arguments(text)); };
    if (line.word == "execute") {
      return Element("executeId", first) + Element("executeArgs", Arguments(rest));
    }
    if (line.word == "affect") return affect(rest.empty() ? first : first + "," + rest);
    if (line.word == "damage") return affect(Format("1,1,{0},{1},0,0,0", first, rest));
    if (line.word == "heal") return affect(Format("2,1,{0},0", first));
    if (line.word == "add") return affect("6," + first);
    if (line.word == "raise") return affect(Format("4,0,{1},{0},0", first, rest));
    return Complain(line, "there is no such line here");
  }

  std::string Selector(const NotationLine& line, SkillWords list) {
    std::string rest = line.rest;
    // The name becomes a number, and the remaining words follow it after a comma, if there are
    // any.
    const std::string type = Named(line, list, rest);
    return rest.empty() ? type : type + "," + Arguments(rest);
  }

  /// Takes a name off the text and returns its number.
  std::string Named(const NotationLine& line, SkillWords list, std::string& text) {
    const std::string word = TakeWord(text);
    const auto number = NumberOf(list, word);
    // An unknown name is logged and leaves an empty text in place of the number.
    return number ? NumberText(*number) : Complain(line, "unknown name " + word);
  }

  std::string HitEffect(const std::string& text) const {
    // An effect given by name alone gets ",Body,1" added; one with a comma is taken as complete.
    return Arguments(text.find(',') == text.npos ? text + ",Body,1" : text);
  }

  std::string Arguments(const std::string& text) const {
    return WithGrowth(WithNumbers(text), [this](float number) {
      // The growing form has the written number and a hundredth of it as the step: 1.2 becomes
      // "{1,1.2,0.012}". Description uses the same factor, so the shown text and the effect must
      // change together.
      if (!kind->hasLevels) return NumberText(number);
      return Format("{{1,{0},{1}}}", number, number * kGrowthPerLevel);
    });
  }

  static NotationBlock LinesOfSize(const NotationBlock& block, int size) {
    NotationBlock lines;
    for (const NotationLine& line : block) {
      // A line that begins with "23:" is left out for size 1. The copies keep their line numbers
      // for complaints but need no sizes any more.
      if (!line.sizes.empty() && line.sizes.find(char('0' + size)) == line.sizes.npos) continue;
      lines.push_back({line.number, "", line.word, ForSize(line.rest, size)});
    }
    return lines;
  }

  std::optional<std::string> Said(std::string_view word) const {
    // Finds the first such line whatever its sizes. Nothing is returned if there is none, so each
    // caller can supply its own default.
    const auto line = std::ranges::find(own, word, &NotationLine::word);
    return line == own.end() ? std::nullopt : std::optional(line->rest);
  }

  /// Logs once for each line, and returns an empty text.
  std::string Complain(const NotationLine& line, const std::string& what) {
    // The same line is visited again for every size, and the set lets only its first complaint
    // through.
    if (complaints.insert(line.number).second) {
      Log::Error(Format("{0}, line {1} ({2}): {3}", fileName, line.number, line.word, what));
    }
    return "";
  }

  std::string_view fileName;
  const NotationBlock& own;
  std::span<const NotationBlock> buffs;
  // Null until Translate has found the kind.
  const SkillKind* kind = nullptr;
  std::set<int> complaints;
};

std::vector<NotationBlock> BlocksOf(std::string_view text) {
  std::vector<NotationBlock> blocks;
  int number = 0;
  for (const std::string& written : SplitText(text, '\n')) {
    NotationLine line{.number = ++number};
    // A "#" starts a remark that runs to the end of the line.
    line.rest = Trimmed(std::string_view(written).substr(0, written.find('#')));
    line.word = TakeWord(line.rest);
    // In "23: damage 1 ~2" the first word is a list of sizes, so it moves to `sizes` and the next
    // word takes its place.
    if (line.word.ends_with(':')) line.sizes = std::exchange(line.word, TakeWord(line.rest));
    if (line.word.empty()) continue;
    // Lines before the first heading get a block too, so back() is valid. That block does not
    // begin with `skill`, so Translate logs it and returns nothing.
    if (line.word == "skill" || line.word == "buff" || blocks.empty()) blocks.emplace_back();
    blocks.back().push_back(std::move(line));
  }
  return blocks;
}

}  // namespace

std::vector<WrittenSkill> ReadSkills(std::string_view text, std::string_view fileName) {
  const std::vector<NotationBlock> blocks = BlocksOf(text);
  std::vector<WrittenSkill> skills;
  for (auto first = blocks.begin(); first != blocks.end();) {
    // The search starts behind the current block, so a group holds at least that one, and the
    // buffs up to the next skill go with it.
    const auto next = std::find_if(first + 1, blocks.end(), [](const NotationBlock& block) {
      return block.front().word == "skill";
    });
    if (auto skill = SkillTranslator(fileName, {first, next}).Translate()) {
      skills.push_back(std::move(*skill));
    }
    first = next;
  }
  return skills;
}

std::vector<WrittenSkill> ReadSkillFolder(const std::string& folder) {
  std::vector<WrittenSkill> all;
  for (const std::string& file : Files::List(folder, ".txt")) {
    const std::string path = std::filesystem::path(folder) / file;
    // A file without readable content counts as empty and adds no skills.
    std::ranges::move(ReadSkills(Files::Read(path).value_or(""), file), std::back_inserter(all));
  }
  return all;
}

}  // namespace game::world
