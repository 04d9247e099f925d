#pragma once

#include "core/object_cleanup/Autoclean.h"

namespace shell {

class MavShell;

// For as long as the owner lives, shows the dialogs of all social models of the shell: friend requests and their
// answers, invitations, blocking and reporting, and the chat style.
void bindSocialDialogs(Autocleaner* owner, MavShell* mav);

}  // namespace shell
