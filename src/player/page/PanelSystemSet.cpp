/*
 * Connects the switches and sliders to the settings and redraws them all through Show. Sound,
 * music and scene effects change at once on the device, while the challenge switch waits for the
 * server.
 */
#include "player/page/PanelSystemSet.h"

#include "net/Requests.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

constexpr TextId kFight{4177};

}  // namespace

void PanelSystemSet::OnInitDone() {
  fightLabel->SetText(Text(kFight));
  sound.Listen();
  music.Listen();
  OnButton("BtnSound", [this] { sound.Toggle(); });
  OnButton("BtnMusic", [this] { music.Toggle(); });
  OnButton("BtnBgEffect", [this] {
    setting.SetSceneEffect(!setting.SceneEffect());
    Show();
  });
  OnButton("BtnFight",
           [this] { server.Send(Msg::Reqsetuserstudy, OnlyId(setting.fightOpen ? 0 : 1)); });
  OnButton("BtnClose", [this] { Close(); });

  server.On(Msg::Ressetuserstudy, [this](auto& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    // The new state is the one that was asked for, where 1 means open.
    setting.fightOpen = answer.Asked<Reqonlyidint_Pb>().id() == 1;
    Show();
  });
}

void PanelSystemSet::OnSetArgs(const Args&) { Show(); }

void PanelSystemSet::Show() {
  sound.Show();
  music.Show();
  bgEffect.Show(setting.SceneEffect());
  fight.Show(setting.fightOpen);
}

}  // namespace game
