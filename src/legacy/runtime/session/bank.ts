/** The session's other end. */
import { postForm } from '../calls/post';
import { findFlowPage, stateMap } from '../flow/state-map';
import { commonLogger } from '../log/log';

/** Keeps the bank's session alive. Answers whether there still is one. */
export async function keepAlive(): Promise<boolean> {
  const { reply } = await postForm('REST/kettro/session/keepAlive.jws', { screenName: 'ktro_keepAlive' });
  return reply.status === 'success';
}

/** Milliseconds for each of two tries: the customer waits. */
const patience = 10_000;

/** Ends the session at the bank. Answers whether the bank has heard of it. */
export function signOffAtBank(): Promise<boolean> {
  return askOnce()
    .catch(askOnce)
    .then(
      () => true,
      (error: unknown) => {
        commonLogger(error);
        return false;
      },
    );
}

async function askOnce(): Promise<void> {
  const { action } = findFlowPage(await stateMap(), 'signOff');
  const query = { viewmode: 'page', screenName: 'ktro_signoff' };
  await postForm(action, {}, { query, timeLimit: patience });
}
