/*
 * Builds the room's screen once its pictures have loaded, then keeps it in step with the Mavs.
 * Loading runs from onReady through onManifestLoaded to buildUI, which creates the widgets,
 * subscribes to the Mavs and only then starts the room. After that, signals drive everything:
 * onChanged refreshes the parts that depend on general state, while the other handlers take away
 * one panel or effect and make it anew if the Mav still wants it. Touches and keys become commands
 * to the Mavs, so views change only when the answer comes back, apart from tooltips and help
 * pages.
 */
#include "games/live_betting/views/ViewRoomLiveBetting.h"

#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "gamekit/effects/Sounds.h"
#include "games/live_betting/views/ViewEntryHistory.h"
#include "games/live_betting/views/ViewGameList.h"
#include "games/live_betting/views/ViewHelpDialog.h"
#include "games/live_betting/views/ViewLightningBetDialog.h"
#include "games/live_betting/views/ViewPrompts.h"
#include "games/live_betting/views/ViewTopBarMain.h"
#include "games/live_betting/views/ViewTutorials.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "rooms/social_rooms/views/chat_bubble/ViewChatBubble.h"
#include "services/tweening/Tweener.h"

namespace live_betting {

namespace viewRoomLiveBetting_cpp {

constexpr Rect kBetButton{2380, 1840, 450, 270};

}  // namespace viewRoomLiveBetting_cpp

// Only stores what it is given. The widgets stay null until buildUI, so handlers that use them are
// subscribed there and not here.
ViewRoomLiveBetting::ViewRoomLiveBetting(Autocleaner* owner, MavRoomLiveBetting* mav,
                                         const Loaded& functionLoadComplete)
    : ViewRoomClubBase(owner, mav, {Kclub::LiveBetting, "games/live_betting", {}, false}, nullptr),
      m_mav(mav),
      m_functionLoadComplete(functionLoadComplete) {}

ViewRoomLiveBetting::~ViewRoomLiveBetting() = default;

void ViewRoomLiveBetting::onReady() {
  // m_sounds also marks that loading has begun, so a second call doesn't load and build everything
  // twice.
  if (m_sounds) return;
  m_sounds = make<Sounds>(this);
  ManifestTexture::loadBatch(this, {"gamelogos/manifest"}, {this, &ViewRoomLiveBetting::onManifestLoaded});
}

void ViewRoomLiveBetting::onManifestLoaded() {
  // Both atlases are requested before the wait, so that buildUI finds the pictures of each.
  txman()->useAtlas(tx("main"));
  txman()->useAtlas(tx("coin"));
  txman()->waitForAssetsToLoad({this, &ViewRoomLiveBetting::buildUI});
}

// The order of adding is the order of layers, from back to front. The widgets must all exist
// before followMavs, because the handlers use them unchecked.
void ViewRoomLiveBetting::buildUI() {
  // The ambience starts from the callback, since it can't loop before its sound has loaded.
  KsoundLiveBetting::loadAll(this,
                             {m_sounds.get(), [](Sounds* sounds) { sounds->loop(KsoundLiveBetting::AmbienceLoop); }});
  m_imageShade = Put::at(this, mkImage(tx("frames/background_overlay"), widthRoom, heightRoom), {0, 0});
  m_imageShade->setTouchable(false);
  m_imageShade->setVisible(false);
  addChild(m_viewTopBarMain = make<ViewTopBarMain>(this, m_mav));
  // Both lists are made up front and found by sport later. A sport without a list here would make
  // the at() in offerTutorial throw.
  for (const KSport* ksport : {&KSport::ProBaseball, &KSport::ProFootball})
    addChild(m_mp_ksport_list[ksport] = make<ViewGameList>(this, m_mav, ksport));
  addBetButton();
  addChild(m_effects = make<Container>());
  addChild(m_panels = make<Container>());
  // Made before the prompts, which need it, but added after them so that tooltips lie above the
  // dialog.
  m_tutorials = make<ViewTutorials>(this, m_mav);
  addChild(m_prompts = make<ViewPrompts>(this, m_mav, m_tutorials));
  addChild(m_tutorials);
  followMavs();
  // Comes after the subscriptions, so that the first changes it causes are not missed.
  m_mav->command_start();
  m_functionLoadComplete.callback()();
}

void ViewRoomLiveBetting::addBetButton() {
  using viewRoomLiveBetting_cpp::kBetButton;
  // Added before the button, so the glow lies behind it.
  m_imageBetOutline = Put::center(this, mkImage(tx("buttons/bet_aura")), kBetButton.center());
  m_imageBetOutline->setTouchable(false);
  m_buttonBet = mkButton(buildButton("bet").colorDisabled(0x909090).finish(), nullptr, kBetButton.width,
                         kBetButton.height, {m_mav->mavBet.get(), &MavBet::command_bet});
  Put::at(this, m_buttonBet, {kBetButton.x, kBetButton.y});
  m_labelBet = Put::at(m_buttonBet, mkLabel({}, KText::LabelBet, kBetButton.width, 130), {0, 0});
  m_labelPeriod = Put::at(m_buttonBet, mkLabel({}, white(KText::Label70), kBetButton.width, 110), {0, 130});
  m_labelBet->setTouchable(false);
  m_labelPeriod->setTouchable(false);
}

void ViewRoomLiveBetting::followMavs() {
  using Self = ViewRoomLiveBetting;
  MavLightning* lightning = m_mav->mavLightning;
  MavEntries* entries = m_mav->mavEntries;
  subscribeTrig(m_mav, m_mav->trig_changed, {this, &Self::onChanged});
  subscribe(m_mav, m_mav->prop_fHelpShown, {this, &Self::onHelp});
  subscribeTrig(lightning, lightning->trig_outcome, {this, &Self::onLightningBet});
  subscribeTrig(lightning, lightning->trig_called, {this, &Self::onCalled});
  subscribe(entries, entries->prop_fTicketShown, {this, &Self::onTicket});
  subscribe(entries, entries->prop_fOpen, {this, &Self::onEntryHistory});
  subscribeTrig(entries, entries->trig_collecting, {this, &Self::onCollecting});
  subscribeTrig(entries, entries->trig_collected, {this, &Self::onCollected});
  // When one tooltip goes, the next one that is due gets its turn.
  subscribeTrig(m_tutorials, m_tutorials->trig_hidden, {this, &Self::offerTutorialSoon});
  onTouch({this, &Self::onTouched});
  onKeyPressed({this, &Self::onKey});
}

// Also called after the help or the entries open or close, because the glow, the chat bubbles and
// the tutorials depend on whether a dialog is open.
void ViewRoomLiveBetting::onChanged() {
  m_imageShade->setVisible(!m_mav->cache().getGamesForSport(m_mav->ksport()).empty());
  updateBetButton();
  updateFire();
  hideBubblesUnderDialogs();
  offerTutorialSoon();
}

void ViewRoomLiveBetting::updateBetButton() {
  const LiveGame* game = m_mav->livegameForBetting();
  bool fOnlyLightning = LiveBettingCommon::fOnlyLightningBets(m_mav->ksport()),
       fHasBet = m_mav->mavBet->fHasCurrentBet();
  // With only lightning bets, one bet at a time is allowed, so a current bet disables the button.
  // In other sports the player may bet again.
  bool fEnabled = game && !(fOnlyLightning && fHasBet);
  m_buttonBet->setVisible(game != nullptr);
  if (m_buttonBet->fEnabled() != fEnabled) m_buttonBet->setEnabled(fEnabled);
  showBetGlow(fEnabled && !m_mav->fHasDialogs());
  // Without a game the button is hidden, and the texts below need one.
  if (!game) return;
  FString stBet = !fHasBet         ? LiveBettingCommon::st("bet_caps")
                  : fOnlyLightning ? LiveBettingCommon::st("bet_placed")
                                   : LiveBettingCommon::st("bet_again_caps");
  m_labelBet->setStyleAndSt(fHasBet ? KText::LabelBetAgain : KText::LabelBet, stBet);
  // Enabled, the caption leaves room for the period line. Disabled, that line is hidden and the
  // caption moves to about the middle: 65 + 130 / 2 = 130 in a button 270 high.
  m_labelBet->setY(fEnabled ? 22 : 65);
  FString stPeriod =
      LS("qy.sharedsports.common.period.numbered", LiveBettingCommon::stOrdinal(game->getPeriodForBetting()),
         stUp(FS(SportsCommon::stPeriodForSport(game->ksport))));
  m_labelPeriod->setSt(fOnlyLightning ? LiveBettingCommon::st("this_drive") : stPeriod);
  m_labelPeriod->setVisible(fEnabled);
}

void ViewRoomLiveBetting::showBetGlow(bool fVisible) {
  m_imageBetOutline->setVisible(fVisible);
  // The tweener exists exactly while the glow is visible. Without this check, every refresh would
  // start the pulse again.
  if (fVisible == bool(m_tweenerBetOutline)) return;
  if (!fVisible) return disposeAndClear(m_tweenerBetOutline);
  m_tweenerBetOutline = mkTweener(m_imageBetOutline, 500);
  // Fades between 1 and 0.5 and back. Starting from 1 also undoes whatever alpha the last pulse
  // ended on.
  m_tweenerBetOutline->tweenFromTo("alpha", 1, 0.5)->setPingPong(true)->setCountPlayback(0)->start();
}

void ViewRoomLiveBetting::updateFire() {
  // Stores the new state and compares the old one with it. This runs at every change, so without
  // the early return the sounds would start over each time.
  if (std::exchange(m_fOnFire, m_mav->cache().fAnyOnFire()) == m_mav->cache().fAnyOnFire()) return;
  if (!m_fOnFire) return m_sounds->stop(KsoundLiveBetting::FireLoop);
  m_sounds->play(KsoundLiveBetting::FireOn);
  m_sounds->loop(KsoundLiveBetting::FireLoop);
}

// Hides the chat bubbles while a dialog is open, since they lie above everything else.
void ViewRoomLiveBetting::hideBubblesUnderDialogs() {
  // A lightning bet isn't counted among the dialogs here, so it is asked for separately. No widget
  // of buildUI is used, because onAvatarPlaced calls this as well.
  bool fVisible = !m_mav->fHasDialogs() && !m_mav->mavLightning->outcome();
  for (ViewAvatar* avatar : rgviewAvatar()) avatar->chatBubble()->setVisible(fVisible);
}

// Offers a tutorial a moment later, when the tiles have been made.
void ViewRoomLiveBetting::offerTutorialSoon() {
  m_timerTutorial.start(300, {this, &ViewRoomLiveBetting::offerTutorial});
}

// Offers the first tutorial that is due, among those that point at the room itself.
void ViewRoomLiveBetting::offerTutorial() {
  // Tooltips for the room would point at things that a dialog covers, and they wait until the
  // first-time tutorial has been seen.
  if (m_mav->fHasDialogs() || m_viewLightningBetDialog || !m_mav->fSeenTutorial(TUTORIAL_FIRST_TIME)) return;
  // The results of these calls are ignored. Their order sets the precedence, and showTutorialFor
  // decides whether a tutorial is really shown.
  if (m_mav->mavEntries->cEntryUpdates() > 0)
    m_tutorials->showTutorialFor(TUTORIAL_UPDATED_ENTRIES, m_viewTopBarMain->buttonMyEntries());
  if (!m_mav->livegameForBetting()) return;
  m_tutorials->showTutorialFor(TUTORIAL_SELECT_GAME, m_mp_ksport_list.at(m_mav->ksport())->tileToPointAt());
  // The bet button is explained only after the player has learned to select a game.
  if (!m_mav->fSeenTutorial(TUTORIAL_SELECT_GAME)) return;
  if (LiveBettingCommon::fOnlyLightningBets(m_mav->ksport()))
    return void(m_tutorials->showTutorialFor(TUTORIAL_CLICK_BET_NFL, m_buttonBet));
  m_tutorials->showTutorialFor(TUTORIAL_CLICK_BET, m_buttonBet);
  // Betting again is explained only when there is a bet already and the game still takes another.
  if (m_mav->mavBet->fHasCurrentBet() && m_mav->mavBet->fCanBetOnGame())
    m_tutorials->showTutorialFor(TUTORIAL_AFTER_BET, m_buttonBet);
}

void ViewRoomLiveBetting::onLightningBet() {
  MavLightning* lightning = m_mav->mavLightning;
  // Hides the tooltip only if it was the hint for the previous strip. Another tutorial's tooltip
  // is left alone.
  if (std::exchange(m_fHintAtLightningBet, false)) m_tutorials->hideTooltip();
  takeAway(m_viewLightningBetDialog);
  hideBubblesUnderDialogs();
  // No outcome means that the bet is over; the old strip is already gone and the bubbles have been
  // updated.
  if (!lightning->outcome()) return;
  // Football has two tutorials of its own, and the second is chosen once the first has been seen.
  Tutorial tutorial = m_mav->ksport() != KSport::ProFootball             ? TUTORIAL_LIGHTNING_BET
                      : m_mav->fSeenTutorial(TUTORIAL_LIGHTNING_BET_NFL) ? TUTORIAL_LIGHTNING_BET_NFL_2
                                                                         : TUTORIAL_LIGHTNING_BET_NFL;
  auto strip = make<ViewLightningBetDialog>(this, *lightning->outcome(), lightning);
  m_viewLightningBetDialog = Put::at(m_effects, strip, {ViewGameList::kWidth + 50, kHeightTopBar + 60});
  fadeIn(strip, 150);
  m_sounds->play(KsoundLiveBetting::LightningNotify);
  m_fHintAtLightningBet = m_tutorials->showTutorialFor(tutorial, strip->buttonClose());
  // While the hint is up the player is reading, so the bet is asked not to go away by itself.
  if (m_fHintAtLightningBet) lightning->suppressAutoRemoving();
}

void ViewRoomLiveBetting::onCalled() {
  MavLightning* lightning = m_mav->mavLightning;
  takeAway(m_viewLightningBetWinEffect);
  if (!lightning->stCalled()) return;
  // The effect reports back through command_callShown, so the Mav learns that the call has been
  // shown.
  m_viewLightningBetWinEffect = make<ViewLightningBetWinEffect>(
      this, lightning->stCalled(), Callback<void()>{lightning, &MavLightning::command_callShown});
  m_effects->addChild(m_viewLightningBetWinEffect);
}

void ViewRoomLiveBetting::onTicket() {
  takeAway(m_viewEntryWinEffect);
  if (!m_mav->mavEntries->fTicketShown()) return;
  auto ticket = make<ViewEntryWinEffect>(this, Clicked{m_mav->mavEntries.get(), &MavEntries::command_open});
  // Starts 45 below the room's lower edge, out of sight, until animate() raises it.
  m_viewEntryWinEffect = Put::at(m_effects, ticket, {630, heightRoom + 45});
  ticket->animate();
}

void ViewRoomLiveBetting::onEntryHistory() {
  m_tutorials->hideTooltip();
  takeAway(m_viewEntryHistory);
  if (m_mav->mavEntries->fOpen())
    m_panels->addChild(m_viewEntryHistory = make<ViewEntryHistory>(this, m_mav->mavEntries, m_tutorials));
  // Runs after the panel has been swapped, and when it closes too, since both change whether a
  // dialog is open.
  onChanged();
}

void ViewRoomLiveBetting::onCollecting() {
  m_sounds->play(KsoundLiveBetting::CollectPayout);
}

void ViewRoomLiveBetting::onCollected() {
  double coins = m_mav->mavEntries->coinCollected();
  // Nothing was paid, so there is nothing to show.
  if (coins <= 0) return;
  // The coins fly from the open history if there is one, otherwise from the button that opens it.
  m_viewEntryHistory ? showPayout(m_viewEntryHistory, m_viewEntryHistory->source())
                     : showPayout(this, m_viewTopBarMain->buttonMyEntries());
  // Coins collected without a winning entry get the payout above but no celebration.
  if (m_mav->mavEntries->fHadWinningEntry()) {
    Celebration::show(this, {widthRoom / 2, heightRoom / 2}, sizeOfWin(coins),
                      LiveBettingCommon::st("you_won_caps_exclamation"), coins);
  }
}

void ViewRoomLiveBetting::onHelp() {
  m_tutorials->hideTooltip();
  takeAway(m_viewHelpDialog);
  if (m_mav->fHelpShown()) {
    // The help can be opened before a sport is chosen, and the dialog needs one, so baseball
    // stands in.
    const KSport* ksport = m_mav->ksport() ? m_mav->ksport() : &KSport::ProBaseball;
    m_panels->addChild(m_viewHelpDialog = make<ViewHelpDialog>(
                           this, ksport, Clicked{m_mav.get(), &MavRoomLiveBetting::command_hideHelp}));
  }
  onChanged();
}

void ViewRoomLiveBetting::onTouched(glaze::TouchEvent& event) {
  if (event.getTouch(this, glaze::TouchPhase::Began)) m_tutorials->onTouchBegan();
}

// A key goes to one layer only, the topmost that is open: tooltip, prompt, help, entries, then the
// room. With a tooltip over the stake dialog, Enter just hides the tooltip and places no bet.
void ViewRoomLiveBetting::onKey(int code) {
  namespace key = platform::key;
  if (m_tutorials->fShowing() && (code == key::Escape || code == key::Enter)) return m_tutorials->hideTooltip();
  if (m_mav->prompt().kind != Prompt::None) return m_prompts->onKey(code);
  if (m_viewHelpDialog) {
    if (code == key::Left || code == key::Right) m_viewHelpDialog->turnPage(code == key::Left ? -1 : 1);
    if (code == key::Escape) m_mav->command_hideHelp();
  } else if (m_viewEntryHistory) {
    if (code == key::Escape)
      m_mav->mavEntries->details() ? m_mav->mavEntries->command_hideDetails() : m_mav->mavEntries->command_close();
  } else {
    // The same answers as the strip's two buttons. Whether a lightning bet is open is not checked
    // here.
    if (code == 'Y' || code == 'N') m_mav->mavLightning->answer(code == 'Y' ? KAnswer::kHomeOrYes : KAnswer::kAwayOrNo);
    if (code == key::Escape) m_mav->mavLightning->command_dismiss();
    if (code == 'B') m_mav->mavBet->command_bet();
    if (code == 'E') m_mav->mavEntries->command_open();
  }
}

}  // namespace live_betting
