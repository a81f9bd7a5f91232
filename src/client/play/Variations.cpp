#include "client/play/Variations.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

namespace game {
namespace {

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Reflection;

constexpr int kDeepestRecord = 3;
constexpr int kLongList = 40;

/// Leads from the whole message to the record that holds a field.
using Reach = std::function<Message&(Message&)>;

template <class Value>
using Setter = void (Reflection::*)(Message*, const FieldDescriptor*, Value) const;

class Variator {
 public:
  Variator(const FieldDescriptor& field, std::string name, Reach reach, std::vector<Variation>& all)
      : field(&field), name(std::move(name)), reach(std::move(reach)), all(all) {}

  static void AddRecord(const Descriptor& type, const std::string& prefix, const Reach& reach,
                        int depth, std::vector<Variation>& all) {
    for (int i = 0; i < type.field_count(); ++i) {
      Variator(*type.field(i), prefix + type.field(i)->name(), reach, all).AddField(depth);
    }
  }

 private:
  void AddField(int depth) {
    if (field->is_repeated() || field->message_type()) {
      Add("nothing", [field = field](Message& record, const Reflection& fields) {
        fields.ClearField(&record, field);
      });
    }
    switch (field->cpp_type()) {
      case FieldDescriptor::CPPTYPE_INT32:
        return AddNumbers(&Reflection::SetInt32, &Reflection::AddInt32);
      case FieldDescriptor::CPPTYPE_INT64:
        return AddNumbers(&Reflection::SetInt64, &Reflection::AddInt64);
      case FieldDescriptor::CPPTYPE_FLOAT:
        return AddNumbers(&Reflection::SetFloat, &Reflection::AddFloat);
      case FieldDescriptor::CPPTYPE_DOUBLE:
        return AddNumbers(&Reflection::SetDouble, &Reflection::AddDouble);
      case FieldDescriptor::CPPTYPE_STRING:
        return AddTexts();
      case FieldDescriptor::CPPTYPE_MESSAGE:
        return AddRecords(depth);
      default:  // flags and choices have no extremes, and the servers send no unsigned numbers
        return;
    }
  }

  template <class Number>
  void AddNumbers(Setter<Number> set, Setter<Number> append) {
    using Limits = std::numeric_limits<Number>;
    for (const Number value : {Limits::max(), Limits::lowest(), Number(-1), Number(0)}) {
      AddValue(std::to_string(value), value, set, append);
    }
  }

  void AddTexts() {
    const std::pair<const char*, std::string> texts[] = {
        {"an empty text", ""},
        {"a long text", std::string(1000, 'W')},
        {"separators", "|:,;|_:|"},
        {"broken marks", "\xff\xe4[-][ff00][url={0}{9\n"},
        {"a list of extremes", "2147483647:2147483647:2147483647|1:0:2147483647|-1:-1:-1"},
    };
    for (const auto& [what, text] : texts) {
      AddValue<std::string>(what, text, &Reflection::SetString, &Reflection::AddString);
    }
  }

  void AddRecords(int depth) {
    const auto first = [field = field](Message& record) -> Message& {
      const Reflection& fields = *record.GetReflection();
      if (!field->is_repeated()) return *fields.MutableMessage(&record, field);
      if (fields.FieldSize(record, field) == 0) return *fields.AddMessage(&record, field);
      return *fields.MutableRepeatedMessage(&record, field, 0);
    };
    if (field->is_repeated()) {
      Add("many copies", [field = field, first](Message& record, const Reflection& fields) {
        const Message& entry = first(record);
        for (int i = 0; i < kLongList; ++i) fields.AddMessage(&record, field)->CopyFrom(entry);
      });
    }
    if (depth == kDeepestRecord) return;
    const Reach inner = [reach = reach, first](Message& all) -> auto& { return first(reach(all)); };
    AddRecord(*field->message_type(), name + ".", inner, depth + 1, all);
  }

  template <class Value>
  void AddValue(const std::string& what, Value value, Setter<Value> set, Setter<Value> append) {
    Add(what, [=, field = field](Message& record, const Reflection& fields) {
      if (!field->is_repeated()) return (fields.*set)(&record, field, value);
      (fields.*append)(&record, field, value);
      fields.SwapElements(&record, field, 0, fields.FieldSize(record, field) - 1);
    });
  }

  void Add(const std::string& what, std::function<void(Message&, const Reflection&)> change) {
    all.push_back({name + " = " + what, [reach = reach, change](Message& message) {
                     Message& record = reach(message);
                     change(record, *record.GetReflection());
                   }});
  }

  const FieldDescriptor* field;
  const std::string name;
  const Reach reach;
  std::vector<Variation>& all;
};

}  // namespace

std::vector<Variation> VariationsOf(const Message& message) {
  std::vector<Variation> all;
  const Reach whole = [](Message& itself) -> Message& { return itself; };
  Variator::AddRecord(*message.GetDescriptor(), "", whole, 0, all);
  return all;
}

}  // namespace game
