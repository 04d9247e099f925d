#pragma once

// Include this instead of SDL's header. Without these definitions, that includes the headers of all vector instruction
// sets, and takes three times as long to compile.
#define SDL_DISABLE_IMMINTRIN_H
#define SDL_DISABLE_MMINTRIN_H
#define SDL_DISABLE_XMMINTRIN_H
#define SDL_DISABLE_EMMINTRIN_H
#define SDL_DISABLE_PMMINTRIN_H
#define SDL_MAIN_HANDLED

#include <SDL.h>
