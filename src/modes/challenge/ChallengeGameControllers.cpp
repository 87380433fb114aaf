#include "modes/challenge/ChallengeBattle.h"
#include "modes/noteup/DTUGameController.h"
#include "modes/shooting/ShottingGameController.h"

using ChallengeGameController = ChallengeBattle<GameController>;
using DTUChallengeGameController = ChallengeBattle<DTUGameController>;
using ShootingChallengeGameController = ChallengeBattle<ShottingGameController>;
COMPONENT(ChallengeGameController, GameController);
COMPONENT(DTUChallengeGameController, DTUGameController);
COMPONENT(ShootingChallengeGameController, ShottingGameController);
