#pragma once

#include "tools/walker/Script.h"
#include "tools/walker/Session.h"

namespace walker {

// Carries out steps. Each step finds its target as a player would, and waits for it.
class Walk {
 public:
  // `stPictures` is the beginning of its pictures' names.
  Walk(Session& session, std::string stPictures) : m_session(session), m_stPictures(std::move(stPictures)) {}

  // Carries out a step. This and `finish` return whether all went well. A failure is reported, with the screen and the
  // log.
  bool carryOut(const Step& step);
  // Makes the checks at the end of the walk.
  bool finish();
  void tellState();
  // Takes what follows `date`, and returns by how many milliseconds that moves the date.
  static double takeDateChange(Step& step);

  // Where the step that is being carried out is written.
  inline static std::string stWhere;
  // Whether each picture is followed by a list of what is too small on a phone.
  inline static bool fListsSmall = false;
  // The file to which randomly chosen steps are written, one by one.
  std::string stPathRandom;
  // What is left of the time for random play, if it has ended the client early, for example by signing out.
  double minutesRandomLeft = 0;

 private:
  // The target of a step: a position such as "1920,1080" or "50%,80%", or a pattern for things, and which of them is
  // meant.
  struct Target {
    std::string st;
    std::optional<Pattern> pattern, patternNear;
    int nth = 0;          // counted from 1; 0 stands for the one that a player would most likely mean
    std::string stPlace;  // a position on the stage, or within the thing
  };

  template <class F>
  bool attempt(F function);
  void play(Step step);
  void tellFindings();

  static Target takeTarget(Step& step);
  Screen screenFor(const Target& target);
  static std::vector<Thing> find(const Screen& screen, const Target& target, Screen::Reach reachLeast);
  // Waits until the target is there, can be reached and has stopped moving. Returns its position in window pixels.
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
  void date(Step& step);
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
  uint32_t m_crandom = 0;  // how many `random` steps have run; each makes other moves
};

}  // namespace walker
