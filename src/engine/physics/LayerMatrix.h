#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// The names of the 32 layers, and which of them meet, as settings/layers and settings/collisions say.
class LayerMatrix {
public:
    LayerMatrix() { _meets.fill(~0u); }
    static LayerMatrix Read();

    int Number(std::string_view name) const;  // -1 when there is no such layer
    std::uint32_t Meets(int layer) const { return _meets[layer]; }

private:
    void Join(const std::string& name, const std::string& other);

    std::map<std::string, int, std::less<>> _numbers;
    std::array<std::uint32_t, 32> _meets;
};
