/*
 * Supplies the bonus games with descriptions from an XML file, background names and atlases by
 * book, and prizes from a server push. The three parts are independent: init fills the map of
 * descriptions, and loadTextures fetches a manifest, then its atlas, and calls back when the
 * assets have loaded. For prizes, initListener subscribes, and the first push ends the
 * subscription and goes through setPrizes, which can also be called directly.
 */
#include "games/slotmachine/hidden_object/BonusManager.h"

#include <algorithm>

#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "games/slotmachine/hidden_object/SHOAssetManager.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "platform/formats/Xml.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine::hidden {

namespace bonusManager_cpp {

// The number in the name of a book's art folder. The last book shares the art of the one before it.
int folderOf(int book) {
  return std::min(book, 7);
}

using Names = std::array<const char*, 3>;
// Row n - 1 belongs to folder n, so the number of rows must match the limit in folderOf. The names
// stand in the order center, left, right, as in Backgrounds.
constexpr Names kProgressive[] = {
    {"mg_1_center", "mg_1_leftside", "mg_1_rightside"},
    {"minigame2_background_center", "minigame2_background_left", "minigame2_background_right"},
    {"minigameprogressivepicking_background", "leftside", "rightside"},
    {"minigame4_wallbg", "minigame4_wallbg_left", "minigame4_wallbg_right"},
    {"minigame5_bg_center", "minigame5_bg_left", "minigame5_bg_right"},
    {"minigame_b_bg", "minigame_b_bg_left", "minigame_b_bg_right"},
    {"minigameprogressivepicking_background", "leftside", "rightside"},
};
constexpr Names kShells3{"minigameshells_background_center", "minigameshells_background_left",
                         "minigameshells_background_right"},
    kShells7{"minigameshells_background_center", "minigameshells_background_right", "minigame_a_bg_right"};

BonusManager::Backgrounds backgrounds(int folder, std::string_view stGame, const Names& names) {
  std::string stStart = tx(text("bonus", folder, "/book", folder, stGame, "/"));
  return {stStart + names[0], stStart + names[1], stStart + names[2]};
}

}  // namespace bonusManager_cpp

std::optional<BonusManager::Backgrounds> BonusManager::backgroundsProgressive(int book) {
  using namespace bonusManager_cpp;
  // This check also protects the table: book 0 would otherwise read the row at -1.
  if (book < 1 || book > SHOStatics::MAX_BOOKS) return std::nullopt;
  return backgrounds(folderOf(book), "progressive", kProgressive[folderOf(book) - 1]);
}

std::optional<BonusManager::Backgrounds> BonusManager::backgroundsShells(int book) {
  using namespace bonusManager_cpp;
  // Both books lie within the limit of folderOf, so the book's number serves directly as the
  // folder's.
  if (book != 3 && book != 7) return std::nullopt;
  return backgrounds(book, "shells", book == 3 ? kShells3 : kShells7);
}

BonusManager::BonusManager(Autocleaner* owner, Txman* txman) : SubscriberBase(owner), m_txman(txman) {}

BonusManager::~BonusManager() = default;

void BonusManager::init(const Callback<void()>& initCallback) {
  Qloadmgr::addFile(urlOfConfig("bonus_games.xml"), {this, &BonusManager::onFile, initCallback});
}

void BonusManager::onFile(const Callback<void()>& initCallback, const platform::Xml& file) {
  for (const platform::Xml& bonus : file.children("bonus")) {
    BonusEntry entry{std::string(bonus["texts"].attribute("title")), std::string(bonus["texts"].attribute("rules")),
                     std::string(bonus["prices"].attribute("closed"))};
    for (const platform::Xml& open : bonus["prices"].children("open")) entry.rgpictureOpen.push_back(open.text());
    m_mp_name_entry[std::string(bonus.attribute("name"))] = entry;
  }
  // The map is complete by now, so the callback can already look up entries.
  initCallback();
}

const BonusEntry* BonusManager::getBonusEntryFromId(std::string_view id) const {
  auto found = m_mp_name_entry.find(id);
  // The pointer leads into the map. Adding other entries doesn't move it, because a std::map keeps
  // its elements in place.
  return found != m_mp_name_entry.end() ? &found->second : nullptr;
}

void BonusManager::loadTextures(int book, const Callback<void()>& functionLoaded) {
  // The range has to be tested first, since the bitset has bits just for 0 to MAX_BOOKS and its
  // operator[] doesn't check the index.
  if (!backgroundsProgressive(book) || m_booksLoaded[book]) return functionLoaded();
  m_booksLoaded[book] = true;
  ManifestTexture::load(this, tx(text("bonus", bonusManager_cpp::folderOf(book), "/manifest")),
                        {this, &BonusManager::onManifest, book, functionLoaded});
}

void BonusManager::onManifest(int book, const Callback<void()>& functionLoaded) {
  int folder = bonusManager_cpp::folderOf(book);
  // The atlas is requested after its manifest has arrived, and functionLoaded has to wait for
  // both.
  m_txman->useAtlas(tx(text("bonus", folder, "/murdermysterybonus", folder)));
  m_txman->waitForAssetsToLoad(
      {this, [](BonusManager*, const Callback<void()>& function) { function(); }, functionLoaded});
}

void BonusManager::initListener() {
  m_currentBonus.clear();
  // Dropping the old subscription first keeps a repeated call from leaving two, which would handle
  // one push twice. The earlier prizes stay until new ones are read.
  unsubscribeAll();
  subscribeServerpush<ServerpushBonusGame>({this, &BonusManager::onBonusGame});
}

void BonusManager::onBonusGame(const ServerpushBonusGame& serverpush) {
  unsubscribeAll();
  setPrizes(serverpush.prizeResume, serverpush.bonusType);
}

void BonusManager::setPrizes(std::string_view result, std::string_view type) {
  m_currentBonus = type;
  // If nothing can be read, value_or hands back the present prizes, so the list and its total
  // still belong together. m_currentBonus has taken the new type even then.
  m_prizes = BonusPrizes::read(result, type).value_or(m_prizes);
}

}  // namespace slotmachine::hidden
