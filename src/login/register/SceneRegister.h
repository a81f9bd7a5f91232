#pragma once
#include <array>

#include "engine/widgets/text/TextInput.h"
#include "ui/SceneBase.h"
#include "ui/generals/GPreview.h"

namespace game {

/// The scene in which a new player names himself and chooses his country by one of its lords, or
/// leaves the choice to luck.
class SceneRegister final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneRegister, .skin = "Game/Register/SceneRegister", .music = ""};

 private:
  void OnInitDone() override;

  void CheckName();
  void TakeNameCheck(bool isFree, const std::string& name);

  void ShowCountrySelector();
  void OnClickCountry(int position);
  void MoveMarker(int position);

  void StartRoll();
  Routine Roll();
  Routine SlowDown();

  void ReqActivation(int country);
  void TakeActivation(const ProtocolBuf::Rescommon_Pb* reply, const Answer& answer);

  Part<Object> createNickName{this, "CreateNickName"};
  Part<TextInput> inputNickName{this, "CreateNickName/InputNickName"};
  Part<Object> countryAdd{this, "CountryAdd"}, btnRandom{this, "CountryAdd/BtnRandom"},
      spriteSelected{this, "CountryAdd/zhenyingxuanze"};
  std::array<Ref<GPreview>, 3> countrys;

  bool isCreating = false;  // the server is making the role
  bool randomming = false;  // luck is choosing
  float randomSpeed = 0;    // seconds that the marker rests on each lord
};

}  // namespace game
