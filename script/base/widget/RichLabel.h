#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/HostConfig.h"
#include "base/widget/RichText.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"

struct RichLabelParams {
    ui::Name fontName = hostConfig.DEFAULT_FONTNAME;
    float fontSize = 20;
    ui::Color fontColor;
    ui::Size dimensions;  // lines break at its width; 0: only at a "#"
    std::string text;
    ui::AlignX textAlign = ui::AlignX::left;
    std::function<void()> animationCallBack;  // when a reveal has reached the last letter
    bool enableOutline = false;
};

// A text with tags for colours, sizes, fonts and pictures (see RichText.h). A "#" breaks the line.
// Each letter is a node, so that the text can appear letter by letter. The label stands on the text's top left corner.
class RichLabel : public ui::Node {
public:
    static RichLabel* create(RichLabelParams params);

    void setLabelString(const std::string& text);
    void setString(const std::string& text) { setLabelString(text); }
    void setDimensions(ui::Size size);
    ui::Size getLabelSize() const { return {_maxWidth, _maxHeight}; }

    void playFadeInAnim(float lettersPerSecond = 15);
    void playUpBottomSlowAction(float lettersPerSecond = 15);  // each letter then floats up and down
    void playEnded();                                          // shows what is still hidden, without the callback
    bool isRunningAmim() const { return _labelStatus == Status::revealing; }

private:
    struct Glyph {
        ui::Ref<ui::Node> node;
        bool breaksLine = false;
        int line = 0;
    };
    struct Line {
        float width = 0, height = 0;
    };
    enum class Status { neverRevealed = 1, revealing, revealed };

    explicit RichLabel(RichLabelParams params);
    void addGlyphs(const RichSegment& segment);
    void addGlyph(ui::Node* node, bool breaksLine = false);
    void layOut();
    std::vector<Line> breakLines();
    void reveal(float lettersPerSecond, const std::function<void(ui::Node&)>& show);

    RichSegment _usual;
    ui::Size _dimensions;
    ui::AlignX _textAlign;
    bool enableOutline;
    std::function<void()> _animationCallBack;
    ui::Node* _containLayer;
    std::string _textStr;
    std::vector<Glyph> _spriteArray;
    float _maxWidth = 0, _maxHeight = 0;
    Status _labelStatus = Status::neverRevealed;
};
