/*
 * Turns authored lists of effects into lookup maps and object pools, and spawns from those pools
 * on request. OnAllSystemsReady has to run first: it fills the maps and fetches the pool system
 * that spawning depends on. A spawn looks up the template of its kind, waits for an instance from
 * the pool, books its return if a delay is given, and for coloured effects then tints and plays
 * it.
 */
#include "presentation/effects/ParticlesManager.h"

#include "core/services/ServiceLocator.h"
#include "core/util/SceneObjectExtensions.h"
#include "core/util/pools/SceneObjectPoolSystem.h"
#include "presentation/effects/ParticleEffects.h"

REGISTER_COMPONENT(ParticlesManager);

namespace {
// Whoever waits for the effect of a kind that nobody authored hears so.
template <class T>
const ParticlesManager::ParticleSystemEntry& EntryOf(const std::map<T, ParticlesManager::ParticleSystemEntry>& entries,
                                                     T type) {
    const auto found = entries.find(type);
    // A plain find, as operator[] would quietly add an empty entry, and couldn't be used on a
    // const map anyway.
    if (found == entries.end()) throw std::out_of_range(fmt::format("there is no effect {}", EnumText(type)));
    return found->second;
}
}  // namespace

// --- pools
void ParticlesManager::OnAllSystemsReady() {
    SceneObject& parent = SceneObject::Create("particles_Pool", &Owner());
    _poolSystem = ServiceLocator::GetService<SceneObjectPoolSystem>();
    CreatePools(_fxEntry, _fxEntriesByType, parent);
    CreatePools(_mergeEntry, _mergeEntriesByType, parent);
    CreatePools(_clearScoreFeebackEntry, _clearScoreEntryByType, parent);
    // Follows the three CreatePools calls because they fill the list that it works through.
    ReadTemplates();
}

template <class T>
void ParticlesManager::CreatePools(const std::vector<SpawnEntry<T>>& entries, std::map<T, ParticleSystemEntry>& byType,
                                   SceneObject& parent) {
    for (const auto& [type, entry] : entries) {
        // emplace leaves an existing entry alone, so on a duplicate the map keeps the earlier one.
        if (!byType.emplace(type, entry).second)
            Log::Error(fmt::format("there are two effects {}: the first one holds", EnumText(type)));
        const AssetReference<Template>& reference = entry.particleReference;
        // Kinds that share a template share one pool, sized by the entry that came first. An entry
        // without a template gets no pool but stays in the map, so looking it up doesn't throw.
        if (!reference.IsSet() || _poolSystem->PoolsContainer().ExistSceneObjectPool(reference.name)) continue;
        _poolSystem->PoolsContainer().CreateObjectPool(reference, entry.poolNumberElements, parent);
        _unread.push_back(reference);
    }
}

// One in a frame while the game loads, so that the first effect of a kind isn't late.
Routine ParticlesManager::ReadTemplates() {
    // Works from the back, so the template queued last is loaded first. The entry is removed only
    // after its Load call, as the loop's step comes after the body.
    for (; !_unread.empty(); _unread.pop_back()) {
        co_await NextFrame();
        _unread.back().Load();
    }
}

// The answer refers into the map, whose entries stay where they are when others are added.
const AssetReference<Template>& ParticlesManager::GetParticleFx(EParticleType type) const {
    return EntryOf(_fxEntriesByType, type).particleReference;
}
const AssetReference<Template>& ParticlesManager::GetMergeFx(EMergeType type) const {
    return EntryOf(_mergeEntriesByType, type).particleReference;
}

// --- spawning
Task<Ref<SceneObject>> ParticlesManager::SpawnParticle(EParticleType type, Vec3 position, float removeDelay) {
    co_return co_await GetParticle(GetParticleFx(type), position, removeDelay);
}

Task<Ref<SceneObject>> ParticlesManager::SpawnColorParticle(EParticleType type, Material* pieceMaterial,
                                                            Color pieceColor, Vec3 position, float removeDelay) {
    co_return co_await GetParticleColor(GetParticleFx(type), pieceMaterial, pieceColor, position, removeDelay);
}

Task<Ref<SceneObject>> ParticlesManager::SpawnMergeParticle(EMergeType type, Material* pieceMaterial, Color pieceColor,
                                                            Vec3 position, float removeDelay) {
    co_return co_await GetParticleColor(GetMergeFx(type), pieceMaterial, pieceColor, position, removeDelay);
}

Task<Ref<SceneObject>> ParticlesManager::SpawnClearScoreFeedback(EClearScoreFeedbackType type, Vec3 position,
                                                                 float removeDelay) {
    const AssetReference<Template>& reference = EntryOf(_clearScoreEntryByType, type).particleReference;
    // This kind may be authored without a template; the caller then gets null and not an error.
    if (!reference.IsSet()) co_return nullptr;
    co_return co_await GetParticle(reference, position, removeDelay);
}

// Takes the reference by value, so the coroutine has its own copy to use after a wait.
Task<Ref<SceneObject>> ParticlesManager::GetParticle(AssetReference<Template> reference, Vec3 position,
                                                     float removeDelay) {
    const Ref<SceneObject> particle = co_await _poolSystem->PoolsContainer().SpawnSceneObject(reference.name, position);
    // The delay counts from the moment the instance is there, not from the request. At 0 or below
    // nothing is booked, and the caller has to call RemoveParticle.
    if (removeDelay > 0) RemoveParticle(particle, removeDelay);
    co_return particle;
}

Task<Ref<SceneObject>> ParticlesManager::GetParticleColor(AssetReference<Template> reference, Material* pieceMaterial,
                                                          Color pieceColor, Vec3 position, float removeDelay) {
    const Ref<SceneObject> particle = co_await GetParticle(std::move(reference), position, removeDelay);
    // The material is a bare pointer used after the wait, so it must live until the instance has
    // arrived.
    PlayColor(particle, pieceMaterial, pieceColor);
    co_return particle;
}

void ParticlesManager::PlayColor(const Ref<SceneObject>& particle, Material* pieceMaterial, const Color& pieceColor) {
    if (!particle) return;
    // An instance may hold several of these components, or none, in which case nothing is tinted
    // or played here.
    for (ParticleColorFx* effect : particle->GetComponentsWithin<ParticleColorFx>())
        effect->Play(pieceMaterial, pieceColor);
}

// --- the way back
void ParticlesManager::RemoveParticle(const Ref<SceneObject>& particle, float delay) {
    if (!particle) return;
    // Happens at once and not after the delay, so a layer given to the instance earlier is lost
    // right away.
    SceneObjectExtensions::SetLayerRecursive(*particle, 0);
    _poolSystem->PoolsContainer().ReleaseSceneObject(particle, delay);
}

void ParticlesManager::ReleasePoolParticles() {
    // May be called before the systems are ready, when there is no pool system yet and nothing to
    // release.
    if (_poolSystem) _poolSystem->PoolsContainer().ReleaseAllIntances();
}
