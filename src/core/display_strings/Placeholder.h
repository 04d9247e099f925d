#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace core {

// Puts a value in the first place of {i}, if the text has one: "{0} coins".
//
// Romanian joins a number with what it counts by "de", but not after 1 to 19. Its texts write "{0}{de} monede", which
// reads "5 monede" and "25 de monede".
//
// French shortens "de" before a vowel. Its texts write "Suite {d'}{0}", which reads "Suite de Ben" and "Suite d'Anna".
void fillPlaceholder(std::string& st, std::size_t i, std::string_view stValue);

}  // namespace core
