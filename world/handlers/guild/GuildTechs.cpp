// Donations, the guild's research, and the player's own studies, which strengthen all his cards.
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

constexpr Report kDonatedEnough{2622}, kTooFewTechPoints{2623}, kIsBeingResearched{2624};
constexpr Report kGuildIsNotThatFar{2625};

constexpr const char* kTechs = "DB/union_tech_list";
constexpr int kTechPointsOfLevel = 40, kDonationInCoins = 1, kDonationInGold = 2;

std::string ResearchNote(int tech) { return Format("guild/research/{0}", tech); }
std::string ResearchEndNote(int tech) { return Format("guild/researchEnd/{0}", tech); }
std::string StudyNote(int tech) { return Format("member/study/{0}", tech); }

std::optional<Row> TechLevel(int tech, int level, const Visit& visit) {
  return level > 0 ? visit.realm.rows.FindWhere("DB/union_tech_lv", {{"id", tech}, {"lv", level}})
                   : std::nullopt;
}

bool IsResearching(int tech, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(ResearchEndNote(tech)) > visit.Now();
}

/// The note counts a level from the moment its research begins.
int ResearchedLevel(int tech, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(ResearchNote(tech)) - IsResearching(tech, visit);
}

/// Returns "attribute:value|...": what he has studied, and what the guild gives to all.
std::string TechEffects(const Visit& visit) {
  std::string effects;
  for (const Row& tech : visit.realm.rows.All(kTechs)) {
    const int id = tech.Int("id");
    const int level = tech.Int("is_study") ? std::as_const(visit.role.notes).Number(StudyNote(id))
                                           : ResearchedLevel(id, visit);
    if (const auto row = TechLevel(id, level, visit)) Append(effects, row->Text("eft"));
  }
  return effects;
}

void AddTechBonus(const Visit& visit, const Gbagitem&, Generalinfo_Pb& record, Power& power) {
  const PowerMeter meter(record);
  AddAttributes(record, TechEffects(visit));
  power.score += meter.Gained();
}

void TellTechs(Visit& visit) {
  Notes& notes = visit.role.notes;
  Resuniontechinfo_Pb answer;
  for (const Row& row : visit.realm.rows.All(kTechs)) {
    const int id = row.Int("id");
    Uniontechinfo& tech = *answer.add_uniontechinfo();
    tech.set_t_id(id);
    tech.set_lv(ResearchedLevel(id, visit));
    tech.set_status(IsResearching(id, visit));
    tech.set_end_time(notes.Number(ResearchEndNote(id)));
    tech.set_study_lv(notes.Number(StudyNote(id)));
  }
  answer.set_tech_point(notes.Number("guild/tech"));
  answer.set_manage(OwnPost(visit));
  answer.set_lv(GuildLevel(visit));
  answer.set_union_money(visit.Has(ItemType::UnionShare));
  answer.set_donate_num(visit.role.today.Number("member/donations"));
  visit.Answer(Msg::Resuniontechinfo_Pb, answer);
}

/// Returns why a tech cannot be researched now; else begins with its next level.
std::optional<Report> BeginNextLevel(int tech, Visit& visit) {
  Notes& notes = visit.role.notes;
  if (IsResearching(tech, visit)) return kIsBeingResearched;
  const auto next = TechLevel(tech, notes.Number(ResearchNote(tech)) + 1, visit);
  if (!next) return CannotBeDone;
  if (GuildLevel(visit) < next->Int("need_union_lv")) return kGuildLevelIsTooLow;
  if (notes.Number("guild/tech") < next->Int("need_tech")) return kTooFewTechPoints;
  notes.Number("guild/tech") -= next->Int("need_tech");
  ++notes.Number(ResearchNote(tech));
  notes.Number(ResearchEndNote(tech)) = visit.Now() + next->Int("need_time") * kMinute;
  return {};
}

void Research(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto refusal = BeginNextLevel(asked.id(), visit);
  refusal ? visit.Refuse(*refusal) : visit.Answer(Msg::Resdounionstudy, Granted());
}

void Study(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto tech = visit.realm.rows.Find(kTechs, asked.id());
  if (!tech || !tech->Int("is_study")) return visit.Refuse();
  const int level = ++visit.role.notes.Number(StudyNote(asked.id()));
  if (level > ResearchedLevel(asked.id(), visit)) return visit.Refuse(kGuildIsNotThatFar);
  const int price = TechLevel(asked.id(), level, visit).value().Int("need_union_money");
  if (visit.Pay({{ItemType::UnionShare, 0, price}})) visit.Answer(Msg::Resdouserstudy, Granted());
}

void Donate(const Reqonlytype_Pb& asked, Visit& visit) {
  if (asked.type() != kDonationInCoins && asked.type() != kDonationInGold) return visit.Refuse();
  if (!MayDonate(visit)) return visit.Refuse(kDonatedEnough);
  const bool isGold = asked.type() == kDonationInGold;
  const std::string setting = isGold ? "union_gold_donate_" : "union_coin_donate_";
  const int price = visit.realm.rows.Setting(setting + "need");
  if (!visit.Pay({{isGold ? ItemType::Gold : ItemType::Coin, 0, price}})) return;
  ++visit.role.today.Number("member/donations");
  WriteLog(Logged::Donated,
           Format("{0}|{1}{2}", visit.Main().name(), price, isGold ? "元宝" : "铜钱"), visit);
  Earn(WithCityBonus(ParseItems(visit.realm.rows.SettingText(setting + "reward")), visit), visit);
  CountDeed(Deed::GuildDonation, visit);
  visit.Answer(Msg::Resdodonate, Granted());
}

}  // namespace

void BeginResearch(const GuildState& guild, Visit& visit) {
  visit.role.notes.Number("guild/tech") = (guild.level - 1) * kTechPointsOfLevel;
  for (const Row& tech : visit.realm.rows.All(kTechs)) {
    if (tech.Int("is_study"))
      visit.role.notes.Number(ResearchNote(tech.Int("id"))) = guild.level / 3;
  }
}

void ResearchByLeader(Visit& visit) {
  if (OwnPost(visit) >= kDeputy) return;
  for (const Row& tech : visit.realm.rows.All(kTechs)) BeginNextLevel(tech.Int("id"), visit);
}

bool MayDonate(const Visit& visit) {
  return std::as_const(visit.role.today).Number("member/donations") <
         visit.realm.rows.Setting("union_donate_num") + VipRight("union_donate_num_add", visit);
}

void AddGuildTechs(MemberHandlers& handlers) {
  handlers.all.AddBonus(AddTechBonus);
  handlers.On(Msg::Requniontechinfo_Pb, TellTechs);
  handlers.On(Msg::Reqdounionstudy, Research, kDeputy);
  handlers.On(Msg::Reqdouserstudy, Study);
  handlers.On(Msg::Reqdodonate, Donate);
  handlers.all.On(Msg::Reqgetusertecheft, [](Visit& visit) {
    const std::string effects = TechEffects(visit);
    Resuniontecheft_Pb answer;
    answer.set_all_eft(effects.empty() ? "0" : effects);
    visit.Answer(Msg::Resgetusertecheft, answer);
  });
}

}  // namespace game::world
