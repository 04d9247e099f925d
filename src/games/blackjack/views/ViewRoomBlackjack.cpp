/*
 * Takes the classic table's room through its loading: the assets come first, then the gateway and
 * the UI are built around the shared m_core, and once the textures are there the game starts.
 * Avatars go to m_core, which exists from the start, while m_blackjackUI is null until the assets
 * have arrived and is checked where that matters.
 */
#include "games/blackjack/views/ViewRoomBlackjack.h"

#include "app/place_navigation/model/DefPlace.h"
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/controllers/BlackjackGateway.h"
#include "games/blackjack/mavs/MavRoomBlackjack.h"
#include "games/blackjack/views/ui/UIMain.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace blackjack::classic {

// m_assets has to be initialised before m_core, whose sounds depend on fHula().
ViewRoomBlackjack::ViewRoomBlackjack(Autocleaner* owner, MavRoomBlackjack* mav,
                                     const Callback<void()>& functionOnLoaded)
    : ViewRoomSocial(owner, mav),
      m_mav(mav),
      m_functionOnLoaded(functionOnLoaded),
      m_assets(make<BlackjackAssets>(this, BlackjackAssets::themeOf(mav->room->defPlace->stName),
                                     Callback<void()>{this, &ViewRoomBlackjack::onAssetsLoaded})),
      m_core(make<BlackjackCore>(this, make<SoundBlackjack>(this, m_assets->fHula()).get())) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
}

Container* ViewRoomBlackjack::layerOfChatBubbles() {
  // Until the UI exists, the room itself serves as the layer.
  return m_blackjackUI ? m_blackjackUI->layerOfChatBubbles.get() : this;
}

void ViewRoomBlackjack::onDispose() {
  // The timers stop before the base class takes the view apart.
  m_core->stopAllTimers();
  ViewRoomSocial::onDispose();
}

void ViewRoomBlackjack::onAssetsLoaded() {
  make<BlackjackGateway>(m_core);
  addChild(m_blackjackUI = make<UIMain>(this, m_core, m_mav, *m_assets));
  addButtonGameBack(this, {m_mav.get(), &MavRoomBlackjack::command_back});
  onKeyPressed({m_blackjackUI.get(), &UIMain::onKey});
  waitForAllTextureAssetsToLoad({this, &ViewRoomBlackjack::onTexturesLoaded});
}

void ViewRoomBlackjack::onTexturesLoaded() {
  m_functionOnLoaded();
  // The callback may dispose this view, and then the game must not start.
  if (!fDisposed()) m_core->onGameReady();
}

// Leaves the avatar where it is: the table places it when it knows the player's seat.
void ViewRoomBlackjack::initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) {
  m_core->addAvatar(mavPlayer->player()->userid(), avatar);
}

void ViewRoomBlackjack::destroyViewAvatar(ViewAvatar* avatar) {
  // Read first, because the avatar may not be usable after the base class has destroyed it.
  int32_t userid = avatar->mav()->player()->userid();
  ViewRoomSocial::destroyViewAvatar(avatar);
  m_core->removePlayer(userid);
  if (m_blackjackUI) m_blackjackUI->removePlayer(userid);
}

}  // namespace blackjack::classic
