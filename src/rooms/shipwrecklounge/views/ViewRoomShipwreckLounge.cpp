/*
 * Runs the bar for one client: who tends it, which buttons show, and the tankard that can be
 * tapped. Clients hear of each other through two named seats. The occupant of the Bartender seat
 * is hired, and when the seat falls free he quits. The Drink seat is taken and vacated again as a
 * mere signal, whose meaning depends on who took it. The player's own clicks act on his avatar
 * directly, so occupantOf() leaves him out when seats change. Buttons and drink follow two
 * properties of `m_mav`, while `m_mavAvatarBartender` tells the methods whether this player is the
 * one at work.
 */
#include "rooms/shipwrecklounge/views/ViewRoomShipwreckLounge.h"

#include "core/debugging/Output.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Touch.h"
#include "rooms/shipwrecklounge/mavs/MavRoomShipwreckLounge.h"
#include "rooms/shipwrecklounge/views/ViewAvatarShipwreckLounge.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace rooms {

namespace viewRoomShipwreckLounge_cpp {

constexpr int32_t kFade = 500;

}  // namespace viewRoomShipwreckLounge_cpp

ViewRoomShipwreckLounge::ViewRoomShipwreckLounge(Autocleaner* owner, MavRoomShipwreckLounge* mav,
                                                 const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::ShipwreckLounge, "clubs/shipwreck_lounge", {123, 0, 122, 0}},
                       functionOnLoaded),
      m_mav(mav) {}

void ViewRoomShipwreckLounge::onReady() {
  using Self = ViewRoomShipwreckLounge;
  auto add = [this](const Ref<StyleButton>& style, const FString& st, double x, void (Self::*click)()) -> Ref<Button> {
    Ref<ButtonText> button = mkButtonText(style, st, -1, -1, {this, click});
    button->setScale(0.8);
    button->setPosition(x, 300);
    spriteClubLayer()->addChild(button);
    return button;
  };
  const Ref<StyleDialog>& style = KstyleDialog::Standard;
  m_buttonBartend =
      add(style->styleButtonConfirm(), LS("qy.clubs.shipwreck_lounge.button.bartend"), 810, &Self::onBartend);
  m_buttonPour = add(style->styleButtonConfirm(), LS("qy.clubs.shipwreck_lounge.button.pour"), 1500, &Self::onPour);
  // It can share x = 810 with the Bartend button, because onBartender() hides all three and then
  // shows either Bartend or the other two.
  m_buttonQuit = add(style->styleButtonCancel(), LS("qy.clubs.shipwreck_lounge.button.quit"), 810, &Self::quit);

  unsubscribeBroadcast(m_mav);
  // Both handlers use the buttons without a null check, so the subscriptions come after the
  // buttons are made.
  subscribe(m_mav, m_mav->prop_fBartender, {this, &Self::onBartender}, true);
  subscribe(m_mav, m_mav->prop_fDrink, {this, &Self::onDrink}, true);
}

// Avatars

Ref<ViewAvatarInRoom> ViewRoomShipwreckLounge::mkAvatar(MavPlayerSocial* mavPlayer) {
  auto mavAvatar = make<MavAvatarShipwreckLounge>(this, mavPlayer, m_mav.get());
  auto avatar = make<ViewAvatarShipwreckLounge>(this, mavAvatar.get());
  // Refusal and coming out of the bar matter here for the player's own avatar alone. The others
  // are steered by the seats, through onSeatAvailableChanged().
  if (avatar->fMe()) {
    subscribeTrig(avatar, avatar->trig_refused, {this, &ViewRoomShipwreckLounge::onRefused});
    subscribe(mavAvatar, mavAvatar->prop_fInBar, {this, &ViewRoomShipwreckLounge::onOutOfBar});
  }
  return avatar;
}

// The Bartender seat may have been taken before its occupant had an avatar here. hireOccupant()
// found nobody then, so it is tried again whenever an avatar is placed.
void ViewRoomShipwreckLounge::onAvatarPlaced(ViewAvatarInRoom*) {
  hireOccupant();
  if (fBartenderMe() && m_mav->fDrink()) delayers()->call(3000, {this, &ViewRoomShipwreckLounge::pourForNewcomer});
}

// The cast holds because mkAvatar() makes no other type of avatar. The result can be null, which
// is why the click handlers that may run early check it.
ViewAvatarShipwreckLounge* ViewRoomShipwreckLounge::avatarMe() const {
  return static_cast<ViewAvatarShipwreckLounge*>(avatarInRoomMe());
}

