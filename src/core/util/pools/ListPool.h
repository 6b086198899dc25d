#pragma once
#include <memory>
#include <vector>

// Lists for the results of queries. Each stays as it is until its owner takes all of them back at once.
template <class T>
class ListPool {
public:
    std::vector<T>& GetQueryResultList() {
        if (_queryResults.empty()) {
            _usedQueries.push_back(std::make_unique<std::vector<T>>());
        } else {
            _usedQueries.push_back(std::move(_queryResults.back()));
            _queryResults.pop_back();
        }
        _usedQueries.back()->clear();
        return *_usedQueries.back();
    }

    void UpdateResultSizeAndClear() {
        for (; !_usedQueries.empty(); _usedQueries.pop_back()) _queryResults.push_back(std::move(_usedQueries.back()));
    }

private:
    std::vector<std::unique_ptr<std::vector<T>>> _queryResults, _usedQueries;
};
