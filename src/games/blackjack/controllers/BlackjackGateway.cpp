/*
 * Passes each batch that the server pushes to the core, and listens to three of the core's events
 * in order to send its messages, go to the casino lobby or show the coin notice.
 */
#include "games/blackjack/controllers/BlackjackGateway.h"

#include "app/shell_communication/Linkshell.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/messages/BlackjackMessage.h"

namespace blackjack::classic {

BlackjackGateway::BlackjackGateway(BlackjackCore* core) : SubscriberBase(core), m_core(core) {
  subscribeServerpush<ServerpushBlackjackMessage>({this, &BlackjackGateway::onBatch});
  core->sendmessage.add({this, &BlackjackGateway::send});
  core->leftTable.add({this, &BlackjackGateway::leave});
  core->notEnoughCash.add({this, &BlackjackGateway::offerCoins});
}

void BlackjackGateway::onBatch(const ServerpushBlackjackMessage& serverpush) {
  m_core->onMessageReceived(serverpush.stXMLResponse);
}

void BlackjackGateway::send(const std::string& stMessage) {
  // Each text from the core travels at once in a messages element of its own; nothing is gathered.
  SreqBlackjackMessage(text("<messages>", stMessage, "</messages>")).send();
}

void BlackjackGateway::leave() {
  Linkshell::instance().command_gotoCasinoLobby();
}

void BlackjackGateway::offerCoins() {
  Linkshell::instance().showNoticeCoins();
}

}  // namespace blackjack::classic
