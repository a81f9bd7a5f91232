#include "features/equipment/enchant/SceneEnchant.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/OutcomeTexts.h"
#include "engine/motion/Tween.h"
#include "features/equipment/enchant/PaneEnchantSelectNeq.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/EquipTexts.h"
#include "features/equipment/pieces/DialogNewEquipTip.h"
#include "features/shared/growth/GrowthEffects.h"
#include "player/LogicCardNEquip.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kEnchantTitle{3395}, kFitsSlots{3397};
constexpr TextId<1> kUsesLeft{3396};
constexpr TextId kTapToChoose{3400}, kNotEnchantedYet{3401};
constexpr TextId kChoosePiece{3402}, kChooseEnchant{3403}, kNoUsesLeft{3656};

constexpr const char* kSlotSprites[] = {"", "label_neq_pos3", "label_neq_pos1", "label_neq_pos2",
                                        "label_neq_pos4"};

/// A board that was hidden grows out of its middle.
void ShowBoard(Object& board, bool shows) {
  const bool appears = shows && !board.IsActive();
  board.SetActive(shows);
  if (appears) Tween::Grow(board, Vector3(1), {.from = Vector3(0), .seconds = 0.3f});
}

/// One line for each entry; the pattern gets the attribute's name and the entry's numbers.
std::string EnchantLines(std::string_view entries, const char* pattern) {
  std::string text;
  for (const TextParts& entry : TextParts::Entries(entries, '|', ':', 2)) {
    text += (text.empty() ? "" : "\n") +
            Format(pattern, AttributeName(entry.Int(0)), entry.Text(1), entry.Text(2));
  }
  return text;
}

}  // namespace

void SceneEnchant::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kEnchantTitle));
  OnButton("BtnUse", [this] { Use(); });
  OnButton("BtnShow", [this] { SetShow(true); });
  OnButton("Btn_Back", [this] { SetShow(false); });
  OnButton("BtnRelease", [] { Open(PanelName::PanelNewEquipRelase); });
  OnTap(itemTran, [this] { showSelect(); });
  wrap.OnClick([this](EnchantRow& row) {
    wrap.Select(row.index);
    InitInfoPanel(true);
  });
  On(neqModel.RefleshUI, [this](EquipNews news, int value) { TakeNews(news, value); });
}

void SceneEnchant::OnSetArgs(const Args& args) {
  currentNEQid = args.Int(0);
  GetLogic<LogicCardNEquip>().ReqEnchantPb();
}

void SceneEnchant::OnHideFront() { CloseNewEquipTip(); }

void SceneEnchant::TakeNews(EquipNews news, int value) {
  if (news == EquipNews::EnchantsListed) {
    ListEnchants();
    scrollPanel.Set(Chosen() && !infos.empty());
    InitInfoPanel(Chosen() != nullptr);
    return InitNEqItem();
  }
  if (news == EquipNews::Enchanted && value == currentNEQid) PlayAt(*effItem, *picture);
  if (news == EquipNews::Enchanted || news == EquipNews::Listed) InitNEqItem();
  // The bag and the purses are told behind the answer.
  if (news == EquipNews::Enchanted || news == EquipNews::Released) {
    After(0.2, [this] { InitInfoPanel(infoPanel->IsActive()); });
  }
}

/// Returns null also if the piece has been released since.
EquipRecord SceneEnchant::Chosen() const {
  const EquipRecord piece = neqModel.GetNEQModelById(currentNEQid);
  return piece && piece->eqInfo ? piece : nullptr;
}

const EnchatInfo* SceneEnchant::Highlighted() const {
  const int index = wrap.Selected();
  return index >= 0 && index < std::ssize(infos) ? &infos[size_t(index)] : nullptr;
}

// --- The enchants

void SceneEnchant::ListEnchants() {
  const EquipRecord piece = Chosen();
  infos = UsableEnchants(neqModel.EnchantDic, piece ? piece->eqInfo->pos : 0);
  wrap.Show(&infos, [this](EnchantRow& row, const EnchatInfo& enchant) { InitItem(row, enchant); });
  wrap.Select(infos.empty() ? -1 : 0);
}

