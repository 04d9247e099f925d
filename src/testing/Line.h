#pragma once

#include <map>
#include <vector>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace testing {

// A connection to the stand-in without a client. It sends and receives messages directly.
struct Line : base::Object {
  using Message = server::Message;
  using MsgSource = server::MsgSource;
  using MsgTag = server::MsgTag;
  using Tag = server::Tag;

  explicit Line(Servers& servers) : socket(platform::sockets().connect("localhost", servers.standin->portGame())) {
    socket->received.add({this, &Line::onReceived});
    socket->closed.add({this, [](Line* line) { line->fClosed = true; }});
  }
  // Bytes may end inside a frame or hold several, so the splitter lives as long as the connection
  // and the loop takes out each complete frame.
  void onReceived(std::string_view bytes) {
    frames.add(bytes);
    for (std::string_view frame; frames.next(frame);) rgmsg.push_back(server::readFrame(frame));
  }
  // Opens the connection. With a place it is the Town connection, otherwise Info.
  void connect(std::string_view sessionid = "s1001", std::string_view place = {}) {
    Message msg = Message::makeMessage(MsgTag::kTagMessageInitializeConnection);
    msg.addInteger(Tag::kTagRole, getRole(place.empty() ? server::Ksocket::Info : server::Ksocket::Town));
    msg.addString(Tag::kTagSessionID, sessionid);
    // Must happen before changeRoom() and ask(), which put the sender into their messages. Without
    // a place it stays kSourceSreqInfo.
    if (!place.empty()) sender = MsgSource::kSourceSreqTown;
    send(msg, place);
  }
  void send(Message msg, std::string_view place) {
    msg.addString(Tag::kTagPlaceName, place);
    msg.addInteger(Tag::kTagPerson, 0);
    socket->send(writeFrame(msg));
  }
  void changeRoom(std::string_view place) { send(Message::makeMessage(MsgTag::kTagMessageChangeRoom, sender), place); }
  void ask(MsgTag msgtag) { socket->send(writeFrame(Message::makeMessage(msgtag, sender))); }

  // Returns the next message of that type. Others, which features may send at any time, are skipped.
  Message until(MsgTag msgtag) {
    // Each skipped message starts a new wait of up to a minute. Skipped messages leave the queue,
    // and only cpassed still counts them.
    Message msg = next();
    for (; msg && msg.getTag() != msgtag; msg = next()) ++cpassed[msg.getTag()];
    EXPECT_TRUE(msg) << toDebugString(msgtag);
    return msg;
  }
  Message next() {
    // The empty message tells that nothing came in time, and ends the loop in until().
    if (!waitUntil([&] { return !rgmsg.empty(); })) return {};
    Message msg = rgmsg.front();
    rgmsg.erase(rgmsg.begin());
    return msg;
  }

  base::Ref<platform::TextSocket> socket;
  server::FrameSplitter frames;
  std::vector<Message> rgmsg;
  std::map<MsgTag, int> cpassed;
  int32_t sender = MsgSource::kSourceSreqInfo;
  bool fClosed = false;
};

}  // namespace testing
