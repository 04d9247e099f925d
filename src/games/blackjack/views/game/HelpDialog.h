#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/model/Rules.h"

namespace display {
class BuilderStyleDialog;
}

namespace blackjack::classic {

// The frame that the classic table's help page and prompts have.
BuilderStyleDialog buildStyleFrame();

// How to play, on one page. It begins hidden, and a touch anywhere on it hides it again.
class HelpDialog : public SpriteView {
 public:
  explicit HelpDialog(Autocleaner* owner);

  void toggle() { setVisible(!fVisible()); }

 private:
  // Adds a button of the table, to explain it. Returns the button's box.
  Rect addButton(std::string_view stAction, const DisplayLayout& layout);
  void addHand(std::initializer_list<std::string_view> cards, const DisplayLayout& layout, double dx);
  void addText(std::string_view stkey, Point at, double width, double size = 42);
  void onTouched(glaze::TouchEvent& event);

  const Ref<Container> m_page = make<Container>();
};

}  // namespace blackjack::classic
