#pragma once

#include "app/place_navigation/model/DefPlace.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "platform/clock/Clock.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "standin/Feature.h"

// What the games return to who plays them: standin/returns.md. Each game has a file of its own, which plays it by the
// client's requests, and says in which variants:
//
//   void play(Guest& guest, Way way, int64_t coinsBet) {  // one game
//     guest.goTo(app::KgameCorvella::Dodadu);
//     auto dealt = guest.ask(SreqStart(coinsBet));
//     …
//   }
//   const standin::Feature feature{Returns{"Dice", "1,000", &play, 1000}};
namespace returns {

using namespace server;

// The table's columns. A way in which a game can't be played stakes nothing.
enum class Way {
  Offered,     // takes what the program proposes: ticked boxes, first offers, Auto
  Thoughtful,  // uses all that the screen shows and the help teaches, power-ups and bonus days included
  Simple,      // presses one button only, or makes the boldest choice each time
  Leaving,     // leaves whenever he is behind, changes stakes, waits for the good moment
  Cheating,    // forges and repeats requests, or has an accomplice at the table
  Foreseeing,  // reads what the server sends ahead
};

// A world by itself, whose clock stands still until somebody waits.
struct Casino {
  Casino();
  void wait(double ms);

  platform::ManualClock clock;
  standin::World world;
  std::vector<standin::Player*> guests;
  // What the server has told them unasked in this game, with whom it told.
  std::vector<std::pair<int32_t, Message>> pushes;

 private:
  void onPush(int32_t userid, Ksocket, const std::string& frame);
};

class Guest {
 public:
  explicit Guest(Casino& casino);

  // Unless they are there: by the lobby's door, with these options or the lowest stakes.
  Kserror goTo(const app::DefGame& game, const app::Gameconfig* gameconfig = nullptr);
  // Back to the lobby.
  void leave();
  // The connections break off, and the client signs in again.
  void loseLine();

  // The client's own requests and answers.
  template <MsgTag msgtag, Ksocket ksocket, class W>
  W ask(const SreqFor<msgtag, ksocket, W>& sreq) {
    const Sretval sretval{answerTo(sreq.msg, ksocket), sreq.msg};
    return W{sretval};
  }
  template <MsgTag msgtag, Ksocket ksocket>
  void ask(const SreqFor<msgtag, ksocket, void>& sreq) {
    answerTo(sreq.msg, ksocket);
  }

  Casino& casino;
  standin::World& world;
  standin::Player& player;

 private:
  Message answerTo(const Message& request, Ksocket ksocket);
};

// A row of the table.
struct Returns {
  // Plays one game. The number is the row's own: a stake, or a theme.
  using Play = void (*)(Guest& guest, Way way, int64_t number);

  std::string game, variant;
  Play play;
  int64_t number = 0;

  void add() const;
};

// A table of its own, below the others.
struct Chapter {
  std::string game;
  std::string (*write)();

  void add() const;
};

// For classes that know no player: what a game has staked and returned counts as if the guest had played it.
void book(Guest& guest, double coinsStaked, double coinsReturned);

}  // namespace returns
