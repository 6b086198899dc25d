#pragma once
#include <functional>
#include <map>
#include <memory>

#include "engine/scene/SceneObject.h"

class EGPExtraBalls;
class EGPExtraPowerUps;
class EgpScreenController;
class EgpSettings;
class LevelSnapshot;
class LevelsBasedGameplay;
class PrelevelBoostersSystem;
enum class PreLevelBoosterType;

// Offers the player of a lost level to go on: for a video, as long as he hasn't paid for it in this level, or for
// coins. If he takes it, the level goes on where it stood.
class EGPManager : public Component {
public:
    using Callback = std::function<void()>;

    EGPManager();
    ~EGPManager() override;

    void Init(LevelsBasedGameplay& gameplay);
    void ShowEGP(const Callback& onFinished, const Callback& onClosed);  // one of them is called

    FIELDS(_egpExtraBalls, _egpExtraBallsFruits, _egpExtraPowerUps, _levelSnapshot, _preLevelBoostersSystem, _settings)

private:
    // --- the offer
    bool IsVideoOffered() const;
    void ShowRVEgp(const Callback& onClosed);
    void ShowPaidEgp(const Callback& onClosed);

    // --- it was taken
    void AnimateEgp(bool paidWithCoins);
    void ShowBallsAnimation();
    void OnStartAddingBalls(EGPExtraBalls& animation, float timeLeft);
    void ShowPowerUpsAnimation();
    void EGPFinishState();

    Link<EGPExtraBalls> _egpExtraBalls, _egpExtraBallsFruits;
    Link<EGPExtraPowerUps> _egpExtraPowerUps;
    Link<LevelSnapshot> _levelSnapshot;
    Link<PrelevelBoostersSystem> _preLevelBoostersSystem;
    Link<EgpSettings> _settings;

    Ref<LevelsBasedGameplay> _gameplay;
    std::unique_ptr<EgpScreenController> _egpScreenController;
    std::map<PreLevelBoosterType, int> _currentPowerups;  // that come with the offer
    bool _paidWithCoinsEgp = false;
    Callback _onFinishCallback;
};
