#include "ui/common/WebPicture.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Saves.h"
#include "engine/web/WebRequest.h"

namespace game {

std::string WebPicture::FileOf(std::string address) {
  std::erase_if(address,
                [](char letter) { return letter == '/' || letter == '.' || letter == ':'; });
  return Folders::Bundles() + "/www/" + address;
}

void WebPicture::ShowBuiltIn(const std::string& path) {
  loading.Stop();
  widget->SetPath(path);
}

void WebPicture::Show(const std::string& address) {
  loading.Stop();  // else a slow one would take the place of a newer one
  loading = screen.Start([this, address] { return Load(address); });
}

Routine WebPicture::Load(std::string address) {
  const std::string file = FileOf(address);
  if (Files::Exists(file)) {
    if (const auto kept = Picture::FromBytes(Files::Read(file).value_or(""))) {
      widget->SetPicture(kept);
      co_return;
    }
  }
  const WebAnswer answer = co_await WebRequest({.address = address});
  const auto picture = answer.Ok() ? Picture::FromBytes(answer.body) : nullptr;
  if (!picture) co_return;
  widget->SetPicture(picture);
  Saves::Write(file, answer.body);
}

}  // namespace game
