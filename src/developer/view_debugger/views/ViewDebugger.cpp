/*
 * Shows the blocks' lines in a column of reused sprites. A change in a block just sets a flag.
 * `onFrame` then lays the panel out if its parent's size has changed, computes the lines if the
 * flag is set, and scrolls while a button asks for it. Layout comes first because the wrapping in
 * `rebuild` depends on the width. `showLines` comes last in each path and fills the sprites from
 * the scroll position.
 */
#include "developer/view_debugger/views/ViewDebugger.h"

#include <algorithm>

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "display/layout/Layr.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace developer {

namespace viewDebugger_cpp {

// Text isn't measured: positions and wrapping count letters, at 0.6 * 18 = 10.8 each, which holds
// for a font of fixed width.
constexpr double kSize = 18, kWidthLetter = 0.6 * kSize, kHeightLine = 22, kIndent = 20, kHeightButton = 20;

Ref<LabelString> courier(std::string_view st, uint32_t color) {
  return VellumView::buildText(st, VellumView::styleText(VellumView::Courier, kSize, color), kHeightLine);
}

double xName(const DebugLine& line) {
  return kIndent * (1 + line.cindent);
}

double xValue(const DebugLine& line) {
  // The 2 stands for the colon and a space. For `count` at indentation 0, the name starts at 20
  // and the value at 20 + 7 * 10.8 = 95.6.
  return xName(line) + (line.stName.empty() ? 0 : kWidthLetter * double(line.stName.size() + 2));
}

// Removes as many characters from the front of a text as fit into the width, at most to the end of its line.
std::string_view takeLine(std::string_view& st, double width) {
  std::size_t end = 0;
  // `x` is the width with the next character included: a width of 30 takes two, since a third
  // would need 32.4. The first is taken however narrow the room is, or the loop in `rebuild` would
  // not end.
  for (double x = kWidthLetter; end < st.size() && st[end] != '\n' && (x <= width || !end); x += kWidthLetter) {
    nextCharacter(st, end);
  }
  std::string_view stLine = st.substr(0, end);
  // The line break is dropped along with the line, and belongs to neither piece.
  st.remove_prefix(end + (end < st.size() && st[end] == '\n'));
  return stLine;
}

}  // namespace viewDebugger_cpp

class ViewDebugger::SpriteLine : public VellumView {
 public:
  explicit SpriteLine(double width) : m_width(width) {
    fillRect({0, 0, width, viewDebugger_cpp::kHeightLine}, 0, 0);
    for (LabelString* label : {m_toggle.get(), m_name.get(), m_value.get(), m_hint.get()}) add(label, 4, 0);
    // The callback looks up `m_functionClick` at the time of the click, so a reused sprite acts
    // for the line that it shows then.
    actAsButton({this, [](SpriteLine* line, const glaze::TouchEvent& event) { line->m_functionClick(event); }});
  }

  void show(const DebugLine& line) {
    using namespace viewDebugger_cpp;
    m_functionClick = line.functionClick;
    setUseHandCursor(bool(m_functionClick));
    m_toggle->setSt(line.stToggle);
    m_name->setSt(line.stName.empty() ? "" : line.stName + ":");
    m_name->setX(xName(line));
    if (line.colorValue != m_value->styleText()->color()) {
      m_value->setStyleText(m_value->styleText()->clone().color(line.colorValue).finish());
    }
    m_value->setSt(line.stValue);
    m_value->setX(xValue(line));

    // A long hint loses its beginning, since addresses differ at their ends.
    m_hint->setX(m_value->x() + kWidthLetter * double(line.stValue.size() + 1));
    // One letter is kept back for the ellipsis: with 100 left, 100 / 10.8 - 1 gives 8 letters. The
    // limit of 0 comes before the conversion, since a negative number can't be converted to an
    // unsigned one.
    std::size_t cletter = std::size_t(std::max((m_width - m_hint->x()) / kWidthLetter - 1, 0.)), start = 0;
    while (line.stHint.size() - start > cletter) nextCharacter(line.stHint, start);
    m_hint->setSt(text(start ? "…" : "", line.stHint.substr(start)));
  }

 private:
  const double m_width;
  const Ref<LabelString> m_toggle = viewDebugger_cpp::courier("", 0x808080);
  const Ref<LabelString> m_name = viewDebugger_cpp::courier("", 0xFFFFFF);
  const Ref<LabelString> m_value = viewDebugger_cpp::courier("", 0xFFFFFF);
  const Ref<LabelString> m_hint = viewDebugger_cpp::courier("", 0xA0A0A0);
  Callback<void(const glaze::TouchEvent&)> m_functionClick;
};

ViewDebugger::ViewDebugger(const Value& debugmav)
    : m_mavDebugger(make<MavDebugger>(nullptr, debugmav)),
      m_blockRoot(make<BlockMav>(nullptr, m_mavDebugger, Callback<void()>{this, &ViewDebugger::redraw})) {
  // A block starts closed, and the root would show nothing but its title.
  m_blockRoot->toggle();
  onNotice(Notice::AddedToStage, {this, &ViewDebugger::onAddedToStage});
  onEnterFrame({this, &ViewDebugger::onFrame});
}

