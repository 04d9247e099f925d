#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace display {

class Dialog;
class ListboxLazy;

// Keeps a dialog as high as the rows of the list in it need, without moving its middle. The list is made at its largest
// height, and then grows and shrinks with the dialog; the rest of the content keeps its height.
class HelperFitToList : public SubscriberBase {
 public:
  HelperFitToList(Dialog* dialog, ListboxLazy* listbox, double heightLeast);
  // Changes the height of a dialog that may already be shown, without moving its middle.
  static void resizeInPlace(Dialog* dialog, double heightContent);

 private:
  void fit();

  Dialog* const m_dialog;  // owns this helper
  const Ref<ListboxLazy> m_listbox;
  const double m_heightLeast, m_heightMost, m_heightRest;
};

}  // namespace display
