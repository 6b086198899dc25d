#pragma once
#include "core/services/AssetSystem.h"
#include "core/util/DelegateStorage.h"

class LevelWonScreen;
class ProductPackageDefinition;
class ShopPurchaseLoading;
class ShopPurchaseSuccessPopup;
struct GoalDefinition;
enum class TransactionLocation;

// Shows the screens that live features like to show in their own way. Each feature may put in a creator; the first one
// that shows something decides, the highest priority being asked first.
class ScreenFactorySystem : public AssetSystem {
public:
    using Goals = std::vector<GoalDefinition>;
    using SharedProduct = std::shared_ptr<ProductPackageDefinition>;
    using CloseCallback = std::function<void(bool startNextLevel)>;

    // A creator answers none to leave it to the others.
    using LevelWonScreenCreator =
        std::function<::LevelWonScreen*(const Goals&, int levelNumber, int starsCount, const CloseCallback&)>;
    using ShopPurchaseSuccessPopupCreator = std::function<::ShopPurchaseSuccessPopup*(
        TransactionLocation, const SharedProduct&, const std::function<void()>& onRemoved)>;
    using ShopPurchaseLoadingCreator = std::function<ShopPurchaseLoading*(TransactionLocation)>;

    template <class Creator>
    void AddDelegate(Creator customDelegate, std::string id, int priority) {
        _delegateStorage.AddDelegate<Creator>(std::move(customDelegate), std::move(id), priority);
    }
    template <class Creator>
    void RemoveDelegate(std::string_view id) {
        _delegateStorage.RemoveDelegate<Creator>(id);
    }

    // Shown when they return; none when nobody wants to show one.
    ::LevelWonScreen* LevelWonScreen(const Goals& goals, int levelNumber, int starsCount,
                                     const CloseCallback& closeCallback) const;
    ::ShopPurchaseSuccessPopup* ShopPurchaseSuccessPopup(TransactionLocation location, const SharedProduct& product,
                                                         const std::function<void()>& onRemoved) const;
    ShopPurchaseLoading* ShopPurchaseLoadingScreen(TransactionLocation location) const;

    void Init(OnSystemInit onSystemInit) override;

    FIELDS()

private:
    DelegateStorage _delegateStorage;
};
