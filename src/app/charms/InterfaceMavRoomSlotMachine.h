#pragma once

namespace server {
class Charmgift;
}

namespace app {

// A room's Mav that can show the jackpot offer which came with a gift.
class InterfaceMavRoomSlotMachine {
 public:
  virtual void handleOfferJackpotReturnTheFavor(server::Charmgift* charmgift) = 0;

 protected:
  ~InterfaceMavRoomSlotMachine() = default;
};

}  // namespace app
