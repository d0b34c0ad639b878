/*
 * Turns a tagged text into one node per letter or picture, places them in lines and can reveal
 * them one after another. setLabelString parses the text, addGlyphs makes the nodes, and layOut
 * sets their places. _spriteArray holds them in the order of the text, on which both the lines and
 * the reveal rely. A reveal is an action of the label itself, while the effects it starts are
 * actions of the letters.
 */
#include "base/widget/RichLabel.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/platform/Files.h"
#include "engine/text/Utf8.h"

using namespace ui;

// With tags of their own, playEnded can stop the reveal and its effects without touching other
// actions.
static constexpr int revealTag = 98, letterTag = 99;

static constexpr int mostPictures = 20;  // texts also come from the server, and each picture takes time and memory

static bool isPicture(const RichSegment& segment) { return segment.text.empty() && !segment.image.empty(); }

// The theme would draw something for any name.
static bool exists(const std::string& picture) {
    // "image/coin.png" also counts as there when only "image/coin.svg" is.
    return files().exists(picture) || files().exists(picture.substr(0, picture.rfind('.')) + ".svg");
}

RichLabel* RichLabel::create(RichLabelParams params) { return new RichLabel(std::move(params)); }

RichLabel::RichLabel(RichLabelParams params)
    : _usual{{}, params.fontName, params.fontSize, params.fontColor},
      _dimensions(params.dimensions),
      _textAlign(params.textAlign),
      enableOutline(params.enableOutline),
      _animationCallBack(std::move(params.animationCallBack)),
      _containLayer(addChild(new Node)) {
    // The letters are two levels down, so both levels have to pass the opacity on.
    setCascadeOpacity(true);
    _containLayer->setCascadeOpacity(true);
    setLabelString(params.text);
}

void RichLabel::setLabelString(const std::string& text) {
    // The same text again builds nothing anew, and a running reveal goes on.
    if (text == _textStr) return;
    _textStr = text;
    _spriteArray.clear();
    _containLayer->removeAllChildren();
    int pictures = 0;
    for (const RichSegment& segment : parseRichText(text, _usual))
        if (!isPicture(segment) || (exists(segment.image) && ++pictures <= mostPictures)) addGlyphs(segment);
    layOut();
}

void RichLabel::addGlyphs(const RichSegment& segment) {
    if (isPicture(segment)) {
        auto* picture = new Sprite(segment.image);
        picture->setScale(segment.scale);
        return addGlyph(picture);
    }
    for (size_t at = 0; at < segment.text.size();) {
        const size_t begin = at;
        // nextCharacter moves `at` behind the character. A "#" becomes an empty, hidden node, so
        // it keeps its place among the glyphs and takes its turn in a reveal.
        const bool breaksLine = nextCharacter(segment.text, at) == '#';
        const std::string_view character = std::string_view(segment.text).substr(begin, at - begin);
        auto* letter = new Text(breaksLine ? "" : character, segment.fontSize, segment.fontColor, segment.fontName);
        letter->setVisible(!breaksLine);
        if (enableOutline) {
            letter->setOutline({0, 0, 0, 150});
            letter->setLetterSpacing(-2);
        }
        addGlyph(letter, breaksLine);
    }
}

void RichLabel::addGlyph(Node* node, bool breaksLine) { _spriteArray.push_back({_containLayer->addChild(node), breaksLine}); }

void RichLabel::setDimensions(Size size) {
    _containLayer->setContentSize(size);
    _dimensions = size;
    layOut();
}

void RichLabel::layOut() {
    const std::vector<Line> lines = breakLines();
    _maxWidth = _maxHeight = 0;
    for (const Line& line : lines) _maxWidth = std::max(_maxWidth, line.width);
    auto glyph = _spriteArray.begin();
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
        const float shift = (_maxWidth - lines[i].width) * static_cast<int>(_textAlign) / 2;
        for (; glyph != _spriteArray.end() && glyph->line == i; ++glyph)
            glyph->node->setPosition(glyph->node->getPosition().x + shift, -_maxHeight - lines[i].height / 2);
        _maxHeight += lines[i].height;
    }
}

// Gives each glyph its line and its place within it. A "#" stands at the start of the line that it opens; one at the
// start of a line that holds nothing else leaves that line empty.
std::vector<RichLabel::Line> RichLabel::breakLines() {
    std::vector<Line> lines(1);
    bool begun = false;
    for (Glyph& glyph : _spriteArray) {
        const Rect box = glyph.node->getBoundingBox();
        // A glyph wider than the limit still goes on a line that hasn't begun, as a new line would
        // give it no more room.
        const bool full = _dimensions.width > 0 && lines.back().width + box.width > _dimensions.width;
        // In "a##b" the first "#" opens the second line, and the next finds it not begun, leaves
        // it empty and opens the third for "b".
        const bool leavesEmpty = glyph.breaksLine && !begun;
        if (begun && (full || glyph.breaksLine)) lines.emplace_back();
        Line& line = lines.back();
        glyph.line = static_cast<int>(lines.size()) - 1;
        glyph.node->setPositionX(line.width + box.width / 2);
        line.width += box.width;
        line.height = std::max(line.height, box.height);
        begun = !glyph.breaksLine;
        if (leavesEmpty) lines.emplace_back();
    }
    return lines;
}

void RichLabel::playFadeInAnim(float lettersPerSecond) {
    reveal(lettersPerSecond, [](Node& letter) { letter.run(fadeIn(0.2f), letterTag); });
}

void RichLabel::playUpBottomSlowAction(float lettersPerSecond) {
    reveal(lettersPerSecond, [](Node& letter) {
        letter.setOpacity(255);
        letter.run(forever(sequence(moveBy(0.5f, {0, 10}), moveBy(0.5f, {0, -10}))), letterTag);
    });
}

void RichLabel::playEnded() {
    // reveal calls this too, so that no effect of an earlier reveal goes on into the new one.
    stopActionsByTag(revealTag);
    _labelStatus = Status::revealed;
    for (const Glyph& glyph : _spriteArray) {
        glyph.node->stopActionsByTag(letterTag);
        glyph.node->setOpacity(255);
    }
}

// The first letter comes with the next frame, the last one after as many seconds as the speed gives for all.
void RichLabel::reveal(float lettersPerSecond, const std::function<void(Node&)>& show) {
    playEnded();
    // Without glyphs the status stays `revealed`, and the callback isn't called.
    if (_spriteArray.empty()) return;
    _labelStatus = Status::revealing;
    for (const Glyph& glyph : _spriteArray) glyph.node->setOpacity(0);
    // The step has its own copy of the glyphs, so a new text doesn't change the list it is going
    // through.
    const auto step = [=, this, glyphs = _spriteArray, elapsed = 0.f, next = size_t{0}](float seconds) mutable {
        elapsed += seconds;
        const auto count = static_cast<float>(glyphs.size());
        // Ten letters at 5 a second: 1 at the start, 5 after one second (5.5 cut off), all 10
        // after two.
        const auto reached = static_cast<size_t>(std::clamp((count - 1) * elapsed * lettersPerSecond / count + 1, 0.f, count));
        if (reached == glyphs.size()) {
            // Settled before the callback, so that isRunningAmim is false within it and a reveal
            // begun there isn't stopped here.
            _labelStatus = Status::revealed;
            stopActionsByTag(revealTag);
            if (_animationCallBack) _animationCallBack();
        }
        for (; next < reached; ++next) show(*glyphs[next].node);
    };
    run(eachFrame(step), revealTag);
}
