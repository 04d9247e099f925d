/*
 * Listens to the content height of a list's scroller and passes each change on to the list and to
 * the dialog around it.
 */
#include "display/dialogs/HelperFitToList.h"

#include <algorithm>

#include "display/dialogs/Dialog.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"

namespace display {

HelperFitToList::HelperFitToList(Dialog* dialog, ListboxLazy* listbox, double heightLeast)
    : SubscriberBase(dialog),
      m_dialog(dialog),
      m_listbox(listbox),
      m_heightLeast(heightLeast),
      m_heightMost(listbox->height()),
      m_heightRest(dialog->heightContent() - listbox->height()) {
  subscribe(&listbox->scroller(), listbox->scroller().prop_duContent, {this, &HelperFitToList::fit}, true);
}

void HelperFitToList::fit() {
  // std::clamp needs `heightLeast` to be no greater than the list's height at construction.
  double heightList = std::clamp(m_listbox->scroller().duContent(), m_heightLeast, m_heightMost);
  resizeInPlace(m_dialog, heightList + m_heightRest);
  m_listbox->resize(m_listbox->width(), heightList);
}

void HelperFitToList::resizeInPlace(Dialog* dialog, double heightContent) {
  double heightBefore = dialog->height();
  dialog->resizeContent(dialog->widthContent(), heightContent);
  // Half the difference goes to the top: shrinking from 1000 to 800 moves y down by 100.
  dialog->setY(dialog->y() + (heightBefore - dialog->height()) / 2);
}

}  // namespace display
