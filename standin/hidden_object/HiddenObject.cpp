// The requests of the hidden-object slot, and how far each player has come.
#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"
#include "games/slotmachine/hidden_object/model/Texts.h"
#include "standin/Feature.h"
#include "standin/hidden_object/Machine.h"
#include "standin/hidden_object/Rooms.h"

namespace standin::mystery {
namespace hiddenObject_cpp {

using namespace slotmachine::hidden;
using Msg = KmsgtagSHO;

constexpr std::string_view kPlace = "slot_hidden";
// One spin in this many uncovers an object.
constexpr int kOddsObject = 4;
// A longer pause between two spins isn't counted as playing time.
constexpr double kSecondsPause = 120;

// The player's progress in a book. When it is solved, it begins again.
struct Progress {
  // Scenes count from 1, so 0 in `sceneRead` means that no story of this book has been read.
  int32_t scene = 1, sceneRead = 0, cobject = 0;
  // What the player has spent on this scene.
  int64_t coinsSpent = 0;
  double seconds = 0;
  int32_t sessions = 0;
  STORED(scene, sceneRead, cobject, coinsSpent, seconds, sessions)
};

// A player's state over all books. `book` counts from 1 and must stay within the array, since
// progress() indexes with it; bookSelected and setBook both limit it.
struct Detective {
  int32_t lastUnlockedBook = 1;  // when all are solved, one more than there are books
  std::array<Progress, SHOStatics::MAX_BOOKS> books;
  int32_t book = 1, betLevel = 0;  // the selected ones
  Date dateLastSeen;
  STORED_AS("mystery hidden object detective", lastUnlockedBook, books, book, betLevel, dateLastSeen)

