/*
 * Shows the state of the series in a bar and keeps it current. update copies season, round and
 * jackpot from the game logic into the labels, and rebuilds the list of standings if that is open.
 * The button opens and closes this list, which slides out from behind the bar. A jackpot winner
 * covers the labels for a while; when his time is up, the bar is updated again.
 */
#include "games/fivecarddraft/views/SpriteTopBarUI.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"

namespace fivecarddraft {
namespace spriteTopBarUI_cpp {

constexpr Rect kRcBar{0, 0, GAME_WIDTH, TOP_BAR_HEIGHT};
constexpr Rect kRcSeason{230, 20, 790, 96}, kRcRound{1950, 20, 420, 96};
// Caption (1090 to 1350) and amount (1350 to 1850) meet inside the well (1060 to 1880).
constexpr Rect kRcWell{1060, 14, 820, 108}, kRcCaption{1090, 20, 260, 96}, kRcJackpot{1350, 20, 500, 96};
constexpr Rect kRcButton{2430, 12, 420, 112}, kRcRow{1990, 250, 820, 92};
constexpr int32_t kDtickWinner = 5000;

}  // namespace spriteTopBarUI_cpp

SpriteTopBarUI::SpriteTopBarUI(ViewOfDraft* owner) : ViewOfDraft(owner) {
  using namespace spriteTopBarUI_cpp;
  addImage(tx("top_bar"), kRcBar);
  addFrame(tx("well"), kRcWell);
  addLine(Common::getString("top.jackpot"), kRcCaption, {72, kYellow});
  m_labelJackpot = addCounter(kRcJackpot, {84}, true);
  m_labelSeason = addLine(FString::Empty, kRcSeason, plain(60));
  m_labelRound = addLine(FString::Empty, kRcRound, plain(60, kLightBlue));
  m_buttonLeaderboard = addTextButton(Common::getString("top.standings"), kRcButton,
                                      {this, &SpriteTopBarUI::toggleLeaderboard}, "btn_blue", 54);
  m_buttonLeaderboard->countDoubleClickOnce();
}

SpriteTopBarUI::~SpriteTopBarUI() = default;

FString SpriteTopBarUI::getSeasonString(const GameSync& sync) {
  // A season that starts and ends in week 3 names one week; weeks 3 to 5 use the text with both.
  if (sync.gameWeekStart == sync.gameWeekEnd) return Common::getString("top.week", sync.gameYear, sync.gameWeekStart);
  return Common::getString("top.weeks", sync.gameYear, sync.gameWeekStart, sync.gameWeekEnd);
}

Point SpriteTopBarUI::atSeason() const {
  return {m_labelSeason->x(), m_labelSeason->y()};
}

void SpriteTopBarUI::update() {
  using namespace spriteTopBarUI_cpp;
  const GameSync& sync = m_gamelogic->sync();
  // While the year or the round is still 0, the label keeps what it has.
  if (sync.gameYear > 0) setLine(m_labelSeason, getSeasonString(sync), kRcSeason);
  if (sync.iRound > 0)
    setLine(m_labelRound, Common::getString("main.week_intro", sync.iRound, sync.cMaxRounds), kRcRound);
  // The first amount appears at once instead of counting up from 0; later changes take 600.
  m_labelJackpot->countTo(m_gamelogic->coinCurrentJackpot(), m_labelJackpot->value() > 0 ? 600 : 0);
  if (m_winner) addChild(m_winner);
  if (m_leaderboard) buildLeaderboard();
}

void SpriteTopBarUI::enableLeaderboardButton(bool fEnabled) {
  m_buttonLeaderboard->setEnabled(fEnabled);
  if (!fEnabled) closeLeaderboard();
}

void SpriteTopBarUI::toggleLeaderboard() {
  // Closing comes before the check of the button, so an open list can be closed even while the
  // button is disabled.
  if (m_leaderboard) return closeLeaderboard();
  if (!m_buttonLeaderboard->fEnabled()) return;
  m_sounds->play(SCORE_DROPDOWN);
  m_buttonLeaderboard->setName(ViewRoom::nameClose);
  buildLeaderboard();
  // The slide is here and not in buildLeaderboard, because update rebuilds an open list, which
  // must then stay where it is. The height is known once the list has been built.
  m_leaderboard->setY(-m_leaderboard->height());
  moveTo(m_leaderboard, "y", 0, 200);
}

void SpriteTopBarUI::closeLeaderboard() {
  // enableLeaderboardButton also comes here with nothing open, and then there is no sound.
  if (m_leaderboard) m_sounds->play(SCORE_DROPDOWN_CLOSE);
  m_buttonLeaderboard->setName({});
  takeAway(m_leaderboard);
}

void SpriteTopBarUI::buildLeaderboard() {
  using spriteTopBarUI_cpp::kRcRow;
  const std::vector<LeaderboardData>& rows = m_gamelogic->sync().rgLeaderboardData;
  takeAway(m_leaderboard);
  m_leaderboard = make<ViewOfDraft>(this);
  // Index 0 puts the list behind the bar's own picture, so it seems to come out from under it.
  addChildAt(m_leaderboard, 0);
  // The 200 is made up of 160 above the first row and 40 below the last. Four rows give a height
  // of 568: the panel ends at 658 and the rows at 618.
  m_leaderboard
      ->addFrame(tx("panel"), {kRcRow.x - 40, 90, kRcRow.width + 80, 200 + kRcRow.height * double(rows.size())})
      ->setTouchable(true);
  m_leaderboard->addLine(Common::getString("recap.title"), kRcRow.moved(0, -kRcRow.height), {72, kLightBlue});
  for (int32_t irow = 0; const LeaderboardData& row : rows) {
    double y = kRcRow.y + kRcRow.height * irow++;
    uint32_t color = row.stName == m_gamelogic->stClientName() ? kYellow : kWhite;
    // The rank is 1 plus the number of players with more points, so 30, 20, 20, 10 gives 1, 2, 2,
    // 4. The rows keep the order of the list in the sync.
    auto cbetter =
        std::ranges::count_if(rows, [&](const LeaderboardData& other) { return other.iScoreTotal > row.iScoreTotal; });
    m_leaderboard->addNumber(double(cbetter + 1), {kRcRow.x, y + 6, 80, kRcRow.height}, {64, color});
    m_leaderboard->addLine(FS(row.stName), {kRcRow.x + 100, y, 520, kRcRow.height}, plain(52, color));
    m_leaderboard->addNumber(row.iScoreTotal, {kRcRow.right() - 180, y + 6, 180, kRcRow.height}, {64, color});
  }
}

void SpriteTopBarUI::showJackpotWinner(const std::string& stName, double coins) {
  using namespace spriteTopBarUI_cpp;
  // Reaches from 220 to 2400: over season, jackpot and round, but short of the button at 2430,
  // which can still be pressed.
  constexpr Rect kRc{220, kRcWell.y, kRcButton.x - 250, kRcWell.height};
  takeAway(m_winner);
  addChild(m_winner = make<ViewOfDraft>(this));
  m_winner->addFrame(tx("well"), kRc);
  m_winner->addLine(Common::getString("top.jackpot_winner", stName, HelperNumber::format(coins)), kRc.grown(-40, 0),
                    plain(68, kYellow));
  m_sounds->play(DIALOG_EARNING);
  m_timerWinner.start(kDtickWinner, {this, &SpriteTopBarUI::endJackpotWinner});
}

void SpriteTopBarUI::endJackpotWinner() {
  // This has to come before update, which would add a winner that is still there once more.
  takeAway(m_winner);
  update();
}

}  // namespace fivecarddraft
