/*
 * Implements a JSON value that holds null, flags and numbers in itself, and texts, lists and
 * objects in nodes with a reference count. Copying a value only raises the count. Whatever changes
 * a text, list or object goes through own(), which first makes the value the wanted kind and gives
 * it a node that no other copy uses. Objects keep their entries in a vector in order of insertion,
 * with a hash table of indices beside it once they are large. The Writer walks the values
 * recursively.
 */
#include "platform/formats/Json.h"

#include <cmath>
#include <functional>
#include <utility>
#include <vector>

#include "base/Text.h"

namespace platform {

// The shared content of a value. The destructor is virtual because release() deletes through a
// pointer to this base.
struct Json::Node {
  Node() = default;
  Node(const Node&) {}  // the copy has a reference count of its own
  virtual ~Node() = default;
  // Starts at 1 for the value that creates the node. It is a plain int, so copies that share a
  // node must stay on one thread.
  int cref = 1;
};

struct Json::TextNode : Node {
  std::string text;
};

struct Json::ListNode : Node {
  std::vector<Json> elements;
};

struct Json::ObjectNode : Node {
  static constexpr std::size_t kNowhere = std::size_t(-1);
  // Objects with fewer members than this are searched one by one, which is as fast as a hash table.
  static constexpr std::size_t kFewMost = 8;

  std::size_t find(std::string_view stKey) const {
    if (slots.empty()) {
      for (std::size_t i = 0; i < entries.size(); ++i) {
        if (entries[i].stKey == stKey) return i;
      }
      return kNowhere;
    }
    uint32_t index = slots[slotOf(stKey)];
    return index ? index - 1 : kNowhere;
  }

  void set(std::string_view stKey, Json value) {
    std::size_t index = find(stKey);
    if (index != kNowhere) {
      entries[index].value = std::move(value);
      return;
    }
    entries.push_back({std::string(stKey), std::move(value)});
    // At most half full, the table always has a free slot at which the search in slotOf() ends. A
    // small object has no slots, so it comes here with each new member, and reindex() returns
    // early until there are more than 8.
    if (entries.size() * 2 > slots.size()) {
      reindex();
    } else {
      slots[slotOf(stKey)] = uint32_t(entries.size());
    }
  }

  void remove(std::string_view stKey) {
    std::size_t index = find(stKey);
    if (index == kNowhere) return;
    entries.erase(entries.begin() + std::ptrdiff_t(index));
    // Erasing shifts the indices of all later entries, so the whole table is built anew.
    reindex();
  }

  std::vector<Entry> entries;

 private:
  // The hash slot with the entry of that key, or the free slot where it belongs.
  std::size_t slotOf(std::string_view stKey) const {
    // The mask needs a table whose size is a power of two and not 0. If another key has the slot,
    // the search goes on to the next one and wraps around at the end.
    std::size_t slot = std::hash<std::string_view>()(stKey) & (slots.size() - 1);
    while (slots[slot] && entries[slots[slot] - 1].stKey != stKey) slot = (slot + 1) & (slots.size() - 1);
    return slot;
  }

  void reindex() {
    slots.clear();
    if (entries.size() <= kFewMost) return;
    // Nine entries get 32 slots. The 17th makes 34 > 32 in set(), and as 17 * 3 = 51, the table
    // grows to 64.
    std::size_t cslot = 4 * kFewMost;
    while (cslot < entries.size() * 3) cslot *= 2;
    slots.resize(cslot);
    for (std::size_t i = 0; i < entries.size(); ++i) slots[slotOf(entries[i].stKey)] = uint32_t(i + 1);
  }

  // A hash table of the entries' indices + 1, or 0 if free. At most half full; empty for objects with few members.
  std::vector<uint32_t> slots;
};

namespace json_cpp {

// text() returns a reference, so values without text need a string that outlives the call.
const std::string kEmpty;

void writeText(std::string& out, std::string_view text) {
  out += '"';
  for (std::size_t position = 0; position < text.size();) {
    auto byte = (unsigned char)text[position];
    if (byte >= 0x80) {
      // Only nextCharacter moves `position` on in this branch.
      appendCharacter(out, nextCharacter(text, position));
      continue;
    }
    ++position;
    if (byte >= 0x20 && byte != '"' && byte != '\\') {
      out += char(byte);
    } else if (std::size_t known = std::string_view("\"\\\n\r\t\b\f").find(char(byte));
               known != std::string_view::npos) {
      // Both strings have the same order: a line break is found at 2, where the second one has the
      // n.
      out += {'\\', "\"\\nrtbf"[known]};
    } else {
      // Only bytes below 0x20 get here, so the high digit is 0 or 1: 0x1F is written as 001f after
      // the u.
      out += {'\\', 'u', '0', '0', "01"[byte >> 4], "0123456789abcdef"[byte & 15]};
    }
  }
  out += '"';
}

struct Writer {
  std::string out;
  int cindent;

