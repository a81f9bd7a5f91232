/*
 * Drives the star board: it asks the server for the mansions and the star soul, keeps the answers
 * in `board`, and draws either one constellation or one mansion. Nearly every change ends in
 * UpdateData, which works out `run` for the current constellation before anything is drawn or
 * tested against it. Opening a mansion or lighting a star sends a request, plays an effect and
 * then asks for the whole list again, so what is lit comes from the server. Only the star soul is
 * reduced here at once. The pop-ups share one mask and show one at a time.
 */
#include "features/star_mansion/mansion/SceneStarMansion.h"

#include "app/text/ButtonTexts.h"
#include "cards/model/CardTexts.h"
#include "engine/base/WhileAlive.h"
#include "engine/skins/Skin.h"
#include "features/home/LogicGuide.h"
#include "features/shared/growth/GrowthEffects.h"
#include "features/star_mansion/LogicPlayerLot.h"
#include "net/Requests.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kBoardTitle{4445}, kMansionTitle{4446}, kAlreadyOpen{4447}, kOutOfReach{4448},
    kSeriesIsComplete{4450}, kAskForStarBoss{4451}, kMorePlaces{4452};
constexpr TextId<1> kStarCosts{4449};
constexpr int kStarMansionHelp = 23;

void EnableStarButton(Ref<Object> button, const char* family, bool isEnabled) {
  SetLook(button, family, isEnabled ? ButtonLook::Normal : ButtonLook::Disabled);
}

/// Shows the way to another constellation, if there is one of that id.
void ShowWayToSeries(Object& button, int id, bool isEnabled) {
  // A constellation missing from the table hides the button, which is how the arrows vanish before
  // the first and after the last.
  const auto series = StarSeriesInfoList::GetStarSeriesById(id);
  button.SetActive(series.has_value());
  if (series) button.Find("Label")->Get<Label>()->SetText(series->name);
  EnableStarButton(button, "btn_3", isEnabled);
}

}  // namespace

void SceneStarMansion::OnInitDone() {
  topBar = LogicCommon::CreateSceneTopTitle(*content, Text(kBoardTitle), kStarMansionHelp);
  if (topBar) {
    topBar->btnBackDelegate = [this] { OnBtnBack(); };
    guideBack.Bind(topBar->BtnBack());
  }
  guideNodeUp.Bind(btnNodeUp);

  OnButton("BtnMLast", [this] { SwitchSeries(curSSeriesId - 1); });
  OnButton("BtnMNext", [this] { SwitchSeries(curSSeriesId + 1); });
  OnButton("BtnTLast", [this] { SwitchMansion(curSMid - 1); });
  OnButton("BtnTNext", [this] { SwitchMansion(curSMid + 1); });
  OnButton("BtnStarPw", [this] { ShowView(ShowPanelType::Series); });
  OnButton("BtnStarAction", [this] {
    // Points curSMid at the next mansion to open, so the panel describes that one and not the one
    // last looked at.
    curSMid = board.NextActivation(run);
    ShowPanelAction();
  });
  OnButton("BtnActionUse", [this] { ActivateMansion(); });
  OnButton("BtnNodeUp", [this] { ActivateNode(); });
  OnButton("BtnStarAte", [this] {
    server.Ask(Msg::Reqstarserieseft, [this](auto& reply) { ShowTotals(reply); });
  });
  OnButton("BtnLabelGO", [this] {
    ShowPopUp(nullptr);
    StartStarBoss();
  });
  OnButton("BtnClose", [this] { ShowPopUp(nullptr); });
  OnTap(mask, [this] { ShowPopUp(nullptr); });
  OnTap(btnAdd, [this] { ShowPanelItemSkip(); });
  // The list is sent for without a callback and taken here, so one handler serves every request
  // for it.
  server.On(Msg::Resstarmansion, [this](auto& reply) { TakeMansions(reply); });
}

void SceneStarMansion::OnSetArgs(const Args& args) {
  board = {};
  // Without this, a star soul reply that comes before the list would draw the emptied board.
  hasList = false;
  showType = ShowPanelType(args.Int(1));
  // Kept between 1 and the number of constellations: with four in the table, 9 becomes 4 and 0
  // becomes 1. The lower limit is applied last, so even an empty table gives 1.
  curSSeriesId = std::max(std::min(args.Int(0, 1), int(StarSeriesInfoList::GetAll().size())), 1);
  AskForStarSoul();
  AskForMansions();
}

// --- What the server tells

void SceneStarMansion::AskForMansions() {
  // Hides the opening effects of all constellations, so a request made too early would cut a
  // running one short.
  for (const Ref<Object>& effect : mainEff->Children()) effect->SetActive(false);
  server.Send(Msg::Reqstarmansion);
}

