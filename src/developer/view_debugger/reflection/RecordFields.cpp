/*
 * Lists by hand which fields and getters the view debugger can read from which class, and picks
 * those that fit a given object. Each entry of the table pairs a test for the class with an
 * accessor that fetches the member and wraps it by keep. recordFields runs the tests and hands out
 * the accessors that pass, and the values are read only when an accessor is called.
 */
#include <functional>

#include "app/players/MavFriends.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "developer/view_debugger/reflection/Type.h"
#include "server/chat/Chatlog.h"
#include "server/server_objects/gifts/CacheItemgift.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/ground/MavPartyList.h"
#include "shell/ground/MavQuestsFinished.h"
#include "shell/mavs/MavRoommgr.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/menus/mavs/ShellMenus.h"
#include "shell/social/mavs/MavSocial.h"

namespace developer {

namespace recordFields_cpp {

template <class T>
KeptValue keep(const T& value) {
  return Value(value);
}

// Copies the elements into a new ValueList, wrapping each by keep again, so vectors within vectors
// work as well. The list is a snapshot and doesn't follow later changes. An empty vector gives an
// empty list, which the debugger shows as "[0]".
template <class T>
KeptValue keep(const std::vector<T>& rgvalue) {
  auto list = make<ValueList>();
  for (const T& value : rgvalue) list->rgvalue.push_back(keep(value));
  return Value(list);
}

// All Mavs that a Mav owns. By this property every Mav can be reached, even one that no other property names.
std::vector<Ref<Mav>> rgmavOwned(Mav* mav) {
  std::vector<Ref<Mav>> rgmav;
  for (Disposable* owned : mav->autoclean().rgdisposableSystemPrivate()) {
    // Owned objects of other kinds, which the cast turns into null, are left out.
    if (auto* mavOwned = dynamic_cast<Mav*>(owned)) rgmav.push_back(mavOwned);
  }
  return rgmav;
}

// The accessor may be used only on objects for which fHas is true, since it doesn't test the class
// itself.
struct Field {
  bool (*fHas)(const Value& object);
  Type::Accessor accessor;
};

// The member is a template argument, so the lambdas capture nothing and can become plain function
// pointers, as a constexpr table needs. std::invoke accepts a data member, a getter or a free
// function that takes the object, which is why rgmavOwned and the lambda for playerMe fit in
// beside real members.
template <class C, auto member>
constexpr Field field(std::string_view name) {
  return {[](const Value& object) { return object.as<C*>() != nullptr; },
          {name, nullptr, [](const Value& object) { return keep(std::invoke(member, object.as<C*>())); }}};
}

// Makes the entry for a field, or for a getter.
#define FIELD(Class, name) field<Class, &Class::name>(#name)
// The order here is the order of the accessors that recordFields returns. The names come from the
// spelling of the members, so renaming a member also changes the name under which it is found.
constexpr Field kFields[] = {
    field<Mav, &rgmavOwned>("rgmavOwned"),
    field<MavShell, +[](MavShell*) { return Pcache::playerMe(); }>("playerMe"),
    FIELD(MavShell, mavRoommgr),
    FIELD(MavShell, mavMenuMain),
    FIELD(MavShell, mavSocial),
    FIELD(MavShell, mavQuestsFinished),
    FIELD(MavShell, rgmavComponent),
    FIELD(MavShellZV, mavPartyList),
    FIELD(MavShellZV, mavEquippedCharms),
    FIELD(MavEquippedCharms, rgmavCharmEq),
    FIELD(MavComponentMav, kcomponent),
    FIELD(MavSocial, mavFriends),
    FIELD(MavSocial, mavChatRoom),
    FIELD(MavSocial, rgmavChatWhisper),
    FIELD(MavPartyList, rgparty),
    FIELD(MavRoom, room),
    FIELD(MavRoom, rgmavSeat),

    FIELD(Room, defPlace),
    FIELD(Room, defGame),
    FIELD(Room, useridOwner),
    FIELD(Room, rguseridSeatTakenBy),
    FIELD(DefGame, gameid),
    FIELD(DefGame, nameDisplay),
    FIELD(DefGame, defPlace),
    FIELD(DefGame, url),
    FIELD(DefGame, levelUnlock),
    FIELD(DefGame, fMembersOnly),
    FIELD(DefGame, fComingSoon),
    FIELD(DefGame, fFuture),

    FIELD(Player, userid),
    FIELD(Player, url),
    FIELD(Player, fNpc),
    FIELD(PlayerFull, dateAccountCreation),
    FIELD(PlayerMe, fEmailVerified),
    FIELD(PlayerMe, dateMembershipExpire),
    FIELD(Chatlog, playerWhisper),
    FIELD(Chatlog, rgchatmsg),
    FIELD(Chatmsg, playerFrom),
    FIELD(Chatmsg, stChat),

    FIELD(DefItem, itemid),
    FIELD(DefItem, name),
    FIELD(DefItem, urlDatabase),
    FIELD(DefItem, kitemcat),
    FIELD(DefItemShop, fForSale),
    FIELD(DefItemShop, coinBuyPrice),
    FIELD(DefItemShop, gemBuyPrice),
    FIELD(DefItemShop, coinSellPrice),
    FIELD(DefItemShop, levelMinimumToBuy),
    FIELD(DefItemShop, kitemtype),
    FIELD(DefItemShop, dbvalueLocation),
    FIELD(DefItemShop, dbvalueAction),
    FIELD(Item, def),
    FIELD(Item, rank),
    FIELD(Item, useridOwner),
    FIELD(Item, useridGiftedFrom),
    FIELD(Charm, rank),
    FIELD(Charm, charmgift),
    FIELD(DefCharm, itemid),
    FIELD(DefCharm, name),
    FIELD(Charmgift, useridGiftedFrom),
    FIELD(Charmgift, fRoomGift),
    FIELD(Outfit, outfitid),
    FIELD(Outfit, name),
    FIELD(Outfit, url),
    FIELD(Itemgift, itemidGift),
    FIELD(Itemgift, nameFrom),
    FIELD(Itemgift, dateAdded),
};
#undef FIELD

}  // namespace recordFields_cpp

// Goes through the whole table without stopping at the first match, because an object can count as
// several of the classes, a base and a derived one, and gets the fields of each. If none fits, the
// result is empty.
std::vector<Type::Accessor> Type::recordFields(const Value& object) {
  std::vector<Accessor> rgaccessor;
  for (const recordFields_cpp::Field& field : recordFields_cpp::kFields) {
    if (field.fHas(object)) rgaccessor.push_back(field.accessor);
  }
  return rgaccessor;
}

}  // namespace developer
