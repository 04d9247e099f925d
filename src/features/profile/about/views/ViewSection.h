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

// A part of the About page's left column. It is drawn anew, as a whole, when what it shows changes, and tells the page
// when that has given it another height.
class ViewSection : public SpriteView {
 public:
  static constexpr double widthSection = 970;

  double width() const override { return widthSection; }
  double height() const override { return m_height; }

 protected:
  static constexpr double kHeightHeader = 100, kHeightRow = 130, kXIndent = 20;

  ViewSection(Autocleaner* owner, const Callback<void()>& functionNotifyHeightChanged)
      : SpriteView(owner), m_functionNotifyHeightChanged(functionNotifyHeightChanged) {}

  // Fills an empty sprite, and tells how high that is.
  virtual double build(SpriteRow* body) = 0;
  void redraw();

  // Each of these adds something at a height, and tells where that ends.
  static double addHeader(SpriteRow* body, const std::string& txnameIcon, const FString& st, double y = 0);
  static double addNote(SpriteRow* body, const FString& st, double y);
  static double addFailure(SpriteRow* body, const Callback<void()>& functionRetry, double y);
  // At the right edge, with its middle at that height.
  static Ref<Button> addButton(SpriteRow* body, const FString& st, double yCenter, const Clicked& functionClick);

 private:
  const Callback<void()> m_functionNotifyHeightChanged;
  Ref<SpriteRow> m_body;
  double m_height = 0;
};

// A bin that asks before it calls the function.
Ref<Button> mkBin(SpriteXAbstract* sprite, Autocleaner* owner, const FString& stTitle, const FString& stQuestion,
                  const Messagebox::Told& functionYes);

}  // namespace profile
