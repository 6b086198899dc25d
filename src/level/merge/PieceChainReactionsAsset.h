#pragma once
#include <map>
#include <memory>

#include "engine/scene/DataAsset.h"

// Counts merges that follow each other quickly, under several names with their own patience: "piece" and "orb".
class PieceChainReactionsAsset : public DataAsset {
public:
    class ChainReactionData {
    public:
        explicit ChainReactionData(float maxTime) : _maxTimeChainReaction(maxTime) {}
        const Reactive<int>& Step() const { return _chainReactionStep; }
        void AddStep();
        void Advance(float seconds);
        void ResetStep();

    private:
        Reactive<int> _chainReactionStep;
        float _maxTimeChainReaction, _timeToFinishChainReaction = 0;
    };
    using ChainTable = std::map<std::string, std::unique_ptr<ChainReactionData>, std::less<>>;

    void AddChainReaction(std::string_view name, float maxTime);
    void UpdateChainReaction();
    void FinishChainReactions();   // those that run break off now
    int AddStepToChainReaction();  // all of them; answers that of "piece"
    const Reactive<int>* GetChainReactionStep(std::string_view name) const;
    void Reset();
    const ChainTable& Chains() const { return _chains; }
    Subject<std::string>& OnChainAdded() { return _added; }

    FIELDS()

private:
    ChainTable _chains;
    Subject<std::string> _added;
};
