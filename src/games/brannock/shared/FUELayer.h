#pragma once

#include "games/brannock/shared/Layers.h"

namespace brannock {

// The topmost layer, through which the first use speaks. It finds what it points at anywhere on the stage;
// what isn't there is passed over.
class FUELayer : public View {
 public:
  static constexpr double FUE_MESSAGE_OFFSET_Y = 220;
  // Where an arrow points.
  enum Direction { Up, Right, Down, Left };

  // An object by the value of one of its properties, and how an arrow is to point at it.
  struct PropertyMap {
    std::string value, property = "name";
    Direction direction = Down;
    Point offset;
  };
  using PropertyMaps = std::vector<PropertyMap>;

  explicit FUELayer(Context& context);

  void showMessage(const FString& st, bool useModal = true);
  // With holes in the backdrop where these objects are shown.
  void showMessageWithHighlight(const PropertyMaps& maps, const FString& st);
  // Without the backdrop.
  void showArrowWithMessage(const FString& st, const PropertyMap& map);
  void showArrow(const PropertyMap& map);
  // Until they are released; clearing doesn't.
  void setUntouchables(const PropertyMaps& maps);
  void releaseUntouchables();
  void blockAllInteraction(bool fBlock);
  void addButton(const FString& st, const Clicked& onTrigger);
  // Its origin is the middle of the stage.
  View* content();
  // A tap, or a key, clears the layer and sends `STEP_COMPLETE`, once.
  void tapNextEnabled(bool fEnabled);
  void fadeModalAndMessage();
  void clearAll();

  void onKey(int code) override;

 private:
  DisplayObject* find(const PropertyMap& map);
  View* step();
  void addBackdrop(std::vector<Rect> holes);
  void onPointer(glaze::TouchEvent& event);
  void completeStep();

  // All that the current step shows.
  Ref<View> m_step;
  ButtonRow* m_buttons = nullptr;
  Ref<DisplayObject> m_blocker;
  std::vector<Weak<DisplayObject>> m_rgdobUntouchable;
  bool m_fTapNext = false, m_fPressed = false;
};

}  // namespace brannock
