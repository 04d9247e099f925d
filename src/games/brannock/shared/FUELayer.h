#pragma once

#include "games/brannock/shared/Layers.h"

namespace brannock {

// The topmost layer, on which the tutorial (the "first-use experience") speaks to the player. It points at objects
// anywhere on the stage, and skips those that aren't there.
class FUELayer : public View {
 public:
  static constexpr double FUE_MESSAGE_OFFSET_Y = 220;
  // The direction in which an arrow points.
  enum Direction { Up, Right, Down, Left };

  // Describes an object by the value of one of its properties, and how an arrow points at it.
  struct PropertyMap {
    std::string value, property = "name";
    Direction direction = Down;
    Point offset;
  };
  using PropertyMaps = std::vector<PropertyMap>;

  explicit FUELayer(Context& context);

  void showMessage(const FString& st, bool useModal = true);
  // Shows a message over a backdrop that has holes where these objects are.
  void showMessageWithHighlight(const PropertyMaps& maps, const FString& st);
  // Shows a message and an arrow, without a backdrop.
  void showArrowWithMessage(const FString& st, const PropertyMap& map);
  void showArrow(const PropertyMap& map);
  // Makes objects ignore touches until `releaseUntouchables`; clearing the layer doesn't end that.
  void setUntouchables(const PropertyMaps& maps);
  void releaseUntouchables();
  void blockAllInteraction(bool fBlock);
  void addButton(const FString& st, const Clicked& onTrigger);
  // Sets what Escape does in place of pressing the last button, until the layer is cleared.
  void onEscape(const Clicked& onTrigger) { m_onEscape = onTrigger; }
  // The parent of what is shown. Its origin is the middle of the stage.
  View* content();
  // Lets a tap or a key clear the layer and send `STEP_COMPLETE`, once.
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

  // Holds everything that the current step shows.
  Ref<View> m_step;
  ButtonRow* m_buttons = nullptr;
  Clicked m_onEscape;
  Ref<DisplayObject> m_blocker;
  std::vector<Weak<DisplayObject>> m_rgdobUntouchable;
  bool m_fTapNext = false, m_fPressed = false;
};

}  // namespace brannock
