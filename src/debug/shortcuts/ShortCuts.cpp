#include "debug/shortcuts/ShortCuts.h"

#include "core/services/ServiceLocator.h"
#include "debug/Cheats.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "engine/ui/controls/TextInput.h"
#include "layers/balls/BallDefs.h"
#include "layers/blockers/BlockerDefs.h"

namespace DebugPanels {

REGISTER_COMPONENT(ShortCuts);

const ShortCuts::List& ShortCuts::ShortCutsList() {
    static const List none;
    return _instance ? _instance->_shortCutsList : none;
}

std::string ShortCuts::Info() {
    std::string info = "SHORTCUTS:\n";
    for (const auto& shortCut : ShortCutsList())
        info += fmt::format("{} -> {}\n", shortCut->GetShortcutKeysString(), shortCut->GetShortCutInfo());
    return info;
}

void ShortCuts::Start() {
    if (!DEBUG_BUILD) return Owner().Destroy();
    _instance = this;
    CreateShortCuts();
}

void ShortCuts::Update() {
    for (const auto& shortCut : _shortCutsList) shortCut->Update();
    if (!Cheats::AreAllowed() || !ServiceLocator::IsReady() || TextInput::Selected()) return;
    if (ShortCut* pressed = FindPressed()) pressed->ForceShortCut();
}

ShortCut* ShortCuts::FindPressed() {
    std::vector<ShortCut*> pressed;
    for (const auto& shortCut : _shortCutsList)
        if (shortCut->IsPressed()) pressed.push_back(shortCut.get());
    if (pressed.empty()) return nullptr;
    const auto keys = [](const ShortCut* shortCut) { return shortCut->ShortcutKeys().size(); };
    const std::size_t most = keys(std::ranges::max(pressed, {}, keys));
    std::erase_if(pressed, [&](const ShortCut* shortCut) { return keys(shortCut) < most; });
    return pressed[_turns[pressed.front()->GetShortcutKeysString()]++ % pressed.size()];
}

template <class Layer>
void ShortCuts::AddCreatePieceShortCut(const char* key, const char* pieceName, int health) {
    PieceDefinition piece(-1);
    auto& layer = piece.AddLayerDef<Layer>();
    if constexpr (requires { layer.SetHealth(health); }) layer.SetHealth(health);
    Add<PieceInBoardShortCut>({key, "Mouse1"}, pieceName, std::move(piece));
}

void ShortCuts::CreateShortCuts() {
    constexpr int kBlockerHealth = 3;
    constexpr float kTimeStep = 0.1f;
    Add<ReloadLevelShortCut>({"LeftAlt", "R"});
    Add<PhysicsSleepAlertShortCut>({"LeftAlt", "P"});
    Add<IphoneFrameShortCut>({"LeftAlt", "F"});
    Add<AutomaticShooterShortCut>({"LeftAlt", "A"});
    Add<ResetStateShortCut>({"LeftAlt", "J"});
    Add<SaveBoardAsLevel>({"LeftAlt", "T"});
    Add<WinLevelShortCut>({"LeftAlt", "K"}, 1);
    AddCreatePieceShortCut<PieceLayerStarDef>("Q", "Star");
    AddCreatePieceShortCut<PieceLayerDynamiteDef>("W", "Dynamite");
    AddCreatePieceShortCut<PieceLayerFireworkDef>("E", "Firework");
    AddCreatePieceShortCut<PieceLayerSuperStarDef>("R", "SuperStar");
    AddCreatePieceShortCut<PieceLayerGoldenDef>("T", "Golden");
    AddCreatePieceShortCut<PieceLayerBoxDef>("T", "Box", kBlockerHealth);
    AddCreatePieceShortCut<PieceLayerBoxMetalDef>("Y", "BoxMetal");
    AddCreatePieceShortCut<PieceLayerBombDef>("U", "Bomb", kBlockerHealth);
    AddCreatePieceShortCut<PieceLayerBarrelDef>("I", "Barrel", kBlockerHealth);
    Add<OrbShortCut>({"O"});
    Add<ShowPiecesInfoShortCut>({"D"});
    Add<WinLevelShortCut>({"K"}, 3);
    Add<LoseLevelShortCut>({"L"});
    Add<DisableMergeShortCut>({"Z"});
    Add<EmptyLivesShortCut>({"N"});
    Add<SwitchTimeForNewLiveShortCut>({"N"});
    Add<RefillLivesShortCut>({"M"});
    Add<TimeScaleShortCut>({"Comma"}, -kTimeStep);
    Add<TimeScaleShortCut>({"Period"}, kTimeStep);
    Add<FrameStepShortCut>({"Minus"});
    Add<ForceCrashShortCut>({"Asterisk"});
    Add<BoostersShortCut>({"C"});
    Add<Force11MovesShortCut>({"X"});
    for (int tier = 1; tier <= 6; ++tier) Add<PieceInShooterShortCut>({fmt::format("Alpha{}", tier)}, tier);
    Add<EnablePhysicsShorcut>({"Alpha0"});
    Add<LanguageSelectorShortCut>({"G"});
    Add<ShopShortCut>({"S"});
    Add<GetRandomBuildingShortcuts>({"B"});
}

}  // namespace DebugPanels
