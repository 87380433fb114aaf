/*
 * Registers the component; what sets the mode apart is SetUpSides in its header.
 */
#include "modes/noteup/DTUGameController.h"

COMPONENT(DTUGameController, GameController);
