/*
 * Looks up countries by text code and by number, and checks the order of the table. Each expected
 * row is written as one text, so a single comparison covers the codes, the number and the key of
 * the name.
 */
#include "services/country_data/Country.h"

#include <gtest/gtest.h>

namespace services {

TEST(Country, isFoundByItsCodes) {
  struct {
    const Country* found;
    const char* st;  // two letters, three letters, number, key of the name
  } cases[] = {
      {Country::countryFromCode("US"), "US USA 840 INVALID: profile.country.UnitedStatesofAmerica"},
      {Country::countryFromCodeInt(840), "US USA 840 INVALID: profile.country.UnitedStatesofAmerica"},
      {Country::countryFromCode("SD"), "SD SDN 736 INVALID: profile.country.Sudan"},
      {Country::countryFromCodeInt(-1), "NC CYN -1 INVALID: profile.country.NorthernCyprus"},
      {Country::countryFromCodeInt(0), "AB ABK 0 INVALID: profile.country.Abkhazia"},
      {Country::countryDefault(), "corvella COR 1001 INVALID: profile.country.Corvella"},
  };
  // With a lookup that finds nothing, a name shows as "INVALID: " and its key, which makes the
  // result independent of loaded texts. The lookup is shared, so it is reset after the loop.
  LString::functionLookup([](std::string_view) -> const std::string* { return nullptr; });
  for (auto& expected : cases) {
    ASSERT_TRUE(expected.found) << expected.st;
    const Country& country = *expected.found;
    EXPECT_EQ(text(country.countrycode(), " ", country.countrycode3Letter, " ", country.countrycodeInt, " ",
                   country.nameUI().toString()),
              expected.st);
  }
  LString::functionLookup(nullptr);
  EXPECT_FALSE(Country::countryFromCode("us"));
  EXPECT_FALSE(Country::countryFromCodeInt(729));
}

TEST(Country, standsInItsOrder) {
  std::vector<const Country*> all;
  for (const Country& country : Country::rgcountry()) all.push_back(country);
  // Stops here if the table is too short, since index 245 is read below and needs at least 246
  // rows.
  ASSERT_GT(all.size(), 245u);
  EXPECT_EQ(all[0], Country::countryFromCode("AB"));
  EXPECT_EQ(all[244], Country::countryFromCode("ZW"));
  EXPECT_EQ(all[245], Country::countryDefault());
}

}  // namespace services
