#pragma once
#include <functional>

namespace Corvex {

// What the service locator asks of every long-lived part of the game, in the order of a run.
class IService {
public:
    using OnSystemInit = std::function<void()>;

    virtual ~IService() = default;

    virtual void Invalidate() = 0;
    virtual void Init(OnSystemInit onSystemInit) = 0;  // calls back once it is ready, at once or later
    virtual bool IsReady() const = 0;
    virtual void UpdateSystem() = 0;  // once a frame, when all are ready
    virtual void OnAllSystemsReady() = 0;
    virtual void OnReloadingGame() = 0;
    virtual void _OnApplicationFocus(bool hasFocus) = 0;
    virtual void _OnApplicationPause(bool pauseStatus) = 0;
    virtual void _OnApplicationQuit() = 0;
    virtual void OnGameDestroy() = 0;
    virtual void OnLogInGame() = 0;  // the player logged in again after two accounts became one

    virtual std::string DisplayText() const = 0;  // its object's name and class, for breadcrumbs
};

// The contract with nothing to do: ready as soon as it is asked. Every kind of system stands on it.
template <class Base>
class SystemOf : public Base, public IService {
public:
    bool IsReady() const final { return _isReady; }
    void Invalidate() final { _isReady = false; }
    void Init(OnSystemInit onSystemInit) override { OnInit(onSystemInit); }

    void UpdateSystem() override {}
    void OnAllSystemsReady() override {}
    void OnReloadingGame() override {}
    void _OnApplicationFocus(bool hasFocus) override {}
    void _OnApplicationPause(bool pauseStatus) override {}
    void _OnApplicationQuit() override {}
    void OnGameDestroy() override {}
    void OnLogInGame() override {}

protected:
    // For a system whose Init finishes later: call it when it is done.
    void OnInit(const OnSystemInit& onSystemInit) {
        _isReady = true;
        if (onSystemInit) onSystemInit();
    }

private:
    bool _isReady = false;
};

}  // namespace Corvex
