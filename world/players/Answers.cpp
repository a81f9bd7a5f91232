#include "world/players/Answers.h"

#include <google/protobuf/io/tokenizer.h>
#include <google/protobuf/text_format.h>

#include "engine/storage/Files.h"
#include "engine/text/Format.h"

namespace game::world {
namespace {

using namespace google::protobuf;

// The protocol table names a reply in one row only; these requests are answered by it as well.
constexpr std::pair<int, int> kSharedReplies[] = {{174, 173}, {175, 173}, {320, 135},
                                                  {470, 135}, {502, 135}, {852, 135}};

/// Keeps the first mistake in a text.
struct Mistake : io::ErrorCollector {
  void AddError(int line, int column, const std::string& message) override {
    if (text.empty()) text = engine::Format("line {0}, {1}: {2}", line + 1, column + 1, message);
  }
  std::string text;
};

}  // namespace

int Answers::KeyOf(int id) const {
  const ProtocolInfo* row = protocol.Find(id);
  return row && row->reqId ? row->reqId : id;
}

int Answers::ReplyTo(int request) const {
  for (const auto& [asked, reply] : kSharedReplies) {
    if (asked == request) return reply;
  }
  const ProtocolInfo* row = protocol.Find(request);
  return row ? row->resId : 0;
}

bool Answers::IsKnown(int key) const {
  const ProtocolInfo* row = protocol.Find(ReplyTo(key));
  return row && row->resType;
}

std::unique_ptr<Message> Answers::Make(int key) const {
  const ProtocolInfo* row = protocol.Find(ReplyTo(key));
  if (row && row->resType) return std::unique_ptr<Message>(row->resType->New());
  throw std::runtime_error(engine::Format("no message is known under {0}", key));
}

std::unique_ptr<Message> Answers::Parse(int key, const std::string& text, const std::string& source,
                                        FieldCheck check) const {
  auto message = Make(key);
  Mistake mistake;
  TextFormat::Parser parser;
  parser.AllowPartialMessage(true);
  parser.AllowUnknownField(check == SkipUnknown);
  parser.RecordErrorsTo(&mistake);
  if (parser.ParseFromString(text, message.get())) return message;
  throw std::runtime_error(source + ", " + mistake.text);
}

const Message* Answers::Find(int key, const std::string& start) {
  const Message* ofStart = start.empty() ? nullptr : FindIn("starts/" + start, key);
  return ofStart ? ofStart : FindIn("answers", key);
}

const Message* Answers::FindIn(const std::string& folder, int key) {
  const std::string path = root + "/" + folder + "/" + prefix + std::to_string(key) + ".txt";
  const auto now = std::chrono::steady_clock::now();
  const auto [place, isNew] = files.try_emplace(path);
  File& file = place->second;
  if (!isNew && now < file.nextLook) return file.message;
  std::error_code missing;
  const auto written = std::filesystem::last_write_time(path, missing);
  if (missing) {
    file.message = nullptr;
  } else if (!file.message || file.written != written) {
    messages.push_back(Parse(key, engine::Files::Read(path).value_or(""), path));
    file.message = messages.back().get();
    file.written = written;
  }
  file.nextLook = now + std::chrono::seconds(1);  // only now: a mistake is told each time
  return file.message;
}

std::string ToText(const Message& message) {
  TextFormat::Printer printer;
  printer.SetUseUtf8StringEscaping(true);
  std::string text;
  printer.PrintToString(message, &text);
  return text;
}

}  // namespace game::world
