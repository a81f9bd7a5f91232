/*
 * Shows up to two floating cards about equipment on the alert layer, where each is found again by
 * its object name. SetNewEquipTip looks up the pieces, ShowTip reuses or creates the card, and
 * InitData stores what it shows and starts the growing motion. A candidate and the worn piece
 * beside it act as a pair: dismissing one shrinks both. A shrunk card stays inactive for the next
 * use, while CloseNewEquipTip destroys the objects.
 */
#include "features/equipment/pieces/DialogNewEquipTip.h"

#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/QualityInfo.h"
#include "engine/motion/Tween.h"
#include "features/equipment/enchant/SceneEnchant.h"
#include "features/equipment/pieces/ItemNEquip.h"
#include "player/LogicCardNEquip.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/Unlock.h"

namespace game {
namespace {

constexpr TextId kWearIt{3370}, kTakeItOff{3371}, kWrongProfession{3385}, kGeneralTooLow{3386};

constexpr const char* kTipNames[] = {"first_NEQ_PressTip", "second_NEQ_PressTip"};
constexpr int kHighestTip = 550;
constexpr int kTipFrameHeight = 226;  // all but the words that scroll
constexpr int kTipButtonsHeight = 64;
constexpr float kTipSeconds = 0.2f, kTipPartingSeconds = 0.15f;
constexpr float kTipY = -24, kPairedTipX = 185;

Ref<Object> FindTip(const char* name) {
  return LayerMgr::GetInstance().GetLayer(LayerType::Alert).GetObject().Find(name);
}

void ShowTip(const Object& from, const NewEquipInfo& row, int record, EquipPress press,
             DialogNewEquipTip::Place place) {
  // The comparison gives index 1 for WornNow and 0 otherwise, so a lone tip and a candidate reuse
  // the same object.
  const char* name = kTipNames[place == DialogNewEquipTip::Place::WornNow];
  Ref<Object> tip = FindTip(name);
  if (tip) {
    LayerMgr::GetInstance().TopChild(*tip);
  } else {
    tip = ResourceMgr::CreateGameObject("Game/CardLibrary/NewCardEquip/PanelNewEquipPressTip");
    if (!tip) return;
    tip->SetName(name);
    LayerMgr::GetInstance().AddChild(*tip, LayerType::Alert);
  }
  // A reused tip was left inactive at the end of Shrink.
  tip->SetActive(true);
  tip->GetOrAttach<DialogNewEquipTip>().InitData(from, row, record, press, place);
}

}  // namespace

void SetNewEquipTip(const Object& from, int record, EquipPress press, int wornRecord) {
  using enum DialogNewEquipTip::Place;
  const auto& model = GetModel<CardNEquipModel>();
  const EquipRecord piece = model.GetNEQModelById(record), worn = model.GetNEQModelById(wornRecord);
  if (!piece || !piece->eqInfo) return;
  // Without a worn piece that has a row there is nothing to compare, so the tip stands alone in
  // the middle.
  const bool isPair = worn && worn->eqInfo;
  ShowTip(from, *piece->eqInfo, record, press, isPair ? Candidate : Alone);
  if (isPair) ShowTip(from, *worn->eqInfo, wornRecord, press, WornNow);
}

void SetNewEquipTip(const Object& from, const NewEquipInfo& row) {
  // Record 0 marks a piece that is not owned, and Reward hides the buttons that would need a
  // record.
  ShowTip(from, row, 0, EquipPress::Reward, DialogNewEquipTip::Place::Alone);
}

void CloseNewEquipTip() {
  for (const char* name : kTipNames) {
    if (const Ref<Object> tip = FindTip(name)) tip->Destroy();
  }
}

void DialogNewEquipTip::Created() {
  OnTap(mask, [this] { Dismiss(); });
  OnTap(btnUse, [this] { Use(); });
  OnTap(btnEnchat, [this] { Enchant(); });
}

void DialogNewEquipTip::InitData(const Object& from, const NewEquipInfo& row, int record,
                                 EquipPress press, Place place) {
  // Only the address is kept, and Use reads it on a later tap, so the row has to outlive the
  // showing of the tip.
  neqInfo = &row;
  neqRecordId = record;
  pressType = press;
  moveType = place;
  // A reused tip still carries true from its last Shrink, which would make it ignore taps on the
  // mask and the buttons.
  isClosing = false;
  // The buttons come first because ShowWords takes the card's height from whether they are active.
  ShowButtons();
  ShowWords(GetModel<CardNEquipModel>().GetNEQModelById(record).get());
  GrowFrom(from);
}

void DialogNewEquipTip::ShowWords(const NEQModel* owned) {
  const EquipTipText text(*neqInfo, owned, pressType);
  picture->GetOrAttach<ItemNEquip>().Show(*neqInfo, owned);
  name->SetText(Format("[{0}]{1}[-]", QualityInfoList::GetColorStrByQuality(neqInfo->quality),
                       neqInfo->name));
  head->SetText(text.head);
  professions->SetText(text.professions);
  attributes->SetText(text.attributes);
  desc->SetText(neqInfo->desc);
  // The description hangs 4 units below the attributes, whose height is known only once their text
  // is set.
  desc->GetObject().SetPosition(attributes->GetObject().Position() -
                                Vector3(0, attributes->Height() + 4, 0));
  // Without buttons the frame is 226 - 64 = 162. With attributes 100 high and a description 80
  // high the card gets 342, or 406 with buttons. Above 550 it stops growing and the words scroll.
  const int frame = kTipFrameHeight - (buttons->IsActive() ? 0 : kTipButtonsHeight);
  card->SetHeight(std::min(frame + attributes->Height() + desc->Height(), kHighestTip));
  view->Remeasure();
  view->ResetPosition();
}

void DialogNewEquipTip::ShowButtons() {
  // The worn card is there for comparison only: it has no buttons, and it leaves the mask to the
  // candidate's card.
  const bool isCompared = moveType == Place::WornNow;
  iconHad->SetActive(isCompared);
  mask->SetActive(!isCompared);
  buttons->SetActive(pressType != EquipPress::Reward && !isCompared);
  btnUse->SetActive(pressType != EquipPress::Enchant);
  useCaption->SetText(Text(pressType == EquipPress::Library ? kWearIt : kTakeItOff));
  // Hiding BtnUse changes the row of buttons, so it is laid out once more.
  LayOutAgain(*buttons);
}

void DialogNewEquipTip::GrowFrom(const Object& from) {
  Object& object = card->GetObject();
  // The start is the tapped object's place in this tip's own space, with the depth dropped.
  const Vector3 start = GetObject().ToLocal(from.WorldPosition());
  Tween::Move(object, {0, kTipY, 0},
              {.from = Vector3(start.x, start.y, 0), .seconds = kTipSeconds});
  // Runs once the card is fully grown. A candidate then slides to x = -185 and the worn card to
  // 185, while a lone one stays at 0.
  const auto part = [this, &object] {
    if (moveType == Place::Alone) return;
    const float x = moveType == Place::Candidate ? -kPairedTipX : kPairedTipX;
    Tween::Move(object, {x, kTipY, 0}, {.seconds = kTipPartingSeconds});
  };
  Tween::Grow(object, Vector3(1), {.from = Vector3(0), .seconds = kTipSeconds, .finished = part});
}

void DialogNewEquipTip::Shrink() {
  // Set before the motion, so that taps during its 0.2 seconds do nothing.
  isClosing = true;
  Tween::Grow(card->GetObject(), Vector3(0),
              {.seconds = kTipSeconds, .finished = [this] { GetObject().SetActive(false); }});
}

void DialogNewEquipTip::Dismiss() {
  if (isClosing) return;
  // Listeners such as the library panel drop their selection on this news. The check above keeps a
  // second tap from raising it again.
  GetModel<CardNEquipModel>().RefleshUI.Raise(EquipNews::TipClosed, 0);
  for (const char* tipName : kTipNames) {
    const Ref<Object> tip = FindTip(tipName);
    if (tip && tip->IsActive()) tip->GetOrAttach<DialogNewEquipTip>().Shrink();
  }
}

void DialogNewEquipTip::Use() {
  if (isClosing) return;
  auto& logic = GetLogic<LogicCardNEquip>();
  // A worn piece is taken off here and then leaves through the next line, since only Library goes
  // on to wearing.
  if (pressType == EquipPress::Worn) logic.ReqTalkOffEquip(neqRecordId);
  if (pressType != EquipPress::Library) return Dismiss();

  const int wearer = GetModel<CardNEquipModel>().CurrentCardRecordId;
  const CardRecord general = GetModel<CardLibraryModel>().GetCard(wearer);
  if (!general) return Debugger::Log(Format("card is null{0}", wearer));
  // The request to wear names the warehouse entry, not the equipment record, so the entry is
  // looked up first. Without one nothing is sent and the tip just closes.
  const PropRecord entry =
      GetModel<PropWarehouseModel>().GetPropByPropRecordId(neqRecordId, ItemType::CardNewEquip);
  // The profession is checked before the level, so a piece that fails both gives one warning.
  if (!FitsProfession(*neqInfo, *general)) {
    Warn(kWrongProfession);
  } else if (!HasLevelFor(*neqInfo, *general)) {
    Warn(kGeneralTooLow);
  } else if (entry) {
    logic.ReqUseEquip({entry->id});
  }
  Dismiss();
}

void DialogNewEquipTip::Enchant() {
  if (isClosing || !CheckUnlock(UnlockId::Enchant, true)) return;
  // Copied because CloseNewEquipTip destroys this very tip, after which its fields must not be
  // read.
  const int record = neqRecordId;
  const Ref<SceneBase> shown = SceneMgr::GetInstance().Current();
  const Ref<SceneEnchant> scene = shown ? shown->Get<SceneEnchant>() : nullptr;
  CloseNewEquipTip();
  // From another scene the record travels as an argument. If the enchanting scene is already
  // shown, its picker is closed and the record is handed to it directly.
  if (!scene) return SwitchTo(SceneType::SceneEnchant, record);
  if (const auto picker = PanelMgr::GetInstance().GetPanelByName(PanelName::PaneEnchantSelectNeq))
    picker->Close();
  scene->ClickItemSelectBack(record);
}

}  // namespace game
