#pragma once

#include "display/layout/Layr.h"

namespace display {

// A box of a given size: a frame stretched to it, and a content inside four margins, aligned and, if wanted, scaled to
// fit. Its size is the box's, whatever the children measure.
class ContentContainer {
 public:
  virtual double marginLeft() const = 0;
  virtual double marginTop() const = 0;
  virtual double marginRight() const = 0;
  virtual double marginBottom() const = 0;
  virtual void setMargins(double marginLeft, double marginTop, double marginRight, double marginBottom) = 0;
  // The room inside the margins; negative when they leave none.
  virtual double widthContent() const = 0;
  virtual double heightContent() const = 0;

 protected:
  ~ContentContainer() = default;
};

class SpriteContentContainer : public Container, public ContentContainer {
 public:
  // Without a frame, the size must be given. A negative width or height is the frame's own.
  explicit SpriteContentContainer(DisplayObject* dobFrame, DisplayObject* dobContent = nullptr, double width = -1,
                                  double height = -1, double marginLeft = 0, double marginTop = 0,
                                  double marginRight = 0, double marginBottom = 0, bool fScaleContentToFit = false,
                                  const Kalign* kalignX = nullptr, const Kalign* kalignY = nullptr);

  double width() const override { return m_width; }
  void setWidth(double width) override;
  double height() const override { return m_height; }
  void setHeight(double height) override;

  double marginLeft() const override { return m_marginLeft; }
  double marginTop() const override { return m_marginTop; }
  double marginRight() const override { return m_marginRight; }
  double marginBottom() const override { return m_marginBottom; }
  void setMargins(double marginLeft, double marginTop, double marginRight, double marginBottom) override;
  double widthContent() const override { return m_width - m_marginLeft - m_marginRight; }
  double heightContent() const override { return m_height - m_marginTop - m_marginBottom; }

  const Kalign* kalignX() const { return m_kalignX; }
  void setKalignX(const Kalign* kalignX);
  const Kalign* kalignY() const { return m_kalignY; }
  void setKalignY(const Kalign* kalignY);

  // A setter takes the previous frame or content off without disposing it: it belongs to the caller. Those that are set
  // when the container ends are disposed with it.
  DisplayObject* dobFrame() const { return m_dobFrame; }
  virtual void setDobFrame(DisplayObject* dobFrame);
  DisplayObject* dobContent() const { return m_dobContent; }
  virtual void setDobContent(DisplayObject* dobContent);

 protected:
  void onDispose() override;
  // Puts the content into its place.
  virtual void layoutContent();

 private:
  Ref<DisplayObject> m_dobFrame, m_dobContent;
  double m_width = -1, m_height = -1;
  double m_marginLeft, m_marginTop, m_marginRight, m_marginBottom;
  const Kalign *m_kalignX, *m_kalignY;
  const bool m_fScaleContentToFit;
};

}  // namespace display
