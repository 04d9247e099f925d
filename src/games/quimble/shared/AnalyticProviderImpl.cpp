/*
 * Turns what happens in the game into named events and posts them to the analytics address. The
 * log methods build an event's id and value, getArea() adds where it happened, and the client
 * signs and sends it. initialize() has to run before the first event, because it gives the client
 * the keys, the user and the visit that are sent with each one. The client and the provider live
 * as long as the program, so the numbering of events goes on across rooms.
 */
#include "games/quimble/shared/AnalyticProviderImpl.h"

#include "core/data_structures/Date.h"
#include "core/debugging/Debugging.h"
#include "games/quimble/shared/AssetsManager.h"
#include "games/quimble/shared/WCIHandler.h"
#include "platform/formats/Digest.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloader.h"
#include "services/loading/Qloadmgr.h"
#include "services/storage/HelperSharedObject.h"

// Default keys. A build that reports to the real service defines its own pairs.
#ifndef QUIMBLE_KEYS_DEVELOPMENT
#define QUIMBLE_KEYS_DEVELOPMENT "1111111111111111111111111111111111111111", "22222222222222222222222222222222"
#endif
#ifndef QUIMBLE_KEYS_LIVE
#define QUIMBLE_KEYS_LIVE "3333333333333333333333333333333333333333", "44444444444444444444444444444444"
#endif

namespace quimble {
namespace analyticProviderImpl_cpp {

// Half an hour, counted from the start of the visit and not from its latest event.
constexpr double kMillisecondsVisit = 1'800'000;

// Each key macro expands to two strings that fill these fields in order, so the secret must come
// first in a pair.
struct Keys {
  const char *secret, *game;
};
constexpr Keys kKeysDevelopment{QUIMBLE_KEYS_DEVELOPMENT}, kKeysLive{QUIMBLE_KEYS_LIVE};

// Posts each event separately. Events are numbered, since they may overtake each other. The secret key isn't sent, but
// only used for the signature.
class WebAnalyticsClient : public AnalyticsClient {
  void init(const Session& session) override { m_session = session; }

  void addEvent(const std::string& eventId, int32_t value, const std::string& area) override {
    // Counting starts at 1. init() replaces the session but leaves the counter alone, so a number
    // doesn't come twice while the program runs.
    std::string number = text(++m_cevent);
    platform::UrlVariables variables{{"game", m_session.gameKey},
                                     {"build", m_session.environment},
                                     {"visit", m_session.visitId},
                                     {"user", m_session.userId},
                                     {"number", number},
                                     {"event", eventId},
                                     {"value", text(value)},
                                     {"area", area},
                                     {"signature", platform::sha1(text(number, eventId, m_session.secretKey))}};
    // A failed post stays silent, so the player isn't bothered with trouble in the statistics.
    Qloadmgr::addRequest(URLs::urlMain() + "quimble/analytics", variables, nullptr,
                         {.kloadfail = Kloadfail::Silent, .fOnce = true}, platform::HttpMethod::Post);
  }

  Session m_session;
  int32_t m_cevent = 0;
};

}  // namespace analyticProviderImpl_cpp

AnalyticProviderImpl& AnalyticProviderImpl::instance() {
  // The provider keeps only a reference to the client, so the client is constructed first and, as
  // statics end in reverse order, destroyed last.
  static analyticProviderImpl_cpp::WebAnalyticsClient client;
  static AnalyticProviderImpl provider(client);
  return provider;
}

void AnalyticProviderImpl::initialize() {
  initialize(WCIHandler::i().getUserID(), Date::now().milliseconds);
}

void AnalyticProviderImpl::initialize(int32_t userid, double millisecondsNow) {
  using namespace analyticProviderImpl_cpp;
  const KstorageKey key{"AnalyticsTimestamp"};
  double start = HelperSharedObject::readNumber(key);
  // The negated comparison also catches a NaN, which a plain start <= 0 would let through. With a
  // start of 1000000, a call at 2800000 still belongs to the visit, and one at 2800001 begins a
  // new one.
  if (!(start > 0) || millisecondsNow - start > kMillisecondsVisit) {
    // The assignment inside the call matters: the visit's id below is made from the new start. The
    // stored time isn't moved by later calls within the visit, so the half hour doesn't slide.
    HelperSharedObject::write(key, start = millisecondsNow, true);
  }
  const Keys& keys = Future::fEnabled() ? kKeysDevelopment : kKeysLive;
  // User 7 with a start of 1000000 gets the visit id "7x1000000". The cast drops fractions of a
  // millisecond, which keeps the id a plain whole number.
  m_client.init(
      {keys.secret, keys.game, std::string(Kenv::current()->stUrl()), text(userid, "x", int64_t(start)), text(userid)});
}

void AnalyticProviderImpl::logPowerupSpent(int32_t islandId, int32_t powerUpId) {
  // Without loaded game data, the event is still sent, but its id ends after "Spent:".
  count("Powerups:Spent:" + (GameData::i ? GameData::i->powerUpName(powerUpId) : ""), INGAME_AREA, islandId);
}

void AnalyticProviderImpl::logGivenPowerup(Text reason, int32_t amount, Text place, int32_t islandId) {
  m_client.addEvent(text("Powerups:Given:Free:", reason), amount, getArea(place, islandId));
}

void AnalyticProviderImpl::logBoughtPowerups(int32_t amount, Text place, int32_t islandId) {
  // The amount is both in the id and the value: a pack of 3 gives "Powerups:Given:Paid:3_pack"
  // with the value 3.
  m_client.addEvent(text("Powerups:Given:Paid:", amount, "_pack"), amount, getArea(place, islandId));
}

void AnalyticProviderImpl::logGivenCoins(Text reason, int32_t amount, Text place, int32_t islandId) {
  m_client.addEvent(text("Coins:Given:", reason), amount, getArea(place, islandId));
}

void AnalyticProviderImpl::logSpentCoins(Text reason, int32_t amount, Text place, int32_t islandId) {
  m_client.addEvent(text("Coins:Spent:", reason), amount, getArea(place, islandId));
}

void AnalyticProviderImpl::logCloseSlowRoom(Text, int32_t islandId, const std::optional<std::string>& roomId) {
  count("CloseSlowRoom:" + roomId.value_or("null"), INGAME_AREA, islandId);
}

std::string AnalyticProviderImpl::getArea(Text place, int32_t islandId) {
  // The comparison is by content, since place is a string_view. Island 3 gives "Island 3" in the
  // game, while "lobby" is passed on without the island.
  return place == INGAME_AREA ? text("Island ", islandId) : std::string(place);
}

void AnalyticProviderImpl::count(const std::string& eventId, Text place, int32_t islandId) {
  m_client.addEvent(eventId, 1, getArea(place, islandId));
}

}  // namespace quimble
