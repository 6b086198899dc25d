#pragma once
#include "engine/base/Registry.h"
#include "features/season/challenges/ChallengesSystemData.h"

class ChallengeIconsSettings;
class Sprite;

// A counted goal that comes nearer by itself: each kind knows what it counts, and tells its owner of every step and of
// the one that reaches the goal.
class ChallengeBase : public Object {
public:
    using Callback = std::function<void()>;

    // One that is only shown doesn't subscribe.
    void Init(ChallengeData& data, const ChallengeIconsSettings& iconSettings, bool subscribe);
    void OnGameDestroy() { _disposable.Clear(); }

    ChallengeData& Data() const { return *_data; }
    int ChallengeID() const { return _data->ChallengeID(); }
    bool IsChallengeComplete() const { return _data->IsChallengeComplete(); }
    bool IsKept() const { return bool(_data); }  // its record wasn't reset

    // One of each; the last one set holds.
    void SetActionOnComplete(Callback action) { _onComplete = std::move(action); }
    void SetActionOnProgess(Callback action) { _onProgress = std::move(action); }
    void SetIsOver(std::function<bool()> isOver) { _isOver = std::move(isOver); }  // then nothing is counted any more

    // --- how it is shown; the offset is added to what was counted
    virtual std::string GetGoalText() const { return {}; }  // or a term that awaits the goal
    std::string GetTranslatedGoalText() const;
    virtual Sprite* GetGoalSprite() const { return _goalSprite.Get(); }
    float GetProgressionNormalized(int offset = 0) const;
    std::string GetProgressAsString(int offset = 0) const;  // "5 / 10"

    // --- for testers
    void ForceComplete();
    void DEBUG_Progress(int amount) { OnChallengeProgressed(amount); }

protected:
    virtual void SubscribeToEvents() = 0;
    virtual void ReadParameters() {}
    virtual void GenerateGoalSprite() {}

    void OnChallengeProgressed(int amount);

    Subscriptions _disposable;
    Link<const ChallengeIconsSettings> _iconSettings;
    Link<Sprite> _goalSprite;

private:
    Ref<ChallengeData> _data;
    Callback _onComplete, _onProgress;
    std::function<bool()> _isOver;
};
