#pragma once
#include <string_view>
#include <vector>

namespace game {

/// Every full-screen scene of the client. The numbers are part of the data formats.
enum class SceneType {
  NULL_ = 0,
  ScenePortal = 1,
  SceneHealthAdvice = 2,
  SceneRegister = 4,
  SceneHome = 5,
  SceneCardLibrary = 6,
  SceneCardInfo = 7,
  SceneLuckyCard = 8,
  SceneComposition = 9,
  SceneAdvanced = 10,
  ScenePveMain = 12,
  SceneWarehouse = 13,
  SceneArena = 14,
  SceneMail = 15,
  SceneFriends = 16,
  SceneDaily = 17,
  SceneHandbook = 18,
  SceneAchievement = 20,
  ScenePay = 21,
  SceneShop = 22,
  SceneBiographies = 24,
  SceneExpeditionary = 26,
  SceneActivity = 27,
  SceneBattle = 28,
  SceneBattleSet = 29,
  SceneBattleMain = 30,
  SceneBossBattle = 31,
  SceneSkin = 32,
  SceneSkinShop = 33,
  SceneSign = 34,
  SceneSoulShop = 36,
  SceneFirstCharge = 38,
  SceneExplore = 41,
  SceneArmGroupMgr = 43,
  SceneArmGroupDup = 44,
  SceneArmGroupShare = 46,
  SceneAddCorps = 47,
  SceneCorpsMall = 48,
  SceneRedGift = 49,
  SceneEscort = 50,
  SceneIntercept = 51,
  SceneGoddess = 54,
  SceneEnchant = 53,
  SceneArmGroupTech = 55,
  SceneAGBossSelect = 56,
  SceneArmGroupTree = 57,
  SceneAGBoss = 58,
  SceneAGAuction = 59,
  SceneBestKing = 60,
  SceneBestKingMall = 61,
  SceneDrummerShop = 62,
  SceneCampWarInfo = 63,
  SceneCampWar = 64,
  SceneRank = 65,
  SceneCWIntegral = 67,
  SceneKingRiches = 70,
  SceneShare = 71,
  SceneScoreTopReward = 73,
  SceneLuckyCat = 75,
  SceneWillOpen = 76,
  SceneOnlineReward = 77,
  SceneMastery = 79,
  SceneReBirth = 80,
  SceneCity = 81,
  SceneGuideTeam = 83,
  SceneStateWar = 87,
  SceneStateWarsExploit = 88,
  SceneShopEntry = 90,
  SceneFriendShop = 91,
  SceneWealRewardEntry = 92,
  SceneRevenueRewardEntry = 93,
  SceneDivineTroops = 94,
  SceneMilitaryTactics = 95,
  SceneFaceBookReward = 96,
  SceneEquipShop = 97,
  ScenePveMainElites = 98,
  SceneSalePayGold = 99,
  SceneCardStarUp = 100,
  SceneTimeLimited = 101,
  SceneArmGroupWar = 102,
  SceneStarMansion = 103,
  SceneForge = 104,
  SceneCarnivalShop = 105,
  SceneCarnivalReward = 106,
  ScenePveMainHell = 107
};

/// The name of a value; also the object's name on screen. "" for a number without one.
std::string_view NameOf(SceneType value);
std::vector<SceneType> AllSceneTypes();

/// The scene on screen; models ask it before they bother anyone with news.
SceneType CurrentScene();
void SetCurrentScene(SceneType type);  // for the scene manager

}  // namespace game
