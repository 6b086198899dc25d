/*
 * Keeps a cover over the orb until the level, or the tutorial if one is linked, has opened it.
 * OnEnable destroys the owner if that has already happened; otherwise it closes the cover and
 * subscribes to the tutorial, the level and the button. The activation action plays the unlocking,
 * and the end of the sequence decides whether the cover goes or closes again.
 */
#include "shooter/orb/OrbBlocker.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Graphic.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tutorials/TutorialSystem.h"

REGISTER_COMPONENT(OrbBlocker);

using Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;

namespace {
constexpr const char* Unlock = "Unlocked";
constexpr const char* ShowMessage = "ShowMessage";
}  // namespace

void OrbBlocker::OnEnable() {
    const auto* tutorials = _remoteSettingsSystem->GetConfigModel<RCM_GameplayTutorials>();
    _orbUnlockLevel = tutorials ? tutorials->OrbUnlockLevel() : 0;
    const Reactive<int>& level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevelReactive();
    if (IsOver(level.Get())) {
        tutorialActivationButtonImage->takesTouches = false;
        return Owner().Destroy();
    }

    ResetBlocker();
    _disposables += _tutorialSystem->ActiveTutorialSequence().OnPair(
        [this, &level](const TutorialSequence* before, const TutorialSequence* now) {
            // Acts only when the linked sequence ends and no other follows it. If it ended
            // unfinished, the cover is closed again.
            if (!before || now || _tutorialSequence != before) return;
            if (IsOver(level.Get())) return Owner().Destroy();  // opened for good
            ResetBlocker();
        });
    _disposables += _tutorialSystem->ActiveTutorialAction().Subscribe([this](const TutorialActionDefinition* action) {
        if (!action || activationAction != action) return;
        animator->SetFlag(Unlock, true);
        tutorialActivationButtonImage->takesTouches = false;
    });
    _disposables += level.Subscribe([this](int current) {
        if (current == _orbUnlockLevel) blockerButtonImage->takesTouches = false;
    });
    _disposables += blockerButton->Clicked().Subscribe([this, &level] {
        if (level.Get() >= _orbUnlockLevel) return;
        tipAnimation->ResetTrigger(ShowMessage);
        tipAnimation->SetTrigger(ShowMessage);
    });
}

// With an unlock level of 5 and no tutorial, level 5 is enough. With one, level 5 also needs the
// tutorial finished, while level 6 opens the orb regardless.
bool OrbBlocker::IsOver(int level) const {
    if (!_tutorialSequence) return _orbUnlockLevel <= level;
    return _orbUnlockLevel < level || _tutorialSystem->IsTutorialFinished(_tutorialSequence->TutorialID());
}

void OrbBlocker::OnDisable() {
    // OnEnable subscribes anew each time, so old subscriptions must go or every reaction would run
    // twice.
    _disposables.Clear();
    ResetBlocker();
}

void OrbBlocker::ResetBlocker() {
    tutorialActivationButtonImage->takesTouches = true;
    animator->SetFlag(Unlock, false);
}
