/*
 * Works out where a design area of fixed size lies on the stage, from a scale mode and an
 * alignment. `init` replaces the current configuration and listens to the stage. Changes of the
 * stage or of a setting mark the metrics as outdated and tell the listeners, who then ask for the
 * new ones.
 */
#include "games/quimble/framework/DisplayConfig.h"

#include <algorithm>

namespace quimble {
namespace displayConfig_cpp {

// An alignment: the shares of the unused width and height that are left of the design area and above it.
struct Alignment {
  std::string_view name;
  double left, top;
};
constexpr Alignment kAlignments[] = {{"T", 0.5, 0}, {"B", 0.5, 1}, {"L", 0, 0.5}, {"R", 1, 0.5},
                                     {"TL", 0, 0},  {"TR", 1, 0},  {"BL", 0, 1},  {"BR", 1, 1}};

Alignment alignmentOf(std::string_view name) {
  for (const Alignment& alignment : kAlignments) {
    if (alignment.name == name) return alignment;
  }
  // An empty or unknown name centres the area.
  return {name, 0.5, 0.5};
}

}  // namespace displayConfig_cpp

void DisplayConfig::init(int32_t width, int32_t height, NativeStage* stage, const std::string& scaleMode,
                         const std::string& align, const std::optional<DisplayMetrics>& fixedMetrics) {
  destroy();
  // The stage itself must neither scale nor align, since the metrics do both.
  stage->scaleMode = "noScale";
  stage->align = "TL";
  Ref<DisplayConfig> config = make<DisplayConfig>(width, height, stage);
  i = config.get();
  config->m_scaleMode = scaleMode.empty() ? "showAll" : scaleMode;
  config->m_align = align;
  // No listeners are added for fixed metrics, so a resize can't mark them as outdated.
  if (fixedMetrics) {
    config->m_metrics = *fixedMetrics;
    config->m_metricsChanged = false;
  } else {
    stage->resize.add({config.get(), &DisplayConfig::tell, &config->resize});
    stage->fullScreen.add({config.get(), &DisplayConfig::tell, &config->fullScreen});
  }
}

void DisplayConfig::setDisplayState(const std::string& displayState) {
  if (displayState == stage->displayState()) return;
  // Marked first, so that whoever asks during the switch gets new metrics.
  m_metricsChanged = true;
  stage->setDisplayState(displayState);
}

const DisplayMetrics& DisplayConfig::getDisplayMetrics() {
  if (!m_metricsChanged) return m_metrics;
  DisplayMetrics& metrics = m_metrics;
  metrics.stageWidth = stageWidth();
  metrics.stageHeight = stageHeight();
  metrics.scaleX = metrics.stageWidth / movieWidth;
  metrics.scaleY = metrics.stageHeight / movieHeight;
  if (m_scaleMode == "noScale") metrics.scaleX = metrics.scaleY = 1;
  // An area of 800 x 600 on a stage of 1600 x 900 has scales 2 and 1.5. "showAll" takes 1.5 and
  // "noBorder" 2; other modes keep both.
  if (m_scaleMode == "showAll") metrics.scaleX = metrics.scaleY = std::min(metrics.scaleX, metrics.scaleY);
  if (m_scaleMode == "noBorder") metrics.scaleX = metrics.scaleY = std::max(metrics.scaleX, metrics.scaleY);
  metrics.width = movieWidth * metrics.scaleX;
  metrics.height = movieHeight * metrics.scaleY;
  displayConfig_cpp::Alignment alignment = displayConfig_cpp::alignmentOf(m_align);
  // In that example "showAll" is 1200 wide and leaves 400, so x is 200 when centred. With
  // "noBorder" the rest is negative, and y is -150.
  metrics.x = (metrics.stageWidth - metrics.width) * alignment.left;
  metrics.y = (metrics.stageHeight - metrics.height) * alignment.top;
  return metrics;
}

void DisplayConfig::change(std::string& field, const std::string& value) {
  if (field == value) return;
  field = value;
  m_metricsChanged = true;
  // Listeners are told at the next render, not within the setter; `invalidate` asks for that
  // render.
  stage->render.add({this, &DisplayConfig::onRender});
  stage->invalidate();
}

void DisplayConfig::onRender() {
  // Without this, later renders would report a resize again.
  stage->render.remove({this, &DisplayConfig::onRender});
  tell(&resize);
}

void DisplayConfig::tell(Event<>* event) {
  m_metricsChanged = true;
  event->fire();
}

}  // namespace quimble
