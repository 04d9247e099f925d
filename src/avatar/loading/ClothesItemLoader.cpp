/*
 * Gathers an item's documents, package and atlas in one folder record, step by step. The package
 * comes first, or item.xml where packages are off, unwanted or can't be loaded; the atlas follows
 * if it is wanted. Each step stores its result and starts the next, and a failed one leaves its
 * field empty, so that every path ends in finish, which hands the record over.
 */
#include "avatar/loading/ClothesItemLoader.h"

#include "avatar/loading/AvatarItemAtlas.h"
#include "avatar/loading/MovieLoad.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperString.h"
#include "platform/movie/Node.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

ClothesItemLoader::ClothesItemLoader(const std::string& url, Wanted wanted,
                                     const Callback<void(const Folder&)>& functionComplete)
    : m_url(url), m_wanted(wanted), m_functionComplete(functionComplete) {
  if (HelperString::contains(url, "/null")) {
    Output::warn(this, "invalid path ", url);
    // Waits a frame, because a call from the constructor would reach the caller before it has the
    // loader.
    Delayer::nextFrame({this, &ClothesItemLoader::finish});
  } else if (usePackage && wanted.fPackage) {
    m_loadPackage = make<MovieLoad>(url + "/package.cask", MovieLoad::Complete{this, &ClothesItemLoader::onPackage},
                                    Kloadfail::Silent);
  } else {
    loadDocument();
  }
}

void ClothesItemLoader::onDispose() {
  m_functionComplete = nullptr;
  m_loadPackage = nullptr;
  cancelAndClear(m_loadDocument);
}

void ClothesItemLoader::onPackage(platform::Clip* package) {
  if (!package) return loadDocument();
  try {
    // The documents are read before the package is stored, so a package without valid ones leaves
    // both empty, and loadAtlas then finishes at once.
    m_folder.rgxml = readItemDocuments(*package);
    m_folder.package = package;
  } catch (const Error& error) {
    Output::warn(this, "Error: invalid item.xml for ", m_url, " ", error.what());
  }
  loadAtlas();
}

void ClothesItemLoader::loadDocument() {
  m_loadDocument = Qloadmgr::addFile(m_url + "/item.xml", {this, &ClothesItemLoader::onDocument});
}

void ClothesItemLoader::onDocument(const platform::Xml& xml) {
  m_loadDocument = nullptr;
  if (!xml.fNone()) m_folder.rgxml.push_back(xml);
  loadAtlas();
}

void ClothesItemLoader::loadAtlas() {
  // An effect has no parts, and so no atlas.
  if (!m_wanted.fAtlas || m_folder.rgxml.empty() || !m_folder.rgxml.back()["effect"].fNone()) return finish();
  AvatarItemAtlas::load(m_url, {this, &ClothesItemLoader::onAtlas});
}

void ClothesItemLoader::onAtlas(AvatarItemAtlas* atlas) {
  if (atlas->fSuccess()) {
    m_folder.atlas = atlas;
  } else {
    Output::warn(this, "Item atlas load failure: ", atlas->stError(), ", for item ", atlas->url());
  }
  finish();
}

void ClothesItemLoader::finish() {
  // Callback and folder are moved out first, so the loader holds neither while the callback runs.
  std::exchange(m_functionComplete, nullptr)(std::exchange(m_folder, {}));
}

}  // namespace avatar
