import type { Scope } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { commonLogger } from '../log/log';
import { commonTexts } from '../texts';
import { unblockUI } from './loader';
import { cancelPopup, showPopup } from './popup';

/** Milliseconds. */
const probeLimit = 5000;

/** A new address each time, so that no cache answers. */
const probeAddress = () => `/${KT.getDocRoot()}/QVJ/common/images/connectivity.jpg?timestamp=${Date.now()}`;

/**
 * Whether the bank can be reached. The page stands still until that is known, so this is only for those who
 * cannot wait for `probeNetwork`.
 */
export const isNetworkAvailable = (): boolean => navigator.onLine && isAnswered();

function isAnswered(): boolean {
  commonLogger('network connectivity check start :');
  const request = new XMLHttpRequest();
  try {
    request.open('GET', probeAddress(), false);
    request.send();
  } catch (error) {
    commonLogger(`network error :${String(error)}`);
    return false;
  }
  commonLogger(outcomes[request.status] ?? 'network connectivity error :');
  return request.status === 200;
}

/** By status. */
const outcomes: Readonly<Record<number, string>> = {
  0: 'network not available :',
  200: 'network available :',
};

export async function probeNetwork(): Promise<boolean> {
  if (!navigator.onLine) return false;
  try {
    const { status } = await fetch(probeAddress(), { signal: AbortSignal.timeout(probeLimit) });
    return status === 200;
  } catch {
    return false;
  }
}

/** Milliseconds that the phone may take to say whether there is a network. */
const phoneLimit = 2_000;

/** What the phone says or, when it says nothing, what a test shows. */
export async function isOnline(): Promise<boolean> {
  const { CheckOnline } = bridge;
  const answer = new Promise<boolean | void>((resolve, reject) => {
    setTimeout(resolve, phoneLimit);
    if (CheckOnline) CheckOnline({ resolve });
    else reject(new Error('There is no phone'));
  });
  return (await answer.catch(commonLogger)) ?? probeNetwork();
}

export const showNetErrPopup = (): void =>
  showAjaxErrorPopup('', KT.getConnectivityErrorMsg() ?? KT.getErrorMsg().ConnectivityError.message);

/** Tells the customer of a request that failed. With a scope, he reads it wherever he is led meanwhile. */
export const showAjaxErrorPopup = (
  heading = '',
  content = KT.getHttp500ErrorMsg() ?? KT.getErrorMsg().TempDelay.message,
  leftLabel = KT.getErrorPopupOk() ?? KT.getOKLbl(),
  scope?: Scope,
): void => showPopup({ popupid: 'requestError', heading, content, leftLabel, scope });

/** Tells the customer that the page needs a file which the bank has replaced with a newer release. */
export function showReleasePopup(content: string, giveUp?: () => void): void {
  unblockUI();
  showPopup({
    popupid: 'newRelease',
    heading: commonTexts.newRelease,
    content,
    leftLabel: KT.getErrorPopupOk() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(giveUp),
    rightLabel: KT.TryAgainLabel() ?? commonTexts.tryAgain,
    rightBtnFunc: () => location.reload(),
    closeFunc: () => cancelPopup(giveUp),
  });
}
