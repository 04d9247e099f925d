#pragma once

#include "core/object_cleanup/Autoclean.h"

namespace shell {

class MavShell;

// Shows the dialogs of all social models of the shell, for as long as the owner lives: friend requests and their
// answers, invitations, blocking and reporting, and the chat style.
void bindSocialDialogs(Autocleaner* owner, MavShell* mav);

}  // namespace shell
