#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace services {

// What a player can name as the country of the profile: countries, some disputed territories, and at the end the worlds
// and brands of the house, which stand for a player who names none.
class Country : public TableRow<Country>, public HasNameUI {
 public:
  static Rows rgcountry() { return rows(); }
  // Of players who haven't chosen.
  static const Country* countryDefault();
  // The first row of that code, or none. Letter case counts.
  static const Country* countryFromCode(std::string_view countrycode) { return find(countrycode); }
  // By the number under which the servers keep it. Of the territories without a number (-1) it finds only the first.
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
