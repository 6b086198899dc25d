/*
 * Writes one text to all labels of a step and shows its state through animator triggers.
 */
#include "hud/level_end/lost/EgpRVItem.h"

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(EgpRVItem);

void EgpRVItem::SetCustomText(std::string_view text) {
    for (const Link<Label>& label : countLabels) label->SetText(text);
}
void EgpRVItem::SetCurrent() { itemAnimator->SetTrigger("IsCurrent"); }
void EgpRVItem::SetPurchased() { itemAnimator->SetTrigger("Purchased"); }
