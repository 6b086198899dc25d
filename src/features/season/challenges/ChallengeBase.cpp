#include "features/season/challenges/ChallengeBase.h"

#include "engine/assets/Terms.h"
#include "features/season/challenges/ChallengeIconsSettings.h"

void ChallengeBase::Init(ChallengeData& data, const ChallengeIconsSettings& iconSettings, bool subscribe) {
    _data = data;
    _iconSettings = iconSettings;
    ReadParameters();
    GenerateGoalSprite();
    _disposable.Clear();
    if (subscribe) SubscribeToEvents();
}

// What goes on after the goal is counted too, but reaches it only once.
void ChallengeBase::OnChallengeProgressed(int amount) {
    if (!_data || (_isOver && _isOver())) return;
    const bool wasComplete = IsChallengeComplete();
    _data->IncrementProgress(amount);
    const bool isReached = !wasComplete && IsChallengeComplete();
    if (const Callback tell = _onProgress) tell();
    if (!isReached) return;
    if (const Callback tell = _onComplete) tell();
}

void ChallengeBase::ForceComplete() {
    _data->ForceComplete();
    if (const Callback tell = _onProgress) tell();
    if (const Callback tell = _onComplete) tell();
}

std::string ChallengeBase::GetTranslatedGoalText() const { return Terms::Format(GetGoalText(), _data->Goal()); }

float ChallengeBase::GetProgressionNormalized(int offset) const {
    return _data->Goal() > 0 ? float(offset + _data->Progress()) / float(_data->Goal()) : 1;
}

std::string ChallengeBase::GetProgressAsString(int offset) const {
    return fmt::format("{} / {}", std::min(offset + _data->Progress(), _data->Goal()), _data->Goal());
}
