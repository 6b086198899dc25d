#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

// Hands on what happens in its trigger area.
class TriggerCollidersActions : public Component {
public:
    using Handler = std::function<void(TriggerCollidersActions& sender, Collider& other)>;
    Handler TriggerEnter, TriggerStay, TriggerExit;

protected:
    void OnTriggerEnter(Collider& other) override { Raise(TriggerEnter, other); }
    void OnTriggerStay(Collider& other) override { Raise(TriggerStay, other); }
    void OnTriggerExit(Collider& other) override { Raise(TriggerExit, other); }

private:
    void Raise(const Handler& handler, Collider& other) {
        if (handler) handler(*this, other);
    }
};
