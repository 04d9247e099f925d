#include <cstdio>
#include <exception>

#include "main/Client.h"

int main(int argc, char** argv) {
  std::vector<std::string> rgstArgument(argv + 1, argv + argc);
  if (rgstArgument == std::vector<std::string>{"--help"}) return std::puts(client::Options::kUsage) < 0;
  try {
    auto client = base::make<client::Client>(client::Options::read(rgstArgument));
    while (!client->fEnded()) client->frame();
    return client->fFailed();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
