/*
 * Runs several chain counters side by side. A merge raises them all, but each has its own time
 * limit, so one may fall back to 0 while another goes on. UpdateChainReaction has to be called
 * regularly for chains to run out.
 */
#include "level/merge/PieceChainReactionsAsset.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(PieceChainReactionsAsset);

// --- one chain
void PieceChainReactionsAsset::ChainReactionData::AddStep() {
    // Each step grants the full time again: with a limit of 1 second, steps at 0, 0.9 and 1.8
    // seconds make a chain of 3.
    _timeToFinishChainReaction = _maxTimeChainReaction;
    _chainReactionStep.Set(_chainReactionStep.Get() + 1);
}

void PieceChainReactionsAsset::ChainReactionData::Advance(float seconds) {
    if (_chainReactionStep.Get() <= 0) return;
    _timeToFinishChainReaction -= seconds;
    if (_timeToFinishChainReaction <= 0) ResetStep();
}

void PieceChainReactionsAsset::ChainReactionData::ResetStep() {
    _timeToFinishChainReaction = 0;
    _chainReactionStep.Set(0);
}

// --- all of them
void PieceChainReactionsAsset::AddChainReaction(std::string_view name, float maxTime) {
    // A known name gets a new counter, and step pointers handed out for the old one no longer
    // hold.
    _chains.insert_or_assign(std::string(name), std::make_unique<ChainReactionData>(maxTime));
    // Told after the insertion, so that a listener can already look the chain up.
    _added.Emit(std::string(name));
}

void PieceChainReactionsAsset::UpdateChainReaction() {
    for (const auto& [name, chain] : _chains) chain->Advance(Clock::Delta());
}

void PieceChainReactionsAsset::FinishChainReactions() {
    for (const auto& [name, chain] : _chains) chain->ResetStep();
}

int PieceChainReactionsAsset::AddStepToChainReaction() {
    for (const auto& [name, chain] : _chains) chain->AddStep();
    // Needs a chain named "piece" to have been added since the last Reset.
    return GetChainReactionStep("piece")->Get();
}

const Reactive<int>* PieceChainReactionsAsset::GetChainReactionStep(std::string_view name) const {
    const auto found = _chains.find(name);
    return found == _chains.end() ? nullptr : &found->second->Step();
}

void PieceChainReactionsAsset::Reset() { _chains.clear(); }
