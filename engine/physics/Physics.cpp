#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/PhysicsWorld.h"

namespace engine {

namespace {

struct Wanted {
    std::uint32_t layers;
    Triggers triggers;
    bool Takes(const btCollisionObject* object) const {
        const auto& solid = *static_cast<const PhysicsWorld::Solid*>(object->getUserPointer());
        const Collider& first = *solid.parts.front();
        return (layers >> (first.Object().Layer() & 31) & 1) && (triggers == Triggers::Include || !first.IsTrigger());
    }
};

Collider* PartOf(const btCollisionObject* object, int index) {
    return static_cast<const PhysicsWorld::Solid*>(object->getUserPointer())->Part(index);
}

void Sort(std::vector<CastHit>& hits) { std::ranges::sort(hits, {}, &CastHit::distance); }

}  // namespace

float Physics::FrameShare() { return PhysicsWorld::Get().frameShare; }
void Physics::SetGravity(Vector3 gravity) { PhysicsWorld::Get().gravity = gravity; }

std::vector<CastHit> Physics::RayCastAll(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                         Triggers triggers) {
    PhysicsWorld::Get().Follow();
    const Vector3 way = direction.Normalized() * length;
    struct Collect : btCollisionWorld::RayResultCallback {
        Wanted wanted;
        float length;
        Vector3 origin, way;
        std::vector<CastHit> hits;
        Collect(Wanted w, float l, Vector3 o, Vector3 d) : wanted(w), length(l), origin(o), way(d) {}
        bool needsCollision(btBroadphaseProxy* proxy) const override {
            return wanted.Takes(static_cast<btCollisionObject*>(proxy->m_clientObject));
        }
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool inWorldSpace) override {
            const btVector3 normal =
                inWorldSpace ? result.m_hitNormalLocal
                             : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
            const int part = result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0;
            hits.push_back({PartOf(result.m_collisionObject, part), length * result.m_hitFraction,
                            origin + way * result.m_hitFraction, FromBullet(normal)});
            return m_closestHitFraction;  // goes on to the others
        }
    } collect({layers, triggers}, length, origin, way);
    if (way != Zero3) PhysicsWorld::Get().Bullet().rayTest(ToBullet(origin), ToBullet(origin + way), collect);
    Sort(collect.hits);
    return std::move(collect.hits);
}

std::optional<CastHit> Physics::RayCast(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                        Triggers triggers) {
    std::vector<CastHit> hits = RayCastAll(origin, direction, length, layers, triggers);
    if (hits.empty()) return std::nullopt;
    return std::move(hits.front());
}

std::vector<CastHit> Physics::SphereCastAll(Vector3 origin, float radius, Vector3 direction, float length,
                                            std::uint32_t layers, Triggers triggers) {
    PhysicsWorld::Get().Follow();
    struct Collect : btCollisionWorld::ConvexResultCallback {
        Wanted wanted;
        float length;
        std::vector<CastHit> hits;
        Collect(Wanted w, float l) : wanted(w), length(l) {}
        bool needsCollision(btBroadphaseProxy* proxy) const override {
            return wanted.Takes(static_cast<btCollisionObject*>(proxy->m_clientObject));
        }
        btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool inWorldSpace) override {
            const btVector3 normal =
                inWorldSpace ? result.m_hitNormalLocal
                             : result.m_hitCollisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
            const int part = result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0;
            hits.push_back({PartOf(result.m_hitCollisionObject, part), length * result.m_hitFraction,
                            FromBullet(result.m_hitPointLocal), FromBullet(normal)});
            return m_closestHitFraction;
        }
    } collect({layers, triggers}, length);
    const Vector3 way = direction.Normalized() * length;
    const btSphereShape sphere(radius);
    btTransform from(btQuaternion::getIdentity(), ToBullet(origin)),
        to(btQuaternion::getIdentity(), ToBullet(origin + way));
    if (way != Zero3) PhysicsWorld::Get().Bullet().convexSweepTest(&sphere, from, to, collect);
    Sort(collect.hits);
    return std::move(collect.hits);
}

}  // namespace engine
