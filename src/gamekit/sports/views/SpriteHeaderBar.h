#pragma once

#include <vector>

#include "app/model_view/SpriteView.h"
#include "gamekit/sports/model/HeaderBarDataInterface.h"

namespace display {
class LazyimgDob;
class ListboxLazy;
}  // namespace display

namespace gamekit {

// Implemented by headers that sort a list. `SpriteTabWidget` passes them the list of their page.
class ListboxSorter {
 public:
  virtual void setListboxlazy(ListboxLazy* listboxlazy) = 0;

 protected:
  ~ListboxSorter() = default;
};

// Column titles above a list, whose rows align their cells with them. If the bar is sortable, a click on a title sorts
// the list by the keys of its entries (`HeaderBarDataInterface`), at first descending, and then in alternating order.
// After a sort the rows are striped again.
class SpriteHeaderBar : public SpriteView, public ListboxSorter {
 public:
  struct Column {
    FString st;
    double pctWidth;  // a share of the bar's width; together they may leave some of it free
  };
  struct Look {
    double width, height;
    Ref<StyleText> styletextHeader;
    std::string txnameArrow;                      // white, and pointing right
    std::string txnameDivider, txnameBackground;  // no divider is shown without a background
    Ref<StyleButton> styleButton;                 // the style of titles that are buttons, not plain text
    uint32_t colorArrow = 0;
  };
  SpriteHeaderBar(Autocleaner* autocleanerParent, const Look& look, const std::vector<Column>& rgcolumn,
                  bool fSortable = false);

  double height() const override { return m_heightBar; }
  int32_t cColumns() const { return int32_t(m_rgcolumn.size()); }
  // The x of a column's left edge, its width, and the x of its middle.
  double xColumn(int32_t iColumn) const { return m_rgcolumn.at(iColumn).x; }
  double widthColumn(int32_t iColumn) const { return m_rgcolumn.at(iColumn).width; }
  double xCenter(int32_t iColumn) const { return xColumn(iColumn) + widthColumn(iColumn) / 2; }
  // Null for an index outside the columns.
  ButtonText* getHeaderButtonAtIndex(int32_t index) const;

  void setListboxlazy(ListboxLazy* listboxlazy) override;
  // Only a bar that was made sortable can be switched to sortable.
  void setFSortable(bool fSortable);
  // The column by which the list is sorted, or -1 before the first sort.
  int32_t iSortColumn() const { return m_iSort; }
  bool fColumnSortDescending() const { return m_iSort >= 0 && m_rgcolumn[m_iSort].fDescending; }
  void sortByColumn(int32_t iColumn, bool fDescending);
  void resort() { sortByColumn(m_iSort, fColumnSortDescending()); }
  Callback<void(ListboxLazy*)> functionAfterSort;

 protected:
  // Compares two rows by the sort column, in its direction. A subclass may put some rows first or last, and leave the
  // rest to this.
  virtual int sortVector(LazyimgDob* a, LazyimgDob* b) const;

 private:
  struct Slot {
    Ref<ButtonText> button;
    double x, width;
    bool fDescending = false;
  };

  void onTitleClicked(int32_t iColumn);

  const double m_widthBar, m_heightBar;
  const bool m_fMadeSortable;
  bool m_fSortable;
  std::vector<Slot> m_rgcolumn;
  int32_t m_iSort = -1;
  Weak<ListboxLazy> m_listboxLazy;
  Ref<ImageX> m_imageArrow;
};

}  // namespace gamekit
