/*
 * Creates the sparks in both directions as children of its owner and keeps each in a list while it
 * flies. World positions are turned into UI positions first, because the sparks live on the UI.
 * When a spark arrives, it leaves its list, gets time to fade and only then is the caller's
 * callback run. ClearParticles removes those still in flight, whose callbacks then don't run.
 */
#include "shooter/orb/OrbProjectilesController.h"

#include "presentation/camera/RigCameraController.h"
#include "shooter/orb/OrbProjectileToOrbFX.h"
#include "shooter/orb/OrbProjectileToPieceFX.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(OrbProjectilesController);

// Goes from world to screen through the camera, then from screen to UI.
Vec3 OrbProjectilesController::GetUiPositionFromWorldPos(const Vec3& worldPos, const RigCameraController& camera) {
    return UiSystem::ScreenToUi(camera.GetWorldToScreenPoint(worldPos));
}

void OrbProjectilesController::PlayMergeToOrbFeedback(const Vec3& worldPos, const RigCameraController& camera,
                                                      int valueToAdd, int chainCount, int tierPieceCreated,
                                                      std::function<void(int)> onFinish) {
    OrbProjectileToOrbFX& spark = Instantiate(*_orbProjectileToOrbFXTemplate, &Owner());
    spark.Owner().SetPosition(GetUiPositionFromWorldPos(worldPos, camera));
    // Listed before Init, so that the arrival callback finds the entry to erase however soon it
    // comes.
    _toOrbParticles.push_back(spark);
    spark.Init(Vec3(0), Owner(), chainCount, tierPieceCreated,
               [this, flying = Ref(spark), valueToAdd, onFinish = std::move(onFinish)] {
                   // From here on the spark is out of reach of ClearParticles and fades by itself.
                   std::erase(_toOrbParticles, flying);
                   flying->Owner().DestroyAfter(kFadeTime);
                   onFinish(valueToAdd);
               });
}

void OrbProjectilesController::PlayOrbConvertingPieceFeedback(Piece& piece, const PieceLayerDef& layer,
                                                              const RigCameraController& camera, ConvertCall onFinish) {
    // The orb is this object's own position, which is already on the UI and needs no conversion.
    PlayElementConvertingPieceFeedback(Owner().Position(), true, piece, layer, camera, std::move(onFinish));
}

void OrbProjectilesController::PlayPresentBoxConvertingPieceFeedback(const Vec3& originWorldPos, Piece& piece,
                                                                     const PieceLayerDef& layer,
                                                                     const RigCameraController& camera,
                                                                     ConvertCall onFinish) {
    // The present lies in the world, so its position is converted; the false flag lets the spark
    // keep that start instead of moving to the parent's origin.
    PlayElementConvertingPieceFeedback(GetUiPositionFromWorldPos(originWorldPos, camera), false, piece, layer, camera,
                                       std::move(onFinish));
}

void OrbProjectilesController::PlayElementConvertingPieceFeedback(const Vec3& start, bool spawnsFromOrb, Piece& piece,
                                                                  const PieceLayerDef& layer,
                                                                  const RigCameraController& camera,
                                                                  ConvertCall onFinish) {
    OrbProjectileToPieceFX& spark = Instantiate(*_orbProjectileToPieceFXTemplate, &Owner());
    spark.Owner().SetPosition(start);
    _toPieceParticles.push_back(spark);
    spark.Init(spawnsFromOrb, piece, layer, camera, Owner(),
               [this, flying = Ref(spark), onFinish = std::move(onFinish)](const Ref<Piece>& target,
                                                                           const PieceLayerDef& newLayer) {
                   // Erased before onFinish, so a callback that clears the sparks doesn't meet
                   // this one again.
                   std::erase(_toPieceParticles, flying);
                   flying->Owner().DestroyAfter(kFadeTime);
                   onFinish(target, newLayer);
               });
}

void OrbProjectilesController::ClearParticles() {
    // The member list is emptied before the loop, so nothing that happens during destruction can
    // change the list being walked.
    for (const auto& spark : std::exchange(_toOrbParticles, {}))
        if (spark) spark->Owner().Destroy();
    for (const auto& spark : std::exchange(_toPieceParticles, {})) {
        if (!spark) continue;
        // Stops the flight and frees the reserved ball, which would otherwise stay reserved after
        // its spark is gone.
        spark->Deinit();
        spark->Owner().Destroy();
    }
}
