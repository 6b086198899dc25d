#include "economy/shop/screen/ShopScreen.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/currencies/panels/LivesPanel.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/PurchasePopups.h"
#include "engine/assets/Web.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/graphics/Label.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ShopScreen);

namespace {
constexpr int kOffersPage = 0;
constexpr std::size_t kOfferPlace = 1;  // below the first shelf
}  // namespace

bool ShopScreen::IsInMainScreen() {
    const auto& stack = UiSystem::Instance()->Stack();
    return UiSystem::GetStackedUiScreen<MainScreen>() &&
           std::ranges::none_of(stack, [](const auto& e) { return e->uiScreenName == "PreLevelBoostersPopup"; });
}

ShopScreen* ShopScreen::Open(const TransactionInfo& openTransaction, bool autoClose, std::function<void()> onShown) {
    const auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    const bool hasWayBack = main && main->IsUncovered();
    return UiSystem::ShowScreen<ShopScreen>(
        [&](ShopScreen& shop) { shop.Init(openTransaction, autoClose, !hasWayBack); }, std::move(onShown), hasWayBack);
}

ShopScreen* ShopScreen::OpenTill(const TransactionInfo& openTransaction) {
    if (auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>()) return shop;
    if (!Web::IsReachable()) {
        UiSystem::ShowScreen<NoConnectionPopup>();
        return nullptr;
    }
    return UiSystem::ShowScreen<ShopScreen>([&](ShopScreen& shop) {
        shop.Init(openTransaction, /*autoClose=*/true, /*showCloseButton=*/true);
        shop._room->alpha = 0;
    });
}

void ShopScreen::Init(const TransactionInfo& openTransaction, bool autoClose, bool showCloseButton) {
    _openTransaction = openTransaction;
    _autoClose = autoClose;
    _closeButton->Owner().SetActive(showCloseButton);
    _livesPanel->ShowButton(!showCloseButton);
    if (!showCloseButton) StandBelowPlayPanel();
}

// Whose buttons lead away from here.
void ShopScreen::StandBelowPlayPanel() {
    constexpr float kPlayPanelHeight = 240;
    SetSortingLayer(MainScreen::kPlacesOrder);
    auto& shelves = RectTransform::Of(_scrollRect->Owner());
    shelves.sizeDelta.y -= kPlayPanelHeight;
    shelves.anchoredPosition.y += kPlayPanelHeight / 2;
}

// --- its pages

void ShopScreen::OnInitCanvas() {
    _promotionsSystem = ServiceLocator::GetService<PromotionsSystem>();
    _screenFactory = ServiceLocator::GetService<ScreenFactorySystem>();
    _purchaseSystem = ServiceLocator::GetService<Purchases::PurchaseSystem>();

    _disposable += _purchaseSystem->ProductPurchased().Subscribe([this] {
        UpdatePages();
        SetShopPage(kOffersPage);
    });
    _disposable += _purchaseSystem->InAppPurchaseInProcess().Subscribe(
        [this](const SharedProduct& inProcess) { ShowWaiting(inProcess); });
    _disposable += _promotionsSystem->OfferGenerated().Subscribe(
        [this](const SharedProduct& product) { OnOfferGenerated(product); });
    _disposable +=
        _showAllButton->Clicked().Subscribe([this] { SetShopPage((_currentPageIndex + 1) % int(_pages.size())); });
    _disposable += _closeButton->Clicked().Subscribe([] { UiSystem::CloseScreen<ShopScreen>(); });

    _showAllObject->SetActive(true);
    CreatePages();
    SetShopPage(kOffersPage);
    _onShopOpen.Emit(this);
}

// Those of the features go as well: they come again when they hear of it.
void ShopScreen::UpdatePages() {
    for (const Page& page : std::exchange(_pages, {}))
        for (const Ref<ShopShelf>& shelf : page)
            if (shelf) shelf->Owner().Destroy();
    CreatePages();
    _onShopOpen.Emit(this);
}

void ShopScreen::CreatePages() {
    _newOfferPending.reset();
    CreateProductShelves(_promotionsSystem->GetCurrentOfferPackages());
    CreateProductShelves(_promotionsSystem->GetDefaultShopPackages());
    _showAllObject->SetAsLastSibling();
}

