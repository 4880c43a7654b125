#pragma once

#include "Instruments.h"

struct StereoSound {
    Samples left, right;
};

// Plays a piece of music that runs back into its own beginning.
//
// A score has players and sections, and the form says in which order the sections come. A section gives the
// chords, bar by bar, and for each player that takes part a line of bars, repeated until the chords end:
//   "E5:2 G5 -"   notes (C4 is the middle C), a rest; ":2" is a length in beats, the others share what is
//   left "0 1 3+4 ~"   notes of the chord, counted upwards from the player's lowest note; 0 is the chord's
//   bass;
//                 "~" lets the note before it sound on
StereoSound RenderScore(Recipe& recipe, const Instruments& instruments, const std::string& seed);
