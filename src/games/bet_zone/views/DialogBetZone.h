#pragma once

#include "app/model_view/DialogView.h"
#include "gamekit/sports/views/SpriteHeaderBar.h"
#include "gamekit/sports/views/StripedRows.h"
#include "games/bet_zone/model/DataBetQuestion.h"
#include "games/bet_zone/views/KstyleZurozur.h"

// The frame that the bet list and the tickets share.
namespace bet_zone {

// The bar of controls with which a dialog's content begins lies on the header's band. The panes stand below it.
constexpr double kHeightBar = 150, kWidthPane = 2420, kHeightPane = 1550;
constexpr double kWidthRow = kWidthPane - 60;

class DialogBetZone : public DialogView {
 protected:
  DialogBetZone(Autocleaner* owner, const FString& stTitle);

  void addAccuracy(double winPct);
};

// A list, below a sortable header if there are columns.
class PaneList : public SpriteView {
 public:
  PaneList(Autocleaner* owner, const std::vector<SpriteHeaderBar::Column>& rgcolumn);

  SpriteHeaderBar* header() const { return m_header; }

  // Removes all rows. The text is shown until one is added.
  void clear(const FString& stEmpty);
  void add(Object* data, double height, const LazyimgTabPanelEntry::CreateDob& functionCreateDob);

 private:
  Ref<SpriteHeaderBar> m_header;
  Ref<ListboxLazy> m_listbox;
  Ref<Label> m_labelEmpty;
};

// Adds an empty row, on the stripe that follows the last one's.
Ref<SpriteOddEvenListItem> mkRow(LazyimgTabPanelEntry& entry);
// Makes a question type's icon, or its name where it has none.
Ref<DisplayObject> mkTypeSign(SpriteRow& row, KquestionType type);

// An answer's odds, in the notation that the player has chosen in the account center.
FString stOdds(const DataBetAnswer& answer);

}  // namespace bet_zone
