/*
 * Lets a player post comments on a wall at a limited pace, and loads the gifts he has received in
 * growing portions. A comment is counted and taken out of the input field as soon as it is sent; a
 * refusal undoes both and shows the reason on the page. The counts are kept in a cache outside the
 * model, by the wall's player, so a new model for the same wall continues the old run. The gifts
 * have at most one request under way, and their models are built from the first list that loads.
 */
#include "features/profile/about/mavs/MavProfileComments.h"

#include <algorithm>
#include <map>

#include "core/helpers/HelperString.h"
#include "features/profile/messages/Boxmsg.h"
#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/shared/Answers.h"
#include "features/profile/shared/MavProfilePage.h"
#include "platform/clock/Clock.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace mavProfileComments_cpp {

// Ticks are milliseconds, so the pause is half a minute.
constexpr int32_t kCcommentInARow = 2, kDtickBetweenRuns = 30'000;

// Counts the comments that the signed-in player has posted in this run, by wall.
struct Posts : Cache<Posts> {
  struct Run {
    int32_t ccomment = 0, tickLast = 0;
  };
  std::map<int32_t, Run> mp_userid_run;
};

}  // namespace mavProfileComments_cpp

MavProfileComments::MavProfileComments(MavProfilePage* page)
    : Mav(page), m_page(page), m_mavInbox(make<MavInboxLazy>(this, page->player()->userid(), Kboxmsg::Comments)) {
  // A failed deletion is reported in the same place as a failed post.
  m_mavInbox->functionDeleteFailed = {this, &MavProfileComments::showFailure};
}

void MavProfileComments::command_sendComment() {
  using namespace mavProfileComments_cpp;
  std::string stComment = HelperString::trim(stCommentToSend());
  if (stComment.empty()) return;
  // A wall without an entry gets one here with a count of 0.
  Posts::Run& run = Posts::instance()->mp_userid_run[m_mavInbox->userid()];
  if (run.ccomment >= kCcommentInARow) {
    // The unsigned difference stays right when the tick counter wraps: from 2147483000 to
    // -2147483296 it is 1000. The pause is measured from the last comment sent, not from the first
    // of the run.
    if (uint32_t(platform::tick()) - uint32_t(run.tickLast) < kDtickBetweenRuns) return fShowCommentSpamError_(true);
    run.ccomment = 0;
  }
  // Counted before the answer comes, so that quick sends can't pass the limit while requests are
  // under way. The callback carries the text, because the field is cleared at once.
  ++run.ccomment;
  run.tickLast = platform::tick();
  stCommentToSend("");
  m_mavInbox->postComment(stComment, {this, &MavProfileComments::onPosted, stComment});
}

// A comment that was refused doesn't count, and is put back before what has been typed since.
void MavProfileComments::onPosted(const std::string& stComment, Kserror kserror) {
  if (fSuccess(kserror)) return;
  int32_t& ccomment = mavProfileComments_cpp::Posts::instance()->mp_userid_run[m_mavInbox->userid()].ccomment;
  // A run may have started anew before old refusals come in. With a count of 1 and two late
  // refusals it goes to 0 and stays there.
  ccomment = std::max(0, ccomment - 1);
  // If "Refused" comes back after "abc" was typed, the field holds "Refused abc".
  stCommentToSend(stCommentToSend().empty() ? stComment : text(stComment, " ", stCommentToSend()));
  showFailure(kserror);
}

void MavProfileComments::showFailure(Kserror kserror) {
  m_page->showError(stWhyNot(kserror));
}

void MavProfileComments::command_clearCommentSpamError() {
  fShowCommentSpamError_(false);
}

void MavProfileComments::command_setTestComment() {
  stCommentToSend("Hi there again!");
}

MavReceivedGifts::MavReceivedGifts(MavProfilePage* page) : Mav(page), m_page(page) {
  command_refresh();
}

int32_t MavReceivedGifts::citemgiftTotalOwned() const {
  return std::max(0, CacheItemgift::getTotalOwned(m_page->player()));
}

void MavReceivedGifts::command_refresh() {
  fLoadFailed_(false);
  // An older request is dropped, so its answer can't compete with that of the larger one.
  if (m_request) m_request->cancel();
  m_request =
      CacheItemgift::getGifts(this, m_page->player(), m_citemgiftRequested, {this, &MavReceivedGifts::onGifts}, true);
}

void MavReceivedGifts::onGifts(MvectorItemgift_RO* rgitemgift) {
  m_request = nullptr;
  // The models are built once; a later answer only marks the request as ended.
  if (rgmavItemgift()) return;
  if (!fListLoaded(rgitemgift)) return fLoadFailed_(true);
  m_rgitemgift = rgitemgift;
  auto rgmav = make<MvectorOf<MavItemgift>>(true);
  rgmav->fDisposeElementsOnRemoval = true;
  rgmav->sync<Itemgift>(this, rgitemgift, {this, &MavReceivedGifts::mkMav});
  rgmavItemgift_(rgmav);
}

Ref<MavItemgift> MavReceivedGifts::mkMav(Itemgift* itemgift) {
  return make<MavItemgift>(this, itemgift, m_page);
}

bool MavReceivedGifts::fCanLoadMore() const {
  return !m_request && rgmavItemgift()->length() < citemgiftTotalOwned();
}

// Asks for 100 gifts after the first 10, then doubles up to the total: with 250 gifts the requests
// are for 10, 100, 200 and 250. The doubling is done in 64 bits so that it can't overflow.
void MavReceivedGifts::command_loadMore() {
  constexpr int32_t kCitemgiftSecond = 100;
  int64_t citemgiftTwice = std::min<int64_t>(citemgiftTotalOwned(), int64_t(2) * m_citemgiftRequested);
  m_citemgiftRequested = m_citemgiftRequested < kCitemgiftSecond ? kCitemgiftSecond : int32_t(citemgiftTwice);
  command_refresh();
}

void MavReceivedGifts::command_viewAll() {
  fViewAll_(true);
}

void MavReceivedGifts::command_viewSubset() {
  fViewAll_(false);
}

MavItemgift::MavItemgift(Autocleaner* owner, Itemgift* itemgift, MavProfilePage* page)
    : Mav(owner), itemgift(itemgift), m_page(page) {}

Value MavItemgift::key() const {
  return itemgift;
}

void MavItemgift::command_gotoGiver() {
  m_page->gotoUser(itemgift->useridFrom);
}

}  // namespace profile
