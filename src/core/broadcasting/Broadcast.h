#pragma once

#include "base/NumberField.h"
#include "core/broadcasting/Listeners.h"

namespace core {

// The view debugger opens objects of this class as nested entries.
class Debugmav {
 protected:
  virtual ~Debugmav() = default;
};

// An observable object.
class Broadcast : public virtual Object, public virtual Debugmav {
 public:
  virtual Listeners& listeners() = 0;
};

// Reads, writes and calls an object's members by name, for the debugger and for tweens. Find the member once, by
// `broadcast.listeners().model()->find(name)`, and use it as often as needed.
namespace reflection {
KeptValue read(Broadcast& broadcast, const ModelMember& member);
// Only properties can be written. The listeners are told as by the property's own setter.
void write(Broadcast& broadcast, const ModelMember& member, const Value& value);
void callCommand(Broadcast& broadcast, const ModelMember& member);
}  // namespace reflection

// The base of observable objects. A property is one line in the class:
//
//   class MavTable : public Mav {
//    public:
//     PROPERTY(int, cseatFree)              // cseatFree(), prop_cseatFree, and cseatFree_(value) for the class itself
//     PROPERTY(std::string, stTitle, "-")   // with its value at the start
//     PROPERTY_RW(bool, fMuted)             // others may set it too: fMuted(value)
//     COMMAND(command_leave)                // declares void command_leave(); the debugger lists and calls it
//     COMMAND(command_help, override)       // the same for a command that a base class declares
//     ACCESSOR(int, cplayer)                // declares int cplayer() const; the debugger shows it
//   };
//
// Each macro leaves the class in its public section. Tweens can change numeric properties by name; the listeners are
// told as of any change.
class BroadcastBase : public virtual Broadcast, public HasNumbers {
 public:
  Listeners& listeners() final { return m_listeners; }
  NumberField number(std::string_view name) override;

 protected:
  BroadcastBase();
  ~BroadcastBase() override;
  void onDispose() override;

  void pausePropertyDispatch() { m_listeners.pauseDispatch(); }
  void resumePropertyDispatch() { m_listeners.resumeDispatch(); }

  // Returns an id for a property that isn't a field.
  Prop propNext() { return m_listeners.propNext(); }

  template <class T>
  Prop propNext(const T& field, const char* name) {
    return declareProperty(&field, name, ModelMember::Function(&readField<T>), ModelMember::Function(&writeField<T>));
  }

  // Stores the new value and tells the listeners.
  template <class T>
  void change(Prop prop, T& field, T value) {
    if (m_listeners.fSilent()) {
      field = std::move(value);
      return;
    }
    T valueOld = std::move(field);
    field = value;
    m_listeners.fireChange(prop, valueOld, value);  // not the field, which a listener may change
  }

  // The type to which every command of every model is converted, so that no code is generated for each.
  using Command = void (BroadcastBase::*)();
  bool declareCommand(Command command, const char* name) {
    return declareFunction(ModelMember::Kind::Command, &command, nullptr, name);
  }

  template <class T>
  using Accessor = T (BroadcastBase::*)() const;
  template <class T>
  bool declareAccessor(Accessor<T> accessor, const char* name) {
    return declareFunction(ModelMember::Kind::Accessor, &accessor, ModelMember::Function(&readAccessor<T>), name);
  }

 private:
  friend void reflection::callCommand(Broadcast& broadcast, const ModelMember& member);

  Prop declareProperty(const void* field, const char* name, ModelMember::Function read,
                       ModelMember::Function write) noexcept;
  // `function` is the address of a pointer to a member function.
  bool declareFunction(ModelMember::Kind kind, const void* function, ModelMember::Function read,
                       const char* name) noexcept;
  std::ptrdiff_t offsetOf(const void* place) const;

  template <class T>
  static Value readField(const void* field) {
    return *static_cast<const T*>(field);
  }
  template <class T>
  static void writeField(void* field, const Value& value) {
    *static_cast<T*>(field) = value.as<T>();
  }
  template <class T>
  static KeptValue readAccessor(BroadcastBase* self, const ModelMember& member) {
    return Value((self->*member.function<Accessor<T>>())());
  }

  Listeners m_listeners;
};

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

#define COMMAND(name, ...) \
  void name() __VA_ARGS__; \
  const bool f_##name = declareCommand(static_cast<Command>(&std::remove_pointer_t<decltype(this)>::name), #name);

#define ACCESSOR(type, name) \
  type name() const;         \
  const bool f_##name =      \
      declareAccessor<type>(static_cast<Accessor<type>>(&std::remove_pointer_t<decltype(this)>::name), #name);
