#pragma once
#include "services/game_server/client/NakamaClient.h"
#include "ui/screens/UiScreen.h"

class CityMetaSettings;
class Label;
class Picture;
class UiButton;
enum class AccountMergeOption;

// One of two accounts, as it stands on the game server.
class MergingAccountDetailsView : public Component {
public:
    using Details = std::vector<NakamaStorageObject>;
    void SetData(const Details& accDetails, std::function<void()> onSelectedCallback);

    FIELDS(_levelLabel, _cityName, _peopleCount, _coinsCount, _cityBadge, _selectButton, _cityMetaSettings)

private:
    void FillAccountData(const Details& accDetails);
    void FillCity(const std::string& text);

    Link<Label> _levelLabel, _cityName, _peopleCount, _coinsCount;
    Link<Picture> _cityBadge;
    Link<UiButton> _selectButton;
    Link<CityMetaSettings> _cityMetaSettings;
};

// Lets the player choose which of two accounts he keeps. It stays open until the game starts again with that one.
class MergeAccountsPopup : public UiScreen {
public:
    using Details = MergingAccountDetailsView::Details;
    using ResultCallback = std::function<void(AccountMergeOption)>;
    void Init(const Details& currentAcc, const Details& newAcc, const ResultCallback& resultCallback);

    FIELDS_OF(UiScreen, _currentAccount, _otherAccount)

private:
    static void ShowWarningPopup(const ResultCallback& resultCallback);

    Link<MergingAccountDetailsView> _currentAccount, _otherAccount;
};
