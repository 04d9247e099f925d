#pragma once

#include "app/room_interface/Visit.h"
#include "games/fivecarddraft/model/Wire.h"

namespace server {
struct IServerpush;
}

namespace fivecarddraft {

// The account of a visit. The stake is paid when a game starts. Prize and jackpot are owed from the game's end, and are
// credited as they are shown, or else with the next game or on leaving.
class VisitDraft : public Visit {
 public:
  VisitDraft();

  const Ref<Round> roundJackpot;

  void settle();

 private:
  void onSync(const IServerpush& serverpush);

  bool m_fStaked = false;
};

}  // namespace fivecarddraft
