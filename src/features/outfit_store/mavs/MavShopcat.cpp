/*
 * Loads the files of a category and turns them into sorted groups of articles with the same name.
 * command_load() requests all files, onFile() parses each one, and the last leads to group() and
 * then publish(), both deferred with after() to spread the work. Results are stored by file index,
 * so the order in which files arrive doesn't affect the list.
 */
#include "features/outfit_store/mavs/MavShopcat.h"

#include <algorithm>
#include <iterator>
#include <unordered_map>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/sortingKey.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace outfit_store {

std::vector<Ref<DefItemGroup>> DefItemGroup::groupByName(const VectorDefItemShop& rgdef) {
  std::vector<Ref<DefItemGroup>> rggroup;
  std::unordered_map<std::string, DefItemGroup*> mp_name_group;
  for (DefItemShop* def : rgdef) {
    std::string name = def->name.toString();
    // A reference into the map, so the assignment below also registers the new group. The map's
    // plain pointers stay valid because rggroup owns the groups.
    DefItemGroup*& group = mp_name_group[name];
    if (!group) {
      group = rggroup.emplace_back(make<DefItemGroup>());
      group->nameSort = sortingKey(name);
      group->defDefault(def);
    }
    const DefItemShop* first = group->defDefault();
    Assert::check(def->kcurrencyBuy() == first->kcurrencyBuy() && def->currencyBuyPrice() == first->currencyBuyPrice(),
                  "Currency mismatch");
    // An article that occurs more than once in the input is listed once.
    if (!std::ranges::count(group->rgdef, def, &Ref<DefItemShop>::get)) group->rgdef.push_back(def);
  }
  return rggroup;
}

MavShopcat::MavShopcat(Autocleaner* owner, const Shopcat& shopcat, const Kgender* kgender)
    : Mav(owner), shopcat(shopcat), m_kgender(kgender) {}

void MavShopcat::command_load() {
  // Does nothing while loading or after success. After a failure both are unset, so the command
  // can be given again.
  if (rggroup() || fLoading()) return;
  fLoading_(true);
  fLoadFailed_(false);
  m_cfileRead = 0;
  // The full count is set before the first request, so an early answer can't bring it to zero too
  // soon. Only onFile() leads on to group(), so a category needs at least one file.
  m_rgrgdefOfFile.resize(m_cfileLeft = shopcat.rgstFile.size());
  for (std::size_t ifile = 0; const char* stFile : shopcat.rgstFile) {
    Qloadmgr::addFile(text(URLs::urlCdn(), "items/", m_kgender == Kgender::Male ? "male" : "female", "/all/", stFile),
                      {this, &MavShopcat::onFile, ifile++});
  }
}

void MavShopcat::onFile(std::size_t ifile, const std::string& bytes) {
  if (fDisposed()) return;
  try {
    m_rgrgdefOfFile[ifile] = HelperDefItem::parseRgDefItemShopBinary(bytes);
    ++m_cfileRead;
  } catch (const Error& error) {
    Output::warn(this, "Can't read ", shopcat.rgstFile[ifile], ": ", error.what());
  }
  // Unreadable files count down too. If one of five fails, m_cfileLeft still reaches 0, with
  // m_cfileRead at 4, and the other four are shown.
  if (--m_cfileLeft == 0) after(this, 1, {this, &MavShopcat::group});
}

void MavShopcat::group() {
  if (m_cfileRead == 0) {
    fLoading_(false);
    return fLoadFailed_(true);
  }
  VectorDefItemShop rgdef;
  for (const VectorDefItemShop& rgdefOfFile : std::exchange(m_rgrgdefOfFile, {})) {
    std::ranges::copy_if(rgdefOfFile, std::back_inserter(rgdef), [](DefItemShop* def) {
      // The partner ids are bit masks, and one shared bit is enough: 6 & 2 is 2, so the article is
      // kept, while 5 & 2 is 0.
      return def->kshopgroup == Kshopgroup::Clothing && (def->partnerid & Kcorvella::current()->partnerid);
    });
  }
  std::vector<Ref<DefItemGroup>> rggroup = DefItemGroup::groupByName(rgdef);
  // A stable sort keeps groups that compare equal, such as those of the same price, in the order
  // of the category's files.
  std::ranges::stable_sort(rggroup, [&](DefItemGroup* a, DefItemGroup* b) {
    // The names were looked up once: doing so in each comparison would take several frames for a large catalogue.
    if (shopcat.ksortDefItem == KsortDefItem::Alphabetical) return a->nameSort < b->nameSort;
    return shopcat.ksortDefItem->functionCompare(a->defDefault(), b->defDefault()) < 0;
  });
  after(this, 1, {this, &MavShopcat::publish, make<MvectorOf<DefItemGroup>>(true, rggroup)});
}

void MavShopcat::publish(MvectorOf<DefItemGroup>* rggroup) {
  // Both changes are announced together, so listeners don't see the groups while the category
  // still counts as loading.
  pausePropertyDispatch();
  rggroup_(rggroup);
  fLoading_(false);
  resumePropertyDispatch();
}

}  // namespace outfit_store
