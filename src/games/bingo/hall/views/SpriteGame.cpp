/*
 * Runs the screen of a round, driven by the phase of MavRoomBingo. When the phase becomes Playing,
 * build puts a new set of panels under m_round and fades the screen in; when it ends, the screen
 * fades out and hide takes m_round away. In between, setGameState and addBingBall pass news from
 * the server's state on to the panels, so both check first that there is a round to show. Keys and
 * clicks go the other way, to the cards and the power-ups.
 */
#include "games/bingo/hall/views/SpriteGame.h"

#include <algorithm>

#include "gamekit/effects/Celebration.h"
#include "games/bingo/hall/views/SpriteCard.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace spriteGame_cpp {

// Scale and places of the cards, by their number.
constexpr struct {
  // The row is the number of cards less one. With two cards, each is 1750 * 0.54 = 945 high, so
  // the first ends at 965 and the second starts at 1000.
  double scale;
  Point rgat[CardsInPlay::kCardsMost];
} kPlaces[] = {{1, {{470, 160}}},
               {0.54, {{915, 20}, {915, 1000}}},
               {0.5, {{450, 110}, {1428, 110}, {450, 1015}}},
               {0.5, {{450, 110}, {1428, 110}, {450, 1015}, {1428, 1015}}}};

constexpr Point kAtBalls{235, 440}, kAtWinners{2440, 310}, kAtMeter{2520, 1550};
constexpr Rect kRcPatternPanel{0, 0, 1230, 1290};
constexpr Point kAtPatternStart{810, 250}, kAtPatternEnd{85, 1800};
constexpr double kScalePatternEnd = 0.25, kYPatternHidden = 2010;

}  // namespace spriteGame_cpp

SpriteGame::SpriteGame(SpriteBingo* parent, MavRoomBingo* mav) : SpriteBingo(parent), m_mav(mav), m_hall(mav->hall) {
  // Takes the clicks that miss the panels, so that they don't reach what lies beneath.
  addPicture("game_bg", BingoConstants::kStage)->setTouchable(true);
  setVisible(false);
  subscribe(mav, mav->prop_kphase, {this, &SpriteGame::onPhase});
  mav->stateChanged.add({this, &SpriteGame::setGameState});
  mav->ballShown.add({this, &SpriteGame::addBingBall});
  mav->cards->cardWon.add({this, &SpriteGame::celebrate});
}

void SpriteGame::onPhase() {
  if (fActive()) return build();
  // Phases can also change when no round was built, and then there is nothing to fade. The panels
  // go only after the fade, so that they stay in view during it.
  if (m_round) fadeTo(this, 1, 0, {this, &SpriteGame::hide});
}

void SpriteGame::hide() {
  takeAway(m_round);
}

void SpriteGame::build() {
  using namespace spriteGame_cpp;
  KsoundBingo* sounds = m_hall->sounds;
  bool fClassic = m_hall->fClassic();
  fClassic ? sounds->stopMusic() : sounds->playMusic(sounds->MedievalGameMusic);
  sounds->play(sounds->GameStart);
  sounds->sayBoth(sounds->Ready, sounds->EyesDown);

  // The last round may still be here if its fade hasn't ended.
  takeAway(m_round);
  m_round = addPart({});
  addTexts();
  // The meter leaves less room for the winners and the board.
  int32_t crowWinner = fClassic ? 5 : 3;
  // The board starts below the last row of winners and fills the space that is left: down to 1950
  // in the classic theme, otherwise to 1535, just above the meter.
  double yBoard = kAtWinners.y + 90 + crowWinner * SpriteGameScreenWinners::kSizeRow.y;
  m_winners = m_round->addPart<SpriteGameScreenWinners>(kAtWinners, crowWinner);
  m_board = m_round->addPart<SpriteNumberBoard>(
      {kAtWinners.x, yBoard}, Point{SpriteGameScreenWinners::kSizeRow.x, (fClassic ? 1950 : kAtMeter.y - 15) - yBoard});
  if (!fClassic) m_round->addPart<SpritePowerupMeter>(kAtMeter, m_mav->powerups.get());
  m_balls = m_round->addPart<SpriteBallQueue>(kAtBalls);
  addCards();
  // Comes after the cards, because the panel starts out large and has to lie over them.
  addPatternPanel();
  // The labels and winners are still empty. This fills them from the present state, so it needs
  // every panel above to exist.
  setGameState();
  fadeTo(this, 0, 1);
}

void SpriteGame::addTexts() {
  // Only the classic theme has a label for the players, and only the other one has a shadow.
  // setGameState makes the same distinction and must stay in line with this.
  if (m_hall->fClassic()) {
    m_labelRemaining = m_round->addText({}, {2440, 90, 420, 180}, {67});
    m_labelPlayers = m_round->addText({}, {2440, 1975, 420, 60}, plain(47));
    m_round->addText(LS("qy.bingo.in_room"), {2440, 2025, 420, 60}, plain(47, 0xD9C7FF));
  } else {
    m_round->addText(LS("qy.bingo.remaining_bingos"), {2440, 85, 420, 100}, {46, 0x85282D});
    m_labelRemainingShadow = m_round->addText({}, {2445, 190, 420, 100}, plain(85, 0x1E3DBD));
    m_labelRemaining = m_round->addText({}, {2440, 185, 420, 100}, plain(85));
  }
}

