#pragma once
#include "core/remote_config/Validator.h"

// Whether every reward and every product is one that the shop can give.
class RemoteConfigModelValidator : public Validator {
public:
    std::string ValidateModel(const RemoteConfigModel& model) const override;

private:
    static std::string ValidateRewards(const RemoteConfigModel& model);
    static std::string ValidateProducts(const RemoteConfigModel& model);
};
