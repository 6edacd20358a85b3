#include "engine/physics/PhysicsWorld.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

[[maybe_unused]] const bool g_working = [] {
    Runtime::AddWork(FramePoint::AfterPhysicsStep, [] { PhysicsWorld::Get().Step(); });
    // Only frames see things between their steps.
    Runtime::AddWork(FramePoint::Frame, [] { PhysicsWorld::Get().ShowBetweenSteps(); });
    Runtime::AddWork(FramePoint::End, [] { PhysicsWorld::Get().TakeBackShown(); });
    Runtime::AddResetWork([] { PhysicsWorld::Get().Reset(); });
    return true;
}();

PhysicsWorld::Solid& SolidOf(const btCollisionObject* object) {
    return *static_cast<PhysicsWorld::Solid*>(object->getUserPointer());
}

// The parts of one body never do, nor do things without one.
bool MayMeet(const PhysicsWorld::Solid& a, const PhysicsWorld::Solid& b) { return a.body != b.body; }

struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        return MayMeet(SolidOf(static_cast<btCollisionObject*>(a->m_clientObject)),
                       SolidOf(static_cast<btCollisionObject*>(b->m_clientObject)));
    }
};

// Few things touch at a time. More than the pools hold come from the heap.
btDefaultCollisionConstructionInfo SmallPools() {
    btDefaultCollisionConstructionInfo pools;
    pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return pools;
}

float Average(float a, float b) { return (a + b) / 2; }

}  // namespace

PhysicsWorld& PhysicsWorld::Get() {
    static PhysicsWorld& world = *new PhysicsWorld;  // objects may go after all statics
    return world;
}

PhysicsWorld::PhysicsWorld()
    : m_configuration(std::make_unique<btDefaultCollisionConfiguration>(SmallPools())),
      m_dispatcher(std::make_unique<btCollisionDispatcher>(m_configuration.get())),
      m_broadphase(std::make_unique<btDbvtBroadphase>()),
      m_solver(std::make_unique<btSequentialImpulseConstraintSolver>()),
      m_filter(std::make_unique<Filter>()),
      m_world(std::make_unique<btDiscreteDynamicsWorld>(m_dispatcher.get(), m_broadphase.get(), m_solver.get(),
                                                        m_configuration.get())) {
    m_world->getPairCache()->setOverlapFilterCallback(m_filter.get());
    // Pairs stay in the cache while they are near each other; what may meet can change meanwhile.
    m_dispatcher->setNearCallback(
        [](btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
            const auto solid = [](const btBroadphaseProxy* proxy) -> const Solid& {
                return SolidOf(static_cast<btCollisionObject*>(proxy->m_clientObject));
            };
            if (MayMeet(solid(pair.m_pProxy0), solid(pair.m_pProxy1)))
                btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
        });
    m_world->setForceUpdateAllAabbs(false);
    m_world->setGravity({0, 0, 0});  // added to each body by itself
    gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return Average(a->getRestitution(), b->getRestitution());
    };
    gCalculateCombinedFrictionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return Average(a->getFriction(), b->getFriction());
    };
}

void PhysicsWorld::Reset() {
    gravity = {0, -9.81F, 0};
    m_meetings.clear();
    m_nextNumber = 1;
    m_stepTime = 0;
}

void PhysicsWorld::Add(Collider& collider) {
    collider.m_inWorld = true;
    RigidBody* body = collider.Body();
    if (body && !body->IsRunning()) body = nullptr;
    if (body && !body->IsKinematic() && !collider.IsTrigger())
        Rebuild(*body);
    else
        Build(collider.Object(), body, {&collider}, false);
}

void PhysicsWorld::Remove(Collider& collider) {
    if (!collider.m_inWorld) return;
    collider.m_inWorld = false;
    Solid* solid = Of(collider);
    if (!solid) return;
    if (solid->dynamic && solid->parts.size() > 1) {
        std::vector<Collider*> parts = solid->parts;
        std::erase(parts, &collider);
        SceneObject& object = *solid->object;
        RigidBody* body = solid->body;
        Drop(*solid);
        Build(object, body, std::move(parts), true);
    } else {
        Drop(*solid);
    }
}

