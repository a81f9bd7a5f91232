#include "ui/model/SceneType.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

constexpr std::pair<int, std::string_view> sceneNames[] = {{0, "NULL"},
                                                           {1, "ScenePortal"},
                                                           {2, "SceneHealthAdvice"},
                                                           {4, "SceneRegister"},
                                                           {5, "SceneHome"},
                                                           {6, "SceneCardLibrary"},
                                                           {7, "SceneCardInfo"},
                                                           {8, "SceneLuckyCard"},
                                                           {9, "SceneComposition"},
                                                           {10, "SceneAdvanced"},
                                                           {12, "ScenePveMain"},
                                                           {13, "SceneWarehouse"},
                                                           {14, "SceneArena"},
                                                           {15, "SceneMail"},
                                                           {16, "SceneFriends"},
                                                           {17, "SceneDaily"},
                                                           {18, "SceneHandbook"},
                                                           {20, "SceneAchievement"},
                                                           {21, "ScenePay"},
                                                           {22, "SceneShop"},
                                                           {24, "SceneBiographies"},
                                                           {26, "SceneExpeditionary"},
                                                           {27, "SceneActivity"},
                                                           {28, "SceneBattle"},
                                                           {29, "SceneBattleSet"},
                                                           {30, "SceneBattleMain"},
                                                           {31, "SceneBossBattle"},
                                                           {32, "SceneSkin"},
                                                           {33, "SceneSkinShop"},
                                                           {34, "SceneSign"},
                                                           {36, "SceneSoulShop"},
                                                           {38, "SceneFirstCharge"},
                                                           {41, "SceneExplore"},
                                                           {43, "SceneArmGroupMgr"},
                                                           {44, "SceneArmGroupDup"},
                                                           {46, "SceneArmGroupShare"},
                                                           {47, "SceneAddCorps"},
                                                           {48, "SceneCorpsMall"},
                                                           {49, "SceneRedGift"},
                                                           {50, "SceneEscort"},
                                                           {51, "SceneIntercept"},
                                                           {54, "SceneGoddess"},
                                                           {53, "SceneEnchant"},
                                                           {55, "SceneArmGroupTech"},
                                                           {56, "SceneAGBossSelect"},
                                                           {57, "SceneArmGroupTree"},
                                                           {58, "SceneAGBoss"},
                                                           {59, "SceneAGAuction"},
                                                           {60, "SceneBestKing"},
                                                           {61, "SceneBestKingMall"},
                                                           {62, "SceneDrummerShop"},
                                                           {63, "SceneCampWarInfo"},
                                                           {64, "SceneCampWar"},
                                                           {65, "SceneRank"},
                                                           {67, "SceneCWIntegral"},
                                                           {70, "SceneKingRiches"},
                                                           {71, "SceneShare"},
                                                           {73, "SceneScoreTopReward"},
                                                           {75, "SceneLuckyCat"},
                                                           {76, "SceneWillOpen"},
                                                           {77, "SceneOnlineReward"},
                                                           {79, "SceneMastery"},
                                                           {80, "SceneReBirth"},
                                                           {81, "SceneCity"},
                                                           {83, "SceneGuideTeam"},
                                                           {87, "SceneStateWar"},
                                                           {88, "SceneStateWarsExploit"},
                                                           {90, "SceneShopEntry"},
                                                           {91, "SceneFriendShop"},
                                                           {92, "SceneWealRewardEntry"},
                                                           {93, "SceneRevenueRewardEntry"},
                                                           {94, "SceneDivineTroops"},
                                                           {95, "SceneMilitaryTactics"},
                                                           {96, "SceneFaceBookReward"},
                                                           {97, "SceneEquipShop"},
                                                           {98, "ScenePveMainElites"},
                                                           {99, "SceneSalePayGold"},
                                                           {100, "SceneCardStarUp"},
                                                           {101, "SceneTimeLimited"},
                                                           {102, "SceneArmGroupWar"},
                                                           {103, "SceneStarMansion"},
                                                           {104, "SceneForge"},
                                                           {105, "SceneCarnivalShop"},
                                                           {106, "SceneCarnivalReward"},
                                                           {107, "ScenePveMainHell"}};

SceneType current = SceneType::NULL_;

}  // namespace

SceneType CurrentScene() { return current; }
void SetCurrentScene(SceneType type) { current = type; }

std::string_view NameOf(SceneType value) {
  const auto* found = std::ranges::find(sceneNames, static_cast<int>(value),
                                        &std::pair<int, std::string_view>::first);
  return found == std::end(sceneNames) ? std::string_view() : found->second;
}

std::vector<SceneType> AllSceneTypes() {
  std::vector<SceneType> all;
  for (const auto& [number, name] : sceneNames) all.push_back(static_cast<SceneType>(number));
  return all;
}

}  // namespace game
