#pragma once

#include "tools/walker/Script.h"
#include "tools/walker/Session.h"

namespace walker {

// Carries out steps. Each finds its target as a player would, and waits for it.
class Walk {
 public:
  // The names of its pictures begin with `stPictures`.
  Walk(Session& session, std::string stPictures) : m_session(session), m_stPictures(std::move(stPictures)) {}

  // These two give whether all went well. A failure is told, with the screen and the log.
  bool carryOut(const Step& step);
  // The checks at the end.
  bool finish();
  void tellState();

  // The line that is being carried out.
  inline static std::string stWhere;
  // Where steps made at random are written down, one by one.
  std::string stPathRandom;
  // When random play has ended the client early, as by signing out.
  double minutesRandomLeft = 0;

 private:
  // A place, "1920,1080" or "50%,80%"; or the things that fit a pattern, and which of them.
  struct Target {
    std::string st;
    std::optional<Pattern> pattern, patternNear;
    int nth = 0;          // from 1; 0: the one that a player would most likely mean
    std::string stPlace;  // on the stage, or in the thing
  };

  template <class F>
  bool attempt(F function);
  void play(Step step);
  void tellFindings();

  static Target takeTarget(Step& step);
  Screen screenFor(const Target& target);
  static std::vector<Thing> find(const Screen& screen, const Target& target, Screen::Reach reachLeast);
  // Once it is there, can be had and has come to rest; in window pixels.
  Point waitForPlace(const Target& target, Screen::Reach reachLeast = Screen::Reach::Plain);
  template <class Condition>
  void waitUntil(Condition condition, const std::string& stOtherwise);
  void moveTo(Point at);
  void save(const platform::Picture& picture, const std::string& stName);

  void click(Step& step);
  void hover(Step& step);
  void press(Step& step);
  void release(Step& step);
  void drag(Step& step);
  void wheel(Step& step);
  void type(Step& step);
  void key(Step& step);
  void resize(Step& step);
  void close(Step& step);
  void see(Step& step);
  void gone(Step& step);
  void opened(Step& step);
  void playGame(Step& step);
  void playTournament();
  void balance(Step& step);
  void wait(Step& step);
  void skip(Step& step);
  void patience(Step& step);
  void picture(Step& step);
  void strip(Step& step);
  void list(Step& step);
  void log(Step& step);
  void measure(Step& step);
  void figures(Step& step);
  void client(Step& step);
  void signedOut(Step& step);
  void offers(Step& step);
  void set(Step& step);
  void fault(Step& step);
  void expect(Step& step);
  void allow(Step& step);
  void random(Step& step);

  Session& m_session;
  const std::string m_stPictures;
  double m_msPatience = 30'000;
};

}  // namespace walker
