/*
 * Keeps a long list's area filled with the entries in view. Scrolling, resizing and changes of
 * entries all lead to layout(), which repeats layoutOnce() until no request is left. In each pass
 * place() walks the entries to give them coordinates and find the range in view; then entries
 * outside it are taken off, those inside are built and added, and release() drops surplus
 * pictures. m_fRunning and m_fWanted turn calls made during a pass into a further pass, and
 * m_fEntriesChanged ends a pass whose indices no longer hold.
 */
#include "display/lazy_list/Lazyscroll.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/lazy_list/LazyconSprite.h"
#include "display/scrolling/Scroller.h"

namespace display {

void LazyconSprite::resize(double width, double height) {
  if (width == m_width && height == m_height) return;
  m_width = width;
  m_height = height;
  clip();
  // The size must be stored by now, since duVisible() reads it from this object.
  if (m_lazyscroll) m_lazyscroll->layout();
}

void LazyconSprite::setRcClipOverride(const std::optional<Rect>& rcClip) {
  m_rcClipOverride = rcClip;
  clip();
}

void LazyconSprite::clip() {
  setClipRect(m_rcClipOverride ? *m_rcClipOverride : Rect{0, 0, m_width, m_height});
}

Lazyscroll::Lazyscroll(Autocleaner* autocleaner, LazyconSprite* container, Scroller* scroller, int32_t cimageToStore,
                       const LazyscrollGrid& grid)
    : m_owner(autocleaner, this),
      m_rglazyimg(make<MvectorLazyimg>(true)),
      m_container(container),
      m_scroller(scroller),
      m_cimageToStore(cimageToStore),
      m_grid(grid) {
  container->m_lazyscroll = this;
  m_rglazyimg->subscribeDetailed(this, {this, &Lazyscroll::onEntries});
  scroller->listeners().add(scroller->prop_uScroll, this, {this, &Lazyscroll::layout});
  scroller->listeners().add(scroller->prop_duContent, this, {this, &Lazyscroll::layout});
}

void Lazyscroll::onDispose() {
  m_owner.leave();
  // Otherwise a later resize of the area would still call layout() on the disposed engine.
  m_container->m_lazyscroll = nullptr;
  m_rglazyimg->removeOwner(this);
  m_scroller->listeners().removeOwner(this);
  for (const Ref<LazyimgDob>& lazyimg : m_rglazyimg->vectorClone()) lazyimg->dispose();
  m_rglazyimg->dispose();
}

LazyimgDob* Lazyscroll::at(int32_t index) const {
  return index >= 0 && index < m_rglazyimg->length() ? m_rglazyimg->getAt(index) : nullptr;
}

int32_t Lazyscroll::uScroll() const {
  return int32_t(m_scroller->uScroll());
}

int32_t Lazyscroll::duVisible() const {
  return int32_t(m_scroller->fVert ? m_container->height() : m_container->width());
}

void Lazyscroll::duExtraContentFetch(int32_t du) {
  if (du < 0) throw Error("du must be >= 0");
  // This starts no layout; the new distance counts from the next one.
  m_duExtraContentFetch = du;
}

void Lazyscroll::fSupressContentUpdate(bool fSupress) {
  m_fSupress = fSupress;
  // Requests made while suspended only set m_fWanted, so a single call catches up with however
  // many there were.
  if (!fSupress && m_fWanted) layout();
}

void Lazyscroll::layout() {
  m_fWanted = true;
  if (m_fRunning) return;
  // Building an entry runs code that may dispose of the list or drop the last reference to it.
  // This reference keeps the members valid until the loop has seen fDisposed().
  Ref<Lazyscroll> alive = this;
  while (m_fWanted && !m_fSupress && !fDisposed()) {
    m_fWanted = m_fEntriesChanged = false;
    m_fRunning = true;
    Guard::run(this, "Exception laying out a list: ", [&] { layoutOnce(); });
    m_fRunning = false;
  }
}

// Gives every entry its place, and finds those in view.
Lazyscroll::Range Lazyscroll::place(int32_t ilast) {
  const bool fVert = m_scroller->fVert;
  const int32_t uView = uScroll(), uEnd = uView + duVisible();
  Range range;
  auto u = int32_t(m_grid.duLeadingEdge);
  int32_t croco = 0, duRow = 0, row = 0, rowLast = -1;
  for (int32_t i = 0; i <= ilast; ++i) {
    LazyimgDob& lazyimg = *m_rglazyimg->getAt(i);
    if (lazyimg.fHidden()) continue;
    int32_t du = lazyimg.du(fVert);
    lazyimg.m_uMain = u;
    lazyimg.m_uMinor = croco++ * m_grid.duGridSpacing;
    // With entries of 100, gaps of 10 and a view from 150 to 350, entries start at 0, 110, 220 and
    // 330. The second ends at 210, past 150, and becomes the first in view; the fourth ends at
    // 430, past 350, and becomes the last.
    if (range.first < 0 && u + du > uView) range.first = i;
    if (range.last < 0 && u + du >= uEnd) {
      range.last = i;
      rowLast = row;
    } else if (row == rowLast) {
      // The entries that follow in the row that reached the view's end belong to the view, too.
      range.last = i;
    }
    // The longest entry of the row, its gap included, decides where the next row starts.
    duRow =
        std::max(duRow, int32_t(du + (std::isnan(lazyimg.m_duSpacing) ? m_grid.duMainSpacing : lazyimg.m_duSpacing)));
    // A row is closed when it is full or at the last entry, so 5 entries in rows of 3 still get a
    // second row of 2.
    if (croco < m_grid.crocoGrid && i < ilast) continue;
    if (range.ahead < 0 && u + duRow >= uEnd + m_duExtraContentFetch) range.ahead = i;
    u += duRow;
    ++row;
    croco = duRow = 0;
  }
  // A change here comes back to layout() through the listener, which during a pass only notes that
  // another is wanted.
  m_scroller->duContent(u);
  return range;
}

// Building an entry, or telling it that it shows, may change the list. Then the next layout does the rest.
void Lazyscroll::layoutOnce() {
  // Hidden entries at the end are cut off, because place() skips them before it could close an
  // unfinished row at `ilast`.
  int32_t clazyimg = m_rglazyimg->length(), ilast = clazyimg - 1;
  while (ilast >= 0 && m_rglazyimg->getAt(ilast)->fHidden()) --ilast;
  Range range = place(ilast);
  if (range.ahead < 0) range.ahead = clazyimg - 1;
  // The view may end within a gap. With entries of 100, gaps of 10 and a view's end at 105, the
  // first row ends at 110 and sets `ahead` to 0, but entry 1 is the last in view.
  range.ahead = std::max(range.ahead, range.last);
  if (range.last < 0) range.last = ilast;
  m_ifirstVisible = range.first;
  m_ilastVisible = range.first < 0 ? -1 : range.last;
  for (int32_t i = 0; i < clazyimg && !m_fEntriesChanged; ++i) {
    Ref<LazyimgDob> lazyimg = m_rglazyimg->getAt(i);
    if (range.first >= 0 && i >= range.first && i <= range.last && !lazyimg->fHidden()) continue;
    takeOff(lazyimg);
    lazyimg->fVisible_(false);
  }
  if (range.first < 0) return;

  int32_t uView = uScroll();
  for (int32_t i = range.first; i <= range.ahead && !m_fEntriesChanged; ++i) {
    Ref<LazyimgDob> lazyimg = m_rglazyimg->getAt(i);
    if (lazyimg->fHidden()) continue;
    // Counted beforehand, as ensureDob() leaves a picture even when making one fails.
    if (!lazyimg->dob()) ++m_cimageInMemory;
    // With fAutosizeLazyimg this may change the entry's size, which asks for another pass to
    // correct the places.
    glaze::DisplayObject* dob = lazyimg->ensureDob(fAutosizeLazyimg);
    if (m_fEntriesChanged) {
      // If the entry was removed while it was being built, onEntries() found no picture to release
      // yet. It is released here, which also takes back the count.
      if (!m_rglazyimg->fContains(lazyimg)) releaseImage(lazyimg);
      return;
    }
    // Entries beyond the view are built ahead but not added to the container.
    if (i > range.last) continue;
    // Places count from the start of the content, while the container stands still: an entry at
    // 220 in a view from 150 goes to 70.
    int32_t uMain = lazyimg->m_uMain - uView, uMinor = lazyimg->m_uMinor;
    dob->setPosition(m_scroller->fVert ? uMinor : uMain, m_scroller->fVert ? uMain : uMinor);
    m_container->addChild(dob);
    lazyimg->fVisible_(true);
  }
  if (!m_fEntriesChanged) release(range.first, range.ahead);
}

// Releases the entries farthest from the view first, half of them on either side as far as there are any.
void Lazyscroll::release(int32_t first, int32_t last) {
  if (m_cimageToStore < 0 || m_cimageInMemory <= m_cimageToStore || last - first > m_cimageToStore) return;
  int32_t cexcess = m_cimageInMemory - m_cimageToStore, cbefore = 0;
  for (int32_t i = 0; i < first; ++i) cbefore += m_rglazyimg->getAt(i)->dob() != nullptr;
  int32_t cafter = m_cimageInMemory - cbefore - (last - first + 1);
  // With 16 built, 10 to store, 2 before the range and 8 after it, the excess is 6. Half would be
  // 3, but only 2 are there, so the other 4 come from behind.
  int32_t creleaseBefore = std::min(std::max(cexcess / 2, cexcess - cafter), cbefore);
  int32_t creleaseAfter = std::min(cexcess - creleaseBefore, cafter);
  auto releaseOne = [&](int32_t i, int32_t& crelease) {
    LazyimgDob* lazyimg = m_rglazyimg->getAt(i);
    if (!lazyimg->dob()) return;
    releaseImage(lazyimg);
    --crelease;
  };
  // Both loops start at the list's ends and move towards the view; entries without a picture don't
  // count.
  for (int32_t i = 0; i < first && creleaseBefore > 0; ++i) releaseOne(i, creleaseBefore);
  for (int32_t i = m_rglazyimg->length() - 1; i > last && creleaseAfter > 0; --i) releaseOne(i, creleaseAfter);
}

void Lazyscroll::takeOff(LazyimgDob* lazyimg) {
  // The picture itself stays built, so an entry that comes back into view needs no createDob().
  if (lazyimg->dob()) m_container->removeChild(lazyimg->dob());
}

void Lazyscroll::releaseImage(LazyimgDob* lazyimg) {
  if (!lazyimg->dob()) return;
  // This must come before clearImage(), after which the entry no longer knows the object to
  // remove.
  takeOff(lazyimg);
  lazyimg->clearImage();
  --m_cimageInMemory;
}

void Lazyscroll::refresh(LazyimgDob* lazyimg) {
  releaseImage(lazyimg);
  layout();
}

void Lazyscroll::onEntries(MvectorOf_RO<LazyimgDob>*, const MvectorList<LazyimgDob>& added,
                           const MvectorList<LazyimgDob>& removed, Kvecchange) {
  // Set first, so that a pass in progress stops using its indices as soon as control returns to
  // it.
  m_fEntriesChanged = true;
  for (LazyimgDob* lazyimg : added) {
    lazyimg->triggers().add(lazyimg->trig_refreshImage, this, {this, &Lazyscroll::onRefresh});
    for (Prop prop : {lazyimg->prop_width, lazyimg->prop_height, lazyimg->prop_fHidden})
      lazyimg->listeners().add(prop, this, {this, &Lazyscroll::layout});
  }
  for (LazyimgDob* lazyimg : removed) {
    lazyimg->triggers().removeOwner(this);
    lazyimg->listeners().removeOwner(this);
    releaseImage(lazyimg);
  }
  if (m_rglazyimg->length() == 0) m_scroller->uScroll(0);
  layout();
}

std::vector<Ref<LazyimgDob>> Lazyscroll::computeRgLazyimgVisible() const {
  std::vector<Ref<LazyimgDob>> rglazyimg;
  for (int32_t i = m_ifirstVisible; i >= 0 && i <= m_ilastVisible; ++i) rglazyimg.push_back(m_rglazyimg->getAt(i));
  return rglazyimg;
}

int32_t Lazyscroll::computeUScrollForVisible(const LazyimgDob* lazyimg, int32_t duFromEdge, bool fConstrain) const {
  int32_t u = lazyimg->m_uMain - duFromEdge;
  // With content of 1000 and a view of 300, 850 becomes 700. Content shorter than the view gives
  // 0.
  return fConstrain ? std::max(0, std::min(u, int32_t(m_scroller->duContent()) - duVisible())) : u;
}

int32_t Lazyscroll::computeUScrollForEnsureVisible(const LazyimgDob* lazyimg, bool fPageMode,
                                                   double duExtraAboveOrBelow) const {
  const bool fVert = m_scroller->fVert;
  int32_t uView = uScroll(), duView = duVisible(), u = lazyimg->m_uMain, du = lazyimg->du(fVert);
  int32_t index = m_rglazyimg->indexOf(const_cast<LazyimgDob*>(lazyimg));
  // In page mode a third of the neighbour stays in view, to show that there is more.
  auto third = [&](int32_t iNeighbour) { return at(iNeighbour) ? at(iNeighbour)->du(fVert) / 3. : 0; };
  double uDest;
  if (u < uView) {
    // In page mode the entry moves to the view's far end. At 200 with a length of 100, in a view
    // of 300 and with a next entry of 90, the result is 200 - 200 + 30 = 30.
    uDest = fPageMode ? std::trunc(u - (duView - du) + third(index + 1)) : u - duExtraAboveOrBelow;
  } else if (u + du > uView + duView && du < duView) {
    // Without page mode, an entry from 600 to 700 in a view of 300 with 10 extra gives 410, so the
    // view ends at 710.
    uDest = fPageMode ? std::trunc(u - third(index - 1)) : u + du - duView + duExtraAboveOrBelow;
  } else {
    return uView;
  }
  return int32_t(m_scroller->uScrollInBounds(uDest));
}

bool Lazyscroll::ensureVisible(const LazyimgDob* lazyimg, bool fPageMode, double velocityTween,
                               double duExtraAboveOrBelow) {
  int32_t uDest = computeUScrollForEnsureVisible(lazyimg, fPageMode, duExtraAboveOrBelow), uView = uScroll();
  if (uDest == uView) return true;
  if (velocityTween == 0) {
    m_scroller->uScroll(uDest);
  } else {
    // The factor turns seconds into milliseconds: 600 units at 1200 per second take 500.
    m_scroller->tweenScrollPositon(uDest, int32_t(std::abs(uDest - uView) * 1000. / velocityTween));
  }
  return false;
}

}  // namespace display
