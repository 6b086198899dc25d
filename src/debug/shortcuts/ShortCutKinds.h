#pragma once
#include "debug/shortcuts/ShortCut.h"
#include "engine/base/Math.h"
#include "pieces/PieceDefinition.h"

enum class PreLevelBoosterType;
namespace Boosters {
enum class BoosterTypes;
}

namespace DebugPanels {

// What each shortcut does. In a level, in the city or anywhere: where its place is missing, nothing happens.
namespace ShortCutActions {
void RetryLevel();
void LoseLevel();
void FillOrb();
void Give21Moves();
void SwitchPhysicsSleepAlert();
void ShowNextPieceInfo();
void SwitchAutomaticShooter();
void SwitchMerges();
void SwitchPhoneFrame();
void ResetPlayerData();
void SaveBoardAsLevel();
void EmptyLives();
void RefillLives();
void SwitchTimeForNewLive();
void ResetShopOffers();
void BuildRandom();
void ChooseNextLanguage();
void Crash();
void ShakeCamera();
void SwitchUiCamera();
}  // namespace ShortCutActions

using ReloadLevelShortCut = PlainShortCut<"Retry Level", ShortCutActions::RetryLevel>;
using LoseLevelShortCut = PlainShortCut<"Lose Level", ShortCutActions::LoseLevel>;
using OrbShortCut = PlainShortCut<"Activates Orb", ShortCutActions::FillOrb>;
using Force11MovesShortCut = PlainShortCut<"Force 21 Moves", ShortCutActions::Give21Moves>;
using PhysicsSleepAlertShortCut =
    PlainShortCut<"Enable/Disable Physics Sleep Alert", ShortCutActions::SwitchPhysicsSleepAlert>;
using ShowPiecesInfoShortCut =
    PlainShortCut<"Show Piece Info (different with multiple D)", ShortCutActions::ShowNextPieceInfo>;
using AutomaticShooterShortCut =
    PlainShortCut<"Enable/Disable Automatic Shooter", ShortCutActions::SwitchAutomaticShooter>;
using DisableMergeShortCut = PlainShortCut<"Toggle merges in all pieces", ShortCutActions::SwitchMerges>;
using IphoneFrameShortCut = PlainShortCut<"Enable/Disable Iphone Screen Frame", ShortCutActions::SwitchPhoneFrame>;
using ResetStateShortCut = PlainShortCut<"Reset Player Data", ShortCutActions::ResetPlayerData>;
using SaveBoardAsLevel = PlainShortCut<"Save Current Board as a Level", ShortCutActions::SaveBoardAsLevel>;
using EmptyLivesShortCut = PlainShortCut<"Empty lives", ShortCutActions::EmptyLives>;
using RefillLivesShortCut = PlainShortCut<"Refill lives", ShortCutActions::RefillLives>;
using SwitchTimeForNewLiveShortCut = PlainShortCut<"SwitchTimeForNewLive", ShortCutActions::SwitchTimeForNewLive>;
using ShopShortCut = PlainShortCut<"Reset Shop Offers", ShortCutActions::ResetShopOffers>;
using GetRandomBuildingShortcuts = PlainShortCut<"Get random building", ShortCutActions::BuildRandom>;
using LanguageSelectorShortCut = PlainShortCut<"Language selector", ShortCutActions::ChooseNextLanguage>;
using ForceCrashShortCut = PlainShortCut<"Forces a crash to happen.", ShortCutActions::Crash>;

class WinLevelShortCut : public ShortCut {
public:
    WinLevelShortCut(Keys keys, int stars) : ShortCut(std::move(keys)), _amount(stars) {}

protected:
    void Execute() override;  // in the city it builds as if a level had been won
    std::string ShortCutInfo() const override;

private:
    int _amount;
};

// Puts a piece on the board, under the mouse.
class PieceInBoardShortCut : public ShortCut {
public:
    PieceInBoardShortCut(Keys keys, std::string pieceName, PieceDefinition pieceDef)
        : ShortCut(std::move(keys)), _pieceName(std::move(pieceName)), _pieceDef(std::move(pieceDef)) {}

    static void Execute(const Vec2& screenPosition, const PieceDefinition& piece);

protected:
    void Execute() override { Execute(Input::PointerPosition(), _pieceDef); }
    std::string ShortCutInfo() const override;

private:
    std::string _pieceName;
    PieceDefinition _pieceDef;
};

class PieceInShooterShortCut : public ShortCut {
public:
    PieceInShooterShortCut(Keys keys, int tier) : ShortCut(std::move(keys)), _levelPieceTier(tier) {}

    static void Execute(int tier);

protected:
    void Execute() override { Execute(_levelPieceTier); }
    std::string ShortCutInfo() const override;

private:
    int _levelPieceTier;
};

class TimeScaleShortCut : public ShortCut {
public:
    TimeScaleShortCut(Keys keys, float step) : ShortCut(std::move(keys)), _step(step) {}

protected:
    void Execute() override;
    std::string ShortCutInfo() const override;

private:
    float Next() const;

    float _step;
};

// Lets the game stand after one more frame at each press.
class FrameStepShortCut : public ShortCut {
public:
    using ShortCut::ShortCut;
    void Update() override;

protected:
    void Execute() override;
    std::string ShortCutInfo() const override {
        return "Executes a single frame and pauses the game. Press Shift and - to unpause.";
    }

private:
    bool _active = false;
};

class EnablePhysicsShorcut : public ShortCut {
public:
    using ShortCut::ShortCut;

protected:
    void Execute() override;
    std::string ShortCutInfo() const override { return "Toggle physics"; }

private:
    bool _enable = false;
};

class BoostersShortCut : public ShortCut {
public:
    using ShortCut::ShortCut;

    static void AddBooster(Boosters::BoosterTypes type);
    static void AddPreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite);  // or for so many seconds

protected:
    void Execute() override;
    std::string ShortCutInfo() const override { return "Adds Boosters"; }
};

}  // namespace DebugPanels
