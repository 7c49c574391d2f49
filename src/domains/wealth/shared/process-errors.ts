import { memberAt } from '#base/member-at';
import { joined } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { textsIn } from '#lumora/builders';
import { refused } from '#lumora/providers/views';
import content from './texts/mutualfundv2.en.json';

/** Why orders for funds can't go on. */
export const errorText = textsIn('mutualfundv2', { MutualFunds: content.MutualFunds })('MutualFunds');

type Reasons = typeof content.MutualFunds.List_MutualFund_ProcessErrCodes_Mapping;

/** By the code of the bank, or by what the app has found out. Nothing where the market says nothing of it. */
export function reasonFor(reasons: Reasons, type: string): string | undefined {
  const [title, value] = ['title', 'value'].map((part) => memberAt(reasons, `${type}.${part}`));
  return joined(': ', ...[title, value].map((words) => typeof words === 'string' && words)) || undefined;
}

/** The outcome "refused": with the market's reason, or that of the feature, or what holds for all. */
export function orderRefused(refusal: CallFailure, reasons: Reasons, own: object, type = refusal.customCode) {
  const reason = reasonFor(reasons, type);
  return reason
    ? ({ key: 'refused', args: { reason } } as const)
    : refused(refusal, own, reasons.commonError.value);
}
