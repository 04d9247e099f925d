#pragma once

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"
#include "platform/glaze/Container.h"

namespace display {

class Scrollbar;
class ScrollerDob;
class StyleScrollbar;
class Txman;

// A scrolled view of a content that is built all at once, moved by dragging, with the wheel or with the bar. For long
// lists, take `ListboxLazy`.
//
//   auto scrollable = make<SpriteScrollable>(this, true, 1000, 800, KstyleGame::Scrollbar);
//   scrollable->spriteContent()->addChild(label = mkLabel(st, style, scrollable->widthVisible()));
//   scrollable->setDuContent(label->height());
class SpriteScrollable : public glaze::Container {
 public:
  SpriteScrollable(Autocleaner* autocleaner, bool fVert, double width, double height,
                   const Ref<StyleScrollbar>& styleScrollbar = nullptr, double duContent = 0,
                   glaze::Container* spriteContent = nullptr);

  glaze::Container* spriteContent() const { return m_spriteContent; }
  ScrollerDob& scroller() const { return *m_scroller; }
  double duContent() const;
  void setDuContent(double duContent);
  double uScroll() const;
  // The room for the content: the whole width less the bar's.
  double widthVisible() const { return m_background->width(); }
  double heightVisible() const { return m_background->height(); }
  double duScrollbar() const;

  void listenToScroll(const Callback<void()>& functionListener, bool fFireListener = false);
  // Lets the player scroll by an object that lies over the content, too.
  void addTouchArea(glaze::DisplayObject* dob);

 protected:
  void onDispose() override;

 private:
  void updateClip();

  OwnedBy m_owner;
  const double m_width, m_height;
  const Ref<glaze::Container> m_spriteContent;
  const Ref<ScrollerDob> m_scroller;
  Ref<Txman> m_txmanScrollbar;
  Ref<Scrollbar> m_scrollbar;
  Ref<glaze::DisplayObject> m_background;  // takes the touches between the content's objects
};

}  // namespace display
