#pragma once

#include <btBulletDynamicsCommon.h>

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace engine {

inline btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quaternion q) { return {q.x, q.y, q.z, q.w}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

// Bullet's world and everything that ties it to the scene.
class PhysicsWorld {
public:
    // One body of Bullet: a collider, or all solid colliders of a dynamic rigid body.
    struct Solid {
        std::uint64_t number = 0;  // in the order of making; events are told in it
        SceneObject* object = nullptr;
        RigidBody* body = nullptr;
        std::vector<Collider*> parts;
        std::vector<std::unique_ptr<btCollisionShape>> shapes;
        std::unique_ptr<btRigidBody> bullet;
        std::uint32_t moveCount = 0;
        Vector3 position, scale;
        Quaternion rotation;
        bool dynamic = false;

        Collider* Part(int index) const {
            return parts[index >= 0 && index < static_cast<int>(parts.size()) ? static_cast<std::size_t>(index) : 0];
        }
    };

    static PhysicsWorld& Get();
    PhysicsWorld();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Rebuild(RigidBody& body);
    void Step();
    void ShowBetweenSteps();
    void TakeBackShown();
    void Reset();

    // Takes over where code has put things.
    void Follow();
    btDiscreteDynamicsWorld& Bullet() { return *m_world; }

    std::vector<StepSmoothing*> smoothed;
    Vector3 gravity{0, -9.81F, 0};
    float frameShare = 1;

private:
    struct Meeting {
        Ref<Collider> a, b;
        bool trigger = false;
        bool operator==(const Meeting&) const = default;
    };
    using PairKey = std::pair<std::uint64_t, std::uint64_t>;

    void Build(SceneObject& object, RigidBody* body, std::vector<Collider*> parts, bool dynamic);
    void Drop(Solid& solid);
    Solid* Of(const Collider& collider);
    void PushSpeeds();
    void PullPlaces();
    void FindMeetings(std::map<PairKey, Meeting>& now, std::map<PairKey, CollisionInfo>& hits) const;
    void TellMeetings();
    void SweepTriggers(std::map<PairKey, Meeting>& now);
    static void Place(Solid& solid);

    std::unique_ptr<btDefaultCollisionConfiguration> m_configuration;
    std::unique_ptr<btCollisionDispatcher> m_dispatcher;
    std::unique_ptr<btBroadphaseInterface> m_broadphase;
    std::unique_ptr<btSequentialImpulseConstraintSolver> m_solver;
    std::unique_ptr<btOverlapFilterCallback> m_filter;
    std::unique_ptr<btDiscreteDynamicsWorld> m_world;
    std::vector<std::unique_ptr<Solid>> m_solids;
    std::map<PairKey, Meeting> m_meetings;
    std::uint64_t m_nextNumber = 1;
    double m_stepTime = 0;
};

}  // namespace engine
