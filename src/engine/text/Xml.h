#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// One element of an XML document: attributes, inner text and child elements in order. Comments,
/// declarations and white space between elements never count. It keeps its document alive.
class Xml {
 public:
  /// Returns the root element, or nothing if the text is broken; `error` then says where.
  static std::optional<Xml> Parse(std::string_view text, std::string* error = nullptr) {
    return ParseOwn(std::string(text), error);
  }
  /// The same without a copy of a long text.
  static std::optional<Xml> ParseOwn(std::string text, std::string* error = nullptr);

  std::string_view Name() const;
  std::string Text() const;  // all text inside
  bool Has(const char* attribute) const;
  std::string Get(const char* attribute, const char* otherwise = "") const;
  std::vector<std::pair<std::string, std::string>> Attributes() const;
  std::vector<Xml> Children() const;
  std::vector<Xml> Children(const char* name) const;
  std::optional<Xml> Child(const char* name) const;
  int Line() const;

  /// The element as a text that can be read again, indented with tabs.
  std::string Written() const;

  /// The parser's own node (`pugi::xml_node_struct`), for tables, which read a great many columns.
  void* Raw() const { return node; }
  int LineOf(void* raw) const;

 private:
  struct Document;
  Xml(std::shared_ptr<Document> document, void* node) : document(std::move(document)), node(node) {}
  std::shared_ptr<Document> document;
  void* node = nullptr;
};

}  // namespace engine
