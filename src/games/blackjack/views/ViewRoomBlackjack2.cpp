/*
 * Builds the second table's room and seats its players, although table, game state and avatars
 * arrive in no fixed order. The table's side goes from manifests to pictures to game state, and
 * ends with the creation of m_viewDealer, whose presence tells the rest that the table is ready.
 * Each avatar waits for that and for its own completion, and at a multiplayer table for its seat
 * as well. These waits share the list m_rgwait, which testWaits checks until a condition holds or
 * its time is over.
 */
#include "games/blackjack/views/ViewRoomBlackjack2.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "display/buttons/ButtonText.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/tables/model/Seats.h"
#include "games/blackjack/mavs/MavRoomBlackjack2.h"
#include "games/blackjack/model/Layout2.h"
#include "games/blackjack/views/ViewBlackjackUI.h"
#include "games/blackjack/views/ViewDealer.h"
#include "games/blackjack/views/ViewPlayer.h"
#include "platform/clock/Clock.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace blackjack::second {

namespace viewRoomBlackjack2_cpp {

// Waits are checked every 250 ticks and given up after 15000.
constexpr int32_t kDtickPoll = 250, kDtickMost = 15'000;

constexpr Point kPointCelebration{1440, 780};

// How a seat's chair is drawn, and in which of the layers its player goes. Layers are added in
// index order, so a higher ilayer is drawn further in front.
struct SeatFrame {
  const char* stName;
  Point offset;
  bool fMirrored;
  int32_t ilayer;
};
// Three pictures serve five seats: the last two entries mirror the first two, with the sideways
// offset reversed.
constexpr SeatFrame kSeatFrames[kCseat] = {{"seat_top", {20, 20}, false, 0},
                                           {"seat_mid", {0, 10}, false, 1},
                                           {"seat_center", {0, 10}, false, 2},
                                           {"seat_mid", {0, 10}, true, 1},
                                           {"seat_top", {-20, 20}, true, 0}};

// This is text for the player. The game does not read it, so a change of the rules has to be
// repeated here.
constexpr const char* kRules =
    "Everyone plays against the house.\n\n"
    "Aces count 1 or 11. Kings, queens and jacks count 10, all other cards their face value.\n\n"
    "Beat the dealer without going over 21, and you win 1 to 1. A blackjack, any 21 with two cards, pays 3 to 2.\n\n"
    "When the house shows an ace, you are offered insurance. It costs half your bet, and pays 2 to 1 if the house has "
    "blackjack.\n\n"
    "When your first two cards have the same value, you may split them, up to 4 hands. A split hand of 21 is no "
    "blackjack.\n\n"
    "Double down on any hand of two cards: your bet is doubled, and you get exactly one more card.\n\n"
    "The house stands on 17 or better, but hits a soft 17. There are three decks in the shoe.\n\n"
    "Good luck!";

int32_t useridOf(ViewAvatar* avatar) {
  return avatar->mav()->player()->userid();
}

}  // namespace viewRoomBlackjack2_cpp

ViewRoomBlackjack2::ViewRoomBlackjack2(Autocleaner* owner, MavRoomBlackjack2* mav,
                                       const Callback<void()>& functionOnLoaded)
    : ViewRoomSocial(owner, mav), m_mav(mav), m_functionOnLoaded(functionOnLoaded) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  // The immediate call reports a failure that was set before this view existed.
  subscribe(mav, mav->prop_fUnexpectedServerResponse, {this, &ViewRoomBlackjack2::onUnexpectedServerResponse}, true);
  // The arrival of the game state ends the waits for it without waiting for the next poll.
  subscribe(mav, mav->prop_mavGameState, {this, &ViewRoomBlackjack2::testWaits});
  ManifestTexture::loadBatch(this, {"games/shared/manifest", tx("manifest")}, {this, &ViewRoomBlackjack2::onManifests});
}

// A manifest that is still being loaded can't be unloaded. It is kept for the next visit.
void ViewRoomBlackjack2::onDispose() {
  ViewRoomSocial::onDispose();
  if (m_fManifestsLoaded) ManifestTexture::unload(tx("manifest"));
}

// The table

