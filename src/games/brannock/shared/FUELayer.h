#pragma once

#include "games/brannock/shared/Layers.h"

namespace brannock {

// The topmost layer, through which the first use speaks. It finds what it points at by its name, anywhere on the stage;
// what isn't there is passed over.
class FUELayer : public View {
 public:
  static constexpr double FUE_MESSAGE_OFFSET_Y = 220;
  // Where an arrow points.
  enum Direction { Up, Right, Down, Left };

  explicit FUELayer(Context& context);

  void showMessage(const FString& st, bool useModal = true);
  // With holes in the backdrop where these objects are shown.
  void showMessageWithHighlight(const std::vector<std::string>& names, const FString& st);
  void showArrowWithMessage(const FString& st, const std::string& name, Direction direction = Down, Point offset = {});
  void showArrow(DisplayObject* object, Direction direction = Down, Point offset = {});
  void addButton(const FString& st, const Clicked& onTrigger);
  // Its origin is the middle of the stage.
  View* content();
  // A tap, or a key, clears the layer and sends `STEP_COMPLETE`, once.
  void tapNextEnabled(bool fEnabled);
  void fadeModalAndMessage();
  void clearAll();

  DisplayObject* getDobByName(const std::string& name);
  void onKey(int code) override;

 private:
  View* step();
  void addBackdrop(std::vector<Rect> holes);
  void onPointer(glaze::TouchEvent& event);
  void completeStep();

  // All that the current step shows.
  Ref<View> m_step;
  ButtonRow* m_buttons = nullptr;
  bool m_fTapNext = false;
};

}  // namespace brannock
