#pragma once
#include <functional>
#include <string>

class RemoteConfigModel;

// Lets testers move into the test cohort whose settings have a given suffix.
class RemoteSystemDebug {
public:
    RemoteSystemDebug(const RemoteConfigModel& configModel, std::function<void()> abtestChangeCallback)
        : _configModel(configModel), _abtestChangeCallback(std::move(abtestChangeCallback)) {}

    void SetAbTest(std::string_view suffix, std::function<void(bool isJoined)> callback = {}) const;
    std::string GetAbTestIdBySuffix(std::string_view suffix) const;  // empty when no cohort has it

private:
    const RemoteConfigModel& _configModel;
    std::function<void()> _abtestChangeCallback;
};
