#pragma once
#include <memory>

#include "engine/assets/Assets.h"
#include "engine/tasks/Task.h"

// A load under way or done. It always finishes on a later frame, never inside the call that starts it. Copies are the
// same load.
template <class T>
class LoadHandle {
public:
    static LoadHandle Start(std::string name) {
        LoadHandle handle;
        handle._state = std::make_shared<State>();
        Timers::NextFrame([state = handle._state, name = std::move(name)] {
            state->result = Assets::Get<T>(name);
            state->isDone = true;
        }).Forget();
        return handle;
    }

    bool IsValid() const { return _state != nullptr; }
    bool IsDone() const { return _state && _state->isDone; }
    float Progress() const { return IsDone() ? 1.f : 0.f; }
    T* Result() const { return _state ? _state->result : nullptr; }  // none until done, and when it failed
    void Release() { _state.reset(); }

    Task<T*> Wait() const { return WaitFor(_state); }

private:
    struct State {
        bool isDone = false;
        T* result = nullptr;
    };
    static Task<T*> WaitFor(std::shared_ptr<State> state) {
        if (!state) co_return nullptr;
        while (!state->isDone) co_await NextFrame();
        co_return state->result;
    }
    std::shared_ptr<State> _state;
};

// An authored reference to an asset that is loaded when it is needed. Written in files as the asset's name.
template <class T>
struct AssetReference {
    std::string name;

    bool IsSet() const { return !name.empty(); }
    T* Load() const { return Assets::Get<T>(name); }  // at once
    LoadHandle<T> LoadAsync() const { return LoadHandle<T>::Start(name); }
    bool operator==(const AssetReference&) const = default;
};

template <class T>
struct Codec<AssetReference<T>> : PlainCopy<AssetReference<T>> {
    static bool Read(AssetReference<T>& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_string()) return false;
        value.name = std::string_view(from.get_string());
        if (style.report && value.IsSet() && !Assets::Exists(value.name))
            style.report(fmt::format("there is no asset \"{}\"", value.name));
        return true;
    }
    static json::value Write(const AssetReference<T>& value, const WriteStyle&) { return json::value(value.name); }
};
