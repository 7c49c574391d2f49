/**
 * A field in which a share is found, with what fits below it: `{{> stock-search id="getStockVal"}}`. While it is empty,
 * the shares that the customer has looked at last stand there.
 */
import type { FlowReply } from '#base/flow';
import { perSession } from '#base/session';
import { clearField, fieldWithId } from '#legacy/runtime/fields/field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { inPlace } from '#legacy/runtime/steps/send';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { addTemplates, draw } from '#legacy/toolkit/templates';
import { choice, market, road } from '../frame/frame';
import renderFound from './found.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

export interface FoundStock {
  readonly stockName: string;
  readonly stockCode: string;
  readonly stockCurrency: string;
}

interface Found extends FlowReply {
  readonly stockDetailsList?: readonly FoundStock[];
}

interface Search {
  readonly fieldId: string;
  readonly take: (stockCode: string) => void;
  /** Its own, so that no quote has to wait for it. */
  readonly flow: FormFlow<'ebrkstockList'>;
  isAsking: boolean;
  shown: readonly FoundStock[];
  /** What they are the answer to. */
  shownFor?: string;
}

/** By their fields: a trade that begins from a quote has one, and leads back to the other. */
const searches = road.keep(() => new Map<string, Search>());

/** The latest first, each with its market. */
const recent = perSession((): { list: readonly (FoundStock & { marketId: string })[] } => ({ list: [] }));

export function rememberStock({ stockName, stockCode, stockCurrency }: FoundStock): void {
  const { marketId } = market();
  const others = recent().list.filter((one) => one.stockCode !== stockCode);
  recent().list = [{ stockName, stockCode, stockCurrency, marketId }, ...others].slice(0, 5);
}

export function startSearch(fieldId: string, take: Search['take']): void {
  const flow = new FormFlow('ebrkstockList', road.scope);
  const search: Search = { fieldId, take, flow, isAsking: false, shown: [] };
  searches().set(fieldId, search);
  const field = elementWithId(fieldId, HTMLInputElement);
  // It can be emptied at once then.
  if (field) field.type = 'search';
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
 * several do; while it is not known what fits, it is what he has typed.
 */
export function codeMeant(fieldId: string): string | undefined {
  const text = typedIn(fieldId);
  const { shown = [], shownFor } = searches().get(fieldId) ?? {};
  if (shown.length === 0 || shownFor !== questionIn(fieldId)) return text;
  const isMeant = ({ stockName, stockCode }: FoundStock) =>
    [stockName, stockCode].some((name) => name.toLowerCase() === text.toLowerCase());
  return (shown.length === 1 ? shown[0] : shown.find(isMeant))?.stockCode;
}

function show(
  search: Search,
  stocks: readonly FoundStock[],
  more: { isRecent?: boolean; message?: string } = {},
): void {
  const { fieldId } = search;
  Object.assign(search, { shown: stocks, shownFor: questionIn(fieldId) });
  const rows = stocks.map(({ stockName, stockCode, stockCurrency }) => ({
    title: stockName,
    note: stockCode,
    value: stockCurrency,
  }));
  draw(`${fieldId}Found`, renderFound({ rows, ...more }));
}

async function look(search: Search): Promise<void> {
  const { fieldId, flow } = search;
  const text = typedIn(fieldId);
  if (!text) {
    const { marketId } = market();
    const here = recent().list.filter((one) => one.marketId === marketId);
    return show(search, here, { isRecent: true });
  }
  if (search.isAsking) return;
  search.isAsking = true;
  const asked = questionIn(fieldId);
  const outcome = await flow.ask({
    ...inPlace,
    isQuiet: true,
    event: 'getStockDetails',
    screenName: 'ktro_ebrk_tradesetupstocklist',
    fields: { ...choice(), stockName: text },
    errCallback: () => {},
  });
  search.isAsking = false;
  // He has typed on meanwhile, or turned to another market.
  if (questionIn(fieldId) !== asked) return look(search);
  if (outcome.kind !== 'done') return show(search, [], { message: texts.noSearch });
  const { stockDetailsList = [] } = outcome.reply as Found;
  show(search, stockDetailsList, { message: texts.noMatch });
}

addTemplates({ 'stock-search': renderSearch });

const searchAt = (element: HTMLElement) =>
  searches().get(element.closest<HTMLElement>('[data-stock-search]')?.dataset['stockSearch'] ?? '');

bind(document, {
  'input [data-stock-search]'(place) {
    const search = searchAt(place);
    if (search) void look(search);
  },
  'tap .stock-found'(row) {
    const search = searchAt(row);
    const stock = search?.shown[Number(row.dataset['index'])];
    if (stock) search?.take(stock.stockCode);
  },
});
