/*
 * Keeps the fields of each body unique by tag while it is written, and finds fields when they
 * aren't where the reader expects them. Bodies are addressed by index, since adding one may move
 * the others.
 */
#include "server/gameserver/messages/MessageMemory.h"

#include <utility>

namespace server {

uint32_t MessageMemory::newBody(int32_t tagValue) {
  if (rgbody.empty()) rgbody.reserve(4);
  rgbody.emplace_back().tagValue = int16_t(tagValue);
  return uint32_t(rgbody.size() - 1);
}

void MessageMemory::addChild(uint32_t ibody, Child child) {
  // Keeps the other message's memory alive for as long as this one. A reference to itself would
  // never be released.
  if (child.memory != this) m_rgmemoryOfChildren.push_back(child.memory);
  std::vector<Child>& rgchild = rgbody[ibody].rgchild;
  if (rgchild.empty()) rgchild.reserve(4);
  rgchild.push_back(child);
}

void MessageMemory::makeRoomFor(uint32_t ibody, int32_t number) {
  Body& body = rgbody[ibody];
  // `m_tagsHeld` describes one body at a time, so it is rebuilt when writing moves to another.
  if (m_ibodyWritten != ibody) {
    m_ibodyWritten = ibody;
    m_tagsHeld.reset();
    forEachField(body, [&](MessageField field) { m_tagsHeld[std::size_t(field.number())] = true; });
    body.added.bytes(std::exchange(body.received, {}));
  }
  if (m_tagsHeld[std::size_t(number)]) {
    filterFields(body, [number](MessageField field) { return field.number() != number; });
  }
}

MessageField MessageMemory::walkToField(Body& body, std::string_view fields, int32_t number) {
  // Tries each field once, starting at the last position and wrapping around at the end.
  for (int i = body.cfield; i > 0; --i) {
    if (body.positionNext >= fields.size()) body.positionNext = 0;
    MessageField field = MessageField::firstOf(fields.substr(body.positionNext));
    body.positionNext += uint32_t(field.bytes().size());
    if (field.number() == number) return field;
  }
  return {};
}

}  // namespace server
