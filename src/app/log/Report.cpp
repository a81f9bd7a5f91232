#include "app/log/Report.h"

#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"

namespace game {
namespace {

constexpr const char* kSalt = "q7Zt3mXv9LdB2sKw5R";  // the web platform knows it too
constexpr const char* kHeader =
    "-----------------请您把下列异常截图给我们开发人员，万份感谢------------------\n";

std::string ForWeb(const std::string& text) {
  std::string lines;
  for (const char letter : text) {
    lines += letter;
    if (letter == '\n') lines += "<br/>";
  }
  return lines;
}

}  // namespace

void Report::Watch() {
  After(1, [this] {
    watching = On(Log::OnLine(),
                  [this](const LogLine& line) { HandleLog(line.text, line.place, line.level); });
  });
}

void Report::CustomLog(const std::string& message, LogLevel level) {
  HandleLog(message, "", level);
}

void Report::HandleLog(const std::string& message, const std::string& stackTrace, LogLevel level) {
  if (level < LogLevel::Error || Engine::IsQuitting()) return;
  // All goes off first: what follows may fail too, and must not come back here.
  watching.End();
  AppData& app = AppData::Get();
  const bool sends = std::exchange(app.errorReport, false);
  const bool shows = std::exchange(app.errorLog, false);
  const std::string text = message + "\n" + stackTrace + "\n";
  if (sends) UpError(text);
  if (shows && showLog) showLog(kHeader + text);
}

void Report::UpError(const std::string& text) {
  const AppData& app = AppData::Get();
  WebRequest({.address = Format("{0}?c=api_kelvo&a=addError", app.gmUrl),
              .form = {{"uid", app.uid},
                       {"channel", app.bundleId},
                       {"sname", app.zoneName},
                       {"version", app.gmVersion},
                       {"mobile", std::to_string(ServerNow().value)},
                       {"content", ForWeb(text)},
                       {"sign", Md5(app.bundleId + "aa" + app.gmVersion + kSalt)}}})
      .Detach();
}

}  // namespace game
