#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

// An endless strip of amounts in a window three pieces high. It runs downwards, and rests with its first piece in the
// middle.
class SpriteSpinner : public SpriteView {
 public:
  SpriteSpinner(Autocleaner* owner, double width, double height);

  void addPiece(int32_t value, const std::string& txname);
  // Starts the strip. At a rate of 1, twenty pieces pass in a second.
  void start(double rate);
  void stop(const Callback<void()>& functionAtRest);

 private:
  void run(double dsecond);
  void moveTo(double position);

  const double m_width, m_heightPiece;
  double m_position = 0;  // how far the strip has run, in pieces
  double m_rate = 0;
};

}  // namespace shell
