#pragma once

#include <vector>

#include "core/object_cleanup/Autoclean.h"
#include "display/lazy_list/LazyimgDob.h"

namespace display {

class LazyconSprite;
class Scroller;

// How the entries of a list lie: in rows of `crocoGrid`, one row after the other along the list's axis.
struct LazyscrollGrid {
  int32_t crocoGrid = 1;
  int32_t duGridSpacing = 0;  // from one entry of a row to the next
  double duLeadingEdge = 0;   // before the first row
  double duMainSpacing = 0;   // after each entry
};

// The engine of long lists: places the entries, has those made that are in view and a little further, and gives up what
// is out of view once there is more than `cimageToStore` of it. It owns the entries.
//
// Everything is laid out anew whenever the scroller moves, the area is resized, or an entry comes, goes or changes;
// what changes during that is laid out once more, at the end. Places are whole units.
class Lazyscroll : public virtual Object {
 public:
  // A negative `cimageToStore`: nothing is given up.
  Lazyscroll(Autocleaner* autocleaner, LazyconSprite* container, Scroller* scroller, int32_t cimageToStore,
             const LazyscrollGrid& grid);

  MvectorLazyimg& rglazyimg() { return *m_rglazyimg; }
  // What is made and not given up.
  int32_t cimageInMemory() const { return m_cimageInMemory; }
  int32_t duVisible() const;
  // How far beyond the view entries are made ahead.
  int32_t duExtraContentFetch() const { return m_duExtraContentFetch; }
  void duExtraContentFetch(int32_t du);
  // Entries take the size of what they show.
  bool fAutosizeLazyimg = false;
  // Between the two nothing is laid out.
  void fSupressContentUpdate(bool fSupress);

  // None while nothing is in view.
  LazyimgDob* lazyimgFirstVisible() const { return at(m_ifirstVisible); }
  LazyimgDob* lazyimgLastVisible() const { return at(m_ilastVisible); }
  std::vector<Ref<LazyimgDob>> computeRgLazyimgVisible() const;
  // Where to scroll so that the entry's row begins so far from the view's beginning.
  int32_t computeUScrollForVisible(const LazyimgDob* lazyimg, int32_t duFromEdge, bool fConstrain = true) const;
  // Scrolls as little as needed, or in page mode as far as possible; so many units a second, 0 at once. True when the
  // entry was in view.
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
  bool m_fEntriesChanged = false;  // since the layout began
};

}  // namespace display
