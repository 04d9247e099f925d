/*
 * Pairs each profile tab with a text key and an icon path. The rows hold only the key, and name()
 * turns it into text when asked, so no texts are needed while these static objects are built.
 */
#include "app/profile_communication/KtabProfile.h"

namespace app {

const KtabProfile KtabProfile::About{"qy.profile.tab_profile", "features/main_menu/icons/about"};
const KtabProfile KtabProfile::Achievements{"qy.profile.tab_achievements", "features/main_menu/icons/achievements"};
const KtabProfile KtabProfile::Album{"qy.profile.tab_album", "features/main_menu/icons/albums"};
const KtabProfile KtabProfile::Friends{"qy.profile.tab_friends", "features/main_menu/icons/friends"};
const KtabProfile KtabProfile::Inbox{"qy.profile.tab_inbox", "features/main_menu/icons/mail"};
const KtabProfile KtabProfile::Inventory{"qy.profile.tab_inventory", "features/main_menu/icons/outfits"};
const KtabProfile KtabProfile::Looks{"qy.profile.tab_looks", "features/main_menu/icons/appearance"};

}  // namespace app
