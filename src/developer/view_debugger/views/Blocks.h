#pragma once

#include <map>

#include "developer/view_debugger/mavs/MavDebugger.h"

namespace glaze {
class TouchEvent;
}

namespace developer {

// A line of the view debugger, as the blocks write it down and the panel draws it.
struct DebugLine {
  int32_t cindent = 0;
  std::string stToggle;  // "+" or "-" before what can be opened
  std::string stName, stValue;
  uint32_t colorValue = 0xFFFFFF;
  std::string stHint;
  Callback<void(const glaze::TouchEvent&)> functionClick;
};

// Something that can be opened: an object or a list. Blocks are made when their parent is shown open, and stay, open or
// closed, for as long as it holds that object or list.
class Block : public SubscriberBase {
 public:
  // The modifier keys of a click on the title choose among these.
  void toggle();
  // Each object once, where it is met first on the way down: there are many paths to most.
  void expandAllChildren();
  void collapseAllChildren();

 protected:
  using Lines = std::vector<DebugLine>;

  // `redraw` is called whenever other lines would be written.
  Block(Autocleaner* owner, const Callback<void()>& redraw) : SubscriberBase(owner), m_redraw(redraw) {}

  virtual const std::vector<Propertyval>& rgpropertyval() = 0;
  // None for a list.
  virtual Value debugmav() const { return {}; }
  void emitTitle(Lines& lines, DebugLine line);
  void emitChildren(Lines& lines, int32_t cindent);

  const Callback<void()> m_redraw;
  bool m_fExpanded = false;

 private:
  virtual void emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) = 0;
  void onToggleExpansion(const glaze::TouchEvent& event);
  // The block of each entry; none for a plain value.
  std::vector<Block*> build();

  // An element of a list is known by its object alone, for it may move.
  std::map<std::pair<std::string, const MavDebugger*>, Ref<Block>> m_mp_key_block;
};

class BlockMav : public Block {
 public:
  BlockMav(Autocleaner* owner, MavDebugger* mavDebugger, const Callback<void()>& redraw);

  // All lines of a panel whose root this is.
  Lines emitRoot();

 private:
  const std::vector<Propertyval>& rgpropertyval() override { return m_mavDebugger->rg_propertyval(); }
  Value debugmav() const override { return m_mavDebugger->debugmav(); }
  void emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) override;
  void callCommand(const ModelMember* method);

  const Ref<MavDebugger> m_mavDebugger;
};

}  // namespace developer
