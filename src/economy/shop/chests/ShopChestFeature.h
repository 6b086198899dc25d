#pragma once
#include "economy/chests/ChestSettings.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "economy/shop/chests/ShopChestData.h"
#include "engine/assets/Template.h"
#include "game/features/Feature.h"

class ChestShopShelf;
class GameTrackingSystem;
class MainScreen;
class PromotionsSystem;
class RewardsSystem;
class ShopScreen;
class TooltipData;
struct TransactionInfo;
namespace Purchases {
class PurchaseSystem;
}
namespace Tamber::Data::Remote::Config::Model {
class RCM_ShopChest;
}

// Two chests in the shop: one for a video, a few times a day, and a better one for coins. What they hold is rolled
// before they are opened, and is the player's from the moment that he has paid, whatever happens to the game.
class ShopChestFeature : public Feature {
public:
    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    ShopChestData& Data() const { return *PersistentDataHandler()->GetData<ShopChestData>(); }
    bool IsShopChestAvailable() const { return _premiumChestProduct && IsEnabled() && IsRightLevel(); }
    const Reactive<bool>& IsChestReadyToOpen() const { return _isChestReady; }  // as it was when last looked at
    bool IsChestReady();
    std::string FreeChestTimeToBeReadyFormatted() const;

    void ReadyToBeOpened() { Data().ReadyToBeOpened(Now()); }

    FIELDS_OF(Feature, _promotionsSystem, _remoteSettingsSystem, _tooltipData, _shopShelfReference)

private:
    // --- when there is a free chest. A single one a day is counted by the clock on the player's wall.
    bool HasSeveralADay() const;
    std::int64_t Now() const;
    std::int64_t SecondsToBeReady() const;
    void KeepWithinLongestWait();
    void BeginNewDay();
    void SetupChestReadyCheck();
    void OnFreeChestReady(bool isReady);
    void UpdateBadge();

    // --- in the shop
    void OnShopOpen(ShopScreen& shop);
    void OnMainScreen(MainScreen& mainScreen);
    void OpenSelectionScreenFromTooltip();
    void OnOpenChestSelection();
    void UpdateSelectionScreen();
    static void CloseSelectionScreen(std::function<void()> onRemoved);

    // --- opening them
    void OnBuyFreeChest();
    void ApplyRvCoinsMultiplier(int multiplier);
    void OnBuyPremiumChest();
    void OnBuyShopPremiumChestSuccess();
    void OpenChest(ChestType type, const std::vector<RewardDefinition>& rewards);
    void GivePaidChests();
    void Give(const ShopChestData::PaidChest& chest);
    static TransactionInfo InfoOf(ChestType type);

    Link<PromotionsSystem> _promotionsSystem;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<TooltipData> _tooltipData;
    AssetReference<Template> _shopShelfReference;

    RewardsSystem* _rewardsSystem = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    Purchases::PurchaseSystem* _purchaseSystem = nullptr;
    const Tamber::Data::Remote::Config::Model::RCM_ShopChest* _rcmShopChestSettings = nullptr;
    SharedProduct _premiumChestProduct;
    std::optional<ChestSettings> _freeChestSettings, _premiumChestSettings;
    std::vector<RewardDefinition> _freeRewards, _premiumRewards;  // of the next ones

    LoadHandle<Template> _shopShelfTemplateHandle;
    std::vector<Ref<ChestShopShelf>> _shopShelfList;
    Reactive<bool> _isChestReady;
    Subscription _chestDisposable;
};
