/*
 * Shows the placement of a test ad and the whole seconds left. Show fixes the end time on the real
 * clock and Update works the countdown out from it; the caller has to destroy the returned page,
 * as nothing here closes it.
 */
#include "services/sdk/pages/TestAdPage.h"

#include "engine/assets/Template.h"
#include "engine/ui/graphics/Label.h"
#include "services/sdk/TamberkitBehaviour.h"

REGISTER_COMPONENT(TestAdPage);

Ref<SceneObject> TestAdPage::Show(const std::string& placement, double seconds) {
    SceneObject& page = Assets::Get<Template>("publisher/TestAd")->Instantiate(TamberkitBehaviour::Place());
    auto& ad = *page.GetComponent<TestAdPage>();
    ad._placement->SetText(placement);
    ad._end = Clock::RealSinceStart() + seconds;
    return &page;
}

void TestAdPage::Update() {
    const double left = std::max(_end - Clock::RealSinceStart(), 0.0);
    // Rounded up, so 2.1 seconds left show as 3, and 0 appears only when the time is over.
    _countdown->SetText(fmt::format("{}", int(std::ceil(left))));
}
