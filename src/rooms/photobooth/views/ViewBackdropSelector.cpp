/*
 * Shows numbered backdrops in a horizontal list and reports the number of the one that is pressed
 * through a callback. The constructor fills the list with a light entry for each backdrop; an
 * entry builds its picture and button in `createDob`. The arrows scroll through `page`, and each
 * change of the scroll position leads to `updateArrows`, which fades out an arrow that has nothing
 * left to show.
 */
#include "rooms/photobooth/views/ViewBackdropSelector.h"

#include <algorithm>

#include "base/Text.h"
#include "display/buttons/Button.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace rooms {

namespace viewBackdropSelector_cpp {

constexpr double widthBackdropThumb = 260, heightBackdropThumb = 195, duBackdropCellMargin = 10;
// A cell is the picture with a margin on both sides: 260 + 2 * 10 = 280 wide and 195 + 2 * 10 =
// 215 high.
constexpr double kWidthCell = widthBackdropThumb + 2 * duBackdropCellMargin,
                 kHeightCell = heightBackdropThumb + 2 * duBackdropCellMargin;
constexpr int32_t kcellInView = 4;

// One entry of the list. It keeps what it needs to build its content later: the number, the
// callback and the owner for the row.
class LazyimgBackdrop : public LazyimgDob {
 public:
  LazyimgBackdrop(Autocleaner* ownerOfRows, int32_t nBackdrop, const ViewBackdropSelector::Selected& functionSelected)
      : LazyimgDob(nBackdrop, kWidthCell, heightBackdropThumb),
        m_ownerOfRows(ownerOfRows),
        m_nBackdrop(nBackdrop),
        m_functionSelected(functionSelected) {}

 private:
  Ref<DisplayObject> createDob() override {
    auto row = make<SpriteRow>(m_ownerOfRows);
    Ref<ImageX> thumb = row->mkImage(ViewBackdropSelector::txnameBackdrop(m_nBackdrop) + "_thumb", widthBackdropThumb,
                                     heightBackdropThumb);
    // The label has the picture's size and lies above it, so the text stands in the middle of the
    // cell until the picture has loaded.
    Ref<Label> label = row->mkLabel(LS("qy.login.loading"),
                                    StyleText::build().ktypeface(Ktypeface::AllerBold).size(34).centerXY().finish(),
                                    widthBackdropThumb, heightBackdropThumb);
    auto content = make<Container>();
    content->addChild(thumb);
    content->addChild(label);

    // The lambda captures nothing. Row and label reach it as arguments of the callback, because
    // `createDob` may have returned long before the picture is loaded. Once faded, the label is
    // also removed.
    auto fadeOut = [](SpriteRow* row, Label* label) {
      row->mkTweener(label, 300)->tweenTo("alpha", 0)->setComplete({label, &Label::removeFromParent, true})->start();
    };
    thumb->fadeInUponLoad(row.get(), 1000, {}, {row.get(), fadeOut, label});

    Ref<StyleButton> style =
        buildTextured("clubs/photo_booth/buttons/select_").slice(Slice9(10, 10, 10, 10)).centerXY().finish();
    row->addChild(row->mkButton(style, content, kWidthCell, kHeightCell, {this, &LazyimgBackdrop::select}));
    return row;
  }

  void select() { m_functionSelected(m_nBackdrop); }

  Autocleaner* const m_ownerOfRows;
  const int32_t m_nBackdrop;
  const ViewBackdropSelector::Selected m_functionSelected;
};

}  // namespace viewBackdropSelector_cpp

std::string ViewBackdropSelector::txnameBackdrop(int32_t nBackdrop) {
  // The two digits are written one by one to keep the leading zero: 7 gives `snaps_07` and 27
  // gives `snaps_27`. The small picture's name adds `_thumb` to this.
  return text("clubs/photo_booth/frames/snaps_", nBackdrop / 10, nBackdrop % 10);
}

ViewBackdropSelector::ViewBackdropSelector(Autocleaner* owner, const Selected& functionSelected) : SpriteView(owner) {
  using namespace viewBackdropSelector_cpp;
  Ref<StyleListbox> style =
      StyleListbox::build().fVert(false).alphaBackground(0).duGridSpacing(kHeightCell).duMainSpacing(10).finish();
  m_listbox = make<ListboxLazy>(this, style, kcellInView * kWidthCell, kHeightCell, cBackdrops);
  // Numbers begin at 1 but places in the list at 0, so backdrop 1 is found at index 0.
  for (int32_t nBackdrop = 1; nBackdrop <= cBackdrops; ++nBackdrop)
    m_listbox->rglazyimg().push(make<LazyimgBackdrop>(m_listbox.get(), nBackdrop, functionSelected));

  auto mkArrow = [this](bool fLeft, int32_t dindex) {
    return mkButton(buildTextured("shared/ui/buttons/arrow/").fFlipHorizontal(fLeft).alphaDisabled(1).finish(), nullptr,
                    -1, -1, {this, &ViewBackdropSelector::page, dindex});
  };
  // The steps differ because `page` counts from the left end of the view: one back from there, or
  // three on, which is the last of the four in view.
  m_buttonLeft = mkArrow(true, -1);
  m_buttonRight = mkArrow(false, kcellInView - 1);
  // The left arrow's width is subtracted so that its right edge lies at 140, whatever its texture
  // measures. With the gap of 20 the list begins at 160.
  Layr::listH(Krefpt::Left, 140 - m_buttonLeft->width(), {m_buttonLeft, 20, m_listbox, 20, m_buttonRight}, this);
  Layr::centerY(341, {m_buttonLeft, m_listbox, m_buttonRight});

  ScrollerDob& scroller = m_listbox->scroller();
  subscribe(&scroller, scroller.prop_uScroll, {this, &ViewBackdropSelector::updateArrows}, true);
}

void ViewBackdropSelector::updateArrows() {
  auto enable = [this](Button* button, bool fEnabled) {
    // Scrolling calls this again and again. Without the early return each call would start a new
    // fade although nothing has changed.
    if (button->fEnabled() == fEnabled) return;
    button->setEnabled(fEnabled);
    // The flag itself is the target: 1 for an enabled arrow, 0 for a disabled one, which thus
    // vanishes.
    mkTweener(button, 300)->tweenTo("alpha", fEnabled)->start();
  };
  enable(m_buttonLeft, m_listbox->scroller().pctScroll() > 0);
  enable(m_buttonRight, m_listbox->scroller().pctScroll() < 1);
}

// Scrolls by some backdrops, counted from the first that is wholly in view.
void ViewBackdropSelector::page(int32_t dindex) {
  // Of 27 backdrops four are in view, so 23 can be scrolled past. Halfway, 11.5 is rounded up to
  // 12, and the arrows ask for index 11 or 15. At the very start the left arrow would ask for -1,
  // which the clamp turns into 0.
  auto index =
      int32_t(std::ceil((cBackdrops - viewBackdropSelector_cpp::kcellInView) * m_listbox->scroller().pctScroll()));
  m_listbox->lazyscroll().ensureVisible(m_listbox->rglazyimg().getAt(std::clamp(index + dindex, 0, cBackdrops - 1)),
                                        true, 3000);
}

}  // namespace rooms
