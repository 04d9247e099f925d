/*
 * Shows the player's own dice, points and scores, and plays the roll as an animation around the
 * server's answer. When the state becomes RollingWaitingForServer the dice shake; they land once
 * they have shaken long enough and the state is Rolling. After that the playable dice are
 * selected, and when the state leaves Rolling the result is announced. A die ignores changes of
 * its model while it shakes, so the new values stay hidden until it lands. The board also
 * remembers which winnings it has announced, so that each is shown once.
 */
#include "games/dodadu/views/ViewGameBoardMe.h"

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "gamekit/effects/Celebration.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"
#include "games/dodadu/views/ViewScoreMeter.h"
#include "platform/glaze/Stage.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace dodadu {
namespace viewGameBoardMe_cpp {

using Assets = DodaduAssetManager;

// Boxes in the board, whose upper end lies under the top bar.
constexpr Rect kFrame{0, 220, 1017, 1690}, kName{330, 250, 650, 80};
constexpr Rect kBanked{330, 340, 310, 210}, kUnbanked{660, 340, 320, 210};
constexpr Rect kTray{30, 740, 700, 600}, kScore{50, 1370, 660, 86}, kBanner{5, 590, 730, 150};
constexpr Point kFeet{175, 700}, kMeter{985, 660}, kFirstDie{160, 910}, kStepDice{220, 265};
constexpr double kSideDie = 200, kLift = 26, kScaleAvatar = 0.66;
constexpr int kDicePerRow = 3;
constexpr int32_t kDtickShakeLeast = 700, kDtickTumble = 70, kDtickBetweenDice = 60, kDtickLanding = 200;

}  // namespace viewGameBoardMe_cpp

// A die

ViewDie::ViewDie(Autocleaner* owner, MavDie* die, MavGameState* state, Sounds* sounds)
    : ViewPanel(owner, DodaduAssetManager::kBold), m_die(die), m_state(state), m_sounds(sounds) {
  using namespace viewGameBoardMe_cpp;
  // The box is centred on the origin, from -100 to 100, so the die turns and pulses around its
  // middle.
  Rect box = Rect().grown(kSideDie / 2, kSideDie / 2);
  m_body->addChild(m_glow = addImage(Assets::tx("icons/die_glow"), box.grown(34, 34)));
  for (int32_t face = 1; face <= 6; ++face)
    m_body->addChild(m_faces.emplace_back(addImage(Assets::txOfDie(face), box)));
  addChild(m_body);
  // An invisible area for touches, from 26 above the die to its lower edge. It belongs to the view
  // and not to m_body, so it stays where it is when the body is raised or shaken.
  addAt(mkQuad(box.width, box.height + kLift, 0, 0), {box.x, box.y - kLift});
  onTouch({this, &ViewDie::onTouched});
  subscribeGlobal(die, {this, &ViewDie::refresh}, true);
}

// Faces count from 1 and the pictures from 0. A value outside 1 to 6 hides them all.
void ViewDie::showFace(int32_t face) {
  for (int32_t i = 0; i < std::ssize(m_faces); ++i) m_faces[i]->setVisible(i + 1 == face);
}

// Restores the full opacity first, since the die may have been on hold and faint.
void ViewDie::shake() {
  m_glow->setVisible(false);
  setAlpha(1);
  tumble();
}

// Shows a random face with a tilt of up to 0.45 and a shift of up to 18 sideways and 25 up or
// down, then starts the timer for the next one. The pending timer is also the sign that the die is
// shaking, which land and refresh test.
void ViewDie::tumble() {
  showFace(1 + randomIndex(6));
  m_body->setRotation((randomFraction() - 0.5) * 0.9);
  m_body->setPosition((randomFraction() - 0.5) * 36, (randomFraction() - 0.5) * 50);
  m_timerShake.start(viewGameBoardMe_cpp::kDtickTumble, {this, &ViewDie::tumble});
}

// Does nothing for a die that isn't shaking, so it can be called for all dice. The timer must be
// cancelled before refresh, which would otherwise return at once. The rotation is set back here
// because refresh doesn't touch it.
void ViewDie::land() {
  if (!m_timerShake.fPending()) return;
  m_timerShake.cancel();
  m_body->setRotation(0);
  refresh();
  if (!m_die->fOnHold()) pulse(m_body, 1.15, viewGameBoardMe_cpp::kDtickLanding);
}

