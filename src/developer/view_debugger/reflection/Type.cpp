/*
 * Finds which members of a value the debugger can list. `fromInstance` takes the value's run-time
 * class and looks it up in a static map, filling the entry on first sight from `recordFields` and,
 * for a `Broadcast`, from the model of its listeners. `Accessor::read` later gets a member's value
 * through the model or through a plain function.
 */
#include "developer/view_debugger/reflection/Type.h"

#include <cxxabi.h>

#include <algorithm>
#include <map>
#include <memory>
#include <typeindex>

#include "base/Text.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/PlayerImp.h"

namespace developer {

namespace type_cpp {

// The template arguments go first, so that a colon inside them isn't taken for the last one:
// `a::List<b::C>` gives `List`. A name that can't be demangled is used as it is.
std::string friendlyName(const std::type_info& type) {
  std::unique_ptr<char, void (*)(void*)> stFull(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &free);
  std::string_view st = stFull ? stFull.get() : type.name();
  st = st.substr(0, st.find('<'));
  return std::string(st.substr(st.rfind(':') + 1));
}

// Empty classes, whose names are those that the debugger shows.
namespace blank {
struct Player : server::Player {};
struct PlayerFriend : server::PlayerFriend {};
struct PlayerFull : server::PlayerFull {};
}  // namespace blank

// `PlayerImp` holds every player's record. It is shown as the class whose fields the server has filled.
Ref<server::Player> classForDebug(const Value& object) {
  const auto* player = object.as<server::PlayerImp*>();
  if (!player || player == Pcache::playerMe()) return nullptr;
  if (player->fHasFieldsFull()) return make<blank::PlayerFull>();
  if (player->fHasFieldsFriend()) return make<blank::PlayerFriend>();
  return make<blank::Player>();
}

}  // namespace type_cpp

KeptValue Type::Accessor::read(const Value& object) const {
  return member ? reflection::read(*object.as<Broadcast*>(), *member) : readField(object);
}

const Type* Type::fromInstance(const Value& object) {
  static std::map<std::type_index, Type> mp_class_type;
  // The blank is no `PlayerImp`, so the recursion ends after one step.
  if (Ref<server::Player> blank = type_cpp::classForDebug(object)) return fromInstance(blank);
  const Object* thing = object.as<const Object*>();
  const Row* row = object.as<const Row*>();
  if (!thing && !row) return nullptr;

  const std::type_info& info = thing ? typeid(*thing) : typeid(*row);
  // A map's nodes don't move, so pointers handed out earlier stay valid when classes are added.
  auto [found, fNew] = mp_class_type.try_emplace(info);
  Type& type = found->second;
  if (fNew) {
    type.name = type_cpp::friendlyName(info);
    type.rgaccessor = recordFields(object);
    if (Broadcast* broadcast = object.as<Broadcast*>()) {
      const ModelClass& model = *broadcast->listeners().model();
      for (const ModelMember* member : model.members()) {
        if (model.find(member->name) != member) continue;
        if (member->kind == ModelMember::Kind::Command) type.rgmethodCommand.push_back(member);
        if (member->read) type.rgaccessor.push_back({member->name, member});
      }
    }
    std::ranges::sort(type.rgaccessor, {}, [](const Accessor& accessor) { return lowerCase(accessor.name); });
    std::ranges::sort(type.rgmethodCommand, {}, [](const ModelMember* member) { return lowerCase(member->name); });
  }
  // Commands alone don't make a class worth opening: without accessors, a value that is no
  // `Debugmav` gives null.
  return object.as<Debugmav*>() || !type.rgaccessor.empty() ? &type : nullptr;
}

}  // namespace developer
