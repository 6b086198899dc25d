#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class BuyBoosterPopup;
namespace Boosters {
class BoosterData;
}

// Sells the player some of a booster that he has none of, for coins.
class BuyBoosterController : public Object {
public:
    using CloseCall = std::function<void(bool isBought)>;

    void Init(Boosters::BoosterData& boosterData, CloseCall onClosePopup);  // the call comes once, when it has gone
    void Deinit();
    void CloseScreen() { Close(false); }  // nothing happens when it isn't open

private:
    void Fill(BuyBoosterPopup& popup);
    void SetUpIcon(const BuyBoosterPopup& popup) const;
    void OnBuyButton();
    void OnBuySuccess();
    void Close(bool isBought);

    Ref<BuyBoosterPopup> _popup;
    CloseCall _onClosePopup;
    Boosters::BoosterData* _boosterData = nullptr;
    Subscription _purchase;
};