  Progress& progress() { return books[book - 1]; }
  // The number of the scene among those of all books, while `scene` counts within one book.
  int32_t sceneId() { return sceneIdOf(book, progress().scene); }
};

const app::DefGame& game() {
  return *app::KgameCorvella::ThirdParty::MurderMystery;
}

// The bets per line: the lowest, a middle and the highest one of each range of the game.
std::string validBets() {
  std::string st;
  for (const app::Betsize& range : game().rgbetsize) {
    // The game's ranges hold whole bets, so they are divided by the number of bets to get one
    // line's share. The middle is rounded down: 1 and 10 give 5.
    int least = int(range.coinMin) / SHOStatics::BET_NUMBER, most = int(range.coinMax) / SHOStatics::BET_NUMBER;
    if (!st.empty()) st += Msg::SEPARATOR_INSIDE_VALUE_3;
    st += text(least, Msg::SEPARATOR_INSIDE_VALUE_2, (least + most) / 2, Msg::SEPARATOR_INSIDE_VALUE_2, most);
  }
  return st;
}

void menuParameters(Call& call) {
  MessageBody& answer = call.ok();
  // This can be one more than the total below, once the last book is solved.
  answer.addInteger(Msg::MenuParameters_LastUnlockedBook, call.player.state<Detective>().lastUnlockedBook);
  answer.addString(Msg::MenuParameters_BetDetails, validBets());
  answer.addInteger(Msg::MenuParameters_TotalBooks, SHOStatics::MAX_BOOKS);
}

void bookSelected(Call& call) {
  Detective& detective = call.player.state<Detective>();
  int32_t book = call.request.getInteger(Msg::BookSelected_Book),
          level = call.request.getInteger(Msg::BookSelected_BetLevel);
  // The limit is the lower of both numbers, because `lastUnlockedBook` goes one past the last book
  // when all are solved, and that one has no progress. Nothing is stored until the level has been
  // checked too.
  if (book < 1 || book > std::min(detective.lastUnlockedBook, SHOStatics::MAX_BOOKS))
    return call.refuse(Kserror::TooSoon);
  if (level < 0 || level >= SHOStatics::BET_LEVEL_NUMBER) return call.refuse(Kserror::InvalidBet);
  detective.book = book;
  detective.betLevel = level;
  call.ok().addInteger(Msg::BookSelected_Book, book);
}

void details(Call& call) {
  std::string stPays;
  for (const Symbol& symbol : symbols()) {
    for (int creel = Paytable::kReelsLeast; creel <= slotmachine::kReels; ++creel) {
      // Combinations that pay nothing are left out of the list.
      if (int32_t pay = paytable().of({symbol.kpos, creel})) {
        if (!stPays.empty()) stPays += Msg::SEPARATOR_INSIDE_VALUE_1;
        stPays += text(symbol.key, Msg::SEPARATOR_INSIDE_VALUE_4, creel, Msg::SEPARATOR_INSIDE_VALUE_4, pay);
      }
    }
  }
  MessageBody& answer = call.ok();
  answer.addString(Msg::SlotMachineDetails_ValidBets, validBets());
  answer.addString(Tag::kTagData, stPays);
}

// Entering a scene counts as a session and sets the time from which the first spin measures its
// pause. The answer lists the scene's objects with their places and which of them are already
// found.
void sceneParameters(Call& call) {
  Detective& detective = call.player.state<Detective>();
  Progress& progress = detective.progress();
  ++progress.sessions;
  detective.dateLastSeen = call.world.date();
  // The number 999 only goes into the answer. The objects below still come from the player's real
  // scene.
  int32_t sceneId = call.world.takeSetting("unknown", "scene") ? 999 : detective.sceneId();
  std::string stPrefix = call.world.takeSetting("unknown", "objects") ? "unknown_" : "";
  std::string stObjects = text(sceneId);
  int iobject = 0;
  // Each object gives its key, the middle of its box, its width and a 1 if it is found. Objects
  // are uncovered in the order of this list, so a count of 2 marks the first two as found. A
  // single number is therefore enough to store.
  for (const HiddenThing& hidden : hiddenThingsOf(detective.sceneId())) {
    stObjects += Msg::SEPARATOR_INSIDE_VALUE_1 + stPrefix + hidden.thing.key();
    for (double value :
         {hidden.rc.center().x, hidden.rc.center().y, hidden.rc.width, double(iobject++ < progress.cobject)}) {
      stObjects += text(Msg::SEPARATOR_INSIDE_VALUE_2, int(value));
    }
  }
  MessageBody& answer = call.ok();
  answer.addString(Msg::SceneParameters_SandboxObjects, stObjects);
  answer.addInteger(Msg::SceneParameters_BookScene, progress.scene);
  answer.addInteger(Msg::SceneParameters_LastStoryPage, progress.sceneRead);
}

// Notes that a story has been read. A book's closing story is only read when the book has begun again, and doesn't
// count.
void continueStory(Call& call) {
  Progress& progress = call.player.state<Detective>().progress();
  // A story of any other scene leaves the progress as it is.
  if (call.request.getInteger(Msg::ContinueStory_Scene) == progress.scene) progress.sceneRead = progress.scene;
  call.ok();
}

// Reports a finished scene and moves the book on. The report is filled before the progress is
// replaced, because the coins, seconds and sessions in it are lost with that.
void completeScene(Detective& detective, MessageBody done) {
  Progress& progress = detective.progress();
  bool fBookCompleted = progress.scene == SHOStatics::kScenesPerBook;
  // The maximum keeps later books open when an early one is solved again: solving book 2 with 6
  // unlocked leaves 6.
  if (fBookCompleted) detective.lastUnlockedBook = std::max(detective.lastUnlockedBook, detective.book + 1);
  done.addBoolean(Msg::Completion_BookCompleted, fBookCompleted);
  done.addInteger(Msg::Completion_CurrentBook, detective.lastUnlockedBook);
  done.addLong(Msg::Completion_CoinsSpent, Long::fromInt64(progress.coinsSpent));
  done.addInteger(Msg::Completion_Seconds, int32_t(progress.seconds));
  done.addInteger(Msg::Completion_Sessions, progress.sessions);
  // After the last scene the book starts from scratch. Otherwise only the next scene's number and
  // the last story read are carried over, so found objects, coins, time and sessions count from
  // zero.
  progress = fBookCompleted ? Progress() : Progress{.scene = progress.scene + 1, .sceneRead = progress.sceneRead};
}

void pushBonusGame(Player& player, const Outcome& outcome) {
  std::string stPrizes;
  for (int32_t prize : outcome.prizes) stPrizes += text(Msg::SEPARATOR_INSIDE_VALUE_2, prize);
  Message msg = Message::makeMessage(Msg::BonusGame);
  msg.addString(Msg::BonusGame_Type, outcome.bonusKind);
  // Each prize was written with a separator in front, and the first separator is cut off here.
  // There must be at least one prize, as substr(1) throws on an empty string.
  msg.addString(Msg::BonusGame_Prizes, stPrizes.substr(1));
  player.push(msg, Ksocket::Town);
}

// These words serve both as the choices of the `next` setting and as what takeLuck looks for.
// play() has to understand each of them.
constexpr std::string_view kLucks =
    "lose|win|superwild|freespins|bonus|progressive_picking|shell_picking|choose_path|matching_pairs";

// Returns the result asked for with `next`. Without one, a `luck` of "none" makes the spin lose,
// and an empty word leaves it to chance.
std::string_view takeLuck(World& world) {
  for (std::string_view luck : core::HelperString::split(kLucks, '|')) {
    if (world.takeSetting("next", luck)) return luck;
  }
  return world.setting("luck") == "none" ? "lose" : "";
}

// Plays a paid spin from the checks to the answer. The scene and the bet are checked before the
// player's money is touched, so a refusal for either costs nothing.
void spin(Call& call) {
  Detective& detective = call.player.state<Detective>();
  Progress& progress = detective.progress();
  int32_t betPerLine = call.request.getInteger(Msg::Spin_BetPerLine);
  // Widened before multiplying, so that a huge number from the request can't overflow 32 bits.
  int64_t coinsBet = int64_t(betPerLine) * SHOStatics::BET_NUMBER;
  if (call.request.getInteger(Msg::Spin_SceneId) != detective.sceneId()) return call.refuse(Kserror::InvalidState);
  // Only the bets of the level chosen with the book are accepted, not those of other levels.
  if (!std::ranges::count(betsOfLevel(validBets(), detective.betLevel), betPerLine))
    return call.refuse(Kserror::InvalidBet);
  if (!call.player.bet(game().gameid, coinsBet)) return call.refuse(Kserror::InsufficientMoney);

  Random random = call.world.random(call.player, game().gameid);
  Outcome outcome = play(random, detective.book, betPerLine, takeLuck(call.world));
  // The sum includes the bonus game's coins, so they are paid now, before the client has shown the
  // game. The message pushed below only tells it which prizes to show.
  if (outcome.coins()) call.player.win(game().gameid, outcome.coins());
  if (!outcome.bonusKind.empty()) pushBonusGame(call.player, outcome);

  // Stores the new time and hands back the old one in a single step.
  Date before = std::exchange(detective.dateLastSeen, call.world.date());
  // The dates are in milliseconds. A pause of 12,000 counts as 12 seconds, one of 300,000 as 120
  // instead of 300, and a clock that went back as 0.
  progress.seconds += std::clamp((detective.dateLastSeen.milliseconds - before.milliseconds) / 1000, 0., kSecondsPause);
  progress.coinsSpent += coinsBet;
  Setting clues = call.world.setting("clues");
  // The draw gives 0 to 3, and 0 uncovers an object. With "always" or "never" nothing is drawn.
  if (clues == "always" || (clues != "never" && !random.nextIntRange(kOddsObject))) ++progress.cobject;

  MessageBody& answer = call.ok();
  for (const DataSpinResult& result : outcome.results) writeSpin(answer, result);
  answer.addLong(Msg::Spin_BonusCoins, Long::fromInt64(outcome.coinsBonus));
  // Must be written before completeScene, which sets the count back to zero.
  answer.addInteger(Msg::Spin_ObjectsUncovered, progress.cobject);
  // The count grows by one at most in a spin and is reset on reaching this number, so testing for
  // equality is enough.
  if (progress.cobject == SHOStatics::kObjectsPerScene)
    completeScene(detective, answer.createChild(Msg::Spin_Completion));
}

// The value 9 stands for all books solved. It is kept as the last unlocked one, but the selected
// book is limited to the last that exists.
void setBook(Player& player, const Setting& value) {
  Detective& detective = player.state<Detective>();
  detective.lastUnlockedBook = int32_t(value.number());
  detective.book = std::min(detective.lastUnlockedBook, SHOStatics::MAX_BOOKS);
}

// Replaces the whole progress of the selected book, so found objects, coins, time and stories read
// are cleared as well.
void setScene(Player& player, const Setting& value) {
  player.state<Detective>().progress() = {.scene = int32_t(value.number())};
}

void setFound(Player& player, const Setting& value) {
  player.state<Detective>().progress().cobject = int32_t(value.number());
}

// Both files are stored under the last part of their path, such as "uis.json".
std::optional<std::string> configFile(std::string_view stPath) {
  return dataText(stPath.substr(stPath.rfind('/') + 1));
}

const Feature feature{
    town(Msg::MenuParameters, &menuParameters).in(kPlace),
    town(Msg::BookSelected, &bookSelected).in(kPlace),
    town(Msg::SlotMachineDetails, &details).in(kPlace),
    town(Msg::SceneParameters, &sceneParameters).in(kPlace),
    town(Msg::ContinueStory, &continueStory).in(kPlace),
    town(Msg::Spin, &spin).in(kPlace),
    Content{"/i/zv/world/slot_hidden/uis.json", &configFile},
    Content{"/i/zv/world/slot_hidden/bonus_games.xml", &configFile},
    setting("next", kLucks, "what the hidden-object slot's next spin brings"),
    setting("clues", "always|never|usual", "which of the mystery's spins uncover an object"),
    setting("unknown", "scene|objects", "what the mystery's next scene names that the client has no picture of"),
    setting("book", "1|2|3|4|5|6|7|8|9", "the mystery's last book that is unlocked; 9 when all are solved", &setBook),
    setting("scene", "1|2|3|4|5", "the scene at which the mystery's last unlocked book stands", &setScene),
    setting("found", "0|1|2|3|4|5", "so many objects are found in the mystery's scene", &setFound),
};

}  // namespace hiddenObject_cpp
}  // namespace standin::mystery
