/*
 * Fills a window for trying out battles from static forms and writes each change straight back. As
 * the forms outlive the window, a window opened later shows the same texts and team.
 */
#include "app/tools/InputT.h"

#include "engine/text/Format.h"

namespace game {

InputT::Form InputT::forms[2]{{.team = Attacker}, {.team = Defender}};

void InputT::DescribeFields(engine::Fields& fields) { fields.Add("windowID", &InputT::windowID); }

void InputT::Created() {
  // Window 2 uses the second form and keys F5 to F8; any other number uses the first form and F1
  // to F4.
  Form& form = forms[windowID == 2];
  for (int i = 0; i < 4; ++i) {
    const int key = i + (windowID == 2 ? 5 : 1);
    const char* deed = i < 3 ? "点击F{0}释放技能" : "点击F{0}产生技能球";
    GetObject().Find(Format("Key{0}", i))->Get<Label>()->SetText(Format(deed, key));
    KeepIn(form.skills[size_t(i)], Format("Skill{0}", i));
    if (i < 3) KeepIn(form.multiples[size_t(i)], Format("Multiple{0}", i));
  }
  for (const Team team : {Attacker, Defender}) {
    PointerEvents::Of(*GetObject().Find(Format("Team{0}", team))).onClick = [this, &form, team] {
      form.team = team;
      ShowTeam();
    };
  }
  ShowTeam();
}

void InputT::KeepIn(std::string& text, const std::string& field) {
  const Ref<TextInput> input = GetObject().Find(field)->Get<TextInput>();
  input->SetValue(text);
  // The handler keeps a reference to `text`, which must outlive this component; the static forms
  // do.
  On(input->changed, [&text, input] { text = input->Value(); });
}

void InputT::ShowTeam() {
  for (const Team team : {Attacker, Defender}) {
    const bool isChosen = forms[windowID == 2].team == team;
    GetObject().Find(Format("Team{0}/Chosen", team))->SetActive(isChosen);
  }
}

}  // namespace game
