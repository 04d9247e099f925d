#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace services {

// The countries that a player can choose for his profile: countries, some disputed territories, and at the end the
// company's own worlds and brands, which stand for a player who has chosen none.
class Country : public TableRow<Country>, public HasNameUI {
 public:
  static Rows rgcountry() { return rows(); }
  // The country of players who haven't chosen one.
  static const Country* countryDefault();
  // The first country with that code, or null. The code is case-sensitive.
  static const Country* countryFromCode(std::string_view countrycode) { return find(countrycode); }
  // Finds a country by its number on the servers. Territories without a number share -1, which finds the first of them.
  static const Country* countryFromCodeInt(int32_t countrycodeInt);

  std::string_view countrycode() const { return valueBase(); }
  const std::string_view countrycode3Letter;
  const int32_t countrycodeInt;
  FString nameUI() const override;

 private:
  Country(std::string_view countrycode, std::string_view countrycode3Letter, int32_t countrycodeInt,
          std::string_view stName)
      : TableRow(countrycode),
        countrycode3Letter(countrycode3Letter),
        countrycodeInt(countrycodeInt),
        m_stName(stName) {}

  const std::string_view m_stName;
  static const Country s_rgcountry[252];
};

}  // namespace services
