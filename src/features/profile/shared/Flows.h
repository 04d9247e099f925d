#pragma once

#include <string>

#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Kserror.h"

namespace app {
class Round;
}
namespace display {
class Dialog;
class Textinput;
}  // namespace display

namespace profile {

using namespace app;

// A Mav publishes what it has opened as a property; these show it on the Shell layer for as long as it is there. They
// end with their owner. `st` and `f` are the property's value itself, as its getter hands it out.

// On every change of the property, and at once, the dialog that is shown goes and the function may make another.
void bindDialog(Autocleaner* owner, Broadcast* mav, Prop prop, const Callback<Ref<Dialog>()>& functionMake);
// A notice while the text is set. Dismissing it calls the function, which clears the text.
void bindNotice(Autocleaner* owner, Broadcast* mav, Prop prop, const FString& st, const FString& stTitle,
                const Callback<void()>& functionClear);
// A box without buttons while the flag is set.
void bindWait(Autocleaner* owner, Broadcast* mav, Prop prop, const bool& f, const FString& stMessage);

// The field and the property show the same text, whichever of them changes.
void bindText(Textinput* textinput, Broadcast* mav, Prop prop, const std::string& st,
              const Callback<void(std::string st)>& functionSet);

// A question before a command, which is run on Yes.
void ask(Autocleaner* owner, const FString& stTitle, const FString& stQuestion, const Callback<void()>& functionYes);

// For a request that books its coins itself when it succeeds: before the function hears of any other end, the server is
// asked for the balance, since it may have booked what it didn't tell.
Callback<void(Kserror)> watchBalance(Round* round, const Callback<void(Kserror)>& functionComplete);

// A sentence for a request that has failed in a way that has none of its own.
FString stWhyNot(Kserror kserror);

}  // namespace profile
