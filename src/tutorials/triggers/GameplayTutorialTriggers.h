#pragma once
#include "tutorials/TutorialSequence.h"
#include "tutorials/triggers/TutorialTrigger.h"

class GameplayStateVariable;
class PlayerData;
class RemoteSettingsSystem;
class RewardsSystem;
enum class ERewardType;
enum class PieceLayerTypes;
namespace Tamber::Data::Remote::Config::Model {
class RCM_BoostersTutorials;
class RCM_GameplayTutorials;
}  // namespace Tamber::Data::Remote::Config::Model

// The orb, in the level that unlocks it.
class OrbTutorialTrigger : public TutorialTrigger {
public:
    void ActivateSequence(std::function<void()> onFinish) override;

    FIELDS_OF(TutorialTrigger, _gameplayState, _remoteSettingsSystem)

protected:
    void SyncState() override;
    void Update() override;

private:
    Link<GameplayStateVariable> _gameplayState;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    bool _checkStartSequence = false;  // as soon as the HUD is there
    Subscriptions _disposable, _interruptions;
};

// Several things that unlock one after the other, taught by one sequence under a name of their own each.
class GameplayTutorialTrigger : public TutorialTrigger {
public:
    using RCM_BoostersTutorials = Tamber::Data::Remote::Config::Model::RCM_BoostersTutorials;
    using RCM_GameplayTutorials = Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;
    using Records = std::vector<const RCM_BoostersTutorials*>;

    void ActivateSequence(std::function<void()> onFinish) override;

    FIELDS_OF(TutorialTrigger, _gameplayState, _remoteSettingsSystem)

protected:
    void SyncState() override;
    void OnTutorialFinished() override { Dispose(); }  // others are still to come
    void OnDestroy() override;

    virtual void DestroyIfAllCompleted() { DestroyIfAllCompleted(GetRecords()); }
    virtual void CheckTutorialActivation();  // a level begins

    virtual const Records& GetRecords() const = 0;
    virtual bool Teach(const RCM_BoostersTutorials& record) = 0;  // whether it could

    void DestroyIfAllCompleted(const Records& records);

    Link<GameplayStateVariable> _gameplayState;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    PlayerData* _playerData = nullptr;
    const RCM_GameplayTutorials* _gameplayTutorials = nullptr;
    Subscription _stateChangeDisposable;
    Subscriptions _interruptions;
};

// Each booster at its first use, on a piece chosen for it. Whoever has none is given some.
class BoostersTutorialTrigger : public GameplayTutorialTrigger {
public:
    void ActivateSequence(std::function<void()> onFinish) override;

    FIELDS_OF(GameplayTutorialTrigger, _rewardsSystem, _boosterTutorialsActions)

protected:
    void CheckTutorialActivation() override;
    const Records& GetRecords() const override;
    bool Teach(const RCM_BoostersTutorials& record) override;

private:
    void SeedIfNone(ERewardType reward, int amount);

    Link<RewardsSystem> _rewardsSystem;
    std::vector<Link<TutorialBoosterActionDefinition>> _boosterTutorialsActions;
};

// Each power-up, by a pop-up of its own.
class PowerupsTutorialTrigger : public GameplayTutorialTrigger {
public:
    struct PowerupsTemplates {
        PieceLayerTypes type{};
        AssetReference<Template> templateRef;

        FIELDS(type, templateRef)
    };

    FIELDS_OF(GameplayTutorialTrigger, _showPopupAction, _powerupsPopupTemplates)

protected:
    const Records& GetRecords() const override;
    bool Teach(const RCM_BoostersTutorials& record) override;

private:
    Link<TutorialActionDefinition> _showPopupAction;
    std::vector<PowerupsTemplates> _powerupsPopupTemplates;
};
