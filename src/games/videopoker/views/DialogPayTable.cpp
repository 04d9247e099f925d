/*
 * Builds the pay table once, with a column for each possible bet and a row for each hand that
 * pays. The amounts come from the room's lowest bet and aren't changed afterwards. What moves is a
 * coloured strip that marks the column of the current bet, shifted through a subscription to that
 * bet.
 */
#include "games/videopoker/views/DialogPayTable.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "display/buttons/Button.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"

namespace videopoker {
namespace dialogPayTable_cpp {

constexpr Rect kRcPanel{140, 300, 2600, 1560}, kRcTitle{340, 345, 2200, 120}, kRcDescription{240, 465, 2400, 80};
constexpr Rect kRcRows{220, 570, 2440, 1230};
// The five columns share what the names leave: (2440 - 740) / 5 = 340 each.
constexpr double kWidthName = 740, kWidthColumn = (kRcRows.width - kWidthName) / VideoPokerGame::kCoinsMost;

// Bets count from 1, so column 1 starts at 220 + 740 = 960 and column 3 at 1640.
double xOfColumn(int32_t ccoin) {
  return kRcRows.x + kWidthName + (ccoin - 1) * kWidthColumn;
}

}  // namespace dialogPayTable_cpp

DialogPayTable::DialogPayTable(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound,
                               const Clicked& functionClose)
    : ViewOfTable(owner, mav, sound) {
  using namespace dialogPayTable_cpp;
  addCentered(mkImage(mav->game.txname("dialog_fullscreen")), kRcPanel.center());
  addLabel(mav->game.gameType->name(), styleSign(104, colorTextDark), kRcTitle);
  addLabel(mav->game.gameType->description(), stylePlain(50, colorText), kRcDescription);
  // Added before the payouts, so that it lies behind the numbers.
  addChild(m_quadColumn = mkQuad(kWidthColumn, kRcRows.height, 0xFFC93C, 0.55));
  addPayouts();
  Ref<Button> close = mkButton(KstyleGame::Close, nullptr, -1, -1, functionClose);
  close->setName(ViewRoom::nameClose);
  close->setPosition(kRcPanel.right() - 50 - close->width(), kRcPanel.y + 50);
  addChild(close);
  subscribe(mav, mav->prop_ccoinBet, {this, &DialogPayTable::lightColumn}, true);
}

DialogPayTable::~DialogPayTable() = default;

void DialogPayTable::addPayouts() {
  using namespace dialogPayTable_cpp;
  const VideoPokerGameType& type = *m_mav->game.gameType;
  std::vector<const VideoPokerWinningHand*> rows = VideoPokerWinningHand::rowsOf(type);
  // The extra row is for the bets. Jacks or better has nine paying hands, so its rows are 1230 /
  // 10 = 123 high.
  double height = kRcRows.height / double(rows.size() + 1), y = kRcRows.y;
  // The first row shows the bets.
  rows.insert(rows.begin(), nullptr);
  for (const VideoPokerWinningHand* row : rows) {
    Ref<StyleText> style = stylePlain(54, row ? colorTextDarker : colorText);
    Ref<Label> name =
        mkLabel(row ? row->name() : LS("qy.videopoker.bet"), style->clone().centerY().finish(), -1, height);
    name->setPosition(kRcRows.x + 10, y);
    addChild(name);
    for (int32_t ccoin = 1; ccoin <= VideoPokerGame::kCoinsMost; ++ccoin) {
      Rect rc{xOfColumn(ccoin) + 10, y, kWidthColumn - 20, height};
      auto amount = make<gamekit::LabelWinnings>(this, txman(), style, rc, row ? "" : "shared/icons/coin_medium", 48);
      // The factor is looked up with the bet of its own column, so the royal flush jumps in the
      // last one. With a lowest bet of 10, it shows 10 * 4 * 250 = 10000 for four coins, but 10 *
      // 5 * 800 = 40000 for five.
      amount->setValue(double(m_mav->coinBase) * ccoin * (row ? row->getPayoutFactor(type, ccoin) : 1));
      addChild(amount);
    }
    y += height;
    if (row != rows.back()) addCentered(mkImage(VideoPokerGame::txnameShared("divider"), kRcRows.width), {kXMiddle, y});
  }
}

void DialogPayTable::lightColumn() {
  m_quadColumn->setPosition(dialogPayTable_cpp::xOfColumn(m_mav->ccoinBet()), dialogPayTable_cpp::kRcRows.y);
}

}  // namespace videopoker
