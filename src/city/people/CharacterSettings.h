#pragma once
#include <vector>

#include "city/people/CharacterOverlay.h"
#include "engine/render/Sprite.h"

// How people walk, and what they say. Times are in seconds, pairs the least and the most.
class CharacterSettings : public DataAsset {
public:
    float moveSpeed = 1, moveSpeedOffset = 0;  // units a second, and how much of that may differ
    float walkDelayMin = 1, walkDelayMax = 4;  // between two walks

    // --- their bubbles
    Link<CharacterOverlay> popupTemplate;
    float popupDuration = 3;
    int maxAmountTooltips = 4;  // seen at once
    Vec2 popupInterval{2, 5}, popupFirstDelay{1, 3};

    const std::vector<Link<Sprite>>& PopupHappyImages() const { return popupHappyImages; }
    const std::vector<Link<Sprite>>& PopupSadImages() const { return popupSadImages; }

    FIELDS(moveSpeed, moveSpeedOffset, walkDelayMin, walkDelayMax, popupTemplate, popupDuration, maxAmountTooltips,
           popupInterval, popupFirstDelay, popupHappyImages, popupSadImages)

private:
    std::vector<Link<Sprite>> popupHappyImages, popupSadImages;
};
