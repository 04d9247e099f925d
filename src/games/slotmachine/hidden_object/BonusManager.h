#pragma once

#include <bitset>
#include <map>

#include "core/broadcasting/SubscriberBase.h"
#include "games/slotmachine/hidden_object/model/Texts.h"

namespace display {
class Txman;
}
namespace platform {
class Xml;
}

namespace slotmachine::hidden {

using namespace display;

struct ServerpushBonusGame;

// An element "bonus" of the bonus games' file (docs/formats.md). Pictures are named within the game's folder.
struct BonusEntry {
  std::string stkeyTitle, stkeyRules;
  std::string pictureClosed;  // what is picked
  std::vector<std::string> rgpictureOpen;
};

// What the bonus games are played with: their descriptions, each book's backgrounds, and the prizes that the server
// pushes.
class BonusManager : public SubscriberBase {
 public:
  // Whole texture names. The list of prizes stands on the right one.
  struct Backgrounds {
    std::string center, left, right;
  };
  // Only books 3 and 7 have some for shells, and none outside 1 to 8 has any.
  static std::optional<Backgrounds> backgroundsProgressive(int book), backgroundsShells(int book);

  BonusManager(Autocleaner* owner, Txman* txman);
  ~BonusManager() override;

  void init(const Callback<void()>& initCallback);
  const BonusEntry* getBonusEntryFromId(std::string_view id) const;
  // They stay until the game is left. Calls back at once if they are there, or the book has none.
  void loadTextures(int book, const Callback<void()>& functionLoaded);

  // Forgets the last game, and takes the next push and no later one.
  void initListener();
  // Prizes of an unknown kind leave the earlier ones.
  void setPrizes(std::string_view result, std::string_view type);
  const std::string& getCurrentBonus() const { return m_currentBonus; }
  const std::vector<int32_t>& getCurrentPrizes() const { return m_prizes.prizes; }
  double getTotalPrize() const { return m_prizes.total; }

 private:
  void onFile(const Callback<void()>& initCallback, const platform::Xml& file);
  void onManifest(int book, const Callback<void()>& functionLoaded);
  void onBonusGame(const ServerpushBonusGame& serverpush);

  const Ref<Txman> m_txman;
  std::map<std::string, BonusEntry, std::less<>> m_mp_name_entry;
  std::bitset<SHOStatics::MAX_BOOKS + 1> m_booksLoaded;
  std::string m_currentBonus;
  BonusPrizes m_prizes;
};

}  // namespace slotmachine::hidden
