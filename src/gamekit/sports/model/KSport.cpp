/*
 * Defines one object for each sport, with its number and league abbreviation; the sports code
 * points to these objects and compares their addresses.
 */
#include "gamekit/sports/model/KSport.h"

namespace gamekit {

const KSport KSport::Invalid{0, "Invalid"};
const KSport KSport::ProFootball{1, "NFL"};
const KSport KSport::CollegeFootball{2, "NCAAF"};
const KSport KSport::ProBaseball{3, "MLB"};
const KSport KSport::CollegeBaseball{4, "CBB"};
const KSport KSport::ProBasketball{5, "NBA"};
const KSport KSport::CollegeBasketball{6, "NCAAB"};
const KSport KSport::ProHockey{7, "NHL"};
const KSport KSport::CollegeHockey{8, "NCAAH"};

}  // namespace gamekit
