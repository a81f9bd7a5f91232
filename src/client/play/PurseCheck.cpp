#include "client/play/PurseCheck.h"

#include "app/start/AppData.h"
#include "cards/model/CardLibraryModel.h"
#include "client/play/Stage.h"
#include "engine/play/Play.h"
#include "engine/web/WebClient.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "world/LocalWorld.h"

namespace game {
namespace {

// Some screens add a reward up only when its animation has ended: a wheel may turn for 16 seconds.
constexpr double kTimeToCount = 20;

/// What the client believes that the player owns.
Items OwnedByClient() {
  using enum ItemType;
  const UserModel& user = GetModel<UserModel>();
  Items owned{{Coin, 0, user.coin},
              {Gold, 0, user.gold},
              {Action, 0, user.action},
              {Friendship, 0, user.friendly},
              {SkillPoint, 0, user.skill_point},
              {GeneralSoul, 0, user.general_return},
              {Feats, 0, user.countywar_feat},
              {CarnivalCoin, 0, user.carnivalCoin},
              {Lv, 0, user.lv},
              {VipLv, 0, user.vipLv}};
  if (!user.lvIsFull()) owned.emplace_back(Exp, 0, user.exp);
  for (const PropRecord& record : GetModel<PropWarehouseModel>().GetPropList()) {
    owned.emplace_back(record->item_type, record->item_id, record->item_num);
  }
  for (const CardRecord& card : GetModel<CardLibraryModel>().CardList()) {
    owned.emplace_back(Card, card->cardid, 1);
  }
  return owned;
}

using Counts = std::map<std::pair<ItemType, int>, int>;

Counts Summed(const Items& items) {
  Counts counts;
  for (const ItemData& item : items) counts[{item.type, item.id}] += item.num;
  return counts;
}

std::string Differences(LocalWorld& world) {
  const std::string& uid = AppData::Get().uid;
  Counts client = Summed(OwnedByClient()), things = Summed(world.Things(uid));
  for (const auto& [item, count] : things) client.emplace(item, 0);
  std::string differences;
  for (const auto& [item, counted] : client) {
    const auto [type, id] = item;
    const int real = ItemData::IDValid(type) ? things[item] : world.Has(uid, type);
    if (counted == real || counted == -1) continue;  // -1: the client has not asked for it yet
    differences += Format(" {0} {1}: {2} here, {3} in the world;", NameOf(type), id, counted, real);
  }
  return differences;
}

void ComparePurses(Play& play, LocalWorld& world) {
  const auto isAnswered = [] { return Service<WebClient>().IsIdle(); };
  play.Until(isAnswered, Play::kPatience);
  GetLogic<LogicUser>().ReqUserPrivilege();  // its reply carries the news, and sets no purse
  play.Frame();
  play.Until(isAnswered, Play::kPatience);
  const auto differences = [&] { return IsInGame() ? Differences(world) : ""; };
  if (play.Until([&] { return differences().empty(); }, kTimeToCount)) return;
  throw PlayFailure("the purses differ:" + differences());
}

}  // namespace

void AddPurseCheck(Play& play, LocalWorld& world) {
  play.AddStep("purses", [&](PlayLine&) { ComparePurses(play, world); });
  play.atEnd = [&] {
    const bool isLoaded = IsInGame() && GetModel<UserModel>().lv > 0 &&
                          !PanelMgr::GetInstance().GetPanelExist(PanelName::PanelReadyGo);
    if (isLoaded && !world.WasDisturbed() && !play.HasRun("extremes")) ComparePurses(play, world);
  };
}

}  // namespace game