void SceneStarMansion::AskForStarSoul() {
  server.Ask(Msg::Reqgetuserstarsoul, [this](auto& reply) {
    SetStarSoul(reply.star_soul());
    if (hasList) UpdateData();  // what he can pay has changed
  });
}

void SceneStarMansion::TakeMansions(const Resstarmansion_Pb& reply) {
  board.Take(reply);
  hasList = true;
  // Only the constellation view follows the server's last series. In the mansion view the id must
  // stay, or the mansion in view would no longer belong to it.
  if (showType == ShowPanelType::Series) curSSeriesId = board.LastSeries().value_or(curSSeriesId);
  UpdateData();
}

void SceneStarMansion::SetStarSoul(int count) {
  board.starSoulNum = count;
  starSoul.Show(count);
}

// --- Moving about

void SceneStarMansion::OnBtnBack() {
  if (showType == ShowPanelType::Mansion) return ShowView(ShowPanelType::Series);
  SceneMgr::GetInstance().SwitchingToPrevScene();
}

void SceneStarMansion::ShowView(ShowPanelType view) {
  showType = view;
  UpdateData();
}

void SceneStarMansion::SwitchSeries(int id) {
  // Stepping past either end finds no row and changes nothing.
  if (!StarSeriesInfoList::GetStarSeriesById(id)) return;
  curSSeriesId = id;
  board.KnowsSeries(id) ? UpdateData() : AskForMansions();
}

void SceneStarMansion::SwitchMansion(int id) {
  // The first mansion of the run may be chosen even if the server has not listed it. Staying
  // inside the run is left to InitNodesShow, which hides the arrow at either end.
  if (!board.Listed(id) && id != run.first) return Warn(kOutOfReach);
  curSMid = id;
  UpdateData();
}

void SceneStarMansion::ClickMansion(int id) {
  curSMid = id;
  // An open mansion shows its stars; a closed one brings up the panel with its gains and costs.
  board.IsActive(id) ? ShowView(ShowPanelType::Mansion) : ShowPanelAction();
}

// --- The constellation

void SceneStarMansion::UpdateData() {
  const auto series = StarSeriesInfoList::GetStarSeriesById(curSSeriesId);
  if (!series) return Log::Error(Format("there is no constellation {0}", curSSeriesId));
  const bool isMansion = showType == ShowPanelType::Mansion;
  // Must come before the drawing below, as the lists, arrows and red dots all count from this run.
  run = MansionRun::Of(*series);
  board.UpdateHint(run.first);
  emblem->SetSpriteName(series->pic);
  sky->SetPath(Format("Public/Textures/ImgSrarMansion/smnBg_{0}", isMansion ? series->id : 0));
  if (topBar) topBar->SetTitle(Text(isMansion ? kMansionTitle : kBoardTitle));
  panelMain->SetActive(!isMansion);
  mainContent->SetActive(!isMansion);
  panelNodes->SetActive(isMansion);
  nodeContent->SetActive(isMansion);
  if (isMansion) return InitNodesShow();
  // Only the way back to the constellation clears the star effect. A redraw of the mansion view
  // leaves it playing, which matters because ActivateNode asks for a new list shortly after
  // starting it.
  if (nodeEffGo) nodeEffGo->Destroy();
  ShowMansions();
  InitMainUI();
}

void SceneStarMansion::ShowMansions() {
  details.Show(StarMansionInfoList::GetStarMansionBySid(curSSeriesId),
               [this](MansionItem& item, const StarMansionInfo& row) {
                 // Governs the red dot only: a mansion that is neither listed nor the first of the
                 // run gets none, whatever the hint says.
                 const bool isOnOffer = board.Listed(row.id) || row.id == run.first;
                 item.Show(row, board.Listed(row.id), isOnOffer && board.GetRedShowMeet(row.id));
                 // The id is copied into the handler, which runs long after `row` has gone out of
                 // scope.
                 item.OnTap(&item, [this, id = row.id] { ClickMansion(id); });
               });
  // Places count from 0 but threads ask from 1, so with a run that starts at 8 the first thread is
  // lit once mansion 9 is active.
  LightThreads(*mainThreads, [this](int place) { return board.IsActive(run.first + place); });
}

void SceneStarMansion::InitMainUI() {
  ShowWayToSeries(*btnMLast, curSSeriesId - 1, board.Listed(run.first - 1) != nullptr);
  ShowWayToSeries(*btnMNext, curSSeriesId + 1, board.IsComplete(run));
  const int next = board.NextActivation(run);
  const bool isOnOffer = board.CanBeOpened(next, run);
  EnableStarButton(btnStarAction, "btn_1", isOnOffer);
  ShowRedDot(*btnStarAction, isOnOffer && board.GetRedShowMeet(next));
  // The note explains a grey button, so it stays hidden when the button is usable and when nothing
  // is left to open.
  starsFirst->SetActive(!isOnOffer && !board.IsComplete(run));
  if (details.Count() > 0 &&
      GetLogic<LogicGuide>().CheckBtnUsedInCrtGuide(BtnId::SceneStarMansion_MainNo1Item)) {
    guideNodeUp.Bind(details[0].GetObject());
  }
}

