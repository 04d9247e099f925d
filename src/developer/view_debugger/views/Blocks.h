#pragma once

#include <map>

#include "developer/view_debugger/mavs/MavDebugger.h"

namespace glaze {
class TouchEvent;
}

namespace developer {

// A line of the view debugger's panel. The blocks produce the lines, and the panel draws them.
struct DebugLine {
  int32_t cindent = 0;
  std::string stToggle;  // "+" or "-" before a title that can be opened or closed
  std::string stName, stValue;
  uint32_t colorValue = 0xFFFFFF;
  std::string stHint;
  Callback<void(const glaze::TouchEvent&)> functionClick;
};

// An object or a list in the panel, which can be opened. Its blocks for child objects are made when it is first shown
// open. They are kept, open or closed, for as long as the parent holds the child.
class Block : public SubscriberBase {
 public:
  // Opens or closes the block. Clicks on the title call one of these, depending on the modifier keys.
  void toggle();
  // Opens everything below. Since many paths lead to most objects, each object is opened only where it is found first.
  void expandAllChildren();
  void collapseAllChildren();

 protected:
  using Lines = std::vector<DebugLine>;

  // `redraw` is called whenever the lines have changed.
  Block(Autocleaner* owner, const Callback<void()>& redraw) : SubscriberBase(owner), m_redraw(redraw) {}

  virtual const std::vector<Propertyval>& rgpropertyval() = 0;
  // The object; empty for a list.
  virtual Value debugmav() const { return {}; }
  void emitTitle(Lines& lines, DebugLine line);
  void emitChildren(Lines& lines, int32_t cindent);

  const Callback<void()> m_redraw;
  bool m_fExpanded = false;

 private:
  virtual void emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) = 0;
  void onToggleExpansion(const glaze::TouchEvent& event);
  // Returns a block for each entry, or null for a plain value.
  std::vector<Block*> build();

  // The blocks by property and object. An element of a list has an empty name in its key, since its position may
  // change.
  std::map<std::pair<std::string, const MavDebugger*>, Ref<Block>> m_mp_key_block;
};

class BlockMav : public Block {
 public:
  BlockMav(Autocleaner* owner, MavDebugger* mavDebugger, const Callback<void()>& redraw);

  // All lines of a panel that has this block as its root.
  Lines emitRoot();

 private:
  const std::vector<Propertyval>& rgpropertyval() override { return m_mavDebugger->rg_propertyval(); }
  Value debugmav() const override { return m_mavDebugger->debugmav(); }
  void emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) override;
  void callCommand(const ModelMember* method);

  const Ref<MavDebugger> m_mavDebugger;
};

}  // namespace developer
