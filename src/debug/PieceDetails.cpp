/*
 * Writes debugging text at the pieces in play while the frame is drawn. Draw asks the settings
 * what is wanted and goes through the level's pieces; Describe chooses the text and Write places
 * it. No text is kept between frames, so a changed setting shows the next time it draws.
 */
#include "core/services/ServiceLocator.h"
#include "engine/assets/Assets.h"
#include "engine/render/Drawable.h"
#include "engine/render/Painter.h"
#include "engine/scene/World.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/PieceLayer.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"
#include "pieces/making/PiecesManager.h"

// Writes on every piece of the board what testers want to know of it.
class PieceDetails : public Drawable {
public:
    // The text is wherever the pieces are, so there are no bounds of its own to give; IsAlwaysSeen
    // stands in for them.
    Bounds WorldBounds() const override { return {}; }
    bool IsAlwaysSeen() const override { return true; }
    void Draw(const View&) override {
        // Outside a debug build the settings stay null and the method ends at the next line.
        auto* settings = DEBUG_BUILD ? ServiceLocator::GetService<GameSettings>() : nullptr;
        if (!settings || !AreWanted(settings->DebugSettings())) return;
        const auto* level = World::FindFirst<LevelsBasedGameplay>();
        if (!level) return;
        for (const Piece* piece : level->PiecesManager().GameplayPieces())
            Write(Describe(*piece, settings->DebugSettings()), piece->Owner().Position());
    }

private:
    // NUMBER adds no text of its own, so with it there is something to write only when the sleep
    // alert is on.
    static bool AreWanted(const GameDebugSettings& settings) {
        return settings.DebugShowState != GameDebugSettings::ShowState::NUMBER || settings.physicsSleepAlert;
    }

    static std::string Describe(const Piece& piece, const GameDebugSettings& settings) {
        std::string text;
        switch (settings.DebugShowState) {
            case GameDebugSettings::ShowState::NUMBER: break;
            case GameDebugSettings::ShowState::ID: text = fmt::format("#{}", piece.PieceLogic().PieceId()); break;
            case GameDebugSettings::ShowState::LOGIC_STATE: text = piece.PieceLogic().GetCurrentStateAsString(); break;
            case GameDebugSettings::ShowState::HEALTH: text = HealthOf(piece); break;
        }
        // With ID and the alert both on, piece 7 reads "#7 awake" while it moves and "#7" once it
        // sleeps. With NUMBER a sleeping piece gets an empty text.
        const bool isAwake = settings.physicsSleepAlert && !piece.PiecePhysics().IsSleeping();
        return isAwake ? text + " awake" : text;
    }

    static std::string HealthOf(const Piece& piece) {
        if (!piece.HasActiveLayer()) return "";
        // The cast gives null for a layer that is no blocker, and such a piece gets an empty text,
        // as one without an active layer does.
        const auto* blocker = dynamic_cast<const PieceLayerBlockerDef*>(piece.ActiveLayer()->PieceLayerDef());
        return blocker ? fmt::format("{}", blocker->Health()) : "";
    }

    static void Write(const std::string& text, const Vec3& position) {
        constexpr float kSize = 30, kUnit = 0.01f, kBelowNumber = 14;
        const TextStyle& style = *Assets::Get<TextStyle>("text/styles/outlined");
        const TextBlock block = Painter::Set(text, style, {.size = kSize});
        // Half the width is taken off to centre the text. A block 40 wide and 30 high gets the
        // corner (-20, -44), which at the scale of 0.01 is (-0.2, -0.44) from the piece.
        const Vec2 corner(-block.size.x / 2, -kBelowNumber - block.size.y);
        Painter::Draw(Placement(position, kNoRotation, Vec3(kUnit)), corner, block, style);
    }
};

REGISTER_COMPONENT(PieceDetails);
