#pragma once

#include "app/model_view/SpriteView.h"

namespace gamekit {

// A speech bubble whose tail points at a control. Its owner adds it to the room's view and then places it. When
// `functionClose` is called, the owner removes it.
class SpriteTooltip : public SpriteView {
 public:
  static constexpr double widthMax = 1300;
  enum class Align { Default, Above, Below };  // `Default` points toward the middle of the room
  struct Look {
    std::string txnameBody, txnameTail;  // both pale; the tail must point down
    Ref<StyleText> styletextBase;
    double widthGame, heightGame;
  };

  // With `fPreventAccidentalClick` a touch anywhere closes the bubble, and nothing else reacts to it.
  SpriteTooltip(Autocleaner* autocleanerParent, const FString& stContents, const Callback<void()>& functionClose,
                bool fPreventAccidentalClick, const Look& look, Align align = Align::Default);

  void positionAt(const DisplayObject* dobTarget);

 private:
  void onTouched(glaze::TouchEvent& event);

  const Callback<void()> m_functionClose;
  const double m_widthGame, m_heightGame;
  const Align m_align;
  Ref<DisplayObject> m_body, m_label, m_tail;
};

}  // namespace gamekit
