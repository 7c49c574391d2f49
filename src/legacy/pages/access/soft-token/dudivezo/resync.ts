/** The token and the bank have lost one another: the bank looks for the token's place by two codes in a row. */
import * as v from 'valibot';
import { KT } from '#legacy/record/record';
import { pages } from '#legacy/toolkit/pages';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { sessionTimer } from '#legacy/runtime/session/timer';
import { isVasco } from '../facts';
import { beginFlow, flowAt, goOn, hideProblem, tellProblem, waitFor } from '../flow';
import { digipass, ownToken } from '../phone';
import { show } from '../show';

const screenName = 'ktro_dudivezo_resync';

export function resyncConf(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.zorvResyncConfirmationScreen);
  waitFor(beginFlow('resync', { screenName, expects: 'resync' }));
}

export async function resyncProcess(): Promise<void> {
  const length = KT.getPreSignonRule('sessionRules', 'sessionExpireTime') * 1000;
  blockPage(KT.getLoadingMessage(), 3 * length);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dudiVezoResyncComplete);
  hideProblem();
  // The customer only waits, which doesn't mean that he has gone.
  const resets = [length, 2 * length].map((delay) => setTimeout(sessionTimer.uiSessionTimerReset, delay));
  const end = () => resets.forEach((reset) => clearTimeout(reset));
  const { activePage } = pages;
  // The sign-off takes the page out.
  activePage?.addEventListener('pageremove', end, { once: true });
  try {
    await (isVasco() ? setClock() : sendCodes());
    unblockUI();
    if (activePage === pages.activePage) show('kettro-resyncedZVP');
  } catch (problem) {
    tellProblem(problem, KT.otpErrorText());
  } finally {
    end();
  }
}

const submit = (fields?: Readonly<Record<string, string>>) =>
  goOn(flowAt('resync'), { event: 'submit', fields, screenName, expects: 'resynchronised' });

const sendCodes = async () => submit(await ownToken.makeCodePair());

/** The DIGIPASS engine makes its codes by the time. */
async function setClock(): Promise<void> {
  const { serverTime } = v.parse(v.object({ serverTime: v.string() }), await submit());
  await digipass.setClock(serverTime);
}
