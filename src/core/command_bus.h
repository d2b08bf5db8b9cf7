#pragma once
// Brings a command to the one handler of its type, without the sender knowing it:
//
//     struct Greet : ICommand<std::string> { ... };
//     class Greeter : public ICommandHandler<Greet> { std::string Execute(const Greet& command) override; };
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "core/architecture.h"

template <class TResponse = void>
struct ICommand {
    using Response = TResponse;
};

template <class TCommand>
class ICommandHandler {
  public:
    virtual ~ICommandHandler() = default;
    virtual typename TCommand::Response Execute(const TCommand& command) = 0;
};

class CommandBus {
  public:
    // Replaces an earlier handler.
    template <class TCommand>
    void Register(std::shared_ptr<ICommandHandler<TCommand>> handler) {
        handlers[typeid(TCommand)] = std::move(handler);
    }
    template <class TCommand>
    void UnRegister() {
        handlers.erase(typeid(TCommand));
    }
    void Clear() { handlers.clear(); }
    // A default answer when nobody handles it. A failing handler is logged; the sender goes on.
    template <class TCommand>
    typename TCommand::Response Execute(const TCommand& command) const {
        if (auto found = handlers.find(typeid(TCommand)); found != handlers.end()) try {
                auto handler = std::static_pointer_cast<ICommandHandler<TCommand>>(found->second);
                return handler->Execute(command);
            } catch (...) {
                Log::Caught(Log::NameOf(typeid(TCommand)));
            }
        return typename TCommand::Response();
    }

  private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> handlers;
};

class ICommandBusService : public IService, public IInitializable, public CommandBus {};
class CommandBusService : public Component, public ICommandBusService {};