// Null for a free seat, and for the player himself.
ViewAvatarShipwreckLounge* ViewRoomShipwreckLounge::occupantOf(const MavSeat* mavSeat) const {
  if (mavSeat->userid() == Pcache::useridMe()) return nullptr;
  return static_cast<ViewAvatarShipwreckLounge*>(getAvatarFromUserid(mavSeat->userid()));
}

// Someone else's hold on the Drink seat means "poured" if he is the bartender, and "taken" if he
// is not. When the seat is vacated again, occupantOf() gives null and nothing happens, so one
// signal has one effect.
void ViewRoomShipwreckLounge::onSeatAvailableChanged(MavSeat* mavSeat) {
  SeatInRoom* seat = getSeatByMav(mavSeat);
  if (seat && seat->stName == Kbartend::Bartender) return mavSeat->fAvailable() ? quit() : hireOccupant();
  if (!seat || seat->stName != Kbartend::Drink) return ViewRoomClubBase::onSeatAvailableChanged(mavSeat);
  if (ViewAvatarShipwreckLounge* avatar = occupantOf(mavSeat))
    avatar->mavAvatar == m_mavAvatarBartender ? m_mav->command_drinkPoured() : avatar->walkToDrinkAndTake();
}

// A bartender who arrives also sends a move. It is ignored here, since each client has walked him there already.
void ViewRoomShipwreckLounge::walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat) {
  // A bartender can't walk straight off. His walk is stored, quit() sends him out, and
  // onOutOfBar() repeats the same call a second later. By then quit() has cleared
  // `m_mavAvatarBartender`, so the repeated call gets past this test and reaches the base class.
  if (avatar->fMe() && fBartenderMe() && m_mavAvatarBartender->fBartend()) {
    if (!avatar->fInRoom()) return;
    m_functionWalkOn = {this, &ViewRoomShipwreckLounge::walkAvatarTo, avatar, position, seat};
    return quit();
  }
  if (position != ViewAvatarShipwreckLounge::positionBartender) ViewRoomClubBase::walkAvatarTo(avatar, position, seat);
}

// This hears of changes to prop_fInBar in both directions, so it also runs when the player goes
// in. Without a stored walk it does nothing. The exchange empties the field, so that a walk is
// made once.
void ViewRoomShipwreckLounge::onOutOfBar() {
  if (m_functionWalkOn) delayers()->call(1000, std::exchange(m_functionWalkOn, nullptr));
}

// The bartender

bool ViewRoomShipwreckLounge::fBartenderMe() const {
  return m_mavAvatarBartender && m_mavAvatarBartender->fMe();
}

void ViewRoomShipwreckLounge::onBartend() {
  if (avatarMe() && avatarMe()->fInRoom() && getSeatByName(Kbartend::Bartender)) hire(avatarMe());
}

// The field is set before the command, because onBartender() asks fBartenderMe() to choose the
// buttons and has to find the new bartender there.
void ViewRoomShipwreckLounge::hire(ViewAvatarShipwreckLounge* avatar) {
  m_mavAvatarBartender = avatar->mavAvatar;
  m_mavAvatarBartender->command_bartend();
}

// Does nothing if the seat is missing or free, if the player himself holds it, or if its occupant
// has no avatar yet. It can run again while the same bartender is at work, so command_bartend()
// may reach one Mav repeatedly.
void ViewRoomShipwreckLounge::hireOccupant() {
  SeatInRoom* seat = getSeatByName(Kbartend::Bartender);
  if (ViewAvatarShipwreckLounge* avatar = seat ? occupantOf(seat->mav) : nullptr) hire(avatar);
}

// `m_mavAvatarBartender` is cleared last, since the buttons depend on who it was.
void ViewRoomShipwreckLounge::quit() {
  if (m_mavAvatarBartender) m_mavAvatarBartender->command_quit();
  m_mavAvatarBartender = nullptr;
}

// Here the field is cleared before the command, unlike in quit(). This player never got to tend
// the bar, so onBartender() must not count him as the last bartender and make him wait 30 seconds.
// After that the one who holds the seat is hired.
void ViewRoomShipwreckLounge::onRefused() {
  m_mavAvatarBartender = nullptr;
  avatarMe()->mavAvatar->command_quit();
  hireOccupant();
}

