#pragma once

#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace platform {
class ByteReader;
}

namespace server {

class MessageBody;

using VectorDefItemShop = std::vector<Ref<DefItemShop>>;

// Loads definitions by their ids. For an unknown id, the result is null.
class CacheDefItem {
 public:
  static void getDefFull(Autocleaner* autocleaner, int32_t itemid,
                         const Callback<void(DefItemFull*)>& functionCallback);
  static void getDefsFull(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                          const Callback<void(const VectorDefItemShop& rgdef)>& functionCallback);
  // The same for screens that offer to try again: a list without the unknown ones, which tells whether it was loaded.
  static void getList(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                      const ServerList<DefItemShop>::Got& functionCallback);
};

// Reads definitions from the item rows of messages (children kDBItems) and from catalogue files. An existing definition
// is never changed; if a source contradicts it, that is logged as an error.
class HelperDefItem {
 public:
  static Ref<DefItem> parseDefItem(const MessageBody& msgbody, int32_t itemidOverride = 0);
  static Ref<DefItemShop> parseDefItemShop(const MessageBody& msgbody);
  static std::vector<Ref<DefItem>> parseRgDefItem(const MessageBody& msgbody);
  static VectorDefItemShop parseRgDefItemShop(const MessageBody& msgbody);
  // Throws when the bytes end within a record.
  static VectorDefItemShop parseRgDefItemShopBinary(std::string_view bytes);
  // The definition, or null unless it is cached with the shop's fields.
  static Ref<DefItemShop> getFromCache(int32_t itemid);

 private:
  static Ref<DefItemShop> define(int32_t itemid, std::string_view stkeyName, std::string_view url,
                                 std::string_view stCategory);
  static Ref<DefItemShop> complete(Ref<DefItemShop> def, const FieldsShop& fields);
  static Ref<DefItemShop> readDefItemShop(platform::ByteReader& reader);
};

}  // namespace server
