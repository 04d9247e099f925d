#pragma once

#include <string_view>

namespace quimble {

class IOCManager;

extern const std::string_view common_ioc_xml, glaze_ui_ioc_xml, game_ioc_xml, lobby_ioc_xml, empty_ioc_xml;

// Registers the classes that the first two maps create.
void CommonClassInclude(IOCManager& container);

}  // namespace quimble
