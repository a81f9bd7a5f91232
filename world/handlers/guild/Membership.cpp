// Joining, founding, running and leaving a guild.
#include "world/handlers/guild/GuildHandlers.h"
#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/lords/Friendship.h"
#include "world/rules/lords/Ladder.h"

namespace game::world {
namespace {

constexpr Report kIsInAGuild{2632};
constexpr Report kGuildIsFull{2606}, kNoSuchGuild{2607}, kGuildNameIsTaken{2608};
constexpr Report kEnoughDeputies{2609}, kLeaderCannotLeave{2610}, kLeaderIsAround{2611};

constexpr size_t kLongestGuildName = 7, kLongestNotice = 40;
// At kMostDeputies a further appointment is refused. kJoinedAtOnce is what Join answers in is_ok,
// since it settles the player without an application.
constexpr int kMostDeputies = 2, kJoinedAtOnce = 2;
// Kinds 2 and 3 are the ones under which AdmitWhoMayJoin lets applicants in by itself. Under
// another known kind they wait for Decide.
constexpr int kPowerCondition = 2, kNoCondition = 3, kHighestPowerAsked = 10000000;

// When a lord joined the player's guild, unless he was there before him; and whether he has been
// thrown out.
std::string JoinedNote(const std::string& uid) { return "guild/joined/" + uid; }
// LeaveApplication passes over a lord while this note is not 0, so one who was thrown out does not
// apply again.
std::string FiredNote(const std::string& uid) { return "guild/fired/" + uid; }

// The limit comes from the row whose lv equals the guild's level. With a max_num of 20, a guild of
// 19 has room and one of 20 is full. A level without a row makes value() throw.
bool IsFull(const GuildState& guild, const Visit& visit) {
  return guild.Size() >=
         visit.realm.rows.Find("DB/union_lv", guild.level, "lv").value().Int("max_num");
}

// A template, because the guild goes into different message types that share these setters.
void WriteGuild(const GuildState& guild, auto& record) {
  record.set_id(guild.id);
  record.set_name(guild.name);
  record.set_country(guild.country);
  record.set_lv(guild.level);
  record.set_num(guild.Size());
  record.set_desc(guild.notice);
}

// --- Without a guild

void OfferGuilds(ReplyId<GameServer, Rescanaddunion_Pb> reply, const std::string& part,
                 Visit& visit) {
  if (HasGuild(visit)) return visit.Refuse(kIsInAGuild);
  Rescanaddunion_Pb answer;
  for (const GuildState& guild : AllGuilds(visit)) {
    // Matches a part anywhere in the name, with regard to case: "ear" finds "Bears" but "Ear" does
    // not. Without a match the answer goes out with an empty list, not as a refusal.
    if (guild.name.find(part) != std::string::npos) WriteGuild(guild, *answer.add_canaddunion());
  }
  visit.Answer(reply, answer);
}

void Join(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (HasGuild(visit)) return visit.Refuse(kIsInAGuild);
  const auto guild = FindGuild(asked.id(), visit);
  if (!guild) return visit.Refuse(kNoSuchGuild);
  // The checks come before SettleInGuild, so a refused player stays without a guild and nothing is
  // logged.
  if (IsFull(*guild, visit)) return visit.Refuse(kGuildIsFull);
  SettleInGuild(*guild, kMember, kWithoutCondition, visit);
  WriteLog(Logged::Joined, visit.Main().name(), visit);
  Rescommon_Pb answer;
  answer.set_is_ok(kJoinedAtOnce);
  visit.Answer(Msg::Resapplyaddunion, answer);
}

/// Returns a condition as it is noted, or nothing if there is no such kind or amount.
std::optional<std::string> ConditionOf(const auto& asked, const Visit& visit) {
  // The kind must have a row in the table, and the amount must lie between 0 and
  // kHighestPowerAsked, both included. Kind 2 with 5000 gives "2|5000"; kind 3 gives just "3",
  // though its amount must still be in range.
  const bool isKnown = visit.realm.rows.Find("DB/union_check_type", asked.type()).has_value();
  if (!isKnown || asked.need_score() < 0 || asked.need_score() > kHighestPowerAsked) return {};
  return Format(asked.type() == kPowerCondition ? "{0}|{1}" : "{0}", asked.type(),
                asked.need_score());
}

void Found(const Reqcreateunion_Pb& asked, Visit& visit) {
  if (HasGuild(visit)) return visit.Refuse(kIsInAGuild);
  const auto condition = ConditionOf(asked, visit);
  if (!condition) return visit.Refuse();
  if (!ArePlainWords(asked.name(), kLongestGuildName)) return visit.Refuse(kBadWords);
  if (std::ranges::count(visit.realm.cast.Guilds(), asked.name(), &Guild::name))
    return visit.Refuse(kGuildNameIsTaken);
  // Payment comes after every check, so a refused name or condition costs no gold. Once it is
  // paid, nothing below may refuse.
  if (!visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("union_create_need_gold")}})) return;
  // Its id names its chat channel, which no other role may share.
  const GuildState guild{engine::ToInt(visit.role.uid), visit.Main().country(), 1, asked.name(),
                         ""};
  SettleInGuild(guild, kLeader, *condition, visit);
  visit.Answer(Msg::ResCUcommon_Pb, Granted());
}

