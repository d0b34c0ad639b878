#pragma once

// What the header of each layout text stands on, with what almost every logic asks: l_profile, l_lang and the other services.

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/layout/Box.h"
#include "engine/text/TextField.h"
#include "engine/widget/Button.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/LoadingBar.h"
#include "engine/widget/PageView.h"
#include "mvc/framework/ModuleControl.h"
#include "profile/Profile.h"

// Widgets named alike and numbered from 1: view->Text_quality[0] is Text_quality1. It holds as many as the module has; a twin
// may have fewer.
template <class Widget, int most>
class Run {
public:
    Widget*& operator[](int place) { return widgets[place]; }
    Widget** begin() { return widgets; }
    Widget** end() { return widgets + size(); }
    int size() const {
        int count = most;
        while (count > 0 && !widgets[count - 1]) --count;
        return count;
    }

private:
    Widget* widgets[most] = {};
};

// Stands below each logic and tells the module table of it.
#define LOGIC(Name) \
    BaseControl* make##Name(const std::string& module) { return new Name##Control(module, new Name##Logic); }
