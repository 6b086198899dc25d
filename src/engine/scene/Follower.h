#pragma once
#include <cstdint>
#include <vector>

class Component;
class SceneObject;

// Notes on a list that the object of a component moved, changed its layer or is gone, so that nobody has to look at all
// of them to find out.
class Follower {
public:
    using List = std::vector<Follower*>;  // with gaps where one was settled

    explicit Follower(Component& component) : _component(component) {}
    Component& Followed() const { return _component; }

    void Begin(List& list);
    void End();
    void Note();
    void Settle();  // whoever moved the object knows about it

    // Closes the gaps of a list and puts it in the order of their beginning.
    static void Sort(List& list);

    // Empties it. Those that the call notes anew come last.
    template <class Call>
    static void SettleAll(List& list, Call call) {
        for (std::size_t i = 0; i < list.size(); ++i) {
            Follower* follower = list[i];
            if (!follower) continue;
            follower->Settle();
            call(follower->_component);
        }
        list.clear();
    }

private:
    friend class SceneObject;

    Component& _component;
    List* _list = nullptr;
    int _place = -1;  // on the list
    std::uint64_t _number = 0;
    Follower* _next = nullptr;  // of the same object
};