// --- What every member sees

int RankOfGuild(int id, const Visit& visit) {
  // The rank is the place in the order of AllGuilds, counted from 1: index 2 gives rank 3. An id
  // that is not in the list would get one more than the number of guilds, so look the guild up
  // first, as TellGuildRank does.
  const auto guilds = AllGuilds(visit);
  return int(std::ranges::find(guilds, id, &GuildState::id) - guilds.begin()) + 1;
}

void TellOwnGuild(Visit& visit) {
  Resselfunion_Pb answer;
  // Needs a player who is in a guild, as OwnGuild is dereferenced without a test.
  WriteGuild(*OwnGuild(visit), *answer.mutable_union_pb());
  answer.mutable_union_pb()->set_exp(visit.role.notes.Number("guild/exp"));
  answer.mutable_union_pb()->set_action(visit.role.notes.Number("guild/action"));
  answer.set_manage(OwnPost(visit));
  answer.set_stage(StagesToFight(visit));
  answer.set_salaries(HasSalary(visit));
  answer.set_red(GiftsToGrab(visit));
  answer.set_union_money(visit.Has(ItemType::UnionShare));
  answer.set_boss(HasOpenLots(visit));
  answer.set_tree(TreeWantsCare(visit));
  answer.set_rank(0);
  // Counts the applications still waiting in the saved record; Decide and AdmitWhoMayJoin shorten
  // that list.
  answer.set_apply_num(visit.role.game.Read(Msg::Requnionapply_Pb).unionapply_size());
  answer.set_donate_hints(MayDonate(visit));
  answer.set_uw_hints(WarWantsHim(visit));
  visit.Answer(Msg::Resselfunion_Pb, answer);
}

void TellGuildRank(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto guild = FindGuild(asked.id(), visit);
  if (!guild) return visit.Refuse(kNoSuchGuild);
  Resunioninfo_Pb answer;
  WriteGuild(*guild, *answer.mutable_union_pb());
  answer.set_rank(RankOfGuild(guild->id, visit));
  visit.Answer(Msg::Resunioninfo_Pb, answer);
  // The client asks for this once it knows its guild, and so its channel.
  if (guild->isOwn) AnnounceGifts(visit);
}

/// A null lord is the player.
void WriteMember(const GuildMate& mate, const Visit& visit, auto& record) {
  const Notes& notes = visit.role.notes;
  const Lord* lord = mate.lord;
  // Who was there before the player has done his part for as many days as he has levels.
  const int joined = lord ? notes.Number(JoinedNote(lord->uid)) : 0;
  // A note of 0 counts as no note, so such a lord is reckoned from the player's own start,
  // "guild/since".
  const int since = joined ? joined : notes.Number("guild/since");
  // The day of joining counts as day 1. For a lord of level 30 without a joining note, when
  // "guild/since" is 4 days back, this gives 34 days and so 30 * 34 = 1020 experience. One who was
  // taken in 4 days ago has 5 days and 150.
  const int days = DayOf(visit.Now()) - DayOf(since) + (lord && !joined ? lord->level : 1);
  WritePerson(lord, visit, record);
  record.set_user_lv(lord ? lord->level : visit.Level());
  record.set_post(mate.post);
  record.set_mem_exp(lord ? lord->level * days : notes.Number("guild/memberExp"));
  // Reads back mem_exp, so that must be set first. The lower bound of 1 prevents a division by
  // zero when the days come out as 0.
  record.set_average_exp(record.mem_exp() / std::max(days, 1));
  record.set_last_login_time(lord ? LastLoginOf(*lord, visit) : "");
}

