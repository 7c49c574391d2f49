import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { extendServerSession } from './idle';
import { sessionState } from './state';
import { closeSession, sessionTimer } from './timer';

type State = typeof sessionState;

declare module '../../record/added-later' {
  interface AddedLater extends State {
    sessionTimer: typeof sessionTimer;
    sessionTimeout: typeof sessionTimeout;
  }
  interface Util {
    multiLoginError(reply: FlowReply): void;
  }
  interface Common {
    changePageSessionExtend(): void;
  }
}

/** Called before the customer turns to a native screen or to a page of others. */
const sessionTimeout = { extendServerSession };

/** The bank has ended the session because the customer signed on somewhere else. */
const multiLoginError = (): void =>
  closeSession({
    header: KT.getConcurrent_SessionterminatedErrHeader(),
    content: KT.getConcurrent_SessionterminatedErrContent(),
    okLabel: KT.getConcurrent_SessionterminatedErrCta(),
  });

export const record = {
  ...sessionState,
  sessionTimer,
  sessionTimeout,
  util: { multiLoginError },
  common: { changePageSessionExtend: extendServerSession },
};

export const globals = {};
