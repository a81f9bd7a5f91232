/*
 * Checks the figure of a general where it is shown and how it behaves: tapped, dragged, exchanged,
 * scaled and hidden. GPreview keeps its figure below itself in the interface, while
 * GPreviewTexture is a picture there whose figure and camera stand under Root3D. The tests reach a
 * figure through its Clips, so another Clips means another figure, and a reference to one that is
 * gone turns false. The last test builds a figure without either view, to look at its attachment
 * points alone.
 */
#include "app/sound/SoundMgr.h"
#include "battle/model/units/GModelInfo.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/PuppetPart.h"
#include "engine/play/TestInput.h"
#include "engine/widgets/PictureWidget.h"
#include "support/AppTest.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/GPreview.h"
#include "ui/generals/GPreviewTexture.h"
#include "ui/generals/GeneralFigure.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

constexpr int kGuanYu = 42, kLiuBei = 41, kZhangFei = 43;

class GeneralViewTest : public AppTest {
 protected:
  GeneralViewTest() { PutWorldTables(); }

  // The second argument of SetGeneralByGId decides whether the figure has PersonAttachments; with
  // false it has none.
  GPreview& MakePreview(int general = kGuanYu) {
    GPreview& preview = LogicCommon::CreateGPreview();
    preview.GetObject().PutUnder(game.UiRoot());
    preview.SetGeneralByGId(general, true);
    return preview;
  }
  GPreviewTexture& MakePicture(Vector3 at) {
    Object& object = Object::Make("picture", game.UiRoot());
    object.SetPosition(at);
    object.Attach<PictureWidget>().SetSize(300, 400);
    return object.Attach<GPreviewTexture>();
  }
  // Gives an empty reference when the view has no figure.
  static Ref<Clips> ClipsOf(GeneralView& view) { return view.GetObject().FirstBelow<Clips>(); }

  TestInput hand;
};

TEST_F(GeneralViewTest, ShowsOffWhenTappedAndTurnsWhenDragged) {
  GPreview& preview = MakePreview();
  const Ref<Clips> clips = ClipsOf(preview);
  ASSERT_TRUE(clips);
  EXPECT_TRUE(clips->IsPlaying("idle"));

  const Vector3 facing = clips->GetObject().Forward();
  preview.SetRotateEnabled(false);
  hand.Drag(preview.GetObject(), {70, 0});
  EXPECT_EQ(clips->GetObject().Forward(), facing);
  preview.SetRotateEnabled(true);
  EXPECT_TRUE(clips->IsPlaying("idle")) << "a drag is no tap, also when it turns nothing";
  hand.Drag(preview.GetObject(), {70, 0});  // 60 beyond the slack
  EXPECT_TRUE(clips->IsPlaying("idle"));
  // The slack takes 10 of the 70, and the 60 left turn him by 30 degrees, half a degree for each
  // unit. The arc cosine gives the size of the angle, not its direction.
  EXPECT_NEAR(glm::degrees(std::acos(glm::dot(facing, clips->GetObject().Forward()))), 30, 1);

  // The scripted draw of 0 picks the attack, which brings its sound along.
  game.Random().Script({0});
  hand.Click(preview.GetObject());
  EXPECT_EQ(clips->Playing(), "attack");
  EXPECT_TRUE(Service<SoundMgr>().SoundIsPlaying("Battle/Swing3"));
  // Would draw another action if the tap counted, but a tap during an attack is passed over.
  game.Random().Script({1});
  hand.Click(preview.GetObject());
  EXPECT_EQ(clips->Playing(), "attack") << "he ends what he has begun";
  EXPECT_TRUE(RunUntil([&] { return clips->IsPlaying("idle"); }, 2));

  // A looped run has no end of its own, so the skill's action can start just by breaking it off. A
  // call may do that, unlike a tap.
  preview.PlayAction("run", ClipWrap::Loop);
  preview.PlayActionBySkillId(4201);
  EXPECT_EQ(clips->Playing(), "greatStrike");
  // This skill brings no action of its own, so what is playing goes on.
  preview.PlayActionBySkillId(1);
  EXPECT_EQ(clips->Playing(), "greatStrike");

  // With turning off alone the preview could still be dragged, to no effect. With both off it
  // takes no touch at all.
  preview.SetClickEnabled(false);
  preview.SetRotateEnabled(false);
  EXPECT_THROW(hand.Click(preview.GetObject()), CannotTouch);
}

TEST_F(GeneralViewTest, AnotherGeneralOrDressMakesANewFigure) {
  GPreview& preview = MakePreview();
  const Ref<Clips> first = ClipsOf(preview);
  // The same general with the same flag keeps the figure he has.
  preview.SetGeneralByGId(kGuanYu, true);
  EXPECT_EQ(ClipsOf(preview), first);
  preview.SetGeneralByGId(kLiuBei, true);
  // The old figure is gone within the call, without a step of the game.
  EXPECT_FALSE(first);
  const Ref<PersonAttachments> points = preview.GetObject().FirstBelow<PersonAttachments>();
  ASSERT_TRUE(points);
  for (const AttachmentDef grip : {AttachmentDef::Weapon1, AttachmentDef::Weapon2}) {
    ASSERT_EQ(points->At(grip)->ChildCount(), 1);
    EXPECT_EQ(points->At(grip)->FirstBelow<PuppetPart>()->File(), "kit/puppet/sword");
  }
  EXPECT_EQ(points->shadowGo()->Scale(), Vector3(2, 1, 2));

  // The same general with another flag is built anew, this time without attachment points.
  preview.SetGeneralByGId(kLiuBei, false);
  EXPECT_FALSE(preview.GetObject().FirstBelow<PersonAttachments>());
  // An unknown id takes the old figure away, puts none in its place and leaves one line in the
  // log.
  preview.SetGeneralByGId(99999);
  EXPECT_FALSE(ClipsOf(preview));
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"根据ID=99999找不到对应的武将数据"});
}

