// The dungeon: stages that a member opens for a time, and that each member wins once.
#include "net/messages/Battle.pb.h"
#include "net/messages/Campaign.pb.h"
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Rounds.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

constexpr Report kStageIsClosed{2618}, kOpenedEnoughStages{2619};

auto& OpenStages(Visit& visit) {
  auto& stages = *visit.role.game.Change(Msg::Requnionstage_Pb).mutable_unionstage();
  EraseRecords(stages, [&](const Unionstage& stage) { return stage.end_time() <= visit.Now(); });
  return stages;
}

/// A null lord is the player.
Unionstage& OpenGuildStage(const Row& kind, const Lord* lord, Visit& visit) {
  Unionstage& stage = *OpenStages(visit).Add();
  WritePerson(lord, visit, stage);
  stage.set_id(++visit.role.notes.Number("guild/lastStage"));
  stage.set_s_id(kind.Int("id"));
  stage.set_end_time(visit.Now() + kind.Int("keep_time") * kMinute);
  stage.set_atk_num(0);
  stage.set_is_atk(0);
  return stage;
}

void TellGuildStages(Visit& visit) {
  OpenStages(visit);
  Resunionstage_Pb& answer = visit.role.game.Change(Msg::Requnionstage_Pb);
  answer.set_create_num(visit.role.today.Number("member/stages"));
  answer.set_max_num(visit.realm.rows.Setting("union_create_stage_max_num"));
}

void CreateGuildStage(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto kind = visit.realm.rows.Find("DB/union_stage_list", asked.id());
  if (!kind) return visit.Refuse();
  if (++visit.role.today.Number("member/stages") >
      visit.realm.rows.Setting("union_create_stage_max_num")) {
    return visit.Refuse(kOpenedEnoughStages);
  }
  if (!visit.Pay(kind->ItemsIn("create_need"))) return;
  const int record = OpenGuildStage(*kind, nullptr, visit).id();
  WriteLog(Logged::OpenedStage, Format("{0}|{1}", SignedByPlayer(visit), asked.id()), visit);
  visit.Answer(Msg::Rescreateunionstage, Granted());
  SayToGuild(
      Format("stage|{0}|{1}|{2}|{3}", visit.role.uid, visit.Main().name(), record, asked.id()),
      visit);
}

void StartGuildStage(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Unionstage* stage = RecordWith(OpenStages(visit), asked.id(), &Unionstage::id);
  if (!stage) return visit.Refuse(kStageIsClosed);
  if (stage->is_atk() == 1) return visit.Refuse(NoAttemptsLeft);
  visit.role.notes.Text("guild/stageFight") = Format("{0}:{1}", stage->id(), stage->s_id());
  Resstartwar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(SideOf(visit));
  visit.Answer(Msg::Resunionstartwar_Pb, answer);
}

/// A stage that has closed during the fight still pays.
void EndGuildStage(const Reqendwar_Pb& asked, Visit& visit) {
  const TextParts fight(std::exchange(visit.role.notes.Text("guild/stageFight"), ""), ':');
  const auto kind = visit.realm.rows.Find("DB/union_stage_list", fight.Int(1));
  if (!kind || fight.Int(0) != asked.id()) return visit.Refuse();
  if (Unionstage* stage = RecordWith(OpenStages(visit), asked.id(), &Unionstage::id)) {
    stage->set_is_atk(1);
    stage->set_atk_num(stage->atk_num() + 1);
  }
  const Items reward = WithIncomeEvent(kind->ItemsIn("reward"), "atk_union_stage_win", visit);
  Earn(reward, visit);
  Resunionendwar_Pb answer;
  WriteItems(reward, *answer.mutable_unionwaritem());
  visit.Answer(Msg::Resunionendwar_Pb, answer);
}

}  // namespace

void OpenMembersStage(const GuildState& guild, Visit& visit) {
  const Row* fitting = nullptr;
  for (const Row& kind : visit.realm.rows.All("DB/union_stage_list")) {
    if (!fitting || kind.Int("lv") <= visit.Level()) fitting = &kind;
  }
  if (!visit.role.today.Once("member/membersStage")) return;
  OpenGuildStage(*fitting, guild.lords.front().lord, visit).set_atk_num(guild.Size() / 3);
}

int StagesToFight(const Visit& visit) {
  return int(std::ranges::count_if(visit.role.game.Read(Msg::Requnionstage_Pb).unionstage(),
                                   [&](const Unionstage& stage) {
                                     return stage.is_atk() == 0 && stage.end_time() > visit.Now();
                                   }));
}

void AddGuildStages(MemberHandlers& handlers) {
  handlers.On(Msg::Requnionstage_Pb, TellGuildStages);
  handlers.On(Msg::Reqcreateunionstage, CreateGuildStage);
  handlers.On(Msg::Requnionstartwar_Pb, StartGuildStage);
  handlers.On(Msg::Requnionendwar_Pb, EndGuildStage);
}

}  // namespace game::world
