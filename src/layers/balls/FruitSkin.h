#pragma once

// While a level of the bonus fruits is played, balls look like fruit.
struct FruitSkin {
    static bool IsOn();
};
