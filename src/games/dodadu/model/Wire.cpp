/*
 * Turns the Die children of a message body into faces, in the order of the message; a body without
 * such children gives an empty list.
 */
#include "games/dodadu/model/Wire.h"

#include "base/Error.h"
#include "games/dodadu/model/Tables.h"

namespace dodadu {

Faces readDice(const MessageBody& body) {
  Faces faces;
  for (const MessageBody& die : body.getChildren(TagDodadu::Die)) {
    faces.push_back(die.getInteger(Tag::kTagValue));
    if (faces.back() < 1 || faces.back() > 6) throw Error("A die shows ", faces.back());
  }
  if (faces.size() > NUM_DICE) throw Error(faces.size(), " dice were rolled");
  return faces;
}

}  // namespace dodadu
