#include "features/home/LogicGuide.h"

#include "app/start/AppData.h"
#include "engine/storage/Resources.h"
#include "features/campaign/model/PveModel.h"
#include "features/home/tutorial/GuideExecuter.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Home.pb.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {

LogicGuide::~LogicGuide() {
  if (!Engine::IsQuitting()) StopGuide();
}

void LogicGuide::StartGuide(bool beforeRole) {
  if (AppData::Get().innerLogin) return;
  const UserModel& user = GetModel<UserModel>();
  if (!beforeRole && AppData::Get().debugMode) {
    Log::Warn(Format("开始引导，guideId={0};country={1}", user.guideId.Get(), user.country));
  }
  const std::string path = Format("Game/Guide/Guides_{0}", beforeRole ? 0 : user.country);
  const std::optional<Xml> script = Resources::ReadXml(path);
  script ? StartGuide(*script, beforeRole) : GiveUp(path + " cannot be read");
}

void LogicGuide::StartGuide(const Xml& script, bool beforeRole) {
  StopGuide();
  registerFront = beforeRole;
  guidesNodeList = script.Children("guide");
  if (guidesNodeList.empty()) return GiveUp("there are no guides");
  if (registerFront) {
    Save(0, 0);
  } else {
    lastestGuideId = ToInt(guidesNodeList.back().Get("id"));
  }
  Listen();
  UpdateAllGuideDone();
  FindCrtGuide();
  ExecuteCrtGuide();
}

void LogicGuide::Listen() {
  listeners.On(GetModel<UserModel>().guideId, [this] { UpdateAllGuideDone(); });
  listeners.On(GetModel<UserModel>().lv, [this] { ExecuteCrtGuide(); });
  listeners.On(GetModel<PveModel>().onLastStageChange, [this] { ExecuteCrtGuide(); });

  listeners.On(SceneMgr::GetInstance().OnSwitchingSceneHandler,
               [this](SceneType from, SceneType to) {
                 Notice("HideScene", int(from));
                 Notice("OpenScene", int(to));
               });
  PanelMgr& panels = PanelMgr::GetInstance();
  listeners.On(panels.OnPanelShowStart, [this](PanelName name) { Notice("OpenPanel", int(name)); });
  listeners.On(panels.OnPanelCloseStart,
               [this](PanelName name) { Notice("HidePanel", int(name)); });

  GuideButtons& buttons = GuideButtons::All();
  listeners.On(buttons.noticed, [this](const std::string& type, int data) { Notice(type, data); });
  listeners.On(buttons.clicked, [this](BtnId id) { Notice("ClickBtn", int(id)); });
  listeners.On(buttons.registered, [this](BtnId id, Object&) {
    if (crtGuideExe) crtGuideExe->RegisteBtn(id);
  });
  listeners.On(buttons.unregistered, [this](BtnId id) {
    if (crtGuideExe) crtGuideExe->UnregisteBtn(id);
  });
}

// --- Which guide runs

/// A saved guide or step that the script no longer has gives way to the next beginning.
void LogicGuide::FindCrtGuide() {
  if (crtGuide || crtGuideExe) return;
  const UserModel& user = GetModel<UserModel>();
  const auto due = std::ranges::find_if(
      guidesNodeList, [&](const Xml& guide) { return ToInt(guide.Get("id")) >= user.guideId; });
  if (due == guidesNodeList.end()) return;
  try {
    crtGuide = GuideInfo::Parse(*due);
  } catch (const GuideFault& fault) {
    return GiveUp(Format("guide {0}: {1}", due->Get("id"), fault.what()));
  }
  if (crtGuide->id != user.guideId || !crtGuide->GetGuideStep(user.guideStepId)) {
    Save(crtGuide->id, crtGuide->firstStep().id);
  }
}

void LogicGuide::ExecuteCrtGuide() {
  const UserModel& user = GetModel<UserModel>();
  if (!crtGuide || user.lv < crtGuide->lv) return;
  if (crtGuide->stage != 0 && !GetModel<PveModel>().CheckStagePassed(crtGuide->stage)) return;
  crtGuideExe = Object::Make(Format("GuideExecuter_{0}", crtGuide->id)).Attach<GuideExecuter>();
  crtGuideExe->guideInfo = *std::exchange(crtGuide, std::nullopt);
  Go(user.guideStepId);
}

void LogicGuide::ExecuteDone() {
  if (!crtGuideExe) return;
  crtGuideExe->End();
  Save(GetModel<UserModel>().guideId + 1, 1);
  FindCrtGuide();
  ExecuteCrtGuide();
}

void LogicGuide::UpdateAllGuideDone() {
  if (registerFront || GetModel<UserModel>().guideId <= lastestGuideId) return;
  StopGuide();
  SDKInterface::GetInstance().OnGuideOver();
}

void LogicGuide::GiveUp(const std::string& fault) {
  Log::Error("the tutorial's script is broken: " + fault);
  StopGuide();
}

void LogicGuide::StopGuide() {
  listeners.Clear();
  if (crtGuideExe) crtGuideExe->End();
  guidesNodeList.clear();
  crtGuide.reset();
}

// --- The running guide

void LogicGuide::Notice(const std::string& type, int data) {
  if (crtGuideExe) crtGuideExe->Notice(type, data);
}

void LogicGuide::Go(int step) {
  if (crtGuideExe) crtGuideExe->Go(step);
}

bool LogicGuide::CheckBtnUsedInCrtGuide(BtnId btnId) const {
  return crtGuideExe && crtGuideExe->guideInfo.UsesButton(int(btnId));
}

void LogicGuide::SaveStep(int step) { Save(GetModel<UserModel>().guideId, step); }

void LogicGuide::Save(int guide, int step) {
  if (!registerFront) {
    Reqsetuserguide_Pb request;
    request.set_id(guide);
    request.set_step(step);
    server.Send(Msg::Reqsetuserguide_Pb, request);
  }
  GetModel<UserModel>().guideStepId = step;
  GetModel<UserModel>().guideId = guide;
}

}  // namespace game
