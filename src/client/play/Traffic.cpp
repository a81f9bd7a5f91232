#include "client/play/Traffic.h"

#include <google/protobuf/descriptor.h>

#include "client/play/Stage.h"
#include "engine/play/PlayLine.h"
#include "engine/text/Format.h"

namespace game {

void Traffic::Listening(Referable& owner, int resId) {
  std::erase_if(listeners, [](const Listener& one) { return !one.owner; });
  listeners.push_back({owner, resId});
}

void Traffic::Delivering(const Answer& answer) {
  if (!answer.reply) return;
  lastAnswers[answer.id] = answer;
  if (const auto screen = ScreenInFront()) cameTo[screen->GetObject().Name()].insert(answer.id);
}

std::set<int> Traffic::MessagesOf(const SpriteBase& screen) const {
  const auto came = cameTo.find(screen.GetObject().Name());
  std::set<int> ids = came == cameTo.end() ? std::set<int>() : came->second;
  for (const auto& [owner, id] : listeners) {
    const auto* part = dynamic_cast<const Component*>(owner.Get());
    if (part && part->GetObject().IsBelow(screen.GetObject())) ids.insert(id);
  }
  return ids;
}

std::set<int> Traffic::AllMessages() const {
  std::set<int> ids;
  for (const auto& [owner, id] : listeners) {
    if (owner) ids.insert(id);
  }
  return ids;
}

Answer Traffic::Sample(int id) const {
  if (HasCome(id)) return lastAnswers.at(id);
  const ProtocolInfo* row = client.Table().Find(id);
  if (!row || row->resId != id || !row->resType) {
    throw PlayFailure(Format("the server sends no message {0}", id));
  }
  const std::shared_ptr<Message> message(row->resType->New());
  const auto* isOk = message->GetDescriptor()->FindFieldByName("is_ok");
  if (isOk && isOk->cpp_type() == isOk->CPPTYPE_INT32) {
    message->GetReflection()->SetInt32(message.get(), isOk, 1);
  }
  Answer answer;
  answer.id = id;
  answer.reply = message;
  return answer;
}

}  // namespace game
