/*
 * Shows what a finished game pays and credits the coins while they are counted up. The constructor
 * prepares hidden lines, and countLine then reveals and counts one after the other, each tween
 * starting the next when it completes. Each step passes through showAmount, which keeps the line,
 * the total and the credit in step. The count ends either in endCount or early in cutCount, and
 * both settle the winnings.
 */
#include "games/dodadu/views/ViewDodaduResults.h"

#include <algorithm>
#include <cmath>

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/currency/LabelCurrency.h"
#include "gamekit/effects/Celebration.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"
#include "services/tweening/Tweener.h"

namespace dodadu {
namespace viewDodaduResults_cpp {

using Assets = DodaduAssetManager;

constexpr double kMiddle = ViewRoom::widthRoom / 2, kWidthSeparator = 1173;
// Names end to the left of kXAmounts and amounts begin at it, so the lines form two columns.
constexpr double kYTitle = 567, kYSeparator = 731, kXAmounts = 1643, kYFirstLine = 809, kDyLine = 130;
constexpr std::size_t kLinesLeast = 3;
constexpr Point kCelebration{kMiddle, 900};
constexpr double kTimesBigWin = 5;
constexpr int32_t kDtickLine = 1500;

}  // namespace viewDodaduResults_cpp

ViewDodaduResults::ViewDodaduResults(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewBetweenGames(owner, mav, assets) {
  using namespace viewDodaduResults_cpp;
  addFrameAndButtons();
  auto addLine = [&](const FString& st, int64_t coins) {
    // The number of lines so far gives the height: 809 for the first, 939 for the second and 1069
    // for the third. The line stays hidden until its turn to be counted.
    m_lines.push_back(addPayout(st, true, double(coins), kYFirstLine + kDyLine * double(m_lines.size())));
    m_lines.back().sprite->setVisible(false);
  };
  int32_t points = mav->gameStateMe->pointsBanked();
  addLine(LS("qy.dodadu.result.payout.points", HelperInt::format(points)), getPayoutForScore(points, mav->betPlayed()));
  if (const KwatusiJackpot* kjackpot = mav->kJackpotWon())
    addLine(LS(kjackpot->name), kjackpot->mega.coinsAt(mav->betPlayed()));
  addLine(LS("qy.dodadu.result.payout.bonus"), mav->coinsBonus());

  // Room is kept for three lines even if there is no jackpot line, so the separator is at 809 + 3
  // * 130 = 1199 in both cases.
  double yLower = kYFirstLine + kDyLine * double(std::max(m_lines.size(), kLinesLeast));
  addSeparator(yLower);
  m_total = addPayout(LS("qy.dodadu.result.total"), false, 0, yLower + 60);
  // The count may start only now, because each step adds to the label of m_total.
  countLine(0);
  subscribe(mav->gameStateMe, mav->gameStateMe->prop_uiState, {this, &ViewDodaduResults::cutCount});
}

void ViewDodaduResults::addFrameAndButtons() {
  using namespace viewDodaduResults_cpp;
  // This kLarge is the size of a button and hides nothing in Assets, where kLarge is a size of
  // text.
  constexpr Point kLarge = Assets::kSizeLargeButton, kMain = Assets::kSizeMainButton;
  // The two buttons and their gap are 1057 + 60 + 425 = 1542 wide, so the pair starts 771 left of
  // the middle.
  constexpr double kGap = 60, kXStake = kMiddle - (kLarge.x + kGap + kMain.x) / 2;
  addCover(0.72);
  Ref<ImageX> background = mkImage(m_assets->tx("frames/rules_dialog_bkgd")),
              lights = mkImage(m_assets->tx("frames/lights"));
  addAt(background, {kMiddle - background->width() / 2, (ViewRoom::heightRoom - background->height()) / 2});
  addAt(lights, {kMiddle - lights->width() / 2, 0});
  addText(LS("qy.dodadu.result.title"), {0, kYTitle, ViewRoom::widthRoom, 130}, {Assets::kLarge, Assets::kGold});
  addSeparator(kYSeparator);

  // Both buttons stand on this line, 123 above the lower edge of the background, although their
  // heights differ.
  double yBottom = background->y() + background->height() - 123;
  addCommandButton(m_assets->mainButton, LS("qy.dodadu.button.playagain"),
                   {kXStake + kLarge.x + kGap, yBottom - kMain.y}, {m_mav.get(), &MavRoomDodadu::command_startNewGame});
  Button* stake = addStakeButton({kXStake, yBottom - kLarge.y});
  subscribeTrig(stake, stake->trig_clicked, {this, &ViewDodaduResults::cutCount});
  addText(LS("qy.dodadu.result.buyin"), {kXStake, stake->y() - 70, kLarge.x, 50}, {Assets::kSmall})->setAlpha(0.65);
}

void ViewDodaduResults::addSeparator(double y) {
  using namespace viewDodaduResults_cpp;
  addImage(m_assets->tx("frames/separator_line"), {kMiddle - kWidthSeparator / 2, y, kWidthSeparator, -1});
}

ViewDodaduResults::SpriteDodaduPayout ViewDodaduResults::addPayout(const FString& st, bool fShowDots, double value,
                                                                   double y) {
  using namespace viewDodaduResults_cpp;
  Ref<ViewPanel> line = addAt(make<ViewPanel>(this, Assets::kBold), {kXAmounts, y});
  Ref<StyleText> style = styleOf({Assets::kSmall});
  Rglayp row{line->mkLabel(st, style)};
  if (fShowDots)
    row.insert(row.end(), {13, line->mkLabel(FS(std::string(37, '.')), styleOf({Assets::kSmall, 0xA0A0A0}))});
  Layr::listH(Krefpt::Right, -25, row, line);
  return {line, line->addAt(line->mkLabelCoin(0, style), {}), value};
}

// The index one past the last line ends the chain. The amount is tweened from 0, which is also
// what the label shows at the start.
void ViewDodaduResults::countLine(std::size_t iline) {
  if (iline == m_lines.size()) return endCount();
  m_lines[iline].sprite->setVisible(true);
  m_tweener = mkTweener(this, viewDodaduResults_cpp::kDtickLine)
                  ->setFunctionSetValue({this, &ViewDodaduResults::showAmount, iline})
                  ->tweenFromTo("valueDisplay", 0, m_lines[iline].value)
                  ->setComplete({this, &ViewDodaduResults::countLine, iline + 1})
                  ->start();
}

void ViewDodaduResults::endCount() {
  using namespace viewDodaduResults_cpp;
  m_mav->settleWinnings();
  double coins = m_total.label->value();
  // A total below the stake isn't celebrated. With a stake of 100, a total of 99 shows nothing,
  // 100 to 499 the small celebration, and 500 or more the big one.
  if (coins < m_mav->betPlayed()) return;
  Celebration::Size size =
      coins < kTimesBigWin * m_mav->betPlayed() ? Celebration::Size::Small : Celebration::Size::Big;
  Celebration::show(this, kCelebration, size, LS("qy.dodadu.result.won"), coins);
}

// Credits the difference between the new whole amount and the one on the label, so the label is
// also the record of what has been credited. Steps of 99.6, 180.2 and 250 credit 99, 81 and 70,
// together exactly 250. Calling it again with the same amount credits nothing.
void ViewDodaduResults::showAmount(std::size_t iline, std::string_view, double amount) {
  double more = std::floor(amount) - m_lines[iline].label->value();
  m_lines[iline].label->setCoin(std::floor(amount));
  m_total.label->setCoin(m_total.label->value() + more);
  if (more) m_mav->creditWinnings(more);
}

void ViewDodaduResults::cutCount() {
  if (!m_tweener || m_tweener->fDisposed()) return;
  // The tween must stop before the full amounts are shown. A later step of it would set a lower
  // amount, which would count as a negative credit, and its completion would start the next line.
  m_tweener->dispose();
  // Going over the finished lines does no harm. If lines of 250, 1000 and 40 are cut when the
  // second shows 400, this credits 0, 600 and 40.
  for (std::size_t iline = 0; iline < m_lines.size(); ++iline) {
    m_lines[iline].sprite->setVisible(true);
    showAmount(iline, {}, m_lines[iline].value);
  }
  m_mav->settleWinnings();
}

}  // namespace dodadu
