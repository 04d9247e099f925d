/*
 * Plays out a spin whose result is settled beforehand by the seat's winnings: any amount above 0
 * is a win. The constructor builds the scene and the reels with their last symbols already in
 * place, and then delayed calls lead from spin to showResult and on to the owner's callback. The
 * reels merely slide to a position of 0, so the symbols chosen in addMachine are what decides the
 * picture at the end. Disposal stops the looping sounds, also if it comes in the middle of a spin.
 */
#include "games/fivecarddraft/views/SpriteJackpot.h"

#include "core/helpers/PRandom.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/fivecarddraft/views/SpriteBanner.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace spriteJackpot_cpp {

constexpr Rect kRcRibbon{0, 200, GAME_WIDTH, 300}, kRcMachine{720, 560, 1440, 940}, kRcMascot{60, 620, 660, 980};
constexpr Rect kRcAmount{860, 650, 1160, 190}, kRcReel{830, 890, 380, 480};
// Symbols count from 0 here but from 1 in the picture names, so the football is "symbol_1".
constexpr int kReels = 3, kSymbols = 4, kFootball = 0;
constexpr double kDxReel = 420, kSizeSymbol = 300, kDySymbol = 330;
constexpr int32_t kDtickBeforeSpin = 1600, kDtickFirstReel = 2200, kDtickBetweenReels = 600;

std::string txJackpot(std::string_view name) {
  return text("games/ferrowick_poker/jackpot/", name);
}

}  // namespace spriteJackpot_cpp

SpriteJackpot::SpriteJackpot(ViewOfDraft* owner, const ResultInfo& spinner, double coinJackpot,
                             const Callback<void()>& functionComplete)
    : ViewOfDraft(owner),
      m_spinner(spinner),
      m_coinJackpot(coinJackpot),
      m_fWon(spinner.seat.coinJackpotWinAmount > 0),
      m_functionComplete(functionComplete) {
  using namespace spriteJackpot_cpp;
  addQuad({0, 0, GAME_WIDTH, GAME_HEIGHT}, kNavy, 0.94);
  addRibbon("dlg_ribbon_jackpot", kRcRibbon.y);
  addLine(spinner.fClient ? Common::getString("jackpot.you_spin")
                          : Common::getString("jackpot.spins", spinner.seat.stPlayerName),
          kRcRibbon.grown(-200, 0), plain(110));
  addMachine();
  // The mascot waits at x = -740 and is 660 wide, so it is out of sight until it slides in. The
  // delay of 500 is that of its sound below.
  Ref<ImageX> mascot = addImage(txJackpot("mascot"), kRcMascot.moved(-800, 0));
  moveTo(mascot, "x", kRcMascot.x, 400, 500);

  m_sounds->chainSound(m_sounds->play(JACKPOT_ENGAGE), JACKPOT_PLAYER_TURN);
  m_sounds->playLoop(MUSIC_JACKPOT);
  after(this, 500, {m_sounds.get(), [](SoundManager* sounds) { sounds->play(JACKPOT_GIRL_APPEAR); }});
  after(this, kDtickBeforeSpin, {this, &SpriteJackpot::spin});
}

void SpriteJackpot::onDispose() {
  m_sounds->stop(JACKPOT_REEL_SPIN);
  m_sounds->fadeOut(MUSIC_JACKPOT, 600);
  ViewOfDraft::onDispose();
}

void SpriteJackpot::addMachine() {
  using namespace spriteJackpot_cpp;
  addImage(txJackpot("machine"), kRcMachine);
  addCounter(kRcAmount, {170, kYellow}, true)->setValue(m_coinJackpot);
  // In a spin that loses, at least this reel doesn't stop on a football.
  int ireelMissing = m_fWon ? -1 : randomIndex(kReels);
  for (int ireel = 0; ireel < kReels; ++ireel) {
    // A win puts a football on each reel. Otherwise the missing reel draws from 1 to 3, which
    // leaves out the football at 0, while the others draw from all four and may well show it.
    addReel(ireel, m_fWon ? kFootball : ireel == ireelMissing ? 1 + randomIndex(kSymbols - 1) : randomIndex(kSymbols));
  }
}

