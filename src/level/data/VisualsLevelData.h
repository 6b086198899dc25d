/*
 * Holds the timings, curves and explosion values for the effects at the start and end of a level,
 * as plain structs with defaults and no behaviour. Each nested struct groups the values of one
 * effect, and the outer one combines them with single values. Every member also stands in the
 * FIELDS list of its struct, so a new one has to be entered in both places.
 */
#pragma once
#include "engine/animation/AnimationCurve.h"

class Texture;

// How a level begins and ends for the eye.
struct VisualsLevelData {
    struct EndLevelPieceAnimData {
        float waitTime = 1, transitionTime = 1;
        AnimationCurve ballAnimCurve;
        FIELDS(waitTime, transitionTime, ballAnimCurve)
    };
    struct BoardDeathAnimData {  // grey sweeps down the board
        Link<Texture> noiseTexture;
        Vec4 offsetTiling{0};
        float fadeTime = 0, boardDeathAnimTime = 0.5f;
        AnimationCurve boardDeathAnimCurve;
        FIELDS(noiseTexture, offsetTiling, fadeTime, boardDeathAnimTime, boardDeathAnimCurve)
    };
    struct DeathAndCotinueAnimData {
        float percentageBallsToDelete = 0, timeBetweenExplosions = 0.2f, explosionForce = 1000, explosionRadius = 2;
        FIELDS(percentageBallsToDelete, timeBetweenExplosions, explosionForce, explosionRadius)
    };

    float holeLength = 2;
    EndLevelPieceAnimData startLevelBallFirstAnim, startLevelBallLastAnim, endLevelBallFirstAnim, endLevelBallLastAnim;
    float timeToDestroyTarget = 1, destroyPiecesLowerThanTier = 5;
    float endLevelCameraWaitTime = 1, cameraTransitionToNextLevelTime = 1;
    BoardDeathAnimData boardDeathAnimData;
    DeathAndCotinueAnimData deathAndCotinueAnimData;
    // Independent of the member of the same name in DeathAndCotinueAnimData: both start at 0.2,
    // but changing one leaves the other.
    float timeBetweenExplosions = 0.2f;

    FIELDS(holeLength, startLevelBallFirstAnim, startLevelBallLastAnim, endLevelBallFirstAnim, endLevelBallLastAnim,
           timeToDestroyTarget, destroyPiecesLowerThanTier, endLevelCameraWaitTime, cameraTransitionToNextLevelTime,
           boardDeathAnimData, deathAndCotinueAnimData, timeBetweenExplosions)
};
