#pragma once
#include <algorithm>
#include <vector>

// The live components of one class in the order of their making. They may come and go while it is walked: those that go
// are passed over, those that come wait for the next walk.
template <class T>
class LiveList {
public:
    void Add(T& one) {
        if (_isWalked) return _newcomers.push_back(&one);
        const auto isOlder = [](const T* a, const T* b) { return a->Order() < b->Order(); };
        _all.insert(std::upper_bound(_all.begin(), _all.end(), &one, isOlder), &one);
    }
    void Remove(T& one) {
        std::erase(_newcomers, &one);
        if (!_isWalked) return void(std::erase(_all, &one));
        std::replace(_all.begin(), _all.end(), &one, static_cast<T*>(nullptr));
    }

    // The call must not throw.
    template <class F>
    void Each(F call) {
        _isWalked = true;
        for (std::size_t i = 0; i < _all.size(); ++i)
            if (_all[i]) call(*_all[i]);
        _isWalked = false;
        std::erase(_all, nullptr);
        for (T* one : _newcomers) Add(*one);
        _newcomers.clear();
    }

    const std::vector<T*>& All() const { return _all; }  // not while it is walked

private:
    std::vector<T*> _all, _newcomers;
    bool _isWalked = false;
};
