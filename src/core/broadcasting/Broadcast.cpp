/*
 * Reaches an object's declared members through type-erased records. Each record is registered with
 * its offset from m_listeners, and place() adds that offset to the address of
 * broadcast.listeners() to get back to the member. The functions in reflection choose the cast by
 * member kind, so a record's kind and its function pointers must agree.
 */
#include "core/broadcasting/Broadcast.h"

namespace core {

BroadcastBase::BroadcastBase() : m_listeners(this) {}
BroadcastBase::~BroadcastBase() = default;

void BroadcastBase::onDispose() {
  m_listeners.dispose();
}

// The result is negative for anything that lies before m_listeners in the object, hence the signed
// type.
std::ptrdiff_t BroadcastBase::offsetOf(const void* place) const {
  return static_cast<const char*>(place) - reinterpret_cast<const char*>(&m_listeners);
}

Prop BroadcastBase::declareProperty(const void* field, const char* name, ModelMember::Function read,
                                    ModelMember::Function write) noexcept {
  return m_listeners.propNext(
      {.name = name, .kind = ModelMember::Kind::Property, .offset = offsetOf(field), .read = read, .write = write});
}

bool BroadcastBase::declareFunction(ModelMember::Kind kind, const void* function, ModelMember::Function read,
                                    const char* name) noexcept {
  ModelMember member{.name = name, .kind = kind, .offset = offsetOf(this), .read = read};
  // The pointer to member function is kept as raw bytes, and callCommand and readAccessor later
  // turn them back into the type they came from.
  std::memcpy(member.memberFunction, function, sizeof member.memberFunction);
  m_listeners.declare(member);
  return true;
}

NumberField BroadcastBase::number(std::string_view name) {
  const ModelMember* member = m_listeners.model()->find(name);
  // An unknown name, a member without a setter or a current value that isn't a number gives an
  // empty NumberField.
  if (!member || !member->write || reflection::read(*this, *member).value().kind() != Value::Kind::Number) return {};
  auto get = [](BroadcastBase* self, const ModelMember* member) {
    return reflection::read(*self, *member).value().as<double>();
  };
  auto set = [](BroadcastBase* self, const ModelMember* member, double value) {
    reflection::write(*self, *member, value);
  };
  return {{this, get, member}, {this, set, member}};
}

namespace reflection {

void* place(Broadcast& broadcast, const ModelMember& member) {
  return reinterpret_cast<char*>(&broadcast.listeners()) + member.offset;
}

KeptValue read(Broadcast& broadcast, const ModelMember& member) {
  void* at = place(broadcast, member);
  switch (member.kind) {
    case ModelMember::Kind::Property:
      return reinterpret_cast<Value (*)(const void*)>(member.read)(at);
    case ModelMember::Kind::Accessor:
      return reinterpret_cast<KeptValue (*)(BroadcastBase*, const ModelMember&)>(member.read)(
          static_cast<BroadcastBase*>(at), member);
    default:
      return {};
  }
}

void write(Broadcast& broadcast, const ModelMember& member, const Value& value) {
  if (!member.write) return;
  KeptValue valueOld = read(broadcast, member);
  reinterpret_cast<void (*)(void*, const Value&)>(member.write)(place(broadcast, member), value);
  // Reading the field again tells listeners what was really stored: 2.9 written to an int property
  // is told as 2.
  broadcast.listeners().fireChange(member.prop, valueOld.value(), read(broadcast, member).value());
}

void callCommand(Broadcast& broadcast, const ModelMember& member) {
  if (member.kind != ModelMember::Kind::Command) return;
  // The command may drop the last outside reference to the object.
  Ref<Object> alive = &broadcast;
  (static_cast<BroadcastBase*>(place(broadcast, member))->*member.function<BroadcastBase::Command>())();
}

}  // namespace reflection

}  // namespace core
