/*
 * Holds what the scenes for improving a card share: finding the card, taking consumed cards out of
 * the library and replaying effects. A scene calls TakeCard first and stops if it returns false,
 * because mModel is null then.
 */
#include "cards/growth/CardGrowthScene.h"

#include "cards/model/CardLibraryModel.h"
#include "net/messages/Cards.pb.h"
#include "ui/common/LogicCommon.h"

namespace game {

bool CardGrowthScene::TakeCard(const Args& args, const std::string& title,
                               const char* noArguments) {
  if (!args.Has(0)) {
    Debugger::LogError(noArguments);
  } else if (args.Holds<CardModel>(0)) {
    mModel = args.Get<CardModel>(0);
  } else {
    mModel = GetModel<CardLibraryModel>().GetCard(args.Int(0));
    if (!mModel) Debugger::LogError(Format("根据CardRecordID找不到card:{0}", args.Int(0)));
  }
  // Runs before the bar is made, so the bar is not among the parts switched off.
  if (!mModel) {
    for (const Ref<Object>& part : skin()->Children()) part->SetActive(part->Name() == "Sky");
  }
  if (const auto bar = LogicCommon::CreateSceneTopTitle(*skin(), title)) btnBack = bar->BtnBack();
  return mModel != nullptr;
}

void CardGrowthScene::RemoveUsed(const Reqaddgeneralexp_Pb& request) {
  auto& library = GetModel<CardLibraryModel>();
  std::vector<int> used(request.use_ids().begin(), request.use_ids().end());
  std::erase_if(used, [&](int record) { return !library.GetCard(record); });
  library.RemoveCard(used);
}

void CardGrowthScene::Replay(Object& effect) {
  // Switching off first makes the second call a real change even if the effect is still active.
  effect.SetActive(false);
  effect.SetActive(true);
}

}  // namespace game
