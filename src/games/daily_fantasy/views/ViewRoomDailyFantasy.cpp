/*
 * Puts the open screens, one dialog, one tooltip and the loading animation on the stage, and keeps
 * them in step with the room's mav. The mav's properties say which screens exist, and its triggers
 * ask for dialogs; both end in handlers here. The contest list stays for the room's whole life,
 * while the other screens are made and dropped as their mavs come and go. Dialogs and tooltips
 * replace their predecessors, so screens ask the room for them instead of adding their own. Keys
 * go to the topmost of these layers.
 */
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

#include "app/shell_communication/Linkshell.h"
#include "display/texture_assets/Txman.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/sports/views/SpriteTooltip.h"
#include "games/daily_fantasy/mavs/MavLineupEditor.h"
#include "games/daily_fantasy/mavs/MavMyEntries.h"
#include "games/daily_fantasy/mavs/MavMyLineups.h"
#include "games/daily_fantasy/views/Pages.h"
#include "games/daily_fantasy/views/event_display/SpriteEventView.h"
#include "games/daily_fantasy/views/lineup_editor/SpriteLineupEditorView.h"
#include "games/daily_fantasy/views/my_entries/SpriteMyEntries.h"
#include "games/daily_fantasy/views/my_lineup/SpriteMyLineups.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace daily_fantasy {

ViewRoomDailyFantasy::ViewRoomDailyFantasy(Autocleaner* owner, MavRoomDailyFantasy* mav) : ViewRoom(owner), mav(mav) {
  using Self = ViewRoomDailyFantasy;
  txman()->useAtlas(tx("bottomlayer"));
  txman()->useAtlas(tx("main"));
  addChild(m_screens = make<Container>());
  // The contest list is the first child of the container, so screens that are added later lie over
  // it.
  m_screens->addChild(m_spriteEventView = make<SpriteEventView>(this));
  addChild(m_loading =
               make<SpriteLoadingAnimation>(this, SpriteLoadingAnimation::Ground::FullScreen, LS("qy.shell.loading")));

  subscribe(mav, mav->prop_fInitialized, {this, &Self::onInitialized});
  // One handler serves all three properties, because whether a screen is visible depends on which
  // others are open.
  for (Prop prop : {mav->prop_mavEditor, mav->prop_mavMyLineups, mav->prop_mavMyEntries}) {
    subscribe(mav, prop, {this, &Self::onScreensChanged});
  }
  subscribeTrig(mav, mav->trig_notice, {this, &Self::onNoticeGiven});
  subscribeTrig(mav, mav->trig_winningsDue, {this, &Self::showWinningsDialog});
  subscribeTrig(mav, mav->trig_notEnoughCoins, {this, &Self::showNotEnoughCoinsDialog});
  onNotice(Notice::AddedToStage, {this, &Self::onShown});
  onTouch({this, &Self::onTouched});
  onKeyPressed({this, &Self::onKey});
}

ViewRoomDailyFantasy::~ViewRoomDailyFantasy() = default;

// Loads the typeface of the titles before anything appears that has a title.
void ViewRoomDailyFantasy::onShown() {
  Ktypeface::loadBatch(this, {KStyleTextDFS::ArvoBold}, {mav.get(), &MavRoomDailyFantasy::command_start});
}

void ViewRoomDailyFantasy::onInitialized() {
  takeAway(m_loading);
}

// Brings one screen in line with its mav: no mav removes the view, and a mav without a view gets
// one. If both exist, nothing is made anew, so unrelated changes leave an open screen and its
// state alone. The cast is unchecked, so the caller must name the mav's true class.
template <class View, class MavScreen>
void ViewRoomDailyFantasy::follow(Ref<SpriteScreen>& screen, Mav* mavScreen) {
  if (!mavScreen) takeAway(screen);
  if (mavScreen && !screen) m_screens->addChild(screen = make<View>(this, static_cast<MavScreen*>(mavScreen)));
}

// The editor is followed last, so it lies on top if several screens are made in one call. The
// visibility of the line-ups is decided after that, because it reads whether the editor's view
// exists now.
void ViewRoomDailyFantasy::onScreensChanged() {
  hideTooltip();
  follow<SpriteMyLineups, MavMyLineups>(m_spriteMyLineups, mav->mavMyLineups());
  follow<SpriteMyEntries, MavMyEntries>(m_spriteMyEntries, mav->mavMyEntries());
  follow<SpriteLineupEditorView, MavLineupEditor>(m_spriteLineupEditorView, mav->mavEditor());
  // The line-ups are hidden under the editor rather than removed, and reappear when the editor
  // closes.
  if (m_spriteMyLineups) m_spriteMyLineups->setVisible(!m_spriteLineupEditorView);
  m_spriteEventView->setVisible(!mav->fListCovered());
  if (!mav->fListCovered()) m_spriteEventView->madeVisible();
}

SpriteDialog& ViewRoomDailyFantasy::newDialog() {
  hideTooltip();
  // A dialog can be asked for before the room is initialized, so the loading animation makes way
  // for it.
  takeAway(m_loading);
  takeAway(m_dialog);
  addChild(m_dialog = make<SpriteDialog>(this));
  return *m_dialog;
}

// The reference may still be set after the dialog has left the stage, so having a parent is what
// counts.
bool ViewRoomDailyFantasy::fShowingDialog() const {
  return m_dialog && m_dialog->parent();
}

