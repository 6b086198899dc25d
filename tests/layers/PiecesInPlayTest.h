/*
 * Shared base for tests that play a level and address its pieces by id. Play starts the level and
 * lets everything come to rest, and the other helpers then act on the level being played, so Play
 * has to be called first.
 */
#pragma once
#include "pieces/looks/PieceRenderer.h"
#include "shooter/input/GameplayInput.h"
#include "tests/level/PlayedLevel.h"

// A test of pieces in a level that its source makes up. They are known by their ids, 1 for the first one in the source.
struct PiecesInPlayTest : testing::Test {
    void Play(const std::string& source) {
        game.emplace(folder.path);
        game->Play(PlayedLevel::FromSource(source));
        game->PassUntil([] { return Finder().AreAllPiecesSleeping(); });
    }
    void OpenNextRoom() {
        // Searches the definition of each piece for the lock. The room needs to have one, as the
        // result is used unchecked.
        Piece* lock = Finder().FindFirst(
            [](const Piece& piece) { return piece.PieceDefinition().HasLayer(PieceLayerTypes::Lock); });
        PlayedLevel::Gameplay().PiecesManager().DestroyPiece(*lock);
        game->PassSeconds(1);
        game->PassUntilPlayed();
    }

    void Shoot() {
        game->PassUntil([] { return PlayedLevel::Gameplay().Shooter().CanDoAction(); });
        PlayedLevel::Gameplay().GameplayInput().AddFakeInput();
        game->PassSeconds(0.05);
    }

    static PieceFinder& Finder() { return PlayedLevel::Gameplay().PiecesManager().PieceFinder(); }
    static Piece* Find(int id) { return Finder().GetPieceById(id); }
    static bool Hit(int id) { return Find(id)->ReceiveTrigger(TriggerTypes::MergeNearby); }
    // Takes the first blocker layer in the definition and gives 0 if there is none. The piece
    // itself must still exist.
    static int Health(int id) {
        for (const LayerDef& layer : Find(id)->PieceDefinition().PieceLayerDefinitions())
            if (const auto* blocker = dynamic_cast<const PieceLayerBlockerDef*>(&*layer)) return blocker->Health();
        return 0;
    }

    TemporaryFolder folder;
    // Declared after the folder, so the game is destroyed before the folder it uses.
    std::optional<PlayedLevel> game;
};
