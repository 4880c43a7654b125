#pragma once

#include "Instruments.h"

// A short sound of a few layers. With a "series" the recipe makes one clip for each step of it, so that a
// family can rise.
struct Effect {
    struct Layer {
        Voice voice;
        std::vector<std::vector<int>> beats;  // notes struck together; none is a rest
        float start = 0;
        float step = 0.08f;
        float length = 0.05f;
    };
    std::vector<Layer> layers;
    float loudness = 0.2f;
    float room = 0;
    std::pair<float, float> echo = {0, 0};
    float loop = 0;
};

Effect ReadEffect(Recipe& recipe, const Instruments& instruments);
std::vector<float> ReadSeries(Recipe& recipe);
Samples RenderEffect(const Effect& effect, float transpose, const std::string& seed);
