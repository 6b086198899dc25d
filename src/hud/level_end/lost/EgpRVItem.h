#pragma once
#include "engine/scene/SceneObject.h"

class Animator;
class Label;

// One step of a ladder of videos, and what it gives.
class EgpRVItem : public Component {
public:
    void SetupItem(int count) { SetCustomText(fmt::format("+{}", count)); }
    void SetCustomText(std::string_view text);
    void SetCurrent();
    void SetPurchased();

    FIELDS(itemAnimator, countLabels)

private:
    Link<Animator> itemAnimator;
    std::vector<Link<Label>> countLabels;
};
