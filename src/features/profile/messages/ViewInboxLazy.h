#pragma once

#include <vector>

#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/lazy_list/LazyimgDob.h"

namespace display {
class ListboxLazy;
class StyleScrollbar;
}  // namespace display

namespace profile {

using namespace app;

class LazyimgBoxmsg;
class MavBoxmsg;
class MavInboxLazy;
class ViewInboxLazy;

// The base of the rows in a list of messages. A row is made before its message has loaded. When that has come, the row
// waits for its turn to build its content, so that a screenful of rows isn't built in one frame.
class ViewBoxmsgListitemBase : public ViewArea {
 public:
  static constexpr int32_t dtickDelayForEachUI = 40;

  // Sets the message. May only be called once.
  void setMavBoxmsg(MavBoxmsg* mav);
  MavBoxmsg* mavBoxmsg() const { return m_mavBoxmsg; }

 protected:
  ViewBoxmsgListitemBase(Autocleaner* owner, LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox);

  void onDispose() override;
  virtual void buildUI() = 0;
  void ensureVisible();

  ViewInboxLazy* const m_viewInbox;

 private:
  void doBuildUI();

  LazyimgBoxmsg* const m_lazyimg;
  Ref<MavBoxmsg> m_mavBoxmsg;
};

// The list's entry for one position.
class LazyimgBoxmsg : public LazyimgDob {
 public:
  LazyimgBoxmsg(ViewInboxLazy* viewInbox, int32_t imavBoxmsg, double width, double height)
      : LazyimgDob(nullptr, width, height), imavBoxmsg(imavBoxmsg), m_viewInbox(viewInbox) {}

  int32_t imavBoxmsg;
  // Whether the message arrived while the list was shown, and hasn't been seen yet.
  bool fNew = false;
  // The row that waits for its message, or null.
  ViewBoxmsgListitemBase* viewWaiting() const;

 protected:
  Ref<DisplayObject> createDob() override;

 private:
  ViewInboxLazy* const m_viewInbox;
};

// A list with an entry for every message. When a row is made, it asks for its message. Requests for messages that
// haven't been loaded are collected for a moment, and then sent for runs of neighbours.
class ViewInboxLazy : public SpriteView {
 public:
  using MakeRow = Ref<ViewBoxmsgListitemBase> (*)(LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox);
  struct Layout {
    double width, height, heightListItem;
    Ref<StyleScrollbar> styleScrollbar = nullptr;
    double duLeadingEdge = 0, marginRight = 0;
  };

  ViewInboxLazy(Autocleaner* owner, MavInboxLazy* mavInbox, const Layout& layout, const FString& stEmpty,
                MakeRow functionMakeRow);

  MavInboxLazy* mavInbox() const { return m_mavInbox; }
  ListboxLazy* listbox() const { return m_listbox; }

 private:
  friend class LazyimgBoxmsg;

  void fill();
  Ref<LazyimgBoxmsg> mkEntry(int32_t imav);
  void onBoxmsgAdded();
  void onDeleted(int32_t imav);
  void shift(int32_t imavFirst, int32_t dimav);
  void updateNote();
  void queueMavRequest(LazyimgBoxmsg* lazyimg, ViewBoxmsgListitemBase* view);
  void processQueue();
  void onRange(const std::vector<Ref<LazyimgBoxmsg>>& rglazyimg);

  const Ref<MavInboxLazy> m_mavInbox;
  const double m_heightListItem;
  const FString m_stEmpty;
  const MakeRow m_functionMakeRow;
  Ref<ListboxLazy> m_listbox;
  Ref<DisplayObject> m_note;
  std::vector<Ref<LazyimgBoxmsg>> m_rglazyimgRequest;
  Timer m_timerQueue{this};
};

}  // namespace profile
