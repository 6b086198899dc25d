#pragma once
#include "core/persistence/PersistentBaseData.h"

// How many interstitials the player saw since the last no-ads offer, and which rewarded videos they know.
class AdsData : public PersistentBaseData {
public:
    int AdsShownCount() const { return _adsShownCount.Get(); }
    const Reactive<int>& AdsShownCountReactive() const { return _adsShownCount; }
    void AddFSShown() { Change(_adsShownCount, AdsShownCount() + 1); }
    void ResetFSShown() { Change(_adsShownCount, 0); }

    bool RvShooterUsed() const { return _rvShooterUsed; }
    void SetRvShooterUsed(bool used) { Change(_rvShooterUsed, used); }
    bool RvOrbUsed() const { return _rvOrbUsed; }
    void SetRvOrbUsed(bool used) { Change(_rvOrbUsed, used); }

    void InternalReset() override {
        ResetFSShown();
        SetRvShooterUsed(false);
        SetRvOrbUsed(false);
    }

    FIELDS(_adsShownCount, _rvShooterUsed, _rvOrbUsed)

private:
    Reactive<int> _adsShownCount;
    bool _rvShooterUsed = false, _rvOrbUsed = false;
};
