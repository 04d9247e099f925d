#include "shell/mavs/MavQuestsFinished.h"

#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

void MavQuest::command_close() {
  m_functionClose(this);
}

MavQuestsFinished::MavQuestsFinished(Autocleaner* owner) : Mav(owner) {
  m_rgmavQuestFinished->autocleaner(this);
  m_rgmavQuestFinished->fDisposeElementsOnRemoval = true;
}

void MavQuestsFinished::command_addTestQuest() {
  add({FS("Future Millionaire"), 8501, LS("Player.title.8501"), 440, 2000000});
}

void MavQuestsFinished::add(const Quest& quest) {
  m_rgmavQuestFinished->unshift(
      make<MavQuest>(this, quest, Callback<void(MavQuest*)>{this, &MavQuestsFinished::remove}).get());
}

}  // namespace shell