void ViewDie::refresh() {
  // The values of a new roll can arrive while the die still shakes, and showing them now would
  // give the result away.
  if (m_timerShake.fPending()) return;
  showFace(m_die->dieValue());
  m_glow->setVisible(m_die->fSelected());
  m_body->setPosition(0, m_die->fSelected() ? -viewGameBoardMe_cpp::kLift : 0);
  setAlpha(m_die->fOnHold() ? 0.22 : 1);
  setTouchable(!m_die->fOnHold());
  setUseHandCursor(true);
}

void ViewDie::onTouched(glaze::TouchEvent& event) {
  // Taps count only while the player is choosing; at other times the dice just show the roll.
  if (!getTap(event, this) || !m_state->fChoosing()) return;
  stage()->touches().answeredBy(nullptr);  // otherwise the second click of a double click would undo the first
  m_die->command_toggle();
  // Read after the toggle, so the sound fits the state that the die has now.
  m_sounds->play(m_die->fSelected() ? DodaduAssetManager::SoundDiceSelect : DodaduAssetManager::SoundDiceDeselect);
}

// The board

ViewGameBoardMe::ViewGameBoardMe(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewPanel(owner, DodaduAssetManager::kBold), m_mav(mav), m_state(mav->gameStateMe), m_assets(assets) {
  using namespace viewGameBoardMe_cpp;
  addFrame(Assets::tx("frames/board"), kFrame);
  addAt(m_placeOfAvatar, kFeet)->setScale(kScaleAvatar);
  addText(FS(Pcache::playerMe()->name()), kName, {Assets::kMedium});
  auto addPoints = [&](const FString& st, const Rect& box, uint32_t color) {
    addFrame(Assets::tx("frames/well"), box);
    addText(st, {box.x, box.y + 15, box.width, 60}, {46});
    return addNumber(0, {box.x, box.y + 75, box.width, 120}, {Assets::kTitle, color});
  };
  m_labelBanked = addPoints(LS("qy.dodadu.banked"), kBanked, Assets::kGold);
  m_labelUnbanked = addPoints(LS("qy.dodadu.unbanked"), kUnbanked, Assets::kWhite);

  addFrame(Assets::tx("frames/tray"), kTray);
  for (int slot = 0; slot < NUM_DICE; ++slot) {
    // Three dice to a row: slot 4 is in column 1 and row 1, at 160 + 220 and 910 + 265, that is
    // (380, 1175). Each view stays with the die of its slot.
    Point at = kFirstDie + Point{slot % kDicePerRow * kStepDice.x, slot / kDicePerRow * kStepDice.y};
    m_dice.push_back(addAt(make<ViewDie>(this, m_state->rgDice()->getAt(slot), m_state, assets->sounds), at));
    m_dice.back()->setName(text("Die", slot + 1));
  }
  m_meter = addAt(make<ViewScoreMeter>(this, m_state, true), kMeter);

  // The handler needs the old state too, to tell the end of a roll from other changes.
  subscribeDetailed(m_state, m_state->prop_uiState, {this, &ViewGameBoardMe::onUiState});
  subscribeTrig(m_state, m_state->trig_moved, {this, &ViewGameBoardMe::onMoved});
  subscribe(m_state, m_state->prop_pointsBanked, {this, &ViewGameBoardMe::showPoints});
  subscribe(m_state, m_state->prop_pointsUnbankedDisplay, {this, &ViewGameBoardMe::showPoints});
  subscribeVector(m_state->rgScoresThisRoll(), {this, &ViewGameBoardMe::showScores});
}

void ViewGameBoardMe::setAvatar(DisplayObject* avatar) {
  m_placeOfAvatar->addChild(avatar);
}

// Directs the roll by the change of state. While the state is Rolling it leaves the dice alone,
// because landDice brings them down one by one. Any other state lands those that still shake, and
// the result is announced only if the state before was Rolling. A refused roll goes from waiting
// straight to another state and so ends without an announcement.
void ViewGameBoardMe::onUiState(Broadcast*, const Value& valueOld, const Value&) {
  using enum KwatusiUIState;
  showPoints();
  if (m_state->uiState() == RollingWaitingForServer) return shakeDice();
  if (m_state->uiState() == Rolling) return;
  for (ViewDie* die : m_dice) die->land();  // also after a refused roll
  if (valueOld.as<KwatusiUIState>() == Rolling) announceRoll();
}

// Shakes the dice that will be rolled: those that are left, or all.
void ViewGameBoardMe::shakeDice() {
  int cdieLeft = 0;
  for (MavDie* die : *m_state->rgDice()) cdieLeft += !die->fOnHold() && !die->fSelected();
  // With six dice, two on hold and one selected, three are left to roll. If none are left, or
  // there are no scores in this roll as at the start of a round, all are rolled.
  if (!cdieLeft || !m_state->rgScoresThisRoll()->length()) cdieLeft = NUM_DICE;
  // The first slots shake, whichever dice were selected, because the rolled dice take the lowest
  // slots and those on hold come after them. landDice relies on the same order.
  for (int slot = 0; slot < cdieLeft; ++slot) m_dice[slot]->shake();
  takeAway(m_banner);
  m_assets->sounds->play(DodaduAssetManager::SoundDiceShake);
  m_timerShake.start(viewGameBoardMe_cpp::kDtickShakeLeast, {this, &ViewGameBoardMe::landDice});
}

// Reacts to a finished move with sounds and banners. Banking returns early, as no dice have to
// land. Starting a round goes on to the last line, since it can bring a roll with it.
void ViewGameBoardMe::onMoved() {
  using Assets = DodaduAssetManager;
  if (m_state->actionTaken() == KwatusiGameAction::BankAndEndRound) {
    m_assets->sounds->play(Assets::SoundBankPoints);
    showBanner(LS("qy.dodadu.banner.banked"), Assets::kWhite);
    return announceWinnings();
  }
  if (m_state->actionTaken() == KwatusiGameAction::StartRound) {
    int32_t round = m_state->roundCurrent();
    bool fFinal = round == TOTAL_NUM_ROUNDS;
    if (round == 1) {
      // A new game forgets what was announced in the last one. Otherwise its first bonuses would
      // be set against the old total, and the same jackpot won again would pass unnoticed.
      m_coinsBonusShown = 0;
      m_kJackpotShown = nullptr;
    }
    m_assets->sounds->play(round == 1 ? Assets::SoundGameStart
                           : fFinal   ? Assets::SoundFinalRound
                                      : Assets::SoundRoundStart);
    m_meter->updatePayouts(m_mav->betPlayed());
  }
  // Whichever comes last lands the dice. If the answer comes after 300, the timer is pending and
  // lands them at 700. If it comes after 1200, the timer has already found the state not yet
  // Rolling, and this call lands them.
  if (!m_timerShake.fPending()) landDice();
}

// Shows the roll. Called when the dice have been shaken for long enough, and the server has answered.
void ViewGameBoardMe::landDice() {
  using namespace viewGameBoardMe_cpp;
  if (m_state->uiState() != KwatusiUIState::Rolling) return;
  m_assets->sounds->play(Assets::SoundDiceRoll);
  int32_t dtick = 1;
  // Stops at the first die on hold, since the rolled dice come before it. Three dice land after 1,
  // 61 and 121.
  for (int slot = 0; slot < NUM_DICE && !m_state->rgDice()->getAt(slot)->fOnHold(); ++slot) {
    after(this, dtick, {m_dice[slot].get(), &ViewDie::land});
    dtick += kDtickBetweenDice;
  }
  // Waits until the last die has landed and pulsed: with three dice this comes after 181 + 200 =
  // 381. Selecting earlier would raise dice that are still in motion.
  after(this, dtick + kDtickLanding, {m_state.get(), &MavGameState::selectAllPlayableDice});
}

void ViewGameBoardMe::announceRoll() {
  using Assets = DodaduAssetManager;
  if (m_state->uiState() == KwatusiUIState::Busted) {
    m_assets->sounds->play(Assets::SoundBust);
    showBanner(LS("qy.dodadu.banner.bust"), Assets::kRed);
  } else if (m_state->uiState() == KwatusiUIState::Dodadu) {
    m_assets->sounds->play(Assets::SoundDodadu);
    showBanner(LS("qy.dodadu.banner.dodadu"), Assets::kGold);
  }
  announceWinnings();
}

// Can be called after any move, as it announces just what is new. If 200 coins were shown and the
// bonus is now 500, it shows 300 and remembers 500, so a second call finds 0. The jackpot is
// compared by its pointer in the same way.
void ViewGameBoardMe::announceWinnings() {
  int64_t coins = m_mav->coinsBonus() - std::exchange(m_coinsBonusShown, m_mav->coinsBonus());
  if (coins > 0) showBonus(coins);
  const KwatusiJackpot* kjackpot = m_mav->kJackpotWon();
  if (std::exchange(m_kJackpotShown, kjackpot) == kjackpot || !kjackpot) return;
  m_assets->sounds->play(DodaduAssetManager::SoundJackpotWon);
  // The position is relative to the board, so the board's own x is subtracted to reach the middle
  // of the room.
  Celebration::show(this, {ViewRoom::widthRoom / 2 - x(), ViewRoom::heightRoom / 2}, Celebration::Size::Grand,
                    LS("qy.dodadu.banner.mega"), double(kjackpot->mega.coinsAt(m_mav->betPlayed())));
}

void ViewGameBoardMe::showBonus(int64_t coins) {
  using namespace viewGameBoardMe_cpp;
  // The bonus is shown below the scores.
  Ref<ViewPanel> bonus = addAt(make<ViewPanel>(this, Assets::kBold), {0, kFrame.bottom() - kBanner.bottom() - 25});
  bonus->addImage(Assets::tx("frames/banner_bonus"), kBanner);
  bonus->addText(LS("qy.dodadu.banner.bonus", HelperNumber::abbreviate(double(coins), 1, true)), kBanner.moved(0, -8),
                 {64});
  // The bonus stays for 2000, fades for 500 and is then removed, so these panels don't pile up on
  // the board.
  mkTweener(bonus, 500)
      ->tweenTo("alpha", 0)
      ->setDelay(2000)
      ->setComplete({bonus.get(), [](ViewPanel* faded) { faded->removeFromParent(true); }})
      ->start();
}

// Shows a banner until the next roll.
void ViewGameBoardMe::showBanner(const FString& st, uint32_t color) {
  using namespace viewGameBoardMe_cpp;
  takeAway(m_banner);
  // The panel sits at the middle of the banner and its contents lie around the origin, so the
  // pulse widens it evenly to all sides.
  m_banner = addAt(make<ViewPanel>(this, Assets::kBold), kBanner.center());
  addChild(m_meter);  // keeps the meter above the banner, in case it is widened
  Rect around = Rect().grown(kBanner.width / 2, kBanner.height / 2);
  m_banner->addImage(Assets::tx("frames/banner"), around);
  m_banner->addText(st, around.moved(0, -8), {Assets::kTitle, color});
  pulse(m_banner, 1.3, 400);
}

void ViewGameBoardMe::showPoints() {
  m_labelBanked->setValue(m_state->pointsBanked());
  m_labelUnbanked->setValue(m_state->pointsAtStake());
}

void ViewGameBoardMe::showScores() {
  using namespace viewGameBoardMe_cpp;
  takeAway(m_scores);
  // The list is made anew and put directly below the meter in the drawing order, so the meter
  // stays on top.
  addChildAt(m_scores = make<ViewPanel>(this, Assets::kBold), indexOf(m_meter));
  Rect line = kScore;
  for (MavScore* score : *m_state->rgScoresThisRoll()) {
    // The dice are 86 - 6 = 80 wide, so even a score with six dice takes 480 of the 660 and leaves
    // 180 for the points at the right.
    Rect die{line.x, line.y, line.height - 6, line.height - 6};
    for (MavDie* mavDie : score->rgDice) {
      m_scores->addImage(Assets::txOfDie(mavDie->dieValue()), die);
      die.x += die.width;
    }
    m_scores->addNumber(score->points, line, {Assets::kMedium, Assets::kWhite, Kalign::Right});
    line.y += line.height;
  }
}

}  // namespace dodadu