void ViewRoomShipwreckLounge::onBartender() {
  // Fades still waiting belong to the former state. Without the cancel, a Bartend button due after
  // 30 seconds could appear although someone has taken the bar meanwhile.
  if (m_delayersButtons) m_delayersButtons->cancel();
  m_delayersButtons = DelayerGroup::mk(this);
  for (Button* button : {m_buttonBartend.get(), m_buttonPour.get(), m_buttonQuit.get()}) button->setVisible(false);

  auto show = [this](int32_t dtick, Button* button) {
    m_delayersButtons->call(dtick, {this, &ViewRoomShipwreckLounge::fadeIn, button});
  };
  if (!m_mav->fBartender()) {
    // A player who has just been bartender waits longer, so that others have their turn.
    show(fBartenderMe() ? 30'000 : 1, m_buttonBartend);
  } else if (fBartenderMe()) {
    // While another player tends the bar neither branch applies, and all three buttons stay
    // hidden.
    show(4000, m_buttonPour);
    show(4000, m_buttonQuit);
  }
}

void ViewRoomShipwreckLounge::fadeIn(DisplayObject* dob) {
  dob->setVisible(true);
  mkTweener(dob, viewRoomShipwreckLounge_cpp::kFade)->tweenFromTo("alpha", 0, 1)->start();
}

// The drink

void ViewRoomShipwreckLounge::signalDrink(const char* stSignal) {
  SeatInRoom* seat = getSeatByName(Kbartend::Drink);
  if (!seat) return;
  // The lambdas capture nothing. The seat and the text are handed on as bound arguments, so the
  // answers don't depend on this view.
  auto onTaken = [](MavSeat* mavSeat, const char* stSignal, bool fSuccess) {
    auto onReleased = [](MavSeat* mavSeat, const char* stSignal, bool fSuccess) {
      Output::info("ViewRoomShipwreckLounge", stSignal, " RELEASE SEAT ", mavSeat->index, " fSuccess=", fSuccess);
    };
    Output::info("ViewRoomShipwreckLounge", stSignal, " TAKE SEAT ", mavSeat->index, " fSuccess=", fSuccess);
    mavSeat->vacate({mavSeat, onReleased, stSignal});
  };
  seat->mav->take({seat->mav.get(), onTaken, stSignal});
}

// The player's own Mav is told directly, since his own hold on the Drink seat is ignored in
// onSeatAvailableChanged(). The signal is for the other clients.
void ViewRoomShipwreckLounge::onPour() {
  avatarMe()->mavAvatar->command_pour_drink();
  signalDrink("sendPourDrink");
}

// Pours again, so that a player who has just come in sees the drink. For the others nothing changes.
void ViewRoomShipwreckLounge::pourForNewcomer() {
  // Asked again after the three seconds' delay, in which the drink may have been taken or the
  // bartender may have quit.
  if (fBartenderMe() && m_mav->fDrink()) signalDrink("sendPourDrink");
}

void ViewRoomShipwreckLounge::onDrink() {
  m_buttonPour->setEnabled(!m_mav->fDrink());
  // The old drink leaves `m_drink` at once but stays on the stage until it has faded. It can't be
  // touched in that time, so a late tap doesn't take it a second time.
  if (Ref<Container> drink = std::exchange(m_drink, nullptr)) {
    drink->setTouchable(false);
    mkTweener(drink, viewRoomShipwreckLounge_cpp::kFade)
        ->tweenTo("alpha", 0)
        ->setComplete({drink.get(), &Container::removeFromParent, true})
        ->start();
  }
  if (!m_mav->fDrink()) return;

  auto drink = make<SpriteRow>(this);
  Ref<ImageX> shadow = drink->mkImage("shared/avatar/avatar_shadow");
  shadow->setScale(1.2);
  shadow->setPosition(-40, 180);
  drink->addChild(shadow);
  drink->addChild(drink->mkImage("clubs/shipwreck_lounge/icons/tankard"));
  drink->setScale(0.7);
  drink->setPosition(960, 960);
  drink->setUseHandCursor(true);
  drink->onTouch({this, &ViewRoomShipwreckLounge::onTakeDrink});
  // The drink is in front of those behind the counter, and behind everybody else.
  rgspritemask().size() < 2 ? spriteClubLayer()->addChild(drink) : rgspritemask()[1]->addChildAt(drink, 1);
  fadeIn(m_drink = drink);
}

void ViewRoomShipwreckLounge::onTakeDrink(glaze::TouchEvent& event) {
  if (!getTap(event, event.currentTarget())) return;
  // The bartender, and a customer who already holds a drink, get a line in the room chat instead
  // of a walk.
  if (fBartenderMe())
    return Chatman::instance()->sendRoomChat(LS("qy.clubs.shipwreck_lounge.bartender.drink").toString());
  if (!avatarMe() || !avatarMe()->fInRoom()) return;
  if (avatarMe()->mavAvatar->fDrinkInHand())
    return Chatman::instance()->sendRoomChat(LS("qy.clubs.shipwreck_lounge.customer.full").toString());
  // The walk starts here without waiting for the server. The signal then makes the other clients
  // walk this avatar too.
  avatarMe()->walkToDrinkAndTake();
  signalDrink("sendTakeDrink");
}

}  // namespace rooms
