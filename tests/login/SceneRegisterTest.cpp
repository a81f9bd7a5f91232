/*
 * Plays the scene in which a new player picks a name and then a lord, by pressing its widgets and
 * reading the requests that leave. A test first puts a scripted reply into answers under the id of
 * the request, then clicks, because the reply has to be there when the request goes out. A name
 * that the server accepts opens the choice of lords, a click on a lord opens a question in the
 * alert panel, and its OK button asks for the role. The random button goes to the role without
 * that question.
 */
#include <gmock/gmock.h>

#include "app/Toolkit.h"
#include "engine/play/TestInput.h"
#include "engine/widgets/text/TextInput.h"
#include "login/LoginTest.h"
#include "login/sdk/SDKListener.h"
#include "net/messages/Login.pb.h"
#include "ui/generals/GPreview.h"

namespace game {
namespace {

using testing::ElementsAre;

/// A new player before a server that says yes or no.
class SceneRegisterTest : public LoginTest {
 protected:
  SceneRegisterTest() {
    SwitchTo(SceneType::SceneRegister);
    game.Step();
  }
  // Paths start at the skin of whichever scene is current, and the result is dereferenced at once,
  // so the path has to exist there.
  Object& Find(const std::string& path) {
    return *SceneMgr::GetInstance().Current()->skin()->Find(path);
  }
  TextInput& Name() { return *Find("CreateNickName/InputNickName").Get<TextInput>(); }
  void Click(const std::string& path) {
    Pass(0.2);
    PointerEvents::Of(Find(path)).onClick();
    StepUntilQuiet();
  }
  // The position counts from zero while the country that is sent counts from one: ClickLord(1)
  // ends in country 2.
  void ClickLord(int position) {
    const auto lords = Find("CountryAdd").Below<GPreview>();
    PointerEvents::Of(lords.at(size_t(position))->GetObject()).onClick();
    StepUntilQuiet();
  }
  // The alert panel must already be open, since the panel and the part are both dereferenced.
  static Object& Alert(const char* part) {
    return *PanelMgr::GetInstance().GetPanelByName(PanelName::PanelAlert)->skin()->Find(part);
  }
  // A failed ASSERT leaves this helper, not the test that called it, so the test would go on
  // without the lords being shown.
  void ReachCountries() {
    answers[Msg::Reqcheckname_Pb] = ReplyOf({{Msg::Rescheckname_Pb, Encode(Common(1))}});
    Name().SetValue("云");
    Click("CreateNickName/BtnCreate");
    ASSERT_TRUE(Find("CountryAdd").IsActive());
  }
  std::vector<int> Countries() {
    std::vector<int> chosen;
    for (const auto& role : Asked(Msg::Reqactivation_Pb)) chosen.push_back(role.country());
    return chosen;
  }
};

TEST_F(SceneRegisterTest, ANameHasToBeFree) {
  Click("CreateNickName/BtnCreate");
  // An empty name is stopped before any request is sent.
  EXPECT_TRUE(AskedIds().empty());
  // Common(0) is the server's no and Common(1) its yes. After the no the field is emptied and the
  // lords stay hidden, but a second try in the same scene still gets through.
  answers[Msg::Reqcheckname_Pb] = ReplyOf({{Msg::Rescheckname_Pb, Encode(Common(0))}});
  Name().SetValue("云");
  Click("CreateNickName/BtnCreate");
  EXPECT_EQ(Name().Value(), "");
  EXPECT_FALSE(Find("CountryAdd").IsActive());
  ReachCountries();
  TakeErrors();  // developers read of the refused name
}

TEST_F(SceneRegisterTest, TwoAnswersBringTheLordsOnce) {
  answers[Msg::Reqcheckname_Pb] = ReplyOf(
      {{Msg::Rescheckname_Pb, Encode(Common(1))}, {Msg::Rescheckname_Pb, Encode(Common(1))}});
  Name().SetValue("云");
  Click("CreateNickName/BtnCreate");
  // One question gets two positive replies; a second build of the lords would leave six previews
  // instead of three.
  EXPECT_EQ(Find("CountryAdd").Below<GPreview>().size(), 3u);
}

TEST_F(SceneRegisterTest, TheNameThatWasFreeIsTakenWhateverWasTypedSince) {
  answers[Msg::Reqcheckname_Pb] = ReplyOf({{Msg::Rescheckname_Pb, Encode(Common(1))}});
  Name().SetValue("云");
  // Clicked directly, because Click would step until the reply had come, and the name has to
  // change while the question is still under way.
  PointerEvents::Of(Find("CreateNickName/BtnCreate")).onClick();
  Name().SetValue("云长");
  StepUntilQuiet();
  ClickLord(0);
  PointerEvents::Of(Alert("BtnOK")).onClick();
  StepUntilQuiet();
  ASSERT_EQ(Asked(Msg::Reqactivation_Pb).size(), 1u);
  EXPECT_EQ(Asked(Msg::Reqactivation_Pb)[0].name(), "云");
  TakeErrors();  // nobody has made the role
}

TEST_F(SceneRegisterTest, AQuestionComesBackWhenThePlayerDoesNotQuit) {
  ReachCountries();
  ClickLord(1);
  Pass(0.5);
  const std::string question = Alert("LabelText").Get<Label>()->Text();
  // Asked for twice, yet a single cancel below brings back the earlier question, so the second
  // call does not put another one on top.
  for (int i = 0; i < 2; ++i) SDKListener::GetInstance().OnShowExit();
  EXPECT_NE(Alert("LabelText").Get<Label>()->Text(), question);
  EXPECT_EQ(Time().TimeScale(), 0) << "a fight would run on behind the question";
  Pass(0.5);
  PointerEvents::Of(Alert("BtnCancel")).onClick();
  Pass(0.5);
  EXPECT_EQ(Time().TimeScale(), 1);
  EXPECT_EQ(Alert("LabelText").Get<Label>()->Text(), question);
  // The restored question still belongs to the lord clicked before the interruption, hence country
  // 2.
  PointerEvents::Of(Alert("BtnOK")).onClick();
  StepUntilQuiet();
  EXPECT_THAT(Countries(), ElementsAre(2));
  TakeErrors();  // nobody has made the role
}

TEST_F(SceneRegisterTest, ALordIsChosenAfterAQuestion) {
  ReachCountries();
  answers[Msg::Reqactivation_Pb] = ReplyOf({{Msg::Resactivation_Pb, Encode(Common(0))}});
  const auto answer = [this](const char* button) {
    Pass(0.5);
    PointerEvents::Of(Alert(button)).onClick();
    StepUntilQuiet();
    Pass(0.5);
  };
  ClickLord(1);
  answer("BtnCancel");
  EXPECT_THAT(Countries(), ElementsAre());
  // The selection is hidden again after a cancel, and below also after a refused role, so the
  // player can choose anew.
  EXPECT_FALSE(Find("CountryAdd/zhenyingxuanze").IsActive());
  ClickLord(1);
  answer("BtnOK");
  EXPECT_THAT(Countries(), ElementsAre(2));
  EXPECT_FALSE(Find("CountryAdd/zhenyingxuanze").IsActive());
  TakeErrors();  // developers read of the refused role
}

TEST_F(SceneRegisterTest, LuckChoosesOnce) {
  ReachCountries();
  answers[Msg::Reqactivation_Pb] = ReplyOf({{Msg::Resactivation_Pb, Encode(Common(1))}});
  Click("CountryAdd/BtnRandom");
  // The role is already asked for, so this click must neither open the alert nor send a second
  // request. The country is left unchecked because it is drawn by chance.
  ClickLord(0);
  EXPECT_FALSE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelAlert));
  EXPECT_TRUE(StepUntil([] { return CurrentScene() == SceneType::ScenePortal; }));
  EXPECT_EQ(Countries().size(), 1u);
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelExist(PanelName::PanelReadyGo));
}

}  // namespace
}  // namespace game
