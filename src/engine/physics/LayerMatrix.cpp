/*
 * Turns the two settings files into layer numbers and one 32-bit mask per layer. Read takes in the
 * names first, because Join looks up both sides of a meeting by name.
 */
#include "engine/physics/LayerMatrix.h"

#include "engine/assets/Assets.h"

LayerMatrix LayerMatrix::Read() {
    LayerMatrix matrix;
    if (!Assets::Exists("settings/layers")) return matrix;
    const json::value layers = Assets::ReadJson("settings/layers").value_or(nullptr);
    Codec<decltype(matrix._numbers)>::Read(matrix._numbers, layers, {});

    if (!Assets::Exists("settings/collisions")) return matrix;
    std::map<std::string, std::vector<std::string>, std::less<>> meetings;
    const json::value collisions = Assets::ReadJson("settings/collisions").value_or(nullptr);
    if (!Codec<decltype(meetings)>::Read(meetings, collisions, {})) return matrix;
    // Until here every layer meets every other, which stays so if the file is absent or
    // unreadable. From here on only listed pairs meet.
    matrix._meets.fill(0);
    for (const auto& [name, others] : meetings)
        for (const std::string& other : others) matrix.Join(name, other);
    return matrix;
}

void LayerMatrix::Join(const std::string& name, const std::string& other) {
    const int a = Number(name), b = Number(other);
    if (a < 0 || b < 0)
        return Assets::Complain(
            fmt::format("assets/settings/collisions.json: there is no layer {}", a < 0 ? name : other));
    // Set on both sides, so naming a pair once is enough.
    _meets[a] |= 1u << b;
    _meets[b] |= 1u << a;
}

int LayerMatrix::Number(std::string_view name) const {
    const auto found = _numbers.find(name);
    // The range protects the shifts and the array index in Join.
    return found != _numbers.end() && found->second >= 0 && found->second < 32 ? found->second : -1;
}