TEST_F(GeneralViewTest, KeepsWithinHisBounds) {
  GPreview& preview = MakePreview();
  preview.SetGeneralByGId(kGuanYu);  // 210 high
  EXPECT_EQ(preview.boxColliderHeight(), 210);
  // 420 / 210 gives a scale of 2.
  preview.SetMinHeight(420);
  EXPECT_FLOAT_EQ(preview.scale(), 2);
  // The bound set last wins over the minimum of 420 before it: 105 / 210 = 0.5.
  preview.SetMaxHeight(105);
  EXPECT_FLOAT_EQ(preview.scale(), 0.5f);
  preview.SetMaxHeight(300);
  EXPECT_FLOAT_EQ(preview.scale(), 0.5f) << "room enough: as he was";

  GPreviewTexture& picture = MakePicture({});
  picture.SetGeneralByGId(kGuanYu);
  // The preview's figure is below the interface root, so the first Clips under Root3D belongs to
  // the picture.
  const Ref<Object> figure = game.Root3D().FirstBelow<Clips>()->GetObject();
  EXPECT_FLOAT_EQ(figure->Scale().x, 1);
  // 336 for 2.1 units is 160 to the unit, so this bound is in the picture's measure, not in that
  // of the world. 168 / 336 = 0.5.
  picture.SetMaxHeight(168);  // 2.1 units are 336 high there
  EXPECT_FLOAT_EQ(figure->Scale().x, 0.5f);
  picture.SetMinHeight(336);
  EXPECT_FLOAT_EQ(figure->Scale().x, 1);
}

TEST_F(GeneralViewTest, PicturesAreTakenApartFromOneAnother) {
  // Lists the x of what holds each camera under Root3D. The places are 10 apart, which keeps one
  // figure out of the other's picture.
  const auto places = [&] {
    std::vector<float> all;
    for (const auto& camera : game.Root3D().Below<Camera>()) {
      all.push_back(camera->GetObject().Parent()->Position().x);
    }
    return all;
  };
  GPreviewTexture &first = MakePicture({}), &second = MakePicture({});
  EXPECT_EQ(places(), (std::vector<float>{1000, 1010}));
  first.GetObject().SetActive(false);
  EXPECT_EQ(places(), std::vector<float>{1010}) << "nobody looks at a hidden one";
  // Shown again, the first picture is back at 1000, not at a new place.
  first.GetObject().SetActive(true);
  EXPECT_EQ(places(), (std::vector<float>{1000, 1010}));
  first.GetObject().Destroy();
  second.GetObject().Destroy();
  game.Step();
  game.Step();
  EXPECT_EQ(places(), std::vector<float>());
  MakePicture({});
  // Places are not given out twice: with 1000 and 1010 both free again, the next picture still
  // goes to 1020.
  EXPECT_EQ(places(), std::vector<float>{1020});
}

TEST_F(GeneralViewTest, TheGroundPointFollowsTheFeetAndGoesWithTheFigure) {
  Object& field = Object::Make("field", game.Root3D());
  field.SetPosition({5, 1, 0});
  Object& figure = *CreateGeneral(*GModelInfoList::GetGModelInfo(kZhangFei));
  figure.PutUnder(field, {2, 0, 0});
  PersonAttachments& points = *figure.Get<PersonAttachments>();
  points.Init();
  points.CreateShadow(0.5f);
  // The second shadow replaces the first: one child remains, with the scale of the later call.
  points.CreateShadow(1);
  const Ref<Object> ground = points.At(AttachmentDef::UnderFeet);
  EXPECT_EQ(ground->ChildCount(), 1);
  EXPECT_EQ(points.shadowGo()->Scale(), Vector3(4, 1, 4));
  // The battle point is measured within the field, where the figure stands at 2. The world point
  // adds the field's own 5 and gives 7.
  EXPECT_NEAR(points.GetBodyBattlePoint().x, 2, 0.1f);
  EXPECT_NEAR(points.GetWorldPoint(AttachmentDef::Body).x, 7, 0.1f);

  points.At(AttachmentDef::Bip001)->MoveBy({3, 1, 0});
  game.Step();
  // The ground point takes over the sideways move, 2 + 3 = 5, but not the rise of 1, so the shadow
  // stays on the ground. Its place is measured in the field, not in the figure.
  EXPECT_EQ(ground->Position(), Vector3(5, 0, 0));
  figure.SetActive(false);
  EXPECT_FALSE(ground->IsActive());
  figure.Destroy();
  game.Step();
  EXPECT_FALSE(ground);
}

}  // namespace
}  // namespace game
