#pragma once

// SDL for the sources of the device layer. Without these, its header drags in every vector instruction set and takes
// three times as long to compile.
#define SDL_DISABLE_IMMINTRIN_H
#define SDL_DISABLE_MMINTRIN_H
#define SDL_DISABLE_XMMINTRIN_H
#define SDL_DISABLE_EMMINTRIN_H
#define SDL_DISABLE_PMMINTRIN_H
#define SDL_MAIN_HANDLED

#include <SDL.h>