void ViewRoomBlackjack2::onManifests() {
  m_fManifestsLoaded = true;
  // The atlases are taken up after the manifests, which have to be loaded first.
  txman()->useAtlas(tx("blackjack2_classic"));
  txman()->useAtlas("games/shared/games_shared");
  // The order of adding is the order of drawing: background, chairs, shoe, the players' layers,
  // and the table's front over them.
  addChild(mkImage(tx("frames/background")));
  addSeatFrames();
  Ref<ImageX> shoe = mkImage(tx("frames/card_dispenser"));
  shoe->setPosition(kShoe.x, kShoe.y);
  addChild(shoe);
  for (Ref<Container>& layer : m_rglayer) addChild(layer = make<Container>());
  addFront();
  waitForAllTextureAssetsToLoad({this, &ViewRoomBlackjack2::waitForGameState});
}

void ViewRoomBlackjack2::addSeatFrames() {
  for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
    const viewRoomBlackjack2_cpp::SeatFrame& frame = viewRoomBlackjack2_cpp::kSeatFrames[iseat];
    Ref<ImageX> image = mkImage(tx(text("frames/", frame.stName)));
    Point at = kSeatPoints[iseat] + frame.offset;
    image->alignPivot();
    image->setPosition(at.x, at.y);
    // With the pivot aligned beforehand, mirroring turns the picture in place.
    if (frame.fMirrored) image->setScaleX(-1);
    addChild(image);
  }
}

void ViewRoomBlackjack2::addFront() {
  Ref<ImageX> shadow = mkImage(tx("frames/front_shadow"), widthRoom);
  Ref<ImageX> left = mkImage(tx("frames/front_frame")), right = mkImage(tx("frames/front_frame"));
  shadow->setTouchable(false);
  Layr::alignY(Krefpt::Bottom, heightRoom, {shadow, left, right}, this);
  // The two halves of the table overlap by a unit, so that no seam is visible.
  right->setScaleX(-1);
  // The mirrored half extends to the left of its x. With a width of 1000 the left half covers 0 to
  // 1000 and the right one 999 to 1999.
  right->setX(2 * left->width() - 1);
}

void ViewRoomBlackjack2::waitForGameState() {
  waitFor({this, [](ViewRoomBlackjack2* view) { return bool(view->m_mav->mavGameState()); }},
          {this, &ViewRoomBlackjack2::onGameState});
}

void ViewRoomBlackjack2::onGameState(bool fCame) {
  if (!fCame) {
    Output::warn(this, "Gave Up on waitForGameState");
    // Setting the property calls onUnexpectedServerResponse, which tells the player.
    return m_mav->fUnexpectedServerResponse(true);
  }
  // From here on fAvatarReady can succeed, and the testWaits at the end seats the avatars that are
  // already built.
  addChild(m_viewDealer = make<ViewDealer>(this, m_mav->mavGameState()));
  Ref<ButtonText> rules = mkButtonText(KstyleDialog::Standard->styleButtonCancel(), FS("Rules"), 320, 140,
                                       {this, &ViewRoomBlackjack2::showRules});
  rules->setX(20);
  Layr::alignY(Krefpt::Bottom, heightRoom - 90, rules, this);
  addButtonGameBack(this, {m_mav.get(), &MavRoomBlackjack2::command_back});
  onKeyPressed({this, &ViewRoomBlackjack2::onKey});
  testWaits();
}

void ViewRoomBlackjack2::dealCard() {
  m_viewDealer->dealCard();
}

void ViewRoomBlackjack2::addBigWin(double coins, bool fBlackjack) {
  // Wins add up until celebrate is called, so several hands are announced together. One blackjack
  // among them is enough to set the flag.
  m_coinsBigWin += coins;
  m_fBlackjack |= fBlackjack;
}

void ViewRoomBlackjack2::celebrate() {
  // Both values are reset before the check for 0, so nothing carries over to the next celebration.
  // Gains of 150 from a blackjack and 200 from a doubled hand show 350 under "Blackjack!".
  double coins = std::exchange(m_coinsBigWin, 0);
  const char* stTitle = std::exchange(m_fBlackjack, false) ? "Blackjack!" : "Big Win!";
  if (coins == 0) return;
  Celebration::show(this, viewRoomBlackjack2_cpp::kPointCelebration, Celebration::Size::Small, FS(stTitle), coins);
}

