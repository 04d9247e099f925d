#pragma once

#include "app/model_view/DialogView.h"
#include "app/model_view/SpriteView.h"
#include "games/lottery/mavs/MavLottery.h"
#include "games/lottery/mavs/MavLotteryDraw.h"

namespace display {
class SpriteRow;
}

namespace lottery {

class DialogRules : public Dialog {
 public:
  DialogRules(Autocleaner* owner, const std::vector<LottoRule>& rgLottoRules);
};

// The player's tickets, and beside them the numbers for his next one.
class DialogLottoOverview : public DialogView {
 public:
  explicit DialogLottoOverview(MavDialogLottoOverview* mav);
  ~DialogLottoOverview() override;

 private:
  void addTickets();
  void fillRow(SpriteRow* row, MavLottoTicket* ticket, double width, double height);
  void addNumbers(int32_t count, bool fUltraball, double y);
  void addOffers();
  void onPicked();
  void onTickets();

  const Ref<MavDialogLottoOverview> m_mav;
  std::vector<Ref<ButtonText>> m_rgbuttonNumber;  // the normal numbers, and then the ultraballs
  Ref<Label> m_labelCount, m_labelEmpty;
};

// The player's winnings. Closing the dialog claims them too.
class DialogShowWinnings : public DialogView {
 public:
  DialogShowWinnings(Autocleaner* owner, MavLotteryDraw* mav);

  bool fClosed() const { return fDisposed(); }
  // Counts up the claimed coins, and then leads to the next lottery.
  void showClaimWinnings(int32_t dtickCount);

 private:
  void fillRow(SpriteRow* row, MavWinningsTicket* line, double width, double height);
  void onClose();

  const Ref<MavLotteryDraw> m_mav;
  Button* m_buttonClaim;
};

// A message on a band across the room, before the drawing or after one that has brought nothing.
class SpriteInfoPopup : public SpriteView {
 public:
  SpriteInfoPopup(Autocleaner* owner, MavLotteryDraw* mav, double width, bool fNoWinners = false);
  void closeInfoPopup(const Callback<void()>& callback);
};

}  // namespace lottery
