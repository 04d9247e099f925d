/*
 * Builds the parts that both rooms show: the backdrop with its host, the loading bar, the help
 * button, notices and the host's speech bubble. Screens derive from `ScreenController`, which
 * records the message handlers it adds, so that disposal can take them off again. The managers are
 * reached through static `current` pointers that are set when the framework starts, so apart from
 * `playSfx` and `onDispose`, which check them first, the code here needs a started framework.
 */
#include "games/quimble/shared/SharedControllers.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "display/buttons/StyleButton.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/Ktypeface.h"
#include "gamekit/Captions.h"
#include "games/quimble/shared/AudioManager.h"
#include "games/quimble/shared/MainBase.h"
#include "platform/glaze/Shapes.h"

namespace quimble {
namespace sharedControllers_cpp {

constexpr Point kHost{340, 2160}, kHelp{2690, 50};
constexpr Rect kRcLogo{690, 680, 1500, 360}, kRcBar{840, 1200, 1200, 44}, kRcLoading{840, 1300, 1200, 110};
constexpr Rect kRcBubble{30, 950, 600, 430};

}  // namespace sharedControllers_cpp

std::string tx(std::string_view name) {
  return text("games/quimble/", name);
}

BuilderStyleButtonTx buildButton(std::string_view name, double sizeText) {
  return buildPanelButton(tx(text("common/buttons/", name, "_")), Ktypeface::CurseCasual, sizeText);
}

// Islands count from 1, so 2 gives `names[1]`, while 0, 4 or a negative number falls back to the
// general caption, with the number as its argument.
FString nameOfIsland(int32_t island) {
  const FString names[] = {LS("qy.quimble.island1"), LS("qy.quimble.island2"), LS("qy.quimble.island3")};
  return island >= 1 && island <= std::ssize(names) ? names[island - 1] : LS("qy.quimble.island", island);
}

void playSfx(const std::string& id) {
  if (AudioManager::current) AudioManager::current->playSfx(id);
}

QuimbleGlazeUILayerManager* layers() {
  return LayerManagerController::current->layerManager();
}

// The handler is stored with its type because `onDispose` needs both to remove it again.
void ScreenController::listen(const std::string& type, const Handler& handler) {
  MessageManager::current->received(type).add(m_handlers.emplace_back(type, handler).second);
}

void ScreenController::listenToKeys() {
  MainBase::i->keyPressed.add({this, &ScreenController::onKey});
}

void ScreenController::reject(const MultiplayerMessage& message) {
  Output::warn("Quimble", "Unreadable message: ", message.toString());
}

// At teardown either singleton may be gone before the screen, and its subscriptions with it, hence
// the two checks.
void ScreenController::onDispose() {
  if (MainBase::i) MainBase::i->keyPressed.remove({this, &ScreenController::onKey});
  if (MessageManager::current) {
    for (const auto& [type, handler] : m_handlers) MessageManager::current->received(type).remove(handler);
  }
  Controller::onDispose();
}

Scenery::Scenery(Autocleaner* owner, const std::string& txnameBackdrop) : View(owner) {
  setTouchable(false);
  addImage(txnameBackdrop, kRcRoom);
  m_host = ArmatureFactory::current->buildArmature(this, GameData::i->currentHost);
  if (m_host) addAt(m_host, sharedControllers_cpp::kHost);
  act("wave");
}

Scenery::~Scenery() = default;

// Cancelling the previous animation first keeps its ending from calling `rest`, which would put
// the idle loop over the new one. Without a host nothing plays.
void Scenery::act(const std::string& animation) {
  if (m_acting) m_acting->cancel();
  if (m_host) m_acting = m_host->play(this, animation, {this, &Scenery::rest});
}

void Scenery::rest() {
  m_host->playLoop("idle");
}

void LoadingController::build() {
  using namespace sharedControllers_cpp;
  view->addChild(view->mkQuad(kRcRoom.width, kRcRoom.height, 0x0E4A6B));
  view->addImage(tx("loading/logo"), kRcLogo);
  Rect rcTrack = kRcBar.grown(10, 10);
  view->addAt(view->mkQuad(rcTrack.width, rcTrack.height, 0x06283B), {rcTrack.x, rcTrack.y});
  m_bar = view->addAt(view->mkQuad(kRcBar.width, kRcBar.height, kColorGold), {kRcBar.x, kRcBar.y});
  m_bar->setScaleX(0);
  view->addText(LS("qy.quimble.loading"), kRcLoading, {72});
}

void LoadingController::setRange(double start, double end) {
  m_start = start;
  m_end = end;
  updateProgress(0);
}

void LoadingController::updateProgress(double fraction) {
  // Maps the step's own 0 to 1 onto its range: after `setRange(0.8, 1)`, a fraction of 0.5 gives
  // 0.9. A result below `m_shown` leaves the bar where it is.
  m_shown = std::max(m_shown, std::lerp(m_start, m_end, fraction));
  m_bar->setScaleX(m_shown);
}

void LoadingController::hideLoading(const Callback<void()>& completion) {
  updateProgress(1);
  view->fadeOut(view.get(), 200, completion);
}

void HelpController::build() {
  view->addAt(view->mkButtonTx("shared/ui/buttons/help/up", "shared/ui/buttons/help/over",
                               "shared/ui/buttons/help/down", {this, &HelpController::open}),
              sharedControllers_cpp::kHelp);
}

void HelpController::open() {
  playSfx("btn_help");
  PopupManager::current->notice(LS("qy.quimble.help.title"),
                                LS("qy.quimble.help", gamekit::stOfKeys("qy.quimble.help")));
}

// The box belongs to this manager, so the `close` at the next notice disposes it.
void PopupManager::notice(const FString& stTitle, const FString& stMessage, const Callback<void()>& functionDismissed) {
  close();
  make<MessageboxNotice>(this, KstyleDialog::Standard, stTitle, stMessage,
                         Messagebox::Told{this, &PopupManager::call, functionDismissed})
      ->showModal(Kmodal::Shell);
}

void TutorialManager::show(const FString& st) {
  using sharedControllers_cpp::kRcBubble;
  hide();
  m_bubble = make<View>(this);
  m_bubble->addImage(tx("common/bubble"), kRcBubble);
  // The text is inset by 30 at the sides and 36 at the top, which leaves 430 - 36 - 320 = 74 free
  // at the bottom.
  m_bubble->addParagraph(st, {kRcBubble.x + 30, kRcBubble.y + 36, kRcBubble.width - 60, kRcBubble.height - 110}, 50,
                         kColorInk);
  layers()->addComponent("tutorial", m_bubble.get());
  m_bubble->fadeIn(m_bubble.get());
  playSfx("host_pointing");
}

}  // namespace quimble
