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

// A "bonus" element from the file that describes the bonus games (docs/formats.md). Names of pictures are relative to
// the game's folder.
struct BonusEntry {
  std::string stkeyTitle, stkeyRules;
  std::string pictureClosed;  // the things that are picked
  std::vector<std::string> rgpictureOpen;
};

// Everything that the bonus games are played with: their descriptions, each book's backgrounds, and the prizes that the
// server pushes.
class BonusManager : public SubscriberBase {
 public:
  // The full names of the textures behind a bonus game. The list of prizes is on the right one.
  struct Backgrounds {
    std::string center, left, right;
  };
  // The backgrounds of a book's progressive games and shell games. Only books 3 and 7 have some for shells, and unknown
  // books have none.
  static std::optional<Backgrounds> backgroundsProgressive(int book), backgroundsShells(int book);

  BonusManager(Autocleaner* owner, Txman* txman);
  ~BonusManager() override;

  void init(const Callback<void()>& initCallback);
  const BonusEntry* getBonusEntryFromId(std::string_view id) const;
  // Loads a book's textures, which stay until the game is left. Calls back at once if they are there already, or the
  // book has none.
  void loadTextures(int book, const Callback<void()>& functionLoaded);

  // Forgets the last game, and waits for the next push. Any push after that one is ignored.
  void initListener();
  // Sets the prizes. If their kind is unknown, the earlier ones stay.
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
