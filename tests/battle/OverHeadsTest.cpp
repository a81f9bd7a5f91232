/*
 * Checks the texts, life bars and camera of a fight on the Battlefield2D skin. The tests heal, hit
 * or cast through the fight, advance it where texts have to be placed or moved, and read the
 * HeadTop objects below the hud in the order they came up. Positions are in units of the hud, 100
 * of which make one of the world. What has to stay uncovered is given to KeepClear before the
 * texts appear.
 */
#include "battle/unit/HpLogic.h"
#include "engine/skins/Skin.h"
#include "support/FightTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OverHeads : public BattleTest {
 protected:
  /// Returns "HeadTop_Crit -120/32": each shown text with its words and their size.
  std::vector<std::string> Texts() const {
    std::vector<std::string> all;
    for (const Ref<HeadTop>& text : hud->Below<HeadTop>()) {
      const Label& label = *text->Find("Body/Label")->Get<Label>();
      all.push_back(
          Format("{0} {1}/{2}", text->GetObject().Name(), label.Text(), label.FontSize()));
    }
    return all;
  }

  Ref<Object> hud = Skin::Make("Game/Player/Battlefield/Battlefield2D", game.UiRoot());
  // The fight is built on the hud and both persons come from the fight, so these members have to
  // be declared in this order.
  PracticeFight fight{hud};
  Person& ours = fight.Attacker();
  Person& foe = fight.Defender({.hp = 100'000});
};

TEST_F(OverHeads, EachOutcomeHasItsText) {
  const SkillRow plain = PracticeSkill().Make();
  const SkillRow great = PracticeSkill{.useType = SkillType::Active1}.Make();
  struct Case {
    const SkillDetailInfo* skill;
    int value;
    std::string flags, shown;
  };
  // Without a skill a plain hit shows nothing, while a crit or a block does. An absorbed crit
  // reads as absorbed at value 0 and as a crit at 5, and a blow with no flag at all is a miss.
  const Case cases[] = {{nullptr, 120, "hit", ""},
                        {plain.get(), 120, "hit", "HeadTop_Value -120/32"},
                        {great.get(), 120, "hit", "HeadTop_Value -120/44"},
                        {nullptr, 0, "hit crit absorb", "HeadTop_Absorb 吸收/24"},
                        {nullptr, 5, "hit crit absorb", "HeadTop_Crit -5/32"},
                        {nullptr, 7, "hit block", "HeadTop_Block -7/32"},
                        {nullptr, 0, "hit dodge", "HeadTop_Dodge 闪避/24"},
                        {nullptr, 0, "", "HeadTop_Miss 未命中/24"}};
  for (const Case& one : cases) {
    const auto has = [&](const char* flag) { return one.flags.find(flag) != std::string::npos; };
    HpDamage hit;
    hit.target = &foe;
    hit.skillDetailInfo = one.skill;
    hit.style = one.skill ? AttackStyle::Skill : AttackStyle::Attack;
    std::tie(hit.hit, hit.crit, hit.block, hit.dodge, hit.absorb) =
        std::tuple(has("hit"), has("crit"), has("block"), has("dodge"), has("absorb"));
    hit.SetValue(one.value);
    foe.personAffect.BeHpDamage(hit);
    EXPECT_EQ(Texts(), one.shown.empty() ? std::vector<std::string>() : std::vector{one.shown});
    // A second clears the text, so the next case finds its own one alone.
    fight.Advance(1);
  }
  // Seven of the eight cases show a text and two of these are HeadTop_Value, which leaves six
  // kinds.
  EXPECT_EQ(hud->Find("Texts")->ChildCount(), 6);  // one of each kind has served all
}

TEST_F(OverHeads, OlderTextsMakeRoomAndAllFollowTheHead) {
  fight.Heal(ours, foe, 120);
  foe.personAffect.BeMp(-5);
  foe.personAffect.TextCue({"攻击 5", true});
  EXPECT_THAT(Texts(),
              ElementsAre("HeadTop_Value 120/32", "HeadTop_Value -5/24", "HeadTop_Text 攻击 5/20"));
  const auto texts = hud->Below<HeadTop>();
  const auto place = [&](size_t i) { return texts[i]->GetObject().Position(); };
  // The newest text stands lowest, and each new one lifts the older by 24: the first is up by 48,
  // the second by 24.
  EXPECT_NEAR(place(0).y - place(2).y, 48, 0.01);
  EXPECT_NEAR(place(1).y - place(2).y, 24, 0.01);
  const float before = place(0).x;
  foe.MoveBy(-1);
  fight.Advance(0.025f);
  EXPECT_NEAR(place(0).x - before, -100, 0.1);
}

TEST_F(OverHeads, AHailOfNumbersStaysReadable) {
  for (int i = 0; i < 8; ++i) fight.Heal(ours, foe, 120);
  fight.Advance(0.05f);
  std::vector<engine::Rect> shown;
  for (const Ref<HeadTop>& text : hud->Below<HeadTop>()) shown.push_back(text->Box());
  ASSERT_EQ(shown.size(), 8u);
  // Two boxes overlap when their centres are nearer than half their summed sizes on both axes. The
  // 1 taken off lets edges touch: boxes 40 wide collide below 39. Each box also meets itself at
  // distance 0, hence the count of 1.
  for (const engine::Rect& one : shown) {
    EXPECT_EQ(std::ranges::count_if(
                  shown,
                  [&](const engine::Rect& other) {
                    return std::abs(one.x + one.width / 2 - other.x - other.width / 2) <
                               (one.width + other.width) / 2 - 1 &&
                           std::abs(one.y + one.height / 2 - other.y - other.height / 2) <
                               (one.height + other.height) / 2 - 1;
                  }),
              1)
        << "only itself";
  }
}

TEST_F(OverHeads, OnlyGreatSkillsAndFullChainsAreNamed) {
  const PracticeSkill ball{.execute = "17", .person = "1", .useType = SkillType::Active2};
  const auto badges = [&] {
    std::vector<std::string> all;
    for (const Ref<HeadTop>& text : hud->Below<HeadTop>()) {
      if (const auto badge = text->Find("Body/Type"))
        all.push_back(badge->Get<Sprite>()->SpriteName());
    }
    return all;
  };
  fight.Cast(ours, ball, 2);
  EXPECT_THAT(badges(), IsEmpty());
  fight.Cast(ours, ball, 3);
  fight.Cast(ours, {.execute = "17", .person = "1", .useType = SkillType::Active1});
  EXPECT_THAT(badges(), ElementsAre("3xiao", "aoyi"));
}

TEST_F(OverHeads, NothingHidesTheFacesOfACrowd) {
  // They stand in front of a third, whose head is above theirs.
  fight.Attacker({.x = 0.2f});
  Person& behind = fight.Attacker({.x = 0.4f});
  behind.GetObject().SetPosition({0.4f, 0, PlayerDef::INIT_POS[5].z});
  fight.Cast(ours, {.execute = "17", .person = "1", .useType = SkillType::Active1});
  fight.Heal(ours, ours, 123456);
  fight.Heal(foe, foe, 123456);
  fight.Advance(0.025f);
  // Texts are numbered in the order of the calls above: 0 is the name of the cast, 1 the heal of
  // ours, 2 that of the foe.
  const auto box = [&](size_t i) { return hud->Below<HeadTop>()[i]->Box(); };
  const auto head = [&](const Person& unit) {
    return hud->Find("Texts")->ToLocal(Battlefield2D::HeadPoint(unit));
  };
  EXPECT_GT(box(0).y, head(behind).y);
  EXPECT_LT(box(1).x + box(1).width, head(ours).x + 30) << "ours run to the left";
  EXPECT_GT(box(2).x, head(foe).x - 30) << "theirs to the right";
}

TEST_F(OverHeads, ATallBossIsNamedBesideHisBar) {
  Object& bar = Object::Make("Bar", hud);
  // The bar's lower edge is at 212 - 74 / 2 = 175, which is the limit checked below with half a
  // unit to spare.
  bar.SetPosition({0, 212, 0});
  bar.Attach<Sprite>().SetSize(1000, 74);
  fight.field().bf2D->KeepClear(bar);
  foe.GetObject().SetScale(Vector3(1.4f));
  fight.Cast(foe, {.execute = "17", .person = "1", .useType = SkillType::Active1});
  foe.personAffect.TextCue({"攻击 5", true});
  fight.Advance(0.025f);
  const auto texts = hud->Below<HeadTop>();
  ASSERT_EQ(texts.size(), 2u);
  const float head = hud->Find("Texts")->ToLocal(Battlefield2D::HeadPoint(foe)).y;
  ASSERT_GT(head, 140) << "his head reaches the bar";
  for (const Ref<HeadTop>& text : texts) {
    EXPECT_LE(text->Box().y + text->Box().height, 175.5f) << text->GetObject().Name();
    EXPECT_GT(text->Box().y, head - 80) << text->GetObject().Name();
  }
}

TEST_F(OverHeads, ThePressOfNumbersLeavesTheCounterFree) {
  Object& counter = Object::Make("Counter", hud);
  const Vector3 head = hud->Find("Texts")->ToLocal(Battlefield2D::HeadPoint(foe));
  counter.SetPosition({head.x + 30, head.y + 30, 0});
  counter.Attach<Sprite>().SetSize(120, 60);
  fight.field().bf2D->KeepClear(counter);
  constexpr int kMoreThanFit = 60;
  for (int i = 0; i < kMoreThanFit; ++i) fight.Heal(foe, foe, 123456);
  fight.Advance(0.025f);
  const auto texts = hud->Below<HeadTop>();
  ASSERT_EQ(texts.size(), size_t(kMoreThanFit));
  const Vector3 middle = counter.Position();
  for (const Ref<HeadTop>& text : texts) {
    const engine::Rect box = text->Box();
    // The counter reaches 60 to each side and 30 up and down from its middle; 59 and 29 tolerate
    // an overlap of 1. A box is clear as soon as it lies beyond one of the four edges.
    const bool isClear = box.y >= middle.y + 29 || box.y + box.height <= middle.y - 29 ||
                         box.x >= middle.x + 59 || box.x + box.width <= middle.x - 59;
    EXPECT_TRUE(isClear) << box.x << ' ' << box.y;
  }
}

TEST_F(OverHeads, ALifeBarShowsAfterAHitWithATrail) {
  Object& bar = *hud->Find("Bars/HpStatus_attacker_50");
  const auto fills = [&] {
    return std::pair(bar.Find("Life")->Get<ProgressBar>()->Value(),
                     bar.Find("Trail")->Get<ProgressBar>()->Value());
  };
  EXPECT_FALSE(bar.IsActive());
  // Full life is 1000 here, so 250 fills a quarter at once. The trail falls from 1 by 0.6 a
  // second, which is 0.15 in the first 0.25 s and leaves 0.85.
  ours.personModel.SetHp(250);
  EXPECT_NEAR(bar.WorldPosition().x, Battlefield2D::HeadPoint(ours).x, 0.001f);  // from the start
  fight.Advance(0.25f);
  EXPECT_EQ(fills().first, 0.25f);
  EXPECT_NEAR(fills().second, 0.85f, 0.001f);
  // This makes 2.35 s since the hit, just short of 1.25 + 1.2 = 2.45; the next 0.25 s lead into
  // the fading.
  fight.Advance(2.1f);  // it has caught up after 1.25 s and stays 1.2 s more
  EXPECT_EQ(std::pair(bar.IsActive(), bar.Alpha()), std::pair(true, 1.f));
  fight.Advance(0.25f);
  EXPECT_LT(bar.Alpha(), 1);
  // A change of life brings the bar back to full alpha and starts its time afresh. The trail
  // doesn't stay below a risen life, so both read 0.5.
  ours.personModel.SetHp(500);  // in the midst of its fading
  fight.Advance(1);
  EXPECT_EQ(std::tuple(bar.IsActive(), bar.Alpha(), fills()),
            std::tuple(true, 1.f, std::pair(0.5f, 0.5f)));
  fight.Advance(1);
  EXPECT_FALSE(bar.IsActive());
  ours.ToDie();
  EXPECT_FALSE(bar.IsActive());
}

TEST_F(OverHeads, TheCameraGlidesToItsTarget) {
  BattlefieldView& view = fight.field().view;
  std::string heard;
  Listeners ears(fight);
  ears.On(view.onMove, [&] { heard += "m"; });
  ears.On(view.onReachTarget, [&] { heard += "!"; });
  view.SetX(10);
  view.xTarget = 10.5f;
  game.Step(0.1);
  // The first 0.1 s covers 0.32 of the 0.5, nearly two thirds. Two more steps end the way, and the
  // arrival is told once, after the last move.
  EXPECT_FLOAT_EQ(view.x(), 10.32f);
  game.Step(0.1, 2);
  EXPECT_EQ(heard, "mmm!");
  EXPECT_NEAR(fight.field().WorldToUI({11.5f, 0, PlayerDef::INIT_POS[0].z}).x / hud->WorldScale().x,
              100, 0.1);
  // The listeners write to heard, which ends with this body, while the view belongs to the
  // fixture's fight and lives on.
  ears.Clear();
}

}  // namespace
}  // namespace game
