#pragma once
#include <stdexcept>
#include <string>
#include <vector>

class LevelDraft;

// What is wrong with a level's source, and in which line.
struct AuthoredLevelError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of one line of a level's source; asking for one that isn't there or isn't a number fails the line.
class SourceLine {
public:
    using Words = std::vector<std::string>;

    explicit SourceLine(const std::string& text);  // without its comment

    int Count() const { return int(_words.size()); }
    const std::string& Word(int index) const;
    double Number(int index) const { return NumberOf(Word(index)); }
    double Number(int index, double otherwise) const { return index < Count() ? Number(index) : otherwise; }
    Words From(int index) const;

    static double NumberOf(const std::string& word);
    static Words Split(const std::string& text, char separator);

private:
    Words _words;
};

// What a kind of fixture adds to the language of the sources. Each brings its line beside its own code:
//
//     SOURCE_LINE("water", "X Y WIDTH HEIGHT FILL", AddWater);
//
// Such lines come into a room after its pieces, whatever their order, so that they can look for those that stand there.
class SourceLines {
public:
    using Run = void (*)(LevelDraft& level, const SourceLine& line);
    struct Kind {
        std::string arguments;
        Run run;
    };
    static bool Add(const std::string& name, std::string arguments, Run run);
    static const Kind* Find(const std::string& name);
};

#define SOURCE_LINE(name, arguments, run) \
    [[maybe_unused]] static const bool isSourceLine##run = SourceLines::Add(name, arguments, run)
