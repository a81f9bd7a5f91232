// What has to hold for every skill of world/skills/.
#include "app/assets/TableFiles.h"
#include "battle/control/TeamController.h"
#include "battle/effects/SkillTriggerEvt.h"
#include "battle/practice/SkillTrial.h"
#include "battle/skills/SkillExecuter.h"
#include "cards/model/GeneralInfo.h"
#include "engine/draw/pictures/Atlas.h"
#include "support/FightTest.h"
#include "world/make/SkillNotation.h"

namespace game {
namespace {

using testing::IsEmpty;

// The names are sorted because a directory is listed in no fixed order, and the tests would
// otherwise change places between machines. Only the stem is kept; those who read the files add
// the folder and .txt again.
std::vector<std::string> SkillFiles() {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(InSources("world/skills"))) {
    names.push_back(file.path().stem());
  }
  std::ranges::sort(names);
  return names;
}

// Sizes without data are left out, so the result can be shorter than exeInfos. The pointers lead
// into the skill, which has to outlive them.
std::vector<const SkillExeInfo*> SizesOf(const SkillDetailInfo& skill) {
  std::vector<const SkillExeInfo*> sizes;
  for (const auto& size : skill.exeInfos) {
    if (size) sizes.push_back(&*size);
  }
  return sizes;
}

/// The parameter is the name of one file.
class Roster : public BattleTest, public testing::WithParamInterface<std::string> {
 protected:
  // The file serves only for its ids; the skills themselves come from SkillDetailInfoList. An id
  // unknown there is passed over here, while the test of the classes asserts that every SkillInfo
  // has its details.
  Roster() {
    const std::string text = *Files::Read(InSources("world/skills/" + GetParam() + ".txt"));
    for (const world::WrittenSkill& written : world::ReadSkills(text, GetParam())) {
      const SkillRow skill = SkillDetailInfoList::GetSkillDetailInfo(written.id, 1);
      if (skill) skills.push_back(skill);
    }
  }

  /// An effect is made once, so that its pictures are asked for too.
  void ExpectEffect(const std::string& path) {
    // insert tells whether the path is new, so one shared by several skills of the file is made
    // once. A failure does not stop anything here; the test looks at the warnings and errors after
    // each skill.
    if (path.empty() || !effects.insert(path).second) return;
    const Ref<Object> effect = ResourceMgr::CreateGameObject(path);
    if (effect) effect->Destroy();
  }
  void ExpectEffects(std::span<const EffectInfo> list) {
    for (const EffectInfo& effect : list) ExpectEffect(EffectInfo::GetEffectName(effect.path));
  }
  static void ExpectSound(const std::string& name) {
    if (!name.empty()) ResourceMgr::Load("Sound/" + name, false);
  }
  void ExpectEffectsAmong(const std::vector<std::string>& args) {
    for (const std::string& path : SkillExecuter::ParseAsset({.executeArgs = args})) {
      ExpectEffect(path);
    }
  }
  static void ExpectAffects(const SkillDetailInfo& skill, const std::vector<AffectInfo>& affects) {
    constexpr int kAddBuff = 6;
    for (const AffectInfo& affect : affects) {
      EXPECT_TRUE(AffectExecuter::All().Ids().contains(affect.executeId)) << affect.ToString();
      // The first argument of such an affect is the number of a buff, which is looked up through
      // the skill itself. With no argument at all, at throws.
      if (affect.executeId == kAddBuff) skill.GetBuffInfo(ToInt(affect.executeArgs.at(0)));
    }
  }

  /// All that a skill can change, as a text.
  static std::string StateOf(SkillTrial& trial) {
    // Two such texts are only compared for being equal. Of the place just x counts, and of buffs
    // and balls just their number, so one buff swapped for another goes unnoticed.
    std::string state;
    for (const Person* unit : trial.fight.battle().GetPersonsAll(false, false)) {
      const PersonModel& model = unit->personModel;
      state += Format("{0} {1} {2} {3} {4} {5}|", model.hp(), model.mp(), model.attackDamage(),
                      unit->x(), unit->personBuff.buffExecuters.size(),
                      trial.fight.battle().GetTeamController(unit->team())->skillBalls().size());
    }
    return state;
  }

