#pragma once
#include "engine/animation/tweens/Tween.h"
#include "ui/screens/UiScreen.h"

class Animator;
class Label;
class UiButton;
namespace UiPackage {
class RvButton;
}

// What both screens share: the thief himself, who grows into the picture and shrinks out of it.
class ThiefScreen : public UiScreen {
public:
    FIELDS_OF(UiScreen, _3dObjects, _thiefAnimator)

protected:
    void OnShow() override;
    void OnClose() override;

    Link<SceneObject> _3dObjects;
    Link<::Animator> _thiefAnimator;
};

// A thief has come to the city: how to catch him.
class CatchTheThiefPresentationScreen : public ThiefScreen {
public:
    void Init(std::function<void()> onOk);

    FIELDS_OF(ThiefScreen, _okButton)

private:
    Link<UiButton> _okButton;
};

// He is caught: he pays a fine, or is arrested for a video, which brings more.
class ThiefCaughtScreen : public ThiefScreen {
public:
    using Callback = std::function<void()>;
    void Init(int coins, int multiplier, Callback fineClicked, Callback arrestClicked);

    Vec3 FineButtonRect() const;  // where they are, in the interface
    Vec3 ArrestButtonRect() const;

    FIELDS_OF(ThiefScreen, _fineButton, _rvArrestButton, _fineCoinsCostLabel, _arrestCoinsCostLabel, _choiceRoot,
              _paidRoot, _paidLabel)

private:
    void FineClicked() { Choose(_fineClicked, _coins); }
    void ArrestClicked() { Choose(_arrestClicked, _coins * _multiplier); }
    void Choose(Callback& clicked, int coins);
    void HideButtons();

    Link<UiButton> _fineButton;
    Link<UiPackage::RvButton> _rvArrestButton;
    Link<Label> _fineCoinsCostLabel, _arrestCoinsCostLabel;
    Link<SceneObject> _choiceRoot, _paidRoot;  // the question, and what comes in its place: the coins that he pays
    Link<Label> _paidLabel;
    int _coins = 0, _multiplier = 1;
    Callback _fineClicked, _arrestClicked;
};

// The same two while the pets are about.
class CatchTheThiefPresentationScreenPets : public CatchTheThiefPresentationScreen {};
class ThiefCaughtScreenPets : public ThiefCaughtScreen {};
