/*
 * Writes a described skill out as XML text and has the game's own skill parser read it back. Small
 * helpers wrap values in elements, and Make nests them, parses the result and ties it to a new row
 * of the shared skill table. Texts go in unescaped, which is what lets `more` and `trigger` carry
 * ready-made elements.
 */
#include "battle/practice/PracticeSkill.h"

namespace game {
namespace {

template <class Value>
std::string Element(std::string_view name, const Value& content) {
  return Format("<{0}>{1}</{0}>", name, content);
}

std::string Elements(std::string_view name, const std::vector<std::string>& contents) {
  std::string all;
  for (const std::string& content : contents) all += Element(name, content);
  return all;
}

// Splits at the first comma: "14,0,500" gives the id 14 and the arguments "0,500". Without a comma
// the position is clamped to the length, so the whole text is the id and the arguments are empty.
// An empty text gives the id 0.
std::string ExecuteElements(const std::string& execute) {
  const size_t comma = std::min(execute.find(','), execute.size());
  return Element("executeId", execute.empty() ? "0" : execute.substr(0, comma)) +
         Element("executeArgs", execute.substr(std::min(comma + 1, execute.size())));
}

std::string BuffElement(const PracticeBuff& buff) {
  return Element(
      "buff",
      buff.more + Element("id", buff.id) + Element("duration", buff.duration) +
          Element("affectType", buff.debuff ? BuffAffectType::Debuff : BuffAffectType::Gain) +
          Element("clearEnabled", buff.clearEnabled) + Element("stack", buff.stackLimit > 0) +
          Element("stackLimit", buff.stackLimit) +
          Element("resetSameOnStack", buff.resetSameOnStack) + ExecuteElements(buff.execute) +
          Elements("personSelector", SplitText(buff.person)) + Elements("affect", buff.affects));
}

}  // namespace

SkillRow PracticeSkill::Make() const {
  constexpr int kSpiritNeeded = 100;
  const std::string size =
      more + ExecuteElements(execute) + Elements("personSelector", SplitText(person)) +
      Elements("pointSelector", SplitText(point)) + Elements("affect", affects);
  std::string content = Element("id", id) + Element("trigger", trigger);
  for (const char* name : {"exe1", "exe2", "exe3"}) content += Element(name, size);
  for (const PracticeBuff& buff : buffs) content += BuffElement(buff);
  const std::optional<Xml> asset = Xml::Parse(Element("skill", content));
  const std::shared_ptr<SkillDetailInfo> skill =
      asset ? SkillDetailInfo::Parse(*asset, 1) : nullptr;
  // Leaving before the row is added keeps malformed skills out of the table.
  if (!skill) return nullptr;

  // Its row of the skill table lives as long as the rows of real skills do.
  SkillInfo& row = Service<std::deque<SkillInfo>>().emplace_back();
  row.id = id;
  row.use_type = useType;
  row.need_blue = kSpiritNeeded;
  // The skill gets the row's address. A deque that grows at its end leaves its elements in place,
  // so addresses given to earlier skills stay valid.
  skill->SetSkillInfo(&row);
  return skill;
}

}  // namespace game
