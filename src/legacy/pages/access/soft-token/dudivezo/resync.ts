/** The token and the bank have lost one another: the bank looks for the token's place by two codes in a row. */
import * as v from 'valibot';
import type { StepFields } from '#bank/calls';
import type { Scope } from '#base/scope';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { sessionTimer } from '#legacy/runtime/session/timer';
import { isVasco } from '../facts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { flowAt, goOn, hideProblem, openFlow, road, tellProblem, waitFor } from '../flow';
import { digipass, ownToken } from '../phone';
import { show } from '../show';

const screen = 'resync/ktro_dudivezo_resync';
const opening = bankStep(screen, '', {});

export function resyncConf(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.zorvResyncConfirmationScreen);
  waitFor(openFlow(opening, 'kettro-resyncZVP'));
}

export async function resyncProcess(): Promise<void> {
  const length = KT.getPreSignonRule('sessionRules', 'sessionExpireTime') * 1000;
  blockPage(KT.getLoadingMessage(), 3 * length);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dudiVezoResyncComplete);
  hideProblem();
  // The customer only waits, which doesn't mean that he has gone.
  const wait = road.scope.child();
  for (const delay of [length, 2 * length]) wait.after(delay, sessionTimer.uiSessionTimerReset);
  try {
    await wait.during(isVasco() ? setClock() : sendCodes(wait));
    unblockUI();
    show('kettro-resyncedZVP');
  } catch (problem) {
    tellProblem(problem, KT.otpErrorText());
  } finally {
    wait.end();
  }
}

const submit = (codes: StepFields<typeof screen, 'submit'>) =>
  goOn(flowAt(opening), bankStep(screen, 'submit', codes));

async function sendCodes(wait: Scope): Promise<void> {
  await submit(await wait.during(ownToken.makeCodePair()));
}

/** The DIGIPASS engine makes its codes by the time. */
async function setClock(): Promise<void> {
  const { serverTime } = v.parse(v.object({ serverTime: v.string() }), await submit({}));
  await digipass.setClock(serverTime);
}
