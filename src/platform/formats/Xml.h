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

// An element of an XML document: atlas pages, fonts, particle effects, item documents, the table messages of a game.
//
// Reading never fails: an element that is missing reads as none, and none has no name, text, attributes or children.
//
//   for (const Xml& part : xml.children("SubTexture")) add(part.attribute("name"), part.number("x"), …);
//
// An Xml points into its document and keeps all of it alive; two that point at the same element see each other's
// changes. Texts that are handed out live until that element is changed or the document goes.
class Xml {
 public:
  Xml() = default;
  // A new document with this root.
  explicit Xml(std::string_view stName);
  // The root element. Throws an Error that tells line and column when the text is no XML, is cut off or nests deeper
  // than kDepthMost.
  static Xml parse(std::string_view text);
  static constexpr int kDepthMost = 500;

  bool fNone() const { return !m_node; }
  std::string_view name() const;
  // The element's own text, without that of its children.
  std::string text() const;

  bool has(std::string_view stAttribute) const;
  std::string_view attribute(std::string_view stAttribute, std::string_view fallback = {}) const;
  // The fallback also stands for what is no number, no whole one of 32 bits, or neither "true" nor "false" (any case).
  double number(std::string_view stAttribute, double fallback = 0) const;
  int32_t whole(std::string_view stAttribute, int32_t fallback = 0) const;
  bool flag(std::string_view stAttribute, bool fallback = false) const;

  // The first child element of that name.
  Xml operator[](std::string_view stName) const;
  // The child elements in the order of the document: those of one name, or all.
  std::vector<Xml> children(std::string_view stName = {}) const;

  // Building: attributes and text take texts and numbers. Nothing can be added to none.
  Xml& set(std::string_view stAttribute, const TextPart& value);
  Xml& setText(const TextPart& text);
  Xml add(std::string_view stName);

  // The element as XML text: on one line, or with a line for each element and `cindent` blanks a level.
  std::string write(int cindent = 0) const;

 private:
  struct Document;
  Xml(Ref<Document> document, pugi::xml_node_struct* node);

  Ref<Document> m_document;
  pugi::xml_node_struct* m_node = nullptr;
};

}  // namespace platform
