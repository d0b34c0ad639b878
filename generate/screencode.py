"""Writes what the compiler sees of the layout texts: a header for each file, and the module table."""
import re

from screens import BACKGROUNDS, KINDS, LAYERS, PANELS, PLANNED


def write_code(screens, output):
    headers = {f"{path.stem}.ui.h": header(screens, path) for path in screens.files}
    for name, text in headers.items():
        output.write(f"code/{name}", text)
    output.keep_only("code/*.ui.h", headers)
    output.write("code/ModuleConfigAuto.cpp", module_table(screens))


def header(screens, path):
    includes, modules = screens.files[path]
    embedded = {screens.modules[widget.kind].name for module in modules for widget in module.fields if widget.kind not in KINDS}
    classes = sorted({f"class {name}Control;" for name in embedded} | {f"class {module.name}Control;" for module in modules if module.kind != PLANNED})
    lines = [f"// Made by the build from {path}.", "#pragma once", "", '#include "mvc/framework/Module.h"']
    lines += [f"#include {include}" for include in includes]
    lines += ["", *classes]
    for module in modules:
        if module.kind == "background":
            continue
        lines += ["", *arguments(module)]
        if module.kind != PLANNED:
            lines += ["", *logic_base(module), "", *control(screens, module)]
    return "\n".join(lines) + "\n"


def arguments(module):
    """A struct for each name: what the module is opened with. Twins take the struct of the first."""
    fields = [f"    {kind} {name}{f' = {default}' if default else '{}'};" for kind, name, default in module.arguments]
    lines = []
    for name in module.names:
        lines += [f"struct {name} {{", *fields]
        if module.kind != PLANNED:
            lines.append(f"    using Control = {module.name}Control;")
        lines.append(f'    static constexpr const char* module = "{name}";')
        if name != module.name:
            lines.append(f"    {module.name} shared() const {{ return {{{', '.join(name for _, name, _ in module.arguments)}}}; }}")
        lines.append("};")
    return lines


def logic_base(module):
    """What the logic fills in. What the layout promises is pure: the compiler names what is missing."""
    bases = "".join(f", public {base}" for base in module.bases)
    lines = [f"class {module.name}Base : public BaseLogic{bases} {{", "public:", f"    {module.name}Control* view = nullptr;"]
    lines += [f"    virtual {call} = 0;" for call in module.calls]
    lines += [f"    virtual void {handler(widget)}() {'= 0;' if widget.is_answered else 'final { close(); }'}"
              for widget in module.fields if "click" in widget.words]
    lines += ["", "protected:"]
    lines.append("    virtual void updateView() {}")
    if not module.arguments:
        lines.append("    void fill(const Argument&) override { updateView(); }")
    else:
        is_cell = module.kind == "cell"
        lines.append(f"    {module.name} arg;  // what the module was opened with, and what the logic has made of it since")
        if is_cell:
            lines.append("    bool hasArg = false;  // until then its host has still to update it")
        lines += ["    void fill(const Argument& news) override {",
                  f"        if (const auto* given = news.find<{module.name}>()) arg = *given{', hasArg = true' if is_cell else ''};",
                  f"        {'if (hasArg) ' if is_cell else ''}updateView();", "    }"]
    if module.samples:
        lines.append("    Argument sample() const override {")
        lines += [f'        if (ownName == "{module.names[twin - 1]}") return {module.name}{{{value}}};'
                  for twin, value in module.samples.items() if twin]
        lines += [f"        return {module.name}{{{module.samples.get(0, '')}}};", "    }"]
    return [*lines, "};"]


