#pragma once
#include "boosters/kinds/BoosterData.h"

class CannonProjectile;

namespace Boosters {

// Smashes one piece.
class BoosterDataHammer : public BoosterData {
public:
    FIELDS_OF(BoosterData)

protected:
    TriggerTypes Blow() const override { return TriggerTypes::BoosterHammer; }
    void DoCrushBoardElements(const PieceList& pieces) override;
    void GetPiecesByDepth(const Vec3& point, PieceList& pieces) const override;
};

// Clears a row or a column. Its pieces burst outwards from where the player aimed, each just before one of the two
// projectiles passes it; these are only for show.
class BoosterDataLineBlast : public BoosterData {
public:
    static constexpr float kDistanceDelay = 0.06f;  // seconds for each unit
    static constexpr float kProjectileSpeed = 15;
    static constexpr float kHorizontalAngle = 270, kVerticalAngle = 180;

    float GetShootingAngle() const {
        return Type() == BoosterTypes::VERTICAL_LINE_BLAST ? kVerticalAngle : kHorizontalAngle;
    }

    FIELDS_OF(BoosterData, _axisLength, _projectile, _projectileSpeedFactor)

protected:
    TriggerTypes Blow() const override { return TriggerTypes::BoosterLineBlast; }
    void DoCrushBoardElements(const PieceList& pieces) override;
    void GetPiecesByDepth(const Vec3& point, PieceList& pieces) const override;

private:
    void SendTriggerWithDelay(const Ref<Piece>& piece, float delay);
    void ShootProjectile(const Vec3& origin, float angle) const;

    Vec3 _axisLength{0};  // half of the line
    Link<CannonProjectile> _projectile;
    float _projectileSpeedFactor = 1;
};

// Makes a ball the next number. The highest of each scale has none.
class BoosterDataMagicWand : public BoosterData {
public:
    FIELDS_OF(BoosterData)

protected:
    TriggerTypes Blow() const override { return TriggerTypes::BoosterMagicWand; }
    void OnTrigger() override;
    Vec3 GetTriggerPosition() const override;
    void DoCrushBoardElements(const PieceList& pieces) override;
    void GetPiecesByDepth(const Vec3& point, PieceList& pieces) const override;
    void DeselectPieces() override;

private:
    static constexpr int k2048Ball = 2048;
    bool ValidPiece(const Piece& piece) const;

    Ref<Piece> _enchanted;  // from the use on, until the wand strikes
};

}  // namespace Boosters
