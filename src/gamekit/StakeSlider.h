#pragma once

#include <vector>

#include "display/SpriteX.h"

namespace glaze {
class TouchEvent;
}

namespace gamekit {

// Chooses an amount between two limits, in round steps: the thumb is dragged, or the track is clicked. Its origin is
// the left end of the track's middle line. Its pictures are in the manifest "games/shared".
class StakeSlider : public SpriteX {
 public:
  // `functionChanged` is called when the player changes the value, not on `setValue`. Without `thumb` the slider has a
  // golden knob.
  StakeSlider(Autocleaner* owner, Txman* txman, double length, const Callback<void(double value)>& functionChanged,
              DisplayObject* thumb = nullptr);
  ~StakeSlider() override;

  void setRange(double least, double most);
  double value() const { return m_value; }
  // Takes any amount between the limits, also one that is no step.
  void setValue(double value);
  // Moves by steps up or down, as if the player had done it. For keys.
  void step(int cstep);

 private:
  void onTouched(glaze::TouchEvent& event);
  void choose(double value);

  const double m_length;
  const Callback<void(double)> m_functionChanged;
  std::vector<double> m_rgstep{0};
  double m_value = 0;
  Ref<SpriteSlice> m_fill;
  Ref<DisplayObject> m_thumb;
};

}  // namespace gamekit
