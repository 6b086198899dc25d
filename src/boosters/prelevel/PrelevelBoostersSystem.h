#pragma once
#include <functional>
#include <map>

#include "boosters/prelevel/PreLevelBoosterSettings.h"
#include "core/services/AssetSystem.h"

class Piece;
class PieceDefinition;
class PlayerDataSystem;
class UiScreen;
enum class PieceLayerTypes;

// The power-ups that the player takes into the coming level. They are chosen and paid for before it; then each makes
// one of the first balls of the launcher what it is.
class PrelevelBoostersSystem : public AssetSystem {
public:
    using Selection = std::map<PreLevelBoosterType, int>;  // how many of each kind

    const std::vector<PreLevelBoosterDef>& PreLevelBoosterDefs() const { return _settings->PreLevelBoosters(); }
    const PreLevelBoosterDef* GetPreLevelBoosterDefByType(PreLevelBoosterType type) const;
    int UnlockLevel() const { return _settings->UnlockLevel(); }
    int PopUpUnlockLevel = 1;  // from which the player is asked before a level

    // --- the choice
    bool AreSelectedBoosters() const { return !_selectedBoosters.empty(); }
    bool IsSelected(PreLevelBoosterType type) const { return _selectedBoosters.contains(type); }
    const Selection& SelectedBoosters() const { return _selectedBoosters; }
    void ActivatePreLevelBooster(PreLevelBoosterType type, int count) { _selectedBoosters[type] = count; }
    void DeActivatePreLevelBooster(PreLevelBoosterType type) { _selectedBoosters.erase(type); }
    void ClearActiveBoosters() { _selectedBoosters.clear(); }
    void ConsumeSelectedBoosters();  // takes them from what the player owns
    void GiveBackUntried();          // those of a level that was left before the first shot

    // More of one, for coins. Whoever closes the screen before the end hears nothing more.
    void BuyPreLevelBooster(UiScreen& popup, const PreLevelBoosterDef& booster, std::function<void()> onSuccess,
                            std::function<void()> onFailure);

    // --- the balls
    void ModifyPiece(PieceDefinition& piece, PreLevelBoosterType type) const;  // makes it the power-up of that kind
    bool ModifyPieceAndConsumePreLevelBooster(PieceDefinition& piece);         // of one chosen; false when none is left
    void TakeBack(const PieceDefinition& piece);                               // one that wasn't shot: it comes again
    PreLevelBoosterType GetRvShooterRandomBooster() const;                     // that a video gives

    // --- a level that goes on later: what is loaded or still to come, but for what its owner gets back anyway
    std::vector<PieceLayerTypes> PowerUpsLeft(const std::vector<Ref<Piece>>& launcher) const;
    void BringAgain(const std::vector<PieceLayerTypes>& powerUps);

    void OnAllSystemsReady() override;
    void OnGameDestroy() override { _shots.End(); }

    FIELDS(_settings, _playerDataSystem)

private:
    Link<PreLevelBoosterSettings> _settings;
    Link<PlayerDataSystem> _playerDataSystem;
    Selection _selectedBoosters;
    Subscription _shots;
};
