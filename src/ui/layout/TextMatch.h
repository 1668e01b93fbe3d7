#pragma once

#include "engine/ui/Layout.h"

// A box that follows the size of what lies in it.
class TextMatch {
public:
    virtual void Match() = 0;

    // Lets the parent of an object follow, if it does so.
    static void MatchParentOf(const Object& object);

protected:
    ~TextMatch() = default;
};

// The box around the text of a chat bubble, and the bubble around that one.
class ContextBox final : public Component, public TextMatch {
public:
    void Match() override;

    FIELDS(ContextBox, AddSize)
    OPTIONAL_FIELDS(ContextBox, CharContext, parentRect)

private:
    Ref<RectTransform> CharContext;  // the text
    Ref<RectTransform> parentRect;   // the bubble
    glm::vec2 AddSize{20};
};

// Fits the text of a chat bubble and lets the bubble follow.
class ContentSizeFitterExtentionTextMatch final : public ContentSizeFitter {
public:
    void OnCreated() override;

private:
    void OnSizeChanged();
};
