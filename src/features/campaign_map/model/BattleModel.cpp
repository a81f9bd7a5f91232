/*
 * Keeps the state of a campaign run and converts it from the server's replies and into the reports
 * of a fight. Replies come in through BattleResetData and MergeMembers, a fight's result through
 * TakeWounds; the latter two update `members` and also remove generals from the PVE line-up, which
 * another model owns. They are linked by `fullSpirit`: TakeWounds notes each fighter's largest
 * spirit, and MergeMembers divides by it. Events are raised after the state is in place, so
 * listeners read the new values.
 */
#include "features/campaign_map/model/BattleModel.h"

#include "app/Toolkit.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "net/ToItems.h"

namespace game {
namespace {

std::shared_ptr<CorpsModel> RunLineUp() {
  return GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE_BATTLE);
}

std::vector<int> RecordsIn(const CorpsModel& lineUp) {
  std::vector<int> records;
  for (const CorpsMember& member : lineUp.corpsMembers()) records.push_back(member.cardIndex);
  return records;
}

float Ratio(int part, int whole) { return whole > 0 ? float(part) / float(whole) : 0; }

}  // namespace

std::vector<BattleData::Step> BattleData::Steps() const {
  std::vector<Step> steps;
  for (const TextParts& step : TextParts::Entries(Trimmed(way))) {
    // The status is counted from the end: in an entry of five fields the point is field 1 and the
    // status field 3. Entries with fewer than two fields are skipped, which keeps the index from
    // going negative.
    if (step.Count() > 1) steps.push_back({step.Int(1), PointStatus(step.Int(step.Count() - 2))});
  }
  return steps;
}

PointData PointData::From(const ProtocolBuf::Resentrypoint_Pb& reply) {
  return {reply.war(), reply.help(), reply.range(), ToItems(reply.box()),
          PointKind(reply.point_type())};
}

void BattleModel::BattleResetData(BattleData data) {
  battleData = std::move(data);
  // "0" means that no one helps. Helpers are added to those already listed, and AddHelp drops
  // duplicates.
  if (battleData.help != "0") {
    for (const int npc : ParseInts(battleData.help)) AddHelp(npc);
  }
  RefleshBattleInfo.Raise();
}

void BattleModel::UpdateCurPoint(PointData point, bool isRandom) {
  CurPoint = point;
  updateCurPoint.Raise(point, isRandom);
}

void BattleModel::AddHelp(int npc) {
  if (std::ranges::count(HelpList, npc) == 0) HelpList.push_back(npc);
}

// --- The generals

BattleMembers BattleModel::GetBattleMemList() const {
  // Works on a copy, so the stored members keep their spirit.
  BattleMembers list = members;
  for (BattleMemberData& member : list) {
    if (member.IsFallen()) member.blue = 0;
  }
  return list;
}

void BattleModel::AddOrMoveBattleMemDic(const BattleMemberData& member, bool add) {
  const auto known =
      std::ranges::find(members, member.cardrecordId, &BattleMemberData::cardrecordId);
  // An unknown general is appended, a known one replaced as a whole, not field by field; with
  // `add` false a known one is erased and an unknown one ignored.
  if (known == members.end()) {
    if (add) members.push_back(member);
  } else if (add) {
    *known = member;
  } else {
    members.erase(known);
  }
}

void BattleModel::MergeMembers(const ProtocolBuf::Resupbattlemem_Pb& list) {
  constexpr int kNotSent = -100;
  if (list.is_new() == 1) members.clear();
  for (const ProtocolBuf::Battlemem& told : list.battlemem()) {
    BattleMemberData member{.cardrecordId = told.card_id(), .is_use = told.is_use() == 1};
    if (told.blue() != kNotSent) {
      const auto full = fullSpirit.find(told.card_id());
      // Without a noted maximum the divisor is 1 and the server's number stays as it is: 40
      // remains 40, but with a maximum of 80 it becomes 0.5.
      member.blue = Ratio(told.blue(), full == fullSpirit.end() ? 1 : full->second);
    }
    // A general not yet used counts as unhurt; otherwise life comes in ten-thousandths, so 2500
    // becomes 0.25.
    if (told.red() != kNotSent) member.red = told.is_use() == 0 ? 1 : float(told.red()) * 0.0001f;
    AddOrMoveBattleMemDic(member);
  }
  if (const auto lineUp = RunLineUp()) {
    // RecordsIn returns a copy, so removing members does not disturb this loop.
    for (const int record : RecordsIn(*lineUp)) {
      if (std::ranges::count(members, record, &BattleMemberData::cardrecordId) == 0)
        lineUp->RemoveMember(record);
    }
  }
  membersRefreshed.Raise();
}

