/*
 * Turns a tree of objects and lists into the lines of the panel. `emitRoot` walks the open blocks
 * depth first: each writes its title, matches its child blocks to the present entries with
 * `build`, and lets them write their lines below. Clicks change which blocks are open or drop
 * them, and then just ask for a redraw, so the lines are out of date until `emitRoot` is called
 * again.
 */
#include "developer/view_debugger/views/Blocks.h"

#include <deque>
#include <set>

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "platform/glaze/Touch.h"

namespace developer {

namespace blocks_cpp {

constexpr uint32_t colorType = 0x00FF00, colorList = 0x80C0FF, colorValue = 0xFFFFFF, colorCommand = 0xFF80FF;

// A list leaves `debugmav()` empty, by which `build` knows that the entries are elements.
class BlockVector : public Block {
 public:
  BlockVector(Autocleaner* owner, const Callback<void()>& redraw) : Block(owner, redraw) {}

  // The elements, which are set whenever the parent is built.
  std::vector<Propertyval> rgelement;

 private:
  const std::vector<Propertyval>& rgpropertyval() override { return rgelement; }

  void emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) override {
    emitTitle(lines, {cindent, "", propertyval.name, propertyval.stValue, colorList});
    if (m_fExpanded) emitChildren(lines, cindent + 1);
  }
};

}  // namespace blocks_cpp

void Block::toggle() {
  m_fExpanded = !m_fExpanded;
  m_redraw();
}

void Block::expandAllChildren() {
  std::set<uint64_t> rgidentityOpened;
  // The search goes breadth first, so an object is opened at its shallowest place. Lists have no
  // identity and are opened wherever they turn up.
  for (std::deque<Block*> rgblock{this}; !rgblock.empty(); rgblock.pop_front()) {
    Block* block = rgblock.front();
    if (!block || (block->debugmav() && !rgidentityOpened.insert(block->debugmav().identity()).second)) continue;
    block->m_fExpanded = true;
    for (Block* child : block->build()) rgblock.push_back(child);
  }
  m_redraw();
}

// The block itself stays as it is. Its child blocks are dropped, so they come back closed.
void Block::collapseAllChildren() {
  m_mp_key_block.clear();
  autoclean().disposeChildren();
  m_redraw();
}

void Block::onToggleExpansion(const glaze::TouchEvent& event) {
  // The panel holds its lines until the next rebuild, so a click can still reach a disposed block.
  if (fDisposed()) return;
  if (event.fShift()) return expandAllChildren();
  if (event.fControl()) return collapseAllChildren();
  if (event.fAlt() && debugmav()) return HelperViewDebugger::showDebugmav(debugmav());
  toggle();
}

std::vector<Block*> Block::build() {
  // Blocks that are still wanted move from the old map to the new one, which keeps them open or
  // closed as they were.
  auto mp_key_blockBefore = std::exchange(m_mp_key_block, {});
  std::vector<Block*> rgblock;
  for (const Propertyval& propertyval : rgpropertyval()) {
    MavDebugger* mavDebugger = propertyval.mavDebugger;
    if (!mavDebugger && propertyval.rgelement.empty()) {
      rgblock.push_back(nullptr);
      continue;
    }
    // With the name left out, an element that moves from position 0 to 1 finds its block again. A
    // list inside a list has no object to go by and keeps its name.
    std::pair<std::string, const MavDebugger*> key{mavDebugger && !debugmav() ? "" : propertyval.name, mavDebugger};
    // If the key isn't in the old map, this inserts nothing. An object that is in a list twice
    // gets one block for both places.
    m_mp_key_block.insert(mp_key_blockBefore.extract(key));
    Ref<Block>& block = m_mp_key_block[key];
    if (mavDebugger) {
      if (!block) block = make<BlockMav>(this, mavDebugger, m_redraw);
    } else {
      if (!block) block = make<blocks_cpp::BlockVector>(this, m_redraw);
      // The cast holds because a key without a `MavDebugger` is given no other kind of block.
      static_cast<blocks_cpp::BlockVector*>(block.get())->rgelement = propertyval.rgelement;
    }
    rgblock.push_back(block);
  }
  for (const auto& [key, blockLeft] : mp_key_blockBefore) blockLeft->dispose();
  return rgblock;
}

void Block::emitTitle(Lines& lines, DebugLine line) {
  line.stToggle = m_fExpanded ? "-" : "+";
  line.functionClick = {this, &Block::onToggleExpansion};
  lines.push_back(std::move(line));
}

void Block::emitChildren(Lines& lines, int32_t cindent) {
  std::vector<Block*> rgblock = build();
  // `build` returns one item for each entry, in the same order, so the index keeps step.
  for (std::size_t i = 0; const Propertyval& propertyval : rgpropertyval()) {
    if (Block* block = rgblock[i++]) {
      block->emit(lines, cindent, propertyval);
    } else {
      lines.push_back({cindent, "", propertyval.name, propertyval.stValue, blocks_cpp::colorValue});
    }
  }
}

BlockMav::BlockMav(Autocleaner* owner, MavDebugger* mavDebugger, const Callback<void()>& redraw)
    : Block(owner, redraw), m_mavDebugger(mavDebugger) {
  subscribeGlobal(mavDebugger, {this, [](BlockMav* block) { block->m_redraw(); }});
}

Block::Lines BlockMav::emitRoot() {
  Lines lines;
  emit(lines, 0, {});
  return lines;
}

void BlockMav::emit(Lines& lines, int32_t cindent, const Propertyval& propertyval) {
  using namespace blocks_cpp;
  emitTitle(lines, {cindent, "", propertyval.name, m_mavDebugger->nameDebugging(), colorType, m_mavDebugger->stHint()});
  if (!m_fExpanded) return;
  // The root has no name, and its entries stay at its own indentation, 0. Those of a named block
  // go one step deeper.
  if (!propertyval.name.empty()) ++cindent;
  emitChildren(lines, cindent);
  for (const ModelMember* method : m_mavDebugger->rgmethodCommand()) {
    std::string_view name = method->name;
    if (name.starts_with("command_")) name.remove_prefix(8);
    lines.push_back(
        {cindent, "", "", text("command: ", name, "()"), colorCommand, "", {this, &BlockMav::callCommand, method}});
  }
}

void BlockMav::callCommand(const ModelMember* method) {
  reflection::callCommand(*debugmav().as<Broadcast*>(), *method);
}

}  // namespace developer
