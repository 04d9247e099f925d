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
  double heightList = std::clamp(m_listbox->scroller().duContent(), m_heightLeast, m_heightMost);
  double heightBefore = m_dialog->height();
  m_dialog->resizeContent(m_dialog->widthContent(), heightList + m_heightRest);
  m_dialog->setY(m_dialog->y() + (heightBefore - m_dialog->height()) / 2);
  m_listbox->resize(m_listbox->width(), heightList);
}

}  // namespace display
