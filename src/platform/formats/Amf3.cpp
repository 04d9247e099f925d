#include "platform/formats/Amf3.h"

#include <algorithm>
#include <deque>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/Error.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/ByteWriter.h"

namespace platform {
namespace amf3_cpp {

enum Marker : uint8_t {
  kUndefined,
  kNull,
  kFalse,
  kTrue,
  kInteger,
  kDouble,
  kString,
  kXmlDocument,
  kDate,
  kArray,
  kObject,
  kXml,
  kByteArray,
  kVectorInt,
  kVectorUint,
  kVectorDouble,
  kVectorObject,
  kDictionary,
};

// Integers have 29 bits. Most numbers have this variable-length form: up to three bytes of seven bits, then one of
// eight.
constexpr int32_t kIntegerMost = (1 << 28) - 1, kIntegerLeast = -(1 << 28);

// The limit for the size of a value with all references expanded. A small file can refer to the same content again and
// again, and whoever walks the value meets all of it.
constexpr std::size_t kCostMost = 20'000'000;

class Reader {
 public:
  explicit Reader(std::string_view bytes) : m_reader(bytes) {}

  Json value(int depth) {
    if (depth > Json::kDepthMost) throw Error("nested deeper than ", Json::kDepthMost, " levels");
    m_depthReached = std::max(m_depthReached, depth);
    spend(1);
    uint8_t marker = m_reader.uint8();
    check();
    switch (marker) {
      case kUndefined:
      case kNull:
        return {};
      case kFalse:
        return false;
      case kTrue:
        return true;
      case kInteger:
        return int32_t(number() << 3) >> 3;
      case kDouble:
        return m_reader.real();
      case kString:
        return text();
      default:
        break;
    }
    if (marker > kDictionary) throw Error("unknown kind ", marker, " at ", m_reader.position() - 1);
    uint32_t head = number();
    return head & 1 ? remembered(Marker(marker), head >> 1, depth) : known(head >> 1, depth);
  }

  void check() const {
    if (m_reader.fFailed()) throw Error("cut off");
  }

 private:
  // A value to which later ones may refer, and its size for the limits.
  struct Known {
    Json json;
    std::size_t cost = 0;
    int height = -1;  // levels below this one; -1 while it is being read
  };
  struct Traits {
    std::vector<std::string> names;
    bool fDynamic = false;
  };

  Json remembered(Marker marker, uint32_t head, int depth) {
    std::size_t index = m_known.size();
    m_known.emplace_back();
    std::size_t costBefore = m_cost;
    int depthBefore = std::exchange(m_depthReached, depth);
    Json json = content(marker, head, depth);
    check();
    m_known[index] = {json, m_cost - costBefore, m_depthReached - depth};
    m_depthReached = std::max(m_depthReached, depthBefore);
    return json;
  }

  Json known(uint32_t index, int depth) {
    if (index >= m_known.size()) throw Error("refers to an object that isn't there");
    const Known& known = m_known[index];
    if (known.height < 0) throw Error("an object holds itself");
    if (depth + known.height > Json::kDepthMost) throw Error("nested deeper than ", Json::kDepthMost, " levels");
    m_depthReached = std::max(m_depthReached, depth + known.height);
    spend(known.cost);
    return known.json;
  }

  // `head` is the number before the content, without the bit that marks a reference.
  Json content(Marker marker, uint32_t head, int depth) {
    switch (marker) {
      case kDate:
        return m_reader.real();
      case kXmlDocument:
      case kXml:
      case kByteArray:
        return m_reader.bytes(head);
      case kArray:
        return array(head, depth);
      case kObject:
        return object(head, depth);
      case kDictionary:
        return dictionary(head, depth);
      default:
        return vector(marker, head, depth);
    }
  }

  Json array(uint32_t count, int depth) {
    Json named = Json::object();
    members(named, depth);
    Json list = Json::list();
    for (uint32_t i = 0; i < count; ++i) {
      if (named.count()) {
        set(named, TextPart(i).view(), value(depth + 1));
      } else {
        list.add(value(depth + 1));
      }
    }
    return named.count() ? named : list;
  }

  Json object(uint32_t head, int depth) {
    if (!(head & 1)) {
      if (head >> 1 >= m_traits.size()) throw Error("refers to a class that isn't there");
      return object(m_traits[head >> 1], depth);
    }
    std::string stClass = text().text();
    if (head & 2) throw Error("an object of the class \"", stClass, "\", which has a form of its own");
    Traits& traits = m_traits.emplace_back();
    traits.fDynamic = head & 4;
    for (uint32_t i = 0; i < head >> 3; ++i) {
      traits.names.push_back(text().text());
      spend(traits.names.back().size());
    }
    return object(traits, depth);
  }

  Json object(const Traits& traits, int depth) {
    Json json = Json::object();
    for (const std::string& stName : traits.names) set(json, stName, value(depth + 1));
    if (traits.fDynamic) members(json, depth);
    return json;
  }

