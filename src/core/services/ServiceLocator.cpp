#include "core/services/ServiceLocator.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/time/GameTime.h"
#include "engine/base/Guard.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(ServiceLocator);

ServiceLocator::ServiceLocator() = default;
ServiceLocator::~ServiceLocator() = default;

void ServiceLocator::Awake() {
    _instance = this;
    RegisterAll();
    Scene::KeepAcrossLoads(Owner());
    GameTime::ResetTime();  // records that are made during the start are dated
    Init();
}

void ServiceLocator::RegisterAll() {
    _isReady = false;
    _services.clear();
    for (const auto& holder : _systemHolders) {
        if (!holder) continue;
        for (Corvex::IService* service : holder->GetServices()) Register(*service);
    }
    if (!_makeLast) return;
    _last = _makeLast();
    Register(*_last);
}

void ServiceLocator::Register(Corvex::IService& service) {
    service.Invalidate();
    _services.push_back(&service);
    _servicesDictionary[typeid(service)] = &service;
}

// One system that fails keeps the others neither from the start, nor from their frame, nor from saving.
template <class Call>
void ServiceLocator::TellAll(std::string_view what, Call call) {
    for (std::size_t i = 0; i < _services.size(); ++i) {
        try {
            call(*_services[i]);
        } catch (...) {
            LogException(fmt::format("{} of {}", what, _services[i]->DisplayText()), std::current_exception());
        }
    }
}

void ServiceLocator::Init() {
    for (std::size_t i = 0; i < _services.size(); ++i) {
        BreadcrumbsLogger::Log("ServiceLocator::InitSystems - " + _services[i]->DisplayText());
        _services[i]->Init([self = Ref<ServiceLocator>(this)] {
            if (self) self->OnSystemInit();
        });
    }
}

void ServiceLocator::OnSystemInit() {
    _isReady = std::all_of(_services.begin(), _services.end(), [](const auto* service) { return service->IsReady(); });
    if (!_isReady) return;
    TellAll("OnAllSystemsReady", [](Corvex::IService& service) {
        BreadcrumbsLogger::Log("ServiceLocator::OnAllSystemsReady - " + service.DisplayText());
        service.OnAllSystemsReady();
    });
}

Corvex::IService* ServiceLocator::Find(const std::type_info& type) {
    if (_instance) {
        const auto found = _instance->_servicesDictionary.find(type);
        if (found != _instance->_servicesDictionary.end()) return found->second;
    }
    Log::Error(fmt::format("Service {} not added to Service Locator", TypeName(type)));
    return nullptr;
}

void ServiceLocator::Update() {
    if (_isReady) TellAll("UpdateSystem", [](Corvex::IService& service) { service.UpdateSystem(); });
}

void ServiceLocator::OnApplicationFocus(bool hasFocus) {
    if (!_isReady) return;
    BreadcrumbsLogger::Log(
        fmt::format("ServiceLocator::OnApplicationFocus - {}", hasFocus ? "Focusing" : "Unfocusing"));
    TellAll("_OnApplicationFocus", [hasFocus](Corvex::IService& service) { service._OnApplicationFocus(hasFocus); });
}

void ServiceLocator::OnApplicationPause(bool pauseStatus) {
    if (!_isReady) return;
    BreadcrumbsLogger::Log(
        fmt::format("ServiceLocator::OnApplicationPause - {}", pauseStatus ? "Pausing " : "Resuming "));
    TellAll("_OnApplicationPause",
            [pauseStatus](Corvex::IService& service) { service._OnApplicationPause(pauseStatus); });
}

void ServiceLocator::OnApplicationQuit() {
    if (!_isReady) return;
    BreadcrumbsLogger::Log("ServiceLocator::OnApplicationQuit");
    TellAll("_OnApplicationQuit", [](Corvex::IService& service) { service._OnApplicationQuit(); });
}

void ServiceLocator::OnDestroy() {
    if (_isReady) {
        TellAll("OnGameDestroy", [](Corvex::IService& service) {
            BreadcrumbsLogger::Log("ServiceLocator::OnGameDestroy - " + service.DisplayText());
            service.OnGameDestroy();
        });
    }
    if (_instance == this) _instance = nullptr;
}

void ServiceLocator::ReloadGame() {
    BreadcrumbsLogger::Log("ServiceLocator::ReloadGame");
    if (_instance) _instance->TellAll("OnReloadingGame", [](Corvex::IService& service) { service.OnReloadingGame(); });
}

void ServiceLocator::LogInGame() {
    BreadcrumbsLogger::Log("ServiceLocator::LogInGame");
    if (_instance) _instance->TellAll("OnLogInGame", [](Corvex::IService& service) { service.OnLogInGame(); });
}