void SceneEnchant::InitItem(EnchantRow& row, const EnchatInfo& enchant) {
  const int slot = TextParts(enchant.can_pos, '|').Int(0);
  row.GetObject().SetName(Format("Enchant_{0}", enchant.id));
  row.ground->SetSpriteName(row.index == wrap.Selected() ? "row-ready" : "row");
  ResourceMgr::SetUISprite(row.icon, ResourceType::IconNewEquip, enchant.pic);
  row.name->SetText(enchant.name);
  row.slot->SetSpriteName(kSlotSprites[slot >= 1 && slot <= kEquipSlots ? slot : 0]);
}

void SceneEnchant::SetShow(bool shows) {
  if (shows != scrollPanel.IsOpen()) shows ? scrollPanel.Open() : scrollPanel.Close();
  InitInfoPanel(shows);
}

void SceneEnchant::InitInfoPanel(bool shows) {
  const EnchatInfo* enchant = Highlighted();
  ShowBoard(*infoPanel, shows && enchant);
  if (!enchant) return;
  lblName->SetText(enchant->name);
  ShowUses(*enchant);
  std::string slots;
  for (const int slot : ParseInts(enchant->can_pos)) {
    slots += (slots.empty() ? "" : "、") + (slot == 0 ? Text(kFitsAll) : SlotName(slot));
  }
  lblPos->SetText(Text(kFitsSlots) + slots);
  lblInfoAtt->SetText(EnchantLines(enchant->eft, "[a257ff]{0} +({1}-{2})[-]"));
  ShowCosts(*enchant);
}

void SceneEnchant::ShowUses(const EnchatInfo& enchant) {
  const auto learned = neqModel.EnchantDic.find(enchant.id);
  const int uses =
      learned == neqModel.EnchantDic.end() ? CardNEquipModel::kUncounted : learned->second;
  lblCount->GetObject().SetActive(uses != CardNEquipModel::kUncounted && enchant.num != 0);
  lblCount->SetText(Text(kUsesLeft, uses == CardNEquipModel::kJustLearned ? enchant.num : uses));
}

void SceneEnchant::ShowCosts(const EnchatInfo& enchant) {
  IsEngoin.reset();
  itemList.Show(ParseItems(enchant.need_item, SkipBroken),
                [this](CostCell& cell, const ItemData& need) {
                  if (cell.Show(need)) return;
                  IsEngoin = need.type == ItemType::Gold   ? kTooLittleGold
                             : need.type == ItemType::Coin ? kTooFewCoins
                                                           : kTooFewMaterials;
                });
}

// --- The piece

void SceneEnchant::InitNEqItem() {
  const EquipRecord piece = Chosen();
  picture->SetActive(piece != nullptr);
  addSprite->SetActive(!piece);
  ShowBoard(*attributePanel, piece && piece->IsEnchanted());
  if (!piece) return labelTip->SetText(Text(kTapToChoose));
  picture->GetOrAttach<ItemNEquip>().Show(*piece->eqInfo, piece.get());
  labelTip->SetText(piece->enchatId != 0 ? "" : Text(kNotEnchantedYet));
  lblAttribute->SetText(EnchantLines(piece->seft, "[a257ff]{0} +{1}[-]"));
}

void SceneEnchant::showSelect() {
  if (const EquipRecord piece = Chosen()) curSelectCard = piece->cardRecordId;
  Open<PaneEnchantSelectNeq>(curSelectCard).selectBack = [self =
                                                              Ref<SceneEnchant>(this)](int record) {
    if (self) self->ClickItemSelectBack(record);
  };
}

void SceneEnchant::ClickItemSelectBack(int record) {
  currentNEQid = record;
  InitNEqItem();
  ListEnchants();
  SetShow(true);
}

void SceneEnchant::Use() {
  if (tap.IsSecond()) return;
  const EnchatInfo* enchant = Highlighted();
  if (!Chosen()) return Warn(kChoosePiece);
  if (!enchant) return Warn(kChooseEnchant);
  ShowCosts(*enchant);
  if (IsEngoin) return Warn(*IsEngoin);
  const auto learned = neqModel.EnchantDic.find(enchant->id);
  if (learned != neqModel.EnchantDic.end() && learned->second == 0) return Warn(kNoUsesLeft);
  GetLogic<LogicCardNEquip>().ReqUseEnchat(currentNEQid, enchant->id);
}

}  // namespace game
