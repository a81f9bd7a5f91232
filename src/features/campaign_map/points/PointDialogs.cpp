/*
 * Fills the member row that several dialogs share and runs three small dialogs: a message, a
 * helper who joins, and the exit. Each has two ways to end: its button goes through `CloseByHand`,
 * which stops the auto mode before closing, and `AfterPause` closes it for the auto mode.
 */
#include "features/campaign_map/points/PointDialogs.h"

#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardLibraryModel.h"
#include "features/campaign_map/run/LogicBattleRobot.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/GPreview.h"

namespace game {
namespace {

constexpr TextId<1> kHelperJoins{3142};

void CloseByHand(PanelBase& dialog) {
  LogicBattleRobot::GetInstance().RobotStop(true);
  dialog.Close();
}

}  // namespace

void MemberCell::Show(const BattleMemberData& member, bool isChosen) {
  const CardRecord owned = GetModel<CardLibraryModel>().GetCard(member.cardrecordId);
  // Rows are shown again with other members, so this also brings back one that was hidden before.
  GetObject().SetActive(owned != nullptr);
  if (!owned) return;
  CardItem& tile = card->GetOrAttach<CardItem>();
  tile.InitData(*owned);
  card->SetName("item_model");
  tile.SetSelect(isChosen);
  life->SetValue(member.red);
  spirit->SetValue(member.blue);
  dead->SetActive(member.IsFallen());
}

// --- A message

void PanelBattlePointDialog::OnInitDone() {
  OnButton("Btntrue", [this] { CloseByHand(*this); });
  LogicBattleRobot::AfterPause(*this, [this] { Close(); });
}

void PanelBattlePointDialog::OnSetArgs(const Args& args) {
  lblText->SetText(args.Text(0));
  constexpr float kMiddleOfPaper = 34;
  const bool hasPicture = args.Bool(1, true);
  showTitleSprite->SetActive(hasPicture);
  // Without the picture the text moves up by 34 to fill the space.
  lblText->GetObject().SetPosition({0, hasPicture ? 0 : kMiddleOfPaper, 0});
}

// --- A reinforcement

void PanelBattlePointHelp::OnInitDone() {
  OnButton("BtnTrue", [this] { CloseByHand(*this); });
  // The scene waits, since a click on the mask may close the dialog before the pause is over.
  Owner& waiter = SceneMgr::GetInstance().Current() ? *SceneMgr::GetInstance().Current()
                                                    : static_cast<Owner&>(*this);
  // The dialog may be gone by now, hence the check of `self`. The robot is told to go on in either
  // case, or the walk would stop here.
  LogicBattleRobot::AfterPause(waiter, [self = Ref<PanelBase>(this)] {
    LogicBattleRobot::GetInstance().RobotCallBack();
    if (self) self->Close();
  });
}

void PanelBattlePointHelp::OnSetArgs(const Args& args) {
  const auto* npcInfo = args.Value<const NpcInfo*>(0);
  const GeneralInfo* general = npcInfo ? Find<GeneralInfo>(npcInfo->g_id) : nullptr;
  // With no helper, or one whose general is unknown, the dialog keeps what its skin shows.
  if (!general) return;
  lblName->SetText(general->name);
  lblScore->SetText(npcInfo->score);
  tips->SetText(Text(kHelperJoins, general->name));
  LogicCommon::CreateCommonCard(*cardItem, {}, *npcInfo);
  // A figure from earlier arguments is removed first, so that two never stand in one place.
  if (const Ref<Object> before = TranModel->Child(0)) before->Destroy();
  GPreview& figure = LogicCommon::CreateGPreview();
  figure.GetObject().PutUnder(*TranModel);
  figure.SetDepth(3);
  figure.SetGeneral(general, true);
}

// --- The exit

void PanelBattlePointQuit::OnInitDone() {
  OnButton("BtnTrue", [this] { CloseByHand(*this); });
  LogicBattleRobot::AfterPause(*this, [this] { Close(); });
}

void PanelBattlePointQuit::Close() {
  // The button and the auto mode both end in this override. Taking the callback out before calling
  // it means that a second `Close` does not leave the run twice.
  if (const auto quit = std::exchange(quitBack, nullptr)) quit();
  PanelBase::Close();
}

}  // namespace game