void ViewDebugger::onDispose() {
  // Both were made without an owner, so the panel has to dispose them. The block goes before the
  // `MavDebugger` that it reads.
  m_blockRoot->dispose();
  m_mavDebugger->dispose();
  VellumView::onDispose();
}

void ViewDebugger::onAddedToStage() {
  // The window is reached through the stage, so this can't be done in the constructor.
  stage()->window()->wheelTurned.add({this, &ViewDebugger::onWheel});
}

void ViewDebugger::onFrame(double dsecond) {
  // `exchange` stores the new area and returns the old one, so the layout is done again just when
  // they differ. It sets the redraw flag, and the lines follow in the same frame.
  if (Rect rc{0, 0, parent()->width(), parent()->height()}; std::exchange(m_rcContainer, rc) != rc) layOut();
  if (std::exchange(m_fNeedsRedraw, false)) rebuild();
  // The speed is 1000 units a second whatever the frame rate: a frame of 0.02 seconds moves the
  // lines by 20.
  if (m_dyScrollDirection) scrollBy(m_dyScrollDirection * 1000 * dsecond);
}

void ViewDebugger::onWheel(const platform::WheelInput& wheel) {
  if (stage() && hitTest(stageToLocal(wheel.at))) scrollBy(-30 * wheel.delta);
}

// The Up and Down buttons scroll for as long as the pointer is over them.
void ViewDebugger::onScrollButton(int32_t direction, glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(event.currentTarget());
  if (touch && touch->phase != glaze::TouchPhase::Ended) {
    m_dyScrollDirection = direction;
  } else if (m_dyScrollDirection == direction) {
    // A button stops its own direction only. If the pointer has already started the other one,
    // that goes on.
    m_dyScrollDirection = 0;
  }
}

void ViewDebugger::scrollBy(double dy) {
  // The position must not be negative, since `showLines` makes an unsigned index of it.
  m_dyScroll = std::max(m_dyScroll + dy, 0.);
  showLines();
}

void ViewDebugger::layOut() {
  using namespace viewDebugger_cpp;
  removeChildren(true);
  // The scale is set before the size is divided by it: an area 1600 wide at scale 2 gives a panel
  // 800 wide.
  setScale(stage()->window()->pixelsPerPoint());
  Rect rc{0, 0, m_width = m_rcContainer.width / scaleX(), m_rcContainer.height / scaleY()};
  setClipRect(rc);
  fillRect(rc, 0);

  // Two more than fit whole, for the lines cut at the top and at the bottom. A height of 100 gives
  // 4 + 2 = 6, and when scrolled by 11 it does show parts of 6 lines.
  m_rgspriteLine.resize(std::size_t(rc.height / kHeightLine) + 2);
  for (Ref<SpriteLine>& sprite : m_rgspriteLine) addChild(sprite = make<SpriteLine>(m_width));

  auto mkButton = [](const char* st, double width, const Callback<void()>& functionClick = nullptr) {
    return buildButton(st, styleText(Courier, kSize, 0xFFFFFF), width, kHeightButton, 0x303030, functionClick);
  };
  Ref<VellumView> root, up = mkButton("Up", 40), down = mkButton("Down", 70);
  // A panel that already shows the root gets no such button, and the gap beside it is 0.
  if (m_mavDebugger->debugmav() != Value(HelperViewDebugger::debugmavRoot)) {
    root = mkButton("Root", 70, &HelperViewDebugger::showRoot);
  }
  up->onTouch({this, &ViewDebugger::onScrollButton, -1});
  down->onTouch({this, &ViewDebugger::onScrollButton, +1});
  VellumLayr::listH(Krefpt::Right, m_width,
                    {root, root ? 5 : 0, up, 5, down, 10, mkButton("Close", 70, &HelperViewDebugger::close)}, this);
  // The new sprites are empty and the width may have changed, so the lines must be wrapped again.
  redraw();
}

// Computes the lines. Titles and commands are cut off at the panel's edge; values are wrapped.
void ViewDebugger::rebuild() {
  using namespace viewDebugger_cpp;
  m_rgline.clear();
  for (DebugLine& line : m_blockRoot->emitRoot()) {
    if (line.functionClick) {
      m_rgline.push_back(std::move(line));
      continue;
    }
    const std::string stValue = std::move(line.stValue);
    std::string_view stRest = stValue;
    // The body runs at least once, so that an empty value still gets its line with the name.
    do {
      line.stValue = takeLine(stRest, m_width - xValue(line));
      m_rgline.push_back(line);
      // Further pieces have no name and start one step deeper. For `count` at indentation 0, the
      // first piece starts at 95.6 and the others at 40.
      if (!std::exchange(line.stName, "").empty()) ++line.cindent;
    } while (!stRest.empty());
  }
  showLines();
}

void ViewDebugger::showLines() {
  using viewDebugger_cpp::kHeightLine;
  std::size_t iline = std::size_t(m_dyScroll / kHeightLine);
  for (const Ref<SpriteLine>& sprite : m_rgspriteLine) {
    sprite->show(iline < m_rgline.size() ? m_rgline[iline] : DebugLine());
    sprite->setY(std::round(double(iline++) * kHeightLine - m_dyScroll));
  }
}

}  // namespace developer
