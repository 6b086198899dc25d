#pragma once
#include <string>
#include <vector>

class Texture;

// Short texts on a sheet of their own, for shaders that pick one by its number: those on the balls.
class LabelAtlas {
public:
    // A distance field of each label, eight in a row; none without labels.
    static Texture* Find(const std::vector<std::string>& labels);
};
