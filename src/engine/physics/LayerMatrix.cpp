#include "engine/physics/LayerMatrix.h"

#include "engine/assets/Assets.h"

LayerMatrix LayerMatrix::Read() {
    LayerMatrix matrix;
    if (!Assets::Exists("settings/layers") || !Assets::Exists("settings/collisions")) return matrix;
    const json::value layers = Assets::ReadJson("settings/layers").value_or(nullptr);
    Codec<decltype(matrix._numbers)>::Read(matrix._numbers, layers, {});

    std::map<std::string, std::vector<std::string>, std::less<>> meetings;
    const json::value collisions = Assets::ReadJson("settings/collisions").value_or(nullptr);
    if (!Codec<decltype(meetings)>::Read(meetings, collisions, {})) return matrix;
    matrix._meets.fill(0);
    for (const auto& [name, others] : meetings)
        for (const std::string& other : others) matrix.Join(matrix.Number(name), matrix.Number(other));
    return matrix;
}

void LayerMatrix::Join(int a, int b) {
    if (a < 0 || b < 0) return;
    _meets[a] |= 1u << b;
    _meets[b] |= 1u << a;
}

int LayerMatrix::Number(std::string_view name) const {
    const auto found = _numbers.find(name);
    if (found != _numbers.end() && found->second >= 0 && found->second < 32) return found->second;
    Log::Error(fmt::format("there is no layer \"{}\"", name));
    return -1;
}
