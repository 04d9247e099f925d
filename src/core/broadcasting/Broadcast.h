#pragma once

#include "base/NumberField.h"
#include "core/broadcasting/Listeners.h"

namespace core {

// Marks objects that the view debugger opens as nested entries.
class Debugmav {
 protected:
  virtual ~Debugmav() = default;
};

// An observable object.
class Broadcast : public virtual Object, public virtual Debugmav {
 public:
  virtual Listeners& listeners() = 0;
};

// The base of observable objects. A property is one line in the class:
//
//   class MavTable : public Mav {
//    public:
//     PROPERTY(int, cseatFree)              // cseatFree(), prop_cseatFree, and cseatFree_(value) for the class itself
//     PROPERTY(std::string, stTitle, "-")   // with its value at the start
//     PROPERTY_RW(bool, fMuted)             // others may set it too: fMuted(value)
//     COMMAND(command_leave)                // declares void command_leave(); the debugger lists and calls it
//     ACCESSOR(int, cplayer)                // declares int cplayer() const; the debugger shows it
//   };
//
// Each macro leaves the class in its public section. Properties that are numbers can be moved by their names (tweens);
// their listeners are told as of any change.
class BroadcastBase : public virtual Broadcast, public HasNumbers {
 public:
  Listeners& listeners() final { return m_listeners; }
  NumberField number(std::string_view name) override;

 protected:
  BroadcastBase() : m_listeners(this) {}
  void onDispose() override { m_listeners.dispose(); }

  void pausePropertyDispatch() { m_listeners.pauseDispatch(); }
  void resumePropertyDispatch() { m_listeners.resumeDispatch(); }

  // For ids without a field behind them.
  Prop propNext() { return m_listeners.propNext(); }

  template <class T>
  Prop propNext(const T& field, const char* name) {
    return m_listeners.propNext({.name = name,
                                 .kind = ModelMember::Kind::Property,
                                 .offset = offsetOf(&field),
                                 .read = ModelMember::Function(&readField<T>),
                                 .write = ModelMember::Function(&writeField<T>)});
  }

  // Stores the new value and tells the listeners.
  template <class T>
  void change(Prop prop, T& field, T value) {
    if (m_listeners.fSilent()) {
      field = std::move(value);
      return;
    }
    T valueOld = std::exchange(field, value);
    m_listeners.fireChange(prop, valueOld, value);  // not the field: a listener may change it
  }

  template <class C>
  bool declareCommand(C* self, void (C::*command)(), const char* name) {
    ModelMember member{.name = name, .kind = ModelMember::Kind::Command, .offset = offsetOf(self)};
    member.read = ModelMember::Function(+[](void* object, const ModelMember& member) {
      void (C::*command)();
      std::memcpy(&command, member.memberFunction, sizeof command);
      (static_cast<C*>(object)->*command)();
    });
    std::memcpy(member.memberFunction, &command, sizeof command);
    m_listeners.declare(member);
    return true;
  }

  template <class C, class T>
  bool declareAccessor(C* self, T (C::*accessor)() const, const char* name) {
    ModelMember member{.name = name, .kind = ModelMember::Kind::Accessor, .offset = offsetOf(self)};
    member.read = ModelMember::Function(+[](void* object, const ModelMember& member) -> KeptValue {
      T (C::*accessor)() const;
      std::memcpy(&accessor, member.memberFunction, sizeof accessor);
      return Value((static_cast<const C*>(object)->*accessor)());
    });
    std::memcpy(member.memberFunction, &accessor, sizeof accessor);
    m_listeners.declare(member);
    return true;
  }

 private:
  std::ptrdiff_t offsetOf(const void* member) const {
    return static_cast<const char*>(member) - reinterpret_cast<const char*>(&m_listeners);
  }
  template <class T>
  static Value readField(const void* field) {
    return *static_cast<const T*>(field);
  }
  template <class T>
  static void writeField(void* field, const Value& value) {
    *static_cast<T*>(field) = value.as<T>();
  }

  Listeners m_listeners;
};

// Reading, writing and calling an object's members by name, for the debugger and for tweens. Find the member once, by
// `broadcast.listeners().model()->find(name)`, and use it as often as needed.
namespace reflection {
KeptValue read(Broadcast& broadcast, const ModelMember& member);
// Properties only; the listeners are told as by the property's own setter.
void write(Broadcast& broadcast, const ModelMember& member, const Value& value);
void callCommand(Broadcast& broadcast, const ModelMember& member);
}  // namespace reflection

}  // namespace core

#define PROPERTY(type, name, ...)                             \
 private:                                                     \
  type m_##name{__VA_ARGS__};                                 \
                                                              \
 public:                                                      \
  const ::core::Prop prop_##name = propNext(m_##name, #name); \
  type const& name() const {                                  \
    return m_##name;                                          \
  }                                                           \
                                                              \
 protected:                                                   \
  void name##_(type value) {                                  \
    change(prop_##name, m_##name, std::move(value));          \
  }                                                           \
                                                              \
 public:

#define PROPERTY_RW(type, name, ...) \
  PROPERTY(type, name, __VA_ARGS__)  \
  void name(type value) {            \
    name##_(std::move(value));       \
  }

#define COMMAND(name) \
  void name();        \
  const bool f_##name = declareCommand(this, &std::remove_pointer_t<decltype(this)>::name, #name);

#define ACCESSOR(type, name) \
  type name() const;         \
  const bool f_##name = declareAccessor(this, &std::remove_pointer_t<decltype(this)>::name, #name);
