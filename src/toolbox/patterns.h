/*
 * Holds three independent building blocks. CommandInvoker runs commands and moves them between an
 * undo and a redo stack, while Command passes its stored values on to a receiver. Publisher calls
 * its observers in the order they were added. Decorable hands its operation to a decorator if one
 * is set. Receivers, observers and decorators are held as plain pointers, so they must outlive
 * their use here.
 */
#pragma once
// Commands that can be undone, publishers with observers, and operations that a decorator takes over; each
// for any number of values.
#include <algorithm>
#include <memory>
#include <tuple>
#include <vector>

namespace foundation {
struct ICommand {
    virtual ~ICommand() = default;
    virtual bool OnExecute() = 0;  // whether it took place
    virtual void OnUndo() = 0;
};

template <class... T>
struct ICommandReceiver {
    virtual bool DoAction(T... values) = 0;
    virtual void UndoAction() = 0;
};

template <class... T>
class Command : public ICommand {
  public:
    explicit Command(ICommandReceiver<T...>* receiver) : Receiver(receiver) {}
    // Without value types this would have the same signature as the constructor above, hence the
    // condition.
    Command(ICommandReceiver<T...>* receiver, T... values) requires(sizeof...(T) > 0)
        : Values(std::move(values)...), Receiver(receiver) {}

    std::tuple<T...> Values;
    bool OnExecute() final {
        // The values stay in the command, so a redo repeats the action with the same ones.
        return std::apply([this](const T&... values) { return Receiver->DoAction(values...); }, Values);
    }
    void OnUndo() final { Receiver->UndoAction(); }

  protected:
    ICommandReceiver<T...>* Receiver;
};

class CommandInvoker {
  public:
    using Item = std::shared_ptr<ICommand>;
    bool Execute(Item command) {
        // A command that did not take place is not recorded and leaves both stacks as they were.
        if (!command->OnExecute()) return false;
        undo.push_back(std::move(command));
        // What was undone before no longer follows from the new state, so it cannot be redone.
        redo.clear();
        return true;
    }
    void Undo() {
        // The command has already changed stacks when it is called, so it is found at the end of
        // the other one. With nothing to undo, nothing is called.
        if (Move(undo, redo)) redo.back()->OnUndo();
    }
    void Redo() {
        if (Move(redo, undo)) undo.back()->OnExecute();
    }

  private:
    static bool Move(std::vector<Item>& from, std::vector<Item>& to) {
        if (from.empty()) return false;
        to.push_back(std::move(from.back()));
        from.pop_back();
        return true;
    }
    std::vector<Item> undo, redo;
};

template <class... T>
struct IObserver {
    virtual void OnNotify(T... values) = 0;
};

template <class... T>
class Publisher {
  public:
    using Observer = IObserver<T...>*;
    void AddObserver(Observer observer) { observers.push_back(observer); }
    void RemoveObserver(Observer observer) {
        // An observer that was added twice is notified twice, and this takes out only its first
        // entry. An unknown one is ignored.
        if (auto at = std::ranges::find(observers, observer); at != observers.end()) observers.erase(at);
    }
    void AddObservers(const std::vector<Observer>& more) {
        for (Observer observer : more) AddObserver(observer);
    }
    void RemoveObservers(const std::vector<Observer>& some) {
        for (Observer observer : some) RemoveObserver(observer);
    }

  protected:
    Publisher() = default;
    // Reaches those that are added meanwhile, too.
    void Notify(T... values) {
        // Counts by index and reads the size anew each round, because an added observer may move
        // the vector's storage.
        for (size_t i = 0; i < observers.size(); i++) observers[i]->OnNotify(values...);
    }

  private:
    std::vector<Observer> observers;
};

template <class R = void, class... T>
struct IDecorator {
    virtual R Operation(T... values) = 0;
};

template <class R = void, class... T>
class Decorable {
  public:
    IDecorator<R, T...>* Decorator = nullptr;
    // Without a decorator the answer is the default value of R, such as 0 for int.
    R Operation(T... values) { return Decorator ? Decorator->Operation(values...) : R(); }

  protected:
    Decorable() = default;
};
}  // namespace foundation
