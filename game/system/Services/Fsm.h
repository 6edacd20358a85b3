#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "game/system/Services/Entity.h"
#include "game/system/Services/Reference.h"

namespace kickvane {

class FsmBase : public IReference {
public:
    virtual void Shutdown() = 0;
    bool IsDestroyed() const { return m_isDestroyed; }
    const std::string& FsmName() const {
        static const std::string name = "Fsm";
        return name;
    }

protected:
    bool m_isDestroyed = true;
};

template <typename T>
class Fsm;

// One step of a flow. Overrides call the base.
template <typename T>
class FsmState {
public:
    using Machine = Fsm<T>;
    virtual ~FsmState() = default;

    T* Owner = nullptr;

    virtual void OnInit(Machine& fsm) { Owner = fsm.Owner(); }
    virtual void OnEnter(Machine&) {}
    virtual void OnLeave(Machine&) { m_flows.Stop(); }
    virtual void OnDestroy(Machine&) {}

    // Work that ends when the state is left.
    FlowGroup& Flows() { return m_flows; }

private:
    FlowGroup m_flows;
};

// A machine that drives a flow through its states: one state object per class, one of them current, and named data.
template <typename T>
class Fsm final : public FsmBase {
public:
    using State = FsmState<T>;
    using States = std::vector<std::unique_ptr<State>>;

    static Fsm* Create(T* owner) {
        if (!owner) engine::LogError("FSM owner is invalid.");
        Fsm* fsm = ReferencePool::Acquire<Fsm>();
        fsm->m_owner = owner;
        fsm->m_isDestroyed = false;
        return fsm;
    }
    static Fsm* Create(T* owner, States states) {
        if (states.empty()) engine::LogError("FSM states is invalid.");
        Fsm* fsm = Create(owner);
        for (auto& state : states) fsm->AddState(std::move(state));
        return fsm;
    }

    void AddState(std::unique_ptr<State> state) {
        if (!state) Fail("FSM state is invalid.");
        const std::type_info& type = typeid(*state);
        if (m_states.Has(type))
            Fail(engine::format("FSM '{}' state '{}' is already exist.", ShortClassName<T>(), ShortClassName(type)));
        State& added = *(m_states[type] = std::move(state));
        added.OnInit(*this);
    }
    template <typename S>
    bool HasState() const {
        return m_states.Has(typeid(S));
    }
    template <typename S>
    S* GetState() const {
        const auto* state = m_states.Find(typeid(S));
        return state ? static_cast<S*>(state->get()) : nullptr;
    }

    void Start(State* state) { Start(state, typeid(State)); }
    template <typename S>
    void Start() {
        Start(GetState<S>(), typeid(S));
    }
    void ChangeState(State* state) {
        if (!m_current) return engine::LogError("Current state is invalid.");
        if (state == m_current) return;
        if (!state) return engine::LogError("State is invalid.");
        m_current->OnLeave(*this);
        m_current = state;
        m_current->OnEnter(*this);
    }
    template <typename S>
    void ChangeState() {
        ChangeState(GetState<S>());
    }

    bool HasData(const std::string& name) const { return IsDataName(name) && m_data.Has(name); }
    IReference* GetData(const std::string& name) const { return IsDataName(name) ? m_data.Get(name) : nullptr; }
    template <typename D>
    D* GetData(const std::string& name) const {
        return dynamic_cast<D*>(GetData(name));
    }
    // The machine gives the value back to the pool when it is replaced or removed, and at the end.
    void SetData(const std::string& name, IReference* value) {
        if (!IsDataName(name)) return;
        IReference*& place = m_data[name];
        IReference* replaced = std::exchange(place, value);
        if (replaced && replaced != value) ReferencePool::Release(replaced);
    }
    bool RemoveData(const std::string& name) {
        if (!IsDataName(name) || !m_data.Has(name)) return false;
        IReference* value = m_data.At(name);
        m_data.Erase(name);
        if (value) ReferencePool::Release(value);
        return true;
    }

    void Shutdown() override { ReferencePool::Release(this); }
    void Clear() override {
        if (m_current) m_current->OnLeave(*this);
        for (auto& [type, state] : m_states) state->OnDestroy(*this);
        m_owner = nullptr;
        m_current = nullptr;
        m_states.Clear();
        for (auto& [name, value] : std::exchange(m_data, {}))
            if (value) ReferencePool::Release(value);
        m_isDestroyed = true;
    }

    T* Owner() const { return m_owner; }
    State* CurrentState() const { return m_current; }
    bool IsRunning() const { return m_current != nullptr; }

private:
    [[noreturn]] static void Fail(const std::string& message) {
        engine::Log(engine::LogLevel::Error, message);
        throw std::logic_error(message);
    }
    static bool IsDataName(const std::string& name) {
        if (name.empty()) engine::LogError("Data name is invalid.");
        return !name.empty();
    }
    void Start(State* state, const std::type_info& type) {
        if (m_current) return engine::LogError("FSM is running, can not start again.");
        if (!state)
            return engine::LogError("FSM '{}' can not start state '{}' which is not exist.", FullClassName<Fsm>(),
                                    FullClassName(type));
        m_current = state;
        m_current->OnEnter(*this);
    }

    T* m_owner = nullptr;
    State* m_current = nullptr;
    engine::OrderedMap<std::type_index, std::unique_ptr<State>> m_states;
    engine::OrderedMap<std::string, IReference*> m_data;
};

// Creates machines and ends the ones that are left when it is disposed.
class FsmEntity : public Entity, public ISingleton {
public:
    template <typename T>
    Fsm<T>* CreateFsm(T* owner) {
        return Keep(Fsm<T>::Create(owner));
    }
    template <typename T>
    Fsm<T>* CreateFsm(T* owner, typename Fsm<T>::States states) {
        return Keep(Fsm<T>::Create(owner, std::move(states)));
    }
    // False for a machine of another container, which goes on.
    bool DestroyFsm(FsmBase* fsm) {
        if (std::erase(m_fsms, fsm) == 0) return false;
        fsm->Shutdown();
        return true;
    }
    int Count() const { return static_cast<int>(m_fsms.size()); }

    void Dispose() override {
        Entity::Dispose();
        for (FsmBase* fsm : std::exchange(m_fsms, {})) fsm->Shutdown();
    }

private:
    template <typename Machine>
    Machine* Keep(Machine* fsm) {
        m_fsms.push_back(fsm);
        return fsm;
    }
    std::vector<FsmBase*> m_fsms;
};

// The one of the app root, GameRoot::Fsm.
class FsmComponent : public FsmEntity {};

}  // namespace kickvane