// Taking seats

void ViewRoomBlackjack2::waitFor(const Callback<bool()>& fReady, const Callback<void(bool)>& then) {
  m_rgwait.push_back({fReady, then, platform::tick()});
  // If the condition holds already, `then` runs before waitFor returns.
  testWaits();
}

// Checks the waits. Called at intervals, and at once when the table or an avatar has arrived.
void ViewRoomBlackjack2::testWaits() {
  using namespace viewRoomBlackjack2_cpp;
  // The list is emptied before the loop, because a callback may add waits or call testWaits again,
  // and no wait may run twice.
  for (const Wait& wait : std::exchange(m_rgwait, {})) {
    // A callback may have disposed the view, and the remaining waits are then dropped.
    if (fDisposed()) return;
    bool fCame = wait.fReady();
    // The condition is asked before the clock, so a wait that is fulfilled on its last check still
    // succeeds. One begun at tick 1000 gives up from tick 16000 on.
    bool fOver = fCame || platform::tick() - wait.tickBegun >= kDtickMost;
    fOver ? wait.then(fCame) : m_rgwait.push_back(wait);
  }
  // The timer is started again as long as something is waiting.
  if (!m_rgwait.empty() && !fDisposed()) m_timerWaits.start(kDtickPoll, {this, &ViewRoomBlackjack2::testWaits});
}

void ViewRoomBlackjack2::initAvatar(MavPlayerSocial*, ViewAvatar* avatar) {
  // A solo table shows the user's own avatar and ignores the others.
  if (!m_mav->fMultiplayer && !avatar->fMe()) return;
  subscribe(avatar, avatar->prop_fAvatarBuilt, {this, &ViewRoomBlackjack2::testWaits});
  waitFor({this, &ViewRoomBlackjack2::fAvatarReady, avatar}, {this, &ViewRoomBlackjack2::seatAvatar, avatar});
}

bool ViewRoomBlackjack2::fAvatarReady(ViewAvatar* avatar) {
  // A disposed avatar counts as ready, so its wait ends soon and seatAvatar drops it.
  return avatar->fDisposed() || (m_viewDealer && avatar->fAvatarBuilt());
}

void ViewRoomBlackjack2::seatAvatar(ViewAvatar* avatar, bool fCame) {
  if (avatar->fDisposed()) return;
  // If the table is there, a late avatar is merely logged and is seated all the same, although it
  // is not built yet.
  if (!fCame) {
    Output::warn(this, "Gave Up on initAvatar fReady=", bool(m_viewDealer),
                 " avatar=", viewRoomBlackjack2_cpp::useridOf(avatar), " avatar.fAvatarBuilt=", avatar->fAvatarBuilt());
  }
  // There is no table yet at which the avatar could sit. If it never comes, the wait for it tells the player.
  if (!m_viewDealer) return m_mav->fUnexpectedServerResponse() ? void() : initAvatar(avatar->mav(), avatar);

  // ViewPlayer puts its origin at the top of the avatar's head, so the avatar must be anchored
  // there.
  avatar->krefpt(KrefptAvatar::Head);
  if (m_mav->fMultiplayer) {
    waitFor({this, &ViewRoomBlackjack2::fSeatKnown, avatar}, {this, &ViewRoomBlackjack2::takeMultiplayerSeat, avatar});
  } else {
    takeSoloSeats(avatar);
  }
  // The room can be shown once the user's own avatar has got this far. At a multiplayer table its
  // seat may still be awaited.
  if (avatar->fMe()) m_functionOnLoaded();
}

bool ViewRoomBlackjack2::fSeatKnown(ViewAvatar* avatar) {
  const MavGameState& game = *m_mav->mavGameState();
  // The user's own seat is needed as well, because the other places are computed relative to it.
  return avatar->fDisposed() ||
         (game.findSeat(viewRoomBlackjack2_cpp::useridOf(avatar)) && game.findSeat(Pcache::useridMe()));
}

