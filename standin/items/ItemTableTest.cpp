#include "standin/items/ItemTable.h"

#include <gtest/gtest.h>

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

}  // namespace standin
