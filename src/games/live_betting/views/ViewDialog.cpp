/*
 * Lays out a framed dialog and turns presses and keys into calls of its choices. The constructor
 * makes the frame, the strip and the buttons once, keeping m_rgbutton parallel to m_choices. A
 * message or waiting text is built first and then handed to setContent, which finds its place
 * above the strip. A click and a key end in the same stored functions, so what a choice does is
 * defined in one place.
 */
#include "games/live_betting/views/ViewDialog.h"

#include <algorithm>

#include "platform/window/Input.h"

namespace live_betting {

namespace viewDialog_cpp {

constexpr double dyFooter = 30, kHeightButton = 180;

}  // namespace viewDialog_cpp

ViewDialog::ViewDialog(Autocleaner* owner, const FString& stHeader, const std::vector<Choice>& choices, Point size,
                       double heightStrip)
    : SpriteView(owner), m_size(size), m_heightStrip(heightStrip), m_choices(choices) {
  using namespace viewDialog_cpp;
  addFrame(*this, {0, 0, size.x, size.y}, stHeader, KText::Label90Bold);
  if (choices.empty()) return;
  const Rect strip{dxMargin, size.y - dyFooter - heightStrip, size.x - 2 * dxMargin, heightStrip};
  Put::at(this, mkImage(tx("frames/list_lose"), strip.width, strip.height), {strip.x, strip.y});

  // Spare room is shared out as count + 1 gaps, and 50 is taken off the gap between buttons. With
  // a strip 1300 wide and two choices in a 1400 wide dialog, the width is 400, the gap 500 / 3 -
  // 50 = 117, the step 517, and the first centre lies near x = 442. If the buttons fill the strip,
  // the step equals their width and they touch.
  double count = double(choices.size());
  double width = std::min(size.x > kSizeOrdinary.x ? 550. : 400., strip.width / count);
  double step = width + std::max(0.0, (strip.width - count * width) / (count + 1) - 50);
  for (double x = size.x / 2 - step * (count - 1) / 2; const Choice& choice : choices) {
    // The size before push_back is the index of this choice, so buttons must be added in the order
    // of the choices. The handler reads the member copy, since the constructor's argument may be
    // gone by then.
    Clicked clicked{this, [](ViewDialog* self, std::size_t index) { self->m_choices[index].function(); },
                    m_rgbutton.size()};
    Ref<Button> button =
        choice.stFooter
            ? mkButtonOfTwoLines(*this, choice.style, choice.st, choice.stFooter, {width, kHeightButton}, clicked)
            : Ref<Button>(mkButtonText(choice.style, choice.st, width, kHeightButton, clicked));
    m_rgbutton.push_back(Put::center(this, button, {x, strip.center().y}));
    x += step;
  }
}

void ViewDialog::setContent(const Ref<DisplayObject>& dob) {
  using namespace viewDialog_cpp;
  // Without choices there is no strip, so the content gets its height too. A dialog 1000 high with
  // a strip of 270 has its bottom at 700, or at 970 without choices.
  double bottom = m_size.y - dyFooter - (m_choices.empty() ? 0 : m_heightStrip);
  Put::at(this, dob, {(m_size.x - dob->width()) / 2, (dyHeader + bottom - dob->height()) / 2});
}

void ViewDialog::setMessage(const FString& st, const std::string& txnamePicture, const Ref<StyleText>& style) {
  Ref<Label> label = mkLabelEven(*this, st, wrapping(style), m_size.x - 4 * dxMargin);
  Ref<ImageX> picture = txnamePicture.empty() ? nullptr : mkImage(txnamePicture);
  double width = std::max(label->width(), picture ? picture->width() : 0);
  auto content = make<Container>();
  if (picture) Put::at(content, picture, {(width - picture->width()) / 2, 0});
  Put::at(content, label, {(width - label->width()) / 2, picture ? picture->height() + 50 : 0});
  setContent(content);
}

void ViewDialog::setWaitingMessage(const FString& st) {
  auto label = mkLabel(st, KText::Label60);
  setContent(label);
  showDots(st, label, 3);
}

// Draws one step and schedules the next. Starting from 3, the number of dots runs 3, 0, 1, 2 and
// then 3 again.
void ViewDialog::showDots(const FString& st, Label* label, int32_t cdot) {
  label->setSt(FS(st.toString() + std::string(cdot, '.')));
  after(this, 1000, {this, &ViewDialog::showDots, st, label, (cdot + 1) % 4});
}

void ViewDialog::addCloseButton(const Callback<void()>& function) {
  // Kept in a field because Escape calls it as well as the button.
  m_functionClose = function;
  m_buttonClose = live_betting::addCloseButton(*this, {0, 0, m_size.x, m_size.y},
                                               {this, [](ViewDialog* self) { self->m_functionClose(); }});
}

void ViewDialog::onKey(int code) {
  // A choice may drop the last outside reference to this dialog while its function is still
  // running, so one is held here until the key is handled.
  Ref<ViewDialog> alive = this;
  if (m_choices.empty()) return;
  if (code == platform::key::Escape) return m_functionClose ? m_functionClose() : m_choices.back().function();
  // A footer on the first choice switches the dialog to digits: '1' gives index 0 and '3' gives 2.
  // Otherwise Enter gives 0 and other keys give -1. The range check below discards whatever
  // matches no choice, and a disabled button ignores its key.
  int32_t index = m_choices[0].stFooter ? code - '1' : code == platform::key::Enter ? 0 : -1;
  if (index >= 0 && index < std::ssize(m_choices) && button(index)->fEnabled()) m_choices[index].function();
}

}  // namespace live_betting
