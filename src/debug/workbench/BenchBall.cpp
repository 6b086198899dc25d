#include "engine/audio/Audio.h"
#include "engine/haptics/Haptics.h"
#include "engine/physics/Contact.h"
#include "engine/scene/SceneObject.h"

// A ball of the workbench that can be heard and felt when it hits something.
class BenchBall : public Component {
protected:
    void OnContactEnter(const Contact& contact) override {
        constexpr float kHeard = 14, kFelt = 150;  // squares of the speed
        const float impact = glm::dot(contact.relativeVelocity, contact.relativeVelocity);
        if (impact > kHeard) Audio::Play("ball_touch");
        if (impact > kFelt) Haptics::Play(HapticKind::LightImpact);
    }
};
REGISTER_COMPONENT(BenchBall);
