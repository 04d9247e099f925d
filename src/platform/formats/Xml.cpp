/*
 * Reads, changes and writes XML by means of pugixml. An Xml value pairs a document with a pointer
 * to one node in its tree, so values from the same document see each other's changes. A null node
 * stands for whatever wasn't found; pugixml treats it as empty, which lets lookups be chained
 * without checks. parse() limits the size before it builds the tree and the depth afterwards.
 */
#include "platform/formats/Xml.h"

#define PUGIXML_NO_STL
#include <pugixml.hpp>
#undef PUGIXML_NO_STL

#include <algorithm>
#include <charconv>

#include "base/Error.h"

namespace platform {

struct Xml::Document : Object {
  pugi::xml_document tree;
};

namespace xml_cpp {

// A few packed kilobytes can hold millions of elements and attributes, and each takes up to 130 bytes.
constexpr std::ptrdiff_t kcpartMost = 1'000'000;

// Gives an empty attribute if none has the name, or if `node` is null.
pugi::xml_attribute find(pugi::xml_node_struct* node, std::string_view stAttribute) {
  for (pugi::xml_attribute attribute : pugi::xml_node(node).attributes()) {
    if (attribute.name() == stAttribute) return attribute;
  }
  return {};
}

bool fElement(pugi::xml_node node) {
  return node.type() == pugi::node_element;
}

// Numbers are read without regard to the locale, since the same documents are used in every language.
template <class T>
bool readNumber(std::string_view text, T& value) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
  // from_chars accepts no leading plus sign.
  if (text.starts_with('+')) text.remove_prefix(1);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The number must take up the whole text: 12px is refused, and so is an empty text.
  return error == std::errc() && end == text.data() + text.size();
}

bool fEqualAnyCase(std::string_view text, std::string_view lower) {
  // `lower` has to be in lower case already, as only `text` is converted, and only its letters A
  // to Z.
  return std::equal(text.begin(), text.end(), lower.begin(), lower.end(),
                    [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + 32 : a) == b; });
}

std::string placeOf(std::string_view text, std::size_t offset) {
  std::string_view before = text.substr(0, offset);
  std::size_t line = std::size_t(std::count(before.begin(), before.end(), '\n')) + 1;
  // Without a line break rfind gives npos, and npos + 1 wraps to 0: an error after "ab" is in
  // column 3. Columns count bytes, not characters.
  std::size_t column = before.size() - (before.rfind('\n') + 1) + 1;
  return base::text("line ", line, ", column ", column, ": ");
}

// Readers of a document may be recursive, so its depth is limited to protect the stack.
void checkDepth(std::string_view text, pugi::xml_node root) {
  // The walk itself uses no recursion, since it has to cope with documents that are too deep.
  // `depth` is the level of `node`, with the root at 1.
  int depth = 1;
  for (pugi::xml_node node = root; node;) {
    if (depth > Xml::kDepthMost) {
      throw Error(placeOf(text, std::size_t(node.offset_debug())), "nested deeper than ", Xml::kDepthMost, " levels");
    }
    if (pugi::xml_node child = node.first_child()) {
      node = child;
      ++depth;
      continue;
    }
    // Climbs to the nearest ancestor with a next sibling. It stops at the root, whose own siblings
    // aren't part of the walk.
    while (node && node != root && !node.next_sibling()) {
      node = node.parent();
      --depth;
    }
    node = node == root ? pugi::xml_node() : node.next_sibling();
  }
}

struct Writer : pugi::xml_writer {
  std::string out;
  void write(const void* data, std::size_t size) override { out.append(static_cast<const char*>(data), size); }
};

}  // namespace xml_cpp

Xml::Xml(Ref<Document> document, pugi::xml_node_struct* node) {
  // Without a node the document isn't kept either, so a failed lookup gives the same as an empty
  // Xml.
  if (!node) return;
  m_document = std::move(document);
  m_node = node;
}

Xml::Xml(std::string_view stName) : m_document(make<Document>()) {
  // pugixml expects names that end with a zero, which a string_view doesn't promise, hence the
  // std::string here and in the methods below.
  m_node = m_document->tree.append_child(std::string(stName).c_str()).internal_object();
}

