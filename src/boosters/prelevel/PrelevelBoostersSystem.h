#pragma once
#include "boosters/prelevel/PreLevelBoosterSettings.h"
#include "core/services/AssetSystem.h"

class PieceDefinition;

// The power-ups that the player takes into the coming level. So far none can be chosen.
class PrelevelBoostersSystem : public AssetSystem {
public:
    const std::vector<PreLevelBoosterDef>& PreLevelBoosterDefs() const { return _settings->PreLevelBoosters(); }
    bool AreSelectedBoosters() const { return false; }
    bool IsSelected(PreLevelBoosterType type) const { return false; }

    PreLevelBoosterType GetRvShooterRandomBooster() const;  // for a video; never the rarest

    // Makes a ball the power-up of that kind.
    void ModifyPiece(PieceDefinition& piece, PreLevelBoosterType type) const;
    // Makes it one of those chosen; false when none is left.
    bool ModifyPieceAndConsumePreLevelBooster(PieceDefinition& piece) { return false; }

    FIELDS(_settings)

private:
    Link<PreLevelBoosterSettings> _settings;
};
