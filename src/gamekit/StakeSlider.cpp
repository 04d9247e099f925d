#include "gamekit/StakeSlider.h"

#include <algorithm>
#include <cmath>

#include "display/slicing_tiling/Slice.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/tables/model/Chips.h"
#include "platform/glaze/Touch.h"

namespace gamekit {
namespace stakeSlider_cpp {

constexpr double kHeightTrack = 44, kSizeThumb = 120;
constexpr int kSteps = 100;

}  // namespace stakeSlider_cpp

StakeSlider::StakeSlider(Autocleaner* owner, Txman* txman, double length, const Callback<void(double)>& functionChanged,
                         DisplayObject* thumb)
    : SpriteX(owner, txman), m_length(length), m_functionChanged(functionChanged), m_thumb(thumb) {
  using namespace stakeSlider_cpp;
  Ref<glaze::Quad> area = mkQuad(length + kSizeThumb, kSizeThumb, 0, 0);
  area->setPosition(-kSizeThumb / 2, -kSizeThumb / 2);
  addChild(area);
  auto addBar = [&](const std::string& txname) {
    constexpr double kEnd = kHeightTrack / 2;
    Ref<SpriteSlice> bar = mkSlice(txname, Slice9(kEnd, 10, kEnd, 10), length + kHeightTrack, kHeightTrack);
    bar->setPosition(-kEnd, -kEnd);
    addChild(bar);
    return bar;
  };
  addBar("games/shared/table/slider_track");
  m_fill = addBar("games/shared/table/slider_fill");
  if (!m_thumb) m_thumb = mkImage("games/shared/table/slider_thumb", kSizeThumb, kSizeThumb);
  m_thumb->alignPivot();
  addChild(m_thumb);
  setUseHandCursor(true);
  onTouch({this, &StakeSlider::onTouched});
  setValue(0);
}

StakeSlider::~StakeSlider() = default;

void StakeSlider::setRange(double least, double most) {
  m_rgstep = roundSteps(least, most, stakeSlider_cpp::kSteps);
  setValue(m_value);
}

void StakeSlider::setValue(double value) {
  double least = m_rgstep.front(), most = m_rgstep.back();
  m_value = std::clamp(value, least, most);
  m_thumb->setX(most > least ? m_length * (m_value - least) / (most - least) : 0);
  m_fill->setWidth(m_thumb->x() + stakeSlider_cpp::kHeightTrack);
}

void StakeSlider::step(int cstep) {
  auto from = cstep > 0 ? std::ranges::upper_bound(m_rgstep, m_value) - 1 : std::ranges::lower_bound(m_rgstep, m_value);
  choose(m_rgstep[std::clamp<std::ptrdiff_t>(from - m_rgstep.begin() + cstep, 0, std::ssize(m_rgstep) - 1)]);
}

void StakeSlider::onTouched(glaze::TouchEvent& event) {
  for (glaze::TouchPhase phase : {glaze::TouchPhase::Began, glaze::TouchPhase::Moved}) {
    const glaze::Touch* touch = event.getTouch(this, phase);
    if (!touch) continue;
    double wanted = std::lerp(m_rgstep.front(), m_rgstep.back(), touch->location(this).x / m_length);
    choose(std::ranges::min(m_rgstep, {}, [&](double step) { return std::abs(step - wanted); }));
  }
}

void StakeSlider::choose(double value) {
  if (value == m_value) return;
  setValue(value);
  m_functionChanged(m_value);
}

}  // namespace gamekit
