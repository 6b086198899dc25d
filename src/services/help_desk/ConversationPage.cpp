/*
 * Runs the page on which a player writes a question. Show creates it from a template and hands it
 * the callback that Send later calls with the text. The callback's answer decides whether the page
 * swaps the input for the confirmation or stays open for another try.
 */
#include "services/help_desk/ConversationPage.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "services/sdk/TamberkitBehaviour.h"

REGISTER_COMPONENT(ConversationPage);

Ref<SceneObject> ConversationPage::Show(OnSend send) {
    SceneObject& page = Assets::Get<Template>("help_desk/Conversation")->Instantiate(TamberkitBehaviour::Place());
    page.GetComponent<ConversationPage>()->_send = std::move(send);
    return &page;
}

void ConversationPage::Start() {
    _typing = _question->OnChanged().Subscribe([this] { ShowSendButton(); });
    // Sets the button for the text that is there at the start, before any change is reported.
    ShowSendButton();
}

// An empty question helps nobody.
void ConversationPage::ShowSendButton() {
    // Only spaces count as empty: "   " keeps the button off, "  a" turns it on.
    _sendButton->interactable = _question->Text().find_first_not_of(' ') != std::string::npos;
}

void ConversationPage::Send() {
    _question->Deselect();
    const bool isSent = _send(_question->Text());
    _text->SetText(isSent ? "ID_HELP_DESK_KEPT" : "ID_HELP_DESK_FAILED");
    if (!isSent) return;  // the question stands there for another try
    _question->Owner().SetActive(false);
    _sendButton->Owner().SetActive(false);
    _kept->SetActive(true);
}

void ConversationPage::Close() {
    constexpr double kSeconds = 0.16;
    // Each direct child needs an Animator, since the result is used unchecked. The page stays for
    // 0.16 seconds more so that the parts can be seen hiding.
    for (const SceneObject* part : Owner().Children()) part->GetComponent<Animator>()->SetFlag("visible", false);
    Owner().DestroyAfter(kSeconds);
}
