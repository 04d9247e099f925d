#include "games/slotmachine/views/ViewRoomSlotMachine.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Debugging.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/ManifestTexture.h"
#include "games/slotmachine/bonus_games/BonusGame.h"
#include "games/slotmachine/controllers/SlotMachine.h"
#include "games/slotmachine/mavs/MavRoomSlotMachine.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/DialogJackpotBenefits.h"
#include "games/slotmachine/views/SlotStatBar.h"
#include "games/slotmachine/views/SlotTopBar.h"
#include "platform/glaze/Touch.h"
#include "platform/window/Input.h"

namespace slotmachine {

ViewRoomSlotMachine::ViewRoomSlotMachine(Autocleaner* owner, MavRoomSlotMachine* mav,
                                         const Callback<void(ViewRoom*)>& functionOnLoaded)
    : ViewRoom(owner), m_mav(mav), m_functionOnLoaded(functionOnLoaded) {
  ManifestTexture::load(this, kTxDefaults + "/manifest", {this, &ViewRoomSlotMachine::loadMachine});
  subscribe(mav, mav->prop_charmgift, {this, &ViewRoomSlotMachine::onCharmgift});
}

ViewRoomSlotMachine::~ViewRoomSlotMachine() = default;

void ViewRoomSlotMachine::onDispose() {
  m_functionOnLoaded = nullptr;
  ViewRoom::onDispose();
}

void ViewRoomSlotMachine::loadMachine() {
  const ConfigSlotMachine& config = m_mav->config();
  m_slotMachine = make<SlotMachine>(this, config, m_mav->betRange(), m_mav->tourney());
  addChild(m_slotMachine);
  subscribeTrig(m_slotMachine, m_slotMachine->trig_slotReady, {this, &ViewRoomSlotMachine::onSlotReady});
  subscribeTrig(m_slotMachine, m_slotMachine->trig_slotRefused, {this, &ViewRoomSlotMachine::onSlotRefused});
  subscribeTrig(m_slotMachine, m_slotMachine->trig_updateDebug, {this, &ViewRoomSlotMachine::updateDebug});
  subscribeTrig(m_slotMachine, m_slotMachine->trig_progressiveChange,
                {this, &ViewRoomSlotMachine::onProgressiveChange});

  auto addGame = [&](KbonusGame kbonusgame, std::string_view stkeyTitle, Trig trigShow) {
    if (kbonusgame == KbonusGame::None) return;
    Ref<BonusGame> game = BonusGame::mk(this, config, kbonusgame, LS(stkeyTitle));
    subscribeTrig(m_slotMachine, trigShow, {this, &ViewRoomSlotMachine::showBonusGame, game.get()});
    subscribeTrig(game, game->trig_complete, {this, &ViewRoomSlotMachine::showSlotMachine});
  };
  addGame(config.bonusGame, config.bonusGameKey, m_slotMachine->trig_showBonusGame);
  addGame(config.retentionGame, config.retentionGameKey, m_slotMachine->trig_showRetentionBonusGame);
}

void ViewRoomSlotMachine::onSlotReady() {
  m_topBar = make<SlotTopBar>(this, m_slotMachine->model().currentProgressive, m_mav->tourney());
  m_topBar->setY(Layout::yTopBar);
  m_topBar->onTouch({this, &ViewRoomSlotMachine::onTopBarTouched});
  addChild(m_topBar);
  m_slotMachine->waitForAllTextureAssetsToLoad({this, &ViewRoomSlotMachine::reveal});
}

void ViewRoomSlotMachine::onProgressiveChange() {
  m_topBar->setProgressive(m_slotMachine->model().currentProgressive);
}

// Who follows a friend may find that the machine's bets are too high for him.
void ViewRoomSlotMachine::onSlotRefused() {
  const Ref<Gameconfig>& gameconfig = m_mav->room->gameconfig;
  FString stError = gameconfig && !m_mav->tourney() ? gameconfig->stError() : FString();
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("slotmachine.error.title"),
                         stError ? stError : LS("qy.slotmachine.closed"),
                         Messagebox::Told([] { Linkshell::instance().command_gotoLobby(); }))
      ->showModal(Kmodal::Shell);
}

void ViewRoomSlotMachine::reveal() {
  m_functionOnLoaded.callOnce(this);
  if (fDisposed()) return;
  m_slotMachine->reveal();
  onKeyPressed({this, &ViewRoomSlotMachine::onKey});
  DialogJackpotBenefits::resurrectOffer(m_mav->mavJackpotBenefits);
}

void ViewRoomSlotMachine::showBonusGame(BonusGame* bonusGame) {
  m_topBar->setY(24);  // the game has its title below
  m_slotMachine->removeFromParent();
  addChildAt(m_bonusGameShown = bonusGame, 0);
  glaze::TouchProcessor::surprise(bonusGame);
  const ModelSlotMachine& model = m_slotMachine->model();
  bonusGame->play(m_slotMachine->bonusGameResult(), model.betPerLine(), model.kcurrencyWon());
}

void ViewRoomSlotMachine::showSlotMachine() {
  std::exchange(m_bonusGameShown, nullptr)->removeFromParent();
  m_topBar->setY(Layout::yTopBar);
  addChildAt(m_slotMachine, 0);
  m_slotMachine->onBonusGameComplete();
}

void ViewRoomSlotMachine::onCharmgift() {
  DialogJackpotBenefits::open(m_mav->mavJackpotBenefits, m_mav->charmgift());
}

void ViewRoomSlotMachine::onKey(int code) {
  if (code != platform::key::Space) return;
  m_bonusGameShown ? m_bonusGameShown->pressSpace() : m_slotMachine->pressSpace();
}

void ViewRoomSlotMachine::onTopBarTouched(glaze::TouchEvent& event) {
  if (!Future::fEnabled() || !event.getTouch(event.currentTarget(), glaze::TouchPhase::Ended)) return;
  if (m_slotStatBar) return m_slotStatBar->setVisible(!m_slotStatBar->fVisible());
  addChild(m_slotStatBar = make<SlotStatBar>(this));
  subscribeTrig(m_slotStatBar, m_slotStatBar->trig_spinChange, {this, &ViewRoomSlotMachine::onDebugPlays});
}

void ViewRoomSlotMachine::onDebugPlays() {
  m_slotMachine->model().debugPlays = m_slotStatBar->debugPlays();
}

void ViewRoomSlotMachine::updateDebug() {
  if (m_slotStatBar) m_slotStatBar->update(m_slotMachine->model().debugResult);
}

}  // namespace slotmachine
