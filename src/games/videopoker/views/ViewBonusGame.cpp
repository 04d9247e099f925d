/*
 * Runs the bonus game from the Bonus step until the mav is told that it has ended. Treats come in
 * one by one, drift to the left and wait in m_rgtreat until a tap, feedNext or the idle timer has
 * one thrown. A throw takes the treat off that list and gives it the next amount of coins, and its
 * arrival at the mascot adds them to the total. When as many treats have been eaten as there are
 * amounts, the winnings are celebrated and bonusGameEnd is called. The Finishing step then fades
 * the view out.
 */
#include "games/videopoker/views/ViewBonusGame.h"

#include <algorithm>
#include <cmath>

#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "gamekit/tables/Chips.h"
#include "games/videopoker/views/ViewMascot.h"
#include "platform/glaze/Filter.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace viewBonusGame_cpp {

constexpr Rect kRcTitle{880, 120, 1120, 240}, kRcSign{880, 380, 1120, 290};
constexpr Rect kRcInstructions{920, 405, 1040, 130}, kRcTotal{940, 535, 1000, 105};
constexpr int kPictures = 7;
constexpr double kWidthRoom = 2880, kYLane = 1130, kDyWave = 190, kSpeed = 330;
// A new treat comes every 1200 ms. The first wait before the game plays itself is 10 s, and after
// that it throws every 900 ms until the player acts.
constexpr int32_t kDtickApart = 1200, kDtickThrow = 550, kDtickIdle = 10'000, kDtickByItself = 900;

}  // namespace viewBonusGame_cpp

ViewBonusGame::ViewBonusGame(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound, ViewMascot* mascot)
    : ViewOfTable(owner, mav, sound), m_mascot(mascot) {
  using namespace viewBonusGame_cpp;
  addCentered(mkImage(mav->game.txname("bonus_game")), kRcTitle.center());
  addCentered(mkImage(mav->game.txname("dialog_small")), kRcSign.center());
  addLabel(mav->game.stInstructions(), stylePlain(52, colorText), kRcInstructions);
  m_labelTotal = make<gamekit::LabelWinnings>(this, txman(), styleSign(100, colorTextDarker), kRcTotal,
                                              gamekit::LabelWinnings::txnameCoin(88), 88);
  addChild(m_labelTotal);
  setVisible(false);
}

ViewBonusGame::~ViewBonusGame() = default;

void ViewBonusGame::showStep(Kstep kstep) {
  if (kstep == Kstep::Bonus) start();
  if (kstep != Kstep::Finishing) return;
  fadeOut(this);
  offEnterFrame({this, &ViewBonusGame::drift});
  m_sound->playMusic(m_sound->ksoundMusic);
}

void ViewBonusGame::start() {
  using namespace viewBonusGame_cpp;
  m_cfed = m_ceaten = 0;
  // The zero duration sets the label back at once, so that the last game's total is not seen while
  // the view fades in.
  m_labelTotal->countTo(m_coinsEaten = 0, 0);
  fadeIn(this);
  m_sound->play(m_sound->ksoundBonusBegin);
  m_sound->playMusic(m_sound->ksoundBonusMusic);
  // Without treats onEaten would never run, and it is the only other place that ends the game.
  if (m_mav->rgcoinTreat().empty()) return finish();
  for (int itreat = 0; itreat < std::ssize(m_mav->rgcoinTreat()); ++itreat) {
    after(this, itreat * kDtickApart, {this, &ViewBonusGame::addTreat, itreat});
  }
  onEnterFrame({this, &ViewBonusGame::drift});
  m_timerIdle.start(kDtickIdle, {this, &ViewBonusGame::playItself});
}

void ViewBonusGame::addTreat(int itreat) {
  using namespace viewBonusGame_cpp;
  // The seven pictures repeat: treat 0 gets bonus_treat1, treat 6 gets bonus_treat7 and treat 7
  // gets bonus_treat1 again.
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp(m_mav->game.txname(text("bonus_treat", itreat % kPictures + 1)))
                               .pctMouseZoom(0.12)
                               .ksoundClick(nullptr)
                               .finish();
  Ref<Button> treat = mkButton(style, nullptr, -1, -1, {this, &ViewBonusGame::feed});
  treat->setPosition(kWidthRoom, kYLane);
  addChild(treat);
  m_rgtreat.push_back(treat);
  m_sound->play(m_sound->ksoundBonusTreatAppear);
}