// --- One mansion

void SceneStarMansion::InitNodesShow() {
  const std::string figureName = Format("Series_{0}", curSSeriesId);
  for (const Ref<Object>& figure : panelNodes->Children()) {
    figure->SetActive(figure->Name() == figureName);
  }
  btnTLast->SetActive(curSMid > run.first);
  btnTNext->SetActive(curSMid < run.last);
  EnableStarButton(btnTLast, "btn_3", board.IsActive(curSMid - 1));
  EnableStarButton(btnTNext, "btn_3", board.IsActive(curSMid + 1));
  // Cleared first because ShowNextNode, which sets it, can be left out or return early.
  ShowRedDot(*btnNodeUp, false);
  const Mansion* mansion = board.Listed(curSMid);
  if (!mansion) return Warn(kOutOfReach);

  nextNodeActiveGo = nullptr;
  if (const Ref<Object> figure = panelNodes->Find(figureName)) {
    for (size_t i = 0; const Ref<Object>& star : figure->Find("Nodes")->Children()) {
      const bool isLit = mansion->IsLit(i++);
      LightStar(*star, isLit);
      // The first dark star is remembered; PlayNodeEffect hangs its effect there.
      if (!isLit && !nextNodeActiveGo) nextNodeActiveGo = star;
    }
    // IsLit counts stars from 0 and the first thread asks for 1, so it lights up with the second
    // star.
    LightThreads(*figure->Find("Pros"), [&](int star) { return mansion->IsLit(size_t(star)); });
  }
  ShowNextNode(*mansion);
  nodeBonuses.Show(mansion->GrantedByNodes());
  if (const auto row = StarMansionInfoList::GetStarMansionById(curSMid)) {
    mansionName->SetText(row->name);
  }
}

void SceneStarMansion::ShowNextNode(const Mansion& mansion) {
  const bool isEnd = mansion.IsComplete(StarNodeInfoList::GetStarNodeByMid(mansion.id).size());
  // Searches from the end. States 1, 1, 0 give the third node; in a complete mansion the test
  // holds at once and the last node is shown. If none is found, the texts and curNodeId stay as
  // they were.
  const auto offered =
      std::find_if(mansion.nodes.rbegin(), mansion.nodes.rend(),
                   [&](const Mansion::Node& node) { return isEnd || node.state == 0; });
  if (offered == mansion.nodes.rend()) return;
  const auto node = StarNodeInfoList::GetStarNodeById(offered->id);
  if (!node) return;

  curNodeId = node->id;
  std::string gains;
  for (const StarBonus& gain : BonusesIn(node->add_eft)) {
    gains += Format(" {0}+{1}", gain.name, gain.value);
  }
  nodeName->SetText(node->name);
  nodeDes->SetText(gains);
  nodeHint->SetText(isEnd ? "MAX" : Text(kStarCosts, ShortNumber(node->need, {99999, Suffix199})));
  // Green means he can pay: with 500 needed, 499 is red and 500 is green. "MAX" is red too.
  nodeHint->SetColor(isEnd || board.starSoulNum < node->need ? Color{1, 0, 0} : Color{0, 1, 0});
  // Stays usable when the star soul falls short, since ActivateNode then offers the star boss
  // instead.
  EnableStarButton(btnNodeUp, "btn_1", !isEnd);
  ShowRedDot(*btnNodeUp, !isEnd && board.GetRedShowMeet(mansion.id));
}

// --- Lighting

void SceneStarMansion::ShowPanelAction() {
  const auto row = StarMansionInfoList::GetStarMansionById(curSMid);
  if (!row || !(board.Listed(curSMid) || curSMid == run.first)) return;
  std::string gains;
  for (const StarBonus& gain : BonusesIn(row->add_eft)) {
    gains += Format("{0}+{1} ", gain.name, gain.value);
  }
  const std::string& places = row->add_star_boss_general;
  ShowPopUp(panelAction);
  des[0]->SetText(row->name);
  des[1]->SetText(Format("{0}{1}+{2}", gains, Text(kPriorityWord), row->add_priority));
  des[2]->SetText(Format("{0}+{1}", Text(kMorePlaces), places));
  // The places are a text, so both an empty one and "0" count as no gain and hide the line.
  des[2]->GetObject().SetActive(!places.empty() && places != "0");
  costs.Show(row->need_prop);
}

