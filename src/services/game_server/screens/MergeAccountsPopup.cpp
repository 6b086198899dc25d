#include "services/game_server/screens/MergeAccountsPopup.h"

#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/assets/Terms.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "services/game_server/NakamaConstants.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/sync/ServerRecords.h"
#include "ui/screens/GenericWarningPopup.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(MergingAccountDetailsView);
REGISTER_COMPONENT(MergeAccountsPopup);

// --- one account

void MergingAccountDetailsView::SetData(const Details& accDetails, std::function<void()> onSelectedCallback) {
    _selectButton->Init(std::move(onSelectedCallback));
    try {
        FillAccountData(accDetails);
    } catch (const std::runtime_error& error) {
        NakamaLog::Error(std::string("An account can't be shown whole: ") + error.what());
    }
}

void MergingAccountDetailsView::FillAccountData(const Details& accDetails) {
    for (const NakamaStorageObject& record : accDetails) {
        if (record.key == NakamaConstants::CoinsStorageKey) {
            if (const auto coins = ServerRecords::FromServerText<CoinsState>(record.value))
                _coinsCount->SetText(StringExtensions::WithGroups(coins->Count));
        } else if (record.key == NakamaConstants::LevelStorageKey) {
            if (const auto progress = ServerRecords::FromServerText<ProgressState>(record.value))
                _levelLabel->SetText(fmt::format("{} {}", Terms::Get("ID_LEVEL"), progress->Level));
        } else if (record.key == NakamaConstants::CityStateStorageKey) {
            FillCity(record.value);
        }
    }
}

void MergingAccountDetailsView::FillCity(const std::string& text) {
    const std::unique_ptr<CityState> city = CityState::FromText(text);
    if (!city) return;
    _cityName->SetText(city->Name());
    _peopleCount->SetText(std::to_string(city->TotalHousedPeople()));
    _peopleCount->Owner().Parent()->SetActive(true);
    _cityBadge->sprite = _cityMetaSettings->GetLevelInfo(city->GameLevel()).badge.Get();
    _cityBadge->Owner().SetActive(true);
}

// --- the choice

void MergeAccountsPopup::Init(const Details& currentAcc, const Details& newAcc, const ResultCallback& resultCallback) {
    _currentAccount->SetData(currentAcc, [resultCallback] { resultCallback(AccountMergeOption::KeepCurrent); });
    _otherAccount->SetData(newAcc, [resultCallback] { ShowWarningPopup(resultCallback); });
}

void MergeAccountsPopup::ShowWarningPopup(const ResultCallback& resultCallback) {
    UiSystem::ShowScreen<GenericWarningPopup>([&resultCallback](GenericWarningPopup& popup) {
        popup.Init(Terms::Get("ID_LOG_OUT_WARNING_DESC"),
                   [resultCallback] { resultCallback(AccountMergeOption::KeepOther); }, {});
    });
}
