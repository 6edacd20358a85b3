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

// All hits on a way, of a ray or of something that has a size.
template <typename Callback, typename Result>
struct Collect : Callback {
    Wanted wanted;
    Vector3 origin, way;
    std::vector<CastHit> hits;

    Collect(Wanted w, Vector3 o, Vector3 d) : wanted(w), origin(o), way(d) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override {
        return wanted.Takes(static_cast<btCollisionObject*>(proxy->m_clientObject));
    }
    btScalar addSingleResult(Result& result, bool inWorldSpace) override {
        const btCollisionObject* object = nullptr;
        Vector3 point = origin + way * result.m_hitFraction;
        if constexpr (requires { result.m_hitPointLocal; }) {
            object = result.m_hitCollisionObject;
            point = FromBullet(result.m_hitPointLocal);
        } else {
            object = result.m_collisionObject;
        }
        const btVector3 normal =
            inWorldSpace ? result.m_hitNormalLocal : object->getWorldTransform().getBasis() * result.m_hitNormalLocal;
        const int part = result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0;
        hits.push_back({PartOf(object, part), way.Length() * result.m_hitFraction, point, FromBullet(normal)});
        return this->m_closestHitFraction;  // goes on to the others
    }
    std::vector<CastHit> Sorted() {
        std::ranges::sort(hits, {}, &CastHit::distance);
        return std::move(hits);
    }
};

}  // namespace

float Physics::FrameShare() { return PhysicsWorld::Get().frameShare; }
void Physics::SetGravity(Vector3 gravity) { PhysicsWorld::Get().gravity = gravity; }

std::vector<CastHit> Physics::RayCastAll(Vector3 origin, Vector3 direction, float length, std::uint32_t layers,
                                         Triggers triggers) {
    PhysicsWorld::Get().Follow();
    Collect<btCollisionWorld::RayResultCallback, btCollisionWorld::LocalRayResult> collect(
        {layers, triggers}, origin, direction.Normalized() * length);
    if (collect.way != Zero3)
        PhysicsWorld::Get().Bullet().rayTest(ToBullet(origin), ToBullet(origin + collect.way), collect);
    return collect.Sorted();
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
    Collect<btCollisionWorld::ConvexResultCallback, btCollisionWorld::LocalConvexResult> collect(
        {layers, triggers}, origin, direction.Normalized() * length);
    const btSphereShape sphere(radius);
    const btTransform from(btQuaternion::getIdentity(), ToBullet(origin)),
        to(btQuaternion::getIdentity(), ToBullet(origin + collect.way));
    if (collect.way != Zero3) PhysicsWorld::Get().Bullet().convexSweepTest(&sphere, from, to, collect);
    return collect.Sorted();
}

}  // namespace engine
