/*
 * Shows the standings after a game and, later, the panel that asks the player to stay. The rows
 * are first ranked by their old totals; then the curtain falls, the totals count up, and the rows
 * move to the places of the new totals, each step started by a delay set in the constructor. The
 * owner's callback comes after the last of them. The ready panel is separate: slideUpReadyWidget
 * makes it, and until then pressReady and showReady do nothing.
 */
#include "games/fivecarddraft/views/SpriteRoundRecap.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace spriteRoundRecap_cpp {

constexpr Rect kRcCurtain{0, TOP_BAR_HEIGHT, GAME_WIDTH, 1490}, kRcTitle{400, 200, 2080, 190};
constexpr Rect kRcSubtitle{400, 385, 2080, 90}, kRcPending{400, 1270, 2080, 70};
// The boxes of a row. The columns' headings have the same. The typeface of the numbers sits high in its line.
constexpr Rect kRcRow{540, 0, 1800, 122}, kRcRank{570, 9, 130, 122}, kRcName{720, 0, 820, 122};
constexpr Rect kRcNew{1600, 9, 340, 122}, kRcTotal{1960, 9, 340, 122};
constexpr double kYRows = 610, kDyRow = 132;
constexpr Rect kRcWidget{440, 1355, 2000, 210}, kRcCaption{480, 1380, 700, 160}, kRcSeconds{1180, 1380, 200, 160};
constexpr Rect kRcReady{1440, 1385, 520, 150}, kRcLeave{2000, 1385, 400, 150};
constexpr int32_t kDtickFall = 600, kDtickCount = 1200, kDtickMove = 500;

}  // namespace spriteRoundRecap_cpp

SpriteRoundRecap::SpriteRoundRecap(ViewOfDraft* owner, const Callback<void()>& functionComplete) : ViewOfDraft(owner) {
  using namespace spriteRoundRecap_cpp;
  const GameSync& sync = m_gamelogic->sync();
  addImage(tx("curtain"), kRcCurtain);
  if (!sync.fTutorialGame) {
    addLine(Common::getString("recap.title"), kRcTitle, {170, kYellow});
    addLine(sync.iRound >= sync.cMaxRounds ? Common::getString("recap.final")
                                           : Common::getString("recap.after", sync.iRound, sync.cMaxRounds),
            kRcSubtitle, plain(64));
  }
  addLine(Common::getString("recap.game"), kRcNew.moved(0, kYRows - 109), {56, kLightBlue});
  addLine(Common::getString("recap.total"), kRcTotal.moved(0, kYRows - 109), {56, kLightBlue});
  for (const ResultInfo& result : m_gamelogic->rgFinalResult()) addRow(result);
  // A time of 0 sets the rows in place at once, so the old order stands before the curtain is
  // seen.
  rank(&Row::scoreBefore, 0);
  m_labelPending = addLine(FString::Empty, kRcPending, plain(50, kLightBlue));
  processPendingPlayers();

  // The view starts higher by the curtain's lower edge, which puts all of the curtain above the
  // screen.
  setY(-kRcCurtain.bottom());
  mkTweener(this, kDtickFall, &EasingBounce::easeOut)->tweenTo("y", 0)->start();
  m_sounds->play(CURRENT_STANDINGS_DROPDOWN);
  // The fall takes 600 ticks, counting starts at 1200, the rows move at 2400, and the callback
  // comes at 3400, which leaves 500 ticks of rest after the move.
  after(this, 2 * kDtickFall, {this, &SpriteRoundRecap::countUp});
  after(this, 2 * kDtickFall + kDtickCount, {this, &SpriteRoundRecap::changePlaces});
  after(this, 2 * kDtickFall + kDtickCount + 2 * kDtickMove, functionComplete);
}

SpriteRoundRecap::~SpriteRoundRecap() = default;

void SpriteRoundRecap::addRow(const ResultInfo& result) {
  using namespace spriteRoundRecap_cpp;
  const Seat& seat = result.seat;
  // The old total is widened before the addition, so the sum is made in 64 bits.
  Row row{seat.scoreRoundTotalPrevious, int64_t(seat.scoreRoundTotalPrevious) + seat.scoreRoundNew,
          addAt(make<ViewOfDraft>(this), {})};
  row.view->addFrame(tx(result.fClient ? "cell_self" : "cell"), kRcRow);
  row.labelRank = row.view->addNumber(0, kRcRank, {92, kNavy});
  row.view->addLine(FS(seat.stPlayerName), kRcName, plain(68, kNavy));
  row.view->addLine(FS("+" + HelperNumber::format(seat.scoreRoundNew)), kRcNew, {84, 0x1557C9});
  row.labelTotal = row.view->addCounter(kRcTotal, {96, kNavy});
  row.labelTotal->setValue(double(row.scoreBefore));
  m_rgrow.push_back(std::move(row));
}