  // This is the last step of a trial. Lasting gains have to be allowed before the books are
  // closed, and the exchange empties the warnings so that none is blamed on the next trial.
  void Close(SkillTrial& trial) {
    trial.fight.AllowLastingGains();
    EXPECT_THAT(trial.fight.CloseBooks(), IsEmpty());
    EXPECT_THAT(std::exchange(warnings, {}), IsEmpty());  // of missing clips
    EXPECT_THAT(TakeErrors(), IsEmpty());
  }

  std::vector<SkillRow> skills;
  std::set<std::string> effects;
};

TEST_P(Roster, AllThatItsSkillsNameExists) {
  const Ref<Atlas> letters = ResourceMgr::GetUIAtlas(ResourceType::IconSkill);
  for (const SkillRow& skill : skills) {
    SCOPED_TRACE(Format("skill {0}", skill->id));
    const SkillInfo& row = *skill->skillInfo();
    EXPECT_TRUE(letters->Has(row.pic)) << "no letter " << row.pic;
    // A description must have text and no unfilled place left in it, such as $1 or %2.
    EXPECT_THAT(row.desc, testing::Not(testing::AnyOf("", testing::ContainsRegex("[$%][1-9]"))));
    if (skill->triggerInfo.triggerType == SkillTriggerType::Evt) {
      EXPECT_TRUE(SkillTriggerEvt::All().Ids().contains(skill->triggerInfo.triggerEvtId));
    }
    for (const SkillExeInfo* size : SizesOf(*skill)) {
      EXPECT_TRUE(SkillExecuter::All().Ids().contains(size->executeId)) << size->executeId;
      ExpectEffects(size->riseEffects);
      ExpectEffects(size->skillCreateEffects);
      ExpectEffectsAmong(size->executeArgs);
      for (const std::string& sound : {size->sndExe, size->sndAffect}) ExpectSound(sound);
      ExpectAffects(*skill, size->affects);
    }
    for (const BuffRow& buff : skill->buffInfos) {
      EXPECT_TRUE(BuffExecuter::All().Ids().contains(buff->executeId)) << "buff " << buff->id;
      if (buff->effectInfo) ExpectEffects({&*buff->effectInfo, 1});
      ExpectEffects(buff->affectEffects);
      ExpectEffectsAmong(buff->executeArgs);
      for (const std::string& sound : {buff->snd, buff->affectSnd}) ExpectSound(sound);
      ExpectAffects(*skill, buff->affects);
    }
    // Emptied after each skill, so that a missing file is reported under the skill that asked for
    // it first.
    EXPECT_THAT(std::exchange(warnings, {}), IsEmpty());  // of missing files
    EXPECT_THAT(TakeErrors(), IsEmpty());
  }
}

TEST_P(Roster, EachSkillIsCastFromBothSidesAtEachSize) {
  for (const SkillRow& skill : skills) {
    for (const Team side : {Team::Attack, Team::Defend}) {
      for (int multiple = 1; skill->ExeInfo(multiple); ++multiple) {
        SCOPED_TRACE(Format("skill {0}, side {1}, {2} balls", skill->id, side, multiple));
        bool wasCast = false;
        SkillTrial trial(skill->id, side);
        // The listener must be there before the cast. It compares the number of balls too, so a
        // use of the same skill at another size does not count.
        trial.fight.On(trial.fight.battle().BattleEvent.PersonUseSkill,
                       [&](Person&, const SkillDetailInfo& used, int balls) {
                         wasCast |= used.id == skill->id && balls == multiple;
                       });
        const std::string before = StateOf(trial);
        trial.Cast(multiple);
        bool changed = false;
        // Eight looks, 0.5 s apart, cover 4 s and can catch a change that passes again. The blows
        // follow the last look, so what they set off counts only through wasCast and the executers
        // still running.
        for (int look = 0; look < 8; ++look) {
          trial.fight.Advance(0.5f);
          changed |= StateOf(trial) != before;
          // Some skills wait for blows.
          if (look == 7) trial.fight.Strike(*trial.foes.back(), trial.caster());
          if (look == 7) trial.fight.Strike(trial.caster(), *trial.foes.front());
        }
        EXPECT_TRUE(wasCast) << "it has not been cast";
        changed |= !trial.caster().personSkill.skillExecuters.empty();
        EXPECT_TRUE(changed || skill->isPassive()) << "it has changed nothing";
        EXPECT_THAT(TakeErrors(), IsEmpty());
        Close(trial);
      }
    }
  }
}

TEST_P(Roster, EachSkillGetsThroughTrouble) {
  // Each skill has 5 troubles × 3 moments = 15 cases and runs those where the turn, counted from
  // 1, plus its id is a multiple of 7: id 8 runs turns 6 and 13. That makes two or three a skill,
  // and neighbouring ids take different ones.
  constexpr int kEveryHowMany = 7;  // all cases take ten minutes
  using Trouble = void (*)(SkillTrial&);
  const std::pair<const char*, Trouble> troubles[] = {
      {"the caster dies", [](SkillTrial& trial) { trial.caster().ToDie(); }},
      {"all but the caster and one foe die",
       [](SkillTrial& trial) {
         for (Person* unit : trial.fight.battle().GetPersonsAll(true, false)) {
           if (unit != &trial.caster() && unit != trial.foes.back()) unit->ToDie();
         }
       }},
      {"the caster is stunned",
       [](SkillTrial& trial) {
         trial.fight.Affect(*trial.foes.back(), trial.caster(), "8,3");
         trial.fight.Buff(*trial.foes.back(), trial.caster(), {.execute = "6", .duration = 0.5f});
       }},
      {"a foe has his close-up",
       [](SkillTrial& trial) {
         const char* closeUp = "<hightLightTime>0.5</hightLightTime><riseTime>0.5</riseTime>";
         trial.fight.Cast(*trial.foes.back(), {.execute = "17", .person = "1", .more = closeUp});
       }},
      {"the fight ends", [](SkillTrial& trial) { trial.fight.field().EndFight(); }}};
  for (const SkillRow& skill : skills) {
    const int sizes = int(SizesOf(*skill).size());
    const float rise = skill->ExeInfo(1)->riseTime;
    int turn = 0;
    for (const auto& [name, trouble] : troubles) {
      for (const float moment : {rise / 2, rise + 0.15f, rise + 0.8f}) {
        // Adding turn / 3 shifts the sizes from one trouble to the next: with 3 sizes the first
        // trouble gets 3, 2, 1 and the second 2, 1, 3. The skill needs at least one size, as the
        // remainder is taken by their number.
        const int multiple = sizes - (turn + turn / 3) % sizes;
        // ++turn stands first so that skipped cases are counted too, and so that it also moves on
        // when THOROUGH is set and all cases run.
        if ((++turn + skill->id) % kEveryHowMany != 0 && !std::getenv("THOROUGH")) continue;
        SCOPED_TRACE(Format("skill {0} ×{1}: after {2} s {3}", skill->id, multiple, moment, name));
        SkillTrial trial(skill->id);
        trial.Cast(multiple);
        trial.fight.Advance(moment);
        trouble(trial);
        // Long enough for the stun of 0.5 s to end. Nothing is asked of the outcome; Close only
        // wants the books in order and no warnings or errors.
        trial.fight.Advance(1.5f);
        Close(trial);
      }
    }
  }
}

// gtest takes only letters, digits and underscores in these names, so a-b becomes a_b. Two files
// that differ only in this would clash.
INSTANTIATE_TEST_SUITE_P(Of, Roster, testing::ValuesIn(SkillFiles()), [](const auto& file) {
  std::string name = file.param;
  std::ranges::replace(name, '-', '_');
  return name;
});

using WholeRoster = BattleTest;

/// Returns every number in the tables' columns about skills and in the lines of all skills.
std::set<int64_t> NumbersOfNamedSkills() {
  std::string text;
  const TableFiles tables = TableFiles::WithMade(InSources("world/tables"));
  for (const std::string& table : tables.TablesOf("DB")) {
    const std::string rows = tables.Read("DB/" + table)->text;
    for (const std::string_view column : {"skill", "exclusively"}) {
      // Each find of the column's name takes what stands between the next > and the next <. A
      // closing tag is found as well and yields only what lies between it and the following tag.
      for (size_t at = rows.find(column); at != rows.npos; at = rows.find(column, at + 1)) {
        const size_t cell = rows.find('>', at);
        text += rows.substr(cell, rows.find('<', cell) - cell) + " ";
      }
    }
  }
  for (const std::string& file : SkillFiles()) {
    for (const std::string& line :
         SplitText(*Files::Read(InSources("world/skills/" + file + ".txt")), '\n')) {
      // The heading is skipped, or each skill would count as named by itself. Remarks after # are
      // cut off.
      if (!line.starts_with("skill ")) text += line.substr(0, line.find('#')) + " ";
    }
  }
  // Everything but digits becomes a space, so "8,3" gives 8 and 3. The stream iterator stops at
  // the first figure too large for int64_t.
  std::ranges::replace_if(
      text, [](char letter) { return letter < '0' || letter > '9'; }, ' ');
  std::istringstream numbers(text);
  return {std::istream_iterator<int64_t>(numbers), {}};
}

TEST_F(WholeRoster, EachSkillIsNamedByATableOrByAnotherSkill) {
  const std::set<int64_t> named = NumbersOfNamedSkills();
  for (const SkillInfo* skill : All<SkillInfo>()) {
    EXPECT_TRUE(named.contains(skill->id))
        << "nobody has " << skill->id << " " << skill->name
        << ": add it to its general's column \"skill\" in general_list.xml";
  }
}

TEST_F(WholeRoster, EveryClassIsUsedByASkillThatSomebodyOwns) {
  std::set<int> owned;
  for (const GeneralInfo* general : GeneralInfoList::GetAllList()) {
    for (const SkillCondition& condition : general->skillConditions)
      owned.insert(condition.skillId);
  }
  // The sets start with all known ids, and each id that a counted skill uses is erased. What is
  // left at the end is used by none of them.
  std::set<int> executers = SkillExecuter::All().Ids(), affects = AffectExecuter::All().Ids();
  std::set<int> buffs = BuffExecuter::All().Ids(), triggers = SkillTriggerEvt::All().Ids();
  // Empty sets would let the checks at the end hold without having compared anything.
  EXPECT_FALSE(executers.empty() || affects.empty() || buffs.empty() || triggers.empty());
  for (const SkillInfo* row : All<SkillInfo>()) {
    const SkillRow skill = SkillDetailInfoList::GetSkillDetailInfo(row->id, 1);
    ASSERT_TRUE(skill);
    // In the condition below erase comes first because it also ticks the skill off: an id still in
    // owned at the end has no row. Combos and skills of type Goddess count without an owner.
    const SkillTriggerType type = skill->triggerInfo.triggerType;
    // Those of weapons and props do not count.
    if (!owned.erase(row->id) && !skill->isCombo() && type != SkillTriggerType::Goddess) continue;
    if (type == SkillTriggerType::Evt) triggers.erase(skill->triggerInfo.triggerEvtId);
    for (const SkillExeInfo* size : SizesOf(*skill)) {
      executers.erase(size->executeId);
      for (const AffectInfo& affect : size->affects) affects.erase(affect.executeId);
    }
    for (const BuffRow& buff : skill->buffInfos) {
      buffs.erase(buff->executeId);
      for (const AffectInfo& affect : buff->affects) affects.erase(affect.executeId);
    }
  }
  EXPECT_THAT(owned, IsEmpty()) << "owned, but not written";
  EXPECT_THAT(executers, IsEmpty());
  EXPECT_THAT(affects, IsEmpty());
  EXPECT_THAT(buffs, IsEmpty());
  EXPECT_THAT(triggers, IsEmpty());
}

}  // namespace
}  // namespace game
