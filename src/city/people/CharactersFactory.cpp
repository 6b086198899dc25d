#include "city/people/CharactersFactory.h"

#include "city/people/CitizenSettings.h"
#include "city/people/EmojisController.h"
#include "core/util/ListExtensions.h"

CharactersFactory::CharactersFactory(const CitizenSettings& settings, EmojisController& emojisController,
                                     SceneObject& citizensRoot)
    : settings(settings), emojisController(emojisController), root(citizensRoot) {}

Task<Character*> CharactersFactory::CreateCharacter(AssetReference<Template> assetRef, bool animated, Vec3 position,
                                                    Character::Source source, bool inTownHall, Vec3 spawnOffset,
                                                    float gridSize) {
    if (!assetRef.IsSet()) assetRef = ListExtensions::GetRandomObject(settings.CharactersAssets());
    const Character* original = co_await LoadAsset(assetRef);
    if (!original) throw std::runtime_error(fmt::format("\"{}\" is no character", assetRef.name));

    constexpr float kAnyYaw = 180;
    const Quat turn = Euler(0, Random::Range(-kAnyYaw, kAnyYaw), 0);
    auto& character = *Instantiate(original->Owner(), position, turn, &root).GetComponent<Character>();
    character.Init(std::move(source), animated, inTownHall, spawnOffset, gridSize);
    emojisController.AddCharacter(character);
    (inTownHall ? townhallCharacters : walkingCharacters).push_back(&character);
    co_return &character;
}

Task<const Character*> CharactersFactory::LoadAsset(AssetReference<Template> assetRef) {
    const auto handle = _characterHandles.emplace_back(assetRef.LoadAsync());
    const Template* loaded = co_await handle.Wait();
    co_return loaded ? loaded->Original().GetComponent<Character>() : nullptr;
}

Character* CharactersFactory::RemoveTownhallCharacter() {
    if (townhallCharacters.empty()) return nullptr;
    Character* first = townhallCharacters.front().Get();
    townhallCharacters.erase(townhallCharacters.begin());
    if (first) emojisController.RemoveCharacter(*first);
    return first;
}

void CharactersFactory::DestroyCharacter(Character& character) {
    emojisController.RemoveCharacter(character);
    character.Owner().Destroy();
}

// Who is still on his way doesn't come any more.
void CharactersFactory::CleanUp() {
    EndUse();
    Homeless = 0;
    for (auto* characters : {&walkingCharacters, &townhallCharacters})
        for (const Ref<Character>& character : std::exchange(*characters, {}))
            if (character) DestroyCharacter(*character);
    _characterHandles.clear();
}
