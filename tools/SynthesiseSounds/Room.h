#pragma once

#include "Voice.h"

// Lets the sound ring on as in a small hall. `width` shifts the walls a little: a pair of ears hears two
// rooms.
void AddRoom(Samples& sound, float share, float width);

// Repeats that lose half of their strength each time.
void AddEcho(Samples& sound, float seconds, float share);

// Lays what rings beyond the end over the start, so that the sound can be repeated without a seam.
void FoldToLoop(Samples& sound, std::size_t length);

// Cuts off what nobody hears any more, and fades the last moment so that the cut doesn't click.
void TrimEnd(Samples& sound);

// The factor to a loudness as the ear takes it (the strongest twentieth of a second), never beyond full
// scale.
float GainFor(const Samples& sound, float loudness);