// Takes all colliders of the body out and puts them back as they belong now.
void PhysicsWorld::Rebuild(RigidBody& body) {
    std::vector<Collider*> solid, loose;
    for (Collider* collider : body.Object().GetAllInChildren<Collider>(true)) {
        if (!collider->m_inWorld || collider->Body() != &body) continue;
        if (Solid* old = Of(*collider)) Drop(*old);
        const bool joined = body.IsRunning() && !body.IsKinematic() && !collider->IsTrigger();
        (joined ? solid : loose).push_back(collider);
    }
    RigidBody* active = body.IsRunning() ? &body : nullptr;
    if (!solid.empty()) Build(body.Object(), active, std::move(solid), true);
    for (Collider* collider : loose) Build(collider->Object(), active, {collider}, false);
}

void PhysicsWorld::Build(SceneObject& object, RigidBody* body, std::vector<Collider*> parts, bool dynamic) {
    constexpr std::size_t Most = 300;  // several times what a play has: all in one place they would take all memory
    if (m_solids.size() >= Most) return LogWarning("{} is not solid: too many things are", object.Path());
    auto solid = std::make_unique<Solid>();
    solid->number = m_nextNumber++;
    solid->object = &object;
    solid->body = body;
    solid->dynamic = dynamic;
    solid->scale = object.WorldScale();
    solid->parts = std::move(parts);

    std::vector<btTransform> places;
    for (Collider* part : solid->parts) {
        auto* shape = static_cast<btCollisionShape*>(part->MakeShape(part->Object().WorldScale()));
        if (!shape) return;
        solid->shapes.emplace_back(shape);
        const Quaternion turn = object.Rotation().Inverse();
        const Vector3 offset = turn * (part->Object().ToWorld(part->Centre()) - object.Position());
        places.emplace_back(ToBullet(turn * part->Object().Rotation()), ToBullet(offset));
    }
    btCollisionShape* whole = solid->shapes.front().get();
    if (solid->parts.size() > 1 || !(places.front() == btTransform::getIdentity())) {
        auto* compound = new btCompoundShape;
        for (std::size_t i = 0; i < places.size(); ++i) compound->addChildShape(places[i], solid->shapes[i].get());
        solid->shapes.emplace_back(compound);
        whole = compound;
    }

    const float mass = dynamic ? body->m_mass : 0;
    btVector3 inertia(0, 0, 0);
    if (dynamic) whole->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, whole, inertia);
    const Collider& first = *solid->parts.front();
    info.m_restitution = first.Bounce();
    info.m_friction = first.Friction();
    solid->bullet = std::make_unique<btRigidBody>(info);
    btRigidBody& bullet = *solid->bullet;
    bullet.setUserPointer(solid.get());
    bullet.setActivationState(DISABLE_DEACTIVATION);
    int flags = bullet.getCollisionFlags();
    if (!dynamic && body)
        flags = (flags & ~btCollisionObject::CF_STATIC_OBJECT) | btCollisionObject::CF_KINEMATIC_OBJECT;
    if (first.IsTrigger()) flags |= btCollisionObject::CF_NO_CONTACT_RESPONSE;
    bullet.setCollisionFlags(flags);
    if (dynamic && body->m_continuous) {
        btVector3 centre;
        btScalar radius = 0;
        whole->getBoundingSphere(centre, radius);
        bullet.setCcdMotionThreshold(radius * 0.5F);
        bullet.setCcdSweptSphereRadius(radius * 0.6F);
    }
    Place(*solid);
    m_world->addRigidBody(&bullet, btBroadphaseProxy::AllFilter, btBroadphaseProxy::AllFilter);
    m_solids.push_back(std::move(solid));
}

void PhysicsWorld::Drop(Solid& solid) {
    m_world->removeRigidBody(solid.bullet.get());
    std::erase_if(m_solids, [&](const auto& one) { return one.get() == &solid; });
}

PhysicsWorld::Solid* PhysicsWorld::Of(const Collider& collider) {
    for (const auto& solid : m_solids)
        if (std::ranges::find(solid->parts, &collider) != solid->parts.end()) return solid.get();
    return nullptr;
}

