#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string_view>
#include <vector>

#include "core/reflection/Value.h"

namespace core {

// The id of an observable property: -1, -2, … in the order in which the object's class declares them.
enum class Prop : int32_t {};
// Stands for every property at once.
constexpr Prop propGlobal{INT32_MIN};

// A member of a model class that can be found by name: an observable property, another accessor, or a command. It is
// known by its offset in the object, so that no code is generated for each.
struct ModelMember {
  enum class Kind : unsigned char { Property, Accessor, Command };
  using Function = void (*)();

  const char* name = nullptr;
  Kind kind = Kind::Property;
  Prop prop{};                   // set for a property
  std::ptrdiff_t offset = 0;     // from the object's listener registry to the field, or to the object's BroadcastBase
  Function read = nullptr;       // Value (*)(const void* field); KeptValue (*)(BroadcastBase*, const ModelMember&)
  Function write = nullptr;      // void (*)(void* field, const Value&); null: it can't be written
  void* memberFunction[2] = {};  // set for an accessor or a command

  template <class F>
  F function() const {
    F function;
    static_assert(sizeof function == sizeof memberFunction);
    std::memcpy(&function, memberFunction, sizeof function);
    return function;
  }

  bool fSame(const ModelMember& other) const;
};

// The members that an object's class declares, in order. They are stored in a tree (a trie) that all classes share.
// While an object is constructed, each declaration in turn leads from one node to the next, so that all objects of a
// class end at the same node. The first object of a class creates the nodes, later ones find them.
class ModelClass {
 public:
  static const ModelClass* none();
  const ModelClass* with(const ModelMember& member) const;

  // The number of properties so far. The next one gets the id -(cprop + 1).
  int32_t cprop() const { return m_cprop; }
  // Every member in the order of declaration, base classes first.
  std::vector<const ModelMember*> members() const;
  // The latest declaration of that name, or null.
  const ModelMember* find(std::string_view name) const;
  const ModelMember* find(Prop prop) const;

 private:
  const ModelClass* m_parent = nullptr;
  ModelMember m_member;
  int32_t m_cprop = 0;
  mutable std::vector<const ModelClass*> m_rgnext;
};

}  // namespace core
