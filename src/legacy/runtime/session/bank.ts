/** The session's other end. */
import { lifeOfPage } from '#base/scope';
import { session } from '#base/session';
import { bankCall, postForm } from '../calls/post';
import { findFlowPage, stateMap } from '../flow/state-map';
import { commonLogger } from '../log/log';

/** Keeps the bank's session alive. Answers whether there still is one. */
export async function keepAlive(): Promise<boolean> {
  const { reply } = await bankCall('session/keepAlive', { screenName: 'ktro_keepAlive' });
  return reply.status === 'success';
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

/** The bank has ended the session, or has none to end. */
const heard: readonly string[] = ['0000', 'SIGN_ON_REQUIRED'];

async function askOnce(): Promise<void> {
  const { action } = findFlowPage(await stateMap(), 'signOff');
  const query = { viewmode: 'page', screenName: 'ktro_signoff' };
  const { reply } = await postForm(action, {}, { query, timeLimit: patience, scope: lifeOfPage });
  if (!heard.includes(reply.errorCode ?? '')) throw new Error(`The sign-off is refused: ${reply.errorCode}`);
}
