#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

class IconChestsData;
class IconRewardsData;
class LivesDefinition;
class MergePieceData;
class OrbGameData;
class PiecesSkinData;
class RotationPieceData;
class Sprite;
struct AppRaterData;
struct EndLevelSequenceSettings;
struct FireworkTargetData;
struct NumbersPieceData;
struct PhysicsGameData;
struct PieceParametersData;
struct PortalsData;
struct QueueData;
struct ScoreSystemSettings;
struct ShooterPieceData;
struct SoundSettings;
struct VisualsLevelData;

// The numbers by which the whole game is tuned. Each record belongs to the room that it tunes.
class GameData : public DataAsset {
public:
    static constexpr int kMaxLengthLabel = 12;  // of an opponent's name

    GameData();
    ~GameData() override;

    bool ShowLoadingScreen() const { return _showLoadingScreen; }

    // --- pieces
    const ::PiecesSkinData& PiecesSkinData() const { return *_piecesSkinData; }
    const ::PiecesSkinData& PiecesSkinDataFruits() const { return *_piecesSkinDataFruits; }
    const PhysicsGameData& PhysicsData() const { return *_physicsData; }
    const MergePieceData& MergeData() const { return *_mergeData; }
    const ::PieceParametersData& PieceParametersData() const { return *_pieceParametersData; }
    const ::FireworkTargetData& FireworkTargetData() const { return *_fireworkTargetData; }
    const ::PortalsData& PortalsData() const { return *_portalsData; }
    const ::NumbersPieceData& NumbersPieceData() const { return *_numbersPieceData; }

    // --- launcher and level
    const ShooterPieceData& ShooterData() const { return *_shooterData; }
    const ::QueueData& QueueData() const { return *_queueData; }
    const ::OrbGameData& OrbGameData() const { return *_orbGameData; }
    const VisualsLevelData& VisualLevelData() const { return *_visualsLevelData; }
    const ::ScoreSystemSettings& ScoreSystemSettings() const { return *_scoreSystemSettings; }
    const ::EndLevelSequenceSettings& EndLevelSequenceSettings() const { return *_endLevelSequenceSettings; }
    const ::SoundSettings& SoundSettings() const { return *_soundSettings; }
    Rect AnimationBounds{-4, -8, 8, 16};  // where things may fly to, within a room

    // --- around the levels
    ::LivesDefinition& LivesDefinition() const { return *_livesDefinition; }
    const ::IconRewardsData& IconRewardsData() const { return *_iconRewardsData; }
    const ::IconChestsData& IconChestsData() const { return *_iconChestsData; }
    const ::AppRaterData& AppRaterData() const { return *_appRaterData; }
    const std::vector<std::string>& OpponentNames() const;
    std::string GetRandomOpponentName() const;
    const std::vector<Link<Sprite>>& AvatarImages() const { return _avatarImages; }
    const std::vector<Link<Sprite>>& EmoteImages() const { return _emoteImages; }  // that players of a duel send
    Sprite* GetAvatarSprite(std::string_view name) const;

    FIELDS(_showLoadingScreen, _piecesSkinData, _piecesSkinDataFruits, _avatarImages, _emoteImages, _appRaterData,
           _physicsData, _rotationData, _mergeData, _shooterData, _queueData, _visualsLevelData, _numbersPieceData,
           _livesDefinition, _pieceParametersData, _fireworkTargetData, _portalsData, _orbGameData,
           _scoreSystemSettings, _endLevelSequenceSettings, _soundSettings, _iconRewardsData, _iconChestsData,
           AnimationBounds)

private:
    bool _showLoadingScreen = true;
    Link<::PiecesSkinData> _piecesSkinData, _piecesSkinDataFruits;
    std::vector<Link<Sprite>> _avatarImages, _emoteImages;
    std::unique_ptr<::AppRaterData> _appRaterData;
    std::unique_ptr<PhysicsGameData> _physicsData;
    std::unique_ptr<::RotationPieceData> _rotationData;
    std::unique_ptr<MergePieceData> _mergeData;
    std::unique_ptr<ShooterPieceData> _shooterData;
    std::unique_ptr<::QueueData> _queueData;
    std::unique_ptr<VisualsLevelData> _visualsLevelData;
    std::unique_ptr<::NumbersPieceData> _numbersPieceData;
    std::unique_ptr<::LivesDefinition> _livesDefinition;
    std::unique_ptr<::PieceParametersData> _pieceParametersData;
    std::unique_ptr<::FireworkTargetData> _fireworkTargetData;
    std::unique_ptr<::PortalsData> _portalsData;
    Link<::OrbGameData> _orbGameData;
    std::unique_ptr<::ScoreSystemSettings> _scoreSystemSettings;
    std::unique_ptr<::EndLevelSequenceSettings> _endLevelSequenceSettings;
    std::unique_ptr<::SoundSettings> _soundSettings;
    Link<::IconRewardsData> _iconRewardsData;
    Link<::IconChestsData> _iconChestsData;
    mutable std::vector<std::string> _opponentNames;
};
