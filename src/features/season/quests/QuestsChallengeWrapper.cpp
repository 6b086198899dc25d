#include "features/season/quests/QuestsChallengeWrapper.h"

#include "core/remote_config/records/Challenges.h"
#include "engine/render/Sprite.h"
#include "features/season/quests/QuestsReports.h"

QuestsChallengeWrapper::QuestsChallengeWrapper(ChallengeBase& challenge, const RCM_QuestsInfo& info,
                                               const std::string& iconName, QuestData& data, ProgressAction onProgress,
                                               const QuestsTracking& questsTracking)
    : _challenge(challenge),
      _rewardDefinition(*info.Reward()),
      _showOrder(info.ShowOrder()),
      _data(data),
      _onProgress(std::move(onProgress)),
      _notificationThreshold(info.NotificationThreshold()),
      _handle(LoadHandle<Sprite>::Start(iconName)),
      _questsTracking(questsTracking) {
    if (data.Claimed()) {
        _state = EQuestState::CLAIMED;
    } else if (challenge.IsChallengeComplete()) {
        _state = EQuestState::COMPLETED;
    } else {
        challenge.SetActionOnComplete([this] { OnCompletion(); });
        challenge.SetActionOnProgess([this] { OnProgress(); });
    }
}

void QuestsChallengeWrapper::DeInit() {
    _handle.Release();
    if (!_challenge) return;
    _challenge->SetActionOnComplete({});
    _challenge->SetActionOnProgess({});
}

void QuestsChallengeWrapper::OnCompletion() {
    if (_state == EQuestState::IN_PROGRESS) _state = EQuestState::COMPLETED;
}

void QuestsChallengeWrapper::OnProgress() const {
    const float share = _challenge->GetProgressionNormalized();
    if (share <= 1 && share >= _notificationThreshold) _onProgress(*_challenge);
}

bool QuestsChallengeWrapper::OnClaim() {
    if (_state != EQuestState::COMPLETED || !_data || _data->Claimed()) return false;
    _state = EQuestState::CLAIMED;
    _data->SetClaimed();
    _questsTracking.TrackQuestRewardClaimed(_challenge->Data().Type());
    return true;
}
