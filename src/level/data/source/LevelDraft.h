#pragma once
#include <map>

#include "level/data/format/LevelLayout.h"
#include "level/data/source/SourceLine.h"

// What stands on the board of a level whose source is being read. Places are those within the room at hand: x from the
// middle, y from the floor.
class LevelDraft {
public:
    static constexpr double kWidth = 7.4, kHeight = 7.6;  // of a room, below the launcher
    static constexpr float kRoomDistance = 25;            // from floor to floor

    // --- pieces, as the source writes them: "64", "16+Ice2" or the name of one
    void Name(const std::string& name, const std::string& piece) { _names[name] = piece; }
    json::object Piece(std::string text, int id) const;
    void AddPiece(const std::string& text, double x, double y, double angle = 0);
    static PieceValue ValueOf(const std::string& label);

    // --- what the lines of fixtures add
    // A piece by the members of its file; answers its id. One that is mirrored lies with its upper side down.
    int AddPiece(json::object piece, double x, double y, double angle = 0, bool isMirrored = false);
    int NextPieceId() const { return int(_pieces.size()) + 1; }
    int FindPiece(double x, double y) const;  // the id of the one that stands there, or -1
    template <class Definition>
    void AddObject(const std::string& name, const Definition& definition, double x, double y, double angle = 0,
                   bool isMirrored = false) {
        AddObject(name, TypedRecord<EditorTemplateDef>::Make<Definition>(definition), x, y, Turn(angle, isMirrored));
    }
    int NewObjectId() { return ++_objectIds; }
    Vec3 PlaceAt(double x, double y) const;  // in the level

    void BeginRoom();  // below the one at hand, which is closed by a lock
    const json::array& Pieces() const { return _pieces; }
    const json::array& Objects() const { return _objects; }

private:
    void AddObject(const std::string& name, TypedRecord<EditorTemplateDef> definition, double x, double y,
                   const Quat& rotation);
    static Quat Turn(double angle, bool isMirrored);

    std::map<std::string, std::string> _names;
    json::array _pieces, _objects;
    int _room = 0, _objectIds = 0;
};