void TellMembers(Visit& visit) {
  const GuildState guild = *OwnGuild(visit);
  Resunionmem_Pb answer;
  // The player needs an entry of his own, because guild.lords holds the other members and not him.
  WriteMember({nullptr, OwnPost(visit)}, visit, *answer.add_unionmemlist());
  for (const GuildMate& mate : guild.lords) WriteMember(mate, visit, *answer.add_unionmemlist());
  visit.Answer(Msg::Resunionmem_Pb, answer);
}

void TellMember(const Reqonlyuid_Pb& asked, Visit& visit) {
  const GuildState guild = *OwnGuild(visit);
  const GuildMate* mate = guild.Mate(asked.id());
  // After this check a null mate can only mean the player himself, and the lines below rely on
  // that.
  if (!mate && asked.id() != visit.role.uid) return visit.Refuse(kNoSuchMember);
  Resunionmeminfo_Pb answer;
  WriteMember(mate ? *mate : GuildMate{nullptr, OwnPost(visit)}, visit, answer);
  // Derived from the mem_exp that WriteMember has just put into the answer, so it cannot move
  // above that call.
  answer.set_mem_lv(MemberLevel(answer.mem_exp(), visit));
  answer.set_self(!mate);
  answer.set_friend_(mate && FriendshipWith(*mate->lord, visit));
  answer.set_vip_lv(mate ? mate->lord->vipLevel : visit.Main().vip_lv());
  // Figures for a lord follow from his level: at level 20 he shows 60 courage and 20 experience
  // for the day, the same daily rate that WriteMember uses. The player's come from what he holds
  // and from today's notes.
  answer.set_courage(mate ? mate->lord->level * 3 : visit.Has(ItemType::UnionJiFen));
  answer.set_day_exp(mate ? mate->lord->level : visit.role.today.Number("member/exp"));
  answer.set_title(mate ? LadderTitleOf(*mate->lord, visit)
                        : std::as_const(visit.role.notes).Number(kLadderTitleNote));
  visit.Answer(Msg::Resunionmeminfo_Pb, answer);
}

void TellLog(const Reqpage_Pb& asked, Visit& visit) {
  // Entries are copied into a vector to be cut into pages, so the saved log itself stays as it is.
  const auto& kept = visit.role.game.Read(Msg::Reqpage_Pb).unionlog();
  const std::vector entries(kept.begin(), kept.end());
  Resunionlog_Pb answer;
  for (const Unionlog& entry : PageOfList(entries, asked.page(), asked.num()))
    *answer.add_unionlog() = entry;
  visit.Answer(Msg::Resunionlog_Pb, answer);
}

void Impeach(Visit& visit) {
  const GuildState guild = *OwnGuild(visit);
  // The result is null when no lord leads, as when the player is the leader himself; that case is
  // refused below. The pointer leads into the local copy of the guild, which must therefore live
  // until the end.
  const GuildMate* leader = RecordWith(guild.lords, int(kLeader), &GuildMate::post);
  const int since =
      visit.realm.clock.Seconds() - visit.realm.rows.Setting("union_impeachment_need_day") * kDay;
  // This compares texts, not numbers, so both must share one format that sorts by time. With 7
  // days required, a last login exactly 7 days ago still allows the impeachment, and a later one
  // does not.
  if (!leader || LastLoginOf(*leader->lord, visit) > DateText(since))
    return visit.Refuse(kLeaderIsAround);
  if (!visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("union_impeachment_need_gold")}}))
    return;
  // The lord's post and the player's are kept apart: SetMate handles the lord's, and a note holds
  // the player's. Both must change together, or the guild would have two leaders or none.
  SetMate(*leader->lord, kMember, visit);
  visit.role.notes.Number("guild/post") = kLeader;
  // The player comes first and the fallen leader second, both in the log entry and in the chat
  // line.
  const std::string names = visit.Main().name() + "|" + leader->lord->name;
  WriteLog(Logged::Impeached, names, visit);
  visit.Answer(Msg::ResImpeachLeader, Granted());
  SayToGuild("impeachment|" + names, visit);
}

