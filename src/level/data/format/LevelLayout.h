#pragma once
#include "engine/assets/Template.h"
#include "level/board/EditorSelectableTemplate.h"
#include "level/data/format/LevelGoalsData.h"

// Something placed on the board that isn't a piece.
struct EditorTemplate {
    Vec3 _position{0};
    Quat _rotation = kNoRotation;
    TypedRecord<EditorTemplateDef> _templateDefinition;
    std::string _templatePath;
    const ::Template* loadedTemplate = nullptr;  // found by the reader; none if there is no such template

    FIELDS(_position, _rotation, _templateDefinition, (_templatePath, "TemplatePath"))
};

// One room: its board, its goals and how large the balls are in it.
struct LevelRoom {
    AssetReference<::Template> _levelBoardRef;
    float _ballSizeFactor = 1;
    LevelGoalsData _goalsData;  // of every room but the last they open its lock
    std::string LevelBoardPartPath;

    FIELDS(_levelBoardRef, _ballSizeFactor, _goalsData, LevelBoardPartPath)
};

// What stands on the board when a level begins.
class LevelLayout {
public:
    const std::vector<PieceDefinition>& Pieces() const { return _pieces; }
    void SetPieces(std::vector<PieceDefinition> pieces) { _pieces = std::move(pieces); }
    void ResetPieces() { _pieces.clear(); }
    const std::vector<EditorTemplate>& Templates() const { return _templates; }
    std::vector<EditorTemplate>& Templates() { return _templates; }
    const std::vector<LevelRoom>& LevelRooms() const { return _levelRooms; }  // the top one first
    void SetLevelRooms(std::vector<LevelRoom> rooms) { _levelRooms = std::move(rooms); }

    bool Equals(const LevelLayout& other) const;

    bool NeedsToLoadFromPlayerData() const { return _needsToLoadFromPLayerData; }  // goes on where the player left it
    void SetNeedsToLoadFromPlayerData(bool needs) { _needsToLoadFromPLayerData = needs; }

    FIELDS(_pieces, _templates, _levelRooms)

private:
    std::vector<PieceDefinition> _pieces;
    std::vector<EditorTemplate> _templates;
    std::vector<LevelRoom> _levelRooms;
    bool _needsToLoadFromPLayerData = false;  // never from a file
};
