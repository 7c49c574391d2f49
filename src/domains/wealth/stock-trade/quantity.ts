/** What the field for the number of shares says, on screens and pages alike. */
import type { MoneyFormat } from '#base/money';
import { fillIn } from '#base/text';
import { showCount } from '../shared/stock-lines';
import { type OrderFaults, sellableIn, type StockDraft, type StockOrderForm } from './order';
import type { Texts } from './texts';

type Words = Texts['TradeNow300'];
type Draft = Pick<StockDraft, 'account' | 'side' | 'isOddLot'>;

/**
 * The key decides, not the count: an account with 0 shares to sell is known, while one that is
 * absent from sellable is not. With no account chosen there is nothing to miss, so that counts as
 * known.
 */
const isSellableKnown = ({ account }: Draft, { sellable }: StockOrderForm): boolean =>
  account === undefined || account.accountId in sellable;

const limits = (draft: Draft, form: StockOrderForm, format: MoneyFormat) => ({
  lot: showCount(form.quote.lotSize, { format }),
  sellable: showCount(sellableIn(draft, form), { format }),
});

/** In which numbers he can order, and how many he has to sell. */
export function quantityHint(draft: Draft, form: StockOrderForm, words: Words, format: MoneyFormat): string {
  // Lots are mentioned only when they restrict him: a lot size of 100 does, a lot size of 1 or an
  // odd-lot order doesn't.
  const isInLots = form.quote.lotSize > 1 && !draft.isOddLot;
  const sellable = isSellableKnown(draft, form) ? words.Txt_Sellable : words.Err_Sellable;
  // Selling with a lot size of 100 gives both sentences, joined by a space. Buying with a lot size
  // of 1 gives an empty hint.
  return [...(isInLots ? [words.Txt_Lots] : []), ...(draft.side === 'SELL' ? [sellable] : [])]
    .map((text) => fillIn(text, limits(draft, form, format)))
    .join(' ');
}

export function quantityError(
  fault: NonNullable<OrderFaults['quantity']>,
  draft: Draft,
  form: StockOrderForm,
  words: Words,
  format: MoneyFormat,
): string {
  // Without a known holding the text for notHeld would have no reliable number to name, so the
  // missing figure is reported instead.
  if (fault === 'notHeld' && !isSellableKnown(draft, form)) return words.Err_Sellable;
  return fillIn(words.Err_Quantity[fault], limits(draft, form, format));
}
