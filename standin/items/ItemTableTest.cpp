#include "standin/items/ItemTable.h"

#include <gtest/gtest.h>

#include <fstream>

#include "standin/people/Wardrobe.h"
#include "standin/players/Language.h"

namespace standin {

// Nothing else names these keys before somebody looks at the article.
TEST(ItemTable, everyArticleHasItsTexts) {
  const services::StringTable texts = textsOf("en", {"charms", "items", "shops"});
  for (const ItemRow& row : itemTable()) {
    for (const std::string& stkey : {row.stkeyName(), row.stkeyDescription})
      EXPECT_TRUE(stkey.empty() || texts.contains(stkey))
          << "Add to strings_en.txt in your feature's folder: " << stkey;
  }
}

// Players own items by their ids. If this fails, they would have something else than they did, or nothing: a new item,
// cut or colour goes to the end of its list. One that only has a new name gets that in the file.
TEST(ItemTable, keepsTheIdsOfWhatPlayersOwn) {
  std::ifstream file("standin/testdata/items.txt");
  int32_t itemid = 0, citem = 0;
  for (std::string stName; file >> itemid && std::getline(file >> std::ws, stName); ++citem) {
    const ItemRow* row = findRow(itemid);
    std::optional<Garment> garment = row ? garmentAt(row->url) : std::nullopt;
    std::string stNow = garment ? garment->stName : row ? row->stName : "";
    EXPECT_EQ(stNow, stName) << "is owned as item " << itemid;
  }
  EXPECT_GT(citem, 500);
}

}  // namespace standin