void SceneStarMansion::ActivateMansion() {
  constexpr double kEffectSeconds = 1.25;
  // The id is worked out again from the board, so it does not depend on which mansion the panel
  // was opened for.
  const int id = board.NextActivation(run);
  if (board.IsComplete(run)) return Warn(kSeriesIsComplete);
  if (board.IsActive(id)) return Warn(kAlreadyOpen);
  server.Ask(Msg::Reqactivatemansion, OnlyId(id), [this, id](const Rescommon_Pb& reply) {
    ShowPopUp(nullptr);
    if (reply.is_ok() != 1) return;
    const Ref<Object> effect = mainEff->Find(std::to_string(curSSeriesId));
    // With a run that starts at 8, mansion 10 gives place 2, which is details[2]. `run` is read
    // when the reply comes and he may have switched by then, hence the range check.
    const int place = id - run.first;
    if (effect && place >= 0 && place < details.Count())
      PlayAt(*effect, details[place].GetObject());
    // The wait lets the effect play, as AskForMansions hides it.
    After(kEffectSeconds, [this] { AskForMansions(); });
  });
}

void SceneStarMansion::ActivateNode() {
  constexpr double kFlashSeconds = 0.2;
  const auto node = StarNodeInfoList::GetStarNodeById(curNodeId);
  if (!node) return;
  // Checked against the local count, so a star he cannot pay for leads to an offer to fight and
  // not to a request.
  if (board.starSoulNum < node->need) {
    const auto go = WhileAlive(this, [this] { StartStarBoss(); });
    return PanelMgr::GetInstance().Alert(Text(kAskForStarBoss), Text(kOkText), false, go, {});
  }
  server.Ask(Msg::Reqactivatenode, OnlyId(node->id),
             [this, need = node->need](const Rescommon_Pb& reply) {
               if (reply.is_ok() != 1) return;
               curNodeId = 0;  // the next one is on offer once the board is told anew
               // Played before the list is asked for, while nextNodeActiveGo still points at the
               // star just lit; the next drawing moves it on.
               PlayNodeEffect();
               After(kFlashSeconds, [this] { AskForMansions(); });
               // Takes the price off at once: 1000 less a price of 300 shows 700. The colours and
               // red dots follow when the new list is drawn.
               SetStarSoul(board.starSoulNum - need);
             });
}

void SceneStarMansion::PlayNodeEffect() {
  constexpr const char* kBeasts[] = {"QL", "XW", "BH", "ZhQ"};
  if (nodeEffGo) nodeEffGo->Destroy();
  if (!nextNodeActiveGo || showType != ShowPanelType::Mansion) return;
  // The table holds one name for each of the constellations 1 to 4; any other id plays nothing and
  // must not reach the index.
  if (curSSeriesId < 1 || curSSeriesId > std::ssize(kBeasts)) return;
  nodeEffGo = Skin::Make(Format("Effects/Ghost/Scence_Ghost_003_{0}", kBeasts[curSSeriesId - 1]),
                         *nextNodeActiveGo);
}

// --- What opens over the board

void SceneStarMansion::ShowTotals(const Resstarserieseft_Pb& reply) {
  StarBonuses lines = SummedBonuses(reply.eft());
  if (reply.priority() > 0) {
    auto line = std::ranges::find(lines, Text(kPriorityWord), &StarBonus::name);
    // Replaces the value of a line that already has this name, otherwise adds one at the end. The
    // iterator is taken from insert because the old one is no longer valid after it.
    if (line == lines.end()) line = lines.insert(line, {Text(kPriorityWord), ""});
    line->value = std::to_string(reply.priority());
  }
  ShowPopUp(panelTotalAte);
  totals.Show(lines);
  noTotals.Show(lines.empty(), kNotActivated);
}

void SceneStarMansion::ShowPanelItemSkip() {
  ShowPopUp(panelItemSkip);
  soulName->SetText(LogicItem::GetItemName(ItemType::StarSoulCoin, 1));
  soulDes->SetText(LogicItem::GetItemDescribe(ItemType::StarSoulCoin, 1));
}

void SceneStarMansion::ShowPopUp(Ref<Object> shown) {
  mask->SetActive(bool(shown));
  for (Object* popUp : {&*panelAction, &*panelTotalAte, &*panelItemSkip}) {
    // With null no panel matches, so all of them close along with the mask.
    popUp->SetActive(popUp == shown.Get());
  }
}

void SceneStarMansion::StartStarBoss() {
  // A fight can change the star soul, so only that is asked for afterwards; its reply redraws the
  // board if the list is there. The scene may be gone by then, which WhileAlive guards against.
  LogicPlayerLot::GetInstance().Play(PlayerLotData(PlayerLotData::kStarField),
                                     WhileAlive(this, [this] { AskForStarSoul(); }));
}

}  // namespace game
