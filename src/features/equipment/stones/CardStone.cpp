#include "features/equipment/stones/CardStone.h"

#include "cards/model/CardInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/base/WhileAlive.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/EquipTexts.h"
#include "features/equipment/stones/PanelcardStone.h"
#include "features/shared/growth/GrowthEffects.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"

namespace game {
namespace {

constexpr TextId kSlotIsEmpty{3314}, kStoneTakenOut{3315}, kRuneWordFormed{3316};
constexpr TextId<1> kSlotOpensAt{3318}, kRuneWordWouldRaise{4219};
constexpr TextId kOwnStoneMark{3319}, kSlotIsLocked{3320};

constexpr int kQualityOfSlot[kStoneSlots] = {
    QualityInfoList::blueQuality, QualityInfoList::purpleQuality, QualityInfoList::redQuality};

std::string WornEffect(const StoneInfo& stone) {
  const TextParts skills(stone.value, ':');
  const SkillInfo* gained =
      skills.Count() > 1 ? SkillInfoList::GetSkillInfoById(skills.Int(1)) : nullptr;
  return Format("{0} {1}", AttributeName(stone.effect),
                gained ? "[ff0000]" + gained->name : stone.value);
}

}  // namespace

void CardStone::Created() {
  On(GetModel<StoneHomeModel>().RefleshUI, [this](uint8_t kind, int slot) {
    if (kind != StoneHomeModel::kSlotChosen || !cardModel) return;
    highlighted = slot;
    ShowSlots();
  });
  server.On(Msg::Resdelstone_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqdelstone_Pb>();
    if (reply.is_ok() == 0 || asked.id() != cardModel->id) return;
    worn.stones.at(size_t(asked.pos() - 1)).reset();
    Done(kStoneTakenOut);
    Changed();
  });
}

void CardStone::GetCardId(CardRecord card) {
  if (!cardModel || cardModel->id != card->id) fxAddSuccess->SetActive(false);
  cardModel = std::move(card);
  worn = WornStones::Parse(cardModel->cardStone.Get());
  ShowSlots();
  SetRule();
}

// --- The slots

bool CardStone::IsLocked(int slot) const {
  return !worn.stones[size_t(slot - 1)] && slot > cardModel->cardInfo->rune_num;
}

void CardStone::ShowSlots() {
  itemStones.Show(kStoneSlots,
                  [this](ItemCardStone& item, int index) { FillSlot(item, index + 1); });
  guideSlot.Bind(itemStones[0].iconBG->GetObject());
}

void CardStone::FillSlot(ItemCardStone& item, int slot) {
  const auto& stone = worn.stones[size_t(slot - 1)];
  item.GetObject().SetName(Format("item{0}", slot - 1));
  item.OnTap(item.iconBG, [this, slot] { OnClickIcon(slot); });
  item.OnTap(item.btnDel, [this, slot] { SendReqDelStone(slot); });
  item.select->SetActive(slot == highlighted);
  item.btnDel->SetActive(slot == highlighted && stone);
  item.icon->GetObject().SetActive(stone.has_value());
  item.lock->SetActive(IsLocked(slot));
  item.empty->SetActive(!stone && !IsLocked(slot));
  item.lblValue->SetText(stone ? WornEffect(*stone) : "");
  item.lblRule->SetText(stone ? AffixName(stone->affix) : "");
  if (stone) {
    item.Show(*stone);
    item.lblName->SetText(stone->name);
    const bool isOwn = stone->value.find(':') != std::string::npos;
    return item.lblLevel->SetText(isOwn ? Text(kOwnStoneMark) : Format("Lv.{0}", stone->lv));
  }
  const QualityInfo* opening = QualityInfoList::GetQualityInfoById(kQualityOfSlot[slot - 1]);
  item.iconBG->SetSpriteName("bg_tx_m_0");
  item.lblName->SetText(IsLocked(slot) ? Text(kSlotOpensAt, opening ? opening->name : "")
                                       : Text(kSlotIsEmpty));
  item.lblLevel->SetText("");
}

void CardStone::OnClickIcon(int slot) {
  GetModel<StoneHomeModel>().RefleshUI.Raise(StoneHomeModel::kSlotChosen, slot);
  if (IsLocked(slot)) return Warn(kSlotIsLocked);
  const bool isEmpty = !worn.stones[size_t(slot - 1)];
  Open<PanelcardStone>(cardModel->id, slot, isEmpty).onChosen =
      WhileAlive(this, [this, slot](const StoneStack& stone) { SendReqAddStone(slot, stone); });
}

void CardStone::SendReqAddStone(int slot, const StoneStack& stone) {
  Reqaddstone_Pb request;
  request.set_id(cardModel->id);
  request.set_pos(slot);
  request.set_s_id(stone.record->id);
  server.Ask(Msg::Reqaddstone_Pb, request, [this, slot, card = cardModel->id, row = stone.row] {
    if (card != cardModel->id) return;
    worn.stones.at(size_t(slot - 1)) = row;
    PlayAt(*fxAddSuccess, itemStones[slot - 1].icon->GetObject());
    hidingEffect = After(1, [this] { fxAddSuccess->SetActive(false); });
    Changed();
  });
}

void CardStone::SendReqDelStone(int slot) {
  Reqdelstone_Pb request;
  request.set_id(cardModel->id);
  request.set_pos(slot);
  server.Send(Msg::Reqdelstone_Pb, request);
}

void CardStone::Changed() {
  ShowSlots();
  SetRule();
  if (CardStoneChangeNotifiler) CardStoneChangeNotifiler();
}

// --- Rune words

void CardStone::SetRule() {
  const auto formed = worn.RuneWord();
  lblStoneTitle->SetText(Text(formed ? kRuneWordFormed : kRuneWords));
  runeList.Show(formed ? std::vector{*formed} : worn.Candidates(),
                [&](stoneItemRune& item, const rune_wordConfig& word) {
                  item.InitData(word, worn, formed.has_value());
                });
}

void CardStone::stoneItemRune::InitData(const rune_wordConfig& word, const WornStones& worn,
                                        bool isrune) {
  GetObject().SetName(Format("Rune_{0}", word.id));
  const TextParts affixes(word.affix, '|');
  for (int i = 0; i < kStoneSlots; ++i) {
    const bool isMatched = isrune || affixes.Int(i) == worn.Affix(size_t(i));
    lblrune[i]->SetText((isMatched ? "[00ff7e]" : "[858686]") + AffixName(affixes.Int(i)) + "[-]");
  }
  lblName->SetText(word.name);
  lblName->SetColor(isrune ? Color(0.9764706f, 0.8235294f, 0.41960785f) : Color(0.5f, 0.5f, 0.5f));
  const auto effect =
      EffectInfoList::GetAttributeInfoById(word.effect).value_or(EffectInfoConfig());
  const char* pattern = effect.value_type == 2 ? "{0}+{1:0.00}%" : "{0}+{1:0.00}";
  lblValue->SetText(isrune ? Format(pattern, effect.name, worn.ValueOf(word))
                           : Text(kRuneWordWouldRaise, effect.name));
}

}  // namespace game
