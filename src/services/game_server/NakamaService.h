#pragma once
#include "engine/scene/DataAsset.h"

class NakamaServer;

// Something that the game does with its server for as long as it is connected.
class NakamaService : public DataAsset {
public:
    virtual void OnNakamaStarted() {}
    virtual void OnNakamaShutDown() {}
    virtual void Dispose() {}

    NakamaServer* nakama = nullptr;  // once it has started

    FIELDS()
};
