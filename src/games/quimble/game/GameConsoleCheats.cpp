#include "games/quimble/game/GameConsoleCheats.h"

#include <algorithm>

#include "core/debugging/Debugging.h"
#include "display/buttons/StyleButton.h"
#include "display/dialogs/StyleDialog.h"
#include "display/text_entry/Textinput.h"
#include "games/quimble/game/GameParts.h"

namespace quimble {

Console::Console(Autocleaner* owner) : View(owner) {
  m_input = addAt(mkTextinput(KstyleDialog::Standard->styleTextinput(), 420, 100), {2250, 2010});
  addButton(buildButton("secondary", 48).finish(), FS("Run"), {2680, 2010, 160, 100}, {this, &Console::run});
}

Console::~Console() = default;

void Console::registerCommand(const std::string& name, const Command& command, const std::string& help) {
  m_commands[name] = command;
  m_help += text(name, ": ", help, "\n");
}

void Console::run() {
  std::string line = m_input->stInput();
  std::size_t end = std::min(line.find(' '), line.size());
  auto found = m_commands.find(line.substr(0, end));
  if (found == m_commands.end()) return PopupManager::current->notice(FS("Console"), FS(m_help));
  found->second(wholesOf(line.substr(std::min(end + 1, line.size())), ' '));
}

void GameConsoleCheats::init(Autocleaner* owner) {
  if (!Future::fEnabled()) return;
  auto console = make<Console>(owner);
  console->registerCommand(
      "fakePlayers",
      [](const std::vector<int32_t>& arguments) {
        LeaderboardController::m_fakePlayersTotal = arguments.size() > 0 ? arguments[0] : 100;
        LeaderboardController::m_fakeListRank = arguments.size() > 1 ? arguments[1] : 1;
      },
      "adds fake players, first argument is the total, second argument is the position of the current player");
  layers()->addComponent("overlay", console.get());
}

}  // namespace quimble