// --- Running it

/// `by` names who has let him in, if anybody had to.
void TakeIn(const Lord& lord, const std::string& by, Visit& visit) {
  // Does not test for room or for an application; AdmitWhoMayJoin and Decide do that before they
  // call it.
  SetMate(lord, kMember, visit);
  // From this note WriteMember counts his days. Without it he would pass for one who was there
  // before the player and be credited with as many extra days as he has levels.
  visit.role.notes.Number(JoinedNote(lord.uid)) = visit.Now();
  // `by` brings its own separator: "Ann" with "|Bob" is logged as "Ann|Bob", and with nothing
  // added just as "Ann".
  WriteLog(Logged::Joined, lord.name + by, visit);
  SayToGuild(Format("add|{0}|{1}", lord.uid, lord.name), visit);
}

/// Lets in whoever waits and meets the guild's condition, as long as there is room. Returns how
/// many that were.
int AdmitWhoMayJoin(Visit& visit) {
  const TextParts condition(std::as_const(visit.role.notes).Text("guild/condition"), '|');
  // Under other kinds nobody enters by himself, and the applications stay for Decide.
  if (condition.Int(0) != kPowerCondition && condition.Int(0) != kNoCondition) return 0;
  auto& waiting = *visit.role.game.Change(Msg::Requnionapply_Pb).mutable_unionapply();
  const int before = waiting.size();
  // The test does the admitting as well: true means that he was taken in and his application goes.
  // It runs while the list is being thinned out, so nothing called from it may add to or remove
  // from that list.
  EraseRecords(waiting, [&](const Unionapply& one) {
    const Lord& lord = *visit.realm.cast.Find(one.uid());
    // The guild is read afresh for every applicant who is strong enough, since TakeIn fills a
    // place each time. With one place left and two such applicants, the first gets in and the
    // second goes on waiting.
    if (lord.score < condition.Int(1) || IsFull(*OwnGuild(visit), visit)) return false;
    TakeIn(lord, "", visit);
    return true;
  });
  return before - waiting.size();
}

void Decide(const std::string& uid, bool isAccepted, Visit& visit) {
  auto& waiting = *visit.role.game.Change(Msg::Requnionapply_Pb).mutable_unionapply();
  // Also catches an application that was decided or withdrawn in the meantime, so nobody is taken
  // in twice.
  if (!RecordWith(waiting, uid, &Unionapply::uid)) return visit.Refuse(kNoSuchMember);
  // A full guild can still turn applicants down. A refused acceptance leaves the application in
  // the list for later.
  if (isAccepted && IsFull(*OwnGuild(visit), visit)) return visit.Refuse(kGuildIsFull);
  // `uid` is used again after this, so it must not refer to a record inside the waiting list.
  EraseRecords(waiting, [&](const Unionapply& one) { return one.uid() == uid; });
  visit.Answer(isAccepted ? Msg::Resagreeapply : Msg::Rescancelapply, Granted());
  SayToGuild("apply|1", visit);
  if (isAccepted) TakeIn(*visit.realm.cast.Find(uid), "|" + visit.Main().name(), visit);
}

