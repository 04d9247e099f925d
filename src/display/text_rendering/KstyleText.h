#pragma once

#include "display/styles/StyleRow.h"
#include "display/text_rendering/StyleText.h"

namespace display {

// The standard text styles of the casino: a few typefaces and sizes (H1 to S2), and below them styles named after their
// use. Screens take the latter, and make variants of them.
struct KstyleText {
  using Row = StyleRow<StyleText>;

  static const Row H1, H2, B1, B2, B3, T1, T2, T3, N1, S1, S2;

  static const Row DialogHeader, DialogSubheader, StandardButton, InteractiveText, SmallButton, BodyLarge, BodyMedium,
      BodySmall, TextLinkLarge, MenuListItem, ListItem, TextEntryUp, TextEntryOver, TextEntryInput, TabLabelUp,
      TabLabelOver, TabLabelSelected, ComboboxLabelUp, ComboboxLabelOver, ComboboxListItem, CalloutLarge, CalloutMedium,
      BigMoney;
};

}  // namespace display
