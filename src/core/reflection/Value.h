#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>

#include "base/Ref.h"
#include "core/data_structures/Kenum.h"
#include "core/data_structures/Long.h"

namespace core {

// A view of a value of any type, for listeners, keys and the debugger: a flag, a number, a text, a shared object, a row
// of a table, or any other plain value. It refers to the original and allocates nothing, so it is valid only during the
// call that passes it. To store a value, use `KeptValue`.
//
// It converts to the type that a listener takes: void onLevel(Broadcast*, int before, int now). A `Long` also converts
// to a number, and an empty value to an empty `std::optional`. A conversion to a type that doesn't fit logs an error.
class Value {
 public:
  enum class Kind : unsigned char { None, Flag, Number, Text, Thing, Row, Other };

  Value() = default;
  Value(std::nullptr_t) {}
  Value(bool fValue) : m_kind(Kind::Flag), m_number(fValue) {}
  template <class T>
  requires((std::integral<T> || std::floating_point<T> || std::is_enum_v<T>)&&!std::same_as<T, bool>) Value(T number)
      : m_kind(Kind::Number), m_number(double(number)) {}
  Value(std::string_view st) : m_kind(Kind::Text), m_length(st.size()), m_pointer(st.data()) {}
  Value(const std::string& st) : Value(std::string_view(st)) {}
  Value(const char* st) : Value(st ? std::string_view(st) : std::string_view()) {}
  Value(const Object* object) : m_kind(object ? Kind::Thing : Kind::None), m_pointer(object) {}
  template <class T>
  Value(const Ref<T>& ref) : Value(static_cast<const Object*>(ref.object())) {}
  template <class T>
  Value(const Weak<T>& weak) : Value(static_cast<const Object*>(weak.get())) {}
  // A row of a table is identified by its address.
  template <class T>
  requires(!std::is_convertible_v<T*, const Object*>) Value(T* row)
      : m_kind(row ? Kind::Row : Kind::None), m_ops(row ? &kOps<std::remove_const_t<T>> : nullptr), m_pointer(row) {}
  template <class T>
  Value(const std::optional<T>& value) : Value(value ? Value(*value) : Value()) {}
  template <class T>
  requires(std::is_class_v<T> && !std::is_convertible_v<const T&, const T*>) Value(const T& value)
      : m_kind(Kind::Other), m_ops(&kOps<T>), m_pointer(&value) {}
  // A row's name converts to a pointer to it.
  template <class T>
  requires(std::is_class_v<T>&& std::is_convertible_v<const T&, const T*>) Value(const T& row)
      : Value(static_cast<const T*>(row)) {}

  Kind kind() const { return m_kind; }
  explicit operator bool() const { return m_kind != Kind::None; }

  // The value as a T, or a default T if it has another type.
  template <class T>
  T as() const {
    if constexpr (std::same_as<T, Value>) {
      return *this;
    } else if constexpr (fOptional<T>) {
      return m_kind == Kind::None ? T() : T(as<typename T::value_type>());
    } else if constexpr (std::floating_point<T>) {
      return T(number());
    } else if constexpr (std::same_as<T, bool>) {
      double number = this->number();
      return number < 0 || number > 0;
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
      return T(whole());
    } else if constexpr (std::same_as<T, std::string> || std::same_as<T, std::string_view>) {
      return T(view());
    } else if constexpr (std::is_pointer_v<T>) {
      return asPointer<std::remove_pointer_t<T>>();
    } else if constexpr (requires(T t) { t.object(); }) {
      return T(asPointer<std::remove_pointer_t<decltype(std::declval<T>().get())>>());
    } else {
      return fOther(typeid(T)) ? *static_cast<const T*>(m_pointer) : T();
    }
  }
  template <class T>
  requires(!std::is_reference_v<T>) operator T() const { return asked<T>(); }
  // Only these four optionals convert directly: a template would compete with the constructors of std::optional. For
  // others, take the Value and call `as`.
  operator std::optional<Date>() const { return asked<std::optional<Date>>(); }
  operator std::optional<Long>() const { return asked<std::optional<Long>>(); }
  operator std::optional<int32_t>() const { return asked<std::optional<int32_t>>(); }
  operator std::optional<double>() const { return asked<std::optional<double>>(); }
  // Numbers, flags and texts are compared by content, even across types ("1", 1 and true are equal), objects and rows
  // by identity. NaN differs from everything, even from itself.
  friend bool operator==(const Value& a, const Value& b) {
    return a.m_kind == Kind::Number && b.m_kind == Kind::Number ? a.m_number == b.m_number : same(a, b);
  }

