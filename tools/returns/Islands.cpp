#include "games/quimble/model/Board.h"
#include "games/quimble/server/SreqQuimble.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace islands_cpp {

using namespace quimble;

// Reads the game's messages until there are no more.
template <class Function>
void listen(Guest& guest, Function function) {
  for (const auto& [userid, push] : std::exchange(guest.casino.pushes, {})) {
    if (push.getTag() != MsgTag::kTagMessageCustomGame1) continue;
    function(MultiplayerMessage(push.getString(Tag::kTagCustomGame1)));
  }
}

// Plays one game. With `Way::Leaving` the player leaves if 20 tiles have passed and no line is full.
void play(Guest& guest, Way way, int64_t bet) {
  if (way == Way::Foreseeing) return;
  Ref<app::GameconfigQuimble> first = make<app::GameconfigQuimble>("1");
  guest.goTo(app::KgameCorvella::ThirdParty::Quimble, first);
  CardFruits fruits;
  guest.ask(SreqQuimble(MessageVO{"Join"}.toString()));
  listen(guest, [&](const MultiplayerMessage& message) {
    if (message.type == "Board") fruits = BoardMessage::read(message)->fruits;
  });
  guest.ask(SreqQuimble(MessageVO{"Ready", {text("Bet:", bet)}}.toString()));
  int ctile = 0, cline = 0;
  for (bool fOver = false; !fOver;) {
    guest.casino.wait(500);
    listen(guest, [&](const MultiplayerMessage& message) {
      fOver |= message.type == "Result";
      cline += message.type == "Line";
      if (message.type != "Fruit") return;
      ++ctile;
      for (int32_t icell = 0; icell < kCells; ++icell) {
        bool fShown = fruits[icell].fruitID == message.keys().whole("Fruit") &&
                      fruits[icell].fruitAmount == message.keys().whole("Amount");
        if (way != Way::Simple && (fShown || way == Way::Cheating))
          guest.ask(SreqQuimble(MessageVO{"Daub", {text("Cell:", icell)}}.toString()));
      }
    });
    if (way == Way::Leaving && ctile == 20 && !cline) return guest.loseLine();
  }
}

const standin::Feature feature{Returns{"Islands", "", &play, 500}};

}  // namespace islands_cpp
}  // namespace returns
