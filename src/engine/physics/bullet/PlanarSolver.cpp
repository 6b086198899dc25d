#include "engine/physics/bullet/PlanarSolver.h"

namespace {
constexpr float kUnnoticed = 0.002f;  // units per second: when no speed changes by more, it is good
}

bool PlanarSolver::IsPlanar(const btContactSolverInfo& info) const {
    constexpr int kOtherOrders = SOLVER_RANDMIZE_ORDER | SOLVER_INTERLEAVE_CONTACT_AND_FRICTION_CONSTRAINTS;
    if (m_tmpSolverContactRollingFrictionConstraintPool.size() || info.m_solverMode & kOtherOrders) return false;
    if (m_tmpSolverBodyPool.size() > 0xFFFF) return false;
    for (int i = 0; i < m_tmpSolverBodyPool.size(); ++i) {
        const btSolverBody& body = m_tmpSolverBodyPool[i];
        const btVector3 &turns = body.internalGetAngularFactor(), &lightness = body.internalGetInvMass();
        if (!lightness.isZero() && (lightness.z() != 0 || turns.x() != 0 || turns.y() != 0)) return false;
    }
    return true;
}

PlanarSolver::Push PlanarSolver::Read(const btSolverConstraint& row) const {
    const auto gain = [&](const btVector3& line, int body, const btVector3& turn) {
        const btVector3 speed = line * m_tmpSolverBodyPool[body].internalGetInvMass();
        return Motion{speed.x(), speed.y(), turn.z()};
    };
    const btVector3 &a = row.m_contactNormal1, &b = row.m_contactNormal2;
    return {{a.x(), a.y(), row.m_relpos1CrossNormal.z()},
            {b.x(), b.y(), row.m_relpos2CrossNormal.z()},
            gain(a, row.m_solverBodyIdA, row.m_angularComponentA),
            gain(b, row.m_solverBodyIdB, row.m_angularComponentB),
            row.m_rhs,
            row.m_cfm,
            row.m_jacDiagABInv,
            1 / row.m_jacDiagABInv,
            row.m_appliedImpulse,
            row.m_friction,
            row.m_frictionIndex,
            std::uint16_t(row.m_solverBodyIdA),
            std::uint16_t(row.m_solverBodyIdB)};
}

void PlanarSolver::Read(const btConstraintArray& rows, std::vector<Push>& pushes) const {
    pushes.resize(rows.size());
    for (int i = 0; i < rows.size(); ++i) pushes[i] = Read(rows[i]);
}

// A joint also holds its bodies in the plane, which they can't leave anyway.
int PlanarSolver::ReadJoints() {
    const auto isNothing = [](const Motion& line) { return line[0] == 0 && line[1] == 0 && line[2] == 0; };
    int rounds = 0;
    _ties.clear();
    for (int i = 0; i < m_tmpSolverNonContactConstraintPool.size(); ++i) {
        const btSolverConstraint& row = m_tmpSolverNonContactConstraintPool[i];
        const Push push = Read(row);
        if (row.m_jacDiagABInv == 0 || (isNothing(push.gainA) && isNothing(push.gainB))) continue;
        _ties.push_back({push, row.m_lowerLimit, row.m_upperLimit, row.m_overrideNumSolverIterations, i});
        rounds = std::max(rounds, _ties.back().rounds);
    }
    return rounds;
}

inline float PlanarSolver::Resolve(Push& push, float least, float most) {
    Motion &a = _motions[push.a], &b = _motions[push.b];
    const Motion along = push.lineA * a + push.lineB * b;
    const float speed = along[0] + along[1] + along[2];
    const float free = push.impulse + push.wanted - push.impulse * push.give - speed * push.weight;
    const float impulse = std::min(std::max(free, least), most);
    const float change = impulse - std::exchange(push.impulse, impulse);
    a += push.gainA * change;
    b += push.gainB * change;
    return std::abs(change) * push.lightness;
}

float PlanarSolver::IterateJoints(int round) {
    float most = 0;
    for (Tie& tie : _ties)
        if (round < tie.rounds) most = std::max(most, Resolve(tie, tie.least, tie.most));
    return most;
}

float PlanarSolver::IterateContacts() {
    float most = 0;
    for (Push& push : _contacts) most = std::max(most, Resolve(push, 0, 1e10f));
    for (Push& rub : _rubs) {
        const float pressure = _contacts[rub.contact].impulse;
        if (pressure > 0) most = std::max(most, Resolve(rub, -rub.friction * pressure, rub.friction * pressure));
    }
    return most;
}

void PlanarSolver::WriteBack() {
    for (int i = 0; i < m_tmpSolverBodyPool.size(); ++i) {
        const Motion& motion = _motions[i];
        m_tmpSolverBodyPool[i].internalGetDeltaLinearVelocity().setValue(motion[0], motion[1], 0);
        m_tmpSolverBodyPool[i].internalGetDeltaAngularVelocity().setValue(0, 0, motion[2]);
    }
    for (const Tie& tie : _ties) m_tmpSolverNonContactConstraintPool[tie.row].m_appliedImpulse = tie.impulse;
    for (std::size_t i = 0; i < _contacts.size(); ++i)
        m_tmpSolverContactConstraintPool[int(i)].m_appliedImpulse = _contacts[i].impulse;
    for (std::size_t i = 0; i < _rubs.size(); ++i)
        m_tmpSolverContactFrictionConstraintPool[int(i)].m_appliedImpulse = _rubs[i].impulse;
}

btScalar PlanarSolver::solveGroupCacheFriendlyIterations(btCollisionObject** bodies, int bodyCount,
                                                         btPersistentManifold** manifolds, int manifoldCount,
                                                         btTypedConstraint** joints, int jointCount,
                                                         const btContactSolverInfo& info, btIDebugDraw* drawer) {
    if (!IsPlanar(info))
        return btSequentialImpulseConstraintSolver::solveGroupCacheFriendlyIterations(
            bodies, bodyCount, manifolds, manifoldCount, joints, jointCount, info, drawer);
    solveGroupCacheFriendlySplitImpulseIterations(bodies, bodyCount, manifolds, manifoldCount, joints, jointCount, info,
                                                  drawer);
    _motions.resize(m_tmpSolverBodyPool.size());
    for (int i = 0; i < int(_motions.size()); ++i) {
        btSolverBody& body = m_tmpSolverBodyPool[i];
        const btVector3& speed = body.internalGetDeltaLinearVelocity();
        _motions[i] = {speed.x(), speed.y(), body.internalGetDeltaAngularVelocity().z()};
    }
    Read(m_tmpSolverContactConstraintPool, _contacts);
    Read(m_tmpSolverContactFrictionConstraintPool, _rubs);
    const int rounds = std::max(info.m_numIterations, ReadJoints());
    for (int i = 0; i < rounds; ++i) {
        const float byJoints = IterateJoints(i), byContacts = i < info.m_numIterations ? IterateContacts() : 0;
        if (std::max(byJoints, byContacts) <= kUnnoticed) break;
    }
    WriteBack();
    return 0;
}
