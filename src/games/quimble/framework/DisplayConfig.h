#pragma once

#include <optional>

#include "games/quimble/framework/Environment.h"

namespace quimble {

// Where the design area lies on the stage.
struct DisplayMetrics {
  double x = 0, y = 0, width = 0, height = 0;
  double stageWidth = 0, stageHeight = 0;
  double scaleX = 1, scaleY = 1;
};

// Maps a design area onto the stage, which owns this object.
class DisplayConfig : public FObject {
 public:
  inline static Weak<DisplayConfig> i;

  // If `fixedMetrics` are given, changes of the stage's size are ignored until scale mode, alignment or display state
  // change.
  static void init(int32_t width, int32_t height, NativeStage* stage, const std::string& scaleMode = "showAll",
                   const std::string& align = {}, const std::optional<DisplayMetrics>& fixedMetrics = {});
  static void destroy() { endSingleton(i); }

  DisplayConfig(int32_t width, int32_t height, NativeStage* stage)
      : FObject(stage), movieWidth(width), movieHeight(height), stage(stage) {}

  const int32_t movieWidth, movieHeight;
  const Ref<NativeStage> stage;
  bool useFullScreenValuesForStage = true;

  // How the area is scaled: "noScale", "showAll" or "noBorder". Any other mode stretches it to the stage.
  const std::string& scaleMode() const { return m_scaleMode; }
  void setScaleMode(const std::string& scaleMode) { change(m_scaleMode, scaleMode); }
  // The edge or corner at which the area is aligned, such as "T" or "BR". Any other value centres it.
  const std::string& align() const { return m_align; }
  void setAlign(const std::string& align) { change(m_align, align); }
  const std::string& displayState() const { return stage->displayState(); }
  void setDisplayState(const std::string& displayState);

  int32_t fullScreenWidth() const { return stage->fullScreenWidth; }
  int32_t fullScreenHeight() const { return stage->fullScreenHeight; }
  int32_t resolutionX() const { return stage->resolutionX; }
  int32_t resolutionY() const { return stage->resolutionY; }
  int32_t stageWidth() const { return useFullScreenValuesForStage ? fullScreenWidth() : stage->stageWidth; }
  int32_t stageHeight() const { return useFullScreenValuesForStage ? fullScreenHeight() : stage->stageHeight; }
  double movieRatio() const { return double(movieWidth) / movieHeight; }
  double stageRatio() const { return double(stageWidth()) / stageHeight(); }

  const DisplayMetrics& getDisplayMetrics();

  Event<> resize, fullScreen;

 private:
  void change(std::string& field, const std::string& value);
  void onRender();
  void tell(Event<>* event);

  std::string m_scaleMode, m_align;
  DisplayMetrics m_metrics;
  bool m_metricsChanged = true;
};

}  // namespace quimble