void SpriteGame::addCards() {
  using namespace spriteGame_cpp;
  int32_t ccard = m_mav->cards->getNumCards();
  // With no cards the loop doesn't run, so the row -1 is never read. More cards than kPlaces has
  // rows would read past its end.
  for (int32_t icard = 0; icard < ccard; ++icard) {
    Point at = kPlaces[ccard - 1].rgat[icard];
    Ref<SpriteCard> card = m_round->addPart<SpriteCard>(at, m_hall.get(), m_mav->cards.get(), icard,
                                                        kAtMeter + SpritePowerupMeter::kAtSeat);
    card->setScale(kPlaces[ccard - 1].scale);
    // The card already has its final place. The tween starts it one stage height above and lets it
    // fall there.
    m_round->tween(card, 1500, &EasingBounce::easeOut)->tweenFrom("y", at.y - BingoConstants::STAGE_HEIGHT)->start();
  }
}

// The pattern is first shown large. Then it shrinks into its corner, and its frame becomes invisible, but still takes
// clicks.
void SpriteGame::addPatternPanel() {
  using namespace spriteGame_cpp;
  m_panelPattern = m_round->addPart(kAtPatternStart);
  Ref<ButtonText> frame =
      m_panelPattern->addKey("pattern_rotator_bg", kRcPatternPanel, {this, &SpriteGame::togglePattern});
  // The frame works as a toggle, so a double click would otherwise cancel itself.
  frame->countDoubleClickOnce();
  m_panelPattern->addText(GameState::nameOfPattern(m_hall->gamestate.patternNumberCurrent),
                          {0, 20, kRcPatternPanel.width, 200}, heavy(146, kColorGold));
  m_panelPattern->addText(LS("qy.bingo.bingo_on"), {0, 200, kRcPatternPanel.width, 200}, {146});
  m_rotator = m_panelPattern->addPart<SpritePatternRotator>({215, 415}, 800.);
  m_rotator->showRotatorAnimation(true);
  // Clicks are off until the panel has arrived, since togglePattern moves the same y as the tween
  // below. The frame is gone by 1650 ms, before the move ends at 2000 ms.
  m_panelPattern->setTouchable(false);
  m_round->tween(frame, 150)->setDelay(1500)->tweenTo("alpha", 0.01)->start();
  m_round->tween(m_panelPattern, 2000)
      ->tweenTo("x", kAtPatternEnd.x)
      ->tweenTo("y", kAtPatternEnd.y)
      ->tweenTo("scaleX", kScalePatternEnd)
      ->tweenTo("scaleY", kScalePatternEnd)
      ->setComplete({m_panelPattern.get(), &SpriteBingo::setTouchable, true})
      ->start();
}

void SpriteGame::togglePattern() {
  using namespace spriteGame_cpp;
  // The rotator's visibility is the only record of whether the pattern is open.
  bool fShow = !m_rotator->fVisible();
  m_rotator->showRotatorAnimation(fShow);
  m_round->tween(m_panelPattern, 250)->tweenTo("y", fShow ? kAtPatternEnd.y : kYPatternHidden)->start();
}

void SpriteGame::setGameState() {
  const GameState& state = m_hall->gamestate;
  // The handler stays connected between rounds, when the labels and panels it writes to may be
  // gone.
  if (!fActive() || fDisposed() || state.fWaiting()) return;
  m_winners->updateWinners(state.rgbingplayerWinner);
  int32_t cBingo = std::max(state.getBingosRemaining(), 0), cplayer = state.cPlayerTotalGame;
  if (!m_hall->fClassic()) {
    for (const auto& label : {m_labelRemainingShadow, m_labelRemaining}) label->setSt(FS(text(cBingo)));
    return;
  }
  m_labelRemaining->setSt(cBingo == 1 ? LS("qy.bingo.remaining_singular") : LS("qy.bingo.remaining", cBingo));
  m_labelPlayers->setSt(cplayer == 1 ? LS("qy.bingo.players_singular") : LS("qy.bingo.players", cplayer));
}

void SpriteGame::addBingBall(Bingval bingval) {
  if (!m_round || fDisposed()) return;
  m_balls->addBingball(bingval);
  m_board->light(bingval);
  // The cards themselves haven't changed, but SpriteCard::update also depends on the numbers
  // called: for the reach of a square and for the lights and the bingo button.
  for (const Card& card : m_mav->cards->rgcard()) m_mav->cards->cardChanged.fire(card);
}

void SpriteGame::celebrate(const Card& card) {
  using Size = gamekit::Celebration::Size;
  // The size depends on the prize in relation to coinsPerCard. At 100 per card, a prize of 2500 is
  // Grand, 800 is Big and 700 is Small.
  double times = card.coinWon / m_hall->coinsPerCard;
  Size size = times >= 25 ? Size::Grand : times >= 8 ? Size::Big : Size::Small;
  gamekit::Celebration::show(this, {1420, 1000}, size, LS("qy.bingo.bingo"), card.coinWon);
  m_hall->fAnimating = true;
  // Clears the flag when the celebration has run its time. The callback is bound to the hall, and
  // doesn't need this sprite.
  m_timerCelebration.start(gamekit::Celebration::dtickShown(size),
                           {m_hall.get(), [](BingoStatics* hall) { hall->fAnimating = false; }});
}

void SpriteGame::onKey(int code) {
  const std::vector<Card>& rgcard = m_mav->cards->rgcard();
  if (!fActive()) return;
  // The first test keeps the index from being negative, the second ignores keys beyond the last
  // card: with two cards, '3' gives 2 < 2 and does nothing.
  if (code >= '1' && code - '1' < std::ssize(rgcard)) m_mav->cards->callBingo(rgcard[code - '1'].cardid);
  if (code == platform::key::Space) m_mav->powerups->command_claim();
}

}  // namespace bingo::hall
