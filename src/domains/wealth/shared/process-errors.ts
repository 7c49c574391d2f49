import { memberAt } from '#base/member-at';
import { joined } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { textsIn } from '#lumora/builders';
import { refused } from '#lumora/providers/views';
import content from './texts/mutualfundv2.en.json';

/** Why orders for funds can't go on. */
export const errorText = textsIn('mutualfundv2', { MutualFunds: content.MutualFunds })('MutualFunds');

type Reasons = typeof content.MutualFunds.List_MutualFund_ProcessErrCodes_Mapping;

const wordsIn = (reasons: Reasons, type: string, part: string): string | undefined => {
  const words = memberAt(reasons, `${type}.${part}`);
  return typeof words === 'string' && words ? words : undefined;
};

/** By the code of the bank, or by what the app has found out. Nothing where the market says nothing of it. */
export const reasonFor = (reasons: Reasons, type: string): string | undefined =>
  joined(': ', wordsIn(reasons, type, 'title'), wordsIn(reasons, type, 'value')) || undefined;

/** What stands over it, in place of the page's own title. */
export const headerFor = (reasons: Reasons, type: string): string | undefined =>
  wordsIn(reasons, type, 'header');

/** The outcome "refused": with the market's reason, or that of the feature, or what holds for all. */
export function orderRefused(refusal: CallFailure, reasons: Reasons, own: object, type = refusal.customCode) {
  const reason = reasonFor(reasons, type);
  return reason
    ? ({ key: 'refused', args: { reason } } as const)
    : refused(refusal, own, reasonFor(reasons, 'commonError'));
}
