#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/HasNameUI.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace server {
class Kgender;
}

namespace outfit_store {

using namespace app;

// The variants of one article, which share its name and its price. A catalogue may have thousands of these.
class DefItemGroup : public BroadcastBase {
 public:
  // In the order in which their names first come.
  static std::vector<Ref<DefItemGroup>> groupByName(const VectorDefItemShop& rgdef);

  std::string nameSort;
  VectorDefItemShop rgdef;
  // The one that its tile shows: that which was looked at last.
  PROPERTY_RW(Ref<DefItemShop>, defDefault)
};

// One button of the store, and the files that hold its articles.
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
  // None until it has been loaded.
  PROPERTY(Ref<MvectorOf_RO<DefItemGroup>>, rggroup)
  // Not a single file could be had or read.
  PROPERTY(bool, fLoadFailed)
  // Loads once. A file that can't be had or read adds nothing.
  COMMAND(command_load)

 private:
  // Each in a frame of its own, for a catalogue may be large.
  void onFile(std::size_t ifile, const std::string& bytes);
  void group();
  void publish(MvectorOf<DefItemGroup>* rggroup);

  const Kgender* const m_kgender;
  std::vector<VectorDefItemShop> m_rgrgdefOfFile;
  std::size_t m_cfileLeft = 0, m_cfileRead = 0;
};

}  // namespace outfit_store
