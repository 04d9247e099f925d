/*
 * Lays out a row of column titles and sorts the list below by the one that is clicked. A click
 * reaches onTitleClicked, which flips the column's direction, makes it the sort column, sorts the
 * list's entries through sortVector, stripes the rows again and moves the arrow. sortByColumn and
 * resort take the same path from code. Nothing is sorted until setListboxlazy has been given a
 * list, and then only while the bar is sortable.
 */
#include "gamekit/sports/views/SpriteHeaderBar.h"

#include <numbers>

#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/views/SportsViews.h"
#include "gamekit/sports/views/StripedRows.h"
#include "services/game_context/Plat.h"

namespace gamekit {

SpriteHeaderBar::SpriteHeaderBar(Autocleaner* autocleanerParent, const Look& look, const std::vector<Column>& rgcolumn,
                                 bool fSortable)
    : SpriteView(autocleanerParent),
      m_widthBar(look.width),
      m_heightBar(look.height),
      m_fMadeSortable(fSortable),
      m_fSortable(fSortable) {
  if (!look.txnameBackground.empty()) {
    addChild(mkImageWithInsetTextureEdges(look.txnameBackground, 1, 1, 1, 1, m_widthBar, m_heightBar));
    Layr::alignY(Krefpt::Bottom, m_heightBar, Rglayp{getSpriteSlice3(txman(), look.txnameDivider, m_widthBar)}, this);
  }

  Ref<StyleButton> style = look.styleButton;
  if (!style) {
    // Without a button style the titles are buttons whose background is transparent in every
    // state, so only their text is seen.
    auto invisible = StyleButtonColors::build().alphaUp(0).alphaOver(0).alphaDown(0).alphaDisabled(0);
    style =
        invisible.styleText(Plat::fPhone() ? look.styletextHeader->clone().centerY().finish() : look.styletextHeader)
            .centerXY()
            .finish();
  }
  // On a phone the titles take the finger over the whole height of the bar.
  double x = 0, heightTitle = Plat::fPhone() ? m_heightBar : m_heightBar / 2, dyBelow = Plat::fPhone() ? 0 : 20;
  for (const Column& column : rgcolumn) {
    double width = m_widthBar * column.pctWidth;
    // The button is bound to cColumns(), which is this column's own index as long as its slot is
    // added afterwards.
    auto button = mkButtonText(style, column.st, -1, heightTitle, {this, &SpriteHeaderBar::onTitleClicked, cColumns()});
    button->setPosition(x + (width - button->width()) / 2, m_heightBar - button->height() - dyBelow);
    addChild(button);
    m_rgcolumn.push_back({button, x, width});
    x += width;
  }
  // Must follow the loop, because it sets the touch state of the buttons collected there.
  setFSortable(fSortable);

  // A bar that wasn't made sortable has no arrow. onTitleClicked may still use the arrow
  // unchecked, since setFSortable can't turn such a bar sortable.
  if (!fSortable) return;
  addChild(m_imageArrow = mkImage(look.txnameArrow));
  m_imageArrow->alignPivot();
  m_imageArrow->setScale(0.8);
  m_imageArrow->setColor(look.colorArrow);
  m_imageArrow->setVisible(false);
}

ButtonText* SpriteHeaderBar::getHeaderButtonAtIndex(int32_t index) const {
  return index >= 0 && index < cColumns() ? m_rgcolumn[index].button.get() : nullptr;
}

void SpriteHeaderBar::setListboxlazy(ListboxLazy* listboxlazy) {
  m_listboxLazy = listboxlazy;
}

void SpriteHeaderBar::setFSortable(bool fSortable) {
  m_fSortable = fSortable && m_fMadeSortable;
  for (Slot& column : m_rgcolumn) column.button->setTouchable(m_fSortable);
}

void SpriteHeaderBar::sortByColumn(int32_t iColumn, bool fDescending) {
  // Also catches the -1 that resort passes before the first sort.
  if (iColumn < 0 || iColumn >= cColumns()) return;
  // onTitleClicked flips the direction, so the opposite of the wanted one is stored first: for
  // descending, false is set here and becomes true there.
  m_rgcolumn[iColumn].fDescending = !fDescending;
  onTitleClicked(iColumn);
}

void SpriteHeaderBar::onTitleClicked(int32_t iColumn) {
  if (!m_listboxLazy || !m_fSortable) return;
  Slot& column = m_rgcolumn[iColumn];
  column.fDescending = !column.fDescending;
  // Must be set before the sort, as sortVector reads the column and its direction from it.
  m_iSort = iColumn;
  m_listboxLazy->rglazyimg().sort([this](LazyimgDob* a, LazyimgDob* b) { return sortVector(a, b); });
  // The stripes go by position, so they are renewed once the rows have moved, and before
  // functionAfterSort sees the list.
  restripe(*m_listboxLazy);
  if (functionAfterSort) functionAfterSort(m_listboxLazy);

  const Button& button = *column.button;
  // The texture points right; a quarter turn makes it vertical, one way for descending and the
  // other for ascending.
  m_imageArrow->setRotation((column.fDescending ? 1 : -1) * std::numbers::pi / 2);
  m_imageArrow->setPosition(button.x() + button.width() + 20, button.y() + button.height() / 2);
  m_imageArrow->setVisible(true);
}

int SpriteHeaderBar::sortVector(LazyimgDob* a, LazyimgDob* b) const {
  auto *dataA = a->key().as<HeaderBarDataInterface*>(), *dataB = b->key().as<HeaderBarDataInterface*>();
  // Rows without sortable data count as equal to any other, so the columns don't decide their
  // place.
  if (!dataA || !dataB) return 0;
  int order = compareColumnValues(dataA->getDataValueByIndex(m_iSort), dataB->getDataValueByIndex(m_iSort));
  // Turning the sign reverses the order but leaves equal rows equal. Empty cells are compared by
  // type, so they tie with filled ones in both directions.
  return fColumnSortDescending() ? -order : order;
}

}  // namespace gamekit
