/*
 * Registers the component that holds the pictures of animated notes.
 */
#include "stage/cosmetics/NoteSpriteList.h"

COMPONENT(NoteSpriteList, Component);
