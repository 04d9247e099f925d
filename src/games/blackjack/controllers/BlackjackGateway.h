#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

class BlackjackCore;
struct ServerpushBlackjackMessage;

// Connects the core to the game server and the shell. Batches that arrive before there is a core are dropped: it asks
// for the whole table when it begins.
class BlackjackGateway : public SubscriberBase {
 public:
  explicit BlackjackGateway(BlackjackCore* core);

 private:
  void onBatch(const ServerpushBlackjackMessage& serverpush);
  void send(const std::string& stMessage);
  void leave();
  void offerCoins();

  BlackjackCore* const m_core;  // its owner
};

}  // namespace blackjack::classic