void ViewRoomDailyFantasy::onNoticeGiven() {
  const auto& notice = mav->notice();
  SpriteDialog& dialog = newDialog();
  dialog.init({dialog.mkPageOfText(notice.stBody)},
              {.stHeader = notice.stHeader, .functionOK = notice.functionOK, .fCancel = notice.fCancel});
}

void ViewRoomDailyFantasy::showHelpDialog() {
  SpriteDialog& dialog = newDialog();
  dialog.init(mkPagesOfHelp(dialog, mav->ksportCurrent()),
              {.stHeader = DFSCommon::st("mainview.rules"), .fMascotVisible = false});
}

void ViewRoomDailyFantasy::showWinningsDialog() {
  SpriteDialog& dialog = newDialog();
  dialog.init(
      {mkPageOfWinnings(dialog, mav->winnings())},
      {.stHeader = DFSCommon::st("eventview.winnings"),
       .stOK = mav->winnings().coinTotal() > 0 ? DFSCommon::st("eventview.collect") : DFSCommon::st("common.ok"),
       .functionOK = {this, &ViewRoomDailyFantasy::onCollect},
       .alphaBackground = 0.8});
}

// Runs on the OK button of the winnings dialog. The coins fly if there is anything to collect, but
// the celebration needs coins that were won, so a total of 50 with nothing won gives the first
// without the second. The command comes last, because the effects still read the winnings.
void ViewRoomDailyFantasy::onCollect() {
  if (mav->winnings().coinTotal() > 0) {
    // The coins fly from where the button was.
    auto source = mkQuad(1, 1, 0, 0);
    Point at = m_dialog->buttonOK()->getBounds().center();
    source->setPosition(at.x, at.y);
    // The source only marks a place, so it must not catch touches.
    source->setTouchable(false);
    addChild(source);
    showPayout(this, source);
  }
  if (double coin = mav->winnings().coinWon; coin > 0) {
    Celebration::show(this, {widthRoom / 2, heightRoom / 2}, sizeOfWin(coin), DFSCommon::st("eventview.you_won"), coin);
  }
  mav->command_collect();
}

void ViewRoomDailyFantasy::showNotEnoughCoinsDialog() {
  SpriteDialog& dialog = newDialog();
  dialog.init({mkPageOfMissingCoins(dialog, Pcache::playerMe()->coinBalance(), mav->coinNeeded())},
              {.stHeader = DFSCommon::st("common.not_enough_coins_header"),
               .functionOK = {mav.get(), &MavRoomDailyFantasy::command_openCoinSale}});
}

void ViewRoomDailyFantasy::showTooltip(const FString& st, DisplayObject* dobTarget, bool fPreventAccidentalClick,
                                       const Callback<void()>& functionOnClose) {
  // This must come before the new function is stored, or the new tooltip's function would run at
  // once, instead of that of the tooltip it replaces.
  hideTooltip();
  SpriteTooltip::Look look{tx("frames/tooltip/body"), tx("frames/tooltip/tail"), KStyleTextDFS::LabelMediumBold,
                           widthRoom, heightRoom};
  // The tooltip closes itself through hideTooltip too, so the stored function runs whichever way
  // it is closed.
  addChild(m_tooltip = make<SpriteTooltip>(this, st, Callback<void()>{this, &ViewRoomDailyFantasy::hideTooltip},
                                           fPreventAccidentalClick, look));
  m_tooltip->positionAt(dobTarget);
  m_fTooltipBlocks = fPreventAccidentalClick;
  m_functionTooltipClosed = functionOnClose;
}

void ViewRoomDailyFantasy::explainButton(const FString& stHelp, Triggering* button) {
  // An empty help text shows nothing, and leaves an open tooltip as it is.
  if (stHelp) showTooltip(stHelp, dynamic_cast<DisplayObject*>(button));
}

void ViewRoomDailyFantasy::hideTooltip() {
  takeAway(m_tooltip);
  // The member is emptied before the call. The function may therefore open another tooltip or hide
  // one without being run a second time.
  if (Callback<void()> function = std::exchange(m_functionTooltipClosed, nullptr)) function();
}

void ViewRoomDailyFantasy::showTutorialFor(const Tutorial& tutorial, DisplayObject* dobTarget) {
  // Because an open tooltip stops a hint, the first of several hints requested in a row wins.
  if (m_tooltip || !dobTarget || fShowingDialog() || mav->fSeenTutorial(tutorial)) return;
  showTooltip(DFSCommon::st(tutorial.stKey), dobTarget, tutorial.fBlocking);
  // A hint without this flag is not marked as seen here, so it can come up again.
  if (tutorial.fSeenOnceShown) mav->setTutorialSeen(tutorial);
}

void ViewRoomDailyFantasy::onTouched(glaze::TouchEvent& event) {
  // A blocking tooltip ignores touches on the rest of the room.
  if (m_tooltip && !m_fTooltipBlocks && event.getTouch(this, glaze::TouchPhase::Began)) hideTooltip();
}

// An open dialog receives every key; otherwise only Escape counts. It closes one layer at a time:
// the tooltip, then the first open screen in the order below, and with none open it leads to the
// games menu. The editor stands before the line-ups because it covers them.
void ViewRoomDailyFantasy::onKey(int code) {
  if (fShowingDialog()) return m_dialog->onKey(code);
  if (code != platform::key::Escape) return;
  if (m_tooltip) return hideTooltip();
  for (SpriteScreen* screen : {m_spriteLineupEditorView, m_spriteMyLineups, m_spriteMyEntries}) {
    if (screen) return screen->onEscape();
  }
  Linkshell::instance().command_openGamesMenuSports();
}

}  // namespace daily_fantasy
