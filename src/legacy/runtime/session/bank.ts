/** The session's other end. */
import { isRefused } from '#base/flow';
import { lifeOfPage } from '#base/scope';
import { session } from '#base/session';
import { asCallFailure, CallFailure } from '../calls/failure';
import { bankCall, postForm } from '../calls/post';
import { findFlowPage, stateMap } from '../flow/state-map';
import { commonLogger } from '../log/log';
import { isCustomerMode } from './mode';

/** Keeps the bank's session alive. Answers whether there still is one, which only the bank's no denies. */
export async function keepAlive(): Promise<boolean> {
  const { reply } = await bankCall('session/keepAlive', { screenName: 'ktro_keepAlive' });
  return !isRefused(reply);
}

/** Milliseconds for each of two tries: the customer waits. */
const patience = 10_000;

/** Sends the sign-off that the bank has yet to hear, if there is one. Answers whether it has heard by now. */
export const signOffAtBank = (): Promise<boolean> =>
  session
    .tellBank(() => askOnce().catch(askOnce))
    .then(
      () => true,
      (error: unknown) => {
        commonLogger(error);
        return false;
      },
    );

/** Unless the bank says that it knows nobody, it may. */
async function knowsSomebody(): Promise<boolean> {
  const { reply } = await bankCall('signon/begin', {}, { timeLimit: patience, scope: lifeOfPage });
  const { accountClusters, customerID, transID, appMode } = reply;
  if (isRefused(reply)) return true;
  // Of somebody who has not quite signed on, or only sees his balances, it may know as much.
  return appMode === undefined
    ? Boolean(accountClusters ?? (customerID && !transID))
    : isCustomerMode(Number(appMode));
}

async function askOnce(): Promise<void> {
  const { action } = findFlowPage(await stateMap(), 'signOff');
  const query = { viewmode: 'page', screenName: 'ktro_signoff' };
  const options = { query, timeLimit: patience, scope: lifeOfPage };
  const failure = await postForm(action, {}, options).then(
    // Where he has signed on at another device, his session here is over.
    ({ reply, httpStatus: status }) =>
      isRefused(reply) && reply.errorCode !== 'MULTILOGINERROR'
        ? new CallFailure('', { status, statusText: reply.errorCode })
        : undefined,
    asCallFailure,
  );
  // That the bank has no session to end is as good as its yes.
  if (!failure || failure.status === 401) return;
  // A bank that has ended the session before may have any answer. It would for ever, and let nobody in again.
  if (!failure.status || (await knowsSomebody())) throw failure;
}
