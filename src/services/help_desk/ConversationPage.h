#pragma once
#include "engine/scene/SceneObject.h"

class Button;
class Label;
class TextInput;

// Where the player writes a question, and reads what happened to it.
class ConversationPage : public Component {
public:
    using OnSend = std::function<bool(const std::string& question)>;  // whether it went well

    static Ref<SceneObject> Show(OnSend send);

    void Send();
    void Close();

    FIELDS(_text, _question, _sendButton, _kept)
    METHODS(Send, Close)

protected:
    void Start() override;

private:
    void ShowSendButton();

    Link<Label> _text;
    Link<TextInput> _question;
    Link<Button> _sendButton;
    Link<SceneObject> _kept;  // shown instead of the question once it was sent
    OnSend _send;
    Subscription _typing;
};
