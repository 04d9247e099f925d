/*
 * Keeps a frame at the size of a box and places a content within its margins. The setters for
 * size, margins and alignment store their value and call `layoutContent`, which scales the content
 * if wanted and then aligns it. The box answers with its stored size, so a content that is too
 * large doesn't make it grow.
 */
#include "display/SpriteContentContainer.h"

#include "base/Error.h"
#include "display/layout/HelperDob.h"

namespace display {

SpriteContentContainer::SpriteContentContainer(DisplayObject* dobFrame, DisplayObject* dobContent, double width,
                                               double height, double marginLeft, double marginTop, double marginRight,
                                               double marginBottom, bool fScaleContentToFit, const Kalign* kalignX,
                                               const Kalign* kalignY)
    : m_dobFrame(dobFrame),
      m_marginLeft(marginLeft),
      m_marginTop(marginTop),
      m_marginRight(marginRight),
      m_marginBottom(marginBottom),
      m_kalignX(kalignX ? kalignX : Kalign::Left),
      m_kalignY(kalignY ? kalignY : Kalign::Top),
      m_fScaleContentToFit(fScaleContentToFit) {
  if (marginLeft < 0 || marginTop < 0 || marginRight < 0 || marginBottom < 0) throw Error("Margins must be >= 0");
  if (!dobFrame) {
    if (width < 0 || height < 0) throw Error("Width and height must be specified if the input frame is null");
    m_dobFrame = make<Container>();
  }
  // The stored size starts at -1, so a size of 0 or more passes the comparison in the setter and
  // reaches the frame. There is no content yet, and it is laid out once, when both sizes are
  // known.
  setWidth(width < 0 ? m_dobFrame->width() : width);
  setHeight(height < 0 ? m_dobFrame->height() : height);
  // The frame is added before the content, and so lies beneath it.
  addChild(m_dobFrame);
  setDobContent(dobContent);
}

void SpriteContentContainer::onDispose() {
  Container::onDispose();
  // The frame and the content belong to this container even if somebody has taken them off it.
  m_dobFrame->dispose();
  if (m_dobContent) m_dobContent->dispose();
}

void SpriteContentContainer::setWidth(double width) {
  if (width == m_width) return;
  m_width = width;
  m_dobFrame->setWidth(width);
  layoutContent();
}

void SpriteContentContainer::setHeight(double height) {
  if (height == m_height) return;
  m_height = height;
  m_dobFrame->setHeight(height);
  layoutContent();
}

void SpriteContentContainer::setMargins(double marginLeft, double marginTop, double marginRight, double marginBottom) {
  m_marginLeft = marginLeft;
  m_marginTop = marginTop;
  m_marginRight = marginRight;
  m_marginBottom = marginBottom;
  layoutContent();
}

void SpriteContentContainer::setKalignX(const Kalign* kalignX) {
  if (kalignX == m_kalignX) return;
  m_kalignX = kalignX;
  layoutContent();
}

void SpriteContentContainer::setKalignY(const Kalign* kalignY) {
  if (kalignY == m_kalignY) return;
  m_kalignY = kalignY;
  layoutContent();
}

void SpriteContentContainer::setDobFrame(DisplayObject* dobFrame) {
  if (dobFrame == m_dobFrame.get()) return;
  Ref<DisplayObject> frame = dobFrame;
  if (!frame) frame = make<Container>();
  // The new frame takes over the old one's measured size, which is read before the old one is
  // taken off.
  double width = m_dobFrame->width(), height = m_dobFrame->height();
  removeChild(m_dobFrame);
  m_dobFrame = frame;
  // If the old frame was empty, it had no size: the box's own is taken.
  frame->setWidth(width != 0 ? width : m_width);
  frame->setHeight(height != 0 ? height : m_height);
  // Position 0 keeps the frame beneath a content that is already there.
  addChildAt(frame, 0);
}

void SpriteContentContainer::setDobContent(DisplayObject* dobContent) {
  if (dobContent == m_dobContent.get()) return;
  removeChild(m_dobContent);
  // The content is stored before the layout, which works on `m_dobContent`. With null, the old
  // content is just taken off.
  m_dobContent = dobContent;
  if (!dobContent) return;
  layoutContent();
  addChild(dobContent);
}

void SpriteContentContainer::layoutContent() {
  if (!m_dobContent) return;
  // Scaling comes before alignment, since the place of a centered or right-aligned content depends
  // on its size.
  if (m_fScaleContentToFit) HelperDob::scaleToFit(m_dobContent, widthContent(), heightContent());
  // Gives the coordinate to align to. In a box 100 wide with margins of 10 on the left and 20 on
  // the right, the room is 70: left gives 10, center 10 + 35 = 45, and right 10 + 70 = 80.
  auto reference = [](const Kalign* kalign, double margin, double room) {
    Krefpt krefpt = kalign->krefpt;
    bool fEnd = krefpt == Krefpt::Right || krefpt == Krefpt::Bottom;
    return margin + (fEnd ? room : krefpt == Krefpt::Center ? room / 2 : 0);
  };
  Layr::alignX(m_kalignX->krefpt, reference(m_kalignX, m_marginLeft, widthContent()), m_dobContent);
  Layr::alignY(m_kalignY->krefpt, reference(m_kalignY, m_marginTop, heightContent()), m_dobContent);
}

}  // namespace display
