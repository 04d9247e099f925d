#pragma once

#include <list>

#include "games/slotmachine/bonus_games/BonusGame.h"

namespace platform {
class Json;
}

namespace slotmachine {

// A game in which balls are released from a chute that swings above a field of pegs. Each ball falls into a bin, which
// holds its prize. The settings list the bins' prizes from the left, in bets per line: {"bins": [200, 80, …]}.
class BonusGamePachinko : public BonusGame {
 public:
  BonusGamePachinko(Autocleaner* owner, const Setup& setup);
  ~BonusGamePachinko() override;

 private:
  struct Ball {
    Ref<glaze::Image> image;
    std::vector<Point> path;  // from the chute, over a peg in each row, into the bin
    double prize;
    double hops = 0;
  };

  void loadTextures() override;
  void updateAndReset(Container* field) override;
  void move() override;
  void onSettings(const platform::Json& json);
  void onTouched(glaze::TouchEvent& event);
  void advance(double dsecond);
  void land(const Ball& ball);
  double xOf(double column) const;

  std::vector<double> m_bins = std::vector<double>(9);
  Ref<Container> m_field;
  Ref<glaze::Image> m_chute;
  std::list<Ball> m_balls;
  double m_second = 0;
};

}  // namespace slotmachine
