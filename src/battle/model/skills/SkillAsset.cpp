// Reads the XML asset of a skill into its rows.
#include "app/log/Debugger.h"
#include "battle/model/skills/SkillDetailInfo.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

/// Ends the reading of an asset; no partial skill is returned.
struct MalformedSkill : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Text that `ReadColumn` refuses throws `MalformedSkill`, which unwinds through the readers below
// to `SkillDetailInfo::Parse`, so none of them has to hand back an error.
template <class Value>
Value SkillValue(std::string_view text) {
  Value value{};
  if (!ReadColumn(text, value)) throw MalformedSkill(Format("\"{0}\" is no number", text));
  return value;
}

/// One element of a skill's asset, read at a level.
class SkillElement {
 public:
  SkillElement(Xml element, int level) : element(std::move(element)), level(level) {}

  bool Has(const char* name) const { return element.Child(name).has_value(); }
  std::string Text(const char* name) const { return Has(name) ? Required(name) : ""; }
  // Only the exact text "1" is true, and a missing element is false. `Required<bool>` is for flags
  // whose absence must reject the skill.
  bool Flag(const char* name) const { return Text(name) == "1"; }

  template <class Value = std::string>
  Value Required(const char* name) const {
    return SkillValue<Value>(Child(name).element.Text());
  }
  // Formulas are worked out before the conversion: "{1,10,2}" at level 3 becomes "14", which then
  // reads as a number. `Required` skips this step and would meet the braces.
  template <class Value = std::string>
  Value Levelled(const char* name) const {
    return SkillValue<Value>(SkillDetailInfo::ApplyLevel(Required(name), level));
  }
  /// Returns 0 when the element is missing or empty.
  template <class Value>
  Value Optional(const char* name) const {
    // Only absence and emptiness are forgiven: other text that does not convert still throws.
    return Text(name).empty() ? Value{} : Required<Value>(name);
  }

  SkillElement Child(const char* name) const {
    const std::optional<Xml> child = element.Child(name);
    if (!child) throw MalformedSkill(Format("<{0}> is missing", name));
    return {*child, level};
  }
  std::vector<SkillElement> Children(const char* name) const {
    std::vector<SkillElement> all;
    for (const Xml& child : element.Children(name)) all.emplace_back(child, level);
    return all;
  }

  std::vector<EffectInfo> Effects(const char* name) const {
    std::vector<EffectInfo> effects;
    for (const Xml& child : element.Children(name)) {
      Columns row(child, false);
      effects.emplace_back().Parse(row);
      // `EffectInfo::Parse` reports by spoiling the row instead of throwing, so the fault must be
      // picked up here. The throw also discards the half-read effect appended above.
      if (!row.Fault().empty()) throw MalformedSkill(row.Fault());
    }
    return effects;
  }

  std::vector<AffectInfo> Affects() const {
    std::vector<AffectInfo> affects;
    for (const Xml& child : element.Children("affect")) {
      auto [id, args] = Unpack(child, level);
      affects.push_back({id, std::move(args)});
    }
    return affects;
  }

  // With `levelled` false the level passed on is 0, at which `ApplyLevel` returns the text
  // untouched. "3,0.5,2" gives type 3 with the arguments 0.5 and 2; an argument that does not
  // convert rejects the skill.
  template <class Rule>
  std::vector<Rule> Rules(const char* name, bool levelled = true) const {
    std::vector<Rule> rules;
    for (const Xml& child : element.Children(name)) {
      const auto [type, args] = Unpack(child, levelled ? level : 0);
      Rule& rule = rules.emplace_back();
      rule.type = type;
      for (const std::string& arg : args) rule.args.push_back(SkillValue<float>(arg));
    }
    return rules;
  }

 private:
  /// A whole number and the fields behind it.
  static std::pair<int, std::vector<std::string>> Unpack(const Xml& packed, int level) {
    // The level goes in before the split because a formula has commas of its own: "2,{1,10,5},3"
    // at level 3 first becomes "2,20,3", then 2 with "20" and "3".
    auto fields = SplitText(SkillDetailInfo::ApplyLevel(packed.Text(), level), ',');
    const int first = SkillValue<int>(fields.empty() ? "" : fields.front());
    fields.erase(fields.begin());
    return {first, std::move(fields)};
  }

