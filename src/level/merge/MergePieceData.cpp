/*
 * Picks the settings for a chain step; steps beyond the list get its last entry.
 */
#include "level/merge/MergePieceData.h"

#include <algorithm>

const ChainReactionData& MergePieceData::GetChainReactionData(int step) const {
    // Static, because the caller gets a reference to it.
    static const ChainReactionData kPlain;
    if (_chainReactionsData.empty()) return kPlain;
    return _chainReactionsData[std::clamp(step - 1, 0, int(_chainReactionsData.size()) - 1)];
}
