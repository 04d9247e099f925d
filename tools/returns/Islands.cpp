#include "games/quimble/model/Board.h"
#include "games/quimble/server/SreqQuimble.h"
#include "standin/quimble/Deal.h"
#include "tools/returns/Learner.h"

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

// Picks fruits with energy as late as he likes. A tile is in view while three more come. The UFO daubs an open square,
// so it brings more the later it comes.
struct Islander {
  int32_t late;

  static std::vector<Knob<Islander>> knobs() { return {{"picks energy so many tiles late", &Islander::late, 0, 3}}; }

  void play(Guest&, Total& total) const {
    static standin::Random random(standin::Random::newKey(), "islands");
    const auto card = standin::islands::Card::deal(random);
    const std::vector<standin::islands::Tile> band = standin::islands::dealBand(random);
    standin::islands::Marks marks;
    for (int32_t i = 0; i < std::ssize(band) + late; ++i) {
      for (int32_t wait : {late, 0}) {
        int32_t icell = i >= wait && i - wait < std::ssize(band) ? card.cellOf(band[std::size_t(i - wait)]) : -1;
        if (icell >= 0 && !marks.daubed[icell] && wait == (card.energy[icell] ? late : 0))
          marks.daub(card, icell, random);
      }
    }
    total.add(1, marks.cline);
  }
};

const standin::Feature feature{Returns{"Islands", "", &play, 500}, Learner<Islander>{"islands"}};

}  // namespace islands_cpp
}  // namespace returns
