#pragma once

#include "games/quimble/framework/MVCManager.h"

namespace quimble {

// A console for developers' commands. An unknown command shows the help for all.
class Console : public View {
 public:
  using Command = Callback<void(const std::vector<int32_t>& arguments)>;

  explicit Console(Autocleaner* owner);
  ~Console() override;

  void registerCommand(const std::string& name, const Command& command, const std::string& help);

 private:
  void run();

  Ref<Textinput> m_input;
  std::map<std::string, Command, std::less<>> m_commands;
  std::string m_help;
};

struct GameConsoleCheats {
  // Shows the console, if future features are enabled.
  static void init(Autocleaner* owner);
};

}  // namespace quimble
