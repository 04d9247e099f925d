#include "app/place_navigation/model/KplaceCorvella.h"
#include "developer/test_bench/Benchsheet.h"
#include "rooms/jukebox/CaskJukebox.h"
#include "rooms/skeleton/CaskSkeleton.h"
#include "server/audio/Jukebox.h"

namespace developer {

namespace roomSheets_cpp {

// Builds a dialog component as the shell does. The holder owns all of it.
template <class Cask>
void showDialog(SpriteView* holder) {
  auto cask = make<Cask>();
  holder->keep(cask);
  auto show = [](SpriteView* holder, SpriteXAbstract* view) { holder->addChild(view); };
  cask->buildView(holder, cask->buildMav(holder).get(), -1, -1, {holder, show});
}

}  // namespace roomSheets_cpp

// The radio's dialog. It stays silent, since there is no room that offers the radio.
void sheetJukebox(Benchsheet& sheet) {
  auto holder = make<SpriteView>(sheet.owner());
  holder->setPosition(315, 350);
  sheet.addChild(holder);
  Jukebox::initInstance(holder.get());
  Jukebox::instance()->kstation(Jukebox::instance()->kstationUserSelected());
  roomSheets_cpp::showDialog<CaskJukebox>(holder);
}

// Shows the empty place, which only says that it has loaded, and the empty dialog.
void sheetSkeletons(Benchsheet& sheet) {
  auto holder = make<SpriteView>(sheet.owner());
  holder->setPosition(290, 300);
  holder->setScale(0.8);
  sheet.addChild(holder);

  auto onRoom = [](SpriteView* holder, ViewRoom* view) {
    holder->addChild(view);
    roomSheets_cpp::showDialog<CaskSkeletonDialog>(holder);
  };
  auto cask = make<CaskSkeleton>();
  auto room = make<Room>(holder.get(), KplaceCorvella::Casino);
  cask->buildView(holder.get(), cask->buildMav(holder.get(), room).get(), {holder.get(), onRoom});
}

}  // namespace developer
