#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/Namespaces.h"

namespace platform {

// A JSON value, for the servers' answers, the content files and the client's own data.
//
// Reading never fails. A missing member, or a member of something that isn't an object, gives null; a value of another
// type gives the fallback:
//
//   int width = json["textures"][0]["width"].whole(64);
//   for (const auto& [stName, value] : json["pages"].entries()) …
//
// A Json has value semantics. Copies share their content until one of them is changed (copy on write), so they are
// cheap to pass and store, and a range may be iterated while its value is changed. Objects keep the order of their
// members.
class Json {
 public:
  enum class Kind : uint8_t { None, Flag, Number, Text, List, Object };
  struct Entry;
  template <class T>
  class Range;

  Json() = default;
  template <class T>
  requires std::is_arithmetic_v<T> Json(T value) {
    if constexpr (std::same_as<T, bool>) {
      m_kind = Kind::Flag;
      m_whole = value;
    } else if constexpr (std::integral<T>) {
      setWhole(value);
    } else {
      setReal(value);
    }
  }
  Json(std::string text);
  Json(std::string_view text) : Json(std::string(text)) {}
  Json(const char* text) : Json(std::string(text)) {}
  // Json::object({{"id", 5}, {"state", "fired"}})
  static Json object(std::initializer_list<Entry> entries = {});
  static Json list(std::initializer_list<Json> elements = {});

  // Throws an Error with line and column if the text is invalid, is truncated, has invalid UTF-8, has more than
  // `cvalueMost` values, or is nested deeper than kDepthMost. If two members have the same name, the later one counts.
  // A few packed kilobytes can hold millions of values, and each takes up to 150 bytes.
  static Json parse(std::string_view text, std::size_t cvalueMost = 1'000'000);
  static constexpr int kDepthMost = 500;

  // The value as JSON text, on one line or, with `cindent`, with a line for each member and that many blanks for each
  // level.
  std::string write(int cindent = 0) const;

  Kind kind() const { return m_kind; }
  bool fNone() const { return m_kind == Kind::None; }
  // Whether it is a number without a fraction that fits into 32 bits.
  bool fWhole() const { return m_kind == Kind::Number && !m_fReal && m_whole == int32_t(m_whole); }

  bool flag(bool fallback = false) const { return m_kind == Kind::Flag ? m_whole != 0 : fallback; }
  int32_t whole(int32_t fallback = 0) const { return fWhole() ? int32_t(m_whole) : fallback; }
  int64_t whole64(int64_t fallback = 0) const { return m_kind == Kind::Number && !m_fReal ? m_whole : fallback; }
  double number(double fallback = 0) const;
  const std::string& text() const;
  std::string text(std::string_view fallback) const;

  Json operator[](std::string_view stKey) const;
  Json operator[](std::size_t index) const;
  bool has(std::string_view stKey) const;
  // The number of elements of a list, or of members of an object.
  std::size_t count() const;
  Range<Json> elements() const;
  Range<Entry> entries() const;

  // `set` first makes any other value an object, `add` makes it a list.
  void set(std::string_view stKey, Json value);
  void remove(std::string_view stKey);
  void add(Json value);

  // Numbers are compared by value, and objects without regard to the order of their members.
  bool operator==(const Json& other) const;

  Json(const Json& other);
  Json(Json&& other) noexcept;
  Json& operator=(Json other) noexcept;
  ~Json() {
    if (m_kind >= Kind::Text) release();
  }

 private:
  struct Node;
  struct TextNode;
  struct ListNode;
  struct ObjectNode;

  void setWhole(int64_t value);
  void setWhole(uint64_t value);
  template <std::integral T>
  void setWhole(T value) {
    setWhole(std::conditional_t<std::signed_integral<T>, int64_t, uint64_t>(value));
  }
  void setReal(double value);
  void release();
  template <class T>
  T& own(Kind kind);

  Kind m_kind = Kind::None;
  bool m_fReal = false;  // the number is in `m_real`: it has a fraction, or doesn't fit into 64 bits
  union {
    int64_t m_whole = 0;
    double m_real;
    Node* m_node;
  };
};

struct Json::Entry {
  std::string stKey;
  Json value;
};

// The result of `elements` and `entries`. It keeps the content alive.
template <class T>
class Json::Range {
 public:
  Range() = default;
  Range(const Json& owner, const T* begin, std::size_t count) : m_owner(owner), m_begin(begin), m_count(count) {}
  const T* begin() const { return m_begin; }
  const T* end() const { return m_begin + m_count; }
  std::size_t size() const { return m_count; }

 private:
  Json m_owner;
  const T* m_begin = nullptr;
  std::size_t m_count = 0;
};

}  // namespace platform
