/*
 * Joins the slot machine, the scene with its objects and the bonus game into one screen, and
 * carries news between them. The machine reports each spin to onSpinShown(), which stores the
 * completion, if there is one, and has the sandbox uncover objects. When the objects have been
 * found and a completion is known, a pop-up opens, and its button sends the event on which the
 * owner moves on. Bonus games are laid over the screen and hand control back to the machine when
 * they end.
 */
#include "games/slotmachine/hidden_object/views/SpriteIngame.h"

#include "app/room_interface/Unanswered.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/views/SpriteBonus.h"
#include "games/slotmachine/hidden_object/views/SpriteSandbox.h"
#include "games/slotmachine/hidden_object/views/SpriteSlotMachine.h"
#include "games/slotmachine/views/DialogPaytable.h"

namespace slotmachine::hidden {

SpriteIngame::SpriteIngame(ViewRoom* room, SHOAssetManager* assets, int bookId, int betLevel,
                           const SretvalGetSlotMachineDetails& details, const SretvalSceneParameters& scene,
                           const Callback<void()>& onIngameStarted, const Callback<void()>& onIngameExit)
    : SpriteUI(room, assets),
      bookId(bookId),
      sceneId(scene.sceneId),
      m_room(room),
      m_paytable(details.payoutPaylineData),
      m_functionExit(onIngameExit) {
  addChild(m_slotMachine = make<SpriteSlotMachine>(this, assets, betsOfLevel(details.validBets, betLevel)));
  addChild(m_sandbox = make<SpriteSandbox>(this, assets, sceneId, scene.sandboxObjectsStr,
                                           Callback<void()>{this, &SpriteIngame::onSandboxObjectsCompleted}));
  // The scene starts where the machine ends, so points with a negative x in the sandbox lie over
  // the machine.
  m_sandbox->setX(SHOStatics::kWidthMachine);
  waitForAllTextureAssetsToLoad({this, &SpriteIngame::onLoaded, onIngameStarted});
  assets->analytics.trackScreenView("ingame");
}

// The destructor is defined here because the header only declares the classes that the Ref members
// hold.
SpriteIngame::~SpriteIngame() = default;

void SpriteIngame::onLoaded(const Callback<void()>& onIngameStarted) {
  m_room->addChild(this);
  onIngameStarted();
}

bool SpriteIngame::fProgressUntold() const {
  // A spin that is still running counts too, since onSpinShown() stores its completion only after
  // the result has been shown.
  return m_completion || !m_slotMachine->fIdle();
}

void SpriteIngame::onSpace() {
  // `m_bonus` is set before its textures have been loaded, so during that time the key already
  // goes to the bonus game and can't start a spin.
  m_bonus ? m_bonus->playOn() : m_slotMachine->onSpinPressed();
}

void SpriteIngame::openPayTable(int32_t betPerLine) {
  auto feature = [](const std::string& txname, std::string_view name) {
    // Each name gives two keys: "clues" leads to "…paytable.clues" for the title and
    // "…paytable.clues.text" for the description.
    std::string stkey = text("qy.slotshiddenobject.murdermystery.paytable.", name);
    return DialogPaytable::Feature{txname, LS(stkey), LS(stkey + ".text")};
  };
  std::vector rgfeature{feature(tx("ingame/unknown"), "clues"), feature(txnameOfSymbol(KposType::Wild, false), "wild"),
                        feature(txnameOfSymbol(kSuperWild, false), "superwild"),
                        feature(txnameOfSymbol(KposType::Scatter, false), "scatter"),
                        feature(txnameOfSymbol(KposType::BonusGame, false), "bonus")};
  make<DialogPaytable>(this, configMachine(), m_paytable, betPerLine, rgfeature)->showModal(Kmodal::Room);
}

// Starts the bonus game. If it can't be shown, its prizes are paid all the same.
void SpriteIngame::playBonus() {
  m_bonus = SpriteBonus::mk(this, m_assets, bookId, {this, &SpriteIngame::onBonusEnded});
  if (!m_bonus) return m_slotMachine->onBonusEnded();
  // The bonus game joins the screen only in onBonusLoaded(), so the machine stays in view until
  // then.
  m_bonus->waitForAllTextureAssetsToLoad({this, &SpriteIngame::onBonusLoaded});
}

void SpriteIngame::onBonusLoaded() {
  addChild(m_bonus);
  m_bonus->start();
}

void SpriteIngame::onBonusEnded() {
  takeAway(m_bonus);
  m_slotMachine->onBonusEnded();
}

bool SpriteIngame::onSpinShown(const SretvalSpin& spin) {
  // This has to be stored first, since onSandboxObjectsCompleted() does nothing without it.
  if ((m_completion = spin.completion)) m_slotMachine->close();
  // The number is a total, not an addition: 3 uncovers just one object if two are out already. The
  // last spin asks for the full number, so that whatever is still hidden comes out.
  if (!m_sandbox->uncover(m_completion ? SHOStatics::kObjectsPerScene : spin.cobjectUncovered)) {
    if (m_completion) onSandboxObjectsCompleted();
    return false;
  }
  m_slotMachine->say(m_completion ? LS("qy.slotshiddenobject.murdermystery.ingame.lastclue")
                                  : LS("qy.slotshiddenobject.murdermystery.ingame.clue"));
  return true;
}

void SpriteIngame::onAnswerLost() {
  // The message is given to the room, as the exit function is called right after it.
  showNoAnswer(m_room);
  onIngameExit();
}

void SpriteIngame::onSandboxObjectsCompleted() {
  using Fonts = FontsManager;
  // The player may find all objects before a spin has brought the completion. The sandbox's call
  // then ends here, and the later spin, which has nothing left to uncover, calls again from
  // onSpinShown().
  if (!m_completion) return;
  AnalyticsManager& analytics = m_assets->analytics;
  analytics.trackSceneComplete(sceneId, bookId);
  analytics.trackCoinsSpendAfterSceneCompleted(int64_t(m_completion->coinsSpent), sceneId, bookId);
  analytics.trackTimeToCompleteScene(m_completion->seconds, sceneId, bookId);
  analytics.trackSessionsToCompleteScene(m_completion->sessions, sceneId, bookId);

  SHOAudioManager::popup->play(this);
  m_slotMachine->setTouchable(false);
  // The panel is centred over the machine and ends 20 above the bottom of the screen.
  Container* panel =
      addSlice9(this, tx("menu/panel_base"), 250,
                {(SHOStatics::kWidthMachine - 1400) / 2, SHOStatics::GLAZE_HEIGHT - 1100 - 20, 1400, 1100});
  Container* title = addSlice9(panel, tx("menu/panel_title"), 60, {200, 120, 1000, 200});
  addLabel(title, LS("qy.slotshiddenobject.murdermystery.ingame.scenecompleted"), {0, 0, 970, 200}, 70,
           Fonts::COLOR_DARK_GREEN, Fonts::DPB_75);
  Container* content = addSlice9(panel, tx("popups/content_bg"), 60, {200, 350, 1000, 420});
  addLabel(content, LS("qy.slotshiddenobject.murdermystery.ingame.congrats"), {0, 0, 970, 420}, 50, Fonts::COLOR_WHITE,
           Fonts::DPB_70);
  addButton(panel, "green", LS("qy.slotshiddenobject.murdermystery.ingame.nextscene"), {320, 800, 740, 180},
            {this, &SpriteIngame::onNextScene});
  fadeIn(panel);
}

void SpriteIngame::onNextScene(Triggering* button) {
  // The button is switched off before the event goes out, so a second press can't send it again.
  static_cast<Button*>(button)->setEnabled(false);
  dispatchEvent(SANDBOX_COMPLETED);
}

}  // namespace slotmachine::hidden
