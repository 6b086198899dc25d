#pragma once
#include <memory>
#include <string_view>

#include "engine/data/FieldTable.h"

class Animator;
struct AnimatorStateInfo;

// Code that an authored state brings along: told when an animator enters that state, each frame while it stays, and
// when it leaves, even early. Each animator has its own copy. A class registers itself with
// REGISTER_ANIMATOR_BEHAVIOUR(Class).
class AnimatorBehaviour {
public:
    virtual ~AnimatorBehaviour() = default;
    virtual void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) {}
    virtual void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {}
    virtual void OnStateExit(Animator& animator, const AnimatorStateInfo& state) {}

    FIELDS()

    template <std::derived_from<AnimatorBehaviour> T>
    static bool Add(std::string_view name) {
        return Add(name, {[] { return std::unique_ptr<AnimatorBehaviour>(new T); },
                          []() -> const FieldTable& { return FieldsOf<T>(); }});
    }
    static bool Exists(std::string_view className);
    static std::unique_ptr<AnimatorBehaviour> Make(std::string_view className, const json::object& fields);

private:
    struct Class {
        std::unique_ptr<AnimatorBehaviour> (*make)();
        const FieldTable& (*fields)();
    };
    static bool Add(std::string_view name, Class description);
    static std::map<std::string, Class, std::less<>>& Classes();
};

#define REGISTER_ANIMATOR_BEHAVIOUR(Class) \
    [[maybe_unused]] static const bool isRegistered##Class = AnimatorBehaviour::Add<Class>(#Class)
