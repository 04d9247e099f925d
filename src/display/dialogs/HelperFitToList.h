#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace display {

class Dialog;
class ListboxLazy;

// Keeps a dialog as high as the rows of a list in it need, and where its middle is. The list has been made as high as
// it may become, and grows and shrinks with the dialog; the rest of the content keeps its height.
class HelperFitToList : public SubscriberBase {
 public:
  HelperFitToList(Dialog* dialog, ListboxLazy* listbox, double heightLeast);
  // Also while it is shown: its middle stays where it is.
  static void resizeInPlace(Dialog* dialog, double heightContent);

 private:
  void fit();

  Dialog* const m_dialog;  // owns this
  const Ref<ListboxLazy> m_listbox;
  const double m_heightLeast, m_heightMost, m_heightRest;
};

}  // namespace display
