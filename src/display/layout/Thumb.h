#pragma once

namespace display {

// What eyes and thumbs need on a phone 15 cm wide. Elsewhere nothing has a least size.
double leastLetters();
// The length of something that is pressed, which is `length` elsewhere. The gap to its neighbour takes the finger, too.
double forThumb(double length, double gap = 0);

}  // namespace display
