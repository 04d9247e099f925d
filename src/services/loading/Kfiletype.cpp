/*
 * Finds a file's type by searching the table rows for the extension in its address, with `Binary`
 * for anything unknown.
 */
#include "services/loading/Kfiletype.h"

#include "base/Text.h"

namespace services {

const Kfiletype Kfiletype::CASK{"cask", " .cask "}, Kfiletype::Image{"image", " .png .jpg "},
    Kfiletype::Sound{"sound", " .mp3 "}, Kfiletype::Text{"text", " .txt .properties .html .htm "},
    Kfiletype::JSON{"json", " .json .jsn "}, Kfiletype::XML{"xml", " .xml .fnt .pex "}, Kfiletype::Binary{"binary", ""};

const Kfiletype* Kfiletype::fromUrl(std::string_view url) {
  url = url.substr(0, url.find('?'));
  std::size_t iextension = url.rfind('.');
  if (iextension == url.npos) return Binary;
  // The blanks allow whole extensions only: ".JP" becomes " .jp ", which isn't in " .png .jpg ".
  std::string stExtension = text(' ', lowerCase(url.substr(iextension)), ' ');
  for (const Kfiletype& kfiletype : rows()) {
    if (kfiletype.m_stExtensions.find(stExtension) != std::string_view::npos) return kfiletype;
  }
  return Binary;
}

}  // namespace services
