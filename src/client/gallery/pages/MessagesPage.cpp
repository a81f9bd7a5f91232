/*
 * Ties each button below "Content" to one way of speaking to the player. `Created` hands out the
 * actions; those that need the page's own state or a second step have methods of their own.
 * Nothing here asks a server: purchases and slow answers are only acted out.
 */
#include "client/gallery/pages/MessagesPage.h"

#include "client/gallery/pages/SampleDialogs.h"
#include "engine/input/Pointer.h"
#include "net/GameServer.h"
#include "net/HttpBusyness.h"
#include "ui/PanelMgr.h"
#include "ui/common/LogicCommon.h"
#include "ui/dialogs/Questions.h"
#include "ui/tips/PromptDialog.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr double kSlowAnswer = 2;

}  // namespace

void MessagesPage::Button(const char* name, std::function<void()> run) {
  // Takes the place of whatever the button did before.
  PointerEvents::Of(*Find(std::string("Content/") + name)).onClick = std::move(run);
}

void MessagesPage::Created() {
  Button("BtnDialogs", OpenSampleDialogs);
  Button("BtnToasts", [] {
    for (const char* text : {"元宝不足", "今日已售完", "赵云升到了37级"}) Warn(text);
    Done("培养成功，战力提升620");
  });
  Button("BtnNotices", [] {
    auto& tips = GetLogic<LogicTips>();
    tips.AddNotice("恭喜 [ffc95c]龙战于野[-] 求得良将 [d3adf2]诸葛亮[-]，从此如鱼得水！");
    tips.AddNotice("国战将于今晚八点打响，各位主公请早作准备。");
  });
  Button("BtnQuestion", [this] { AskTwice(); });
  Button("BtnPay", [this] {
    ConfirmPay(*this, "购买[1f6b4f]体力[-]可恢复60点，今日还可购买2次。", 50,
               [] { Done("购买成功"); });
  });
  Button("BtnNote", [this] { ShowNote(); });
  Button("BtnHelp", [] { Open(PanelName::PanelHelp, 5); });
  Button("BtnRules", [] {
    Open(PanelName::PanelHelpDescription,
         "活动期间每日登录即可领取奖励。<br/>奖励每日零点刷新，过期不补。");
  });
  Button("BtnSlow", [this] { Wait(); });
  // Raises the event by hand, so its listeners act as they would for a lost connection.
  Button("BtnGone",
         [] { GameServer::GetInstance().onNetworkAnomaly.Raise("the gallery asked for it"); });
  Button("BtnLog", [] { Open(PanelName::PanelLog, "Skin.cpp:12: a line of the error log"); });
}

void MessagesPage::AskTwice() {
  // The second question is asked from the answer to the first, so the message at the end needs
  // both to be confirmed.
  Confirm(*this, "确定要退出军团吗？退出后二十四小时内不能加入其他军团。", [this] {
    Confirm(*this, "军团长会想念你的。真的要走吗？", [] { Done("已经退出军团"); });
  });
}

void MessagesPage::ShowNote() {
  constexpr PromptDialog::Kind kinds[] = {PromptDialog::Plain, PromptDialog::Notice,
                                          PromptDialog::Letter};
  // At most one note stands on the page: the old one goes before the next is made.
  if (note) note->GetObject().Destroy();
  // Presses go through Plain, Notice and Letter, then start again with Plain.
  note = LogicCommon::OpenPromptDialog(*Find("Content"), kinds[noteKind++ % std::size(kinds)],
                                       {0, -178, 0}, "这里还没有任何记录，\n稍后再来看看吧。");
}

void MessagesPage::Wait() {
  // Each press adds one to the count and takes it back two seconds later. Presses that overlap add
  // up, so the count falls to where it was only after the last. Every increment needs its descent,
  // or the client would seem busy for good.
  Service<HttpBusyness>().BusynessCountIncrement();
  After(kSlowAnswer, [] { Service<HttpBusyness>().BusynessCountDescending(); });
}

}  // namespace game