void Remove(const Reqonlyuid_Pb& asked, Visit& visit) {
  const GuildState guild = *OwnGuild(visit);
  if (asked.id() == visit.role.uid) {
    // Size counts the player too, so a leader may go once he is alone. With others around he has
    // to hand over through ChangePost first.
    if (OwnPost(visit) == kLeader && guild.Size() > 1) return visit.Refuse(kLeaderCannotLeave);
    LeaveGuild(visit);
    return visit.Answer(Msg::Resfiremem, Granted());
  }
  const GuildMate* mate = guild.Mate(asked.id());
  if (!mate) return visit.Refuse(kNoSuchMember);
  // The post is tested here and not at registration, because the same request lets a plain member
  // leave. A deputy may throw out another deputy, but nobody throws out the leader.
  if (OwnPost(visit) < kDeputy || mate->post == kLeader) return visit.Refuse(kPostIsTooLow);
  SetMate(*mate->lord, {}, visit);
  // Clearing the day of joining ends his old count; TakeIn writes a new one if he is ever let in
  // again.
  visit.role.notes.Number(JoinedNote(asked.id())) = 0;
  visit.role.notes.Number(FiredNote(asked.id())) = 1;
  WriteLog(Logged::Fired, SignedByPlayer(visit) + "|" + mate->lord->name, visit);
  visit.Answer(Msg::Resfiremem, Granted());
  SayToGuild(Format("leave|{0}|{1}|0", asked.id(), mate->lord->name), visit);
}

void ChangePost(const Requnionrank_Pb& asked, Visit& visit) {
  const GuildState guild = *OwnGuild(visit);
  const GuildMate* mate = guild.Mate(asked.id());
  const int post = asked.rank();
  // The player is not among the lords, so naming himself ends here and a leader cannot change his
  // own post directly.
  if (!mate) return visit.Refuse(kNoSuchMember);
  if (post == mate->post || (post != kMember && post != kDeputy && post != kLeader))
    return visit.Refuse();
  // Counting the lords is enough, as the player who asks is the leader. With two deputies a third
  // is refused until one of them gets another post or goes.
  if (post == kDeputy && std::ranges::count(guild.lords, post, &GuildMate::post) >= kMostDeputies) {
    return visit.Refuse(kEnoughDeputies);
  }
  // On a handover the log keeps the post that the lord held before, because the new one is plain
  // from the kind of entry. An appointment logs the new post.
  const bool handsOver = post == kLeader;
  WriteLog(
      handsOver ? Logged::HandedOver : Logged::Appointed,
      Format("{0}|{1}|{2}", SignedByPlayer(visit), mate->lord->name, handsOver ? mate->post : post),
      visit);
  SetMate(*mate->lord, post, visit);
  // The old leader steps down to plain member, not deputy, which keeps a single leader and cannot
  // break the limit on deputies.
  if (handsOver) visit.role.notes.Number("guild/post") = kMember;
  visit.Answer(Msg::Resunionrank_Pb, Granted());
}

void Announce(const Requniondesc_Pb& asked, Visit& visit) {
  if (!ArePlainWords(asked.desc(), kLongestNotice)) return visit.Refuse(kBadWords);
  visit.role.notes.Text("guild/notice") = asked.desc();
  WriteLog(Logged::Announced, SignedByPlayer(visit), visit);
  visit.Answer(Msg::Resuniondesc_Pb, Granted());
}

void SetCondition(const Requnionchecktype_Pb& asked, Visit& visit) {
  const auto condition = ConditionOf(asked, visit);
  if (!condition) return visit.Refuse();
  // Must be stored before AdmitWhoMayJoin, which reads the condition from the notes. Going from
  // "2|5000" to "2|3000" lets in a waiting lord with a score of 4000 at once, if there is room.
  visit.role.notes.Text("guild/condition") = *condition;
  visit.Answer(Msg::Reschangechecktype, Granted());
  if (const int admitted = AdmitWhoMayJoin(visit)) SayToGuild(Format("apply|{0}", admitted), visit);
}

}  // namespace

