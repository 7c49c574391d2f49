import type { FormReply } from '#base/flow';
import { KT } from '../../record/record';
import { signOffAtBank } from './bank';
import { extendServerSession } from './idle';
import { isSignedOn } from './mode';
import { sessionState } from './state';
import { endSession, sessionTimer, tellWhyOver } from './timer';

type State = typeof sessionState;

declare module '../../record/added-later' {
  interface AddedLater extends State {
    sessionTimer: typeof sessionTimer;
    sessionTimeout: typeof sessionTimeout;
  }
  interface Util {
    multiLoginError(reply: FormReply): void;
  }
  interface Common {
    changePageSessionExtend(): void;
  }
}

/** Called before the customer turns to a native screen or to a page of others. */
const sessionTimeout = { extendServerSession };

/** The bank has ended the session: because the customer signed on somewhere else, unless it gives another reason. */
function multiLoginError({ errorCode, errorMsg }: Partial<FormReply>): void {
  // The container tells of its own session in this way, too, once it has ended that.
  if (isSignedOn()) endSession('endedByBank');
  tellWhyOver({
    header: KT.getConcurrent_SessionterminatedErrHeader(),
    content: (!errorCode && errorMsg) || KT.getConcurrent_SessionterminatedErrContent(),
    okLabel: KT.getConcurrent_SessionterminatedErrCta(),
  });
}

window.addEventListener('online', () => void signOffAtBank());

export const record = {
  ...sessionState,
  sessionTimer,
  sessionTimeout,
  util: { multiLoginError },
  common: { changePageSessionExtend: extendServerSession },
};
