/** An amount can be in the money of either side. */
import { clearField, clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { KT } from '#legacy/record/record';
import { road } from './road';
import { texts } from './texts';

interface Sides {
  readonly to: string;
  readonly from: string;
  /** Of the amount that stands in the field from the start. */
  readonly proposed?: string;
}

/**
 * What was chosen stays as long as one of the two sides has it, and stands beside the amount. Where both have the same
 * there is nothing to choose.
 */
export function offerCurrencies(fieldId: string, amountId: string, { to, from, proposed = '' }: Sides): void {
  const field = fieldWithId(fieldId);
  const amount = fieldWithId(amountId);
  if (!field || !amount) return;
  const known = [...new Set([to, from])].filter(Boolean);
  const offered = known.length > 0 ? known : [road.state.landing.currency ?? KT.getMoneyFormat().currency];
  const earlier = clearText(field) || proposed;
  // As much of other money would be another amount, and so may be one of which nobody has said what money it is.
  if (earlier ? !offered.includes(earlier) : offered.length > 1) clearField(amount);
  offerOptions(fieldId, {
    title: texts.currency,
    options: offered.map((code) => ({ value: code, label: code })),
    chosen: offered.includes(earlier) ? earlier : offered[0],
    take: (code) => amount.parentElement?.querySelector('.field-sign')?.replaceChildren(code),
  });
  field.closest('.step-field')?.toggleAttribute('hidden', offered.length < 2);
}
