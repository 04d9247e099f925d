#include "standin/GameClient.h"

#include <charconv>

#include "platform/clock/Clock.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/Answers.h"
#include "standin/StandIn.h"

namespace standin {

namespace gameClient_cpp {

constexpr double kSecondsBetweenQuestions = 30;

std::string_view nameOf(MsgTag msgtag) {
  std::string_view name = toDebugString(msgtag), prefix = "kTagMessage";
  return name.starts_with(prefix) ? name.substr(prefix.size()) : name;
}

// Sessions are handed out as "s" and the user's id, so that nobody need remember them. All others are one player's.
int32_t useridOf(const std::string& sessionid) {
  int32_t userid = 0;
  if (sessionid.starts_with("s")) std::from_chars(sessionid.data() + 1, sessionid.data() + sessionid.size(), userid);
  return userid > 0 ? userid : 1001;
}

}  // namespace gameClient_cpp

GameClient::GameClient(StandIn* standin, platform::TextSocket* socket)
    : m_standin(standin), m_socket(socket), m_secondsAsked(platform::clock().seconds()) {
  m_socket->received.add({this, &GameClient::onReceived});
  m_socket->closed.add({this, [](GameClient* client) { client->dispose(); }});
}

void GameClient::onDispose() {
  m_socket->dispose();
  Object::onDispose();
}

void GameClient::onReceived(std::string_view bytes) {
  m_frames.add(bytes);
  for (std::string_view frame; !fDisposed() && m_frames.next(frame);) {
    if (Message msg = readFrame(frame)) handle(msg);
  }
}

void GameClient::handle(const Message& msg) {
  if (msg.getTag() == MsgTag::kTagMessageInitializeConnection) {
    accept(msg);
  } else if (!m_userid) {
    m_standin->report(text(toDebugString(msg.getTag()), " came before the handshake"));
  } else if (msg.getTag() == MsgTag::kTagMessageAlive) {
    if (!std::exchange(m_fAsked, false)) m_standin->report("The client said unasked that it lives");
  } else {
    answer(msg);
  }
}

void GameClient::accept(const Message& msg) {
  std::string sessionid = msg.getString(Tag::kTagSessionID);
  std::optional<Fault> fault = m_standin->faults.next(gameClient_cpp::nameOf(msg.getTag()));
  if (sessionid == "wiicf" || (fault && fault->how == Fault::Refuse)) return dispose();

  m_userid = gameClient_cpp::useridOf(sessionid);
  m_ksocket = Ksocket(msg.getInteger(Tag::kTagRole));
  Message accepted = Message::makeMessage(MsgTag::kTagMessageAcceptedConnection);
  fault ? sendFaulty(accepted, *fault) : send(accepted);
}

void GameClient::answer(const Message& request) {
  std::string_view name = gameClient_cpp::nameOf(request.getTag());
  int32_t sender = m_ksocket == Ksocket::Info ? MsgSource::kSourceSreqInfo : MsgSource::kSourceSreqTown;
  const Answer* answer = Answers::find(request.getTag());
  if (!answer) {
    m_standin->report(
        text("No answer is written yet for ", name, " ", request.getTagValue(), ":\n", request.toDebugString()));
  } else if (answer->ksocket != m_ksocket || request.getSender() != sender) {
    m_standin->report(text(name, " came on the ", toString(m_ksocket), " connection from ", request.getSender()));
  }

  Call call{m_standin->world, m_standin->world.player(m_userid), request,
            Message::makeMessage(request.getTag(), request.getSender())};
  if (!answer) {
    call.result(Kserror::UnexpectedError);
  } else if (answer->function) {
    answer->function(call);
  }
  std::optional<Fault> fault = m_standin->faults.next(name);
  if (fault) {
    sendFaulty(call.answer, *fault);
  } else if (answer ? answer->fSent() : answerRule(request.getTag()) != AnswerRule::NoAnswer) {
    send(call.answer);
  }
  for (const Message& push : call.rgpush) send(push);
}

void GameClient::sendFaulty(const Message& answer, const Fault& fault) {
  switch (fault.how) {
    case Fault::Refuse:
    case Fault::Drop:
      return dispose();
    case Fault::Silent:
      m_fSilent = true;
      return;
    case Fault::Skip:
      return;
    case Fault::Late:
      m_secondsHold = fault.value / 1000.0;
      return send(answer);
    case Fault::Error:
    case Fault::Server: {
      Message other = Message::makeMessage(answer.getTag(), answer.getSender());
      other.addInteger(Tag::kTagStatus, fault.how == Fault::Error ? fault.value : getCode(Kserror::WrongServer));
      if (fault.how == Fault::Server) {
        other.addInteger(Tag::kDBServerID, StandIn::kServerId);
        other.addString(Tag::kDBHost, "localhost");
        other.addInteger(Tag::kDBPort, m_standin->portGame());
      }
      return send(other);
    }
    case Fault::Malformed: {
      Message other = Message::makeMessage(answer.getTag(), answer.getSender());
      other.addInteger(Tag::kTagStatus, getCode(Kserror::Success));
      other.addBoolean(Tag::kTagInvalid, true);
      platform::ByteWriter written;
      other.writeMessage(written);
      std::string bytes(written.result());
      if (fault.stDetail == "short") {
        bytes.clear();
      } else if (fault.stDetail == "cut") {
        bytes.resize(bytes.size() / 2);
      } else {
        // The type stands in the upper bits of the field's first two bytes, which are followed by its one byte.
        char& type = bytes[bytes.size() - 3];
        type = char((type & 3) | int(KtypeLowLevel::FLOAT) << 2);
      }
      return sendFrame(server::frameOf(bytes));
    }
  }
}

void GameClient::sendFrame(std::string frame) {
  if (m_fSilent) return;
  if (m_secondsHold > 0) {
    m_rgheld.push_back({platform::clock().seconds() + m_secondsHold, std::move(frame)});
  } else {
    m_socket->send(frame);
  }
}

void GameClient::onFrame() {
  double seconds = platform::clock().seconds();
  for (; !m_rgheld.empty() && m_rgheld.front().seconds <= seconds; m_rgheld.pop_front()) {
    if (!m_fSilent) m_socket->send(m_rgheld.front().frame);
  }
  if (!m_userid || seconds - m_secondsAsked < gameClient_cpp::kSecondsBetweenQuestions) return;
  m_secondsAsked = seconds;
  m_fAsked = true;
  send(Message::makeMessage(MsgTag::kTagMessageCheckAlive));
}

}  // namespace standin
