#pragma once
#include "cards/model/CardModel.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "cards/model/equipment/EquipTables.h"

namespace game {

// Who may wear a piece of equipment, which is the best, and what refining brings.

/// What refining a piece costs at a level, and what a reset returns there.
struct NewEquipRefiningNeedInfo {
  static constexpr TableSpec spec{.name = "new_equip_refining_need", .key = "id"};
  int id = 0;
  int pos = 0, lv = 0;
  std::string need, recycled;

  void Parse(Columns& row) {
    row("id", id);
    row("pos", pos);
    row("lv", lv);
    row("need", need);
    row("recycled", recycled);
  }
};

struct NewEquipRefiningNeedInfoList {
  static std::optional<NewEquipRefiningNeedInfo> GetByPosLv(int pos, int lv);
};

/// Returns an empty text for a number that is no slot.
std::string SlotName(int pos);

bool FitsProfession(const NewEquipInfo& piece, const CardModel& card);
/// A reborn general has the level for everything.
bool HasLevelFor(const NewEquipInfo& piece, const CardModel& card);

/// How an unworn piece stands to a general.
enum class EquipStatus { Usable = 0, Unusable = 1, Better = 2 };
EquipStatus CheckNEQStatus(const NEQModel& piece, const CardModel& card, const NEQModel* worn);

/// The unworn piece to put into a slot, or null if the worn one is as good. Refining does not
/// count.
const NEQModel* BestForSlot(int pos, const NEQModel* worn, const EquipRecords& unworn,
                            const CardModel& card);

/// A line of the library: the title of a slot, or pieces.
struct GroupNeqLib {
  std::string title = {};
  EquipRecords neq = {};
};
/// The slots follow in the order of their first pieces.
std::vector<GroupNeqLib> GroupBySlot(const EquipRecords& pieces, size_t perLine);

/// The sum of what a list such as "1:120|3:40" adds to one attribute.
int AddedTo(int attribute, std::string_view list);

/// How far a piece is refined, and what comes next.
struct RefiningStep {
  explicit RefiningStep(const NEQModel& piece);

  int star = 0, quality = 1;
  bool raisesQuality = false;                  // its row's levels are used up
  std::optional<NewEquipRefiningInfo> target;  // empty if it is fully refined
};

/// The enchants that are learned or free, and fit a slot (0 = any), in the order of their list.
std::vector<EnchatInfo> UsableEnchants(const std::map<int, int>& learned, int pos);

}  // namespace game
