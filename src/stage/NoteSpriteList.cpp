/*
 * Registers NoteSpriteList as a component, so that scenes can hold it.
 */
#include "stage/NoteSpriteList.h"

COMPONENT(NoteSpriteList, Component);
