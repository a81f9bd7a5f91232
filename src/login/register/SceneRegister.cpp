#include "login/register/SceneRegister.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/GeneralInfo.h"
#include "login/model/RandomTexts.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "ui/Entrance.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId<1> kAskCountry{1251};
constexpr const char* kCheer = "cheer";

/// The lords of the three countries, and where they stand.
constexpr std::array<int, 3> kLords{49, 41, 16};
constexpr Vector3 kFirstPlace{-300, -150, -250}, kToNext{300, 0, 0};
constexpr float kLordSize = 1.8f;

// The marker goes round ever more slowly.
constexpr float kFastest = 0.1f, kSlowest = 1, kSlower = 0.045f;
constexpr double kSlowDownTime = 0.1, kCheerTime = 0.8;

}  // namespace

void SceneRegister::OnInitDone() {
  spriteSelected->SetActive(false);
  countryAdd->SetActive(false);
  createNickName->SetActive(true);
  OnButton("BtnRandomName", [this] { inputNickName->SetValue(GetRandomNickName()); });
  OnButton("BtnCreate", [this] { CheckName(); });
  OnButton("BtnRandom", [this] { StartRoll(); });
  server.OnAny(Msg::Rescheckname_Pb, [this](const Rescommon_Pb* reply, const Answer& answer) {
    TakeNameCheck(reply && reply->is_ok() == 1, answer.Asked<Reqcheckname_Pb>().name());
  });
  server.OnAny(Msg::Resactivation_Pb, [this](const Rescommon_Pb* reply, const Answer& answer) {
    TakeActivation(reply, answer);
  });
}

// --- The name

void SceneRegister::CheckName() {
  const std::string& name = inputNickName->Value();
  if (name.empty() || name == inputNickName->Prompt()) return Warn(inputNickName->Prompt());
  Reqcheckname_Pb question;
  question.set_name(name);
  server.Send(Msg::Reqcheckname_Pb, question);
}

void SceneRegister::TakeNameCheck(bool isFree, const std::string& name) {
  if (countryAdd->IsActive()) return;  // he pressed twice
  if (!isFree) {
    Debugger::LogError("用户昵称已存在");
    return inputNickName->SetValue("");
  }
  inputNickName->SetValue(name);  // he may have typed on meanwhile
  ShowCountrySelector();
  GuideButtons::All().noticed.Raise("RegisterNameDone", -1);
}

// --- The country

void SceneRegister::ShowCountrySelector() {
  countryAdd->SetActive(true);
  createNickName->SetActive(false);
  for (int i = 0; i < int(kLords.size()); ++i) {
    GPreview& lord = LogicCommon::CreateGPreview();
    lord.GetObject().SetName(Format("Lord{0}", i + 1));
    lord.GetObject().PutUnder(*countryAdd, kFirstPlace + kToNext * float(i));
    lord.SetScale(kLordSize);
    lord.SetDepth(2);
    lord.SetGeneralByGId(kLords[size_t(i)], true);
    SetTap(lord, [this, i] { OnClickCountry(i); });
    countrys[size_t(i)] = lord;
  }
}

void SceneRegister::OnClickCountry(int position) {
  if (isCreating || randomming) return;
  spriteSelected->SetActive(true);
  countrys[size_t(position)]->PlayAction(kCheer);
  MoveMarker(position);
  const GeneralInfo* lord = GeneralInfoList::GetGeneralInfoById(kLords[size_t(position)]);
  Confirm(
      Text(kAskCountry, lord ? lord->name : ""), [this, position] { ReqActivation(position + 1); },
      [this] { spriteSelected->SetActive(false); });
}

void SceneRegister::MoveMarker(int position) {
  const Vector3 place = spriteSelected->Position();
  spriteSelected->SetPosition(
      {countrys[size_t(position)]->GetObject().Position().x, place.y, place.z});
}

void SceneRegister::StartRoll() {
  if (isCreating || randomming) return;
  randomming = true;
  randomSpeed = kFastest;
  btnRandom->SetActive(false);
  spriteSelected->SetActive(true);
  Start([this] { return Roll(); });
  Start([this] { return SlowDown(); });
}

Routine SceneRegister::Roll() {
  int chosen = 0;
  while (randomSpeed < kSlowest) {
    chosen = (chosen + 1) % int(kLords.size());
    MoveMarker(chosen);
    co_await Seconds(randomSpeed);
  }
  countrys[size_t(chosen)]->PlayAction(kCheer);
  co_await Seconds(kCheerTime);
  ReqActivation(chosen + 1);
}

Routine SceneRegister::SlowDown() {
  co_await Seconds(1 + Random().Float());
  while (randomSpeed < kSlowest) {
    co_await Seconds(kSlowDownTime);
    randomSpeed += kSlower;
  }
}

// --- The role

void SceneRegister::ReqActivation(int country) {
  isCreating = true;
  const AppData& app = AppData::Get();
  Reqactivation_Pb role;
  role.set_name(inputNickName->Value());
  role.set_country(country);
  role.set_from(app.bundleId);
  role.set_mac(app.channelUidChecked);
  role.set_channel(app.gmChannel);
  server.Send(Msg::Reqactivation_Pb, role);
}

void SceneRegister::TakeActivation(const Rescommon_Pb* reply, const Answer& answer) {
  isCreating = randomming = false;
  if (!reply || reply->is_ok() != 1) {
    spriteSelected->SetActive(false);
    return Debugger::LogError("注册失败");
  }
  GuideButtons::All().noticed.Raise("RegisterDone", -1);
  SwitchTo(SceneType::ScenePortal);
  Open(PanelName::PanelReadyGo, true);
  Tables::Get().Remove<LocalNpcInfo>();
  const auto& role = answer.Asked<Reqactivation_Pb>();
  SDKInterface::GetInstance().OnCreateRole(role.name(), role.from(), role.country(), role.mac());
}

}  // namespace game
