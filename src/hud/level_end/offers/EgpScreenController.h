#pragma once
#include <functional>
#include <map>
#include <memory>

#include "engine/base/Ref.h"

class EGPScreen;
class PrelevelBoostersSystem;
class ProductPackageDefinition;
enum class PreLevelBoosterType;

// Shows the offer to go on for coins, and hands out its power-ups.
class EgpScreenController : public Object {
public:
    using Callback = std::function<void()>;
    using PowerUps = std::map<PreLevelBoosterType, int>;

    explicit EgpScreenController(PrelevelBoostersSystem& preLevelBoostersSystem)
        : _preLevelBoosterSystem(preLevelBoostersSystem) {}

    // One of the two is called, once the screen has gone.
    EGPScreen* ShowScreen(int egpIndex, std::shared_ptr<ProductPackageDefinition> egpDef, PowerUps powerUps,
                          Callback onEgp, Callback onClose);

private:
    void OnEGP();
    void Close() { HideScreen(_onClose); }
    void HideScreen(const Callback& onHide);

    PrelevelBoostersSystem& _preLevelBoosterSystem;
    std::shared_ptr<ProductPackageDefinition> _egpDef;
    PowerUps _powerUps;
    Callback _onEgp, _onClose;
    bool _isOpen = false;  // until the player has decided
};
