#include "engine/text/Numbers.h"
#include "engine/widgets/text/TextInput.h"
#include "support/TouchTest.h"

namespace engine {
namespace {

class TextInputTest : public TouchTest {
 protected:
  TextInputTest() : field(MakeBlock("Field", {}, {300, 40}).Attach<TextInput>()) {
    field.label = Object::Make("Label", field.GetObject()).Attach<Label>();
    field.SetPrompt("your name");
    listener.On(field.changed, [this] { heard.push_back(field.Value()); });
  }
  TextInput& field;
};

TEST_F(TextInputTest, TypedTextGoesToTheFieldThatWasClicked) {
  EXPECT_EQ(field.label->Text(), "your name");
  EXPECT_THROW(hand.Type("x"), CannotTouch);
  hand.Click("Field");
  hand.Type("刘");
  hand.Type("备");
  EXPECT_EQ(field.label->Text(), "刘备");
  hand.Erase(2);
  EXPECT_EQ(Heard(), Lines({"刘", "刘备", "刘", ""}));
  EXPECT_EQ(field.label->Text(), "your name");
  hand.Click(Screen(400, 200));  // beside it
  EXPECT_THROW(hand.Type("x"), CannotTouch);
}

TEST_F(TextInputTest, TheCaretSaysWhereTextGoes) {
  field.SetValue("ac");
  hand.Click("Field");
  Input& input = Service<Input>();
  input.Edit(EditKey::Left);
  hand.Type("b");
  EXPECT_EQ(field.Value(), "abc");
  input.Edit(EditKey::Home);
  input.Edit(EditKey::Delete);
  input.Edit(EditKey::Erase);
  hand.Type("x");
  EXPECT_EQ(field.Value(), "xbc");
  input.Compose("ni");
  game.Step();
  EXPECT_EQ(field.label->Text(), "xnibc");
  const auto place = Service<Input>().WritingPlace();  // between "xni" and "bc"
  ASSERT_TRUE(place);
  EXPECT_NEAR(place->x, 568, 20);
  EXPECT_NEAR(place->y, 320, 2);
  EXPECT_EQ(field.Value(), "xbc");
  hand.Type("你");
  EXPECT_EQ(field.label->Text(), "x你bc");
  input.Edit(EditKey::Enter);
  game.Step();
  EXPECT_FALSE(field.IsSelected());
  EXPECT_FALSE(Service<Input>().WritingPlace());
}

TEST_F(TextInputTest, OnlyWhatIsAllowedAndFitsIsTaken) {
  hand.Click("Field");
  field.maxLength = 3;
  hand.Type("武将战争");
  EXPECT_EQ(field.Value(), "武将战");
  hand.Type("x");
  EXPECT_EQ(field.Value(), "武将战");
  field.allowed = AllowedText::WholeNumber;
  field.SetValue("a1-2");
  EXPECT_EQ(field.Value(), "12");
  Service<Input>().Edit(EditKey::Home);
  hand.Type("-");
  EXPECT_EQ(field.Value(), "-12");
}

TEST_F(TextInputTest, ALongLineShowsThePartAroundTheCaretWhileItIsWritten) {
  field.label->SetOverflow(Overflow::Cut);
  field.label->SetSize(100, 24);
  const std::string text = "[ff0000]the quick brown fox jumps over the lazy dog";
  field.SetValue(text);
  EXPECT_EQ(field.label->Text(), text);
  hand.Click("Field");
  EXPECT_TRUE(field.label->Text().ends_with("lazy dog"));
  EXPECT_FALSE(field.label->IsCut()) << field.label->Text();
  Service<Input>().Edit(EditKey::Home);
  game.Step();
  EXPECT_TRUE(field.label->Text().starts_with("[ff0000]"));
  Service<Input>().Select({});
  EXPECT_EQ(field.label->Text(), text);
}

TEST_F(TextInputTest, TheWholeTextIsMarkedAndWorkedOn) {
  Input& input = Service<Input>();
  const auto press = [&](char letter) { hand.Type(std::string(1, char(letter - 'A' + 1))); };
  field.SetValue("刘备");
  hand.Click("Field");
  press('X');
  EXPECT_EQ(field.Value(), "刘备") << "nothing was marked";
  press('A');
  hand.Type("关羽");
  EXPECT_EQ(field.Value(), "关羽");
  press('A');
  press('X');
  EXPECT_EQ(field.Value(), "");
  hand.Type("张飞");
  press('A');
  input.Edit(EditKey::Erase);
  hand.Type("张");
  press('A');
  hand.Click("Field");
  hand.Type("飞");
  EXPECT_EQ(field.Value(), "张飞");
  field.isSecret = true;
  press('A');
  press('X');
  EXPECT_EQ(field.Value(), "张飞") << "a secret does not leave its field";
}

TEST_F(TextInputTest, ANumberIsMarkedSoThatTheFirstDigitTakesItsPlace) {
  Input& input = Service<Input>();
  field.allowed = AllowedText::WholeNumber;
  const auto typedOver = [&](const std::function<void()>& before, const char* text) {
    field.SetValue("1");
    input.Select(field.GetObject());
    before();
    hand.Type(text);
    const std::string value = field.Value();
    input.Select({});
    return value;
  };
  const auto key = [&](EditKey pressed) { return [&, pressed] { input.Edit(pressed); }; };
  EXPECT_EQ(typedOver([] {}, "5"), "5");
  EXPECT_EQ(typedOver([&] { hand.Click("Field"); }, "5"), "5");
  EXPECT_EQ(typedOver([&] { input.Compose("5"); }, "5"), "5");
  EXPECT_EQ(typedOver([&] { field.SetValue("300"); }, "5"), "5") << "an answer came late";
  EXPECT_EQ(typedOver([] {}, "x"), "1") << "no number takes its place";
  EXPECT_EQ(typedOver(key(EditKey::Erase), "x"), "");
  EXPECT_EQ(typedOver(key(EditKey::End), "5"), "15");
  EXPECT_EQ(typedOver(key(EditKey::Left), "5"), "51");
  EXPECT_EQ(typedOver([&] { hand.Type("2"); }, "0"), "20");
  EXPECT_EQ(typedOver([&] { hand.Type("2"), hand.Click("Field"); }, "3"), "3");

  hand.Click("Field");
  input.Edit(EditKey::Enter);
  game.Step();
  EXPECT_FALSE(field.IsSelected());
  EXPECT_EQ(field.Value(), "3");
  hand.Click("Field");
  hand.Erase();
  input.Edit(EditKey::Enter);
  game.Step();
  EXPECT_TRUE(field.IsSelected()) << "Enter waits for the number";

  listener.On(field.changed, [&] {
    const int64_t number = ParseLong(field.Value()).value_or(0);
    if (!field.Value().empty()) field.SetValue(std::to_string(std::clamp(number, 1l, 50l)));
  });
  EXPECT_EQ(typedOver([&] { hand.Type("0"); }, "5"), "5") << "the lowest gives way";
  EXPECT_EQ(typedOver([&] { hand.Type("-"); }, "5"), "5");
  EXPECT_EQ(typedOver([&] { hand.Type("7"), hand.Type("0"); }, "0"), "50") << "the highest stays";
}

TEST_F(TextInputTest, ASecretIsShownAsDots) {
  field.isSecret = true;
  field.SetValue("密码1");
  EXPECT_EQ(field.label->Text(), "•••");
  EXPECT_EQ(field.Value(), "密码1");
}

TEST_F(TextInputTest, AHandlerThatSetsTheValueAgainComesToRest) {
  field.SetValue("5");
  Heard();
  listener.On(field.changed, [this] {
    if (field.Value().empty()) field.SetValue("0");
  });
  hand.Click("Field");
  hand.Erase();
  EXPECT_EQ(field.Value(), "0");
  EXPECT_EQ(Heard().size(), 2u);
  field.SetValue("0");
  EXPECT_EQ(Heard(), Lines());
}

TEST_F(TextInputTest, TabGoesRoundTheFieldsInReach) {
  MakeBlock("Covered", {0, -100, 0}, {300, 40}).Attach<TextInput>();
  MakeBlock("Cover", {0, -100, 0}, {300, 40}, 1);
  auto& password = MakeBlock("Password", {0, -200, 0}, {300, 40}).Attach<TextInput>();
  hand.Click("Field");
  Input& input = Service<Input>();
  input.Type("liubei");
  input.Edit(EditKey::NextField);
  input.Type("peach");
  input.Edit(EditKey::NextField);
  input.Type("1");
  input.Edit(EditKey::FieldBefore);
  input.Paste("园\r\n\t2");
  game.Step();
  EXPECT_EQ(field.Value(), "liubei1");
  EXPECT_EQ(password.Value(), "peach园2");
}

}  // namespace
}  // namespace engine
