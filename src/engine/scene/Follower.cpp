/*
 * Links a follower to its object from Begin to End and puts it on a shared list at most once
 * between settlings. Begin must come first, as Note needs the list.
 */
#include "engine/scene/Follower.h"

#include "engine/scene/SceneObject.h"

void Follower::Begin(List& list) {
    static std::uint64_t number = 0;
    _number = ++number;
    _list = &list;
    _next = std::exchange(_component.Owner()._followers, this);
}

void Follower::End() {
    Settle();
    Follower** link = &_component.Owner()._followers;
    while (*link != this) link = &(*link)->_next;
    *link = _next;
}

void Follower::Note() {
    if (_place >= 0) return;
    _place = int(_list->size());
    _list->push_back(this);
}

void Follower::Settle() {
    // Leaves a gap, so that the places of the others stay right.
    if (_place >= 0) (*_list)[std::exchange(_place, -1)] = nullptr;
}

void Follower::Sort(List& list) {
    std::erase(list, nullptr);
    std::ranges::sort(list, {}, &Follower::_number);
    for (int i = 0; i < int(list.size()); ++i) list[i]->_place = i;
}