// Packages first, single rewards below them.
void ShopScreen::CreateProductShelves(const std::vector<SharedProduct>& products) {
    Page page;
    for (const bool isPackage : {true, false}) {
        for (const SharedProduct& product : products) {
            if ((product->Rewards().size() > 1) != isPackage) continue;
            page.push_back(CreateShelf(product));
            page.back()->Owner().SetActive(_pages.empty());
        }
    }
    _pages.push_back(std::move(page));
}

ShopShelf& ShopScreen::CreateShelf(const SharedProduct& product) {
    const LayoutType layout = product->LayoutType();
    const Link<ShopShelf>& shelfTemplate = layout == LayoutType::Small ? _smallPackageTemplate : _bigPackageTemplate;
    ShopShelf& shelf = Instantiate(*shelfTemplate, _scrollGroup.Get());
    shelf.Init(
        product, layout, [this](const SharedProduct& bought) { BuyProductWithLocation(_openTransaction, bought); },
        GetShelfColor(*product));
    return shelf;
}

ShopShelf::ShelfColor ShopScreen::GetShelfColor(const ProductPackageDefinition& product) const {
    const auto is = [&product](const SharedProduct& other) {
        return other && other->PackageId() == product.PackageId();
    };
    const ProductsSettings& products = _promotionsSystem->ProductsSettings();
    if ((product.IsTimeLimited() && product.IsOfferActive()) || is(products.StarterProduct()))
        return ShelfColor::GOLDEN;
    return is(products.ConversionProduct()) ? ShelfColor::SILVER : ShelfColor::BLUE;
}

void ShopScreen::SetShopPage(int page) {
    _currentPageIndex = page;
    for (int i = 0; i < int(_pages.size()); ++i)
        for (const Ref<ShopShelf>& shelf : _pages[std::size_t(i)])
            if (shelf) shelf->Owner().SetActive(i == page);
    _scrollRect->JumpToTop();
    const bool isFirst = page == kOffersPage;
    _moreOffersLbl->SetText(isFirst ? "ID_SHOP_MORE_OFFERS" : "ID_SHOP_LESS_OFFERS");
    _moreOffersArrow->SetLocalRotation(isFirst ? kNoRotation : Euler({0, 0, 180}));
}

std::vector<ShopShelf*> ShopScreen::AddShopShelf(const ShopShelf& shelfTemplate, int pageId) {
    std::vector<ShopShelf*> added;
    for (int i = 0; i < int(_pages.size()); ++i) {
        if (pageId != -1 && pageId != i) continue;
        ShopShelf& shelf = Instantiate(shelfTemplate, _scrollGroup.Get());
        shelf.Owner().SetAsFirstSibling();
        shelf.Owner().SetActive(i == _currentPageIndex);
        _pages[std::size_t(i)].insert(_pages[std::size_t(i)].begin(), shelf);
        added.push_back(&shelf);
    }
    return added;
}

void ShopScreen::OnOfferGenerated(const SharedProduct& product) {
    constexpr std::size_t kFullPage = 4;
    if (isShowingSuccess) {
        _newOfferPending = product;
        return;
    }
    Page& page = _pages[kOffersPage];
    if (page.size() == kFullPage) {
        if (page[kOfferPlace]) page[kOfferPlace]->Owner().Destroy();
        page.erase(page.begin() + kOfferPlace);
    }
    AddNewProductShelf(product);
}

void ShopScreen::AddNewProductShelf(const SharedProduct& product) {
    Page& page = _pages[kOffersPage];
    const std::size_t place = std::min(kOfferPlace, page.size());
    ShopShelf& shelf = CreateShelf(product);
    // Those of the other page stand between them.
    shelf.Owner().SetSiblingIndex(place > 0 && page.front() ? page.front()->Owner().SiblingIndex() + 1 : 0);
    shelf.Owner().SetActive(_currentPageIndex == kOffersPage);
    page.insert(page.begin() + std::ptrdiff_t(place), shelf);
}

void ShopScreen::RefreshCoins() { _coinsPanel->SetActualStateImmediately(); }

