/*
 * Opens a chain of six dialogs that share one skin and one class, and differ in how they come and
 * what lies behind them. `notes` gives each its name and its words, and the template `Sample`
 * gives each its specification. A dialog finds its entry by its own name, and from that its place,
 * its number and its successor.
 */
#include "client/gallery/pages/SampleDialogs.h"

#include "engine/widgets/text/Label.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

/// What each says of itself. Their names are those that the game has no dialog for.
struct Note {
  // The key by which a dialog finds its entry, so no name may stand here twice.
  PanelName name;
  const char *comes, *mask;
};
constexpr Note notes[] = {
    {PanelName::PanelItemRoom, "grows from the centre", "blurred"},
    {PanelName::PanelCardAttribute, "slides down from above", "dark"},
    {PanelName::PanelAwakeningBox, "slides up from below", "unseen, and it is kept when closed"},
    {PanelName::PanelZelpBind, "slides in from the left", "without a mask"},
    {PanelName::PanelBattleElitesCardSelect, "slides in from the right", "blurred, and it is kept"},
    {PanelName::PanelCarnivalReward, "is there at once", "dark"},
};
constexpr int kNotes = std::size(notes);

class SampleDialog : public PanelBase {
 private:
  // The place in `notes`, from 0. A name that is not there would give `kNotes`, one past the end,
  // so only dialogs from the table may derive from this class.
  int Index() const { return int(std::ranges::find(notes, PanelSign(), &Note::name) - notes); }

  void OnInitSkinDone() override {  // before the base remembers its place
    // Staggered so that those below stay in sight: the first at (-110, 70), the last at (110,
    // -70).
    skin()->SetPosition({float(Index() * 44 - 110), float(70 - Index() * 28), 0});
  }
  void OnInitDone() override {
    caption->SetText(Index() + 1);
    const auto& [name, comes, mask] = notes[Index()];
    words->SetText(std::string("It ") + comes + ".\nBehind it: " + mask + ".");
    // The last has no successor, so its button is hidden and `Index() + 1` stays within the table.
    btnNext->SetActive(Index() + 1 < kNotes);
    OnButton("BtnClose", [this] { Close(); });
    OnButton("BtnNext", [this] { Open(notes[Index() + 1].name); });
  }

  Part<Label> caption{this, "Title/Label"}, words{this, "Words"};
  Part<Object> btnNext{this, "BtnNext"};
};

template <int index, PanelShowStyle show, PanelMaskStyle behind, bool cached = false>
class Sample final : public SampleDialog {
 public:
  static constexpr DialogSpec spec{.panelSign = notes[index].name,
                                   .skin = "Gallery/SampleDialog",
                                   .showStyle = show,
                                   .maskStyle = behind,
                                   .isCache = cached,
                                   .timeSpan = 0.3f};
};

}  // namespace

void OpenSampleDialogs() {
  using enum PanelShowStyle;
  using enum PanelMaskStyle;
  // The numbers are places in `notes`, and the styles must agree with the words there: entry 2
  // tells of coming from below and being kept, hence `DownToSlide` and `true`.
  Screens::All()
      .Add<Sample<0, CenterScaleBigNomal, Blur>, Sample<1, UpToSlide, BlackAlpha>,
           Sample<2, DownToSlide, Alpha, true>, Sample<3, LeftToSlide, None>,
           Sample<4, RightToSlide, Blur, true>, Sample<5, TransparentToNamal, BlackAlpha>>();
  Open(notes[0].name);
}

}  // namespace game
