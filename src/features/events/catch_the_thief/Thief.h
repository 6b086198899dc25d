#pragma once
#include "city/people/Character.h"
#include "engine/ui/TouchReceiver.h"

class ArrowHelper;
class CityController;

// Runs through the streets until the player taps him.
class Thief : public Character, public TouchReceiver {
public:
    using ArrestedCallback = std::function<void(Thief&)>;

    void Init(Source source, CityController& cityController, ArrestedCallback arrestedCallback);
    void ChangeInput(bool canBeClickable) { _canBeClickable = canBeClickable; }

    bool IsInteractable() const override { return _canBeClickable; }
    void OnClick() override { _arrestedCallback(*this); }

    FIELDS_OF(Character, _arrowHelper)

protected:
    void WalkAnimation() override;

private:
    Link<ArrowHelper> _arrowHelper;
    ArrestedCallback _arrestedCallback;
    bool _canBeClickable = false;
};
