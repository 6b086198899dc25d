#pragma once
#include "core/services/IService.h"
#include "engine/base/Ref.h"

// The players' way to the people who help them. It is ready at once and never calls back: the start doesn't wait for
// it.
class HelpshiftService : public Corvex::SystemOf<Object> {
public:
    void ShowConversation();

    void Init(OnSystemInit) override { OnInit({}); }
    void OnAllSystemsReady() override;
    std::string DisplayText() const override { return "HelpshiftService"; }
};
