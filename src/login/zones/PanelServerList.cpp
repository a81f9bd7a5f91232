#include "login/zones/PanelServerList.h"

#include "app/start/AppData.h"
#include "login/zones/PanelServerLogin.h"
#include "net/web/AskWeb.h"
#include "ui/PanelMgr.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kNoServersListed{1101};
constexpr TextId kOwnRoles{1102};
constexpr TextId<2> kZones{1103};
constexpr TextId kNotOpenYet{4469};

}  // namespace

void PanelServerList::OnInitDone() {
  OnTap(nearest, [this] { GoBack(nearestServer); });
  chapters.OnClick([this](SideItem& row) { ClickChapter(row.index); });
  servers.OnClick(
      [this](ServerCell& cell) { Choose(serverListDic[crtIndex].at(size_t(cell.index))); });
  roles.OnClick(
      [this](RoleInZoneCell& cell) { Choose(userServerList->at(size_t(cell.index)).ToServer()); });
}

void PanelServerList::OnSetArgs(const Args& args) {
  nearestServer = args.Get<const Server>(0);
  nearestSvLabel->SetText(nearestServer ? nearestServer->name : "");
  query = Start([this] { return ReqServers(0); });
}

// --- What the platform lists

/// The zones of a chapter, or the player's roles and how many zones there are.
Routine PanelServerList::ReqServers(int chapter) {
  scrollView1->GetObject().SetActive(false);
  scrollView2->GetObject().SetActive(false);
  noRoles->SetActive(false);
  const AppData& app = AppData::Get();
  const bool isOwn = chapter == 0;
  const auto answer = co_await AskWeb(
      Format("{0}?c=Api_Servers&a=getInfo&channel={1}&account={2}&start={3}&end={4}&version={5}"
             "&v=json",
             app.gmUrl, app.gmChannel, app.channelUidChecked, isOwn ? 0 : directory.First(chapter),
             isOwn ? 0 : directory.Last(chapter), app.gmVersion),
      {.failed = kNoServersListed,
       .empty = kNoServersListed,
       .logged = "拉取服务器信息失败，请检查网络后重新登录！({0})"});
  const auto list = answer ? ResGetServer::Read(*answer) : std::nullopt;
  if (!list) co_return;
  if (isOwn) {
    userServerList = list->user;
  } else {
    serverListDic[chapter] = list->servers;
  }
  if (const ServerDirectory now(list->max); now != directory || isOwn) ShowDirectory(now);
  UpdateContent();
}

void PanelServerList::ShowDirectory(const ServerDirectory& now) {
  directory = now;
  chapters.Show(directory.Count(), [this](SideItem& row, int chapter) {
    row.Show(chapter == 0 ? Text(kOwnRoles)
                          : Text(kZones, directory.First(chapter), directory.Last(chapter)),
             chapter == crtIndex);
  });
  chapters.Select(crtIndex);
}

void PanelServerList::ClickChapter(int chapter) {
  query.Stop();
  crtIndex = chapter;
  chapters.Select(chapter);
  const bool isKnown = chapter == 0 ? userServerList.has_value() : serverListDic.contains(chapter);
  if (isKnown) return UpdateContent();
  query = Start([this, chapter] { return ReqServers(chapter); });
}

void PanelServerList::UpdateContent() {
  const bool isOwn = crtIndex == 0;
  scrollView1->GetObject().SetActive(!isOwn);
  scrollView2->GetObject().SetActive(isOwn);
  noRoles->SetActive(isOwn && userServerList->empty());
  drag->view = isOwn ? scrollView2 : scrollView1;
  if (isOwn) {
    roles.Show(*userServerList, [](RoleInZoneCell& cell, const UserServer& role) {
      cell.LabelName->SetText(role.roleName);
      cell.LabelLv->SetText(role.roleLv);
      cell.LabelVipLv->SetText(role.roleVipLv);
      cell.LabelSvName->SetText(role.name);
    });
  } else {
    servers.Show(serverListDic[crtIndex], [](ServerCell& cell, const Server& server) {
      cell.LabelName->SetText(server.name);
      PanelServerLogin::SetServerStatus(*cell.LabelState, server.status);
    });
  }
}

// --- The choice

void PanelServerList::Choose(const Server& server) {
  if (Server::IsClosed(server.url)) return Done(kNotOpenYet);
  GoBack(std::make_shared<const Server>(server));
}

void PanelServerList::GoBack(std::shared_ptr<const Server> server) {
  CloseImmediate();
  Open(PanelName::PanelServerLogin, std::move(server));
}

}  // namespace game
