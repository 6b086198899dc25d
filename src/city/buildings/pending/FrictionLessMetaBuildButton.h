#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class Label;
class UiButton;

// A button that tells how many buildings wait to be placed.
class FrictionLessMetaBuildButton : public Component {
public:
    void Init(int notificationNumber, std::function<void()> onClick);
    void SetNotificationNumber(int notificationNumber);

    FIELDS(_button, _notificationBadgeLbl, _showNotificationIfOne)

private:
    Link<UiButton> _button;
    Link<Label> _notificationBadgeLbl;    // its parent is the badge
    bool _showNotificationIfOne = false;  // else a single one goes without saying
};
