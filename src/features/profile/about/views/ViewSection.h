#pragma once

#include <string>

#include "app/model_view/SpriteView.h"
#include "display/message_boxes/Messagebox.h"

namespace core {
class FString;
}
namespace display {
class Button;
class SpriteRow;
class SpriteXAbstract;
}  // namespace display

namespace profile {

using namespace app;

// A section of the About page's left column. It is built again as a whole when its content changes, and tells the page
// when its height has changed.
class ViewSection : public SpriteView {
 public:
  static constexpr double widthSection = 970;

  double width() const override { return widthSection; }
  double height() const override { return m_height; }

 protected:
  static constexpr double kHeightHeader = 100, kHeightRow = 130, kXIndent = 20;

  ViewSection(Autocleaner* owner, const Callback<void()>& functionNotifyHeightChanged)
      : SpriteView(owner), m_functionNotifyHeightChanged(functionNotifyHeightChanged) {}

  // Adds the section's content to an empty sprite, and returns its height.
  virtual double build(SpriteRow* body) = 0;
  void redraw();

  // Add a part of the section at `y`, and return the y of its lower edge.
  static double addHeader(SpriteRow* body, const std::string& txnameIcon, const FString& st, double y = 0);
  static double addNote(SpriteRow* body, const FString& st, double y);
  static double addFailure(SpriteRow* body, const Callback<void()>& functionRetry, double y);
  // Adds a button at the right edge. `yCenter` is its middle.
  static Ref<Button> addButton(SpriteRow* body, const FString& st, double yCenter, const Clicked& functionClick);

 private:
  const Callback<void()> m_functionNotifyHeightChanged;
  Ref<SpriteRow> m_body;
  double m_height = 0;
};

// Makes a button with a bin, which asks a question before it calls the function.
Ref<Button> mkBin(SpriteXAbstract* sprite, Autocleaner* owner, const FString& stTitle, const FString& stQuestion,
                  const Messagebox::Told& functionYes);

}  // namespace profile
