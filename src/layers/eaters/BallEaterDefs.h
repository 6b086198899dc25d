#pragma once
#include "pieces/PieceValue.h"
#include "pieces/layers/definitions/PieceLayerDef.h"

// What swallows balls of given numbers, one after the other, until it has had them all.
class PieceLayerBallEaterDefBase : public PieceLayerDef {
public:
    bool Kinematic() const { return _kinematic; }  // stands where it is
    const std::vector<PieceValue>& BallsToEat() const { return _ballsToEat; }
    std::vector<PieceValue>& BallsToEat() { return _ballsToEat; }
    void Setup(bool kinematic) { _kinematic = kinematic, _ballsToEat.clear(); }

    bool IsOK() const override { return !_ballsToEat.empty(); }

    FIELDS(_kinematic, _ballsToEat)

private:
    bool _kinematic = false;
    std::vector<PieceValue> _ballsToEat;
};

class PieceLayerBallEaterDef
    : public LayerDefOf<PieceLayerBallEaterDef, PieceLayerTypes::Lock, PieceLayerBallEaterDefBase> {
public:
    bool RoomLock() const { return _roomLock; }  // opened by its room's goals, and eats nothing
    void SetAsRoomLock(bool isRoomLock) { _roomLock = isRoomLock; }
    FIELDS_OF(PieceLayerBallEaterDefBase, _roomLock)

private:
    bool _roomLock = false;
};

class PieceLayerPigDef : public LayerDefOf<PieceLayerPigDef, PieceLayerTypes::Pig, PieceLayerBallEaterDefBase> {};

class PieceLayerPresentBoxDef
    : public LayerDefOf<PieceLayerPresentBoxDef, PieceLayerTypes::PresentBox, PieceLayerBallEaterDefBase> {
public:
    int ConvertAmount() const { return _convertAmount; }  // of pieces that become power-ups when it opens
    FIELDS_OF(PieceLayerBallEaterDefBase, _convertAmount)

private:
    int _convertAmount = 2;
};
