#pragma once
#include <map>

#include "ui/screens/UiScreen.h"

class CoinsButton;
class CoinsButtonController;
class Label;
class Picture;
class ProductPackageDefinition;
class SeasonPassShopShelf;
class SeasonPassSystem;
class Sprite;
class UiButton;
enum class PreLevelBoosterType;

struct PowerupTypeIcon {
    PreLevelBoosterType Type{};
    Link<::Sprite> Sprite;
    FIELDS(Type, Sprite)
};

// One power-up of an offer, and how many of it.
class EgpPowerupItem : public Component {
public:
    void Fill(Sprite* icon, int amount);

    FIELDS(_icon, _amount)

private:
    Link<Picture> _icon;
    Link<Label> _amount;
};

// What an offer with so many kinds of power-ups looks like.
class EGPPowerUpNode : public Component {
public:
    Link<Label> Moves;
    std::vector<Link<EgpPowerupItem>> Items;

    FIELDS(Moves, Items)
};

// Offers the player of a lost level to go on for coins: with more moves, and perhaps power-ups.
class EGPScreen : public UiScreen {
public:
    using Callback = std::function<void()>;
    using PowerUps = std::map<PreLevelBoosterType, int>;

    EGPScreen();
    ~EGPScreen() override;

    void Init(int egpIndex, const std::shared_ptr<ProductPackageDefinition>& productDef, const PowerUps& powerUps,
              Callback onEgp, Callback onClose);

    FIELDS_OF(UiScreen, _exitButton, _egpButton, _egpPowerUpNodes, _icons, _shopShelf)

private:
    void InitPowerUpsNode(int moves, const PowerUps& powerUps);
    void InitSeasonPass(int offer);  // it brings moves as well
    void OnSeasonPassPurchased();

    Link<UiButton> _exitButton;
    Link<CoinsButton> _egpButton;
    std::vector<Link<EGPPowerUpNode>> _egpPowerUpNodes;
    std::vector<PowerupTypeIcon> _icons;
    Link<SeasonPassShopShelf> _shopShelf;
    std::unique_ptr<CoinsButtonController> _egpButtonController;
    SeasonPassSystem* _seasonPassSystem = nullptr;
    Callback _onEgp;
};
