#pragma once
#include <memory>
#include <vector>

#include "boosters/prelevel/PreLevelBoosterSettings.h"
#include "core/persistence/ComposedPersistenceDataBase.h"
#include "core/time/GivenTime.h"

enum class TransactionType;
struct TransactionInfo;

// The pre-level boosters that the player owns, by count, and those that cost nothing for a while.
class PreLevelBoostersInventory : public ComposedPersistenceDataBase {
public:
    using PreLevelBoosterType = PreLevelBoosterDef::PreLevelBoosterType;

    class PreLevelBooster : public PersistentBaseData {
    public:
        PreLevelBoosterType Type() const { return _type; }
        void SetType(PreLevelBoosterType type) { Change(_type, type); }
        int Amount() const { return _amount; }
        void SetAmount(int amount) { Change(_amount, amount); }
        void AddAmount(int amount, bool isInfinite);  // so many, or endless for so many seconds more
        int AmountForNextAttempt() const { return _amount + _amountAtStake; }
        void PutAtStake(int amount) { Change(_amountAtStake, amount); }
        void GiveBackStake();
        bool IsInfinite() const { return _isInfinite; }
        std::int64_t EndOfInfinitePreboosterTimeStampSeconds() const { return _infiniteTime.end; }
        void EnableInfinitePreBooster(int duration, std::int64_t now);  // adds to what is left
        void DisableInfinite();
        void FollowClock();

        void InternalReset() override;

        FIELDS(_type, _amount, _amountAtStake, _isInfinite,
               (_infiniteTime.end, "_endOfInfinitePreboosterTimeStampSeconds"),
               (_infiniteTime.beginning, "_infinitePreboosterGivenTimeStampSeconds"),
               (_infiniteTime.setBack, "_infinitePreboosterSetBackSeconds"))

    private:
        PreLevelBoosterType _type = PreLevelBoosterDef::None;
        int _amount = 0;
        int _amountAtStake = 0;  // taken into a level where no ball was shot yet
        bool _isInfinite = false;
        GivenTime _infiniteTime;
    };

    static Subject<bool>& OnBoostersChanged();

    explicit PreLevelBoostersInventory(const PreLevelBoosterSettings* settings) : _settings(settings) {}

    const std::vector<std::unique_ptr<PreLevelBooster>>& PreLevelBoosters() const { return _boosterInventory; }
    PreLevelBooster* GetPreLevelBoosterByType(PreLevelBoosterType type) const;  // none as long as there was never any
    PreLevelBooster& GetBoosterData(PreLevelBoosterType type);                  // made when there is none
    int GetBoosterAmountOfType(PreLevelBoosterType type) const;
    std::int64_t GetInfinitePreBoosterDurationSeconds(PreLevelBoosterType type) const;
    void UpdateInfiniteBoosters();  // ends those whose time is over

    // What was taken into a level is lost with its first shot, and comes back if there was none.
    void LoseStakes();
    void GiveBackStakes();

    // Both tell analytics.
    void AddPreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite, const TransactionInfo& info);
    void ConsumePreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite, const TransactionInfo& info);
    void TellSetup();  // what a new player was given before anybody listened

    // Takes over what another device has more of: so many, or endless until then.
    void SetBooster(PreLevelBoosterType type, int amount, std::int64_t endOfInfinite);

    void InternalReset() override { SetInitialInventory(); }  // to what a new player gets
    void Loaded() override;

    FIELDS(_boosterInventory)

private:
    void Attach(PreLevelBooster& booster);
    void SetInitialInventory();
    void TrackTransaction(PreLevelBoosterType type, TransactionType direction, int amount, const TransactionInfo& info);

    std::vector<std::unique_ptr<PreLevelBooster>> _boosterInventory;
    Link<const PreLevelBoosterSettings> _settings;
    bool _isSetupUntold = false;
};
