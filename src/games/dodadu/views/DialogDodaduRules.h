#pragma once

#include "app/model_view/DialogView.h"
#include "games/dodadu/model/Tables.h"
#include "games/dodadu/views/DodaduAssetManager.h"

namespace dodadu {

class MavRoomDodadu;

// Five panels, two at a time. The amounts are those of the stake at the moment when it is opened.
class DialogDodaduRules : public ViewPanel {
 public:
  DialogDodaduRules(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

 private:
  void addPanelRules(std::string_view stTitle, std::string_view stBody, const Ref<DisplayObject>& content = nullptr);
  Ref<DisplayObject> mkScoreRow(const std::vector<int32_t>& faces);
  Ref<DisplayObject> mkScoreTable();
  Ref<DisplayObject> mkBonusList(std::span<const Bonus> bonuses, int32_t betCoins);
  void turnPage(int step);

  std::vector<Ref<Container>> m_panels;
  int m_ipage = 0;
  Ref<Button> m_buttonPrevious, m_buttonNext;
};

// Closing it declines the offer.
class DialogBuyInsurance : public DialogView {
 public:
  DialogBuyInsurance(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);
};

}  // namespace dodadu