  // The address of an object or row, or the bits of a number, for use as a hash.
  uint64_t identity() const {
    return m_kind == Kind::Flag || m_kind == Kind::Number ? std::bit_cast<uint64_t>(m_number + 0.0)
                                                          : uint64_t(m_pointer);
  }

  // For logs: a number or a text as it is, an object by its class, or "null".
  std::string toString() const;

 private:
  friend class KeptValue;

  struct Ops {
    const std::type_info* type;
    std::string (*toString)(const void*);
    bool (*same)(const void*, const void*);
    std::shared_ptr<void> (*copy)(const void*);
    const core::Row* (*row)(const void*);  // null for types that aren't rows of a table
  };
  template <class T>
  static const Ops kOps;

  template <class T>
  static constexpr bool fOptional = requires(T t) {
    t = std::nullopt;
    t.has_value();
  };

  template <class T>
  T asked() const {
    if (m_kind != Kind::None && !fReadsAs<T>()) reportMismatch(typeid(T));
    return as<T>();
  }
  template <class T>
  bool fReadsAs() const {
    if constexpr (std::same_as<T, Value>) {
      return true;
    } else if constexpr (fOptional<T>) {
      return fReadsAs<typename T::value_type>();
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
      return m_kind == Kind::Flag || m_kind == Kind::Number || fOther(typeid(Long));
    } else if constexpr (std::same_as<T, std::string> || std::same_as<T, std::string_view>) {
      return m_kind == Kind::Text;
    } else if constexpr (std::is_pointer_v<T> || requires(T t) { t.object(); }) {
      return bool(as<T>());
    } else {
      return fOther(typeid(T));
    }
  }
  bool fOther(const std::type_info& type) const { return m_kind == Kind::Other && *m_ops->type == type; }
  void reportMismatch(const std::type_info& typeAsked) const;

  static bool same(const Value& a, const Value& b);
  double number() const;
  // NaN and numbers out of range give 0; narrower types keep the low bits.
  int64_t whole() const {
    double number = this->number();
    return number > -9.2e18 && number < 9.2e18 ? int64_t(number) : 0;
  }
  std::string_view view() const {
    return m_kind == Kind::Text ? std::string_view(static_cast<const char*>(m_pointer), m_length) : std::string_view();
  }
  // Objects and rows also convert to the interfaces that they implement.
  template <class T>
  T* asPointer() const {
    if (m_kind == Kind::Row && *m_ops->type == typeid(T)) return static_cast<T*>(const_cast<void*>(m_pointer));
    if constexpr (std::is_polymorphic_v<T>) {
      if (m_kind == Kind::Thing) return dynamic_cast<T*>(const_cast<Object*>(static_cast<const Object*>(m_pointer)));
      if (m_kind == Kind::Row && m_ops->row) return dynamic_cast<T*>(const_cast<core::Row*>(m_ops->row(m_pointer)));
    }
    return nullptr;
  }

  Kind m_kind = Kind::None;
  union {
    double m_number = 0;
    std::size_t m_length;
    const Ops* m_ops;
  };
  const void* m_pointer = nullptr;
};

template <class T>
const Value::Ops Value::kOps = {
    &typeid(T),
    [](const void* value) -> std::string {
      if constexpr (requires(const T& t) { std::string(t.toString()); }) {
        return std::string(static_cast<const T*>(value)->toString());
      } else {
        return "[value]";
      }
    },
    [](const void* a, const void* b) -> bool {
      if constexpr (std::equality_comparable<T>) {
        return *static_cast<const T*>(a) == *static_cast<const T*>(b);
      } else {
        return a == b;
      }
    },
    [](const void* value) -> std::shared_ptr<void> {
      if constexpr (std::copy_constructible<T>) {
        return std::make_shared<T>(*static_cast<const T*>(value));
      } else {
        return nullptr;
      }
    },
    []() -> const core::Row* (*)(const void*) {
      if constexpr (std::is_convertible_v<const T*, const core::Row*>) {
        return [](const void* value) -> const core::Row* { return static_cast<const T*>(value); };
      } else {
        return nullptr;
      }
    }(),
};

// A value that can be stored: texts and plain values are copied, objects are kept alive.
class KeptValue {
 public:
  KeptValue() = default;
  KeptValue(const Value& value);
  Value value() const;

 private:
  Value m_value;
  std::string m_text;
  Ref<Object> m_thing;
  std::shared_ptr<void> m_other;
};

// An object that vectors find by its key: for a model or a view, the value that it stands for.
class Keyable {
 public:
  virtual Value key() const = 0;

 protected:
  ~Keyable() = default;
};

}  // namespace core
