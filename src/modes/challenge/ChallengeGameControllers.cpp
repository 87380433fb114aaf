/*
 * Makes challenge variants of four battle modes. ChallengeBattle derives from the mode's own
 * controller, so a challenge is played like that mode and adds reports of progress, the early end
 * and the stricter judging of the result.
 */
#include "modes/challenge/ChallengeBattle.h"
#include "modes/noteup/DTUGameController.h"
#include "modes/shooting/ShottingGameController.h"
#include "modes/tilehop/PebblehopGameController.h"

using ChallengeGameController = ChallengeBattle<GameController>;
using DTUChallengeGameController = ChallengeBattle<DTUGameController>;
using PebblehopChallengeGameController = ChallengeBattle<PebblehopGameController>;
using ShootingChallengeGameController = ChallengeBattle<ShottingGameController>;
COMPONENT(ChallengeGameController, GameController);
COMPONENT(DTUChallengeGameController, DTUGameController);
COMPONENT(PebblehopChallengeGameController, PebblehopGameController);
COMPONENT(ShootingChallengeGameController, ShottingGameController);