// Adds at most one application per call, from the first suitable lord in the order that Near
// gives. Asking for as many lords as the cast has leaves the filter the widest choice.
void LeaveApplication(const GuildState& guild, Visit& visit) {
  auto& waiting = *visit.role.game.Change(Msg::Requnionapply_Pb).mutable_unionapply();
  const int leastPower = TextParts(visit.role.notes.Text("guild/condition"), '|').Int(1);
  auto lords = visit.realm.cast.Near(visit.Level() - 3, int(visit.realm.cast.Lords().size()));
  std::erase_if(lords, [&](const Lord* lord) {
    // The first of a guild's members is taken for its leader, and leaders do not apply elsewhere.
    // Calling front() needs a list that is not empty.
    const bool leads = lord == visit.realm.cast.MembersOf(lord->guild).front();
    // Besides leaders, this drops present members, lords below the asked power, war enemies, those
    // thrown out and those already waiting, so the list holds no lord twice.
    return leads || guild.Mate(lord->uid) || lord->score < leastPower || IsWarEnemy(*lord, visit) ||
           std::as_const(visit.role.notes).Number(FiredNote(lord->uid)) != 0 ||
           RecordWith(waiting, lord->uid, &Unionapply::uid);
  });
  if (lords.empty()) return;
  Unionapply& application = AddNewest(waiting);
  // The record must be complete before AdmitWhoMayJoin, which finds the lord by its uid. That call
  // may also erase it, so `application` must not be used afterwards.
  WritePerson(lords.front(), visit, application);
  application.set_lv(lords.front()->level);
  application.set_vip_lv(lords.front()->vipLevel);
  application.set_s_lv(LadderTitleOf(*lords.front(), visit));
  AdmitWhoMayJoin(visit);
}

// LeaveApplication keeps war enemies out only at the moment of applying. This removes those who
// have become enemies since.
void WithdrawEnemysApplications(Visit& visit) {
  auto& waiting = *visit.role.game.Change(Msg::Requnionapply_Pb).mutable_unionapply();
  EraseRecords(waiting, [&](const Unionapply& one) {
    return IsWarEnemy(*visit.realm.cast.Find(one.uid()), visit);
  });
}

void AddGuildMembership(MemberHandlers& handlers) {
  // Handlers on handlers.all must cope with a player who has no guild. Several of those registered
  // with the plain On dereference OwnGuild untested and must not move up here.
  handlers.all.On(Msg::Reqcanaddunion_Pb,
                  [](Visit& visit) { OfferGuilds(Msg::Rescanaddunion_Pb, "", visit); });
  handlers.all.On(Msg::Reqonlyname_Pb, [](const Reqonlyname_Pb& asked, Visit& visit) {
    OfferGuilds(Msg::ResFUcanaddunion_Pb, asked.name(), visit);
  });
  handlers.all.On(Msg::Reqapplyaddunion, Join);
  handlers.all.On(Msg::ReqCUonlyname_Pb, Found);
  handlers.all.On(Msg::Reqonlyidint_Pb, TellGuildRank);

  handlers.On(Msg::Reqselfunion_Pb, TellOwnGuild);
  handlers.On(Msg::Requnionmem_Pb, TellMembers);
  handlers.On(Msg::Reqonlyuid_Pb, TellMember);
  handlers.On(Msg::Reqpage_Pb, TellLog);
  handlers.On(Msg::ReqImpeachLeader, Impeach);
  handlers.On(Msg::Reqfiremem, Remove);
  handlers.On(Msg::Reqgetchecktype, [](Visit& visit) {
    Resunionchecktype_Pb answer;
    answer.set_check_info(visit.role.notes.Text("guild/condition"));
    visit.Answer(Msg::Resgetchecktype, answer);
  });

  // The handler itself does nothing; the waiting list is kept in role.game under this same
  // message.
  handlers.On(
      Msg::Requnionapply_Pb, [](Visit&) {}, kDeputy);
  handlers.On(
      Msg::Reqagreeapply, [](auto& asked, Visit& visit) { Decide(asked.id(), true, visit); },
      kDeputy);
  handlers.On(
      Msg::Reqcancelapply, [](auto& asked, Visit& visit) { Decide(asked.id(), false, visit); },
      kDeputy);
  handlers.On(Msg::Requniondesc_Pb, Announce, kDeputy);
  handlers.On(Msg::Reqchangechecktype, SetCondition, kDeputy);
  // ChangePost relies on this limit: it makes the player a plain member on a handover without
  // looking at his own post.
  handlers.On(Msg::Requnionrank_Pb, ChangePost, kLeader);
}

}  // namespace game::world
