#include "world/players/Secrets.h"

#include <openssl/rand.h>

#include "engine/storage/Bytes.h"

namespace game::world {

std::string Secrets::New() {
  std::string bytes(18, '\0');
  RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size()));
  return all.emplace_back(engine::ToBase64(bytes));
}

}  // namespace game::world
