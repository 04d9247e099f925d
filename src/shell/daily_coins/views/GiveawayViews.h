#pragma once

#include "app/model_view/SpriteView.h"

namespace server {
struct GiveawayWinner;
}

namespace shell {

struct GiveawayLine;

// The date of a giveaway, and the player's ticket or how he gets one.
class ViewGiveawayPanel : public SpriteView {
 public:
  ViewGiveawayPanel(Autocleaner* owner, const GiveawayLine& line);
};

// The faces and names of the latest winners.
class SpritePastWinnersPanel : public SpriteView {
 public:
  SpritePastWinnersPanel(Autocleaner* owner, const std::vector<GiveawayWinner>& winners);
};

}  // namespace shell
