#pragma once
#include "app/Toolkit.h"
#include "net/Messages.h"

namespace game {

/// The player's escort: his carriage, his store of supplies and his right to rob. Times are those
/// of the server's clock.
class EscortModel final : public BaseModel {
 public:
  static constexpr const char* kNoHelper = "0";
  static constexpr int kTalentTypes = 4;

  /// An unknown kind of carriage looks like the first.
  static std::string PictureOfCarriage(int kind) {
    constexpr int kPictures = 5;
    return Format("Imghorse/horse{0}", kind >= 1 && kind <= kPictures ? kind : 1);
  }

  int Lv = 0, Exp = 0, Need_exp = 0;

  // --- The carriage that is out, or the one that is being made ready
  int Status = 0, End_time = 0, C_id = 0;
  int Vic_num = 0;    // how often it has been robbed
  std::string Task;   // the supplies that it needs, "id:count|..."
  int Carry_num = 0;  // its load
  int Free_num = 0;   // how often another can still be drawn for free
  Watched<std::string, Always> Help_id{this, "help_id", kNoHelper};
  bool IsOut() const { return Status == 1; }  // under way, or arrived and not yet unloaded
  bool HasHelper() const { return Help_id.Get() != kNoHelper; }

  // --- The store
  int Use_time = 0;    // when its present interval began
  int Action_num = 0;  // stamina spent since the last collection
  bool IsStoreFilled() const;
  /// The supplies have been collected: the count and the interval begin anew.
  void GetOutSupplies();

  // --- Robbing
  int Intercept_num = 0, Next_intercept_time = 0;
  std::vector<std::string> Enemy;  // uids
  Watched<int, Always> Can_intercept{this, "Can_intercept"};
  /// When the country's bonus ends.
  Watched<int, Always> Have_carry_add{this, "have_carry_add", 0,
                                      [this] { CheckNeedShowRedIcon(); }};

  // --- Talents
  Watched<int, Always> Have_carry_talent{this, "have_carry_talent", 0,
                                         [this] { CheckNeedShowRedIcon(); }};
  std::array<int, kTalentTypes> TalentPointList{};  // unspent, by type from 1
  /// Returns null for an unknown type.
  int* PointsOf(int type) {
    return type >= 1 && type <= kTalentTypes ? &TalentPointList[size_t(type - 1)] : nullptr;
  }

  void TakeState(const Resgetusercarry_Pb& state);
  void CheckNeedShowRedIcon() const;

  Event<> updateusercarry, refreshTask, StartCarry;
  Event<const Items&> getOutSupplies;
  Event<const Rescommon_Pb&> getRankReward, ClearInterceptTime, OpenCountryAdd;
  Event<const Rescanintercept_Pb&> CountryCanIntercept;
  Event<const Resinterceptinfo_Pb&> GetInterceptPlayerInfo;
  Event<const Resendintercept_Pb&> EndInterceptWar;
  Event<const Rescarryinfo_Pb&> GetCarryInfo;
  Event<const Rescarryvictim_Pb&> GetCarryVictim;
  Event<const Resendcarry_Pb&> EndCarry;
  Event<const Rescarrycorpsmem_Pb&> GetCarryCorpMem;  // of the helper who is chosen now
  Event<const Rescarryhelplog_Pb&> GetHelpLog;
  Event<const Rescarryfriend_Pb&> GetFriendByCountry;
  Event<const Rescarrytalent_Pb&> GetTalent;
  Event<int> UpLvTalent;  // with the talent's id
};

/// The supplies of a task, "id:count|...".
Items SuppliesOf(std::string_view task);

/// Returns so much of a length as a part is of its whole, and at most the length.
int BarWidth(int part, int whole, int length);

/// One carriage on the road.
struct HorseData {
  /// Reads "uid:cid:end_time:name:add_endtime:union_id". Returns nothing if it has fewer than three
  /// fields.
  static std::optional<HorseData> Parse(std::string_view entry);

  static constexpr std::string_view kNpcPrefix = "npc";
  static bool IsNpc(std::string_view uid) { return uid.find(kNpcPrefix) != uid.npos; }
  /// The id by which the server knows a carriage: a player's uid, or the row of an NPC.
  static std::string BareId(const std::string& uid) {
    return IsNpc(uid) ? uid.substr(kNpcPrefix.size()) : uid;
  }

  std::string uid;
  int cid = 0;
  int end_time = 0;
  std::string playName;
  int add_endtime = 0;  // until when it has the country's bonus
  int union_id = -1;
};

}  // namespace game
