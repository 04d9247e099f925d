/*
 * Keeps the member lists of classes as paths in a shared tree. Each node holds one member and a
 * link to its parent, so a class is represented by its last node, and lookups walk from there
 * towards the root.
 */
#include "core/reflection/Model.h"

#include <algorithm>

namespace core {

bool ModelMember::fSame(const ModelMember& other) const {
  return offset == other.offset && kind == other.kind && read == other.read &&
         std::equal(memberFunction, memberFunction + 2, other.memberFunction) &&
         (name == other.name || std::strcmp(name, other.name) == 0);
}

// The root has no parent and holds no declared member, which is why the walks below stop before
// it.
const ModelClass* ModelClass::none() {
  static const ModelClass* none = new ModelClass;  // never freed: the tree lives as long as the program
  return none;
}

const ModelClass* ModelClass::with(const ModelMember& member) const {
  for (std::size_t i = 0; i < m_rgnext.size(); ++i) {
    if (!m_rgnext[i]->m_member.fSame(member)) continue;
    // Objects of one class are often made in a row, so a node that was found moves forward.
    std::swap(m_rgnext[i], m_rgnext[i / 2]);
    return m_rgnext[i / 2];
  }
  ModelClass* next = new ModelClass;
  next->m_parent = this;
  next->m_member = member;
  next->m_cprop = m_cprop + (member.kind == ModelMember::Kind::Property);
  // The id comes from the position, whatever the caller passed: the first property has count 1 and
  // gets -1, the next -2. Accessors and commands don't raise the count.
  if (member.kind == ModelMember::Kind::Property) next->m_member.prop = Prop(-next->m_cprop);
  m_rgnext.push_back(next);
  return next;
}

std::vector<const ModelMember*> ModelClass::members() const {
  std::vector<const ModelMember*> rgmember;
  for (const ModelClass* at = this; at->m_parent; at = at->m_parent) rgmember.push_back(&at->m_member);
  std::reverse(rgmember.begin(), rgmember.end());
  return rgmember;
}

const ModelMember* ModelClass::find(std::string_view name) const {
  for (const ModelClass* at = this; at->m_parent; at = at->m_parent) {
    if (at->m_member.name == name) return &at->m_member;
  }
  return nullptr;
}

const ModelMember* ModelClass::find(Prop prop) const {
  for (const ModelClass* at = this; at->m_parent; at = at->m_parent) {
    if (at->m_member.prop == prop) return &at->m_member;
  }
  return nullptr;
}

}  // namespace core
