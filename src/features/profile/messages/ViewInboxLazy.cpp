#include "features/profile/messages/ViewInboxLazy.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/scrollbars/StyleScrollbar.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/shared/Widgets.h"
#include "platform/clock/Clock.h"

namespace profile {

namespace viewInboxLazy_cpp {

constexpr int32_t kDtickGather = 250, kCrowStored = 40;
// The longest wait for a turn. Rows that were scrolled past have taken turns, too, and must not hold up those that
// follow.
constexpr int32_t kDtickTurnMax = 800;

// Takes the next free turn. Returns the milliseconds until then.
int32_t takeTurn() {
  static int32_t tickNextBuildUI = 0;
  int32_t dtick = int32_t(uint32_t(tickNextBuildUI) - uint32_t(platform::tick()));
  if (dtick < 0 || dtick > kDtickTurnMax) dtick = 0;
  tickNextBuildUI = int32_t(uint32_t(platform::tick()) + uint32_t(dtick + ViewBoxmsgListitemBase::dtickDelayForEachUI));
  return dtick;
}

}  // namespace viewInboxLazy_cpp

ViewBoxmsgListitemBase::ViewBoxmsgListitemBase(Autocleaner* owner, LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox)
    : ViewArea(owner, lazyimg->width(), lazyimg->height()), m_viewInbox(viewInbox), m_lazyimg(lazyimg) {}

void ViewBoxmsgListitemBase::onDispose() {
  ViewArea::onDispose();
  if (m_mavBoxmsg) m_viewInbox->mavInbox()->disposeMav(m_mavBoxmsg);
}

void ViewBoxmsgListitemBase::setMavBoxmsg(MavBoxmsg* mav) {
  Assert::check(!m_mavBoxmsg, "Why are we assigning this mav more than once?");
  m_mavBoxmsg = mav;
  // A row that will pop in is hidden until then.
  setVisible(!m_lazyimg->fNew);
  after(this, viewInboxLazy_cpp::takeTurn(), {this, &ViewBoxmsgListitemBase::doBuildUI});
}

void ViewBoxmsgListitemBase::doBuildUI() {
  buildUI();
  setVisible(true);
  if (!std::exchange(m_lazyimg->fNew, false)) return;
  // The list sets the row's position, so the animation moves the row's content.
  auto content = make<Container>();
  while (cchild() > 0) content->addChild(Ref<DisplayObject>(childAt(0)));
  addChild(content);
  popIn(this, content);
}

void ViewBoxmsgListitemBase::ensureVisible() {
  m_viewInbox->listbox()->lazyscroll().ensureVisible(m_lazyimg);
}

ViewBoxmsgListitemBase* LazyimgBoxmsg::viewWaiting() const {
  auto* view = dynamic_cast<ViewBoxmsgListitemBase*>(dob());
  return view && !view->mavBoxmsg() ? view : nullptr;
}

Ref<DisplayObject> LazyimgBoxmsg::createDob() {
  Ref<ViewBoxmsgListitemBase> view = m_viewInbox->m_functionMakeRow(this, m_viewInbox);
  m_viewInbox->queueMavRequest(this, view);
  return view;
}

ViewInboxLazy::ViewInboxLazy(Autocleaner* owner, MavInboxLazy* mavInbox, const Layout& layout, const FString& stEmpty,
                             MakeRow functionMakeRow)
    : SpriteView(owner),
      m_mavInbox(mavInbox),
      m_heightListItem(layout.heightListItem),
      m_stEmpty(stEmpty),
      m_functionMakeRow(functionMakeRow) {
  Ref<StyleListbox> style = StyleListbox::build()
                                .alphaBackground(0)
                                .styleScrollbar(layout.styleScrollbar)
                                .duLeadingEdge(layout.duLeadingEdge)
                                .marginRight(layout.marginRight)
                                .finish();
  addChild(m_listbox = make<ListboxLazy>(this, style, layout.width, layout.height, viewInboxLazy_cpp::kCrowStored));
  m_listbox->lazyscroll().duExtraContentFetch(int32_t(layout.height));

  mavInbox->functionCommentPosted = {this, &ViewInboxLazy::onBoxmsgAdded};
  mavInbox->functionDeleted = {this, &ViewInboxLazy::onDeleted};
  mavInbox->functionReset = {this, &ViewInboxLazy::fill};
  subscribe(mavInbox, mavInbox->prop_fInitialized, {this, &ViewInboxLazy::fill}, true);
  subscribe(mavInbox, mavInbox->prop_fLoadFailed, {this, &ViewInboxLazy::updateNote});
}

// Rows

Ref<LazyimgBoxmsg> ViewInboxLazy::mkEntry(int32_t imav) {
  return make<LazyimgBoxmsg>(this, imav, m_listbox->widthContent(), m_heightListItem);
}

void ViewInboxLazy::fill() {
  if (fDisposed()) return;
  std::vector<Ref<LazyimgDob>> rglazyimg;
  for (int32_t imav = 0; imav < m_mavInbox->cboxmsgTotal(); ++imav) rglazyimg.push_back(mkEntry(imav));
  m_listbox->rglazyimg().replaceAll(rglazyimg);
  updateNote();
}

void ViewInboxLazy::shift(int32_t imavFirst, int32_t dimav) {
  MvectorLazyimg& rglazyimg = m_listbox->rglazyimg();
  for (int32_t i = imavFirst; i < rglazyimg.length(); ++i) {
    static_cast<LazyimgBoxmsg*>(rglazyimg.getAt(i))->imavBoxmsg += dimav;
  }
}

void ViewInboxLazy::onBoxmsgAdded() {
  if (fDisposed()) return;
  shift(0, 1);
  Ref<LazyimgBoxmsg> lazyimg = mkEntry(0);
  lazyimg->fNew = true;
  m_listbox->rglazyimg().unshift(lazyimg);
  updateNote();
}

void ViewInboxLazy::onDeleted(int32_t imav) {
  if (fDisposed()) return;
  shift(imav + 1, -1);
  m_listbox->rglazyimg().removeAt(imav)->dispose();
  updateNote();
}

void ViewInboxLazy::updateNote() {
  constexpr double kHeightNote = 300;
  takeAway(m_note);
  m_listbox->setVisible(!m_mavInbox->fLoadFailed());
  if (m_mavInbox->fLoadFailed()) {
    m_note = mkFailure(this, {m_mavInbox.get(), &MavInboxLazy::command_retry});
    Put::at(this, m_note, {m_listbox->widthContent() / 2, kHeightNote / 2});
  } else if (m_mavInbox->fInitialized() && m_mavInbox->cboxmsgTotal() == 0) {
    addChild(m_note = KstyleGame::mkLabelEmpty(this, m_stEmpty, m_listbox->widthContent(), kHeightNote));
  }
}

// The rows' messages

void ViewInboxLazy::queueMavRequest(LazyimgBoxmsg* lazyimg, ViewBoxmsgListitemBase* view) {
  if (MavBoxmsg* mav = m_mavInbox->requestFromServerCacheOnly(lazyimg->imavBoxmsg)) return view->setMavBoxmsg(mav);
  if (m_mavInbox->fLoadFailed()) return;
  m_rglazyimgRequest.push_back(lazyimg);
  if (m_timerQueue.fPending()) return;
  m_timerQueue.start(viewInboxLazy_cpp::kDtickGather, {this, &ViewInboxLazy::processQueue});
}

void ViewInboxLazy::processQueue() {
  std::vector<Ref<LazyimgBoxmsg>> rglazyimg = std::exchange(m_rglazyimgRequest, {});
  std::erase_if(rglazyimg, [](LazyimgBoxmsg* lazyimg) { return !lazyimg->viewWaiting(); });
  std::ranges::sort(rglazyimg, {}, [](LazyimgBoxmsg* lazyimg) { return lazyimg->imavBoxmsg; });

  for (auto first = rglazyimg.begin(); first != rglazyimg.end();) {
    auto end = first + 1;
    while (end != rglazyimg.end() && (*end)->imavBoxmsg <= end[-1]->imavBoxmsg + 1) ++end;
    int32_t imavFirst = (*first)->imavBoxmsg;
    m_mavInbox->requestRange(this, imavFirst, end[-1]->imavBoxmsg - imavFirst + 1,
                             {this, &ViewInboxLazy::onRange, std::vector(first, end)});
    first = end;
  }
}

// If a row has moved to another position meanwhile, it asks again.
void ViewInboxLazy::onRange(const std::vector<Ref<LazyimgBoxmsg>>& rglazyimg) {
  for (LazyimgBoxmsg* lazyimg : rglazyimg) {
    if (ViewBoxmsgListitemBase* view = lazyimg->viewWaiting()) queueMavRequest(lazyimg, view);
  }
}

}  // namespace profile
