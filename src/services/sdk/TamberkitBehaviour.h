#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "services/sdk/analytics/FixedSizedQueue.h"
#include "services/sdk/analytics/LogMessage.h"

// The publisher's part in the scene. It brings up the services behind the publisher's, and keeps the latest lines that
// the program said.
class TamberkitBehaviour : public Component {
public:
    // Runs it once the other services have started; at once when they have, or when there is no such part.
    static void WhenReady(std::function<void()> send);

    // Where the publisher's pages stand; none without such a part.
    static SceneObject* Place() { return _instance ? &_instance->Owner() : nullptr; }

    // Writes the latest lines to DebuggerFile, in place of a panel.
    static void OpenDebugger();
    static std::filesystem::path DebuggerFile();

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    static inline TamberkitBehaviour* _instance = nullptr;

    std::vector<std::function<void()>> _waiting;
    bool _isReady = false;
    FixedSizedQueue<LogMessage> _messages{200};
    Subscription _lines;
};