  void members(Json& json, int depth) {
    for (Json stName = text(); !stName.text().empty(); stName = text()) set(json, stName.text(), value(depth + 1));
  }

  Json dictionary(uint32_t count, int depth) {
    m_reader.uint8();  // skips the flag for weak keys
    Json json = Json::object();
    for (uint32_t i = 0; i < count; ++i) {
      Json key = value(depth + 1);
      set(json, key.kind() == Json::Kind::Text ? key.text() : key.write(), value(depth + 1));
    }
    return json;
  }

  Json vector(Marker marker, uint32_t count, int depth) {
    m_reader.uint8();  // skips the flag for a fixed length
    if (marker == kVectorObject) text();
    Json list = Json::list();
    for (uint32_t i = 0; i < count; ++i) {
      if (marker == kVectorObject) {
        list.add(value(depth + 1));
      } else {
        check();
        spend(1);
        list.add(marker == kVectorInt ? m_reader.int32() : marker == kVectorUint ? m_reader.uint32() : m_reader.real());
      }
    }
    return list;
  }

  // Reads a text or a reference to an earlier one. Both share the text.
  Json text() {
    uint32_t head = number();
    check();
    if (!(head & 1)) {
      if (head >> 1 >= m_texts.size()) throw Error("refers to a text that isn't there");
      return m_texts[head >> 1];
    }
    Json text = m_reader.bytes(head >> 1);
    if (head >> 1) m_texts.push_back(text);
    return text;
  }

  uint32_t number() {
    uint32_t value = 0;
    for (int i = 0; i < 3; ++i) {
      uint8_t byte = m_reader.uint8();
      value = value << 7 | (byte & 0x7F);
      if (!(byte & 0x80)) return value;
    }
    return value << 8 | m_reader.uint8();
  }

  void set(Json& json, std::string_view stName, Json value) {
    spend(stName.size());
    json.set(stName, std::move(value));
  }

  void spend(std::size_t cost) {
    m_cost += cost;
    if (m_cost > kCostMost) throw Error("too large");
  }

  ByteReader m_reader;
  std::vector<Json> m_texts;
  std::vector<Known> m_known;
  std::deque<Traits> m_traits;  // a deque, since references to entries must stay valid while members add others
  std::size_t m_cost = 0;
  int m_depthReached = 0;
};

class Writer {
 public:
  ByteWriter out;

  void value(const Json& json) {
    switch (json.kind()) {
      case Json::Kind::None:
        out.int8(kNull);
        break;
      case Json::Kind::Flag:
        out.int8(json.flag() ? kTrue : kFalse);
        break;
      case Json::Kind::Number:
        if (json.fWhole() && json.whole() >= kIntegerLeast && json.whole() <= kIntegerMost) {
          out.int8(kInteger);
          number(uint32_t(json.whole()) & 0x1FFFFFFF);
        } else {
          out.int8(kDouble);
          out.real(json.number());
        }
        break;
      case Json::Kind::Text:
        out.int8(kString);
        text(json.text());
        break;
      case Json::Kind::List:
        out.int8(kArray);
        counted(json.count());
        text({});  // an empty name: there are no named members
        for (const Json& element : json.elements()) value(element);
        break;
      case Json::Kind::Object:
        out.int8(kObject);
        // All objects share one class, which is described with the first: it has no name, and each object lists its
        // members.
        if (std::exchange(m_fClassWritten, true)) {
          number(0b0001);
        } else {
          number(0b1011);
          text({});
        }
        for (const auto& [stKey, member] : json.entries()) {
          if (stKey.empty()) throw Error("a member without a name can't be written");
          text(stKey);
          value(member);
        }
        text({});
        break;
    }
  }

 private:
  void text(std::string_view text) {
    if (text.empty()) return counted(0);
    auto [known, fNew] = m_texts.try_emplace(std::string(text), m_texts.size());
    if (!fNew) return number(uint32_t(known->second << 1));
    counted(text.size());
    out.bytes(text);
  }

  void counted(std::size_t count) {
    if (count > std::size_t(kIntegerMost)) throw Error("too large to be written: ", count);
    number(uint32_t(count << 1 | 1));
  }

  void number(uint32_t value) {
    if (value >= 1 << 21) {
      for (int shift : {22, 15, 8}) out.int8(value >> shift | 0x80);
      out.int8(value);
      return;
    }
    for (int shift : {14, 7}) {
      if (value >> shift) out.int8(value >> shift | 0x80);
    }
    out.int8(value & 0x7F);
  }

  std::unordered_map<std::string, std::size_t> m_texts;
  bool m_fClassWritten = false;
};

}  // namespace amf3_cpp

Json readAmf3(std::string_view bytes) {
  amf3_cpp::Reader reader(bytes);
  Json json = reader.value(0);
  reader.check();
  return json;
}

std::string writeAmf3(const Json& json) {
  amf3_cpp::Writer writer;
  writer.value(json);
  return writer.out.take();
}

}  // namespace platform
