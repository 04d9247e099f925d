#include "gamekit/sports/views/StripedRows.h"

#include "display/lazy_list/ListboxLazy.h"
#include "display/slicing_tiling/Slice.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/views/SportsViews.h"

namespace gamekit {

SpriteOddEvenListItem::SpriteOddEvenListItem(const LazyimgTabPanelEntry& entry, const Grounds& grounds)
    : SpriteRow(entry.owner()) {
  double width = entry.width(), height = entry.height();
  addChild(m_dobEven = getSpriteSlice3(txman(), grounds.txnameEven, width, height));
  addChild(m_dobOdd = getSpriteSlice3(txman(), grounds.txnameOdd, width, height));
  if (!grounds.txnameDisabled.empty()) addChild(m_dobDisabled = mkImage(grounds.txnameDisabled, width, height));
  setFEvenIndex(entry.indexAdded % 2 == 0);
}

void SpriteOddEvenListItem::setFEvenIndex(bool fEvenIndex) {
  m_fEvenIndex = fEvenIndex;
  bool fCovered = m_fDisabled && m_dobDisabled;
  m_dobEven->setVisible(!fCovered && fEvenIndex);
  m_dobOdd->setVisible(!fCovered && !fEvenIndex);
  if (m_dobDisabled) m_dobDisabled->setVisible(fCovered);
}

void SpriteOddEvenListItem::setFDisabled(bool fDisabled) {
  m_fDisabled = fDisabled;
  setFEvenIndex(m_fEvenIndex);
}

LazyimgTabPanelEntry::LazyimgTabPanelEntry(Autocleaner* autocleaner, Object* data, double width, double height,
                                           const CreateDob& functionCreateDob, int32_t indexAdded,
                                           glaze::DisplayObject* dobHeader)
    : LazyimgDob(data, width, height),
      indexAdded(indexAdded),
      m_owner(autocleaner),
      m_functionCreateDob(functionCreateDob),
      m_dobHeader(dobHeader) {}

void restripe(ListboxLazy& listbox) {
  int32_t index = 0;
  for (LazyimgDob* lazyimg : listbox.rglazyimg()) {
    if (auto* entry = dynamic_cast<LazyimgTabPanelEntry*>(lazyimg)) entry->indexAdded = index;
    if (auto* row = dynamic_cast<SpriteOddEvenListItem*>(lazyimg->dob())) row->setFEvenIndex(index % 2 == 0);
    ++index;
  }
}

}  // namespace gamekit
