/*
 * Opens publisher pages from templates, stores what the player chooses on them and reports the
 * closing answer. Show gives the callback to the new page, Start fills the toggles from
 * Preferences, and Answer stores the answer, starts the fade and then calls back.
 */
#include "services/sdk/pages/PublisherPage.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Preferences.h"
#include "engine/assets/Template.h"
#include "engine/ui/controls/Toggle.h"
#include "services/sdk/TamberkitBehaviour.h"

REGISTER_COMPONENT(PublisherPage);

void PublisherPage::Show(std::string_view name, OnClosed onClosed) {
    const auto* page = Assets::Get<Template>(fmt::format("publisher/{}", name));
    page->Instantiate(TamberkitBehaviour::Place()).GetComponent<PublisherPage>()->_onClosed = std::move(onClosed);
}

void PublisherPage::Start() {
    for (const Choice& choice : _choices) {
        // Set silently and before the subscription, so showing the stored state doesn't count as a
        // choice. A preference that was never set shows as on.
        choice.toggle->SetOnSilently(Preferences::GetInt(choice.preference, 1) != 0);
        choice.toggle->Changed()
            .Subscribe([preference = choice.preference](bool isOn) { Preferences::SetInt(preference, isOn); })
            .Forget();
    }
}

void PublisherPage::Answer(const std::string& answer) {
    if (!_question.empty()) Preferences::SetText(_question, answer);
    Leave();
    // The callback is taken out before it runs, so a second answer while the page fades doesn't
    // report again.
    if (const OnClosed onClosed = std::exchange(_onClosed, nullptr)) onClosed(answer);
}

// Its parts take no more touches and fade; then it is gone.
void PublisherPage::Leave() {
    constexpr double kSeconds = 0.16;
    for (Animator* part : Owner().GetComponentsWithin<Animator>()) part->SetFlag("visible", false);
    Owner().DestroyAfter(kSeconds);
}
