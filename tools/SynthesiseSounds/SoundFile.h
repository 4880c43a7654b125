/*
 * Declares the writers for mono WAVE and stereo Ogg Vorbis files.
 */
#pragma once

#include <filesystem>

#include "Score.h"

void WriteWave(const std::filesystem::path& file, const Samples& sound);
void WriteVorbis(const std::filesystem::path& file, const StereoSound& sound);