  void newLine(int depth) {
    if (!cindent) return;
    out += '\n';
    out.append(std::size_t(cindent) * std::size_t(depth), ' ');
  }

  void write(const Json& json, int depth) {
    switch (json.kind()) {
      case Json::Kind::None:
        out += "null";
        break;
      case Json::Kind::Flag:
        out += json.flag() ? "true" : "false";
        break;
      case Json::Kind::Number:
        writeNumber(json);
        break;
      case Json::Kind::Text:
        writeText(out, json.text());
        break;
      case Json::Kind::List: {
        out += '[';
        std::size_t celement = 0;
        for (const Json& element : json.elements()) {
          if (celement++) out += ',';
          newLine(depth + 1);
          write(element, depth + 1);
        }
        // An empty list stays [] even with indentation.
        if (celement) newLine(depth);
        out += ']';
        break;
      }
      case Json::Kind::Object: {
        out += '{';
        std::size_t centry = 0;
        for (const auto& [stKey, value] : json.entries()) {
          if (centry++) out += ',';
          newLine(depth + 1);
          writeText(out, stKey);
          out += cindent ? ": " : ":";
          write(value, depth + 1);
        }
        if (centry) newLine(depth);
        out += '}';
        break;
      }
    }
  }

  void writeNumber(const Json& json) {
    double number = json.number();
    // JSON has no notation for infinity or NaN.
    if (!std::isfinite(number)) {
      out += "null";
    } else if (int64_t whole = json.whole64(); whole || number == 0) {
      // whole64() gives 0 for a real number as well, hence the second condition: 0.5 goes on to
      // the last branch, while a stored 0 is written here.
      out += TextPart(whole).view();
    } else {
      out += TextPart(number).view();
    }
  }
};

}  // namespace json_cpp

Json::Json(std::string text) {
  own<TextNode>(Kind::Text).text = std::move(text);
}

Json Json::object(std::initializer_list<Entry> entries) {
  Json json;
  ObjectNode& node = json.own<ObjectNode>(Kind::Object);
  // A repeated name keeps its first place and takes the later value.
  for (const Entry& entry : entries) node.set(entry.stKey, entry.value);
  return json;
}

Json Json::list(std::initializer_list<Json> elements) {
  Json json;
  json.own<ListNode>(Kind::List).elements = elements;
  return json;
}

// Copying `m_whole` carries over the union, whichever member is in use. The kinds from Text on
// have a node, so their order in the enum matters.
Json::Json(const Json& other) : m_kind(other.m_kind), m_fReal(other.m_fReal), m_whole(other.m_whole) {
  if (m_kind >= Kind::Text) ++m_node->cref;
}

// The source becomes null, so its destructor doesn't release the node that has moved here.
Json::Json(Json&& other) noexcept
    : m_kind(std::exchange(other.m_kind, Kind::None)), m_fReal(other.m_fReal), m_whole(other.m_whole) {}

// `other` is a value of its own already, so swapping is enough: it takes the old content along and
// releases it at the end. This also covers assigning a value to itself.
Json& Json::operator=(Json other) noexcept {
  std::swap(m_kind, other.m_kind);
  std::swap(m_fReal, other.m_fReal);
  std::swap(m_whole, other.m_whole);
  return *this;
}

void Json::release() {
  if (--m_node->cref == 0) delete m_node;
}

// For values under construction only: it neither resets `m_fReal` nor releases a node.
void Json::setWhole(int64_t value) {
  m_kind = Kind::Number;
  m_whole = value;
}

void Json::setWhole(uint64_t value) {
  if (value <= uint64_t(INT64_MAX)) {
    setWhole(int64_t(value));
  } else {
    // Such a number is rounded to the nearest double, so its last digits may change.
    setReal(double(value));
  }
}

void Json::setReal(double value) {
  constexpr double kExactMost = 9007199254740992;  // 2^53, up to which a double represents every whole number
  // 2.0 is stored as the whole number 2, so whole() can read it. 0.5 fails the second comparison
  // and NaN the first, so both stay real.
  if (std::fabs(value) <= kExactMost && value == std::trunc(value)) return setWhole(int64_t(value));
  m_kind = Kind::Number;
  m_fReal = true;
  m_real = value;
}

// The content, for writing. If other copies share it, this one gets its own first.
template <class T>
T& Json::own(Kind kind) {
  // Content of another kind is dropped: add() on a number gives a list of one element. `fresh`
  // gets its kind only after the allocation, so that its destructor looks for no node if that
  // throws.
  if (m_kind != kind) {
    Json fresh;
    fresh.m_node = new T;
    fresh.m_kind = kind;
    *this = std::move(fresh);
  } else if (m_node->cref > 1) {
    // This copies one level. The elements are Json values themselves, and go on sharing their
    // nodes until they are changed.
    Node* copy = new T(static_cast<T&>(*m_node));
    --m_node->cref;
    m_node = copy;
  }
  return static_cast<T&>(*m_node);
}

double Json::number(double fallback) const {
  return m_kind != Kind::Number ? fallback : m_fReal ? m_real : double(m_whole);
}

const std::string& Json::text() const {
  return m_kind == Kind::Text ? static_cast<TextNode*>(m_node)->text : json_cpp::kEmpty;
}

std::string Json::text(std::string_view fallback) const {
  return m_kind == Kind::Text ? text() : std::string(fallback);
}

Json Json::operator[](std::string_view stKey) const {
  if (m_kind != Kind::Object) return {};
  const auto& node = static_cast<const ObjectNode&>(*m_node);
  std::size_t index = node.find(stKey);
  return index == ObjectNode::kNowhere ? Json() : node.entries[index].value;
}

Json Json::operator[](std::size_t index) const {
  if (m_kind != Kind::List) return {};
  const auto& elements = static_cast<const ListNode&>(*m_node).elements;
  return index < elements.size() ? elements[index] : Json();
}

bool Json::has(std::string_view stKey) const {
  return m_kind == Kind::Object && static_cast<const ObjectNode&>(*m_node).find(stKey) != ObjectNode::kNowhere;
}

std::size_t Json::count() const {
  return m_kind == Kind::List     ? static_cast<const ListNode&>(*m_node).elements.size()
         : m_kind == Kind::Object ? static_cast<const ObjectNode&>(*m_node).entries.size()
                                  : 0;
}

Json::Range<Json> Json::elements() const {
  if (m_kind != Kind::List) return {};
  const auto& elements = static_cast<const ListNode&>(*m_node).elements;
  // The range holds a copy of this value, which keeps the count above 1 while this one shares the
  // node. A change therefore makes own() copy the node first, and the pointers stay valid.
  return {*this, elements.data(), elements.size()};
}

Json::Range<Json::Entry> Json::entries() const {
  if (m_kind != Kind::Object) return {};
  const auto& entries = static_cast<const ObjectNode&>(*m_node).entries;
  return {*this, entries.data(), entries.size()};
}

void Json::set(std::string_view stKey, Json value) {
  // `value` is a copy, so an object can be set as its own member: the shared node makes own() copy
  // first, and no cycle arises.
  own<ObjectNode>(Kind::Object).set(stKey, std::move(value));
}

void Json::remove(std::string_view stKey) {
  // As own() does, this turns a value that isn't an object into an empty one.
  own<ObjectNode>(Kind::Object).remove(stKey);
}

void Json::add(Json value) {
  own<ListNode>(Kind::List).elements.push_back(std::move(value));
}

bool Json::operator==(const Json& other) const {
  if (m_kind != other.m_kind) return false;
  switch (m_kind) {
    case Kind::None:
      return true;
    case Kind::Flag:
      return m_whole == other.m_whole;
    case Kind::Number:
      // Two whole numbers are compared as integers, since large ones would be rounded as doubles.
      return m_fReal || other.m_fReal ? number() == other.number() : m_whole == other.m_whole;
    case Kind::Text:
      return text() == other.text();
    default:
      break;
  }
  if (m_node == other.m_node) return true;
  if (count() != other.count()) return false;
  if (m_kind == Kind::List) {
    return static_cast<ListNode&>(*m_node).elements == static_cast<ListNode&>(*other.m_node).elements;
  }
  // One direction is enough: names are unique and the counts are equal, so if each member here is
  // found there, none is left over.
  for (const auto& [stKey, value] : entries()) {
    if (!other.has(stKey) || !(other[stKey] == value)) return false;
  }
  return true;
}

std::string Json::write(int cindent) const {
  json_cpp::Writer writer{{}, cindent};
  writer.write(*this, 0);
  return std::move(writer.out);
}

}  // namespace platform
