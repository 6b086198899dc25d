#pragma once
#include <algorithm>
#include <vector>

// Takes one out of a list that holds it at most once. Unlike std::erase it looks no further, and the rest moves up in
// one go.
template <class T>
void TakeOut(std::vector<T*>& list, const T* one) {
    const auto found = std::find(list.begin(), list.end(), one);
    if (found != list.end()) list.erase(found);
}
