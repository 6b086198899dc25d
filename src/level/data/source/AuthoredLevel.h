#pragma once
#include <map>
#include <string>

#include "level/data/LevelInfo.h"
#include "level/data/source/SourceLine.h"

// A level as its author writes it. tools/compile-levels makes assets/levels/003.json of tools/levels/003.txt, and the
// order of the levels of their names, unless one can't be won (LevelProof.h). Those in a folder have no place in that
// order. To try one out, a script can play the source itself: level tools/levels/003.txt
//
//     # for the author alone
//     episode Beach            its first level names the picture behind an episode
//     label Hard               or SuperHard
//     moves 18
//     stars 500 1000 2000      the score for each
//     balls 2:5 4:3 8:1        what the launcher gives, each number twice the one before, and how often
//     first 2 2 4              but its first balls are these
//     goal collect Box 5       so many pieces
//     goal reach 64            so many balls to make; without a number one
//     B = Box2                 a short name for a piece
//     | . B 2 4 2 B . |        a row of pieces, spread over the room; the last row lies on the floor
//     at -1.5 4 B 45           one more by its place, and its angle
//     room 1.1                 what follows is in the next room below, where balls are so much larger; the room above
//                              keeps the middle of its floor free, for its lock
//
// Walls, water and all else that isn't a piece have lines of their own: grep SOURCE_LINE.
//
// A piece is written from the inside out: "16+Ice2" is a ball in ice that takes two hits. Each part is a number or a
// kind of layer, with its health behind it. Behind a colon stand the numbers that it shows or eats: "Goal:8" and
// "Pig:4,8"; in braces, without blanks, whatever else its file may hold: Lock:8{"_kinematic":true}.
struct AuthoredLevel {
    std::string file;     // the text of the level's file
    std::string episode;  // the picture of the one that begins with it, else empty
    LevelLabelingType label = LevelLabelingType::Normal;

    static AuthoredLevel Read(const std::string& text);  // throws AuthoredLevelError

    // The text of levels/Progression.json, for sources by the names of their files.
    static std::string Progression(const std::map<std::string, AuthoredLevel>& levels);
};
