#include "app/device/AdReporter.h"

#include "app/device/Identity.h"
#include "app/start/AppData.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kLongQuery = "muid={0}&apptype=android&appid={2}&client_ip={3}&type={4}";

constexpr AdReporter::Network baiDu{"BaiDuSDK", "/hc/conv.php?", "muid={1}&os=android&type={4}",
                                    nullptr,    nullptr,         false};
constexpr AdReporter::Network gdt0{
    "GDTSDK", "/gdt/conv.php?", kLongQuery, "mobileapp_activite", "mobileapp_register", true};
constexpr AdReporter::Network gdt1{
    "GDT1SDK", "/gdt2/conv.php?", kLongQuery, "mobileapp_activite", "mobileapp_register", true};
constexpr AdReporter::Network hc{"HCSDK", "/hc/conv.php?", "muid={1}", "", nullptr, false};
constexpr AdReporter::Network jrtt{"JRTTSDK", "/jrtt/conv.php?", "muid={0}&apptype=android",
                                   "",        nullptr,           false};
constexpr AdReporter::Network zht{
    "ZHTSDK", "/zht/conv.php?", kLongQuery, "mobile_app_activite", "mobile_app_register", true};

struct Answer {
  const char *code, *meaning;
};
// Codes of two digits come first, since they begin with the shorter ones.
constexpr Answer manyAnswers[] = {{"-12", "获取密钥失败"},     {"-13", "非法的应用类型"},
                                  {"-14", "非法的转化时间"},   {"-15", "非法的广点通移劢设备标识"},
                                  {"-17", "获取转化规则失败"}, {"-1", "请求非法参数"},
                                  {"-2", "参数解析失败"},      {"-3", "参数解码失败"}};
constexpr Answer fewAnswers[] = {{"-1", "缺少必要的参数"}};

template <const AdReporter::Network& kNetwork>
AdReporter& Only() {
  struct Reporter : AdReporter {
    Reporter() : AdReporter(kNetwork) {}
  };
  return Service<Reporter>();
}

}  // namespace

AdReporter& AdReporter::BaiDuSDK() { return Only<baiDu>(); }
AdReporter& AdReporter::GDT0SDK() { return Only<gdt0>(); }
AdReporter& AdReporter::GDT1SDK() { return Only<gdt1>(); }
AdReporter& AdReporter::HCSDK() { return Only<hc>(); }
AdReporter& AdReporter::JRTTSDK() { return Only<jrtt>(); }
AdReporter& AdReporter::ZHTSDK() { return Only<zht>(); }

std::string AdReporter::AddressOf(const std::string& type) const {
  const std::string device = MobileID::GetId();
  std::string sum = Md5(device);
  std::ranges::transform(sum, sum.begin(),
                         [](unsigned char letter) { return std::toupper(letter); });
  const AppData& app = AppData::Get();
  return app.gmUrl + network.path +
         Format(network.query, device, sum, app.appId, PhysicalNetworkInterface::GetIP4(), type);
}

std::string AdReporter::MeaningOf(const std::string& answer) const {
  if (answer.find('0') != answer.npos) return "成功";
  const std::span<const Answer> all =
      network.manyAnswers ? std::span<const Answer>(manyAnswers) : fewAnswers;
  for (const Answer& one : all) {
    if (answer.find(one.code) != answer.npos) return one.meaning;
  }
  return "";
}

void AdReporter::Send(const char* type) {
  if (!type) return;
  // The address holds the device's id, so the log only names the network.
  WebRequest({.address = AddressOf(type)}, [this](const WebAnswer& answer) {
    Log::Write(Format("{0}: res_string={1}", network.name, answer.body));
    if (const std::string meaning = MeaningOf(answer.body); !meaning.empty()) Log::Write(meaning);
  }).Detach();
}

}  // namespace game
