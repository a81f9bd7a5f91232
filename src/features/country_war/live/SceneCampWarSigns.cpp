// What the live scene shows around the field: counters, clocks and short-lived signs.
#include "app/time/TimeMgr.h"
#include "app/tools/Effects.h"
#include "engine/skins/Skin.h"
#include "features/country_war/live/SceneCampWar.h"
#include "features/country_war/model/WarWeek.h"

namespace game {
namespace {

constexpr TextId<1> kStageEndsIn{3233};
constexpr TextId<1> kEnemyLevelTip{3234};
constexpr TextId<1> kWarSoulTip{3235};
constexpr TextId<1> kWarCoinTip{3236};
constexpr TextId<1> kWarFeatTip{3237};
constexpr TextId kWaveIsDue{3238};
constexpr TextId<1> kNextWaveIn{3239};
constexpr TextId<1> kReviveIn{3240};

constexpr int kLastSecondsShown = 299;
constexpr double kReadyTipSeconds = 5, kBossWarningDelay = 0.2, kBossWarningSeconds = 3.8;

}  // namespace

// --- Counters

void SceneCampWar::ShowCounters() {
  enemyLevel->SetText(Format("LV {0}", EnemLv));
  souls->SetText(SoulNum);
  coins->SetText(CoinNum);
  feats->SetText(FeatNum);
}

void SceneCampWar::WireCounterTips() {
  const auto explain = [this](Part<Label>& counter, TextId<1> words) {
    PointerEvents::Of(counter->GetObject()).onPress = [this, &counter, words](bool isDown) {
      counterTip->GetObject().SetActive(isDown);
      counterTip->SetText(Text(words, counter->Text()));
      counterTipPlate->SetWidth(counterTip->Width() + 20);
      const float x = counter->GetObject().Parent()->Position().x;
      counterTip->GetObject().SetPosition({x - 100, -90, 0});
    };
  };
  explain(enemyLevel, kEnemyLevelTip);
  explain(souls, kWarSoulTip);
  explain(coins, kWarCoinTip);
  explain(feats, kWarFeatTip);
}

// --- Clocks

/// Counts only if the scene is opened within the last five minutes of the theater's sign-up.
void SceneCampWar::IsEnd() {
  const auto stage = Find<country_war_statusInfo>(WarWeek::SignUpOf(theaterId));
  const int left = stage ? stage->end - WeekTime::Now() - 1 : 0;
  if (left < 1 || left > kLastSecondsShown) return;
  overTip->GetObject().SetActive(true);
  overTime.Until(ServerNow() + left,
                 {.draw = [this](int s) { overTip->SetText(Text(kStageEndsIn, ClockText(s))); },
                  .end = [this] { overTip->GetObject().SetActive(false); }});
}

void SceneCampWar::SetRefNpcTime(int lastWave) {
  const int64_t infoNpcTime = country_war_configInfoList::GetValueByName("add_npc_interval") * 60LL;
  refleshTime.Until(UnixSeconds(lastWave) + infoNpcTime,
                    {.draw = [this](int s) { waveTime->SetText(Text(kNextWaveIn, ClockText(s))); },
                     .end = [this] { waveTime->SetText(Text(kWaveIsDue)); }});
}

void SceneCampWar::WaitToRevive(UnixSeconds until) {
  reliveAt = until;
  reliveTime->GetObject().SetActive(until > ServerNow());
  ReLiveTime.Until(until,
                   {.draw = [this](int s) { reliveTime->SetText(Text(kReviveIn, ClockText(s))); },
                    .end = [this] { reliveTime->GetObject().SetActive(false); }});
}

// --- Signs

/// Shows the player his side and the first enemies, once.
void SceneCampWar::IsSage() {
  if (std::exchange(hadInitStage, true)) return;
  const bool isRight = myCo == theater.countryB;
  readyTip->SetActive(true);
  readyTip->Find("right")->SetActive(isRight);
  readyTip->Find("left")->SetActive(!isRight);
  field->InitReadyTip(isRight, *readyTip->Find(isRight ? "enem/atkb" : "enem/atka"));
  After(kReadyTipSeconds, [this] { readyTip->SetActive(false); });
}

void SceneCampWar::ShowBossUI() {
  bossWarning = After(kBossWarningDelay, [this] {
    bossShow->SetActive(true);
    bossWarning = After(kBossWarningSeconds, [this] { bossShow->SetActive(false); });
  });
}

void SceneCampWar::StartRiver() {
  const Ref<Object> river =
      Skin::Make("Game/CampWar/RiverEffect", background->GetObject().Parent(), {568, 0, 0});
  river->Attach<UIParticle>().SetWidget(*skin()->Find("FieldBG/Background/scene2")->Get<Sprite>());
}

}  // namespace game
