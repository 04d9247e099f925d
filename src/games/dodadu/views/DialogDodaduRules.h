#pragma once

#include "app/model_view/DialogView.h"
#include "games/dodadu/model/Tables.h"
#include "games/dodadu/views/DodaduAssetManager.h"

namespace dodadu {

class MavRoomDodadu;

// The rules, on five panels of which two are shown at a time. Their amounts are for the stake at the time of opening.
class DialogDodaduRules : public ViewPanel {
 public:
  DialogDodaduRules(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

 private:
  // The page has the text with this key, below the one with ".title".
  void addPanelRules(std::string_view stkey, const Ref<DisplayObject>& content = nullptr);
  Ref<DisplayObject> mkScoreRow(const std::vector<int32_t>& faces);
  Ref<DisplayObject> mkScoreTable();
  Ref<DisplayObject> mkBonusList(std::span<const Bonus> bonuses, int32_t betCoins);
  void turnPage(int step);

  std::vector<Ref<Container>> m_panels;
  int m_ipage = 0;
  Ref<Button> m_buttonPrevious, m_buttonNext;
};

// The offer of an insurance. Closing the dialog declines it.
class DialogBuyInsurance : public DialogView {
 public:
  DialogBuyInsurance(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);
};

}  // namespace dodadu
