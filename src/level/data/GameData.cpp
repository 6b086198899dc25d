#include "level/data/GameData.h"

#include "economy/chests/IconChestsData.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "hud/level_end/EndLevelSequenceSettings.h"
#include "layers/balls/powerups/firework/FireworkTargetData.h"
#include "layers/fixtures/portals/PortalsData.h"
#include "level/data/NumbersPieceData.h"
#include "level/data/PieceParametersData.h"
#include "level/data/VisualsLevelData.h"
#include "level/goals/ScoreSystemSettings.h"
#include "level/merge/MergePieceData.h"
#include "pieces/body/PhysicsGameData.h"
#include "pieces/looks/PiecesSkinData.h"
#include "pieces/properties/RotationPieceData.h"
#include "presentation/audio/SoundSettings.h"
#include "presentation/camera/CameraImpulseSource.h"
#include "services/game_server/screens/UiFBUtils.h"
#include "services/sdk/AppRaterData.h"
#include "shooter/launcher/ShooterPieceData.h"
#include "shooter/orb/OrbGameData.h"

REGISTER_ASSET(GameData);

GameData::GameData()
    : _appRaterData(std::make_unique<::AppRaterData>()),
      _physicsData(std::make_unique<PhysicsGameData>()),
      _rotationData(std::make_unique<::RotationPieceData>()),
      _mergeData(std::make_unique<MergePieceData>()),
      _shooterData(std::make_unique<ShooterPieceData>()),
      _queueData(std::make_unique<::QueueData>()),
      _visualsLevelData(std::make_unique<VisualsLevelData>()),
      _numbersPieceData(std::make_unique<::NumbersPieceData>()),
      _livesDefinition(std::make_unique<::LivesDefinition>()),
      _pieceParametersData(std::make_unique<::PieceParametersData>()),
      _fireworkTargetData(std::make_unique<::FireworkTargetData>()),
      _portalsData(std::make_unique<::PortalsData>()),
      _scoreSystemSettings(std::make_unique<::ScoreSystemSettings>()),
      _endLevelSequenceSettings(std::make_unique<::EndLevelSequenceSettings>()),
      _soundSettings(std::make_unique<::SoundSettings>()) {}
GameData::~GameData() = default;

// --- opponents and pictures

const std::vector<std::string>& GameData::OpponentNames() const {
    if (!_opponentNames.empty()) return _opponentNames;
    const std::string text = Assets::ReadText("text/opponentLabels");
    for (std::size_t start = 0; start <= text.size();) {
        const std::size_t end = std::min(text.find('\n', start), text.size());
        _opponentNames.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return _opponentNames;
}

std::string GameData::GetRandomOpponentName() const {
    const auto& names = OpponentNames();
    return names[Random::Range(0, int(names.size()))].substr(0, kMaxLengthLabel);
}

Sprite* GameData::GetAvatarSprite(std::string_view name) const {
    if (name == UiFBUtils::kFBAvatar) {
        if (Sprite* picture = UiFBUtils::LoadFBTexture()) return picture;
        UiFBUtils::UpdateFBUserImage();
    }
    if (_avatarImages.empty()) return nullptr;
    const auto found = std::ranges::find(_avatarImages, name, [](const auto& image) { return image->AssetName(); });
    if (found != _avatarImages.end()) return found->Get();
    return _avatarImages[Random::Range(0, int(_avatarImages.size()))].Get();
}
