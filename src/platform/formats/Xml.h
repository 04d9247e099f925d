#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "base/Text.h"

namespace pugi {
struct xml_node_struct;
}

namespace platform {

// An element of an XML document. XML is used for atlas pages, fonts, particle effects, items and some messages of a
// game.
//
// Reading never fails: a missing element converts to false, and has no name, text, attributes or children.
//
//   for (const Xml& part : xml.children("SubTexture")) add(part.attribute("name"), part.number("x"), …);
//
// An Xml refers to its document, and keeps all of it alive. Two that refer to the same element see each other's
// changes. Returned texts are valid until that element is changed or the document is freed.
class Xml {
 public:
  Xml() = default;
  // Creates a document with this root element.
  explicit Xml(std::string_view stName);
  // Returns the root element. Throws an Error with line and column if the text is invalid, is truncated, has more than
  // a million "<" and "=", or is nested deeper than kDepthMost.
  static Xml parse(std::string_view text);
  static constexpr int kDepthMost = 500;

  bool fNone() const { return !m_node; }
  std::string_view name() const;
  // The element's own text, without that of its children.
  std::string text() const;

  bool has(std::string_view stAttribute) const;
  std::string_view attribute(std::string_view stAttribute, std::string_view fallback = {}) const;
  // These return the fallback for a missing value and for an invalid one: no number, no 32-bit integer, or neither
  // "true" nor "false" (in any case).
  double number(std::string_view stAttribute, double fallback = 0) const;
  int32_t whole(std::string_view stAttribute, int32_t fallback = 0) const;
  bool flag(std::string_view stAttribute, bool fallback = false) const;

  // The first child element with that name.
  Xml operator[](std::string_view stName) const;
  // The child elements in document order: those with that name, or all.
  std::vector<Xml> children(std::string_view stName = {}) const;

  // Functions for writing. Attributes and text may be texts or numbers. Adding to a missing element throws.
  Xml& set(std::string_view stAttribute, const TextPart& value);
  Xml& setText(const TextPart& text);
  Xml add(std::string_view stName);

  // The element as XML text, on one line or, with `cindent`, with a line for each element and that many blanks for each
  // level.
  std::string write(int cindent = 0) const;

 private:
  struct Document;
  Xml(Ref<Document> document, pugi::xml_node_struct* node);

  Ref<Document> m_document;
  pugi::xml_node_struct* m_node = nullptr;
};

}  // namespace platform
