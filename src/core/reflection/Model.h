#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string_view>
#include <vector>

#include "core/reflection/Value.h"

namespace core {

// The id of an observable property: -1, -2, … in the order in which an object's class declares them.
enum class Prop : int32_t {};
// Stands for every property at once.
constexpr Prop propGlobal{INT32_MIN};

// One member of a model class that can be found by name: an observable property, another accessor, or a command. It is
// known by its place in the object, so that no code is made for each.
struct ModelMember {
  enum class Kind : unsigned char { Property, Accessor, Command };
  using Function = void (*)();

  const char* name = nullptr;
  Kind kind = Kind::Property;
  Prop prop{};                   // of a property
  std::ptrdiff_t offset = 0;     // from the object's listener registry to the field, or to the object's BroadcastBase
  Function read = nullptr;       // Value (*)(const void* field); KeptValue (*)(BroadcastBase*, const ModelMember&)
  Function write = nullptr;      // void (*)(void* field, const Value&); none: no value can be written
  void* memberFunction[2] = {};  // of an accessor or a command

  template <class F>
  F function() const {
    F function;
    static_assert(sizeof function == sizeof memberFunction);
    std::memcpy(&function, memberFunction, sizeof function);
    return function;
  }

  bool fSame(const ModelMember& other) const;
};

// What an object's class declares, in order. Nobody fills a table for that: while an object is made, each declaration
// in turn takes it from one node of a tree to the next, and all objects of a class end at the same node. The first
// object of a class builds the branch, later ones follow it.
class ModelClass {
 public:
  static const ModelClass* none();
  const ModelClass* with(const ModelMember& member) const;

  // How many properties have been declared: the next one's id is the negative of one more.
  int32_t cprop() const { return m_cprop; }
  // Every member in order of declaration, base classes first.
  std::vector<const ModelMember*> members() const;
  // The youngest member of that name, or none.
  const ModelMember* find(std::string_view name) const;
  const ModelMember* find(Prop prop) const;

 private:
  const ModelClass* m_parent = nullptr;
  ModelMember m_member;
  int32_t m_cprop = 0;
  mutable std::vector<const ModelClass*> m_rgnext;
};

}  // namespace core
