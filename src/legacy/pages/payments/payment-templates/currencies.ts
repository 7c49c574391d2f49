/** An amount can be in the money of either side. */
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { texts } from './texts';

/**
 * What was chosen stays as long as one of the two sides has it, and stands beside the amount. Where both have the same
 * there is nothing to choose.
 */
export function offerCurrencies(fieldId: string, amountId: string, ...currencies: readonly string[]): void {
  const field = fieldWithId(fieldId);
  if (!field) return;
  const offered = [...new Set(currencies)];
  const earlier = clearText(field);
  offerOptions(fieldId, {
    title: texts.currency,
    options: offered.map((code) => ({ value: code, label: code })),
    chosen: offered.includes(earlier) ? earlier : offered[0],
    take: (code) => fieldWithId(amountId)?.parentElement?.querySelector('.field-sign')?.replaceChildren(code),
  });
  field.closest('.step-field')?.toggleAttribute('hidden', offered.length < 2);
}
