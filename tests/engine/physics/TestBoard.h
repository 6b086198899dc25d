#pragma once
#include "engine/base/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/BoxCollider.h"
#include "engine/physics/colliders/SphereCollider.h"

// A walled board, 7 units wide, that is filled with random balls and boxes as a level would.
struct TestBoard {
    static constexpr int kPieceLayer = 16, kBorderLayer = 10;

    explicit TestBoard(std::uint64_t seed) : random(seed) {
        Wall({0, -1, 0}, {12, 2, 4});
        Wall({-4.5f, 12, 0}, {2, 28, 4});
        Wall({4.5f, 12, 0}, {2, 28, 4});
    }
    ~TestBoard() { root.Destroy(); }

    SceneObject& Wall(const Vec3& position, const Vec3& size) {
        SceneObject& wall = SceneObject::Create("wall", &root);
        wall.SetLayer(kBorderLayer);
        wall.SetPosition(position);
        wall.AddComponent<BoxCollider>().SetSize(size);
        return wall;
    }

    RigidBody& Piece(const Vec3& position, float size, bool isBox = false) {
        SceneObject& object = SceneObject::Create("piece", &root);
        object.SetPosition(position);
        object.SetLocalScale(Vec3(size));
        auto& body = object.AddComponent<RigidBody>();
        body.SetMass(isBox ? 15 : 10 + 20 * (size - 0.8f) / 0.7f);
        body.SetDrag(0.15f);
        body.SetAngularDrag(1);
        body.SetFreezes(Freeze::PositionZ);
        SceneObject& holder = SceneObject::Create("collider", &object);
        holder.SetLayer(kPieceLayer);
        if (isBox)
            holder.AddComponent<BoxCollider>().SetSize(Vec3(1 / 1.1f));
        else
            holder.AddComponent<SphereCollider>();
        pieces.push_back(&body);
        return body;
    }

    void Fill(int count) {
        float y = 0.8f;
        while (count > 0) {
            for (float x = -3.4f; count > 0; --count) {
                const float share = Share(), size = 0.8f + 0.7f * share * share * share;
                if (x + size > 3.4f) break;
                Piece({x + size / 2, y, 0}, size, Share() < 0.15f);
                x += size + 0.05f;
            }
            y += 1.5f;
        }
    }

    RigidBody& Shoot() {
        RigidBody& ball = Piece({-3 + 6 * Share(), 17, 0}, 0.8f + 0.4f * Share());
        ball.SetVelocity({0, -15, 0});
        return ball;
    }

    bool IsAsleep() const { return std::ranges::all_of(pieces, &RigidBody::IsSleeping); }
    float Share() {
        random = random * 6364136223846793005ull + 1442695040888963407ull;
        return float(random >> 40) / float(1 << 24);
    }

    SceneObject& root = SceneObject::Create("board");
    std::vector<RigidBody*> pieces;
    std::uint64_t random;
};
