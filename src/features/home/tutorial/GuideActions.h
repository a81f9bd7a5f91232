#pragma once
#include <memory>

#include "features/home/model/GuideInfo.h"
#include "ui/model/BtnId.h"

namespace game {

/// The arguments of an action or check. One that is missing or no number throws a `GuideFault`.
struct GuideArguments {
  const std::vector<std::string>& all;

  size_t Count() const { return all.size(); }
  const std::string& Text(size_t index) const;
  int Int(size_t index) const;
  float Float(size_t index) const;
  /// "1-2-3"; an empty argument is an empty list.
  std::vector<int> Ints(size_t index) const;
};

/// What an action keeps on the screen until its step is left.
class GuideAction {
 public:
  /// Performs an action. Returns null if it leaves nothing to take away; throws a `GuideFault` for
  /// an unknown type.
  static std::unique_ptr<GuideAction> Execute(const GuideActionInfo& info);

  virtual ~GuideAction() = default;
  virtual void Update() {}  // each frame
  virtual void RevertExe() = 0;
};

}  // namespace game