void ViewRoomBlackjack2::takeMultiplayerSeat(ViewAvatar* avatar, bool fCame) {
  using namespace viewRoomBlackjack2_cpp;
  if (avatar->fDisposed()) return;
  if (!fCame) {
    Output::warn(this, "Gave Up on takeMultiplayerSeat mavPlayerSocial.player.userid=", useridOf(avatar));
    // The user can't play without a seat of his own, whereas another player whose seat is unknown
    // is just left out.
    if (avatar->fMe()) m_mav->fUnexpectedServerResponse(true);
    return;
  }
  MavPlayer* seat = m_mav->mavGameState()->findSeat(useridOf(avatar));
  MavPlayer* seatMine = m_mav->mavGameState()->findSeat(Pcache::useridMe());
  // The table is turned so that the user's seat appears at kIseatCenter, with the others placed
  // around it.
  seat->iseatView = placeOfSeat(seat->iseat(), kCseat, seatMine->iseat(), kIseatCenter, true);
  // Views dispose themselves when their player leaves, so the list is cleared of them before it is
  // used.
  std::erase_if(m_rgviewPlayer, [](ViewPlayer* view) { return view->fDisposed(); });
  m_rgviewPlayer.push_back(make<ViewPlayer>(this, kSeatPoints[seat->iseatView], seat, avatar));
  m_rglayer[kSeatFrames[seat->iseatView].ilayer]->addChild(m_rgviewPlayer.back());
  if (seat == seatMine) return addControls(seat);

  // Everybody at the table waves to the player who has just come.
  for (ViewPlayer* view : m_rgviewPlayer) {
    // The user's avatar waves at once, the others after 1000 to 1999 ticks, so that they don't all
    // move together.
    int32_t dtick = view->avatar->fMe() ? 1 : 1000 + randomIndex(1000);
    after(view, dtick, {view, &ViewPlayer::animate, std::string("wave_001")});
  }
}

// The user plays all seats of a solo table. They share his avatar, which the centre seat shows,
// and each has its own controls. The seats keep their order, since there is nobody to turn the
// table for.
void ViewRoomBlackjack2::takeSoloSeats(ViewAvatar* avatar) {
  Container* layerFront = m_rglayer[viewRoomBlackjack2_cpp::kSeatFrames[kIseatCenter].ilayer];
  int32_t iseat = 0;
  for (MavPlayer* seat : *m_mav->mavGameState()->mvectorMavPlayer()) {
    seat->iseatView = iseat;
    layerFront->addChild(make<ViewPlayer>(this, kSeatPoints[iseat], seat, avatar, iseat == kIseatCenter));
    addControls(seat);
    ++iseat;
  }
}

void ViewRoomBlackjack2::addControls(MavPlayer* seat) {
  addChild(m_rgviewUI.emplace_back(make<ViewBlackjackUI>(this, seat)));
  subscribeTrig(seat, seat->trig_unexpectedServerResponse, {this, &ViewRoomBlackjack2::showRefusal});
}

// Keys and notices

void ViewRoomBlackjack2::onKey(int code) {
  // At a solo table several seats have controls, and each gets the key.
  for (ViewBlackjackUI* viewUI : m_rgviewUI) viewUI->onKey(code);
}

void ViewRoomBlackjack2::showRules() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, FS("Blackjack Rules"), FS(viewRoomBlackjack2_cpp::kRules),
                         nullptr, 2400)
      ->showModal(Kmodal::Room);
}

void ViewRoomBlackjack2::showRefusal() {
  // Several seats may be refused at nearly the same time, and one open notice is enough for them.
  if (m_noticeRefusal && !m_noticeRefusal->fDisposed()) return;
  auto notice = make<MessageboxNotice>(this, KstyleDialog::Standard, FS("Sorry"),
                                       FS("The dealer could not take that. It has cost you no Coins."));
  notice->showModal(Kmodal::Room);
  m_noticeRefusal = notice;
}

void ViewRoomBlackjack2::onUnexpectedServerResponse() {
  // The subscription also calls this at the start, when the flag may still be false.
  if (!m_mav->fUnexpectedServerResponse()) return;
  HelperSystemDialog::createAndShowError("Sorry, something went wrong.\nPlease restart the game.", "Uh Oh!",
                                         {&Linkshell::instance(), &Linkshell::command_openGamesMenuBlackjack});
}

}  // namespace blackjack::second
