#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/base/Ref.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class PiggyBankBuyScreen;
class PiggyBankFeature;

// Waits for the main screen, whose panels make room until what it shows has gone.
class PiggyBankCommandPresentation : public MainScreenCommand,
                                     public std::enable_shared_from_this<PiggyBankCommandPresentation> {
public:
    using Callback = std::function<void()>;

    // What it executes calls back when it has gone, however that came about.
    PiggyBankCommandPresentation(const PiggyBankFeature& feature, std::string id,
                                 std::function<void(Callback)> onExecute, Callback onPresentationClose = {});

    bool CanExecute() override;
    void OnExecute() override;

private:
    void PresentationScreenClose();

    const PiggyBankFeature& _piggyBankFeature;
    std::function<void(Callback)> _onExecute;
    Callback _onPresentationClose;
};

// Shows what a new piggy bank is good for.
class PiggyBankPresentationController {
public:
    void ShowScreen(std::function<void()> onClose, float coinsFloor);
};

// Shows what is in the pig, and lets the player break it or put in more.
class PiggyBankBuyController {
public:
    using Callback = std::function<void()>;

    explicit PiggyBankBuyController(SharedProduct product) : _piggyProduct(std::move(product)) {}

    void ShowScreen(PiggyBankFeature& feature, Callback onBuy, Callback onClose, bool isReminder);

private:
    void OnMoreCoins(PiggyBankFeature& feature);

    SharedProduct _piggyProduct;
    Ref<PiggyBankBuyScreen> _buyScreen;
};