  Xml element;
  int level;
};

// The trigger type decides which further elements must be there: `CD` needs its interval, `Evt`
// its target, id, probability and wait. For other types these are ignored and the fields keep
// their defaults.
SkillTriggerInfo ReadSkillTrigger(const SkillElement& from) {
  SkillTriggerInfo row;
  row.triggerConditions = from.Rules<SkillTriggerInfo::TriggerCondition>("triggerCondition", false);
  row.triggerType = from.Required<SkillTriggerType>("triggerType");
  row.triggerAppointSkill = from.Optional<int>("triggerAppointSkill");
  row.triggerOnForbid = from.Flag("triggerOnForbid");
  row.triggerOnDead = from.Flag("triggerOnDead");
  row.triggerInRunning = from.Flag("triggerInRunning");
  if (row.triggerType == SkillTriggerType::CD) {
    row.triggerCDInterval = from.Levelled<float>("triggerCDInterval");
  }
  if (row.triggerType != SkillTriggerType::Evt) return row;
  row.triggerEvtTarget = from.Required<SkillTriggerEvtTarget>("triggerEvtTarget");
  row.triggerEvtId = from.Required<int>("triggerEvtId");
  if (from.Has("triggerEvtArgs")) {
    row.triggerEvtArgs = SplitText(from.Levelled("triggerEvtArgs"), ',');
  }
  row.triggerEvtProbability = from.Levelled<float>("triggerEvtProbability");
  row.triggerEvtCD = from.Levelled<float>("triggerEvtCD");
  // Tests the wait as worked out at this level, so it must be read first. Without a wait the flag
  // is not demanded.
  if (row.hasTriggerEvtCD()) {
    row.triggerEvtCDFullOnStart = from.Required<bool>("triggerEvtCDFullOnStart");
  }
  return row;
}

SkillExeInfo ReadSkillExe(const SkillElement& from) {
  SkillExeInfo row;
  row.faceX = from.Flag("faceX");
  row.actionRiseName = from.Text("actionRiseName");
  row.riseEffects = from.Effects("riseEffect");
  row.riseUIEffects = from.Effects("riseUIEffect");
  row.bgUIEffects = from.Effects("bgUIEffect");
  if (const TextParts scene(from.Text("scene"), ','); scene.Count() > 0) {
    row.scene = SkillValue<int>(scene.Text(0));
    row.sceneLength = SkillValue<float>(scene.Text(1));
  }
  row.riseTime = from.Optional<float>("riseTime");
  row.hightLightTime = from.Optional<float>("hightLightTime");
  row.breakOnDie = from.Flag("breakOnDie");
  row.sndStart = SplitText(from.Text("sndStart"), '|');
  row.sndExe = from.Text("sndExe");
  // A name alone leaves `sndAffectTimes` at 0, which sets no limit; "hit,3" sets it to 3.
  const TextParts sound(from.Text("sndAffect"), ',');
  row.sndAffect = sound.Text(0);
  if (sound.Count() > 1) row.sndAffectTimes = SkillValue<int>(sound.Text(1));
  row.personSelectors = from.Rules<PersonSelectorInfo>("personSelector");
  row.pointSelectors = from.Rules<PointSelectorInfo>("pointSelector");
  row.executeId = from.Required<int>("executeId");
  // The element must exist even for an executer without arguments, since `Levelled` throws when it
  // is missing.
  row.executeArgs = SplitText(from.Levelled("executeArgs"), ',');
  row.affects = from.Affects();
  row.skillCreateEffects = from.Effects("skillCreateEffect");
  if (!from.Has("combo")) return row;
  // `Children` returns its vector by value, so the loop keeps it alive after the temporary from
  // `Child` is gone.
  for (const SkillElement& partner : from.Child("combo").Children("comboGeneral")) {
    row.comboGenerals.push_back({partner.Required<int>("comboGid"),
                                 partner.Text("comboActionRiseName"),
                                 partner.Effects("comboRiseEffect")});
  }
  return row;
}

