/**
 * A field in which a share is found, with what fits below it: `{{> stock-search id="getStockVal"}}`. While it is empty,
 * the shares that the customer has looked at last stand there.
 */
import { perSession } from '#base/session';
import { joined } from '#base/text';
import { onlyOne, listedIfTold } from '#base/told';
import { clearField, fieldWithId } from '#legacy/runtime/fields/field';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { addTemplates, draw } from '#legacy/toolkit/templates';
import { account, market, road } from '../frame/frame';
import { type Stock, stockIn, stocksIn } from '../frame/stock';
import renderFound from './found.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

interface Search {
  readonly fieldId: string;
  readonly take: (stock: Stock) => void;
  /** Until the bank has said what fits. */
  looking?: Promise<void>;
  shown: readonly Stock[];
  /** What they are the answer to. */
  shownFor?: string;
}

/** By their fields: a trade that begins from a quote has one, and leads back to the other. */
const searches = road.keep(() => new Map<string, Search>());

/** The latest first, each with its market. */
const recent = perSession((): { list: readonly (Stock & { marketId: string })[] } => ({ list: [] }));

export function rememberStock(seen: Stock): void {
  const stock = stockIn(seen);
  const others = recent().list.filter((one) => one.stockCode !== stock.stockCode);
  recent().list = [{ ...stock, marketId: market().marketId }, ...others].slice(0, 5);
}

/** Those that are traded on the chosen market. */
const recentHere = (): readonly Stock[] =>
  recent().list.filter(({ marketId }) => marketId === market().marketId);

export const recentStock = (code: string | null): Stock | undefined =>
  recentHere().find(({ stockCode }) => stockCode === code);

export function startSearch(fieldId: string, take: Search['take']): void {
  const search: Search = { fieldId, take, shown: [] };
  searches().set(fieldId, search);
  const field = elementWithId(fieldId, HTMLInputElement);
  if (field) {
    // It can be emptied at once then, which is no mistake.
    field.type = 'search';
    field.dataset['quiet'] = '';
  }
  clear(search);
}

/** What was found belongs to one market. */
export const clearSearch = (): void => searches().forEach(clear);

function clear({ fieldId }: Search): void {
  const field = fieldWithId(fieldId);
  if (!field) return;
  clearField(field);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const typedIn = (fieldId: string) => fieldWithId(fieldId)?.value.trim() ?? '';

const questionIn = (fieldId: string) => `${market().marketId} ${typedIn(fieldId)}`;

/**
 * For who presses on without a choice: the share of this very name or code, or the only one that fits. Nothing where
 * several do; where the bank can't say what fits, it is what he has typed.
 */
export async function stockMeant(fieldId: string): Promise<Stock | undefined> {
  const { looking } = searches().get(fieldId) ?? {};
  if (looking) await holdPageFor(looking, road.scope);
  const text = typedIn(fieldId);
  const { shown = [], shownFor } = searches().get(fieldId) ?? {};
  if (shown.length === 0 || shownFor !== questionIn(fieldId)) return stockIn({ stockCode: text });
  const isMeant = ({ stockName, stockCode }: Stock) =>
    [stockName, stockCode].some((name) => name.toLowerCase() === text.toLowerCase());
  return onlyOne(shown) ?? onlyOne(shown.filter(isMeant));
}

/** Some markets say what each line is. */
const labelled = (label: string | undefined, value: string) =>
  label && value ? `${label}: ${value}` : value;

function show(
  search: Search,
  stocks: readonly Stock[],
  more: { isRecent?: boolean; message?: string } = {},
): void {
  const { fieldId } = search;
  Object.assign(search, { shown: stocks, shownFor: questionIn(fieldId) });
  const rows = stocks.map(({ stockName, stockCode, stockCurrency }) => ({
    title: labelled(KT.stockName(), stockName),
    note: joined(', ', labelled(KT.stockCode(), stockCode), labelled(KT.currency(), stockCurrency)),
  }));
  draw(`${fieldId}Found`, renderFound({ rows, ...more }));
}

function look(search: Search): void {
  if (!typedIn(search.fieldId)) return show(search, recentHere(), { isRecent: true });
  search.looking ??= find(search).finally(() => (search.looking = undefined));
}

async function find(search: Search): Promise<void> {
  const { fieldId } = search;
  const text = typedIn(fieldId);
  if (!text) return;
  const asked = questionIn(fieldId);
  const outcome = await road.state.flow.ask({
    ...bankStep('ebrkstockList/ktro_ebrk_tradesetupstocklist', 'getStockDetails', {
      stockName: text,
      accountUuid: account().acctUuid,
      marketId: market().marketId,
    }),
    viewmode: 'popup',
    isQuiet: true,
    errCallback: () => {},
  });
  // He has typed on meanwhile, or turned to another market.
  if (questionIn(fieldId) !== asked) return find(search);
  const found =
    outcome.kind === 'done' ? listedIfTold('stockCode', outcome.reply.stockDetailsList) : undefined;
  show(search, stocksIn(found), { message: found ? texts.noMatch : texts.noSearch });
}

addTemplates({ 'stock-search': renderSearch });

const searchAt = (element: HTMLElement) =>
  searches().get(element.closest<HTMLElement>('[data-stock-search]')?.dataset['stockSearch'] ?? '');

bind(document, {
  'input [data-stock-search]'(place) {
    const search = searchAt(place);
    if (search) look(search);
  },
  'tap .stock-found'(row) {
    const search = searchAt(row);
    const stock = search?.shown[Number(row.dataset['index'])];
    if (stock) search.take(stock);
  },
});
