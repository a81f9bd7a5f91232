#include "engine/text/Xml.h"

#include <pugixml.hpp>

namespace engine {
namespace {

pugi::xml_node At(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }

int LineAt(std::string_view text, ptrdiff_t offset) {
  const auto end = text.begin() + std::clamp(offset, ptrdiff_t(0), ptrdiff_t(text.size()));
  return 1 + int(std::count(text.begin(), end, '\n'));
}

}  // namespace

struct Xml::Document {
  pugi::xml_document tree;
  std::vector<ptrdiff_t> lineEnds;
};

std::optional<Xml> Xml::Parse(std::string_view text, std::string* error) {
  auto document = std::make_shared<Document>();
  const auto parsed = document->tree.load_buffer(text.data(), text.size());
  const auto root = document->tree.document_element();
  if (!parsed || !root) {
    if (error) {
      *error = "line " + std::to_string(LineAt(text, parsed.offset)) + ": " +
               (parsed ? "no element" : parsed.description());
    }
    return {};
  }
  for (size_t end = text.find('\n'); end != text.npos; end = text.find('\n', end + 1)) {
    document->lineEnds.push_back(ptrdiff_t(end));
  }
  return Xml(std::move(document), root.internal_object());
}

std::string_view Xml::Name() const { return At(node).name(); }

std::string Xml::Text() const {
  const pugi::xml_node top = At(node);
  std::string text;
  pugi::xml_node at = top.first_child();
  while (at) {  // without recursion: a file from outside may be nested as deep as it likes
    text += at.value();
    if (at.first_child()) {
      at = at.first_child();
      continue;
    }
    while (at != top && !at.next_sibling()) at = at.parent();
    if (at == top) break;
    at = at.next_sibling();
  }
  return text;
}

bool Xml::Has(const char* attribute) const { return bool(At(node).attribute(attribute)); }

std::string Xml::Get(const char* attribute, const char* otherwise) const {
  return At(node).attribute(attribute).as_string(otherwise);
}

std::vector<std::pair<std::string, std::string>> Xml::Attributes() const {
  std::vector<std::pair<std::string, std::string>> all;
  for (const auto& one : At(node).attributes()) all.emplace_back(one.name(), one.value());
  return all;
}

std::vector<Xml> Xml::Children() const {
  std::vector<Xml> all;
  for (const auto& child : At(node).children()) {
    if (child.type() == pugi::node_element) all.push_back(Xml(document, child.internal_object()));
  }
  return all;
}

std::vector<Xml> Xml::Children(const char* name) const {
  std::vector<Xml> all;
  for (const auto& child : At(node).children(name)) {
    all.push_back(Xml(document, child.internal_object()));
  }
  return all;
}

std::optional<Xml> Xml::Child(const char* name) const {
  const pugi::xml_node child = At(node).child(name);
  if (!child) return {};
  return Xml(document, child.internal_object());
}

int Xml::Line() const { return LineOf(node); }

int Xml::LineOf(void* raw) const {
  const auto& ends = document->lineEnds;
  const ptrdiff_t offset = At(raw).offset_debug();
  return 1 + int(std::ranges::lower_bound(ends, offset) - ends.begin());
}

}  // namespace engine