Xml Xml::parse(std::string_view text) {
  // Each element has at least one < and each attribute one =, so this is an upper bound, known
  // before memory is spent on a tree. It may count too much: <a b="1"></a> gives 3 for two parts,
  // and signs within a text count too.
  if (std::count(text.begin(), text.end(), '<') + std::count(text.begin(), text.end(), '=') > xml_cpp::kcpartMost)
    throw Error("too large");
  auto document = make<Document>();
  // load_buffer works on a copy, so the tree doesn't depend on `text` afterwards.
  pugi::xml_parse_result result = document->tree.load_buffer(text.data(), text.size());
  if (!result) throw Error(xml_cpp::placeOf(text, std::size_t(result.offset)), result.description());
  pugi::xml_node root = document->tree.document_element();
  xml_cpp::checkDepth(text, root);
  return {document, root.internal_object()};
}

std::string_view Xml::name() const {
  return pugi::xml_node(m_node).name();
}

std::string Xml::text() const {
  std::string text;
  for (pugi::xml_node piece : pugi::xml_node(m_node).children()) {
    // Elements can split the text into pieces, which are joined: a<b/>c gives "ac". Text inside
    // child elements is left out.
    if (!xml_cpp::fElement(piece)) text += piece.value();
  }
  return text;
}

bool Xml::has(std::string_view stAttribute) const {
  return xml_cpp::find(m_node, stAttribute);
}

std::string_view Xml::attribute(std::string_view stAttribute, std::string_view fallback) const {
  pugi::xml_attribute found = xml_cpp::find(m_node, stAttribute);
  return found ? found.value() : fallback;
}

double Xml::number(std::string_view stAttribute, double fallback) const {
  double value;
  // `value` may be unset if readNumber fails, so it is used only after a success.
  return xml_cpp::readNumber(attribute(stAttribute), value) ? value : fallback;
}

int32_t Xml::whole(std::string_view stAttribute, int32_t fallback) const {
  int32_t value;
  // 2.5 gives the fallback, because from_chars stops at the point, and so does a number that
  // doesn't fit into 32 bits.
  return xml_cpp::readNumber(attribute(stAttribute), value) ? value : fallback;
}

bool Xml::flag(std::string_view stAttribute, bool fallback) const {
  std::string_view value = attribute(stAttribute);
  // Whatever is neither true nor false, such as 1, gives the fallback: if that is true, only
  // "false" can change the result, otherwise only "true".
  return xml_cpp::fEqualAnyCase(value, "true") || (fallback && !xml_cpp::fEqualAnyCase(value, "false"));
}

Xml Xml::operator[](std::string_view stName) const {
  for (pugi::xml_node child : pugi::xml_node(m_node).children()) {
    if (xml_cpp::fElement(child) && child.name() == stName) return {m_document, child.internal_object()};
  }
  return {};
}

std::vector<Xml> Xml::children(std::string_view stName) const {
  std::vector<Xml> children;
  for (pugi::xml_node child : pugi::xml_node(m_node).children()) {
    // An empty name selects all child elements.
    if (xml_cpp::fElement(child) && (stName.empty() || child.name() == stName)) {
      children.push_back({m_document, child.internal_object()});
    }
  }
  return children;
}

Xml& Xml::set(std::string_view stAttribute, const TextPart& value) {
  pugi::xml_attribute attribute = xml_cpp::find(m_node, stAttribute);
  // An attribute that exists keeps its place; a new one goes to the end.
  if (!attribute) attribute = pugi::xml_node(m_node).append_attribute(std::string(stAttribute).c_str());
  attribute.set_value(std::string(value.view()).c_str());
  return *this;
}

Xml& Xml::setText(const TextPart& text) {
  // Changes the first piece of text, or adds one if there is none. Child elements and further
  // pieces stay.
  pugi::xml_node(m_node).text().set(std::string(text.view()).c_str());
  return *this;
}

Xml Xml::add(std::string_view stName) {
  // The result belongs to the same document, so what is set on it appears when this element is
  // written.
  return {m_document, pugi::xml_node(m_node).append_child(std::string(stName).c_str()).internal_object()};
}

std::string Xml::write(int cindent) const {
  xml_cpp::Writer writer;
  // Writes this element and its content only, not the rest of the document. Without indentation,
  // format_raw adds no line breaks.
  pugi::xml_node(m_node).print(writer, std::string(std::size_t(cindent), ' ').c_str(),
                               cindent ? pugi::format_indent : pugi::format_raw);
  if (writer.out.ends_with('\n')) writer.out.pop_back();
  return std::move(writer.out);
}

}  // namespace platform
