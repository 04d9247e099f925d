/*
 * Shows the lobby between rounds: three columns for the host, the next game and the extras, with
 * tables and popups above them. The phase decides between show and hide; while the lobby is shown,
 * update follows the server's state and a timer follows the clock. Popups live in the layer
 * m_popups, and weak references tell which of them are up, so that they can give way to each
 * other. Buying leads from showBuyCards through onBuyCards, with the power-ups in between if the
 * theme isn't classic, to the welcome in onShow and the offer to join early.
 */
#include "games/bingo/hall/views/SpriteLobby.h"

#include <algorithm>

#include "display/text_rendering/UpperCase.h"
#include "games/bingo/hall/views/SpriteLobbyTables.h"
#include "platform/glaze/Shapes.h"

namespace bingo::hall {
namespace spriteLobby_cpp {

using Self = SpriteLobby;

// The panels of the background picture: two for the header, and one behind each of the three columns.
constexpr Rect kRcHeaderLeft{340, 70, 1700, 150}, kRcHeaderRight{1940, 70, 760, 150};
constexpr Rect kRcHost{150, 330, 720, 1380}, kRcNextGame{980, 330, 920, 1380}, kRcExtras{2010, 330, 720, 1380};
// The middle of the second column: 980 + 920 / 2 = 1440.
constexpr Point kAtCardIcons{1440, 800};
// The clock is read ten times a second, so a new second appears with little delay.
constexpr int32_t kDtickTick = 100, kSecondsOfCountdown = 5;

// A row that lies `dy` below the top of a column.
constexpr Rect rowOf(const Rect& column, double dy, double height) {
  // For example, rowOf(kRcNextGame, 620, 100) is {980, 950, 920, 100}.
  return {column.x, column.y + dy, column.width, height};
}

template <class Popup>
bool fUp(const Weak<Popup>& popup) {
  // The reference is null once the popup is gone, but a popup that has been hidden may still
  // exist. So both tests are needed.
  return popup && popup->fShown();
}

template <class Popup>
void dismiss(const Weak<Popup>& popup) {
  // Does nothing if the popup is gone, so callers needn't check.
  if (popup) popup->hide();
}

}  // namespace spriteLobby_cpp

SpriteLobby::SpriteLobby(SpriteBingo* parent, MavRoomBingo* mav) : SpriteBingo(parent), m_mav(mav), m_hall(mav->hall) {
  using namespace spriteLobby_cpp;
  addPicture("lobby_bg", BingoConstants::kStage);
  m_labelLeft = addText({}, kRcHeaderLeft, heavy(92, 0xFFFFFF, Kalign::Left));
  m_labelRight = addText({}, kRcHeaderRight, heavy(92, kColorGold, Kalign::Right));
  addHost();
  addNextGame();
  // In the classic theme there are no labels for power-ups, and updatePowerupCounts then loops
  // over an empty list.
  m_hall->fClassic() ? addStyles() : addPowerups();
  m_tables = addPart<SpriteLobbyTables>({}, m_hall.get(), SpriteLobbyTables::Tapped{this, &Self::onTableTapped});
  // Added last, so that popups cover the columns and the tables.
  m_popups = addPart({});

  // The handlers write to the parts made above, so they are connected only now.
  subscribe(mav, mav->prop_kphase, {this, &Self::onPhase});
  mav->stateChanged.add({this, &Self::update});
  mav->roundOver.add({this, &Self::showGameOverState});
  mav->giftGiven.add({m_tables.get(), &SpriteLobbyTables::awardTableCharm});
  mav->lobby->waitChanged.add({this, &Self::onWaitChanged});
  mav->lobby->cardsBought.add({this, &Self::onBuyCards});
  mav->lobby->joinRefused.add({this, &Self::onJoinRefused});
  mav->lobby->joinUnanswered.add({this, &Self::showJoinChoice});
  mav->lobby->powerupsChanged.add({this, &Self::updatePowerupCounts});
}

SpriteLobby::~SpriteLobby() = default;

// The parts.

void SpriteLobby::addHost() {
  using namespace spriteLobby_cpp;
  // The point on which the host stands: (510, 1520). Spotlights and ropes are placed relative to
  // it. The spotlights are added before the host and so shine behind him, the ropes after him and
  // so hang in front.
  Point foot{kRcHost.center().x, kRcHost.y + 1190};
  if (m_hall->fClassic()) {
    for (double side : {-1, 1})
      m_rgspotlight.push_back(addPart<SpriteSpotlight>(foot + Point{side * 230, -1050}, side));
  }
  addText(LS("qy.bingo.announcer"), rowOf(kRcHost, 30, 110), {76, kColorGold});
  m_host = addPictureAt("lobby_host_female", foot);
  // With the pivot at the bottom centre, the picture stands on the foot point instead of being
  // centred on it.
  m_host->alignPivot(0.5, 1);
  if (m_hall->fClassic()) {
    // One picture serves both sides: the scale is 1 on the left and -1, mirrored, on the right.
    for (double side : {-1, 1}) addPictureAt("lobby_rope", foot + Point{side * 250, -110})->setScaleX(-side);
  }
  m_labelHost = addText({}, rowOf(kRcHost, 1230, 120).grown(-130, 0), heavy(76));
  addKey("button_arrow", {kRcHost.right() - 160, kRcHost.y + 1230, 120, 120}, {this, &Self::switchHost});
  // Replaces the picture chosen above and fills in the name, according to the current voice.
  showHost();
}

void SpriteLobby::addNextGame() {
  using namespace spriteLobby_cpp;
  addText(LS("qy.bingo.next_game"), rowOf(kRcNextGame, 30, 110), {76, kColorGold});
  addText(LS("qy.bingo.waiting_for_round"), rowOf(kRcNextGame, 150, 140).grown(-60, 0), plain(50));
  m_labelCards = addText({}, rowOf(kRcNextGame, 620, 100), {72});
  // Sits where the card icons will appear. update shows it only while the player has no cards.
  m_buttonBuyCards = addKey("button", {kAtCardIcons.x - 200, kAtCardIcons.y - 60, 400, 155},
                            {this, &Self::showBuyCards}, LS("qy.bingo.buy_cards"));
  addText(LS("qy.bingo.pattern"), rowOf(kRcNextGame, 760, 90), {64, kColorGold});
  m_labelPattern = addText({}, rowOf(kRcNextGame, 850, 80), plain(56));
  m_rotator = addPart<SpritePatternRotator>({kRcNextGame.center().x - 190, kRcNextGame.y + 950}, 380.);
}

void SpriteLobby::addStyles() {
  using namespace spriteLobby_cpp;
  addText(LS("qy.bingo.card_style"), rowOf(kRcExtras, 30, 110), {76, kColorGold});
  addPictureAt("lobby_card", {kRcExtras.center().x, kRcExtras.y + 410}, 1.6);
  addText(LS("qy.bingo.daub_style"), rowOf(kRcExtras, 760, 110), {76, kColorGold});
  addPictureAt("tile_daub", {kRcExtras.center().x, kRcExtras.y + 1090}, 1.2);
}

void SpriteLobby::addPowerups() {
  using namespace spriteLobby_cpp;
  addText(LS("qy.bingo.powerups"), rowOf(kRcExtras, 30, 110), {76, kColorGold});
  // Each tier takes one row, with its title above the first slot. When iRarity reaches kPerTier,
  // the tier is 1, the slot is 0 and dy is 490. The labels are stored in order of rarity, and
  // updatePowerupCounts relies on that.
  for (int32_t iRarity = 0; iRarity < TOTAL_POWERUPS; ++iRarity) {
    Kpowerups kpowerup = fromRarity(iRarity);
    int32_t itier = iRarity / kPerTier, islot = iRarity % kPerTier;
    double dy = 160 + itier * 330;
    if (islot == 0) addText(LS(text("qy.bingo.", "powerups_", kTiers[itier])), rowOf(kRcExtras, dy, 80), {58});
    Rect rc{kRcExtras.x + 80 + islot * 205, kRcExtras.y + dy + 90, 150, 150};
    addKey(getIconImageSt(kpowerup), rc, {this, &Self::showPowerup, kpowerup});
    m_rglabelNumPowerups.push_back(addNumber(0, {rc.x, rc.bottom(), rc.width, 64}, plain(52, kColorGold)));
  }
  addKey("button", {kRcExtras.center().x - 200, kRcExtras.y + 1180, 400, 155}, {this, &Self::showBuyPowerups},
         LS("qy.bingo.buy_more"));
}

// Following the round.

void SpriteLobby::onPhase() {
  m_mav->kphase() == Kphase::Playing ? hide() : show();
}

void SpriteLobby::show() {
  // Several phases lead here, so music, lights and timer start only if the lobby was hidden. The
  // steps after this block run each time.
  if (!std::exchange(m_fShown, true)) {
    // If the lobby is still fading out, the new fade starts from the alpha it has reached, which
    // avoids a jump.
    fadeTo(this, fVisible() ? alpha() : 0, 1);
    m_hall->sounds->playMusic(m_hall->sounds->LobbyMusic);
    if (m_hall->fPowerupsEnabled()) m_mav->lobby->updatePowerupInventory();
    for (SpriteSpotlight* spotlight : m_rgspotlight) spotlight->show(true);
    onTick();
  }
  m_rotator->showRotatorAnimation(true);
  spriteLobby_cpp::dismiss(m_popupPowerup);
  showBuyCards();
}

void SpriteLobby::hide() {
  m_fShown = false;
  // onTick starts its own timer again, so it would go on throughout the round if it weren't
  // cancelled.
  m_timerTick.cancel();
  for (SpriteSpotlight* spotlight : m_rgspotlight) spotlight->show(false);
  m_popups->removeChildren(true);
  // The popups have been taken out of their layer. Clearing the references keeps fUp from finding
  // one of them when the lobby returns.
  m_popupPickCards = m_popupRoundOver = m_popupBuyPowerups = m_popupPowerup = m_popupWait = nullptr;
  m_popupCountdown = nullptr;
  // The rotator runs until the fade is over, so the pattern doesn't vanish early.
  fadeTo(this, 1, 0, {m_rotator.get(), &SpritePatternRotator::showRotatorAnimation, false});
}

void SpriteLobby::update() {
  if (!m_fShown || fDisposed()) return;
  const GameState& state = m_hall->gamestate;
  handleCountdown();
  m_tables->populateTables();
  // While waiting, the pattern of the coming round is of interest, otherwise that of the round in
  // progress.
  m_labelPattern->setSt(
      GameState::nameOfPattern(state.fWaiting() ? state.patternNumberNext : state.patternNumberCurrent));

  int32_t ccard = m_mav->cards->getNumCards();
  // The rest is needed only when the number of cards has changed, though update runs on every
  // change of state.
  if (std::exchange(m_ccardShown, ccard) == ccard) return;
  takeAway(m_cardIcons);
  m_cardIcons = addPart<SpriteCardIcons>(spriteLobby_cpp::kAtCardIcons, ccard);
  // The new icons were added on top of everything. Adding the layer of popups again moves it back
  // above them.
  addChild(m_popups);
  m_labelCards->setSt(ccard ? nameOfCards(ccard) : FString::Empty);
  m_buttonBuyCards->setVisible(ccard == 0);
}

void SpriteLobby::setHeaderText(const FString& stLeft, const FString& stRight) {
  m_labelLeft->setSt(stLeft);
  m_labelRight->setSt(stRight);
}

void SpriteLobby::onTick() {
  // The timer runs once per start, so each tick orders the next. The header is refreshed only when
  // the second differs from the one shown.
  m_timerTick.start(spriteLobby_cpp::kDtickTick, {this, &SpriteLobby::onTick});
  if (m_hall->gamestate.secondsRemaining() != m_secondsShown) handleCountdown();
}

// Chooses the header by the first case that fits: a round in progress, too few players, no time
// left, or the countdown. Only the last can open the countdown popup, and the others dismiss it.
void SpriteLobby::handleCountdown() {
  using namespace spriteLobby_cpp;
  const GameState& state = m_hall->gamestate;
  int32_t seconds = state.secondsRemaining(), cBingo = std::max(state.getBingosRemaining(), 0);
  // With a minimum of 3 players and 1 in the lobby, 2 are missing. Zero or less means that there
  // are enough.
  int32_t cplayerMissing = state.cMinPlayersToStart - state.cPlayerTotalLobby;
  // Both update and onTick call this, perhaps within the same second. The exchange lets only the
  // first call count as new, so that the sound isn't repeated.
  bool fNewSecond = std::exchange(m_secondsShown, seconds) != seconds, fCounting = false;

  if (m_hall->fGameAlreadyStarted) {
    setHeaderText(LS("qy.bingo.in_progress"),
                  cBingo == 1 ? LS("qy.bingo.bingos_to_go_singular") : LS("qy.bingo.bingos_to_go", cBingo));
  } else if (cplayerMissing > 0) {
    setHeaderText(cplayerMissing == 1 ? LS("qy.bingo.waiting_for_more_players_singular")
                                      : LS("qy.bingo.waiting_for_more_players", cplayerMissing));
  } else if (seconds == 0) {
    setHeaderText(LS("qy.bingo.starting_now"));
  } else {
    setHeaderText(LS("qy.bingo.round_starts"), FS(text(seconds)));
    fCounting = seconds <= kSecondsOfCountdown;
  }

  if (!fCounting) return dismiss(m_popupCountdown);
  if (!fNewSecond) return;
  m_hall->sounds->play(m_hall->sounds->Countdown);
  // Choosing cards and the result of a round take precedence over the countdown, which in turn
  // replaces the offer of power-ups. The sound is heard in any case.
  if (!fUp(m_popupPickCards) && !fUp(m_popupRoundOver) && !fUp(m_popupCountdown)) {
    dismiss(m_popupBuyPowerups);
    m_popupCountdown = showPopup<SpriteLobbyPopupRoundCountdown>().get();
  }
  // Tested again, because the popup may not have been opened above.
  if (fUp(m_popupCountdown)) m_popupCountdown->setLabelSeconds(seconds);
}

void SpriteLobby::showHost() {
  const Kbingvoice& voice = Kbingvoice::current();
  m_host->setTexture(m_assets->getTexture(voice.fMale() ? "lobby_host_male" : "lobby_host_female"));
  m_labelHost->setSt(FS(upperCase(voice.stName)));
}

// The order matters: the voice is changed first, then its sounds are loaded, and only then does
// the new host speak.
void SpriteLobby::switchHost() {
  Kbingvoice::setNextVoice();
  m_hall->sounds->reloadAudioAnnouncer();
  m_hall->sounds->say(KsoundBingo::Ready);
  showHost();
}

void SpriteLobby::updatePowerupCounts() {
  for (int32_t iRarity = 0; const Ref<LabelNumber>& label : m_rglabelNumPowerups) {
    label->setValue(m_mav->lobby->powerupInventory().getNumPowerups(fromRarity(iRarity++)));
  }
}

// Popups.

template <class Popup, class... Args>
Ref<Popup> SpriteLobby::showPopup(Args&&... args) {
  // The layer holds the popup. The m_popup members take only a weak reference from the result, so
  // they don't keep it alive.
  Ref<Popup> popup = m_popups->addPart<Popup>({}, std::forward<Args>(args)...);
  popup->show();
  return popup;
}

FString SpriteLobby::inThemesCase(const FString& st) const {
  return m_hall->fClassic() ? FS(upperCase(st.toString())) : st;
}

void SpriteLobby::showBuyCards() {
  using namespace spriteLobby_cpp;
  const PlayerCards& cards = *m_mav->cards;
  // Comes here each time the lobby is shown and after the result of a round. It does nothing if
  // the player has cards, if an answer about cards is pending, or if one of these two popups is
  // up.
  if (fUp(m_popupPickCards) || fUp(m_popupRoundOver) || cards.fWaitingForServerCards || cards.getNumCards() > 0) return;
  dismiss(m_popupCountdown);
  m_popupPickCards = showPopup<SpriteLobbyPopupPickCards>(m_mav.get()).get();
  m_hall->sounds->say(KsoundBingo::HowMany);
}

void SpriteLobby::onBuyCards() {
  spriteLobby_cpp::dismiss(m_popupPickCards);
  // Replaces the button by the card icons before the next popup opens.
  update();
  // Without power-ups the welcome follows directly. Otherwise onShow is called when the popup for
  // power-ups is done.
  m_hall->fClassic() ? onShow() : showBuyPowerups();
}

void SpriteLobby::showBuyPowerups() {
  m_popupBuyPowerups =
      showPopup<SpriteLobbyPopupBuyPowerups>(m_mav->lobby.get(), Done{this, &SpriteLobby::onShow}).get();
}

void SpriteLobby::showPowerup(Kpowerups kpowerup) {
  m_popupPowerup = showPopup<SpriteLobbyPopupPowerup>(kpowerup).get();
}

void SpriteLobby::onShow() {
  // The cards are tested first, so that takeWelcome isn't called for a player who has none yet.
  if (m_mav->cards->getNumCards() == 0 || !m_mav->lobby->takeWelcome()) return;
  showPopup<SpriteLobbyPopupOk>(inThemesCase(LS("qy.bingo.welcome")), inThemesCase(LS("qy.bingo.in_line")),
                                Done{this, &SpriteLobby::offerJoin});
}

void SpriteLobby::offerJoin() {
  if (m_hall->gamestate.canJoinEarly()) showJoinChoice();
}

void SpriteLobby::showJoinChoice() {
  // The phase may have moved on while the welcome was being read or an answer was awaited, and
  // then the offer makes no sense.
  if (m_mav->kphase() != Kphase::Outside) return;
  showPopup<SpriteLobbyPopupOkChoice>(inThemesCase(LS("qy.bingo.join_now_header")),
                                      inThemesCase(LS("qy.bingo.join_now_body")), LS("qy.bingo.wait"),
                                      LS("qy.bingo.play_now"), Done{m_mav->lobby.get(), &MavLobby::command_joinEarly});
}

void SpriteLobby::onJoinRefused(const FString& stReason) {
  showPopup<SpriteLobbyPopupOk>(LS("qy.bingo.oops"), inThemesCase(stReason), Done());
}

void SpriteLobby::onWaitChanged() {
  // The old notice goes first, so there is at most one. If stWait gives nothing to show, none
  // follows.
  spriteLobby_cpp::dismiss(m_popupWait);
  if (const FString& st = m_mav->lobby->stWait()) m_popupWait = showPopup<SpriteLobbyPopupWait>(st).get();
}

void SpriteLobby::onTableTapped(int32_t itable) {
  showPopup<SpriteLobbyPopupMoveTables>(m_mav.get(), m_hall->gamestate.bingtables.rgbingtable[itable].tableid, itable);
}

void SpriteLobby::showGameOverState() {
  // showBuyCards refuses to open while this popup is up, so it is called once the player is done
  // with the result.
  m_popupRoundOver = showPopup<SpriteLobbyPopupRoundOver>(m_hall.get(), Done{this, &SpriteLobby::showBuyCards}).get();
  m_hall->sounds->play(m_hall->sounds->Applause);
}

}  // namespace bingo::hall
