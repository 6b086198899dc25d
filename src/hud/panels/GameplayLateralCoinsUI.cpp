/*
 * Keeps the coin label in step with a reactive number and slides the panel by one animator flag.
 */
#include "hud/panels/GameplayLateralCoinsUI.h"

#include "economy/rewards/StringExtensions.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(GameplayLateralCoinsUI);

namespace {
constexpr AnimatorName kAppear = "Appear";
}

void GameplayLateralCoinsUI::Init(const Reactive<int>& coins) {
    // Only the address is kept, so the number must outlive this panel's use of it.
    _coins = &coins;
    _disposable = coins.OnChange([this](int value) { _coinsText->SetText(StringExtensions::WithGroups(value)); });
}
void GameplayLateralCoinsUI::Show() {
    if (_coins) _coinsText->SetText(StringExtensions::WithGroups(_coins->Get()));
    _animator->SetFlag(kAppear, true);
}
void GameplayLateralCoinsUI::Hide() { _animator->SetFlag(kAppear, false); }
