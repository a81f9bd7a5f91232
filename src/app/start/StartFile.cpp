#include "app/start/StartFile.h"

#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "engine/host/Host.h"
#include "engine/storage/Resources.h"
#include "engine/text/Format.h"

namespace game {
namespace {

std::string Required(const engine::Xml& root, const char* name) {
  if (const auto element = root.Child(name)) return element->Text();
  throw StartFailure(
      engine::Format("启动文件 entry.xml 不完整，缺少“{0}”。请重新安装游戏。", name));
}

std::string Optional(const engine::Xml& root, const char* name) {
  const auto element = root.Child(name);
  return element ? element->Text() : "";
}

}  // namespace

void StartFile::Read(AppData& data, const std::function<void(std::string&)>& setUrl) {
  const auto root = engine::Resources::ReadXml("entry");  // the log says what is wrong with it
  if (!root) throw StartFailure("无法读取启动文件 entry.xml，请重新安装游戏。");
  data.appId = Optional(*root, "appId");
  data.productName = Required(*root, "productName");
  data.goodsBundleId = Required(*root, "goodsBundleId");
  data.gmVersion = Required(*root, "gmVersion");
  data.bundleId = engine::Host::Get().PackageId();
  data.versionName = engine::Host::Get().PackageVersion();
  data.asset = Required(*root, "asset_Android");
  data.tlUrl = Optional(*root, "tl");
  if (!data.tlUrl.empty()) data.tlChannel = Required(*root, "tlChannel");
  data.gmUrl = Required(*root, "gm");
  data.gmChannel = Required(*root, "gmChannel");
  if (setUrl) {
    for (std::string* url : {&data.asset, &data.tlUrl, &data.gmUrl}) {
      if (!url->empty()) setUrl(*url);
    }
  }
  data.debugMode = Required(*root, "debugMode") == "1";
  data.errorLog = Required(*root, "errorLog") == "1";
  data.errorReport = Required(*root, "errorReport") == "1";
  Debugger::Configure(data.debugMode, data.debugMode ? Required(*root, "loggerFilters") : "");
}

}  // namespace game
