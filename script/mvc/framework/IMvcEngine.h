#pragma once

#include <string>

class Argument;

// What builds modules by name. It is plugged in once for the whole process, however many engines there are.
class IMvcEngine {
public:
    virtual ~IMvcEngine() = default;

    void plugIn() {
        if (pluggedIn) return;
        doInPlugIn();
        pluggedIn = true;
    }
    void plugOut() {
        if (!pluggedIn) return;
        doInPlugOut();
        pluggedIn = false;
    }
    void clearMvcModule() { plugOut(); }
    virtual void createModule(const std::string& name, const Argument& argument) = 0;

protected:
    virtual void doInPlugIn() {}
    virtual void doInPlugOut() {}

private:
    inline static bool pluggedIn = false;
};
