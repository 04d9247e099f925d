#pragma once

#include <gtest/gtest.h>

#include <map>

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/DefPlace.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "standin/Feature.h"
#include "testing/Frames.h"

namespace testing {

// Two players at one table of the stand-in, and everything that is pushed to them there. Unless options are given they
// play at the game's lowest stakes.
struct TwoPersons {
  static constexpr int32_t kAnna = 1001, kBen = 1002;

  TwoPersons(const app::DefGame& game, std::string_view place, std::initializer_list<const char*> rgstSetting,
             base::Ref<app::Gameconfig> options = nullptr)
      : options(options), m_game(game) {
    // Set before enter(), so that messages caused by entering are recorded, too. The world now
    // refers to this object, which must therefore stay at its address.
    world.functionSend = {this, &TwoPersons::onSent};
    for (const char* stSetting : rgstSetting) world.set(stSetting);
    // The parameter hides the member of the same name, so the member needs this->.
    if (!this->options) this->options = game.buildGameconfig(game.rgbetsize.empty() ? nullptr : game.betsizeLowest());
    for (int32_t userid : {kAnna, kBen}) enter(userid, place);
  }
  ~TwoPersons() { EXPECT_EQ(world.rgreport, std::vector<std::string>()); }

  void enter(int32_t userid, std::string_view place) {
    using namespace server;
    standin::World::Turn turn(world);
    auto request = server::Message::makeMessage(MsgTag::kTagMessageChangeRoom);
    request.addString(Tag::kTagPlaceName, place);
    request.addInteger(Tag::kTagPerson, 0);
    MessageBody details = request.createChild(Tag::kTagDetails);
    m_game.addToRoomrequest(details, options.get());
    standin::enterAsAsked(world.player(userid), request);
  }

  // Sends a request. Returns whether it was answered and granted.
  bool ask(int32_t userid, const server::Message& request) {
    standin::World::Turn turn(world);
    standin::Call call{world, world.player(userid), request, server::Message::makeMessage(request.getTag()), true};
    // The answer is looked up by the place of the caller's room, so the user must have entered,
    // and the tag must have an answer there.
    const standin::Answer* answer = standin::Answer::find(server::Ksocket::Town, call.room().place, request.getTag());
    answer->function(call);
    return answer->fAnswered && call.answer.getKserror() == server::Kserror::Success;
  }

  void pass(int32_t seconds) {
    // A second is ten frames of 100 ms, so pass(3) runs the timers 30 times, each time at the
    // moment just reached.
    for (int32_t istep = 0; istep < 10 * seconds; ++istep) {
      frames.next(100);
      world.runTimers();
    }
  }

  // A type that was never sent gives an empty list. Lists keep growing from construction on, and
  // the reference stays valid while they do.
  const std::vector<server::Message>& told(int32_t userid, server::MsgTag msgtag) { return m_told[{userid, msgtag}]; }

  Frames frames;
  standin::World world;
  // What a player who enters asks for.
  base::Ref<app::Gameconfig> options;

 private:
  void onSent(int32_t userid, server::Ksocket, const std::string& frame) {
    server::Message msg = server::readFrame(frame.substr(0, frame.size() - 1));
    m_told[{userid, msg.getTag()}].push_back(msg);
  }

  const app::DefGame& m_game;
  std::map<std::pair<int32_t, server::MsgTag>, std::vector<server::Message>> m_told;
};

}  // namespace testing
