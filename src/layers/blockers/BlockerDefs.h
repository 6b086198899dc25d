/*
 * Holds the level data of the blockers, apart from the layers that act on it. LayerDefOf ties a
 * class to one PieceLayerTypes value and, where given, to a base with shared data. Boxes share the
 * half flag that way, and divisible blockers the mark of having come from another. Many classes
 * are empty, since their type alone tells them apart. FIELDS and FIELDS_OF list the members that
 * belong to the stored data, so a new member has to be added there to be kept.
 */
#pragma once
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"

// --- boxes
class PieceLayerBaseBoxDef : public PieceLayerBlockerDef {
public:
    bool Half() const { return _half; }  // drawn and solid as half a box
    void SetHalf(bool half) { _half = half; }
    FIELDS_OF(PieceLayerBlockerDef, _half)

private:
    bool _half = false;
};
// The three boxes differ in type alone. PieceLayerBaseBox reads the half flag of each in the same
// way.
class PieceLayerBoxDef : public LayerDefOf<PieceLayerBoxDef, PieceLayerTypes::Box, PieceLayerBaseBoxDef> {};
class PieceLayerPaperBoxDef
    : public LayerDefOf<PieceLayerPaperBoxDef, PieceLayerTypes::PaperBox, PieceLayerBaseBoxDef> {};
class PieceLayerFanDef : public LayerDefOf<PieceLayerFanDef, PieceLayerTypes::Fan, PieceLayerBaseBoxDef> {};

// Nothing breaks it.
class PieceLayerBoxMetalDef : public LayerDefOf<PieceLayerBoxMetalDef, PieceLayerTypes::BoxMetal> {
public:
    // Goes to the piece as its scale when the layer is enabled, so 1 is the normal size and 2 is
    // twice as large.
    float Size() const { return _size; }
    void SetSize(float size) { _size = size; }
    // Kept here a second time, because the metal box does not derive from PieceLayerBaseBoxDef.
    bool Half() const { return _half; }
    void SetHalf(bool half) { _half = half; }

    std::string GetName() const override;

    // No blocker base is named for this class, so its own two members are the whole list.
    FIELDS(_size, _half)

private:
    float _size = 1;
    bool _half = false;
};

// --- what falls in two when it is hit
class PieceLayerDivisibleBlockerDef : public PieceLayerBlockerDef {
public:
    // Not listed as a field, so code that makes such a blocker has to set it each time.
    bool CreatedFromOtherRock() const { return _createdFromOtherRock; }
    void SetCreatedFromOtherRock(bool created) { _createdFromOtherRock = created; }

private:
    bool _createdFromOtherRock = false;  // never from a file
};
class PieceLayerRockDef : public LayerDefOf<PieceLayerRockDef, PieceLayerTypes::Rock, PieceLayerDivisibleBlockerDef> {};
class PieceLayerYarnBallDef
    : public LayerDefOf<PieceLayerYarnBallDef, PieceLayerTypes::YarnBall, PieceLayerDivisibleBlockerDef> {};

// --- what holds a ball
class PieceLayerIceDef : public LayerDefOf<PieceLayerIceDef, PieceLayerTypes::Ice, PieceLayerBlockerDef> {};
class PieceLayerCageDef : public LayerDefOf<PieceLayerCageDef, PieceLayerTypes::Cage, PieceLayerBlockerDef> {};

// --- the others
class PieceLayerBarrelDef : public LayerDefOf<PieceLayerBarrelDef, PieceLayerTypes::Barrel, PieceLayerBlockerDef> {};
class PieceLayerTrunkDef : public LayerDefOf<PieceLayerTrunkDef, PieceLayerTypes::Trunk, PieceLayerBlockerDef> {};
class PieceLayerBombDef : public LayerDefOf<PieceLayerBombDef, PieceLayerTypes::Bomb, PieceLayerBlockerDef> {};
class PieceLayerTNTDef : public LayerDefOf<PieceLayerTNTDef, PieceLayerTypes::TNT, PieceLayerBlockerDef> {};
class PieceLayerGrassDef : public LayerDefOf<PieceLayerGrassDef, PieceLayerTypes::Grass, PieceLayerBlockerDef> {};
class PieceLayerBirdCageDef
    : public LayerDefOf<PieceLayerBirdCageDef, PieceLayerTypes::BirdCage, PieceLayerBlockerDef> {};
class PieceLayerButterflyDef
    : public LayerDefOf<PieceLayerButterflyDef, PieceLayerTypes::Butterfly, PieceLayerBlockerDef> {};
class PieceLayerWaterBottleDef
    : public LayerDefOf<PieceLayerWaterBottleDef, PieceLayerTypes::WatterBottle, PieceLayerBlockerDef> {};
class PieceLayerWaterSpongeDef
    : public LayerDefOf<PieceLayerWaterSpongeDef, PieceLayerTypes::WaterSponge, PieceLayerBlockerDef> {};

// One of a block of bricks.
class PieceLayerBricksDef : public LayerDefOf<PieceLayerBricksDef, PieceLayerTypes::Bricks, PieceLayerBlockerDef> {
public:
    // There is no setter, so a value can come only through the listed field; until then it is zero
    // on all axes.
    const Vec3& Scale() const { return scale; }
    FIELDS_OF(PieceLayerBlockerDef, scale)

private:
    Vec3 scale{0};
};

// One cell of a flower box; its lead holds the group together.
class PieceLayerFlowerBoxDef
    : public LayerDefOf<PieceLayerFlowerBoxDef, PieceLayerTypes::FlowerBox, PieceLayerBlockerDef> {};

class PieceLayerFlowerBoxLeadDef : public LayerDefOf<PieceLayerFlowerBoxLeadDef, PieceLayerTypes::FlowerBoxLead> {
public:
    int Health() const { return _health; }
    void SetHealth(int health) { _health = health; }
    // The ids are kept in the order they were added, and an id added twice is listed twice.
    const std::vector<int>& MembersID() const { return _membersID; }
    void AddMemberID(int id) { _membersID.push_back(id); }
    void RemoveMemberID(int id);
    void ClearMemberID() { _membersID.clear(); }

    // A new lead has 5 health but no members, so it is not OK until AddMemberID is called. It
    // stops being OK when its health drops to 0 or its last member is removed.
    bool IsOK() const override { return _health > 0 && !_membersID.empty(); }

    FIELDS(_health, _membersID)

private:
    int _health = 5;
    std::vector<int> _membersID;
};
