#pragma once
#include "engine/physics/bullet/Bullet.h"

// Works out the impulses of contacts and joints as the library does, step by step, on a third of the numbers: all that
// moves on a board moves in its plane and turns in it. Whatever moves out of the plane is left to the library.
class PlanarSolver : public btSequentialImpulseConstraintSolver {
private:
    btScalar solveGroupCacheFriendlyIterations(btCollisionObject** bodies, int bodyCount,
                                               btPersistentManifold** manifolds, int manifoldCount,
                                               btTypedConstraint** joints, int jointCount,
                                               const btContactSolverInfo& info, btIDebugDraw* drawer) override;

    // Speeds in the plane and the turn in it, worked out together.
    using Motion = float __attribute__((vector_size(16)));

    // Two bodies that push each other along a line, at a point of theirs.
    struct Push {
        Motion lineA, lineB;      // what of their motion goes along it
        Motion gainA, gainB;      // by a push of one
        float wanted, give;       // the speed to reach, and how soft it is
        float weight, lightness;  // the mass that it moves, and one by that
        float impulse;
        float friction;  // of two that rub, whose impulse is bounded by that of their contact
        int contact;
        std::uint16_t a, b;
    };
    struct Tie : Push {  // of a joint, which may pull as well
        float least, most;
        int rounds, row;
    };

    bool IsPlanar(const btContactSolverInfo& info) const;
    Push Read(const btSolverConstraint& row) const;
    void Read(const btConstraintArray& rows, std::vector<Push>& pushes) const;
    int ReadJoints();                                    // how many rounds they need
    float Resolve(Push& push, float least, float most);  // by how much it changes their speed
    float IterateJoints(int round);                      // the largest change
    float IterateContacts();
    void WriteBack();

    std::vector<Motion> _motions;
    std::vector<Push> _contacts, _rubs;
    std::vector<Tie> _ties;
};