bool SpriteRoundRecap::rank(int64_t Row::*score, int32_t dtick) {
  using namespace spriteRoundRecap_cpp;
  // This has to be asked before the sort. Equal neighbours count as sorted, so a tie alone is no
  // move.
  bool fMoves = !std::ranges::is_sorted(m_rgrow, std::greater{}, score);
  // A stable sort leaves players with equal scores in their present order, so they don't swap
  // places without a reason.
  std::ranges::stable_sort(m_rgrow, std::greater{}, score);
  for (int irow = 0; Row & row : m_rgrow) {
    // The rank is one more than the number of strictly better scores, so ties share it: 50, 40,
    // 40, 30 get 1, 2, 2, 4.
    auto cbetter = std::ranges::count_if(m_rgrow, [&](const Row& other) { return other.*score > row.*score; });
    row.labelRank->setValue(double(cbetter + 1));
    // Rows are 132 units apart from 610 on, so the third lies at 874.
    double y = kYRows + kDyRow * irow++;
    dtick ? moveTo(row.view, "y", y, dtick) : row.view->setY(y);
  }
  return fMoves;
}

void SpriteRoundRecap::countUp() {
  m_sounds->play(SCORE_COUNTER);
  // The count lasts as long as the delay between this step and changePlaces, so the totals are
  // final when the rows begin to move.
  for (Row& row : m_rgrow) row.labelTotal->countTo(double(row.scoreAfter), spriteRoundRecap_cpp::kDtickCount);
}

void SpriteRoundRecap::changePlaces() {
  // The sound goes with a change of order; new rank numbers without one, as when a tie arises,
  // stay silent.
  if (rank(&Row::scoreAfter, spriteRoundRecap_cpp::kDtickMove)) m_sounds->play(SERIES_STANDINGS_POSITION_SWITCH);
}

void SpriteRoundRecap::processPendingPlayers() {
  std::string stNames;
  for (const LeaderboardData& row : m_gamelogic->getLeaderboardDataForPendingPlayers()) {
    stNames += (stNames.empty() ? "" : ", ") + row.stName;
  }
  // The line is written again as a whole on each call, so it empties once nobody is pending.
  setLine(m_labelPending, stNames.empty() ? FString::Empty : Common::getString("recap.pending", stNames),
          spriteRoundRecap_cpp::kRcPending);
}

void SpriteRoundRecap::slideUpReadyWidget(const Clicked& functionLeave) {
  using namespace spriteRoundRecap_cpp;
  // A second call must not add another panel and another frame callback.
  if (m_readyWidget) return;
  // The offset puts the panel's upper edge at the bottom of the screen; sliding to 0 brings it to
  // the place given by kRcWidget.
  m_readyWidget = addAt(make<ViewOfDraft>(this), {0, GAME_HEIGHT - kRcWidget.y});
  m_readyWidget->addFrame(tx("panel"), kRcWidget);
  m_readyWidget->addText(Common::getString("ready.caption", HelperNumber::format(m_gamelogic->sync().coinRoomCost)),
                         kRcCaption, plain(52));
  m_labelSeconds = m_readyWidget->addNumber(0, kRcSeconds, {140, kYellow});
  m_buttonReady =
      m_readyWidget->addTextButton(Common::getString("ready.ready"), kRcReady, {this, &SpriteRoundRecap::pressReady});
  m_readyWidget->addTextButton(Common::getString("ready.leave"), kRcLeave, functionLeave, "btn_blue");
  moveTo(m_readyWidget, "y", 0, 300);
  m_sounds->play(PROCEED_PROMPT);
  // Without this call the panel would show 0 until the next frame. The label must exist by now,
  // since the method doesn't test for it.
  updateReadyWidgetTime();
  onEnterFrame({this, &SpriteRoundRecap::updateReadyWidgetTime});
}

void SpriteRoundRecap::updateReadyWidgetTime() {
  m_labelSeconds->setValue(std::min(m_gamelogic->secondsTurnTimeLeft(), 999.));
}

// Says that the player is ready. The button stays until the server has answered, so that he can press it again if the
// message is lost.
void SpriteRoundRecap::pressReady() {
  if (!m_buttonReady) return;
  m_sounds->play(BET_AMOUNT);
  m_gamelogic->sendRoundRecapReadyMessage();
}

void SpriteRoundRecap::showReady() {
  // The button is there only between the panel's arrival and the first confirmation, so a repeated
  // one adds no second line.
  if (!m_buttonReady) return;
  takeAway(m_buttonReady);
  m_readyWidget->addLine(Common::getString("ready.done"), spriteRoundRecap_cpp::kRcReady, plain(64, kGreen));
}

}  // namespace fivecarddraft
