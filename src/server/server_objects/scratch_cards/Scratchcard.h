#pragma once

#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Long.h"

namespace server {

class MessageBody;
class Scratchcard;
using MvectorScratchcard = MvectorOf<Scratchcard>;
using MvectorScratchcard_RO = MvectorOf_RO<Scratchcard>;

// A spin of the prize wheel that another player has given.
class Scratchcard : public virtual Object {
 public:
  // The signed-in player's, as his record lists them.
  static MvectorScratchcard_RO* rgscratchcardMe() { return rgscratchardMeWriteable(); }
  static MvectorScratchcard* rgscratchardMeWriteable();
  static Ref<Scratchcard> fromMessage(const MessageBody& msgbody);

  explicit Scratchcard(const MessageBody& msgbody);

  const Long id;
  // The giver.
  const int32_t userid;
  const std::string namePlayer, urlPlayer;
};

}  // namespace server