// Adds a reel. Its strip runs downwards, from the last symbol to the first.
void SpriteJackpot::addReel(int ireel, int isymbolLast) {
  using namespace spriteJackpot_cpp;
  Rect rc = kRcReel.moved(kDxReel * ireel, 0);
  addImage(txJackpot("reel"), rc);
  Ref<ViewOfDraft> window = addAt(make<ViewOfDraft>(this), {rc.x, rc.y});
  window->setClipRect(Rect{0, 8, rc.width, rc.height - 16});
  // Later reels have longer strips, 17, 22 and 27 symbols, to go with their longer spins.
  int csymbol = 17 + 5 * ireel;
  // The first strip starts at -330 * 17 = -5610, with symbol 17 in the window. At y = 0 the window
  // shows symbol 0, the one chosen as the last.
  Ref<ViewOfDraft> strip = m_rgstrip.emplace_back(window->addAt(make<ViewOfDraft>(this), {0, -kDySymbol * csymbol}));
  // One more symbol at either end fills the window's edges, since it is taller than the distance
  // between two symbols.
  for (int i = -1; i <= csymbol + 1; ++i) {
    strip->addImage(
        txJackpot(text("symbol_", (isymbolLast + kSymbols + i) % kSymbols + 1)),
        {(rc.width - kSizeSymbol) / 2, (rc.height - kSizeSymbol) / 2 + kDySymbol * i, kSizeSymbol, kSizeSymbol});
  }
}

void SpriteJackpot::spin() {
  using namespace spriteJackpot_cpp;
  m_sounds->playLoop(JACKPOT_REEL_SPIN);
  int32_t dtick = kDtickFirstReel;
  for (ViewOfDraft* strip : m_rgstrip) {
    mkTweener(strip, dtick, &EasingSine::easeOut)
        ->tweenTo("y", 0)
        ->setComplete({m_sounds.get(), [](SoundManager* sounds) { sounds->play(JACKPOT_REEL_DROP); }})
        ->start();
    dtick += kDtickBetweenReels;
  }
  // The reels stop after 2200, 2800 and 3400 ticks. The loop has then raised dtick to 4000, so the
  // result comes at 3700, 300 after the last stop.
  after(this, dtick - kDtickBetweenReels / 2, {this, &SpriteJackpot::showResult});
}

void SpriteJackpot::showResult() {
  m_sounds->stop(JACKPOT_REEL_SPIN);
  const std::string& stName = m_spinner.seat.stPlayerName;
  FString stResult = !m_fWon             ? Common::getString("jackpot.lost")
                     : m_spinner.fClient ? Common::getString("jackpot.you_won")
                                         : Common::getString("jackpot.won", stName);
  auto banner = make<SpriteBanner>(this, stResult, FString(), m_fWon ? kYellow : kWhite);
  addAt(banner, {0, spriteJackpot_cpp::kRcRibbon.y - 20 - SpriteBanner::kY})->sweepIn();
  m_sounds->play(m_fWon ? JACKPOT_WIN_BANNER : JACKPOT_LOSE_BANNER);
  // This is set before the return below, because the owner waits for the callback after a lost
  // spin too.
  after(this, SpriteBanner::kDtickSweep + (m_fWon ? 6500 : 2200), m_functionComplete);
  if (!m_fWon) return;

  m_sounds->play(JACKPOT_WIN);
  // A win is awarded whoever the player is, but the celebration is kept for the client's own.
  m_gamelogic->awardJackpot(m_spinner.seat.coinJackpotWinAmount, m_spinner.fClient);
  auto celebrate = [](SpriteJackpot* view) {
    Celebration::show(view, spriteJackpot_cpp::kRcMachine.center(), Celebration::Size::Grand,
                      Common::getString("top.jackpot"), view->m_spinner.seat.coinJackpotWinAmount);
  };
  if (m_spinner.fClient) after(this, 2 * SpriteBanner::kDtickSweep, {this, celebrate});
}

}  // namespace fivecarddraft
