/*
 * Carries out the steps of a walk on a client, as a player would do it. play() takes the first
 * word of a step, looks up its method in a table, and lets that take the other words. Methods that
 * need something on the screen go through waitUntil(), which lets the session's time pass until a
 * condition holds, and throws an Error when the patience is over. attempt() turns errors into a
 * printed failure with the state of the screen. The steps share m_session, so what one of them
 * leaves, such as a pressed pointer, a changed date or a running meter, holds for the next.
 */
#include "tools/walker/Walk.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <random>

#include "app/room_interface/PlaceController.h"
#include "base/Error.h"
#include "features/tournaments/mavs/MavEnterTournamentGame.h"
#include "main/Client.h"
#include "platform/glaze/Engine.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "services/game_context/Plat.h"
#include "standin/StandIn.h"
#include "tools/walker/ContactSheet.h"
#include "tools/walker/Thumbs.h"

namespace walker {

using Reach = Screen::Reach;

namespace walk_cpp {

// Passes after a movement or a press of the pointer, so that the client gets a frame between these
// events.
constexpr double kmsQuickFrame = 20;

// The comma makes the difference: 20%,50% and 100,-5 are places, while a lone 20 isn't. Quotes
// make a text of anything, so the number 25,000 has to be quoted.
bool fPlace(const Word& word) {
  return !word.fQuoted && word.st.find(',') != word.st.npos &&
         word.st.find_first_not_of("0123456789.,%-") == word.st.npos;
}

// Reads a position within a rectangle: percentages of its size, or units of `pixelsPerUnit`.
Point placeIn(const Rect& rc, double pixelsPerUnit, const std::string& st) {
  // In a rectangle that begins at 100 and is 400 wide, "20%" gives 100 + 80 = 180. With 1.5 pixels
  // per unit, "20" gives 100 + 30 = 130.
  auto length = [&](const std::string& part, double whole) {
    return std::atof(part.c_str()) * (part.ends_with('%') ? whole / 100 : pixelsPerUnit);
  };
  std::size_t comma = st.find(',');
  return {rc.x + length(st.substr(0, comma), rc.width), rc.y + length(st.substr(comma + 1), rc.height)};
}

// Quotes are tested first, so that a quoted text may begin with an @.
Pattern patternOf(const Word& word) {
  if (word.fQuoted) return {Thing::Text, word.st};
  return word.st.starts_with('@') ? Pattern{Thing::Object, word.st.substr(1)} : Pattern{Thing::Texture, word.st};
}

double distance(Point a, Point b) {
  return std::hypot(a.x - b.x, a.y - b.y);
}

int codeOfKey(std::string_view stName) {
  using namespace platform::key;
  static constexpr std::pair<std::string_view, int> kKeys[] = {
      {"Enter", Enter},   {"Escape", Escape},     {"Tab", Tab},          {"Backspace", Backspace},
      {"Delete", Delete}, {"Space", Space},       {"Left", Left},        {"Right", Right},
      {"Up", Up},         {"Down", Down},         {"Home", Home},        {"End", End},
      {"PageUp", PageUp}, {"PageDown", PageDown}, {"Insert", Insert},    {"Shift", Shift},
      {"Ctrl", Control},  {"Alt", Alt},           {"CapsLock", CapsLock}};
  for (auto [name, code] : kKeys) {
    if (name == stName) return code;
  }
  // A single character stands for its own key, so "a" and "A" are the same. The cast is needed
  // because toupper isn't defined for negative values, which a char may have.
  if (stName.size() == 1) return std::toupper(uint8_t(stName[0]));
  // This relies on the codes from F1 to F12 being consecutive.
  for (int code = F1; code <= F12; ++code) {
    if (stName == text("F", code - F1 + 1)) return code;
  }
  throw Error("There is no key ", stName);
}

// Reads a combination of keys, such as "Ctrl+A".
std::vector<int> codesOfKeys(std::string_view st) {
  std::vector<int> rgcode;
  // The search begins at the second character, so that a plus can be a key itself: "Ctrl++" gives
  // Ctrl and then +.
  for (std::size_t plus; (plus = st.find('+', 1)) != st.npos; st.remove_prefix(plus + 1)) {
    rgcode.push_back(codeOfKey(st.substr(0, plus)));
  }
  rgcode.push_back(codeOfKey(st));
  return rgcode;
}

// Finds a game by its url, its id, the end of its folder of logos, or its place. "casino" is the lobby, not a roulette
// table.
const app::DefGame* gameNamed(const std::string& name) {
  if (const app::DefGame* defGame = app::DefGame::fromServerUrl(name)) return defGame;
  for (const app::DefGame& defGame : app::DefGame::rows()) {
    if (!defGame.defPlace || !defGame.fKnown()) continue;
    // The end of a folder counts only if no place has that name, so that a place isn't taken for a
    // game.
    bool fByFolder = defGame.txfolder.ends_with("/" + name) && !app::DefPlace::getByServerUrl(name);
    bool fNamed = text(defGame.gameid) == name || fByFolder;
    // The first row that matches wins, so a place's url can stand for a game in it.
    if (fNamed || defGame.defPlace->url == name) return &defGame;
  }
  return nullptr;
}

// Without a stake, the game's default is used, or the lowest bet size if the game requires a
// choice. A stake must be exactly the least coin of one of the bet sizes; a value in between is an
// error.
Ref<app::Gameconfig> optionsOf(const app::DefGame& defGame, std::optional<double> stake) {
  if (!stake) {
    return defGame.fMustSelectOption() ? defGame.buildGameconfig(defGame.betsizeLowest())
                                       : defGame.buildGameconfigDefault();
  }
  auto found = std::ranges::find(defGame.rgbetsize, *stake, &app::Betsize::coinMin);
  if (found == defGame.rgbetsize.end()) throw Error("None of its bet sizes begins at ", *stake);
  return defGame.buildGameconfig(&*found);
}

bool fInRoom() {
  return app::PlaceController::fInit() && app::PlaceController::instance()->roomCurrent();
}

}  // namespace walk_cpp

bool Walk::carryOut(const Step& step) {
  // Set before the step begins, since whatever is printed during it is headed by this.
  stWhere = text(step.stPlace, ": ", step.stLine);
  return attempt([&] { play(step); });
}

// Findings alone don't make carryOut() return false: attempt() prints them and goes on. Here they
// decide about the whole walk, even if the last step went well.
bool Walk::finish() {
  stWhere = "After " + stWhere;
  return attempt([&] { m_session.finish(); }) && !m_session.findings->fAny();
}

template <class F>
bool Walk::attempt(F function) {
  try {
    function();
    tellFindings();
    return true;
  } catch (const std::exception& error) {
    // The error skipped the look at the end of play(), so it is made up for here. Otherwise,
    // findings of the failed step would be missing from the output.
    m_session.look();
    std::printf("%s\n%sFAILED: %s\n", stWhere.c_str(), m_session.findings->takeNew().c_str(), error.what());
    tellState();
    return false;
  }
}

void Walk::tellFindings() {
  std::string st = m_session.findings->takeNew();
  if (!st.empty()) std::printf("%s\n%s", stWhere.c_str(), st.c_str());
}

// The step is a copy, since the methods use up its words. random() and playGame() come through
// here with steps of their own; their errors go up to the attempt() of the outer step.
void Walk::play(Step step) {
  static constexpr std::pair<std::string_view, void (Walk::*)(Step&)> kSteps[] = {
      {"click", &Walk::click},       {"hover", &Walk::hover},     {"press", &Walk::press},
      {"release", &Walk::release},   {"drag", &Walk::drag},       {"wheel", &Walk::wheel},
      {"type", &Walk::type},         {"key", &Walk::key},         {"resize", &Walk::resize},
      {"see", &Walk::see},           {"gone", &Walk::gone},       {"opened", &Walk::opened},
      {"balance", &Walk::balance},   {"wait", &Walk::wait},       {"skip", &Walk::skip},
      {"patience", &Walk::patience}, {"picture", &Walk::picture}, {"strip", &Walk::strip},
      {"list", &Walk::list},         {"log", &Walk::log},         {"client", &Walk::client},
      {"set", &Walk::set},           {"fault", &Walk::fault},     {"expect", &Walk::expect},
      {"allow", &Walk::allow},       {"random", &Walk::random},   {"signed_out", &Walk::signedOut},
      {"measure", &Walk::measure},   {"figures", &Walk::figures}, {"play", &Walk::playGame},
      {"offers", &Walk::offers},     {"close", &Walk::close},     {"date", &Walk::date}};
  std::string stName = step.take().st;
  auto row = std::ranges::find(kSteps, stName, [](const auto& row) { return row.first; });
  if (row == std::end(kSteps)) throw Error("There is no step ", stName, "; walks/README.md lists them");
  (this->*row->second)(step);
  // Words that are left over are noticed after the step has been carried out, so its effect has
  // already taken place.
  if (!step.fEmpty()) throw Error("What is ", step.peek().st, "?");
  m_session.look();
}

void Walk::tellState() {
  if (!m_session.fStarted()) return;
  std::printf("On the screen after %.1f seconds:\n%sThe log ends:\n%s", m_session.clock.seconds(),
              m_session.screen().list().c_str(), m_session.findings->stLastLines(12).c_str());
  if (platform::Picture picture = m_session.capture(); !picture.fEmpty()) save(picture, "failed");
}

// Finding things

Walk::Target Walk::takeTarget(Step& step) {
  Word word = step.take();
  Target target{.st = word.fQuoted ? text('"', word.st, '"') : word.st};
  if (walk_cpp::fPlace(word)) {
    target.stPlace = word.st;
    return target;
  }
  target.pattern = walk_cpp::patternOf(word);
  // 0 means that no number was given, which lets find() sort by reach.
  target.nth = int(step.takeNumberIfAny().value_or(0));
  if (step.fTake("near")) target.patternNear = walk_cpp::patternOf(step.take());
  if (step.fTake("at")) {
    if (!walk_cpp::fPlace(step.peek())) throw Error(step.peek().st, " is no place such as 20%,50%");
    target.stPlace = step.take().st;
  }
  return target;
}

// The things that match, the best one first.
std::vector<Thing> Walk::find(const Screen& screen, const Target& target, Reach reachLeast) {
  // Targets that are mere positions have no pattern; callers must deal with them before.
  if (!target.pattern) throw Error("A place is always there");
  std::vector<Thing> rgthing;
  for (const Thing& thing : screen.things()) {
    if (target.pattern->fMatches(thing)) rgthing.push_back(thing);
  }
  // Things that a dialog covers don't count, unless there is nothing else.
  auto fCovered = [&](const Thing& thing) { return screen.aim(thing).reach == Reach::Covered; };
  // Callers that pass Covered keep the covered things, as gone() does, for which a thing behind a
  // dialog is still there.
  if (reachLeast > Reach::Covered) std::erase_if(rgthing, fCovered);

  if (target.patternNear) {
    auto fNear = [&](const Thing& thing) { return target.patternNear->fMatches(thing); };
    auto near =
        std::ranges::find_if(screen.things(), [&](const Thing& thing) { return fNear(thing) && !fCovered(thing); });
    // A covered neighbour serves if there is no other. Without any neighbour, nothing counts as
    // found, even if the target itself is there.
    if (near == screen.things().end()) near = std::ranges::find_if(screen.things(), fNear);
    if (near == screen.things().end()) return {};
    // A number counts from here on by distance: 2 is the second closest. Things at the same
    // distance stay in the screen's order.
    std::ranges::stable_sort(
        rgthing, {}, [&](const Thing& thing) { return walk_cpp::distance(thing.rc.center(), near->rc.center()); });
  } else if (!target.nth) {
    std::ranges::stable_sort(rgthing, std::greater(), [&](const Thing& thing) {
      // If several things match, a disabled button is preferred to a title with the same word.
      Reach reach = screen.aim(thing).reach;
      return reach == Reach::Disabled ? 2.5 : double(reach);
    });
  }
  // Without "near", a number counts in the screen's order. With two matches, 2 drops the first
  // one, and 3 drops both, so that nothing is found; 0 and 1 drop none.
  rgthing.erase(rgthing.begin(), rgthing.begin() + std::clamp(target.nth - 1, 0, int(rgthing.size())));
  // Only the first thing is tested. Those after it may be harder to reach, so callers should rely
  // on the first alone.
  if (!rgthing.empty() && screen.aim(rgthing[0]).reach < reachLeast) return {};
  return rgthing;
}

// Reads the screen to look for a target. If the order among several matters, all kinds of things are needed for it;
// otherwise only the target's own.
Screen Walk::screenFor(const Target& target) {
  bool fOrder = target.nth || target.patternNear;
  return fOrder || !target.pattern ? m_session.screen() : Screen(m_session.engine(), target.pattern->kind);
}

template <class Condition>
void Walk::waitUntil(Condition condition, const std::string& stOtherwise) {
  // After a second, the condition is tested less often.
  for (double ms = 0; !condition();) {
    // The condition is tested before this, so it may still be met by a client that has ended, and
    // a condition that holds at once takes no time.
    if (m_session.fEnded()) throw Error("The client has ended");
    if (ms >= m_msPatience) throw Error(stOtherwise, " within ", m_msPatience / 1000, " seconds");
    double msNext = ms < 1000 ? Session::kmsFrame : 2 * Session::kmsFrame;
    m_session.pass(msNext);
    ms += msNext;
  }
}

// Returns a point in window pixels. A position is returned at once; a thing must be reachable,
// hear a click and have come to rest, so that a press doesn't miss it while it moves.
Point Walk::waitForPlace(const Target& target, Reach reachLeast) {
  waitUntil([&] { return m_session.engine(); }, "The stage didn't come");
  glaze::Engine& engine = *m_session.engine();
  auto placeIn = [&](const Rect& rc) {
    // Units are those of the stage: if the viewport is 1440 pixels high and the stage 720 units, a
    // unit is 2 pixels.
    return walk_cpp::placeIn(rc, engine.viewport().height / engine.stage().stageHeight(), target.stPlace);
  };
  // Whether a click would count, and not be taken for the second one of a double click. Clicks on positions don't wait
  // for that.
  auto fHears = [&](Point at) {
    // The stage measures touches in its own units and the overlay in window pixels, hence the two
    // forms of the same point.
    return engine.stage().touches().fHears(engine.windowToStage(at)) && engine.overlay().touches().fHears(at);
  };
  if (!target.pattern) {
    // This way out comes before the wait for other players, so clicks on positions aren't brought
    // into the same frame.
    Point at = placeIn(engine.viewport());
    if (!Rect{0, 0, double(engine.window().width()), double(engine.window().height())}.contains(at)) {
      throw Error(target.st, " lies outside the window");
    }
    return at;
  }

  constexpr int kFramesMovingMost = 20;  // some things never stop moving
  std::optional<Point> at;
  int cframeMoving = 0;
  waitUntil(
      [&] {
        // The last position is forgotten if the target is missing this time, so that one from
        // before a gap isn't compared with a new one.
        std::optional<Point> atBefore = std::exchange(at, std::nullopt);
        // First a look that may read just the target's own kind. The whole screen, which the aim
        // is taken from, is read when that has found something.
        if (find(screenFor(target), target, reachLeast).empty()) return false;
        Screen screen = m_session.screen();
        std::vector<Thing> rgthing = find(screen, target, reachLeast);
        at = target.stPlace.empty() ? screen.aim(rgthing[0]).at : placeIn(rgthing[0].rc);
        if (reachLeast >= Reach::Plain && !fHears(*at)) return false;
        // At rest means at most one pixel from the test before, so a thing must be found at least
        // twice. The first sighting counts as a movement, too; at the 21st, the position is taken
        // although the thing still moves.
        return (atBefore && walk_cpp::distance(*atBefore, *at) <= 1) || ++cframeMoving > kFramesMovingMost;
      },
      text(target.st, " wasn't there to be clicked"));
  // If several players do the same, they do it in the same frame.
  if (m_session.line) m_session.waitForTurn("ready");
  return *at;
}

// What the player does

void Walk::moveTo(Point at) {
  m_session.input().hover(at.x, at.y);
  m_session.frame(walk_cpp::kmsQuickFrame);
}

void Walk::click(Step& step) {
  Point at = waitForPlace(takeTarget(step));
  int cclick = step.fTake("twice") ? 2 : 1;
  std::vector<int> rgcodeHeld = step.fTake("with") ? walk_cpp::codesOfKeys(step.take().st) : std::vector<int>();
  platform::ScriptedInput& input = m_session.input();
  // The keys go down before the pointer moves and come up after the last click, so that they are
  // held during all of it.
  for (int code : rgcodeHeld) input.keyDown(code);
  moveTo(at);
  for (; cclick > 0; --cclick) {
    input.press(at.x, at.y);
    m_session.frame(walk_cpp::kmsQuickFrame);
    input.release();
    m_session.frame();
  }
  for (int code : rgcodeHeld) input.keyUp(code);
}

void Walk::hover(Step& step) {
  // Disabled things can be hovered over, too, and no wait for a possible double click is needed.
  moveTo(waitForPlace(takeTarget(step), Reach::Disabled));
}

// Leaves the pointer pressed. Steps such as hover then move it in that state until a release step
// comes.
void Walk::press(Step& step) {
  Point at = waitForPlace(takeTarget(step));
  moveTo(at);
  m_session.input().press(at.x, at.y);
  m_session.frame(walk_cpp::kmsQuickFrame);
}

void Walk::release(Step&) {
  m_session.input().release();
  m_session.frame();
}

// Drags something. The pointer rests before it is released, since a list would otherwise continue to scroll.
void Walk::drag(Step& step) {
  constexpr int kMoves = 10;
  Target targetFrom = takeTarget(step);
  if (!step.fTake("to")) throw Error("Drag it to where?");
  // The destination may be covered. It is waited for first, so that the position of the thing to
  // drag is the fresher one when the pointer is pressed.
  Point to = waitForPlace(takeTarget(step), Reach::Covered), from = waitForPlace(targetFrom);
  moveTo(from);
  m_session.input().press(from.x, from.y);
  // Makes eleven moves: the first stays at the start and the last reaches the end exactly. Over
  // 200 pixels, each of the others is 20 long.
  for (int i = 0; i <= kMoves; ++i) moveTo(from + (to - from) * (double(i) / kMoves));
  if (!step.fTake("fling")) m_session.pass(300);
  release(step);
}

void Walk::wheel(Step& step) {
  // The direction comes first, then the number of notches if there is one, and then the target:
  // "wheel down 3 20%,50%" turns by -3.
  double notches = step.fTake("up") ? 1 : step.fTake("down") ? -1 : throw Error("Up or down?");
  notches *= step.takeNumberIfAny().value_or(1);
  Point at = waitForPlace(takeTarget(step), Reach::Disabled);
  moveTo(at);
  m_session.input().wheel(at.x, at.y, notches);
  m_session.frame();
}

void Walk::type(Step& step) {
  std::string st = step.take().st;
  // Without a focused field the text would have nowhere to go, so the step waits for one instead
  // of clicking on it.
  waitUntil([&] { return m_session.client().window().fTextInput(); }, "No text field got the focus");
  m_session.input().type(st);
  m_session.frame();
}

void Walk::key(Step& step) {
  std::vector<int> rgcode = walk_cpp::codesOfKeys(step.take().st);
  for (int count = int(step.takeNumberIfAny().value_or(1)); count > 0; --count) {
    for (int code : rgcode) m_session.input().keyDown(code);
    // Keys come up in the opposite order, so for Ctrl+A, Ctrl is still down when A is released.
    // Both happen before the frame; a count repeats the whole combination.
    for (auto code = rgcode.rbegin(); code != rgcode.rend(); ++code) m_session.input().keyUp(*code);
    m_session.frame();
  }
}

void Walk::resize(Step& step) {
  // Read by the client's own options, so a size is written here as it is after --size.
  platform::WindowSettings size = client::Options::read({"--size", step.take().st}).window;
  m_session.client().window().resize(size.width, size.height);
  m_session.frame();
}

void Walk::close(Step&) {
  m_session.input().close();
  m_session.frame();
}

// Checks

void Walk::see(Step& step) {
  Target target = takeTarget(step);
  bool fDisabled = step.fTake("disabled"), fEnabled = !fDisabled && step.fTake("enabled");
  waitUntil(
      [&] {
        Screen screen = screenFor(target);
        // "enabled" asks for Plain at least, and without either word even a covered thing is seen.
        // "disabled" sets just a lower limit here, which an enabled thing also passes; therefore
        // the reach is compared once more below.
        std::vector<Thing> rgthing = find(screen, target,
                                          fEnabled    ? Reach::Plain
                                          : fDisabled ? Reach::Disabled
                                                      : Reach::Covered);
        return !rgthing.empty() && (!fDisabled || screen.aim(rgthing[0]).reach == Reach::Disabled);
      },
      text(target.st, " wasn't seen",
           fDisabled  ? " disabled"
           : fEnabled ? " enabled"
                      : ""));
}

void Walk::gone(Step& step) {
  Target target = takeTarget(step);
  waitUntil([&] { return find(screenFor(target), target, Reach::Covered).empty(); }, text(target.st, " didn't go"));
}

void Walk::opened(Step& step) {
  std::string stFragment = step.take().st;
  auto fIt = [&](const std::string& url) { return url.find(stFragment) != url.npos; };
  // Matching addresses are removed once seen, so a second "opened" step needs the browser to be
  // opened again.
  waitUntil([&] { return std::erase_if(m_session.browser.rgurl, fIt) > 0; }, "The browser wasn't opened there");
}

void Walk::playGame(Step& step) {
  using namespace app;
  std::string url = step.take().st;
  m_session.client();
  // A client that has started again, as after random play, may show offers before its first room.
  for (int i = 0; i < 30 && !walk_cpp::fInRoom(); ++i) {
    play(Step(step.stPlace, "key Escape"));
    play(Step(step.stPlace, "wait 1"));
  }
  waitUntil(&walk_cpp::fInRoom, "No room came");
  PlaceController::instance()->dontAskToLeave();
  if (url == "tournament") return playTournament();
  // Games are looked up before places, so a name that fits both leads to the game. For a place
  // alone, no stake is taken, and one that is given ends up as an error in play().
  const DefGame* defGame = walk_cpp::gameNamed(url);
  if (!defGame) {
    const DefPlace* defPlace = DefPlace::getByServerUrl(url);
    if (!defPlace) throw Error("There is no game or place ", url);
    PlaceController::switchPlace(defPlace);
    return waitUntil([&] { return PlaceController::instance()->defPlaceCurrent() == defPlace; }, "It wasn't entered");
  }
  Ref<Gameconfig> gameconfig = walk_cpp::optionsOf(*defGame, step.takeNumberIfAny());
  PlaceController::switchPlace(defGame->defPlace, defGame, gameconfig);
  // Waits for the very options that were handed over, since being in some room isn't enough: the
  // old one may still be current.
  waitUntil([&] { return PlaceController::instance()->roomCurrent()->gameconfig == gameconfig; }, "It wasn't entered");
}

void Walk::playTournament() {
  using namespace app;
  SreqGetTournaments(true).send();
  // The list may still be empty when the request has been sent, so time has to pass until there is
  // a tournament to enter.
  waitUntil([] { return !TourneyMan::instance()->getRgTourney().empty(); }, "No tournament is open");
  auto entry = make<tournaments::MavEnterTournamentGame>(nullptr);
  entry->command_enter();
  waitUntil([&] { return TourneyMan::tourneyPlaying() == entry->tourney; }, "It wasn't entered");
}

void Walk::balance(Step& step) {
  if (step.fEmpty()) return m_session.compareBalances();
  std::vector<std::string> rgst = step.takeRest();
  auto fSo = [&] {
    // Spaces around both sides make whole words of them: "50" is found in "50 7", but not in "1500
    // 7".
    std::string stNow = text(" ", m_session.stBalance(), " ");
    return std::ranges::all_of(rgst, [&](const std::string& st) { return stNow.find(text(" ", st, " ")) != st.npos; });
  };
  // The message is put together before the wait begins, so it tells the balance from then.
  waitUntil(fSo, text("The stand-in had ", m_session.stBalance(), " and didn't come to that"));
}

// Time

void Walk::wait(Step& step) {
  m_session.pass(step.takeTime());
}

void Walk::skip(Step& step) {
  // Hands over the whole time as one long frame.
  m_session.frame(step.takeTime());
}

// Together reads the date with this as well, so that its time for players who start later changes
// by the same amount. "back" comes before the time and makes it negative.
double Walk::takeDateChange(Step& step) {
  bool fBack = step.fTake("back");
  return (fBack ? -1 : 1) * step.takeTime();
}

void Walk::date(Step& step) {
  m_session.clock.setDate(m_session.clock.date() + takeDateChange(step));
}

// Holds for all steps that follow, until another one changes it.
void Walk::patience(Step& step) {
  m_msPatience = step.takeTime();
}

// Output for people

void Walk::save(const platform::Picture& picture, const std::string& stName) {
  // m_stPictures is put in front as it is, without a slash in between. A name that begins with a
  // slash is a full path and is left alone.
  std::string stPath = stName.starts_with('/') ? stName : m_stPictures + stName;
  if (!stPath.ends_with(".png")) stPath += ".png";
  savePng(picture, stPath);
  std::printf("%s\n", stPath.c_str());
}

void Walk::picture(Step& step) {
  std::string stName = step.take().st;
  if (!step.fTake("now")) m_session.rest();
  save(m_session.capture(), stName);
  if (fListsSmall && services::Plat::fPhone())
    std::printf("%s", listSmall(*m_session.engine(), m_session.screen()).c_str());
}

void Walk::strip(Step& step) {
  std::string stName = step.take().st;
  // There is one pause fewer than there are pictures: 5 pictures with 100ms are taken at 0, 100,
  // 200, 300 and 400 ms.
  int cpicture = int(step.takeNumber());
  double ms = step.takeTime();
  std::vector<CaptionedPicture> rgpicture;
  for (int i = 0; i < cpicture; ++i) {
    if (i > 0) m_session.pass(ms);
    rgpicture.push_back({m_session.capture(), text(i * ms, " ms")});
  }
  save(contactSheet(rgpicture), stName);
}

void Walk::list(Step& step) {
  m_session.rest();
  Screen screen = m_session.screen();
  // "small" is tried first; if it is there, "all" isn't read and would be left over as an error.
  std::string st = step.fTake("small") ? listSmall(*m_session.engine(), screen) : screen.list(step.fTake("all"));
  std::printf("%s:\n%s", step.stPlace.c_str(), st.c_str());
}

void Walk::log(Step& step) {
  // A negative number becomes 0 before the conversion, which is undefined for negative values that
  // don't fit the unsigned type.
  std::size_t cline = std::size_t(std::max(step.takeNumberIfAny().value_or(30), 0.));
  std::printf("%s:\n%s", step.stPlace.c_str(), m_session.findings->stLastLines(cline).c_str());
}

// Starts to measure. One frame is drawn before, since the first one includes preparing the driver's shaders and
// buffers.
void Walk::measure(Step&) {
  if (m_session.fStarted() && m_session.engine()) m_session.engine()->render();
  m_session.meter.emplace();
}

void Walk::figures(Step& step) {
  // Without a measurement, the figures of an empty Meter are printed. The meter is removed
  // afterwards, so each measurement is told once.
  std::string stFigures = m_session.meter.value_or(Meter()).stFigures(m_session.engine());
  std::printf("%s: %s\n", step.take().st.c_str(), stFigures.c_str());
  m_session.meter.reset();
}

// Settings of the client and the stand-in

void Walk::client(Step& step) {
  // The arguments are collected for the client's start and would have no effect later. Several
  // such steps add to the same list.
  if (m_session.fStarted()) throw Error("The client has started already");
  for (std::string& st : step.takeRest()) m_session.rgstArgument.push_back(std::move(st));
}

void Walk::signedOut(Step&) {
  if (m_session.fStarted()) throw Error("The client has started already");
  m_session.fSignIn = false;
}

void Walk::offers(Step&) {
  if (m_session.fStarted()) throw Error("The client has started already");
  m_session.fOffers = true;
}

void Walk::set(Step& step) {
  for (const std::string& stSetting : step.takeRest()) {
    if (m_session.standin()) m_session.standin()->world.set(stSetting);
  }
}

void Walk::fault(Step& step) {
  std::string stFault = step.take().st;
  // Puts the words together again with single spaces, since a fault is handed over as one string.
  for (const std::string& st : step.takeRest()) stFault += " " + st;
  m_session.addFault(stFault);
}

void Walk::expect(Step& step) {
  m_session.findings->announce(step.take().st, true);
}

void Walk::allow(Step& step) {
  m_session.findings->announce(step.take().st, false);
}

// Plays at random, mostly with buttons. The steps that it writes contain positions, so that they never wait, and do the
// same when the walk is repeated.
void Walk::random(Step& step) {
  static constexpr const char* kTexts[] = {"Anna", "hello there", "0", "99999999999", "<b>x</b> {1} %s", "é€😀", " "};
  static constexpr const char* kKeys[] = {"Enter", "Escape", "Tab", "Backspace", "Space", "Left", "Down", "Ctrl+A"};
  static constexpr const char* kWaits[] = {"100ms", "100ms", "500ms", "1", "4"};
  constexpr double kSecondsBetweenChecks = 600;
  // The first number is the seed. The user and the count of random steps change it, so that
  // players and repeated steps differ: with 7, user 1002 gets 7 + 1 + 1000 = 1008 in the second
  // one.
  std::mt19937 chance(uint32_t(step.takeNumber()) + uint32_t(m_session.userid - 1001) + 1000 * m_crandom++);
  // The second number is the duration in minutes of the session's clock.
  double secondsEnd = m_session.clock.seconds() + step.takeNumber() * 60;
  // Keep the remainder here: the generator's numbers are fixed by the C++ standard, but those of
  // its distributions may differ between libraries, and a seed would then no longer give the same
  // walk.
  auto oneOf = [&](const auto& list) { return list[chance() % std::size(list)]; };
  // A random position on the visible part of the stage. On a phone the stage moves up while a field has the focus.
  auto anywhere = [&] {
    glaze::Engine& engine = *m_session.engine();
    Rect stage = engine.viewport();
    // If the stage has moved up by 300 of its 1000 pixels, yLeast is 31 and y lies from 31 to 99.
    // The limit of 97 keeps at least two values, so the remainder below never divides by zero.
    uint32_t x = chance() % 99 + 1, yLeast = uint32_t(std::clamp(-100 * stage.y / stage.height, 0., 97.)) + 1;
    uint32_t y = chance() % (100 - yLeast) + yLeast;
    return text(x, "%,", y, "%");
  };

  // Of 100 draws with no dialog or text field in the way, 25 wait, 55 click a button, 9 click
  // anywhere, 4 drag, 3 turn the wheel and 4 press a key. A focused field turns 25 to 59 into
  // typing.
  auto choose = [&]() -> std::string {
    uint32_t percent = chance() % 100;
    if (!m_session.engine() || percent < 25) return text("wait ", oneOf(kWaits));
    Screen screen = m_session.screen();
    // These dialogs are closed: one makes the balances differ on purpose, the other controls the client itself.
    for (const char* name : {"DialogCheatCoinsAndGems", "DialogTestRunner"}) {
      auto fMatches = [&](const Thing& thing) { return Pattern{Thing::Object, name}.fMatches(thing); };
      if (std::ranges::any_of(screen.things(), fMatches)) return "key Escape";
    }
    if (m_session.client().window().fTextInput() && percent < 60) return text("type \"", oneOf(kTexts), '"');
    if (percent >= 96) return text("key ", oneOf(kKeys));
    if (percent >= 93) return text("wheel ", chance() % 2 ? "up" : "down", " 3 ") + anywhere();
    if (percent >= 89) {
      // Drawn in a statement of its own, since C++ leaves open in which order the arguments of a
      // call are evaluated, and the two positions could change places.
      std::string stFrom = anywhere();
      return text("drag ", stFrom, " to ", anywhere(), " fling");
    }
    std::vector<std::string> rgstClick;
    for (const Thing& thing : screen.things()) {
      if (thing.kind == Thing::Object) continue;
      Screen::Aim aim = screen.aim(thing);
      Point at = m_session.engine()->windowToStage(aim.at + Point{0.5, 0.5});
      // The position is written in whole stage units, as placeIn() reads it. What follows the #
      // tells a reader what was there.
      if (aim.reach == Reach::Button)
        rgstClick.push_back(text("click ", int(at.x), ",", int(at.y), "  # ", thing.toString()));
    }
    return percent >= 80 || rgstClick.empty() ? "click " + anywhere() : oneOf(rgstClick);
  };

  std::ofstream file(stPathRandom, std::ios::app);
  auto play = [&](const std::string& stLine) {
    // Written and flushed before the step is played, so that the file also has the step in which
    // the client crashes.
    file << stLine << std::endl;
    this->play(Step(step.stPlace, stLine));
    // Findings don't throw by themselves, so this ends the play at the step that caused them.
    if (m_session.findings->fAny()) throw Error("Found at random");
  };
  double secondsCheck = m_session.clock.seconds() + kSecondsBetweenChecks;
  while (m_session.clock.seconds() < secondsEnd && !m_session.fEnded()) {
    play(choose());
    if (m_session.clock.seconds() < secondsCheck) continue;
    // Counted from the last due time and not from now, so that a late check doesn't delay those
    // after it.
    secondsCheck += kSecondsBetweenChecks;
    play("balance");
    play("figures \"Ten minutes later\"");
  }
  // If the client ends after 12 of 30 minutes, 18 are left. The last step may run past the end,
  // hence the limit at 0.
  minutesRandomLeft = std::max(0., secondsEnd - m_session.clock.seconds()) / 60;
}

}  // namespace walker
