#pragma once
#include "engine/scene/SceneObject.h"

class Toggle;

// A page of the publisher's above the game, that asks the player something.
class PublisherPage : public Component {
public:
    using OnClosed = std::function<void(const std::string& answer)>;

    static void Show(std::string_view name, OnClosed onClosed = {});  // assets/publisher/NAME.json

    void Answer(const std::string& answer);  // closes it; an answer to a lasting question is kept
    void Close() { Answer(""); }

    FIELDS(_question, _choices)
    METHODS(Answer, Close)

protected:
    void Start() override;

private:
    struct Choice {
        std::string preference;
        Link<Toggle> toggle;
        FIELDS(preference, toggle)
    };

    void Leave();

    std::string _question;         // the preference that keeps the answer, if any
    std::vector<Choice> _choices;  // kept as soon as they are made
    OnClosed _onClosed;
};
