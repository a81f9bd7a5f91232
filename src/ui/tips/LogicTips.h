#pragma once
#include "net/LogicBase.h"
#include "ui/tips/NoticeView.h"
#include "ui/tips/ReportTexts.h"
#include "ui/tips/TipsView.h"

namespace game {

/// Tells the player in passing what happened: toasts, notices that run across the screen, what the
/// servers refuse, that they are waited for, and that they are gone.
class LogicTips final : public LogicBase {
 public:
  using TipsType = TipsView::TipsType;

  LogicTips();

  /// If several wait, the newest shows first.
  void AddTips(std::string content, TipsType type);

  void AddNotice(const std::string& content);
  /// Runs it so many times, so many seconds apart; the first time at once or after the first wait.
  void AddNotice(const std::string& content, float seconds, int times, bool rightnow);

  // --- Reports, by which a server says why it refuses

  using ReportArgs = std::vector<std::string>;
  std::string GetLang(int key, const ReportArgs& args) { return reports.Get(key, args); }
  std::string GetLang(int key) { return reports.Get(key); }
  /// Shows it as a toast or, if the login is no longer good, as a question that leads back to it.
  void ShowReport(int key, const ReportArgs& args);

 private:
  struct Toast {
    std::string content;
    TipsType type;
  };

  void ShowNext();
  TipsView& FreeView();

  void OnBusynessStart();
  void OnBusynessEnd();
  void OnNetworkAnomaly(const std::string& message);

  ReportTexts reports;
  std::vector<Toast> waiting;
  Call next;  // pending while a toast has just begun, or is about to
  std::vector<Ref<TipsView>> views;
  Ref<NoticeView> notices;
  Listeners busyness{this};
};

}  // namespace game
