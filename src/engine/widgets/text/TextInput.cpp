/*
 * Keeps a value and a caret, counted in characters rather than bytes, and redraws a label from
 * both. Typing, editing keys and SetValue go through Put, which stores the text, drops the mark,
 * redraws and raises `changed` if the text is a new one. No field says whether the text is marked:
 * it is while the label has a child named "Mark". The label has to show the new text before a mark
 * or the caret is placed, since both are measured from its layout.
 */
#include "engine/widgets/text/TextInput.h"

#include "engine/draw/cameras/Camera.h"
#include "engine/host/Host.h"
#include "engine/objects/Engine.h"
#include "engine/text/Numbers.h"
#include "engine/text/Utf8.h"
#include "engine/widgets/PictureWidget.h"

namespace engine {
namespace {

constexpr std::string_view kDot = "•";
constexpr double kBlink = 0.5;
constexpr float kPromptAlpha = 0.55f;  // it is no value yet
const Color kMarkColor(0.25f, 0.5f, 0.72f, 0.35f);

// What Ctrl with a letter types, as in a terminal.
constexpr std::string_view kMarkAll = "\x01", kCopy = "\x03", kCut = "\x18";

// Asks the input what lies at the middle of the field's tap box on the screen. A field whose
// middle is covered by another object is thus out of reach, even if its edges are free.
bool IsInReach(const TextInput& field) {
  const Ref<TapBox> box = field.Get<TapBox>();
  const Ref<Camera> camera = Engine::Get().UiCamera().Get<Camera>();
  if (!field.IsEnabled() || !box || !camera) return false;
  const Rect area = box->LocalRect();
  const Object& object = field.GetObject();
  const Vector3 middle = object.ToWorld({area.x + area.width / 2, area.y + area.height / 2, 0});
  return Service<Input>().ObjectAt(camera->ToScreen(middle)) == &object;
}

/// Lies over the words while all of them are marked. The next key works on the whole text then.
Ref<Object> MarkOf(const TextInput& field) {
  return field.label ? field.label->GetObject().Find("Mark") : nullptr;
}

void Unmark(const TextInput& field) {
  if (const Ref<Object> mark = MarkOf(field)) mark->Destroy();
}

void MarkAll(const TextInput& field) {
  // The old mark goes first, so that marking twice doesn't stack two. An empty value gets none:
  // the label shows the prompt then.
  Unmark(field);
  if (!field.label || field.Value().empty()) return;
  const Label& label = *field.label;
  const Rect words = label.WordsRect();
  Object& mark = Object::Make("Mark", label.GetObject());
  mark.SetPosition({words.x + words.width / 2, words.y + words.height / 2, 0});
  auto& picture = mark.Attach<PictureWidget>();
  picture.SetPicture(Picture::Blank(5, 5));
  // Rounded up, so that the last part of a pixel is covered, too: words 40.3 wide get a mark of
  // 41.
  picture.SetSize(int(std::ceil(words.width)), int(std::ceil(words.height)));
  picture.SetColor(kMarkColor);
  picture.SetDepth(label.Depth() + 1);
}

/// A number is written anew rather than mended: one that the player comes to or clicks is marked.
void MarkIfNumber(const TextInput& field) {
  field.allowed == AllowedText::WholeNumber ? MarkAll(field) : Unmark(field);
}

}  // namespace

void TextInput::DescribeFields(Fields& fields) {
  fields.Add("label", &TextInput::label)
      .Add("prompt", &TextInput::Prompt, &TextInput::SetPrompt)
      .Add("maxLength", &TextInput::maxLength)
      .Add("allowed", &TextInput::allowed)
      .Add("isSecret", &TextInput::isSecret)
      .Add("value", &TextInput::Value, &TextInput::SetValue);
}

void TextInput::Created() {
  // A label that the skin has set is kept; otherwise the first one below this object serves.
  if (!label) label = GetObject().FirstBelow<Label>(Sweep::All);
  On(PointerEvents::Of(GetObject()).click, [this] { MarkIfNumber(*this); });
  Show();
}

void TextInput::Disabled() {
  if (IsSelected()) Service<Input>().Select({});
}

// --- Its text

std::string TextInput::Allowed(std::string_view text) const {
  // A minus counts only while nothing has been kept before it: "a-1-2" becomes "-12", and "1-2"
  // becomes "12". A lone "-" passes, so a number can be begun with it. Going byte by byte is
  // enough, as no byte of a longer UTF-8 character equals a digit or a minus.
  if (allowed == AllowedText::Any) return std::string(text);
  std::string number;
  for (const char letter : text) {
    if ((letter >= '0' && letter <= '9') || (letter == '-' && number.empty())) number += letter;
  }
  return number;
}

void TextInput::SetValue(std::string text) {
  const size_t length = maxLength > 0 ? size_t(maxLength) : size_t(-1);
  // Filtered first, then cut, so that letters left out take no room: with a highest length of 3,
  // "12a34" becomes "1234" and then "123", not "12".
  text = CutCharacters(Allowed(text), 0, length);
  const size_t end = CharacterCount(text);
  // The lowest number, which took the place of a typed 0, gives way to the next digit. The highest
  // doesn't: who types too many digits would begin anew.
  const bool isRaised = IsSelected() && allowed == AllowedText::WholeNumber &&
                        ParseLong(text).value_or(0) > ParseLong(value).value_or(0);
  // Has to be known before Put, which replaces the old value and removes the mark. If a listener
  // raises a typed 0 to 1, the 1 is marked and a typed 5 then makes 5, not 15. Lowering 999 to 500
  // adds no mark.
  const bool isMarked = isRaised || MarkOf(*this);
  Put(std::move(text), end);
  if (isMarked) MarkAll(*this);
}

void TextInput::SetPrompt(std::string text) {
  prompt = std::move(text);
  Show();
}

// Also serves to move the caret alone: given the same text, it raises nothing. The event comes
// last, so that a listener finds value, caret and label in agreement and may call SetValue itself.
void TextInput::Put(std::string text, size_t caretAfter) {
  const bool isNew = text != value;
  value = std::move(text);
  caret = caretAfter;
  Unmark(*this);
  Show();
  if (isNew) changed.Raise();
}

// --- From the keyboard

bool TextInput::IsSelected() const { return Service<Input>().Selected() == &GetObject(); }

void TextInput::Selected(bool now) {
  unfinished.clear();
  caret = CharacterCount(value);
  // Comes before the mark, which takes its size from the words that the label shows.
  Show();
  now ? MarkIfNumber(*this) : Unmark(*this);
}

void TextInput::Typed(const std::string& text) {
  if (!IsEnabled()) return;
  if (text == kMarkAll) return MarkAll(*this);
  const bool isMarked = bool(MarkOf(*this));
  if (text == kCopy || text == kCut) {
    // Copying and cutting need a marked text, and a secret one is neither copied nor cut.
    if (!isMarked || isSecret) return;
    Host::Get().CopyText(value);
    return text == kCut ? Put("", 0) : void();
  }
  // A letter typed over a marked number would otherwise erase it.
  if (isMarked && Allowed(text).empty()) return;  // nothing takes its place
  unfinished.clear();
  // With a mark, both parts are empty, so what is typed replaces the whole value.
  const std::string before(CutCharacters(value, 0, isMarked ? 0 : caret));
  const std::string after(isMarked ? "" : CutCharacters(value, caret));
  std::string added = text;
  if (maxLength > 0) {
    const int written = int(CharacterCount(before) + CharacterCount(after));
    // Only the new text is shortened, never what stands around it: with a highest length of 5,
    // "xyz" typed in the middle of "abcd" adds just the "x" and gives "abxcd".
    added = CutCharacters(added, 0, size_t(std::max(maxLength - written, 0)));
  }
  // The filter needs the whole text, since a minus is judged by its place: before "12" it stays,
  // between the digits it is dropped.
  const std::string all = Allowed(before + added + after);
  // The caret is counted from the end, because the filter may drop some of what was added. "-"
  // before "12" gives 3 - 2 = 1. The minimum keeps the unsigned difference from going below zero.
  Put(all, CharacterCount(all) - std::min(CharacterCount(all), CharacterCount(after)));
}

void TextInput::Composing(const std::string& text) {
  if (!IsEnabled()) return;
  // The first piece of a composed text already replaces a marked value. The piece itself is only
  // shown and doesn't enter the value here.
  if (!text.empty() && MarkOf(*this)) Put("", 0);
  unfinished = text;
  Show();
}

void TextInput::Edited(EditKey key) {
  if (!IsEnabled() || !unfinished.empty()) return;  // the keys work on the unfinished text then
  const size_t end = CharacterCount(value);
  if (MarkOf(*this) && (key == EditKey::Erase || key == EditKey::Delete)) return Put("", 0);
  // Counts in characters, so a letter of several bytes goes as a whole: "abc" without 1 is "ac".
  const auto without = [this](size_t at) {
    return std::string(CutCharacters(value, 0, at)) + std::string(CutCharacters(value, at + 1));
  };
  switch (key) {
    case EditKey::Left:
      return Put(value, caret > 0 ? caret - 1 : 0);
    case EditKey::Right:
      return Put(value, std::min(caret + 1, end));
    case EditKey::Home:
      return Put(value, 0);
    case EditKey::End:
      return Put(value, end);
    case EditKey::Erase:
      // At the start there is nothing to erase, and caret - 1 would wrap around.
      return caret > 0 ? Put(without(caret - 1), caret - 1) : void();
    case EditKey::Delete:
      return caret < end ? Put(without(caret), caret) : void();
    case EditKey::Enter:  // waits for the number that is missing
      if (allowed == AllowedText::WholeNumber && value.empty()) return;
      return Service<Input>().Select({});
    case EditKey::NextField:
      return SelectNeighbour(1);
    case EditKey::FieldBefore:
      return SelectNeighbour(-1);
  }
}

/// Goes round the fields that a click could reach, in the order of their skin.
void TextInput::SelectNeighbour(int way) {
  auto fields = Engine::Get().UiRoot().Below<TextInput>();
  // The field itself stays in the list even when it is out of reach, as the step is counted from
  // its place.
  std::erase_if(fields, [this](const auto& field) { return field != this && !IsInReach(*field); });
  const auto own = std::ranges::find(fields, Ref(*this));
  if (own == fields.end()) return;
  const auto count = std::ssize(fields);
  // Adding the count keeps the remainder from being negative: of 3 fields, one back from the first
  // is (0 - 1 + 3) % 3 = 2, the last.
  Service<Input>().Select(
      fields[size_t((own - fields.begin() + way + count) % count)]->GetObject());
}

// --- What can be seen of it

std::string TextInput::Shown(std::string_view text) const {
  if (!isSecret) return std::string(text);
  std::string dots;
  // One dot for each character, so that the caret's place is the same in the dots as in the value.
  for (size_t i = CharacterCount(text); i > 0; --i) dots += kDot;
  return dots;
}

void TextInput::Show() {
  if (!label) return;
  std::string before = Shown(CutCharacters(value, 0, caret)) + unfinished;
  std::string after = Shown(CutCharacters(value, caret));
  const bool isEmpty = before.empty() && after.empty();
  // The prompt may carry colour marks, while brackets in a written value are shown as they are.
  label->SetPlain(!isEmpty);
  if (IsSelected() && label->GetOverflow() == Overflow::Cut) KeepCaretInView(before, after);
  label->SetText(isEmpty ? prompt : before + after);
  label->SetAlpha(isEmpty ? kPromptAlpha : 1);
  // Counted after KeepCaretInView has shortened the text, so the place is one among the letters
  // that are shown.
  ShowCaret(CharacterCount(before));
}

/// While it is written, a line that is too long shows the part around the caret.
void TextInput::KeepCaretInView(std::string& before, std::string& after) const {
  if (label->Height() >= 2 * label->FontSize()) return;  // there is more than one line
  // Set without a width, so the text stays on one line and its letters can be measured against
  // each other.
  const TextLayout line(before + after,
                        {.fontSize = label->FontSize(), .gap = label->Gap(), .plain = true});
  const auto& letters = line.letters;
  size_t first = 0, end = letters.size();
  const size_t place = std::min(CharacterCount(before), end);
  const auto isTooLong = [&] {
    return first < end &&
           letters[end - 1].x + letters[end - 1].width - letters[first].x > float(label->Width());
  };
  while (end > place && isTooLong()) --end;
  while (first < place && isTooLong()) ++first;
  // Letters after the caret go first, then those at the start. With 8 letters of 10 units in a
  // width of 50, a caret at the end leaves letters 3 to 7, and a caret after the second leaves 0
  // to 4.
  before = CutCharacters(before, first);
  after = CutCharacters(after, 0, end - place);
}

void TextInput::ShowCaret(size_t place) {
  // Each redraw starts the blinking anew, so the caret is visible for the first half second after
  // a key.
  blinking.Cancel();
  if (!IsSelected()) {
    if (caretMark) caretMark->Destroy();
    return;
  }
  if (!caretMark) {
    // A child of the label, so that PlaceOf can be used as its position unchanged. Font size and
    // colour are taken over once, when it is made.
    caretMark = Object::Make("Caret", label->GetObject());
    auto& mark = caretMark->Attach<Label>();
    mark.SetFontSize(label->FontSize());
    mark.SetColor(label->GetColor());
    mark.SetDepth(label->Depth() + 1);
    mark.SetText("|");
  }
  caretMark->SetPosition({label->PlaceOf(place), 0});
  caretMark->SetActive(true);
  const auto blink = [this] {
    if (caretMark) caretMark->SetActive(!caretMark->IsActive());
  };
  blinking = Every(kBlink, kBlink, blink, CallClock::Real);
}

Vector3 TextInput::WritingPlace() const {
  return (caretMark ? *caretMark : GetObject()).WorldPosition();
}

}  // namespace engine
