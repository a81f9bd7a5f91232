#pragma once
#include "ui/Toolkit.h"

namespace game {

/// One condition of an advance or a rebirth: how far it is met, and a way to where it can be met.
class RequirementRow {
 public:
  RequirementRow(PartOwner* owner, const std::string& path)
      : row(owner, path),
        about(owner, path + "/about"),
        curFinish(owner, path + "/curFinish"),
        finished(owner, path + "/SpriteFinish"),
        gotoDoing(owner, path + "/gotoDoing") {}

  void Show(const std::string& caption, int reached, int needed) {
    isMet = reached >= needed;
    row->SetActive(true);
    about->SetText(caption);
    curFinish->SetText(Format("{0}/[ffff00]{1}[-]", reached, needed));
    finished->SetActive(isMet);
    gotoDoing->SetActive(!isMet);
  }
  /// Returns true also until it has been shown: the server has the last word.
  bool IsMet() const { return isMet; }
  Object& GoButton() { return *gotoDoing; }

 private:
  bool isMet = true;
  Part<Object> row;
  Part<Label> about, curFinish;
  Part<Object> finished, gotoDoing;
};

}  // namespace game
