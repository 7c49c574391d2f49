import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { asCallFailure, told } from '../calls/failure';
import { postForm } from '../calls/post';
import { commonLogger } from '../log/log';
import { showAjaxErrorPopup } from '../page/network';

declare global {
  interface Window {
    refreshErrorCb?: () => void;
  }
}

/** Asks the bank for the account summary. A failure has been reported when the caller hears of it. */
export const asRefreshAjax = (): Promise<FlowReply> => told(fetchSummary());

async function fetchSummary(): Promise<FlowReply> {
  try {
    const { reply } = await postForm(
      'REST/kettro/accountSummary/accountSummary.jws',
      { screenName: 'ktro_accountSummary' },
      { timeLimit: Number(KT.getRequestTimeLimit1()) || undefined },
    );
    return reply;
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
