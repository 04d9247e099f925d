#include "services/texture_names/Catalogue.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "services/texture_names/TextureList.h"

namespace services {

namespace catalogue_cpp {

const Catalogue kNone;

const TextureList& list() {
  static const TextureList list(TextureList::stBuiltIn());
  return list;
}

std::string replaced(std::string_view st, std::string_view stCharacters, char by) {
  std::string result(st);
  std::ranges::replace_if(
      result, [&](char character) { return stCharacters.find(character) != st.npos; }, by);
  return result;
}

std::string capitals(std::string st, std::size_t count) {
  for (std::size_t i = 0; i < std::min(count, st.size()); ++i) st[i] = char(std::toupper((unsigned char)st[i]));
  return st;
}

std::string_view lastPart(std::string_view stPath) {
  return stPath.substr(stPath.rfind('/') + 1);
}

// The member name for the full name of a texture or an atlas.
std::string identifierOf(std::string_view txname) {
  std::string stName = replaced(lastPart(txname), " -", '_');
  if (!std::isdigit((unsigned char)stName[0])) return stName;
  if (txname.starts_with("shared/logos/")) return "CHANGE_ME__" + stName + "__ASSET_FILES_CANT_START_WITH_NUMBERS";
  return "num_" + stName;
}

}  // namespace catalogue_cpp

const Catalogue& Catalogue::named(std::string_view stClass) {
  using namespace catalogue_cpp;
  static std::map<std::string, Catalogue, std::less<>> mp_stClass_catalogue;
  if (auto found = mp_stClass_catalogue.find(stClass); found != mp_stClass_catalogue.end()) return found->second;
  for (const auto& [stFolder, manifest] : list().mp_folder_manifest) {
    if (stClass.empty() || manifest.stCatalogue != stClass) continue;
    Catalogue& catalogue = mp_stClass_catalogue[manifest.stCatalogue];
    catalogue.m_stIdentifier = catalogue.m_stClass = stClass;
    catalogue.fill(stFolder);
    return catalogue;
  }
  return kNone;
}

const Catalogue& Catalogue::operator[](std::string_view stIdentifier) const {
  auto found = std::ranges::lower_bound(m_rgmember, stIdentifier, std::less<>(), &Catalogue::m_stIdentifier);
  return found != m_rgmember.end() && found->m_stIdentifier == stIdentifier ? *found : catalogue_cpp::kNone;
}

void Catalogue::fill(const std::string& stSource) {
  using namespace catalogue_cpp;
  m_stPackage = "glaze_assets." + replaced(stSource, "/", '.');
  member("manifest").m_value = stSource + "/manifest";
  member("source").m_value = stSource;
  auto at = [&](std::string_view stPath) -> Catalogue& { return folder(stPath.substr(stSource.size())); };
  auto around = [&](std::string_view txname) -> Catalogue& { return at(txname.substr(0, txname.rfind('/'))); };

  // A manifest in a sub-folder is treated as a sub-folder.
  for (const auto& [stFolder, manifest] : list().mp_folder_manifest) {
    if (stFolder != stSource && !stFolder.starts_with(stSource + "/")) continue;
    for (const std::string& stPath : manifest.rgfolder) at(stPath);
    for (const std::string& txname : manifest.rgatlas) {
      around(txname).member(identifierOf(txname) + "_atlas").m_value = txname;
    }
    for (const std::string& txname : manifest.rgtexture) {
      auto armatures = list().mp_texture_armatures.find(txname);
      if (armatures == list().mp_texture_armatures.end()) {
        around(txname).member(identifierOf(txname)).m_value = txname;
        continue;
      }
      Catalogue& skeleton = at(txname);
      skeleton.member("atlas").m_value = txname;
      skeleton.member("skeleton").m_value = lastPart(txname);
      for (const ListedArmature& listed : armatures->second) {
        Catalogue& armature = skeleton.child(listed.name);
        armature.member("armature").m_value = listed.name;
        for (const std::string& st : listed.rganimation) armature.member(capitals(st, st.size())).m_value = st;
      }
    }
  }
}

Catalogue& Catalogue::member(const std::string& stIdentifier) {
  auto place = std::ranges::lower_bound(m_rgmember, stIdentifier, {}, &Catalogue::m_stIdentifier);
  if (place == m_rgmember.end() || place->m_stIdentifier != stIdentifier) {
    place = m_rgmember.emplace(place);
    place->m_stIdentifier = stIdentifier;
  }
  return *place;
}

// Finds or adds a sub-folder, or an armature, whose name may contain slashes.
Catalogue& Catalogue::child(std::string_view stName) {
  using namespace catalogue_cpp;
  Catalogue& child = member(capitals(replaced(stName, "/", '_'), 1));
  if (child.m_stClass.empty()) {
    child.m_stClass = "Gen" + child.m_stIdentifier;
    child.m_stPackage = m_stPackage + "." + replaced(stName, "/", '.');
  }
  return child;
}

// Finds or adds the sub-folder of that path, such as "/ui/buttons"; an empty path is this folder.
Catalogue& Catalogue::folder(std::string_view stPath) {
  if (stPath.empty()) return *this;
  std::size_t iend = std::min(stPath.find('/', 1), stPath.size());
  return child(stPath.substr(1, iend - 1)).folder(stPath.substr(iend));
}

}  // namespace services