void PhysicsWorld::Place(Solid& solid) {
    solid.position = solid.object->Position();
    solid.rotation = solid.object->Rotation();
    solid.moveCount = solid.object->MoveCount();
    const btTransform place(ToBullet(solid.rotation), ToBullet(solid.position));
    solid.bullet->setWorldTransform(place);
    if (solid.dynamic || !solid.body) solid.bullet->setInterpolationWorldTransform(place);
}

void PhysicsWorld::Follow() {
    std::vector<Collider*> resized;
    for (const auto& solid : m_solids) {
        if (solid->object->MoveCount() == solid->moveCount) continue;
        if (solid->object->WorldScale() != solid->scale) {
            resized.push_back(solid->parts.front());
            continue;
        }
        Place(*solid);
        m_world->updateSingleAabb(solid->bullet.get());
    }
    for (Collider* collider : resized) {
        Remove(*collider);
        Add(*collider);
    }
}

void PhysicsWorld::TakeBackShown() {
    for (std::size_t i = 0; i < smoothed.size(); ++i) smoothed[i]->TakeBack();
}

void PhysicsWorld::Step() {
    Follow();
    PushSpeeds();
    m_world->stepSimulation(Clock::PhysicsStepSeconds, 0);
    PullPlaces();
    m_stepTime += static_cast<double>(Clock::PhysicsStepSeconds);
    for (std::size_t i = 0; i < smoothed.size(); ++i) smoothed[i]->AfterStep();
    TellMeetings();
}

void PhysicsWorld::ShowBetweenSteps() {
    // The main loop steps as soon as a whole step has passed; after a hitch that it skipped we find its rhythm again.
    constexpr double Step = static_cast<double>(Clock::PhysicsStepSeconds);
    double rest = Clock::Time() - m_stepTime;
    if (rest < -1e-6 || rest > Step + 1e-6) {
        rest = std::clamp(rest, 0.0, Step);
        m_stepTime = Clock::Time() - rest;
    }
    frameShare = static_cast<float>(rest / Step);
    for (std::size_t i = 0; i < smoothed.size(); ++i) smoothed[i]->Show(frameShare);
}

void PhysicsWorld::PushSpeeds() {
    constexpr float Seconds = Clock::PhysicsStepSeconds;
    for (const auto& solid : m_solids) {
        if (!solid->dynamic) continue;
        RigidBody& body = *solid->body;
        body.m_velocity += gravity * Seconds;
        body.m_velocity += body.m_force * (Seconds / body.m_mass);
        body.m_force = {};
        body.m_velocity *= std::max(1 - body.m_drag * Seconds, 0.0F);
        body.m_angularVelocity *= std::max(1 - body.m_angularDrag * Seconds, 0.0F);
        solid->bullet->setLinearVelocity(ToBullet(body.m_velocity));
        solid->bullet->setAngularVelocity(ToBullet(body.m_angularVelocity * DegreesToRadians));
    }
}

void PhysicsWorld::PullPlaces() {
    for (const auto& solid : m_solids) {
        if (!solid->dynamic) continue;
        const btTransform& place = solid->bullet->getWorldTransform();
        solid->body->m_velocity = FromBullet(solid->bullet->getLinearVelocity());
        solid->body->m_angularVelocity = FromBullet(solid->bullet->getAngularVelocity()) / DegreesToRadians;
        solid->object->SetPosition(FromBullet(place.getOrigin()));
        solid->object->SetRotation(FromBullet(place.getRotation()));
        solid->object->LocalToWorld();
        solid->moveCount = solid->object->MoveCount();
    }
}

// Fast bodies may have gone through a trigger within one step.
void PhysicsWorld::SweepTriggers(std::map<PairKey, Meeting>& now) {
    for (const auto& solid : m_solids) {
        if (!solid->dynamic || !solid->body->m_continuous) continue;
        const Vector3 to = solid->object->Position(), way = to - solid->position;
        const float length = way.Length();
        if (length > 0.2F && length < 5)
            for (const CastHit& hit :
                 Physics::RayCastAll(solid->position, way, length, Physics::AllLayers, Triggers::Include))
                if (hit.collider->IsTrigger()) {
                    const Solid* other = Of(*hit.collider);
                    if (!MayMeet(*solid, *other)) continue;
                    now.try_emplace(std::minmax(solid->number, other->number),
                                    Meeting{solid->parts.front(), hit.collider, true});
                }
        solid->position = to;
    }
}

