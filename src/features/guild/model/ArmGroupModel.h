#pragma once

#include <optional>

#include "app/session/Watched.h"
#include "app/text/TextId.h"
#include "features/guild/model/UnionData.h"
#include "features/social/model/ChatModel.h"
#include "net/Messages.h"

namespace game {

inline constexpr TextId kGuildMember{3030};

/// What a request to remove a member, or to change his post, has done.
enum class MemberResult { Other, SelfLeft, Fired, Appointed, Dismissed, HandedOver };

/// The player's guild, its members, and the reasons for its red dots. Every write of a field is
/// news, also one of the value that it had.
class ArmGroupModel final : public BaseModel {
 public:
  /// Values of `HadBoss` and `IsDonate`. What he has seen stays dark until the next login.
  static constexpr int kHintLit = 1, kHintSeen = 2;
  static constexpr int kMostDeputies = 2;

  ArmGroupModel();

  // --- Guilds to join
  std::vector<CanAddUnionData> canAddList, findCanAddList;
  Event<> CanAddList, FindCanAddList;

  // --- His own guild
  Watched<std::optional<UnionData>, Always> SelfUnionData{this, "SelfUnionData"};
  Watched<ArmPost, Always> MyPost{this, "MyOffice", ArmPost::Mass};
  Watched<int, Always> UnionRank{this, "Union_Rank"};
  Watched<int, Always> Union_Money{this, "Union_Money"};
  int SelfMemLv = 0;
  int UnionLv() const { return SelfUnionData.Get() ? SelfUnionData.Get()->lv : 0; }

  /// Takes what the reply says about the player, and raises `onMyUnionInfo`.
  void MyUnionInfoReflesh(const Resselfunion_Pb& own);
  Event<> onMyUnionInfo;

  /// Forgets the guild and its members. Counters, post and money stay.
  void CleanUnionData();

  // --- Members
  std::map<std::string, UnionMember> UnionMemDic;
  /// Merges members into the dictionary. A `mem_lv` of 0 keeps the level that is known.
  void UpdateUnionMem(const std::vector<UnionMember>& list);
  /// The same for a whole list: whoever is not in it is forgotten.
  void ReplaceUnionMem(const std::vector<UnionMember>& list);
  void SetPostOf(const std::string& uid, ArmPost post);
  /// Returns them by post, then by level, then by uid; the highest first.
  std::vector<UnionMember> MembersInOrder() const;
  int ManagerNum() const;  // the deputies
  static std::string GetOfficeNameBypost(ArmPost post);

  /// Applies a system line of the guild's channel, and raises `onUnionMemChange`.
  void NoticeUnionMemChange(UnionMemChange change, const std::string& about);
  Event<UnionMemChange, const std::string&> onUnionMemChange;
  /// The player has decided an application, so the chat's next line about them is counted already.
  bool selfMgrApplyNum = false;

  // --- Reasons for red dots
  struct NeverNegative : Always {
    static bool Admit(const BaseModel&, int, int& next) { return next = std::max(next, 0), true; }
  };
  Watched<int, NeverNegative> ApplyNum{this, "MgrIconShow"};
  Watched<int, Always> MyStageNum{this, "MyStageNum"};
  Watched<bool, Always> MyIsSalaries{this, "MyIsSalaries"};
  Watched<int, Always> RedCanGetNum{this, "redCanGetNum"};
  Watched<int, Always> HadBoss{this, "HadBoss", kHintLit};
  Watched<bool, Always> IsTree{this, "IsTree"};
  Watched<int, Always> IsDonate{this, "IsDonate"};
  Watched<int, Always> IsUnionWar{this, "IsUnionWar", -1};  // -1 = not known yet

  // --- The guild war
  enum class WarPhase { Unknown, Waiting, NotOpen, SignUp, NoFight, NoOpponent, Battle };
  WarPhase unionWarType = WarPhase::Unknown;
  int unionWarSeason = 0, unionWarLv = 0;
  int64_t unionWarID = 0;  // 0 until a day of battle has told it
  /// Returns the id of the player's guild in the war's rankings.
  int64_t WarGuild() const {
    return unionWarID != 0 || !SelfUnionData.Get() ? unionWarID : SelfUnionData.Get()->id;
  }
  Watched<int, Always> IsUnionWarSignUp{this, "IsUnionWarBtn", 0, [this] { updateIsUnionWar(); }};
  Watched<int, Always> IsUnionWarBattle{this, "IsUnionWarBtn", 0, [this] { updateIsUnionWar(); }};
  Watched<int, Always> IsUnionWarBox{this, "IsUnionWarBtn", 0, [this] { updateIsUnionWar(); }};

  // --- Replies, as the controller passes them on
  Event<const std::string&> onAnnouncementSaved;
  Event<const Resunionmeminfo_Pb&> onMemberDetail;
  Event<const std::vector<UnionMember>&> onMemberList;
  Event<MemberResult, const std::string&> onMemberResult;  // with the member's uid
  Event<const Resunionapply_Pb&> onApplications;
  Event<const std::string&, bool, bool> onApplicationDecided;  // uid, accepted, granted
  Event<const Resunionlog_Pb*> onLogPage;                      // null if it did not come
  Event<const Resunionsalariesinfo_Pb&> onSalaryState;
  Event<const Resunionsendsalaries_Pb&> onSalaryPaid;
  Event<> onSalaryTaken;
  Event<const Resunionsendsalarieslog_Pb&> onSalaryLog;
  Event<const Resunionstage_Pb&> onStages;
  Event<int> onStageCreated;  // with its kind
  Event<> onGuildLost;        // the server has offered guilds to join

  Event<const Resunionsendmoneyinfo_Pb&> GetRDReceivedData;
  Event<const Resunionmoneyrobs_Pb*> GetRedGiftData;  // null if the request failed
  Event<const Resunionsendmoneylog_Pb&> SendRedGiftLogData;
  Event<const Resuniongetmoneylog_Pb&> ReceivedRedGiftLogData;
  Event<> GetMoneyData;
  Event<const Resunionchecktype_Pb&> ReceivedCheckType;
  Event<bool> ReceivedChangeCheckType;
  Event<> ImpeachLeaderSuccess;
  Event<const Resuniontecheft_Pb&> ReceivedUserTechEft;

 private:
  void updateIsUnionWar();
};

}  // namespace game