// Moves the treats. Those that leave the room come in again at the other side.
void ViewBonusGame::drift(double dsecond) {
  using namespace viewBonusGame_cpp;
  for (Button* treat : m_rgtreat) {
    double x = treat->x() - kSpeed * dsecond;
    // A treat turns back only when its whole width has passed the left edge, so it does not vanish
    // in sight.
    if (x < -treat->width()) {
      x = kWidthRoom;
      m_sound->play(m_sound->ksoundBonusTreatFail);
    }
    // The height depends on x alone. At x = 2880 the sine is 0, so a treat comes in at kYLane,
    // where addTreat placed it, both the first time and after each round.
    treat->setPosition(x, kYLane + kDyWave * std::sin((kWidthRoom - x) / 260));
  }
}

void ViewBonusGame::feedNext() {
  // The treat with the smallest x is the next to leave the room. Between two arrivals the list can
  // be empty, and then nothing is thrown.
  if (!m_rgtreat.empty()) feed(*std::ranges::min_element(m_rgtreat, {}, &Button::x));
}

// Throws a treat. Whichever it is, the coins come in the server's order.
void ViewBonusGame::feed(Triggering* button) {
  using namespace viewBonusGame_cpp;
  Ref<Button> treat = static_cast<Button*>(button);
  // A treat that is no longer in the list has been thrown already. Leaving here keeps it from
  // using up a second amount, so m_cfed stays within rgcoinTreat.
  if (!std::erase(m_rgtreat, treat)) return;
  // The index counts throws, not treats: if the third treat is tapped first, it gets amount 0.
  int32_t coins = m_mav->rgcoinTreat()[m_cfed++];
  Point half{treat->width() / 2, treat->height() / 2}, from{treat->x(), treat->y()};
  treat->setTouchable(false);
  // Positions are those of the top left corner, so half the size is taken off to bring the treat's
  // middle to the mouth.
  gamekit::throwObject(*this, treat, from, m_mascot->mouth() - half, kDtickThrow,
                       {this, &ViewBonusGame::onEaten, treat.get(), coins});
  showCoins(from + half, coins);
  m_sound->play(m_sound->ksoundBonusTreatSuccess);
  m_timerIdle.start(kDtickIdle, {this, &ViewBonusGame::playItself});
}

void ViewBonusGame::showCoins(Point at, int32_t coins) {
  // Keeps the number readable when a treat is tapped at the edge: a middle at x = -40 becomes 300,
  // and one at 2850 becomes 2580.
  at.x = std::clamp(at.x, 300., viewBonusGame_cpp::kWidthRoom - 300);
  Ref<LabelNumber> label = addCentered(mkLabelNumber(coins, styleSign(130, 0xFFE25A)), at);
  label->setTouchable(false);
  label->setFilter(mkFilter(glaze::Filter::glow(colorTextDarker)));
  mkTweener(label, 1400, &EasingCubic::easeIn)
      ->tweenTo("y", at.y - 200)
      ->tweenTo("alpha", 0)
      ->setComplete({label.get(), &DisplayObject::removeFromParent, true})
      ->start();
}

void ViewBonusGame::onEaten(Button* treat, int32_t coins) {
  treat->removeFromParent(true);
  m_mascot->react(true);
  m_sound->play(m_sound->ksoundBonusTreatHearts);
  m_labelTotal->countTo(m_coinsEaten += coins, 400);
  // Counts arrivals rather than throws, so the end waits for the treats still in the air and
  // m_coinsEaten is complete.
  if (++m_ceaten == m_mav->rgcoinTreat().size()) finish();
}

void ViewBonusGame::playItself() {
  feedNext();
  // This must follow feedNext, because feed sets the same timer to the long wait of 10 s. It also
  // keeps the game going when no treat was in sight.
  m_timerIdle.start(viewBonusGame_cpp::kDtickByItself, {this, &ViewBonusGame::playItself});
}

void ViewBonusGame::finish() {
  using gamekit::Celebration;
  // Otherwise playItself would go on starting itself again during the celebration.
  m_timerIdle.cancel();
  m_sound->play(m_sound->ksoundBonusEnd);
  Celebration::show(this, {kXMiddle, viewBonusGame_cpp::kYLane}, Celebration::Size::Big, LS("qy.videopoker.bonus.won"),
                    m_coinsEaten);
  after(this, Celebration::dtickShown(Celebration::Size::Big), {m_mav.get(), &MavRoomVideoPoker::bonusGameEnd});
}

}  // namespace videopoker
