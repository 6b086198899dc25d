#pragma once
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/services/ServiceHolder.h"

// Where the long-lived parts of the game find each other. It brings them up in order when the program starts, and from
// the moment that all are ready hands every frame and every call of the device on to them.
class ServiceLocator : public Component {
public:
    ServiceLocator();
    ~ServiceLocator() override;

    // The system of exactly that class; none, with an error in the log, when it isn't there.
    template <class T>
    static T* GetService() {
        return dynamic_cast<T*>(Find(typeid(T)));
    }
    // Adds a service of its own behind all that are configured. One class may, where it stands.
    using MakeService = std::unique_ptr<Corvex::IService> (*)();
    static bool AppendLast(MakeService make) {
        _makeLast = make;
        return true;
    }

    static bool IsReady() { return _instance && _instance->_isReady; }

    static void ReloadGame();  // tells every system that the scenes are about to be loaded again
    static void LogInGame();

    void Init();

    FIELDS(_systemHolders)

protected:
    void Awake() override;
    void Update() override;
    void OnApplicationFocus(bool hasFocus) override;
    void OnApplicationPause(bool pauseStatus) override;
    void OnApplicationQuit() override;
    void OnDestroy() override;

private:
    static Corvex::IService* Find(const std::type_info& type);
    void RegisterAll();
    void Register(Corvex::IService& service);
    void OnSystemInit();
    template <class Call>
    void TellAll(std::string_view what, Call call);

    static inline ServiceLocator* _instance = nullptr;
    static inline MakeService _makeLast = nullptr;
    std::vector<Link<Corvex::ServiceHolder>> _systemHolders;
    std::vector<Corvex::IService*> _services;
    std::unordered_map<std::type_index, Corvex::IService*> _servicesDictionary;
    std::unique_ptr<Corvex::IService> _last;
    bool _isReady = false;
};
