/*
 * Declares the service that hands out pooled effects by kind. Effects come in three families, each
 * with its own enum, authored list and map, so a kind is only looked up within its family. The
 * spawning calls are tasks: the instance arrives when the task is awaited to its end, and may be
 * null. An instance spawned without a delay stays out until RemoveParticle or ReleasePoolParticles
 * sends it back.
 */
#pragma once
#include <map>

#include "core/services/System.h"
#include "engine/assets/LoadHandle.h"
#include "engine/tasks/Routine.h"
#include "engine/tasks/Task.h"

class Material;
class SceneObjectPoolSystem;
class Template;

// Every effect of the board and the screens, by its kind. Instances are pooled.
class ParticlesManager : public Corvex::System {
public:
    // The values are written out and jump from 5 to 9, so they can't serve as indexes into a list.
    enum class EParticleType : int {
        DESTROY_PIECE = 0,
        SMOKE_PIECE = 1,
        WIN_PIECE = 2,
        REWARDED_COINS = 3,
        INTRO_LEVEL_PIECE = 4,
        BOOSTER_BACKGROUND = 5,
        IMPACT_FROM_FALL = 9,
        GRASS_DEATH = 10,
        IMPACT_WITH_STICKY_WALL = 11,
        IMPACT_WITH_WATER = 12,
        DAILY_BONUS_ITEM = 13,
        BALL_2048_CREATED = 14
    };
    // Counts from 0, so MERGE_1 has the value 0 and MERGE_5 the value 4.
    enum class EMergeType : int { MERGE_1, MERGE_2, MERGE_3, MERGE_4, MERGE_5 };
    enum class EClearScoreFeedbackType : int { SOLO, COMBO };

    // Each answers the effect once it is there; with a delay above 0 it goes back by itself.
    Task<Ref<SceneObject>> SpawnParticle(EParticleType type, Vec3 position, float removeDelay);
    // For effects whose place doesn't matter to the caller: they spawn at zero.
    Task<Ref<SceneObject>> SpawnParticle(EParticleType type, float removeDelay) {
        return SpawnParticle(type, Vec3(0), removeDelay);
    }
    Task<Ref<SceneObject>> SpawnColorParticle(EParticleType type, Material* pieceMaterial, Color pieceColor,
                                              Vec3 position, float removeDelay);
    Task<Ref<SceneObject>> SpawnColorParticle(EParticleType type, Material* pieceMaterial, Color pieceColor,
                                              float removeDelay) {
        return SpawnColorParticle(type, pieceMaterial, pieceColor, Vec3(0), removeDelay);
    }
    Task<Ref<SceneObject>> SpawnMergeParticle(EMergeType type, Material* pieceMaterial, Color pieceColor, Vec3 position,
                                              float removeDelay);
    Task<Ref<SceneObject>> SpawnClearScoreFeedback(EClearScoreFeedbackType type, Vec3 position, float removeDelay);
    void RemoveParticle(const Ref<SceneObject>& particle, float delay);
    void ReleasePoolParticles();
    void PlayColor(const Ref<SceneObject>& particle, Material* pieceMaterial, const Color& pieceColor);

    const AssetReference<Template>& GetParticleFx(EParticleType type) const;
    const AssetReference<Template>& GetMergeFx(EMergeType type) const;

    void OnAllSystemsReady() override;

    struct ParticleSystemEntry {
        AssetReference<Template> particleReference;
        // The size handed to the pool when it is created; it has no effect if an earlier entry
        // already made a pool for the same template.
        int poolNumberElements = 1;
        FIELDS(particleReference, poolNumberElements)
    };
    template <class T>
    struct SpawnEntry {
        T type{};
        ParticleSystemEntry particleSystemEntry;
        FIELDS(type, particleSystemEntry)
    };
    FIELDS(_fxEntry, _mergeEntry, _clearScoreFeebackEntry)

private:
    // The body is in the .cpp, next to the calls that instantiate it for the three families.
    template <class T>
    void CreatePools(const std::vector<SpawnEntry<T>>& entries, std::map<T, ParticleSystemEntry>& byType,
                     SceneObject& parent);
    Routine ReadTemplates();
    Task<Ref<SceneObject>> GetParticle(AssetReference<Template> reference, Vec3 position, float removeDelay);
    Task<Ref<SceneObject>> GetParticleColor(AssetReference<Template> reference, Material* pieceMaterial,
                                            Color pieceColor, Vec3 position, float removeDelay);

    std::vector<SpawnEntry<EParticleType>> _fxEntry;
    std::vector<SpawnEntry<EMergeType>> _mergeEntry;
    std::vector<SpawnEntry<EClearScoreFeedbackType>> _clearScoreFeebackEntry;
    // Filled from the lists above by CreatePools. The maps hold copies, so a later change to a
    // list doesn't reach them.
    std::map<EParticleType, ParticleSystemEntry> _fxEntriesByType;
    std::map<EMergeType, ParticleSystemEntry> _mergeEntriesByType;
    std::map<EClearScoreFeedbackType, ParticleSystemEntry> _clearScoreEntryByType;
    // Templates that got a pool but are still to be loaded; ReadTemplates empties this.
    std::vector<AssetReference<Template>> _unread;
    Ref<SceneObjectPoolSystem> _poolSystem;
};
// A kind added to one of the enums needs its name here as well, since error messages print kinds
// by name.
ENUM_NAMES(ParticlesManager::EParticleType, DESTROY_PIECE, SMOKE_PIECE, WIN_PIECE, REWARDED_COINS, INTRO_LEVEL_PIECE,
           BOOSTER_BACKGROUND, IMPACT_FROM_FALL, GRASS_DEATH, IMPACT_WITH_STICKY_WALL, IMPACT_WITH_WATER,
           DAILY_BONUS_ITEM, BALL_2048_CREATED)
ENUM_NAMES(ParticlesManager::EMergeType, MERGE_1, MERGE_2, MERGE_3, MERGE_4, MERGE_5)
ENUM_NAMES(ParticlesManager::EClearScoreFeedbackType, SOLO, COMBO)
