#pragma once

#include "games/live_betting/views/Styles.h"

namespace live_betting {

// The room's dialog: a header, a content, and a row of buttons on a strip. It never removes itself.
class ViewDialog : public SpriteView {
 public:
  static constexpr Point kSizeOrdinary{1400, 1000}, kSizeQuestion{2500, 800};

  struct Choice {
    Ref<StyleButton> style;
    FString st;
    Callback<void()> function;
    FString stFooter;
  };

  ViewDialog(Autocleaner* owner, const FString& stHeader, const std::vector<Choice>& choices,
             Point size = kSizeOrdinary, double heightStrip = 270);

  double width() const override { return m_size.x; }

  // These functions set the content, which is centred in the space above the buttons.
  void setContent(const Ref<DisplayObject>& dob);
  void setMessage(const FString& st, const std::string& txnamePicture = {},
                  const Ref<StyleText>& style = KText::Label60);
  // Shows a text that ends in a growing row of dots.
  void setWaitingMessage(const FString& st);

  void addCloseButton(const Callback<void()>& function);
  Button* button(int32_t index) const { return m_rgbutton.at(index); }
  Button* buttonClose() const { return m_buttonClose; }

  // Escape presses the close button, or else the last one; Enter presses the first. Digits choose answers.
  void onKey(int code);

 private:
  void showDots(const FString& st, Label* label, int32_t cdot);

  const Point m_size;
  const double m_heightStrip;  // of the strip behind the buttons
  const std::vector<Choice> m_choices;
  std::vector<Ref<Button>> m_rgbutton;
  Ref<Button> m_buttonClose;
  Callback<void()> m_functionClose;
};

}  // namespace live_betting
