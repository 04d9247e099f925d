/*
 * Holds the parts of Value that compare, print and convert it to a number, and the storage behind
 * KeptValue. Comparison relies on the same number conversion as the casts do. KeptValue copies or
 * retains what a view refers to, and builds a fresh view on request.
 */
#include "core/reflection/Value.h"

#include <cmath>
#include <cstdlib>

#include "base/Text.h"
#include "core/debugging/Output.h"

namespace core {

// A text is read as a number; an empty one is 0.
double Value::number() const {
  if (m_kind == Kind::Flag || m_kind == Kind::Number) return m_number;
  if (fOther(typeid(Long))) return static_cast<const Long*>(m_pointer)->toNumber();
  if (m_kind != Kind::Text) return 0;
  // The copy provides the terminating zero that strtod needs and a view may lack.
  std::string st(view());
  std::size_t start = st.find_first_not_of(" \t\r\n");
  if (start == st.npos) return 0;
  char* end = nullptr;
  double number = std::strtod(st.c_str() + start, &end);
  // Only white space may follow the number: "12 " gives 12, "12px" gives NaN. Without any digits,
  // end stays at the start, so "abc" is NaN too.
  return st.find_first_not_of(" \t\r\n", std::size_t(end - st.c_str())) == st.npos ? number : NAN;
}

void Value::reportMismatch(const std::type_info& typeAsked) const {
  Assert::check(false, "The value ", toString(), " is not of the type that was asked for: ", typeAsked.name());
}

bool Value::same(const Value& a, const Value& b) {
  auto fNumeric = [](Kind kind) { return kind == Kind::Flag || kind == Kind::Number; };
  if (fNumeric(a.m_kind) && fNumeric(b.m_kind)) return a.m_number == b.m_number;
  if (a.m_kind == b.m_kind) {
    switch (a.m_kind) {
      case Kind::Text:
        return a.view() == b.view();
      case Kind::Other:
        // The types are compared first, because the function casts both pointers to the type of a.
        return *a.m_ops->type == *b.m_ops->type && a.m_ops->same(a.m_pointer, b.m_pointer);
      default:
        return a.m_pointer == b.m_pointer;
    }
  }
  bool fNumberAndText =
      (fNumeric(a.m_kind) && b.m_kind == Kind::Text) || (a.m_kind == Kind::Text && fNumeric(b.m_kind));
  return fNumberAndText && a.number() == b.number();
}

std::string Value::toString() const {
  switch (m_kind) {
    case Kind::None:
      return "null";
    case Kind::Flag:
      return m_number != 0 ? "true" : "false";
    case Kind::Number:
      return text(m_number);
    case Kind::Text:
      return std::string(view());
    case Kind::Thing:
      return text("[", Source(static_cast<const Object*>(m_pointer)).name(), "]");
    default:
      return m_ops->toString(m_pointer);
  }
}

// The copied m_value still points to the original text or plain value, so value() must replace
// that pointer. A row is kept by its address alone and must outlive this.
KeptValue::KeptValue(const Value& value) : m_value(value) {
  switch (value.m_kind) {
    case Value::Kind::Text:
      m_text = value.view();
      break;
    case Value::Kind::Thing:
      m_thing = const_cast<Object*>(static_cast<const Object*>(value.m_pointer));
      break;
    case Value::Kind::Other:
      m_other = value.m_ops->copy(value.m_pointer);
      break;
    default:
      break;
  }
}

Value KeptValue::value() const {
  // The view is built anew from m_text on each call, since the text may lie elsewhere once a
  // KeptValue has been copied. It stays valid only while this KeptValue exists unchanged.
  if (m_value.m_kind == Value::Kind::Text) return m_text;
  Value value = m_value;
  if (value.m_kind == Value::Kind::Other) value.m_pointer = m_other.get();
  return value;
}

}  // namespace core
