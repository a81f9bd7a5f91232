#pragma once
#include "ui/Toolkit.h"

namespace game {

/// A place in a ranking: a medal for the first three, else the number. The row's ground, if it is
/// named, takes the colour of the medal.
///
///     RankMark mark{this, "Medal", "Index", "Bg"};
class RankMark {
 public:
  static constexpr int kMedals = 3;

  RankMark(PartOwner* owner, std::string medal, std::string number)
      : medal(owner, std::move(medal)), number(owner, std::move(number)) {}
  RankMark(PartOwner* owner, std::string medal, std::string number, std::string ground)
      : RankMark(owner, std::move(medal), std::move(number)) {
    this->ground.emplace(owner, std::move(ground));
  }

  void Show(int rank) { Show(rank, std::to_string(rank)); }
  /// Shows `words` unless the rank has a medal: a shortened number, or a band of ranks.
  void Show(int rank, const std::string& words) {
    const bool hasMedal = rank >= 1 && rank <= kMedals;
    medal->GetObject().SetActive(hasMedal);
    number->GetObject().SetActive(!hasMedal);
    hasMedal ? medal->SetSpriteName(Format("label_26_{0}", rank)) : number->SetText(words);
    if (ground) (*ground)->SetSpriteName(hasMedal ? Format("bg_12_{0}", rank) : "bg_12");
  }
  /// The ranks from `first` to `last`. Only a single rank gets a medal.
  void ShowBand(int first, int last, std::string_view dash = "-") {
    first == last ? Show(first) : Show(0, Format("{0}{1}{2}", first, std::string(dash), last));
  }

 private:
  Part<Sprite> medal;
  Part<Label> number;
  std::optional<Part<Sprite>> ground;
};

}  // namespace game
