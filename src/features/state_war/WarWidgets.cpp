/*
 * Holds the pieces that the war's screens share: the check for a missing reply, the names of city
 * pictures, the board that explains a counter, the two tabs and the list of a log. The screens
 * pass in callbacks and texts, and the widgets do the showing.
 */
#include "features/state_war/WarWidgets.h"

#include "app/text/ListTexts.h"
#include "features/state_war/model/CityInfo.h"

namespace game {
namespace {

constexpr TextId kLogIsEmpty{4200};

}  // namespace

bool HasCome(const void* reply, const Answer& answer) {
  // A warning: the server answers so when it refuses, and has told the player why.
  if (!reply) Log::Warn(Format("SceneCumulativeNum.OnReceiveData,空回包！, resId ={0}", answer.id));
  return reply;
}

std::string PicturePrefixOf(int country) {
  static constexpr const char* kOwners[] = {"wei_", "shu_", "wu_"};
  // Countries count from 1: 1 gives "wei_", 3 gives "wu_", and 0 or 4 gives an empty text.
  return country >= 1 && country <= std::ssize(kOwners) ? kOwners[country - 1] : "";
}

void ShowCityPicture(Sprite& picture, int country, int city_type) {
  static constexpr const char* kRanks[] = {"capital", "city", "town"};
  const bool isKnown = city_type >= 1 && city_type <= std::ssize(kRanks);
  // Country 2 with type 3 gives "shu_town". The size is taken afterwards, because it depends on
  // the picture just set.
  picture.SetSpriteName(PicturePrefixOf(country) + (isKnown ? kRanks[city_type - 1] : ""));
  picture.MakeNativeSize();
}

CounterTip::CounterTip(SpriteBase* screen, const std::string& path)
    : screen(*screen),
      board(screen, path),
      bg(screen, path + "/bg"),
      title(screen, path + "/title"),
      desc(screen, path + "/desc"),
      valueLine(screen, path + "/value") {}

void CounterTip::Explain(Label& counter, const char* setting, float x,
                         std::function<std::string()> value) {
  // The setting's name is captured as a bare pointer, so it must outlive the counter; a literal
  // does. The value is asked for on each press, so the board shows the current one.
  PointerEvents::Of(counter.GetObject()).onPress = [=, this](bool pressed) {
    constexpr float kGap = 6, kMargin = 20;
    board->SetActive(pressed);
    if (!pressed) return;
    const TextParts words(ClientConfig::GetString(setting), '|');
    board->SetPosition({x, board->Position().y, board->Position().z});
    title->SetText(words.Text(0));
    desc->SetText(words.Text(1));
    valueLine->SetText(Text(kOwned) + value());
    const Vector3 below = desc->GetObject().Position() - Vector3(0, desc->Size().y + kGap, 0);
    valueLine->GetObject().SetPosition(below);
    bg->SetHeight(int(valueLine->Size().y - below.y + kMargin));
  };
}

WarTabs::WarTabs(SpriteBase* screen)
    : screen(*screen),
      btnAll(screen, "BtnAll"),
      btnOwn(screen, "BtnOwn"),
      allChoice(screen, "BtnAll/AllChoice"),
      ownChoice(screen, "BtnOwn/OwnpChoice") {}

void WarTabs::OnPress(std::function<void(Tab)> run) {
  screen.OnButton("BtnAll", [run] { run(All); });
  screen.OnButton("BtnOwn", [run] { run(Own); });
}

void WarTabs::Mark(Tab tab) {
  allChoice->SetActive(tab == All);
  ownChoice->SetActive(tab == Own);
}

void WarTabs::Hide() {
  btnAll->SetActive(false);
  btnOwn->SetActive(false);
}

void WarLogList::Show(std::vector<WarLogLine> lines) {
  // Whether the list is empty has to be read before the lines are moved away.
  nothing.Show(lines.empty(), kLogIsEmpty);
  list.Show(std::move(lines),
            [](ItemStateWarsBatLog& row, const WarLogLine& line) { row.Show(line); });
}

}  // namespace game
