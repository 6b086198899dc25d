#pragma once
#include "core/services/IService.h"

// The players' way to the people who help them. It is ready at once and never calls back: the start doesn't wait for
// it.
class HelpshiftService : public Corvex::IService {
public:
    void Invalidate() override { _isReady = false; }
    void Init(OnSystemInit onSystemInit) override { _isReady = true; }
    bool IsReady() const override { return _isReady; }
    void UpdateSystem() override {}
    void OnAllSystemsReady() override;
    void OnReloadingGame() override {}
    void _OnApplicationFocus(bool hasFocus) override {}
    void _OnApplicationPause(bool pauseStatus) override {}
    void _OnApplicationQuit() override {}
    void OnGameDestroy() override {}
    void OnLogInGame() override {}
    std::string DisplayText() const override { return "HelpshiftService"; }

    void ShowConversation();

private:
    bool _isReady = false;
};
