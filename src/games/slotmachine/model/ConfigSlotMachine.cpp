/*
 * Finds machines in the table by key or by game id, completes a machine's derived fields, and
 * builds the names of its textures, sounds and toast text. An unknown key leads to a default
 * machine, an unknown game id to null, which callers have to expect.
 */
#include "games/slotmachine/model/ConfigSlotMachine.h"

#include <algorithm>

#include "base/Text.h"
#include "core/debugging/Output.h"

namespace slotmachine {

const ConfigSlotMachine& ConfigSlotMachine::fromKey(std::string_view key) {
  auto found = std::ranges::find(all(), key, &ConfigSlotMachine::key);
  if (found != all().end()) return *found;
  // This one key gets the default machine without an error in the log.
  if (key != "nsfw")
    Output::error("ConfigSlotMachine", "No machine has the key ", key, ": it plays as the space girls");
  // The table must keep this key, because a failed search for it would call itself again without
  // end.
  return fromKey("space_girls");
}

const ConfigSlotMachine* ConfigSlotMachine::fromGameid(int32_t gameid) {
  auto found = std::ranges::find(all(), gameid, &ConfigSlotMachine::gameID);
  return found != all().end() ? &*found : nullptr;
}

ConfigSlotMachine ConfigSlotMachine::finish() && {
  if (folder.empty()) folder = key;
  if (pelloraReel >= 0 && pelloraReel < kReels) {
    // The mascot ends the strip and is as tall as the visible part of its reel: 4 rows where 4
    // positions show.
    positions[pelloraReel].push_back({KposType::Pellora, numVisiblePositions[pelloraReel]});
  }
  // The lines are counted over all sets: 100 lines on 2 sets give 50 for each.
  paylines = paylinesOf(numVisiblePositions, numPaylines / numReelSets);
  maxNumPositions = std::ranges::max(numVisiblePositions);
  return std::move(*this);
}

const ModelReelPosition* ConfigSlotMachine::find(KposType kpos) const {
  for (const Strip& strip : positions) {
    auto found = std::ranges::find(strip, kpos, &ModelReelPosition::posType);
    if (found != strip.end()) return &*found;
  }
  return nullptr;
}

std::string ConfigSlotMachine::txnamePiece(KposType kpos, bool fBlurred, int rowsMerged) const {
  if (txnameOwnPiece) return txnameOwnPiece(kpos, fBlurred);
  return text(kTxDefaults, "/pieces/", nameOf(kpos, rowsMerged), fBlurred ? "_blurred" : "");
}

std::string ConfigSlotMachine::textureBasePath() const {
  return text("games/slotmachines/", folder);
}

std::string ConfigSlotMachine::soundPath() const {
  return text("i/zv/world/slotmachine_gpu/", folder, "/sounds/");
}

std::string ConfigSlotMachine::jackpotToastKey() const {
  std::string stEnd(key);
  // "cat_party" ends the toast's key as "catparty".
  std::erase(stEnd, '_');
  return text("qy.slotmachine.toast.jackpot.", jackpotToast.empty() ? stEnd : jackpotToast);
}

}  // namespace slotmachine
