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
Vector3 Physics::Gravity() { return PhysicsWorld::Get().gravity; }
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

std::vector<Collider*> Physics::OverlapSphere(Vector3 centre, float radius, std::uint32_t layers, Triggers triggers) {
    PhysicsWorld::Get().Follow();
    struct Collect : btCollisionWorld::ContactResultCallback {
        Wanted wanted;
        const btCollisionObject* self;
        std::vector<Collider*> found;
        Collect(Wanted w, const btCollisionObject* s) : wanted(w), self(s) {}
        bool needsCollision(btBroadphaseProxy* proxy) const override {
            return wanted.Takes(static_cast<btCollisionObject*>(proxy->m_clientObject));
        }
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int indexA,
                                 const btCollisionObjectWrapper* b, int, int indexB) override {
            if (point.getDistance() > 0) return 0;
            const bool first = a->getCollisionObject() == self;
            Collider* part = PartOf((first ? b : a)->getCollisionObject(), first ? indexB : indexA);
            if (std::ranges::find(found, part) == found.end()) found.push_back(part);
            return 0;
        }
    };
    btSphereShape sphere(radius);
    btCollisionObject probe;
    probe.setCollisionShape(&sphere);
    probe.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(centre)));
    Collect collect({layers, triggers}, &probe);
    PhysicsWorld::Get().Bullet().contactTest(&probe, collect);
    return std::move(collect.found);
}

void Physics::IgnoreCollision(Collider& a, Collider& b, bool ignore) {
    const auto pair = std::minmax(&a, &b);
    if (ignore)
        PhysicsWorld::Get().ignored.insert(pair);
    else
        PhysicsWorld::Get().ignored.erase(pair);
}

void Physics::IgnoreLayers(int a, int b, bool ignore) {
    auto& layers = PhysicsWorld::Get().ignoredLayers;
    const std::uint32_t bitA = 1U << (a & 31), bitB = 1U << (b & 31);
    layers[a & 31] = ignore ? layers[a & 31] | bitB : layers[a & 31] & ~bitB;
    layers[b & 31] = ignore ? layers[b & 31] | bitA : layers[b & 31] & ~bitA;
}

}  // namespace engine
