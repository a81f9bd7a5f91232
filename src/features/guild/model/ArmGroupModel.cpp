/*
 * Holds the guild's state and keeps it current from two sides: replies overwrite it, and system
 * lines of the guild's channel adjust it in between. UnionMemDic, keyed by uid, is the one store
 * of members; the sorted list and the number of deputies are worked out from it at each call.
 * Handlers set up in the constructor turn the counters into flags of UserModel, so a write here is
 * enough to update them.
 */
#include "features/guild/model/ArmGroupModel.h"

#include "app/Toolkit.h"
#include "net/messages/Guild.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kPostLeader{3061}, kPostDeputy{3062};

/// Stands for a member of whom only the chat has told.
UnionMember Newcomer(const std::string& uid, const std::string& name) {
  return {.uid = uid, .mem_name = name, .user_lv = 22, .head = "g_20", .last_time = "0"};
}

}  // namespace

ArmGroupModel::ArmGroupModel() {
  UserModel& user = GetModel<UserModel>();
  On(ApplyNum, [&] { user.hasApplyAddUnion = ApplyNum > 0 && IsManager(MyPost); });
  On(MyStageNum, [&] { user.hasUnionPve = MyStageNum > 0; });
  On(MyIsSalaries, [&] { user.hasUnionFood = MyIsSalaries.Get(); });
  On(RedCanGetNum, [&] { user.hasUnionRed = RedCanGetNum > 0; });
  On(HadBoss, [&] { user.hasUnionAuction = HadBoss == kHintLit; });
  On(IsTree, [&] { user.hasUnionTree = IsTree.Get(); });
  On(IsDonate, [&] { user.hasUnionDonate = IsDonate == kHintLit; });
  On(IsUnionWar, [&] { user.hasUnionWar = IsUnionWar == kHintLit; });
}

void ArmGroupModel::MyUnionInfoReflesh(const Resselfunion_Pb& own) {
  // The post has to be written before ApplyNum: the handler of ApplyNum reads MyPost to set
  // hasApplyAddUnion, and nothing recomputes that flag when the post alone changes.
  MyPost = ArmPost(own.manage());
  MyStageNum = own.stage();
  MyIsSalaries = own.salaries() == 1;
  RedCanGetNum = own.red();
  Union_Money = own.union_money();
  if (HadBoss != kHintSeen) HadBoss = own.boss();
  IsTree = own.tree() == 1;
  ApplyNum = own.apply_num();
  if (IsDonate != kHintSeen) IsDonate = own.donate_hints();
  // Taken just while the value is unknown; afterwards updateIsUnionWar decides it.
  if (IsUnionWar == -1) IsUnionWar = own.uw_hints();
  onMyUnionInfo.Raise();
}

void ArmGroupModel::CleanUnionData() {
  // Quiet, because a listener of SelfUnionData may read the guild without checking that there is
  // one.
  SelfUnionData.SetQuietly({});
  UnionMemDic.clear();
  unionWarID = 0;
}

void ArmGroupModel::UpdateUnionMem(const std::vector<UnionMember>& list) {
  for (UnionMember member : list) {
    const auto known = UnionMemDic.find(member.uid);
    // Must look up the old entry before the next line overwrites it. A 0 for a member known at 3
    // stays 3, and a newcomer starts at 1.
    if (member.mem_lv == 0) member.mem_lv = known == UnionMemDic.end() ? 1 : known->second.mem_lv;
    UnionMemDic[member.uid] = member;
  }
}

void ArmGroupModel::ReplaceUnionMem(const std::vector<UnionMember>& list) {
  // Drops those who are gone instead of clearing the map, since UpdateUnionMem still needs the
  // known mem_lv of the rest.
  std::erase_if(UnionMemDic, [&](const auto& known) {
    return std::ranges::find(list, known.first, &UnionMember::uid) == list.end();
  });
  UpdateUnionMem(list);
}

void ArmGroupModel::SetPostOf(const std::string& uid, ArmPost post) {
  // Without the check, the index operator would add an empty member for an unknown uid.
  if (UnionMemDic.contains(uid)) UnionMemDic[uid].post = post;
}

std::vector<UnionMember> ArmGroupModel::MembersInOrder() const {
  std::vector<UnionMember> members;
  for (const auto& [uid, member] : UnionMemDic) members.push_back(member);
  std::ranges::sort(members, std::greater(), [](const UnionMember& member) {
    // The uid makes the order unambiguous. It is compared as text, so 9 stands before 10.
    return std::tie(member.post, member.user_lv, member.uid);
  });
  return members;
}

int ArmGroupModel::ManagerNum() const {
  return int(std::ranges::count(UnionMemDic, ArmPost::Mamager,
                                [](const auto& known) { return known.second.post; }));
}

std::string ArmGroupModel::GetOfficeNameBypost(ArmPost post) {
  return Text(post == ArmPost::Admin     ? kPostLeader
              : post == ArmPost::Mamager ? kPostDeputy
                                         : kGuildMember);
}

void ArmGroupModel::NoticeUnionMemChange(UnionMemChange change, const std::string& about) {
  switch (change) {
    case UnionMemChange::SelfLeft:
      CleanUnionData();
      GetModel<UserModel>().UnionId = 0;
      break;
    case UnionMemChange::Joined: {
      const TextParts who(about, '|');
      // Expects uid|name. With fewer parts nobody is added, and emplace leaves a member who is
      // already known as he is.
      if (who.Count() >= 2) UnionMemDic.emplace(who.Text(0), Newcomer(who.Text(0), who.Text(1)));
      break;
    }
    case UnionMemChange::Left:
      UnionMemDic.erase(about);
      break;
    case UnionMemChange::StageFought:
      MyStageNum += 1;
      break;
    case UnionMemChange::Applied:
      // Returns rather than breaks, so listeners hear nothing of this line either.
      if (std::exchange(selfMgrApplyNum, false)) return;
      // A negative number counts as 0. Taking 3 from 2 gives -1, which NeverNegative raises to 0.
      ApplyNum -= std::max(ToInt(about), 0);
      break;
  }
  onUnionMemChange.Raise(change, about);
}

void ArmGroupModel::updateIsUnionWar() {
  // The result is stored as 1 or 0, and 1 equals kHintLit, which lights the dot.
  IsUnionWar = IsUnionWarSignUp == 1 || IsUnionWarBattle == 1 || IsUnionWarBox == 1;
}

}  // namespace game
