#include "net/Requests.h"
#include "net/ServerTest.h"
#include "net/messages/CountryWar.pb.h"
#include "support/UiTest.h"
#include "support/WrittenAssets.h"
#include "ui/Components.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

/// A whole screen as features write theirs: what it is made of, what its buttons do, how it draws
/// what the server says.
class PanelVote final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCampSupport,
                                   .skin = "PanelVote",
                                   .showStyle = Nomal,
                                   .maskStyle = None};

 private:
  struct VoterRow : Row {
    Part<Label> lblName{this, "lblName"}, lblLv{this, "lblLv"};
  };

  void OnInitDone() override {
    OnButtons("BtnSupport", [this](std::string_view kingdom) {
      server.Send(Msg::Reqdosupport, OnlyId(ToInt(kingdom)));
    });
    server.On(Msg::Rescwgetsupport_Pb, [this](auto& reply) { Choose(reply, reply.support()); });
    server.On(Msg::Resdosupport, [this](auto& reply, const Answer& answer) {
      const int voted = answer.template Asked<Reqonlyidint_Pb>().id();
      Choose(reply, reply.support() != 0 ? reply.support() : voted);
    });
  }
  void OnSetArgs(const Args&) override { server.Send(Msg::Reqcwgetsupport_Pb); }
  void Choose(const Rescwgetsupport_Pb& reply, int kingdom) {
    for (int i = 0; i < 3; ++i) {
      if (i < reply.cwsupport_size()) counts[i]->SetText(reply.cwsupport(i).num());
      marks[i]->SetActive(kingdom == i + 1);
      buttons[i]->SetActive(kingdom < 1 || kingdom > 3);
    }
    votes.Show(reply.cwsupport(), [](VoterRow& row, const Cwsupport& support) {
      row.lblName->SetText(support.country());
      row.lblLv->SetText(support.num());
    });
  }

  Parts<Label> counts{this, "Frame_{0}/Label", 0, 2};
  Parts<Object> marks{this, "Support{0}", 1, 3};
  Parts<Object> buttons{this, "BtnSupport{0}", 1, 3};
  List<VoterRow> votes{this, "PanelMove/Items", {.wrapType = UpSide}};
};

class VoteTest : public ServerTest {
 protected:
  VoteTest() {
    AddUiTypes(game.Types());
    std::string skin = "<skin><Panel/>";
    for (const char* i : {"0", "1", "2"}) {
      skin +=
          std::string("<node name=\"Frame_") + i + "\"><node name=\"Label\"><Label/></node></node>";
    }
    for (const char* i : {"1", "2", "3"}) {
      skin += std::string("<node name=\"Support") + i + "\" active=\"0\"/><node name=\"BtnSupport" +
              i + "\" at=\"" + i + "00,0\"><Sprite size=\"90,60\"/><TapBox/></node>";
    }
    assets.Write("PanelVote.skin.xml", skin + R"(
      <node name="PanelMove" at="-300,0"><Panel clip="0,0,300,300"/><ScrollView/>
        <node name="Items"><ItemList itemSize="300,60"/><ListInlay skin=""/>
          <node name="Item"><node name="lblName"><Label/></node><node name="lblLv"><Label/></node></node>
        </node>
      </node></skin>)");
  }

  static std::string Votes(int support, std::initializer_list<int> numbers) {
    Rescwgetsupport_Pb reply;
    reply.set_support(support);
    for (const int number : numbers) {
      auto& one = *reply.add_cwsupport();
      one.set_country(reply.cwsupport_size());
      one.set_num(number);
    }
    return Encode(reply);
  }

  WrittenAssets assets;
  TestInput hand;
};

TEST_F(VoteTest, AScreenAsksDrawsAndAnswersItsButtons) {
  answers[Msg::Reqcwgetsupport_Pb] = ReplyOf({{Msg::Rescwgetsupport_Pb, Votes(0, {7, 8, 9})}});
  answers[Msg::Reqdosupport] = ReplyOf({{Msg::Resdosupport, Votes(0, {7, 9, 9})}});
  const Ref<Object> skin = Open<PanelVote>().skin();
  const auto text = [&](const char* label) { return skin->Find(label)->Get<Label>()->Text(); };
  StepUntilQuiet();
  EXPECT_EQ(text("Frame_1/Label"), "8");
  EXPECT_EQ(text("PanelMove/Items/2/lblLv"), "9");

  hand.Click("BtnSupport2");
  StepUntilQuiet();
  EXPECT_EQ(text("Frame_1/Label"), "9");
  EXPECT_TRUE(skin->Find("Support2")->IsActive());
  EXPECT_FALSE(skin->Find("BtnSupport3")->IsActive());
}

}  // namespace
}  // namespace game
