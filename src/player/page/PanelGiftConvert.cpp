/*
 * Sends the typed gift code to the server and closes only when the reply accepts it.
 */
#include "player/page/PanelGiftConvert.h"

#include "net/Requests.h"

namespace game {
namespace {

constexpr TextId kPrompt{4162};
constexpr TextId kNoCode{4163};
constexpr TextId kAccepted{4164};

}  // namespace

void PanelGiftConvert::OnInitDone() {
  input->SetPrompt(Text(kPrompt));
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnConvert", [this] { Submit(); });
  server.On(Msg::Resuseexchange, [this](auto& reply) {
    if (reply.is_ok() != 1) return;  // it stays for another try
    Done(kAccepted);
    Close();
  });
}

void PanelGiftConvert::Submit() {
  // An empty field is answered with a warning here and never reaches the server.
  if (input->Value().empty()) return Warn(kNoCode);
  server.Send(Msg::Requseexchange, OnlyUid(input->Value()));
}

}  // namespace game
