#include "services/storage/KstorageKey.h"

namespace services {

const KstorageKey KstorageKey::LoginId{"loginid"};
const KstorageKey KstorageKey::FacebookLoginId{"facebook_loginid"};
const KstorageKey KstorageKey::Logout{"logout"};
const KstorageKey KstorageKey::PasswordHash{"passhash"};
const KstorageKey KstorageKey::UserId{"qyuserid"};
const KstorageKey KstorageKey::GuestUserId{"userid"};
const KstorageKey KstorageKey::Locale{"locale"};
const KstorageKey KstorageKey::GUID{"GUID"};
const KstorageKey KstorageKey::FUseEmailSignIn{"fUseEmailSignIn"};
const KstorageKey KstorageKey::FUseFacebookSignIn{"fUseFacebookSignIn"};
// Only the casino zone's web page sets this.
const KstorageKey KstorageKey::CasinoZoneRegistered{"casinozone_registered"};
const KstorageKey KstorageKey::Email{"email"};
const KstorageKey KstorageKey::EmailAlreadyInUse{"emailInUse"};
const KstorageKey KstorageKey::Username{"username"};
const KstorageKey KstorageKey::RememberMe{"rememberMe"};
const KstorageKey KstorageKey::PasswordLength{"passlength"};
const KstorageKey KstorageKey::RoomId{"roomId"};
const KstorageKey KstorageKey::BingoVoiceId{"bingoVoiceId"};
const KstorageKey KstorageKey::BingoManualPowerups{"bingoManualPowerups"};
const KstorageKey KstorageKey::MuteMusic{"isMusicDisabled"};
const KstorageKey KstorageKey::MuteSound{"isAudioDisabled"};
const KstorageKey KstorageKey::LastDateVipRewardsShown{"lastDateVipCashbackShown"};
const KstorageKey KstorageKey::MachineId{"machineid"};
const KstorageKey KstorageKey::LastDateVipUpsellShown{"lastDateVipUpsellShown"};
const KstorageKey KstorageKey::ZurozurOddsDisplay{"zurozurOddsDisplay"};
const KstorageKey KstorageKey::LilypondStCardBack{"lilypondStCardBack"};
const KstorageKey KstorageKey::LilypondMpIntros{"lilypondMpIntros"};
const KstorageKey KstorageKey::KlondikeSolitaireBetSize{"klondikeSolitaire.BetSize"};
const KstorageKey KstorageKey::AllPartiesOnly{"allPartiesOnly"};
const KstorageKey KstorageKey::JukeboxOn{"jukeboxOn"};
const KstorageKey KstorageKey::JukeboxStation{"jukeboxStation"};
const KstorageKey KstorageKey::ChatStyle{"chatStyle"};
const KstorageKey KstorageKey::ProfileMenuDisplays{"profileMenuDisplays"};
const KstorageKey KstorageKey::WhatsNewLastAutomaticallyShown{"lastDateWhatsNewAutomaticallyShown"};
const KstorageKey KstorageKey::BingoSoloAutoBall{"bingoAutoBall"};

}  // namespace services
