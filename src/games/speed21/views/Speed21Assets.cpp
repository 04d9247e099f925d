/*
 * Prepares what the screens of a theme share: the places of the parts, the sounds and the button
 * styles. A layout is accepted only as a whole, and the constructor here doesn't fill it in.
 */
#include "games/speed21/views/Speed21Assets.h"

#include "app/room_interface/views/ViewRoom.h"
#include "platform/formats/Json.h"

namespace speed21 {
namespace speed21Assets_cpp {

BuilderStyleButtonTx buildButton(const std::string& txnameStart) {
  return buildPanelButton(txnameStart, Ktypeface::CurseCasual, 70);
}

}  // namespace speed21Assets_cpp

std::optional<Speed21Layout> Speed21Layout::read(const platform::Json& json) {
  bool fWhole = true;
  auto box = [&](const platform::Json& member) {
    Rect rect{member["x"].number(), member["y"].number(), member["width"].number(), member["height"].number()};
    // A box that sticks out is cut at the room's edges. One that lies wholly outside comes out
    // empty, and then the entire layout is rejected.
    Rect inRoom = rect.intersection({0, 0, ViewRoom::widthRoom, ViewRoom::heightRoom});
    fWhole &= !inRoom.fEmpty();
    return inRoom;
  };
  Speed21Layout layout{.largeCard = box(json["main"]["largeCard"]),
                       .mascot = box(json["main"]["mascot"]),
                       .perfectGameText = box(json["main"]["perfectGameText"]),
                       .timeDisplay = box(json["timeDisplay"]),
                       .scoreboard = box(json["scoreboard"]),
                       .remainingCardsStack = box(json["remainingCardsStack"]),
                       .rows = box(json["rows"]),
                       .menu = box(json["menus"]),
                       .fGameOverMascot = json["menus"]["fGameOverMascot"].text("") == "true"};
  return fWhole ? std::optional(layout) : std::nullopt;
}

// The fields are initialised in the order of the header, which matters: folder() and tx() need
// theme, and buttonChoice takes buttonPrimary as its selected look.
Speed21Assets::Speed21Assets(Autocleaner* owner, std::string themeGiven)
    : theme(std::move(themeGiven)),
      sounds(make<Sounds>(owner, folder() + "/sounds/")),
      buttonPrimary(speed21Assets_cpp::buildButton(tx("buttons/primary_")).finish()),
      buttonChoice(speed21Assets_cpp::buildButton(tx("buttons/secondary_")).styleSelected(buttonPrimary).finish()) {}

}  // namespace speed21
