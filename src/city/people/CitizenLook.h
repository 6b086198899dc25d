#pragma once
#include "engine/render/drawables/SpriteRenderer.h"

// The pictures of one person. Who lacks one stands.
struct CitizenPictures {
    Link<Sprite> standing, walking, passing, running, wheeling;
    FIELDS(standing, walking, passing, running, wheeling)
};

// What somebody in the city looks like: drawn from several, shown in the pose that his animation asks for, and turned
// to where he goes. Who greets has a word for it.
class CitizenLook : public Component {
public:
    enum class Poses { Standing, Walking, Passing, Running, Wheeling, Greeting };

    FIELDS(pose, _looks, _greetings, _body, _greeting)

    Poses pose = Poses::Standing;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Take(Poses newPose);

    std::vector<CitizenPictures> _looks;
    std::vector<Link<Sprite>> _greetings;
    Link<SpriteRenderer> _body, _greeting;

    const CitizenPictures* _pictures = nullptr;
    std::optional<Poses> _taken;
};
ENUM_NAMES(CitizenLook::Poses, Standing, Walking, Passing, Running, Wheeling, Greeting)