BuffInfo ReadSkillBuff(const SkillElement& from) {
  BuffInfo row;
  row.id = from.Required<int>("id");
  row.originalId = from.Optional<int>("originalId");
  row.duration = from.Levelled<float>("duration");
  // Guards `front()`, which needs at least one effect. Further effect elements are parsed but not
  // kept.
  if (from.Has("effect")) {
    row.effectInfo = from.Effects("effect").front();
    row.effectSingle = from.Flag("effectSingle");
  }
  row.affectType = from.Required<BuffAffectType>("affectType");
  row.clearEnabled = from.Required<bool>("clearEnabled");
  row.stack = from.Required<bool>("stack");
  if (row.stack) {
    row.stackLimit = from.Required<int>("stackLimit");
    row.resetSameOnStack = from.Required<bool>("resetSameOnStack");
  }
  row.executeId = from.Required<int>("executeId");
  row.executeArgs = SplitText(from.Levelled("executeArgs"), ',');
  // Keeps at least one argument in the list, so reading the first is valid even for a buff that
  // gives none.
  if (row.executeArgs.empty()) row.executeArgs.emplace_back();
  row.personSelectors = from.Rules<PersonSelectorInfo>("personSelector");
  row.affects = from.Affects();
  row.snd = from.Text("snd");
  row.affectSnd = from.Text("affectSnd");
  row.affectEffects = from.Effects("affectEffect");
  return row;
}

}  // namespace

std::shared_ptr<SkillDetailInfo> SkillDetailInfo::Parse(const Xml& asset, int skillLv) {
  const SkillElement from(asset, skillLv);
  auto skill = std::make_shared<SkillDetailInfo>();
  skill->skillLv = skillLv;
  try {
    skill->id = from.Required<int>("id");
    skill->triggerInfo = ReadSkillTrigger(from.Child("trigger"));
    for (size_t slot = 0; const char* name : {"exe1", "exe2", "exe3"}) {
      if (from.Has(name)) skill->exeInfos[slot] = ReadSkillExe(from.Child(name));
      // Counts missing names too, so exe3 without exe2 still lands at index 2, where `ExeInfo(3)`
      // looks.
      ++slot;
    }
    for (const SkillElement& buff : from.Children("buff")) {
      skill->buffInfos.push_back(std::make_shared<BuffInfo>(ReadSkillBuff(buff)));
    }
  } catch (const MalformedSkill& fault) {
    // The id is taken from the asset as text, since the fault may be that it is missing or does
    // not convert.
    Log::Error(Format("the skill {0} cannot be used: {1}", from.Text("id"), fault.what()));
    return nullptr;
  }
  return skill;
}

// Walks from brace to brace, taking literal text and formulas in turn: "5,{1,10,2}" at level 3
// gives "5,", then "14", then an empty tail, so "5,14". Braces must come in pairs, because a stray
// one turns the text behind it into a formula.
std::string SkillDetailInfo::ApplyLevel(std::string_view content, int skillLv) {
  if (skillLv == 0) return std::string(content);
  std::string text;
  for (bool formula = false;; formula = !formula) {  // either brace only separates
    const size_t brace = content.find_first_of("{}");
    const std::string_view piece = content.substr(0, brace);
    text += formula ? ParseFormula(piece, skillLv) : std::string(piece);
    if (brace == std::string_view::npos) return text;
    content.remove_prefix(brace + 1);
  }
}

// A kind other than 1 is logged and its text returned without the braces, whereas a bad number
// throws `MalformedSkill`. That type is local, so callers elsewhere can catch it only as
// `std::runtime_error`.
std::string SkillDetailInfo::ParseFormula(std::string_view content, int lv) {
  const TextParts fields(content, ',');
  if (fields.Text(0) != "1") {
    Debugger::LogError("配置公式错误");
    return std::string(content);
  }
  const float first = SkillValue<float>(fields.Text(1)), step = SkillValue<float>(fields.Text(2));
  // Level 1 gives the first number unchanged: "1,10,2" makes 10 at level 1 and 16 at level 4.
  return NumberText(first + step * (float(lv) - 1));
}

}  // namespace game
