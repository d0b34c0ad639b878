#pragma once

#include <utility>

namespace ui {

// Nodes are shared: a parent holds its children, and a callback in progress holds its node.
// A new object belongs to nobody until a Ref takes it, so `parent->addChild(new Node)` is complete.
class Shared {
public:
    Shared() = default;
    Shared(const Shared&) = delete;
    Shared& operator=(const Shared&) = delete;
    void retain() { ++owners; }
    void release() {
        if (--owners > 0) return;
        owners = dying;  // a Ref taken while the object goes must not delete it again
        if (watch) watch->object = nullptr;
        delete this;
    }

protected:
    virtual ~Shared() {
        if (!watch) return;
        watch->object = nullptr;
        dropWatch(watch);
    }

private:
    template <class T>
    friend class Weak;
    friend class Keep;
    struct Watch {
        Shared* object;
        int watchers;
    };
    static void dropWatch(Watch* l) {
        if (--l->watchers == 0) delete l;
    }
    static constexpr int dying = 1 << 30;
    int owners = 0;
    Watch* watch = nullptr;
};

// Owns a share of an object.
template <class T>
class Ref {
public:
    Ref(T* p = nullptr) : ptr(p) {
        if (ptr) ptr->retain();
    }
    Ref(const Ref& o) : Ref(o.ptr) {}
    Ref(Ref&& o) noexcept : ptr(std::exchange(o.ptr, nullptr)) {}
    template <class U>
    Ref(const Ref<U>& o) : Ref(o.get()) {}
    ~Ref() {
        if (ptr) ptr->release();
    }
    Ref& operator=(Ref o) noexcept {
        std::swap(ptr, o.ptr);
        return *this;
    }
    T* get() const { return ptr; }
    T* operator->() const { return ptr; }
    T& operator*() const { return *ptr; }
    explicit operator bool() const { return ptr; }

private:
    T* ptr;
};

// Keeps an object alive while one of its own functions runs callbacks. Unlike a Ref it leaves an object that
// nobody owns yet to the caller who has just made it.
class Keep {
public:
    explicit Keep(Shared* o) : object(o->owners > 0 ? o : nullptr) {
        if (object) object->retain();
    }
    ~Keep() {
        if (object) object->release();
    }
    Keep(const Keep&) = delete;
    Keep& operator=(const Keep&) = delete;

private:
    Shared* object;
};

// Tells whether an object that somebody else owns still exists: get() is null once it is gone.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* p) {
        if (!p) return;
        ptr = p;
        Shared* s = p;
        if (!s->watch) s->watch = new Shared::Watch{s, 1};
        watch = s->watch;
        ++watch->watchers;
    }
    Weak(const Weak& o) : ptr(o.ptr), watch(o.watch) {
        if (watch) ++watch->watchers;
    }
    ~Weak() {
        if (watch) Shared::dropWatch(watch);
    }
    Weak& operator=(Weak o) noexcept {
        std::swap(ptr, o.ptr);
        std::swap(watch, o.watch);
        return *this;
    }
    T* get() const { return watch && watch->object ? ptr : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get(); }

private:
    T* ptr = nullptr;
    Shared::Watch* watch = nullptr;
};

}  // namespace ui
