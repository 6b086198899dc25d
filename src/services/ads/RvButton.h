#pragma once
#include "services/ads/AdTypes.h"
#include "ui/screens/UiButton.h"

namespace UiPackage {

// Plays a rewarded video. Until there are any, whoever owns such a button keeps it hidden.
class RvButton : public UiButton {
public:
    void Init(ButtonListener onCompleted, ButtonListener onCancelled = {});

    FIELDS_OF(UiButton, _type)

private:
    RvType _type = RvType::GetLive;
};

}  // namespace UiPackage
