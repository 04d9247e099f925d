#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/HasNameUI.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace server {
class Kgender;
}

namespace outfit_store {

using namespace app;

// The variants of an article, which have the same name and price. A catalogue may have thousands of groups.
class DefItemGroup : public BroadcastBase {
 public:
  // Groups articles by name, in the order in which the names first occur.
  static std::vector<Ref<DefItemGroup>> groupByName(const VectorDefItemShop& rgdef);

  std::string nameSort;
  VectorDefItemShop rgdef;
  // The variant that the group's tile shows: the one that was looked at last.
  PROPERTY_RW(Ref<DefItemShop>, defDefault)
};

// A category of the store, with the files that hold its articles.
struct Shopcat {
  const char* stkeyName;
  std::vector<const char*> rgstFile;
  std::string txnameIcon;
  const KsortDefItem* ksortDefItem = KsortDefItem::PriceLowToHigh;
};

class MavShopcat : public Mav, public HasNameUI {
 public:
  MavShopcat(Autocleaner* owner, const Shopcat& shopcat, const Kgender* kgender);

  const Shopcat shopcat;
  FString nameUI() const override { return LS(shopcat.stkeyName); }
  PROPERTY(bool, fLoading)
  // Null until the category has been loaded.
  PROPERTY(Ref<MvectorOf_RO<DefItemGroup>>, rggroup)
  // Whether none of the files could be loaded and read.
  PROPERTY(bool, fLoadFailed)
  // Loads the files, once. Files that can't be loaded or read are skipped.
  COMMAND(command_load)

 private:
  // Reads a file. Each is read in a frame of its own, since a catalogue may be large.
  void onFile(std::size_t ifile, const std::string& bytes);
  void group();
  void publish(MvectorOf<DefItemGroup>* rggroup);

  const Kgender* const m_kgender;
  std::vector<VectorDefItemShop> m_rgrgdefOfFile;
  std::size_t m_cfileLeft = 0, m_cfileRead = 0;
};

}  // namespace outfit_store