def control(screens, module):
    widgets = module.fields
    name = f"{module.name}Control"
    lines = [f"class {name} final : public ModuleControl {{", "public:", f"    {module.name}Base* const logic;"]
    lines += [f"    {kind(screens, widget)}* {widget.name} = nullptr;" for widget in widgets]
    lines += [f"    Run<{kind(screens, first)}, {count}> {prefix};" for prefix, first, count in runs(screens, widgets)]
    lines += ["", f"    {name}(const std::string& module, {module.name}Base* l) : ModuleControl(module, l), logic(l) {{ l->view = this; }}"]
    if module.arguments:
        lines.append(f"    void update(const {module.name}& argument) {{ ModuleControl::update(argument); }}")
    lines += ["", "private:", f'    void* as(std::string_view name) override {{ return name == "{module.name}" ? this : nullptr; }}']
    if not widgets:
        return [*lines, "};"]
    names = ", ".join(f'"{widget.name}"' for widget in widgets)
    in_run = {f"{prefix}{number}": f"{prefix}[{number - 1}] = " for prefix, _, count in runs(screens, widgets) for number in range(1, count + 1)}
    lines += ["    Names fieldNames() const override {", f"        static constexpr const char* names[] = {{{names}}};",
              "        return names;", "    }", "    void bind(int field, ui::Node* node) override {", "        switch (field) {"]
    for number, widget in enumerate(widgets):
        found = f"dynamic_cast<{KINDS[widget.kind]}*>(node)" if widget.kind in KINDS else \
            f'static_cast<{kind(screens, widget)}*>(part(node, "{screens.modules[widget.kind].name}"))'
        lines.append(f"            case {number}: {in_run.get(widget.name, '')}{widget.name} = {found}; break;")
    lines += ["        }", "    }"]
    clicks = [(number, widget) for number, widget in enumerate(widgets) if "click" in widget.words]
    if clicks:
        lines += ["    void tapped(int field) override {", "        switch (field) {"]
        lines += [f"            case {number}: return logic->{handler(widget)}();" for number, widget in clicks]
        lines += ["        }", "    }"]
    return [*lines, "};"]


def kind(screens, widget):
    return KINDS.get(widget.kind) or f"{screens.modules[widget.kind].name}Control"


def handler(widget):
    return f"on{widget.name[0].upper()}{widget.name[1:]}Click"


def runs(screens, widgets):
    """Widgets of one kind numbered from 1 on, as (prefix, first widget, count)."""
    kinds = {widget.name: kind(screens, widget) for widget in widgets}
    for widget in widgets:
        prefix = re.fullmatch(r"(.*\D)1", widget.name)
        if not prefix or prefix[1] in kinds:
            continue
        count = 1
        while kinds.get(f"{prefix[1]}{count + 1}") == kinds[widget.name]:
            count += 1
        if count > 1:
            yield prefix[1], widget, count


def module_table(screens):
    """All modules. For those that need no logic a plain one stands here, in whose place one in the sources comes."""
    rows, factories, headers = [], [], set()
    for path, module in screens.with_logic():
        factory = f"BaseControl* make{module.name}(const std::string& module)"
        if module.needs_logic:
            factories.append(f"{factory};")
        else:
            factories.append(f"[[gnu::weak]] {factory} {{ return new {module.name}Control(module, new {module.name}Base); }}")
            headers.add(f'#include "{path.stem}.ui.h"')
        headers |= {f'#include "profile/Profile_{store[0].upper()}{store[1:]}.h"' for house in module.houses if (store := house.words.get("while", "").split(":")[0])}
        words = module.words
        layer = 201 + LAYERS.index(words.get("layer", "ui"))
        back = 1 + BACKGROUNDS.index(words.get("back", "full"))
        panel = 1 + PANELS.index(words["opens"]) if "opens" in words else 0
        place = "/".join(filter(None, [module.district, module.room]))
        rows += [f'    {{"{name}", make{module.name}, "{place}", {layer}, "{" ".join(module.sheets)}", {back}, {panel}, '
                 f'{str("hides" in words).lower()}, {str(module.kind == "cell").lower()}}},' for name in module.names]
    return "\n".join(["// Made by the build from the layout texts.", '#include "base/Services.h"',
                      '#include "brimvale/homemain/model/House.h"', '#include "mvc/instance/ModuleConfig.h"',
                      '#include "profile/Profile.h"', *sorted(headers), "", *sorted(factories), "",
                      "const ModuleRow moduleConfigAuto[] = {", *sorted(rows), "    {}};", "",
                      "const House housesAuto[] = {", *houses(screens), "    {}};", ""])


def houses(screens):
    values = {"with": '.parameter = "{}"', "function": ".function = kGameFuncType::{}", "switch": ".switchedBy = kSysFuncTypeSwitch::{}",
              "while": ".isRunning = [] {{ return l_profile->{}; }}", "dot": ".dot = kHomeFuncWarnType::{}", "news": ".news = \"{}\"", "first": ".first = {}"}
    for _, module in screens.with_logic():
        for house in module.houses:
            parts = [f'.module = "{module.name}"', f".place = HousePlace::{house.place}", f'.name = "{house.key}"', f'.picture = "{house.picture}"']
            words = house.words | ({"news": f"{house.key}_news"} if "news" in house.words else {})
            if "while" in words:
                store, _, which = words["while"].partition(":")
                words["while"] = f"{store}->isOpen({which})"
            parts += [value.format(words[word]) for word, value in values.items() if word in words]
            yield f"    {{{', '.join(parts)}}},"
