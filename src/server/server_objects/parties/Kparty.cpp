#include "server/server_objects/parties/Kparty.h"

namespace server {

const Kparty Kparty::Unknown{-1, false, "qy.partykind.unknown"};
const Kparty Kparty::GeneralEvent{1, false, "qy.partykind.basic"};
const Kparty Kparty::Wedding{4, false, "qy.partykind.wedding"};
const Kparty Kparty::Charm{5, true, "qy.partykind.charm"};
const Kparty Kparty::MatchUp{6, false, "qy.partykind.match_up"};
const Kparty Kparty::Admin{7, false, "qy.partykind.admin"};

const Kpartyroom Kpartyroom::Main{-1};
const Kpartyroom Kpartyroom::NoHostYet{0};
const Kpartyroom Kpartyroom::Overflow{1};
const Kpartyroom Kpartyroom::PartyOver{2};
const Kpartyroom Kpartyroom::NoPartyScheduled{3};

const Kpartyset Kpartyset::None{0, 0, "", "", "none"};
const Kpartyset Kpartyset::Holiday{5, 0, "condo/theme_selector/icons/holiday_party", "qy.partyselect.theme.holiday",
                                   "Holiday_Party"};
const Kpartyset Kpartyset::Girls_Night{2, 10, "condo/theme_selector/icons/girls_night_out",
                                       "qy.partyselect.theme.girls_night", "Girls_Night_Out"};
const Kpartyset Kpartyset::Red_Carpet{1, 30, "condo/theme_selector/icons/red_carpet", "qy.partyselect.theme.red_carpet",
                                      "Red_Carpet"};
const Kpartyset Kpartyset::Rock_Star{4, 20, "condo/theme_selector/icons/rock_star", "qy.partyselect.theme.rock_star",
                                     "Rock_Star"};
const Kpartyset Kpartyset::Stag_Party{3, 15, "condo/theme_selector/icons/stag_party", "qy.partyselect.theme.stag",
                                      "Stag_Party"};
const Kpartyset Kpartyset::Toga{6, 40, "condo/theme_selector/icons/toga_party", "qy.partyselect.theme.toga",
                                "Toga_Party"};
const Kpartyset Kpartyset::Sock_Hop{7, 50, "condo/theme_selector/icons/sock_hop", "qy.partyselect.theme.sock_hop",
                                    "Sock_Hop"};
const Kpartyset Kpartyset::Celebrity_Party{8, 25, "condo/theme_selector/icons/celebrity_party",
                                           "qy.partyselect.theme.celebrity_party", "Celebrity_Party"};

}  // namespace server
