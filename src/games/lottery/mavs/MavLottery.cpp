/*
 * Holds the state of one lottery and of the dialog in which numbers are chosen. The constructor
 * requests a summary with the number of tickets; the tickets themselves are requested when the
 * overview is to open or a purchase got no answer. The dialog hands its numbers to
 * command_buyTickets, and bought tickets are added to the shared list. The dialog listens to that
 * list and clears its choice when it changes. Failures reach the player through the error text or
 * a notice, and some are logged.
 */
#include "games/lottery/mavs/MavLottery.h"

#include <algorithm>

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "services/game_context/Systeminfo.h"

namespace lottery {
namespace mavLottery_cpp {

// Returns null for an error without a text of its own; onBought then logs it and shows the general
// refusal.
const char* stRefusalOfPurchase(Kserror kserror) {
  constexpr std::pair<Kserror, const char*> kTexts[] = {
      {Kserror::UnexpectedError, "Unexpected Error"},
      {Kserror::NotPossible, "Not Possible"},
      {Kserror::TooLate, "lottery already drawn"},
      {Kserror::InvalidPrice, "Invalid Price"},
      {Kserror::InvalidStats, "Tried to buy the wrong number of tickets to join a pool"},
      {Kserror::Missing, "Trying to join a pool that does not exist"},
      {Kserror::NoJoining, "Asked to join a pool which is friends only, but not friends with owner"}};
  for (auto [known, st] : kTexts) {
    if (known == kserror) return st;
  }
  return nullptr;
}

}  // namespace mavLottery_cpp

std::vector<Ref<MavLottoTicket>> MavLottoTicket::mkMavsFromLongs(Autocleaner* owner,
                                                                 const std::vector<Long>& rgTicketIds,
                                                                 const std::vector<Long>& rgLottoNumbers) {
  std::vector<Ref<MavLottoTicket>> tickets;
  // The size of the result so far is the index of the current id, so ids and numbers are paired by
  // position. There must be at least as many numbers as ids.
  for (Long id : rgTicketIds) tickets.push_back(make<MavLottoTicket>(owner, id, rgLottoNumbers[tickets.size()]));
  return tickets;
}

// Choosing

MavDialogLottoOverview::MavDialogLottoOverview(MavLottery* mavLottery) : Mav(mavLottery), mavLottery(mavLottery) {
  subscribeVector(mavLottery->rgMavLottoTickets, {this, &MavDialogLottoOverview::onTickets});
}

bool MavDialogLottoOverview::fPicked(int32_t number, bool fUltraball) const {
  return fUltraball ? number == m_ultraball : std::ranges::count(m_normals, number) > 0;
}

void MavDialogLottoOverview::toggle(int32_t number, bool fUltraball) {
  if (fUltraball) {
    // 0 stands for no ultraball, so picking the same one again removes it.
    m_ultraball = number == m_ultraball ? 0 : number;
  } else if (std::erase(m_normals, number) == 0) {
    // A number that was picked has already been removed by the erase above. A new one pushes out
    // the oldest pick once kNormals are chosen: if 3 was picked first, it makes way.
    if (m_normals.size() == kNormals) m_normals.erase(m_normals.begin());
    m_normals.push_back(number);
  }
  fire(trig_picked);
}

void MavDialogLottoOverview::command_quickPick() {
  m_normals = quickPick();
  // quickPick puts the ultraball last, behind the normal numbers.
  m_ultraball = m_normals.back();
  m_normals.pop_back();
  fire(trig_picked);
}

void MavDialogLottoOverview::buy(int32_t cticket) {
  // The first ticket is built from the player's choice, the others are independent quick picks. A
  // cticket of 3 gives one and two; 0 would still give one.
  std::vector<Numbers> tickets{quickPick(m_normals, m_ultraball)};
  while (std::ssize(tickets) < cticket) tickets.push_back(quickPick());
  mavLottery->command_buyTickets(tickets);
}

// Clears the choice, which has become a ticket.
void MavDialogLottoOverview::onTickets() {
  m_normals.clear();
  m_ultraball = 0;
  fire(trig_picked);
}

// The lottery

MavLottery::MavLottery(Autocleaner* owner, const SretvalGetActiveLottery& sretval)
    : Mav(owner),
      idLottery(sretval.idLottery),
      coinJackpot(sretval.coinJackpot.toUint()),
      gemJackpot(sretval.gemJackpot),
      dateEnd(sretval.dateEnd),
      rgLottoRules(sretval.rgLottoRules),
      fActive(sretval.fActive) {
  SreqGetSummary(idLottery).send(this, {this, &MavLottery::onSummary}, {this, &MavLottery::onNoSummary});
}

uint32_t MavLottery::cTickets() const {
  // Until the list is known to be complete, the count comes from the summary plus later purchases.
  return m_fHaveTickets ? uint32_t(rgMavLottoTickets->length()) : m_cTickets;
}

double MavLottery::secondsLeft() const {
  // The difference is in milliseconds: 2500 gives 2.5 seconds. Once the end has passed, the result
  // stays at 0.
  return std::max(dateEnd.milliseconds - Systeminfo::instance()->timeCurrent(), 0.) / 1000;
}

void MavLottery::onSummary(const SretvalGetSummary& sretval) {
  m_cTickets = sretval.cTickets;
  // Tells a real count of 0 from one that came with a failure. command_showLottoOverviewDialog
  // relies on this.
  m_fCounted = fSuccess(sretval.kserror);
  if (sretval.kserror == Kserror::UnexpectedError) {
    stError_(LS("qy.ultraball.error.unexpected"));
  } else if (sretval.kserror == Kserror::NotPossible) {
    stError_(FS(text("Failed to load lottery summary id:\"", idLottery.toString(), "\"")));
  } else if (!m_fCounted) {
    Output::error(this, "Failed to load the lottery's summary ", toString(sretval.kserror));
  }
  // Becomes ready after a failure too, so that whoever waits for the lottery is not held up by its
  // summary.
  fReady_(true);
}

void MavLottery::onNoSummary() {
  fReady_(true);
}

void MavLottery::command_showRulesDialog() {
  if (fDisposed()) return;
  replaceMav(prop_mavDialogRules, m_mavDialogRules, make<Mav>(this));
}

void MavLottery::command_clearError() {
  stError_({});
}

void MavLottery::command_showLottoOverviewDialog() {
  if (fDisposed()) return;
  // A reliable count of 0 means that the empty list is already complete, and the request can be
  // spared.
  m_fHaveTickets |= m_fCounted && m_cTickets == 0;
  if (m_fHaveTickets) return openOverview();
  // Must be set before the request, because endLoading reads it to decide whether to open the
  // overview. If a request is already under way, its answer opens the overview.
  m_fOverviewAwaited = true;
  stWaiting_(LS("qy.ultraball.waitindicator.loading_tickets"));
  command_getTickets();
}

void MavLottery::openOverview() {
  replaceMav(prop_mavDialogLottoOverview, m_mavDialogLottoOverview, make<MavDialogLottoOverview>(this));
}

// Tickets

void MavLottery::command_getTickets() {
  if (std::exchange(m_fLoadingTickets, true)) return;
  SreqGetTickets(idLottery).send(this, {this, &MavLottery::onTickets}, {this, &MavLottery::onNoTickets});
}

// Takes over the tickets. After a failure, they are requested again the next time.
void MavLottery::onTickets(const SretvalGetTickets& sretval) {
  m_fHaveTickets = fSuccess(sretval.kserror);
  if (m_fHaveTickets) {
    // The old mavs go first; otherwise tickets already in the list, such as those just bought,
    // would appear twice.
    disposeMvectorMav(rgMavLottoTickets.get());
    addRgMavTickets(sretval);
  }
  // Comes before the errors and regardless of success, so an awaited overview opens even if the
  // tickets could not be loaded.
  endLoading();
  if (sretval.kserror == Kserror::UnexpectedError) {
    stError_(LS("qy.ultraball.error.unexpected"));
  } else if (sretval.kserror == Kserror::Missing) {
    stError_(FS(text("Failed to load lottery id:\"", idLottery.toString(), "\"")));
  } else if (!m_fHaveTickets) {
    Output::error(this, "Failed to load the lottery's tickets ", toString(sretval.kserror));
  }
}

void MavLottery::onNoTickets() {
  endLoading();
  showNoAnswer(this);
}

void MavLottery::endLoading() {
  m_fLoadingTickets = false;
  if (!std::exchange(m_fOverviewAwaited, false)) return;
  stWaiting_({});
  openOverview();
}

void MavLottery::addRgMavTickets(const SretvalGetTickets& sretval) {
  // Dispatch is paused during the pushes, so that subscribers are not called in the middle of a
  // batch.
  rgMavLottoTickets->pauseDispatch();
  for (MavLottoTicket* ticket : MavLottoTicket::mkMavsFromLongs(this, sretval.rgTicketIds, sretval.rgLottoNumbers)) {
    rgMavLottoTickets->push(ticket);
  }
  rgMavLottoTickets->resumeDispatch();
}

void MavLottery::command_buyTickets(const std::vector<Numbers>& tickets) {
  // Allows one purchase at a time: while the round waits for an answer, further calls are dropped.
  if (fDisposed() || m_round->fWaiting()) return;
  stWaiting_(tickets.size() > 1 ? LS("qy.ultraball.waitindicator.purchasing_tickets")
                                : LS("qy.ultraball.waitindicator.purchasing_ticket"));
  m_round->bet({}, SreqBuyLotteryTickets::mkSreqBulkTickets(idLottery, tickets), {this, &MavLottery::onBought},
               {this, &MavLottery::onNoPurchase});
}

void MavLottery::onBought(const SretvalBuyLotteryTickets& sretval) {
  stWaiting_({});
  m_round->settle();
  // Keeps cTickets right while the list has not been loaded and the length of the list is not
  // used.
  m_cTickets += uint32_t(sretval.rgTicketIds.size());
  if (fSuccess(sretval.kserror)) return addRgMavTickets(sretval);
  if (sretval.kserror == Kserror::InsufficientMoney) return Linkshell::instance().showNoticeGems();
  if (const char* st = mavLottery_cpp::stRefusalOfPurchase(sretval.kserror)) return stError_(FS(st));
  Output::error(this, "Failed to edit lottery ticket ", toString(sretval.kserror));
  showRefusal(this, sretval.kserror);
}

// Called without an answer. The list of tickets will show whether the player has got them.
void MavLottery::onNoPurchase() {
  stWaiting_({});
  showNoAnswer(this);
  // It is unknown whether the purchase went through, so neither the count nor the list can be
  // relied on. If m_fCounted stayed set with a count of 0, the overview would open with an empty
  // list instead of loading the tickets.
  m_fCounted = m_fHaveTickets = false;
  command_getTickets();
}

}  // namespace lottery
