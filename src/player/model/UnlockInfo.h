#pragma once
#include "app/tables/Tables.h"
#include "ui/model/PanelName.h"
#include "ui/model/SceneType.h"

namespace game {

/// When a feature opens, and how the player is told.
struct UnlockInfo {
  static constexpr TableSpec spec{.name = "unlock",
                                  .key = "id",
                                  .cacheAll = true,
                                  .bundle = ClientDB,
                                  .rows = "unlock",
                                  .attributes = true};
  int id = 0;
  std::string name;
  int unlockGuide = -1, unlockStage = -1, unlockLv = -1;  // -1 = no such condition
  std::string pic;   // in the dialog that announces it; empty = it is not announced
  std::string go;    // the command link that leads to it
  int showLock = 0;  // above 0 its entry shows while it is locked, with this kind of mark
  // The list of what opens next
  bool isNotice = false;
  std::string noticeContent, noticePic;
  // What it guards
  std::vector<SceneType> scenes;
  std::vector<PanelName> panels;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row.Optional("unlockGuide", unlockGuide);
    row.Optional("unlockStage", unlockStage);
    row.Optional("unlockLv", unlockLv);
    row.Optional("pic", pic);
    row.Optional("go", go);
    row.Optional("showLock", showLock);
    row.Optional("isNotice", isNotice);
    row.Optional("noticeContent", noticeContent);
    row.Optional("noticePic", noticePic);
    row.Optional("scenes", scenes);
    row.Optional("panels", panels);
  }
};

/// The rows that code names.
enum class UnlockId {
  FightHelp = 1,
  FightAuto = 2,
  DailyTask = 3,
  Chat = 4,
  CardCompose = 5,
  CardEquip = 6,
  CardStone = 7,
  Friends = 8,
  Achievement = 9,
  Activity_Chapter_100102 = 10,
  Activity_Chapter_100101 = 11,
  Activity_Chapter_100103 = 12,
  Explore = 13,
  Battle = 14,
  SceneBestKing = 15,
  Boss = 16,
  Union = 17,
  Escort = 18,
  Biography = 19,
  Enchant = 20,
  Sign = 21,
  Goddess = 22,
  Drummer = 23,
  CampWar = 24,
  LuckyCard = 25,
  SoulShop = 26,
  Shop = 27,
  Rank = 28,
  Handbook = 29,
  Reward = 30,
  Activity = 31,
  FightDouble = 32,
  KingRiches = 33,
  LuckCat = 34,
  TimeLimited = 35,
  Activity_Chapter_100104 = 41,
  Activity_Chapter_200101 = 42,
  Activity_Chapter_200102 = 43,
  Activity_Chapter_200103 = 44,
  City = 45,
  Mastery = 46,
  CardAdvanced = 47,
  Arena = 48,
  FightTriple = 49,
  CountryWar = 50,
  DivineTroops = 51,
  StarMansion = 52,
  StarLot = 53,
  Forge = 54,
};

}  // namespace game
