/*
 * Picks from, reorders and resizes vectors in place. Shift, Swap and SwapRange check their
 * positions first, and on a failed check they log an error and leave the list as it was.
 */
#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Random.h"

class ListExtensions {
public:
    // The list must not be empty. The reference points into it, so it lasts only until the list
    // reallocates or drops that element.
    template <class T>
    static const T& GetRandomElementForNotEmptyList(const std::vector<T>& list) {
        return list[std::size_t(Random::Range(0, int(list.size())))];
    }
    template <class T>
    static T GetRandomObject(const std::vector<T>& list) {  // none of an empty list
        return list.empty() ? T{} : GetRandomElementForNotEmptyList(list);
    }

    // Needs at least one element; the value is moved out before its place is removed.
    template <class T>
    static T Pop(std::vector<T>& list) {  // the last one
        T last = std::move(list.back());
        list.pop_back();
        return last;
    }

    // A negative count empties the list; growing adds default values.
    template <class T>
    static void Resize(std::vector<T>& list, int count) {
        list.resize(std::size_t(std::max(count, 0)));
    }

    // Turns the list by so many places: [1, 2, 3, 4] by 1 is [4, 1, 2, 3].
    template <class T>
    static void Shift(std::vector<T>& list, int offset) {
        // An empty list is refused even for an offset of 0.
        if (std::size_t(std::abs(offset)) >= list.size())
            return Log::Error("Can't shift, the list does not have enough elements");
        // The iterator names the element that becomes the first. By -1, [1, 2, 3, 4] turns into
        // [2, 3, 4, 1].
        std::rotate(list.begin(), offset > 0 ? list.end() - offset : list.begin() - offset, list.end());
    }

    template <class T>
    static void Shuffle(std::vector<T>& list) {
        for (T& element : list) std::swap(element, list[std::size_t(Random::Range(0, int(list.size())))]);
    }

    template <class T>
    static void Swap(std::vector<T>& list, int first, int second) {
        // Testing the larger index covers both at the upper end; neither may be negative.
        if (IsWithin(list, "indexes", std::max(first, second))) std::swap(list[first], list[second]);
    }

    // Exchanges two stretches of the same length, both ends included.
    template <class T>
    static void SwapRange(std::vector<T>& list, int baseFirst, int baseSecond, int destinationFirst,
                          int destinationSecond) {
        if (!IsWithin(list, "index range", std::max({baseFirst, baseSecond, destinationFirst, destinationSecond})))
            return;
        // One less than the number of elements, hence the + 1 in the swap below. 0 to 1 with 4 to
        // 5 turns [a, b, c, d, e, f] into [e, f, c, d, a, b].
        const int length = baseSecond - baseFirst;
        // swap_ranges needs stretches that don't overlap.
        const bool isApart = baseSecond < destinationFirst || destinationSecond < baseFirst;
        if (length < 0 || length != destinationSecond - destinationFirst || !isApart)
            return Log::Error("Can't swap index range, the ranges don't match");
        std::swap_ranges(list.begin() + baseFirst, list.begin() + baseSecond + 1, list.begin() + destinationFirst);
    }

private:
    template <class T>
    static bool IsWithin(const std::vector<T>& list, std::string_view what, int largest) {
        if (largest < int(list.size())) return true;
        Log::Error(fmt::format("Can't swap {}, the list is out of range : {} > {}", what, largest, list.size()));
        return false;
    }
};
