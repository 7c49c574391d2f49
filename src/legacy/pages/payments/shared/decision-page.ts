import { browserFunc } from '#legacy/runtime/page/address';
import { pages } from '#legacy/toolkit/pages';

/** Where customers choose between their payees and their accounts at other banks. */
export const decisionPage = 'kettro-pdmUserDecision';

/** For who has come from there: it stays open behind both. */
export function returnToDecision(): void {
  pages.change(decisionPage, { transition: 'slide', direction: 'reverse' });
  browserFunc.setHashValue('pdmUserDecision');
}
