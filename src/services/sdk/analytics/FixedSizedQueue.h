#pragma once
#include <deque>
#include <mutex>
#include <vector>

// The latest few of many: one too many drops the oldest. Any thread may use it.
template <class T>
class FixedSizedQueue {
public:
    explicit FixedSizedQueue(int limit) : Limit(limit) {}

    const int Limit;

    void Enqueue(T item) {
        const std::lock_guard guard(_lock);
        q.push_back(std::move(item));
        while (int(q.size()) > Limit) q.pop_front();
    }
    void Clear() {
        const std::lock_guard guard(_lock);
        q.clear();
    }
    std::vector<T> GetReadOnlyCollection() const {  // as it is now, the oldest first
        const std::lock_guard guard(_lock);
        return {q.begin(), q.end()};
    }

private:
    std::deque<T> q;
    mutable std::mutex _lock;
};
