#include "world/players/Kept.h"

#include <google/protobuf/descriptor.h>

#include "net/messages/Common.pb.h"

namespace game::world {
namespace {

using namespace google::protobuf;

const FieldDescriptor* FieldOf(const Message& message, const char* name) {
  return message.GetDescriptor()->FindFieldByName(name);
}

/// The records of a list of changes: its one repeated field of messages.
const FieldDescriptor* RecordsOf(const Message& list) {
  const Descriptor& type = *list.GetDescriptor();
  for (int i = 0; i < type.field_count(); ++i) {
    if (type.field(i)->is_repeated() && type.field(i)->message_type()) return type.field(i);
  }
  return nullptr;
}

/// The first field of a record tells it from the others.
int IdOf(const Message& record) {
  return record.GetReflection()->GetInt32(record, record.GetDescriptor()->FindFieldByNumber(1));
}

int PlaceOf(const Message& list, const FieldDescriptor& records, int id) {
  const Reflection& read = *list.GetReflection();
  for (int i = 0; i < read.FieldSize(list, &records); ++i) {
    if (IdOf(read.GetRepeatedMessage(list, &records, i)) == id) return i;
  }
  return -1;
}

void DeleteAt(Message& list, const FieldDescriptor& records, int place) {
  const Reflection& write = *list.GetReflection();
  const int last = write.FieldSize(list, &records) - 1;
  for (; place < last; ++place) write.SwapElements(&list, &records, place, place + 1);
  write.RemoveLast(&list, &records);
}

void MergeList(Message& list, const Message& changes, const FieldDescriptor& records) {
  const Reflection& write = *list.GetReflection();
  for (int i = 0; i < write.FieldSize(changes, &records); ++i) {
    const Message& record = write.GetRepeatedMessage(changes, &records, i);
    const int place = PlaceOf(list, records, IdOf(record));
    Message* known = place < 0 ? write.AddMessage(&list, &records)
                               : write.MutableRepeatedMessage(&list, &records, place);
    known->MergeFrom(record);  // what the change leaves out stays as it was
  }
  const FieldDescriptor* deleted = FieldOf(changes, "del");
  for (int i = 0; deleted && i < write.FieldSize(changes, deleted); ++i) {
    const int place = PlaceOf(list, records, write.GetRepeatedInt32(changes, deleted, i));
    if (place >= 0) DeleteAt(list, records, place);
  }
}

}  // namespace

const Message* Kept::Find(int key) const {
  const auto found = own.find(key);
  return found == own.end() ? answers.Find(key, start) : found->second.get();
}

Message& Kept::Own(int key) {
  const auto copy = [&] {
    auto message = answers.Make(key);
    if (const Message* now = Find(key)) message->CopyFrom(*now);
    return message;
  };
  if (!own.contains(key)) {
    own.emplace(key, copy());
    before[key] = nullptr;
  } else if (!before.contains(key)) {
    before.emplace(key, copy());
  }
  return *own[key];
}

void Kept::Undo() {
  for (auto& [key, message] : std::exchange(before, {})) {
    own.erase(key);
    if (message) own[key] = std::move(message);
  }
}

void Kept::Learn(int id, const Message& news) {
  const int key = answers.KeyOf(id);
  // Only what the server can be asked for is a state, and a mere yes or no is not.
  if (dynamic_cast<const ProtocolBuf::Rescommon_Pb*>(&news) || !Find(key)) return;
  Message& known = Own(key);
  const FieldDescriptor* isNew = FieldOf(news, "is_new");
  const FieldDescriptor* records = RecordsOf(news);
  if (isNew && records && news.GetReflection()->GetInt32(news, isNew) != 1) {
    return MergeList(known, news, *records);
  }
  known.CopyFrom(news);
}

void CopyShared(const Message& from, Message& to) {
  const Reflection &read = *from.GetReflection(), &write = *to.GetReflection();
  std::vector<const FieldDescriptor*> told;
  read.ListFields(from, &told);
  for (const FieldDescriptor* field : told) {
    const FieldDescriptor* same = FieldOf(to, field->name().c_str());
    if (!same || same->is_repeated() || same->cpp_type() != field->cpp_type()) continue;
    if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT32) {
      write.SetInt32(&to, same, read.GetInt32(from, field));
    } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_STRING) {
      write.SetString(&to, same, read.GetString(from, field));
    }
  }
}

}  // namespace game::world
