/*
 * Turns an XML table into rows that can be looked up by request or answer number. Each item goes
 * through ReadRow, whose helpers throw when an attribute is missing or malformed; the constructor
 * catches that, logs it and gives up the whole table. `places` maps numbers to indices in `rows`,
 * so the two have to change together.
 */
#include "net/ProtocolInfo.h"

#include <google/protobuf/descriptor.h>

#include "engine/base/Log.h"
#include "engine/storage/Resources.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

using namespace engine;

std::string Required(const Xml& item, const char* attribute) {
  if (!item.Has(attribute)) throw std::runtime_error(Format("{0} is missing", attribute));
  return item.Get(attribute);
}

template <class Number>
Number Checked(std::optional<Number> number, const char* attribute) {
  if (!number) throw std::runtime_error(Format("{0} is no number", attribute));
  return *number;
}

// Present but empty gives 0, no such message; absent throws.
int ReadId(const Xml& item, const char* attribute) {
  const std::string text = Required(item, attribute);
  return text.empty() ? 0 : Checked(ParseInt(text), attribute);
}

// A full name, package included, that the generated pool does not know gives null, not an error.
// The factory owns the prototype, so it must not be deleted.
const Message* ReadClass(const Xml& item, const char* attribute) {
  using namespace google::protobuf;
  const std::string name = Required(item, attribute);
  const Descriptor* found = DescriptorPool::generated_pool()->FindMessageTypeByName(name);
  return found ? MessageFactory::generated_factory()->GetPrototype(found) : nullptr;
}

ProtocolInfo ReadRow(const Xml& item) {
  ProtocolInfo info;
  info.reqId = ReadId(item, "reqId");
  info.resId = ReadId(item, "resId");
  info.reqType = ReadClass(item, "reqType");
  info.resType = ReadClass(item, "resType");
  const int type = Checked(ParseInt(Required(item, "type")), "type");
  // Checked before the cast, which would turn a 3 into a ProtocolType without a name.
  if (type < 0 || type > 2) throw std::runtime_error("type is none of 0, 1 and 2");
  info.type = ProtocolInfo::ProtocolType(type);
  info.busyness = Required(item, "busyness") == "1";
  info.timeout = Checked(ParseFloat(Required(item, "timeout")), "timeout");
  return info;
}

}  // namespace

bool ProtocolInfo::RequestMatching(const Message* body) const {
  if (!body || !reqType) return !body && !reqType;
  return body->GetDescriptor() == reqType->GetDescriptor();
}

ProtocolInfoList::ProtocolInfoList(const std::string& resource) {
  const auto document = Resources::ReadXml(resource);
  if (!document) return;
  for (const Xml& item : document->Children("item")) {
    try {
      const ProtocolInfo& info = rows.emplace_back(ReadRow(item));
      for (const int id : {info.reqId, info.resId}) {
        // An index stays right when `rows` grows and moves: the third row gets 2. A number seen
        // before throws, also when both numbers of one row are equal.
        if (id == 0 || places.emplace(id, rows.size() - 1).second) continue;
        throw std::runtime_error(Format("{0} stands there twice", id));
      }
    } catch (const std::runtime_error& error) {
      Log::Error(Format("{0}, line {1}: {2}", resource, item.Line(), error.what()));
      rows.clear();
      places.clear();
      return;
    }
  }
}

const ProtocolInfo* ProtocolInfoList::Find(int id) const {
  const auto found = places.find(id);
  return found == places.end() ? nullptr : &rows[found->second];
}

}  // namespace game