// Whoever touches now; with a new hit of solid bodies, how they met.
void PhysicsWorld::FindMeetings(std::map<PairKey, Meeting>& now, std::map<PairKey, CollisionInfo>& hits) const {
    for (int i = 0; i < m_dispatcher->getNumManifolds(); ++i) {
        const btPersistentManifold* manifold = m_dispatcher->getManifoldByIndexInternal(i);
        const btManifoldPoint* deepest = nullptr;
        for (int k = 0; k < manifold->getNumContacts(); ++k) {
            const btManifoldPoint& point = manifold->getContactPoint(k);
            // Bullet stops fast ones just before they touch.
            const bool touches = point.getDistance() <= 0.005F || point.getAppliedImpulse() > 0;
            if (touches && (!deepest || point.getDistance() < deepest->getDistance())) deepest = &point;
        }
        if (!deepest) continue;
        const Solid* a = &SolidOf(manifold->getBody0());
        const Solid* b = &SolidOf(manifold->getBody1());
        const bool swap = a->number > b->number;
        Collider* first = a->Part(a->parts.size() > 1 ? deepest->m_index0 : 0);
        Collider* second = b->Part(b->parts.size() > 1 ? deepest->m_index1 : 0);
        Vector3 normal = FromBullet(deepest->m_normalWorldOnB);
        if (swap) {
            std::swap(a, b);
            std::swap(first, second);
            normal = -normal;
        }
        const PairKey key{a->number, b->number};
        const bool trigger = first->IsTrigger() || second->IsTrigger();
        now.insert_or_assign(key, Meeting{first, second, trigger});
        if (trigger || m_meetings.contains(key)) continue;
        const Vector3 relative = (b->body ? b->body->Velocity() : Zero3) - (a->body ? a->body->Velocity() : Zero3);
        const Vector3 point = FromBullet(deepest->getPositionWorldOnB());
        hits[key] = {first, second, point, normal, relative, deepest->getAppliedImpulse()};
    }
}

// Each side, with all components of its object and of its body's.
template <typename Call>
static void TellBoth(const Ref<Collider>& a, const Ref<Collider>& b, Call call) {
    const auto tell = [&call](const Ref<Collider>& to, const Ref<Collider>& other) {
        if (!to || !other) return;
        std::vector<Ref<Component>> listeners;
        for (const auto& component : to->Object().Components()) listeners.emplace_back(component.get());
        if (const RigidBody* body = to->Body(); body && &body->Object() != &to->Object())
            for (const auto& component : body->Object().Components()) listeners.emplace_back(component.get());
        for (const Ref<Component>& listener : listeners)
            if (listener && to && other) listener->Guarded([&] { call(*listener, *to, *other); });
    };
    tell(a, b);
    tell(b, a);
}

void PhysicsWorld::TellMeetings() {
    std::map<PairKey, Meeting> now;
    std::map<PairKey, CollisionInfo> hits;
    FindMeetings(now, hits);
    SweepTriggers(now);

    const std::map<PairKey, Meeting> before = std::exchange(m_meetings, now);
    for (const auto& [key, meeting] : before)
        if (meeting.trigger && !now.contains(key))
            TellBoth(meeting.a, meeting.b, [](Component& to, Collider&, Collider& other) { to.OnTriggerExit(other); });
    for (const auto& [key, meeting] : now) {
        if (!meeting.trigger) continue;
        if (before.contains(key))
            TellBoth(meeting.a, meeting.b, [](Component& to, Collider&, Collider& other) { to.OnTriggerStay(other); });
        else
            TellBoth(meeting.a, meeting.b, [](Component& to, Collider&, Collider& other) { to.OnTriggerEnter(other); });
    }
    for (const auto& [key, hit] : hits) {
        const Meeting& meeting = now.at(key);
        TellBoth(meeting.a, meeting.b, [&hit](Component& to, Collider& own, Collider&) {
            CollisionInfo info = hit;
            if (&own != hit.own) {
                std::swap(info.own, info.other);
                info.normal = -info.normal;
                info.relativeVelocity = -info.relativeVelocity;
            }
            to.OnCollisionEnter(info);
        });
    }
}

}  // namespace engine
