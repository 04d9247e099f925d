/*
 * Shows a scroll position as the size and place of a thumb, and turns drags of the thumb back into
 * positions. Changes of length or position end in `sizeAndPositionThumb`, which works everything
 * out anew from the stored numbers. A drag goes the other way, through `setUScroll`, which limits
 * the position, tells the listeners and then moves the thumb. On mobile platforms a small state
 * machine of fades also decides when the thumb can be seen.
 */
#include "display/scrollbars/Scrollbar.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "platform/glaze/Touch.h"
#include "services/game_context/Plat.h"
#include "services/tweening/Tweener.h"

namespace display {

using glaze::Touch;
using glaze::TouchPhase;

Scrollbar::Scrollbar(Autocleaner* autocleaner, Txman* txman, const Ref<StyleScrollbar>& style, bool fVert,
                     double duWidthHeight)
    : SpriteX(autocleaner, txman), m_style(style), m_fVert(fVert), m_duVisible(duWidthHeight) {
  const Ref<StyleButton>&styleGutter = style->styleGutter(fVert), &styleThumb = style->styleThumb(fVert);
  if (!styleGutter || !styleThumb) throw Error("A scroll bar needs a gutter and a thumb for its direction");
  double across = fVert ? styleGutter->widthDefault() : styleGutter->heightDefault();
  double acrossThumb = fVert ? styleThumb->widthDefault() : styleThumb->heightDefault();
  const char* stAcross = fVert ? "width" : "height";
  Assert::check(across > 0, stAcross, "Default must be > 0 for the gutter");
  Assert::check(acrossThumb > 0, stAcross, "Default must be > 0 for the thumb");
  // The minimum keeps the thumb from shrinking to nothing beside a very long content.
  Assert::check((fVert ? styleThumb->heightMin() : styleThumb->widthMin()) > 0, fVert ? "height" : "width",
                "Min must be > 0 for the thumb");

  m_gutter = mkButton(styleGutter, nullptr, fVert ? across : duWidthHeight, fVert ? duWidthHeight : across);
  m_gutter->setTouchable(false);
  addChild(m_gutter);
  // `duThumb` measures the gutter, so the gutter has to exist by now.
  m_thumb = mkButton(styleThumb, nullptr, fVert ? acrossThumb : duThumb(), fVert ? duThumb() : acrossThumb);
  if (fVert) {
    Layr::centerX(m_gutter, m_thumb, this);
  } else {
    Layr::centerY(m_gutter, m_thumb, this);
  }
  m_thumb->onTouch({this, &Scrollbar::onThumbTouched});
  sizeAndPositionThumb();
}

void Scrollbar::onDispose() {
  SpriteX::onDispose();
  m_listeners.dispose();
  m_gutter->dispose();
  m_thumb->dispose();
  // The hold on touches is static and would outlast a bar that is disposed in the middle of a
  // drag.
  endDrag();
  if (m_tweenerFade) m_tweenerFade->dispose();
}

void Scrollbar::setDuVisible(double duVisible) {
  m_duVisible = duVisible;
  sizeAndPositionThumb();
}

void Scrollbar::setDuContent(double duContent) {
  m_duContent = duContent;
  sizeAndPositionThumb();
}

void Scrollbar::setUScroll(double uScroll, bool fFromUserScrolling) {
  // With a content of 400 and 100 in view, positions run from 0 to 300. A content that fits allows
  // only 0.
  uScroll = HelperNumber::minmax(uScroll, 0, std::max(0., m_duContent - m_duVisible));
  double uOld = std::exchange(m_uScroll, uScroll);
  if (uOld == uScroll) return;
  // A listener may dispose this bar or drop the last reference to it. The reference keeps the
  // object alive for the lines below, which check for disposal themselves.
  Ref<Scrollbar> alive = this;
  m_listeners.fireChange(prop_uScroll, uOld, uScroll);
  sizeAndPositionThumb();
  if (fFromUserScrolling && m_duVisible < m_duContent) fade(Fade::In);
}

double Scrollbar::pctScroll() const {
  double du = m_duContent - m_duVisible;
  // The setters of the lengths leave the position alone, so it can lie beyond a content that
  // shrank; the clamp keeps the thumb on its track.
  return du == 0 ? 0 : std::clamp(m_uScroll / du, 0., 1.);
}

double Scrollbar::duTrack() const {
  return m_fVert ? m_gutter->heightContent() : m_gutter->widthContent();
}

double Scrollbar::duThumb() const {
  const StyleButton& style = *m_style->styleThumb(m_fVert);
  double duMin = m_fVert ? style.heightMin() : style.widthMin(), duMax = m_fVert ? style.heightMax() : style.widthMax();
  duMax = duMax > 0 ? std::min(duMax, duTrack()) : duTrack();
  // The share in view is taken of the greatest allowed length: 100 of 400 on a track of 200 gives
  // 50. With a content of 4000 it would be 5, and the minimum takes over. An empty content avoids
  // the division and gets the full length.
  return m_duContent == 0 ? duMax : std::max(duMin, std::min(m_duVisible / m_duContent * duMax, duMax));
}

void Scrollbar::sizeAndPositionThumb() {
  if (fDisposed()) return;
  // The thumb travels the track less its own length: with 200 and 50, half way is 75.
  double du = duThumb(), u = (duTrack() - du) * pctScroll();
  if (m_fVert) {
    m_thumb->setHeight(du);
    m_thumb->setY(m_gutter->marginTop() + u);
  } else {
    m_thumb->setWidth(du);
    m_thumb->setX(m_gutter->marginLeft() + u);
  }
  // On mobile without auto-hide, the thumb's visibility is left to `fade`.
  if (!fOnlyVisibleDuringScroll() || m_style->fAutoHide()) m_thumb->setVisible(m_duContent > m_duVisible);
  if (m_style->fAutoHide()) m_gutter->setVisible(m_thumb->fVisible());
}

void Scrollbar::onThumbTouched(glaze::TouchEvent& event) {
  const Touch* touch = event.getTouch(m_thumb);
  if (!touch) return;
  // The pointer's place is measured in the bar's own units, so that the thumb stays under it in a bar of any scale.
  Point at = touch->location(this);
  double u = m_fVert ? at.y : at.x;
  if (touch->phase == TouchPhase::Began) {
    m_fDragging = true;
    m_uAnchor = u;
    m_uThumbInitial =
        std::trunc(m_fVert ? m_thumb->y() - m_gutter->marginTop() : m_thumb->x() - m_gutter->marginLeft());
    SpriteGlazeRoot::holdTouches(true);
  } else if (touch->phase == TouchPhase::Moved && m_fDragging) {
    // Moves by the pointer's distance from where it went down, so the thumb doesn't jump to it:
    // pressed at 30 with the thumb at 20, a pointer at 45 puts it at 35.
    dragThumbTo(m_uThumbInitial + u - m_uAnchor);
  } else if (touch->phase == TouchPhase::Ended) {
    endDrag();
  }
}

// Reverses `sizeAndPositionThumb`: 75 of a travel of 150 is half, which scrolls to 150 of 300. A
// thumb that fills the track has no travel and gives 0.
void Scrollbar::dragThumbTo(double uThumb) {
  double duTravel = duTrack() - duThumb();
  double pct = duTravel > 0 ? std::clamp(uThumb, 0., duTravel) / duTravel : 0;
  setUScroll((m_duContent - m_duVisible) * pct, true);
}

void Scrollbar::endDrag() {
  // The exchange releases the hold once per drag, however often this is called.
  if (std::exchange(m_fDragging, false)) SpriteGlazeRoot::holdTouches(false);
}

bool Scrollbar::fOnlyVisibleDuringScroll() const {
  return Plat::fMobile();
}

void Scrollbar::setFUserCurrentlyTouchScrolling(bool fScrolling) {
  if (fScrolling == m_fUserCurrentlyTouchScrolling) return;
  m_fUserCurrentlyTouchScrolling = fScrolling;
  if (!fScrolling) fade(Fade::Out);
}

// A new fade replaces the running one, and goes on from the thumb's present opacity.
void Scrollbar::fade(Fade fade) {
  // A fade in the same direction goes on undisturbed, so steady scrolling doesn't restart it at
  // every step.
  if (!fOnlyVisibleDuringScroll() || fade == m_fade || fDisposed()) return;
  if (m_tweenerFade) m_tweenerFade->dispose();
  m_fade = fade;
  // A finished fade-out left the thumb invisible, and its opacity alone wouldn't bring it back.
  if (fade == Fade::In) m_thumb->setVisible(true);
  m_tweenerFade = mkTweener(m_thumb, 200, &services::EasingSine::easeIn);
  m_tweenerFade->tweenTo("alpha", fade == Fade::In ? 1 : 0)
      ->setDelay(fade == Fade::In ? 0 : m_style->dtickTouchFadeDelay())
      ->setComplete({this, &Scrollbar::onFaded})
      ->start();
}

void Scrollbar::onFaded() {
  m_tweenerFade = nullptr;
  Fade fade = std::exchange(m_fade, Fade::None);
  if (fade == Fade::Out) {
    m_thumb->setVisible(false);
  } else if (!m_fUserCurrentlyTouchScrolling) {
    // Nobody holds the content, as after a drag of the thumb, so the fade-out follows at once.
    // Otherwise it starts when the finger lets go.
    this->fade(Fade::Out);
  }
}

}  // namespace display
