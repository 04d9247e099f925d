#pragma once

#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Long.h"

namespace server {

class MessageBody;
class Scratchcard;
using MvectorScratchcard = MvectorOf<Scratchcard>;
using MvectorScratchcard_RO = MvectorOf_RO<Scratchcard>;

// A scratch card: a spin of the prize wheel that another player has given.
class Scratchcard : public virtual Object {
 public:
  // The signed-in player's scratch cards, which come with his record.
  static MvectorScratchcard_RO* rgscratchcardMe() { return rgscratchardMeWriteable(); }
  static MvectorScratchcard* rgscratchardMeWriteable();
  static Ref<Scratchcard> fromMessage(const MessageBody& msgbody);

  explicit Scratchcard(const MessageBody& msgbody);

  const Long id;
  // The player who gave it.
  const int32_t userid;
  const std::string namePlayer, urlPlayer;
};

}  // namespace server
