import { type FormReply, isRefused } from '#base/flow';
import type { StepReply } from '#bank/calls';
import { KT } from '../../record/record';
import { asCallFailure, reported } from '../calls/failure';
import { bankCall } from '../calls/post';
import { commonLogger } from '../log/log';
import { showAjaxErrorPopup } from '../page/network';

declare global {
  interface Window {
    refreshErrorCb?: () => void;
  }
}

/** What brings the customer's profile. */
export type Summary = FormReply & StepReply<'accountSummary/accountSummary', ''>;

/** Asks the bank for the account summary. A failure has been reported when the caller hears of it. */
export const asRefreshAjax = (): Promise<Summary> => reported(fetchSummary());

async function fetchSummary(): Promise<Summary> {
  try {
    const { reply } = await bankCall(
      'accountSummary/accountSummary',
      { screenName: 'ktro_accountSummary' },
      { timeLimit: Number(KT.getRequestTimeLimit1()) || undefined },
    );
    // It may come without a word on its success: the accounts are the answer.
    return reply.accountClusters && !isRefused(reply) ? { ...reply, status: 'success' } : reply;
  } catch (error) {
    const { statusText } = asCallFailure(error);
    if (statusText === 'timeout') {
      commonLogger('Failed to load data because: timeout');
      showAjaxErrorPopup();
    } else {
      window.refreshErrorCb?.();
      commonLogger(`error thrown in  As refresh after card activation --> ${statusText}`);
    }
    throw error;
  }
}