bool BattleModel::checkCorpsDie(const std::vector<CardStatus>& fighters) const {
  // With no members at all this is true.
  return std::ranges::all_of(members, [&](const BattleMemberData& member) {
    return member.IsFallen() ||
           std::ranges::count(fighters, member.cardrecordId, &CardStatus::id) > 0;
  });
}

void BattleModel::TakeWounds(const std::vector<CardStatus>& fighters) {
  const auto lineUp = RunLineUp();
  for (const CardStatus& one : fighters) {
    // The fallen leave the line-up but stay in `members` with no life, so that IsFallen can tell
    // them apart.
    if (one.hp == 0 && lineUp) lineUp->RemoveMember(one.id);
    fullSpirit[one.id] = one.mpMax;
    AddOrMoveBattleMemDic({one.id, Ratio(one.hp, one.hpMax), Ratio(one.mp, one.mpMax), true});
  }
}

void BattleModel::FillLineUp() const {
  const auto lineUp = RunLineUp();
  int places = lineUp ? CorpsDef::CORPS_SLEF_GENERAL_NUM - lineUp->num() : 0;
  if (places <= 0) return;
  std::vector<int> records = RecordsIn(*lineUp);
  for (const BattleMemberData& member : members) {
    // The count is tested last, so the fallen and those already placed use up no place. With two
    // places and three candidates, the third finds 0 and is skipped.
    if (member.IsFallen() || lineUp->GetMember(member.cardrecordId) || places-- <= 0) continue;
    // A card that is no longer owned uses up its place.
    if (GetModel<CardLibraryModel>().GetCard(member.cardrecordId))
      records.push_back(member.cardrecordId);
  }
  // Those already in the line-up come first in the list and the new ones follow.
  lineUp->SetCorpsMember(records);
}

// --- Rules

bool IsCleared(const std::map<int, int>& best, int campaign, int difficulty) {
  // A best of 3 covers difficulties 1 to 3; a campaign without an entry is not cleared.
  return best.contains(campaign) && best.at(campaign) >= difficulty;
}

std::string ReportOf(const std::vector<CardStatus>& units) {
  std::string text;
  for (const CardStatus& unit : units) {
    text += Format("{0}{1}:{2}:{3}", text.empty() ? "" : "|", unit.id, unit.LifeParts(), unit.mp);
  }
  return text;
}

std::string ReportOfFoes(const std::vector<CardStatus>& left, int wave, int roundMax,
                         const NpcTeams& waves) {
  std::vector<CardStatus> foes = left;
  // ReportOf writes `mp` unchanged, so the copies are converted beforehand.
  for (CardStatus& foe : foes) foe.mp = foe.SpiritParts();
  if (!foes.empty()) return Format("{0},{1}", wave, ReportOf(foes));
  // With no foes left the next fight begins at the following wave: of three rounds, clearing wave
  // 1 reports wave 2, and clearing wave 2 reports "0".
  const int next = wave + 1;
  if (next >= roundMax || next < 0 || next >= int(waves.size())) return "0";
  std::vector<CardStatus> fresh;
  // Life is reported as a share, so 1 of 1 stands for an unhurt foe.
  for (const int npc : waves[size_t(next)]) fresh.push_back({.id = npc, .hp = 1, .hpMax = 1});
  return Format("{0},{1}", next, ReportOf(fresh));
}

}  // namespace game
