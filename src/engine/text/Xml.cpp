/*
 * Reads XML with pugixml and hands out its elements as small handles. ParseOwn puts text, line
 * ends and tree into one Document, which each Xml shares along with a pointer to its node.
 * Elements reached from another one get the same Document, so the tree lives until the last handle
 * is gone.
 */
#include "engine/text/Xml.h"

#include <pugixml.hpp>

namespace engine {
namespace {

pugi::xml_node At(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }

}  // namespace

struct Xml::Document {
  // Must note the line ends before parsing, because pugixml rewrites the text in place.
  explicit Document(std::string given) : text(std::move(given)) {
    for (size_t end = text.find('\n'); end != text.npos; end = text.find('\n', end + 1)) {
      lineEnds.push_back(ptrdiff_t(end));
    }
  }
  int LineAt(ptrdiff_t offset) const {
    return 1 + int(std::ranges::lower_bound(lineEnds, offset) - lineEnds.begin());
  }
  // The tree points into this text, so it must neither change nor move after parsing. It stands
  // before `tree` and is thus destroyed after it.
  std::string text;  // names and values lie in here
  std::vector<ptrdiff_t> lineEnds;
  pugi::xml_document tree;
};

std::optional<Xml> Xml::ParseOwn(std::string text, std::string* error) {
  auto document = std::make_shared<Document>(std::move(text));
  // Texts stand in their elements instead of in nodes of their own: half the memory for tables.
  constexpr auto kOptions = pugi::parse_default | pugi::parse_embed_pcdata;
  const auto parsed =
      document->tree.load_buffer_inplace(document->text.data(), document->text.size(), kOptions);
  const auto root = document->tree.document_element();
  // The node pointer stays good when the document is moved into the handle, as only the shared
  // pointer moves.
  if (parsed && root) return Xml(std::move(document), root.internal_object());
  if (error) {
    *error = "line " + std::to_string(document->LineAt(parsed.offset)) + ": " +
             (parsed ? "no element" : parsed.description());
  }
  return {};
}

// The view points into the document and is good only as long as a handle keeps that alive.
std::string_view Xml::Name() const { return At(node).name(); }

std::string Xml::Text() const {
  const pugi::xml_node top = At(node);
  // Text that comes first in an element is the element's own value, later text a node:
  // "<a>x<b>y</b>z</a>" gives "x" here, then "y" from b and "z" from a text node.
  std::string text = top.value();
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

std::string Xml::Written() const {
  std::ostringstream text;
  At(node).print(text, "\t", pugi::format_indent, pugi::encoding_utf8);
  return text.str();
}

bool Xml::Has(const char* attribute) const { return bool(At(node).attribute(attribute)); }

std::string Xml::Get(const char* attribute, const char* otherwise) const {
  // `otherwise` stands for a missing attribute; one that is there but empty gives "".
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
    // Text after a child element and CDATA are nodes too and are passed over.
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

// `raw` must be a node of this document, since its offset is looked up in this document's line
// ends.
int Xml::LineOf(void* raw) const { return document->LineAt(At(raw).offset_debug()); }

}  // namespace engine
