#pragma once

namespace client {

// Gives the rows of `Kcomponent` their entry classes.
void makeKcomponentStatic();

}  // namespace client
