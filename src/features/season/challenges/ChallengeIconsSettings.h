#pragma once
#include <vector>

#include "engine/scene/DataAsset.h"

class GoalUIIconsSettings;
class Sprite;
enum class PieceLayerTypes;

// The pictures by which challenges are shown.
class ChallengeIconsSettings : public DataAsset {
public:
    const GoalUIIconsSettings& PiecesIconSettings() const { return *_piecesIconSettings; }
    const GoalUIIconsSettings& BallsIconSettings() const { return *_ballsIconSettings; }  // a level shows real balls
    Sprite* BeatLevelsIcon() const { return _beatLevelsIcon.Get(); }

    // --- for several kinds at once
    Sprite* ActivatePowerupsMultiple() const { return _activatePowerupsMultiple.Get(); }
    Sprite* CollectBallsMultiple() const { return _collectBallsMultiple.Get(); }
    Sprite* GetDestroyBlockersMultiple(std::string_view iconName) const;  // none when there is none of that name

    Sprite* GetPowerupSprite(PieceLayerTypes layerType) const;  // none for what can't be taken into a level

    FIELDS(_piecesIconSettings, _ballsIconSettings, _beatLevelsIcon, _activatePowerupsMultiple, _collectBallsMultiple,
           _destroyBlockersMultiple)

private:
    Link<GoalUIIconsSettings> _piecesIconSettings, _ballsIconSettings;
    Link<Sprite> _beatLevelsIcon, _activatePowerupsMultiple, _collectBallsMultiple;
    std::vector<Link<Sprite>> _destroyBlockersMultiple;
};
