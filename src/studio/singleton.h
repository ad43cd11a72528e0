#pragma once

#include <string>

#include "engine/core/service.h"

namespace studio {

// The base of the client's managers: components that exist exactly once, for the whole life of the program.
//
//     class SignalManager : public QNMonoSingleton<SignalManager> { ... };
//     SignalManager::Instance()->Emit(ESignal::UpdateGold);
//
// The first call of Instance takes over the one that a scene brought along, or makes one. Once the program is
// quitting there is none any more, so that a late call can't make a new one.
template <class T>
class QNMonoSingleton : public engine::Component {
public:
    static engine::Ref<T> Instance() { return engine::Service<T>::Get(); }
    // Without making it.
    static bool Exists() { return engine::Service<T>::Exists(); }
    static void SetInstanceName(std::string name) {
        if (Exists()) Instance()->GetObject().SetName(std::move(name));
    }
    // Forgets the instance without destroying it: the next call of Instance looks for one again.
    static void Terminate() { engine::Service<T>::Forget(); }
    // The next call of Instance makes a new one.
    void RemoveObject() { GetObject().Destroy(); }
};

}  // namespace studio
