import { KT } from '#legacy/record/record';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { signon } from './signon';
import { nameOf } from './users';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    welcomeMsg: typeof welcomeMsg;
  }
}

export const welcomeMsg = {
  /** Covers the page while the bank looks at who signs on, with a greeting where the market wants one. */
  showPreWelcome(): void {
    const { isWelcomeMsgReq, isUserNameDisplayReq } = KT.getisWelcomeMsgReq();
    const { preWelcomeMsg, preWelcomeMsgBackText } = KT.getpreWelcomeMsg();
    const name = nameOf(signon.userId ?? '');
    const greeting =
      name && isUserNameDisplayReq === 'true'
        ? `${preWelcomeMsgBackText.message} ${name}`
        : preWelcomeMsg.message;
    blockPage(isWelcomeMsgReq === 'true' ? greeting : undefined);
  },

  removePreWelcome: unblockUI,
};
