#include "level/data/source/SourceLine.h"

#include <charconv>
#include <iterator>
#include <map>
#include <sstream>

SourceLine::SourceLine(const std::string& text) {
    std::istringstream stream(text.substr(0, text.find('#')));
    _words.assign(std::istream_iterator<std::string>(stream), {});
}

const std::string& SourceLine::Word(int index) const {
    if (index < Count()) return _words[index];
    const SourceLines::Kind* kind = SourceLines::Find(_words.front());
    if (!kind) throw AuthoredLevelError("the line is too short");
    throw AuthoredLevelError(fmt::format("{} {} is expected", _words.front(), kind->arguments));
}

SourceLine::Words SourceLine::From(int index) const {
    return {_words.begin() + std::min(index, Count()), _words.end()};
}

double SourceLine::NumberOf(const std::string& word) {
    double number = 0;
    const auto read = std::from_chars(word.data(), word.data() + word.size(), number);
    if (read.ec != std::errc() || read.ptr != word.data() + word.size())
        throw AuthoredLevelError("a number is expected, not " + word);
    return number;
}

SourceLine::Words SourceLine::Split(const std::string& text, char separator) {
    Words words;
    std::istringstream stream(text);
    for (std::string word; std::getline(stream, word, separator);)
        if (!word.empty()) words.push_back(word);
    return words;
}

static std::map<std::string, SourceLines::Kind>& Kinds() {
    static std::map<std::string, SourceLines::Kind> kinds;
    return kinds;
}

bool SourceLines::Add(const std::string& name, std::string arguments, Run run) {
    return Kinds().try_emplace(name, Kind{std::move(arguments), run}).second;
}

const SourceLines::Kind* SourceLines::Find(const std::string& name) {
    const auto found = Kinds().find(name);
    return found == Kinds().end() ? nullptr : &found->second;
}
