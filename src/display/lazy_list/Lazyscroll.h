#pragma once

#include <vector>

#include "core/object_cleanup/Autoclean.h"
#include "display/lazy_list/LazyimgDob.h"

namespace display {

class LazyconSprite;
class Scroller;

// The layout of a list's entries: rows of `crocoGrid` entries, one after the other along the list's axis.
struct LazyscrollGrid {
  int32_t crocoGrid = 1;
  int32_t duGridSpacing = 0;  // from one entry of a row to the next
  double duLeadingEdge = 0;   // before the first row
  double duMainSpacing = 0;   // after each entry
};

// The layout engine of long lists. It owns the entries, and builds only those that are in view or a little beyond.
// Those out of view are released once more than `cimageToStore` are built.
//
// Everything is laid out anew whenever the scroller moves, the area is resized, or an entry comes, goes or changes.
// Changes during a layout cause one more at its end. Places are whole units.
class Lazyscroll : public virtual Object {
 public:
  // With a negative `cimageToStore`, entries are never released.
  Lazyscroll(Autocleaner* autocleaner, LazyconSprite* container, Scroller* scroller, int32_t cimageToStore,
             const LazyscrollGrid& grid);

  MvectorLazyimg& rglazyimg() { return *m_rglazyimg; }
  // How many entries are built at the moment.
  int32_t cimageInMemory() const { return m_cimageInMemory; }
  int32_t duVisible() const;
  // How far beyond the view entries are built ahead.
  int32_t duExtraContentFetch() const { return m_duExtraContentFetch; }
  void duExtraContentFetch(int32_t du);
  // When on, entries take the size of what they show.
  bool fAutosizeLazyimg = false;
  // Suspends the layout, until it is called with false.
  void fSupressContentUpdate(bool fSupress);

  // The first and the last entry in view, or null.
  LazyimgDob* lazyimgFirstVisible() const { return at(m_ifirstVisible); }
  LazyimgDob* lazyimgLastVisible() const { return at(m_ilastVisible); }
  std::vector<Ref<LazyimgDob>> computeRgLazyimgVisible() const;
  // The scroll position at which the entry's row begins `duFromEdge` after the view's beginning.
  int32_t computeUScrollForVisible(const LazyimgDob* lazyimg, int32_t duFromEdge, bool fConstrain = true) const;
  // Scrolls until the entry is in view: as little as needed, or in page mode as far as possible. `velocityTween` is in
  // units per second; 0 jumps. Returns true when the entry was in view already.
  bool ensureVisible(const LazyimgDob* lazyimg, bool fPageMode = false, double velocityTween = 0,
                     double duExtraAboveOrBelow = 0);
  void refresh(LazyimgDob* lazyimg);

  void layout();

 protected:
  void onDispose() override;

 private:
  struct Range {
    int32_t first = -1, last = -1, ahead = -1;
  };

  LazyimgDob* at(int32_t index) const;
  int32_t uScroll() const;
  void layoutOnce();
  Range place(int32_t ilast);
  void release(int32_t first, int32_t last);
  void releaseImage(LazyimgDob* lazyimg);
  void takeOff(LazyimgDob* lazyimg);
  int32_t computeUScrollForEnsureVisible(const LazyimgDob* lazyimg, bool fPageMode, double duExtraAboveOrBelow) const;
  void onEntries(MvectorOf_RO<LazyimgDob>* mvector, const MvectorList<LazyimgDob>& added,
                 const MvectorList<LazyimgDob>& removed, Kvecchange kvecchange);
  void onRefresh(Triggering* triggering) { refresh(static_cast<LazyimgDob*>(triggering)); }

  OwnedBy m_owner;
  const Ref<MvectorLazyimg> m_rglazyimg;
  const Ref<LazyconSprite> m_container;
  const Ref<Scroller> m_scroller;
  const int32_t m_cimageToStore;
  const LazyscrollGrid m_grid;
  int32_t m_cimageInMemory = 0, m_duExtraContentFetch = 0;
  int32_t m_ifirstVisible = -1, m_ilastVisible = -1;
  bool m_fSupress = false, m_fRunning = false, m_fWanted = false;
  bool m_fEntriesChanged = false;  // since the current layout began
};

}  // namespace display