// --- a purchase

void ShopScreen::BuyProduct(const TransactionInfo& transactionInfo, const SharedProduct& product,
                            OnPurchased onPurchased, OnFailed onFailed) {
    _onProductPurchased = std::move(onPurchased);
    _onProductFailed = std::move(onFailed);
    BuyProductWithLocation(transactionInfo, product);
}

void ShopScreen::BuyProductWithLocation(const TransactionInfo& transactionInfo, const SharedProduct& product) {
    _transactionInfo = transactionInfo;
    blackCurtain->SetEndState(0);
    _disposable += _purchaseSystem->Buy(transactionInfo, product)
                       ->Subscribe([this](const SharedProduct& bought) { OnBought(bought); },
                                   [this](const Purchases::PurchaseException* error) { OnBuyFailed(error); });
}

void ShopScreen::ShowWaiting(const SharedProduct& inProcess) {
    if (inProcess)
        _purchaseLoading = _screenFactory->ShopPurchaseLoadingScreen(_transactionInfo.location);
    else if (_purchaseLoading)
        UiSystem::CloseScreen(ShortTypeNameOf(*std::exchange(_purchaseLoading, nullptr)));
}

void ShopScreen::OnBought(const SharedProduct& product) {
    isShowingSuccess = true;
    _bought = product;
    ShowWaiting(nullptr);  // one message at a time
    const auto onRemoved = [self = Ref(this), product] {
        if (!self) return;
        self->purchaseAnimator->AnimateItems(product->Rewards(), [self, product] {
            if (self) self->OnRewardsShown(product);
        });
    };
    if (!_screenFactory->ShopPurchaseSuccessPopup(_transactionInfo.location, product, onRemoved)) onRemoved();
}

void ShopScreen::OnRewardsShown(const SharedProduct& product) {
    RefreshCoins();
    RemoveConsumedProduct(*product);
    blackCurtain->SetBeginState(0);
    isShowingSuccess = false;
    _bought = nullptr;
    const auto tell = [onPurchased = std::exchange(_onProductPurchased, {}), product] {
        if (onPurchased) onPurchased(product);
    };
    if (_autoClose)
        UiSystem::CloseScreen<ShopScreen>(tell);
    else
        tell();
}

// Whoever leaves before all of it has flown to him has it all the same.
void ShopScreen::OnRemove() {
    const SharedProduct bought = std::exchange(_bought, nullptr);
    if (const OnPurchased onPurchased = std::exchange(_onProductPurchased, {}); onPurchased && bought)
        onPurchased(bought);
}

// A new offer has waited for its place.
void ShopScreen::RemoveConsumedProduct(const ProductPackageDefinition& product) {
    if (!_promotionsSystem->IsProductConsumed(product)) return;
    Page& page = _pages[kOffersPage];
    const auto found = std::ranges::find_if(page, [&](const Ref<ShopShelf>& shelf) {
        return shelf && shelf->Product() && shelf->Product()->PackageId() == product.PackageId();
    });
    if (found == page.end()) return;
    const Ref<ShopShelf> shelf = *found;
    page.erase(found);
    shelf->Consumed([self = Ref(this), shelf] {
        if (shelf) shelf->Owner().Destroy();
        if (self && self->_newOfferPending) self->AddNewProductShelf(std::exchange(self->_newOfferPending, nullptr));
    });
}

// Without an error the player has been told, and may look on.
void ShopScreen::OnBuyFailed(const Purchases::PurchaseException* error) {
    if (!error) return EndFailedPurchase();
    const auto onClose = [self = Ref(this)] {
        if (!self) return;
        self->EndFailedPurchase();
        if (self->_autoClose) UiSystem::CloseScreen<ShopScreen>();
    };
    UiSystem::ShowScreen<ShopPurchaseFailPopup>(
        [&](ShopPurchaseFailPopup& popup) { popup.Init(error->what(), onClose); });
}

void ShopScreen::EndFailedPurchase() {
    blackCurtain->SetBeginState(0);
    if (const OnFailed onFailed = std::exchange(_onProductFailed, {})) onFailed();
}
