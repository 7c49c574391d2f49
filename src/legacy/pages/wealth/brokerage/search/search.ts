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
import { addTemplates } from '#legacy/toolkit/templates';
import { choice, draw, market, road } from '../frame/frame';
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
  /** Its own, so that no quote has to wait for it. */
  readonly flow: FormFlow;
  fieldId: string;
  take: (stockCode: string) => void;
  shown: readonly FoundStock[];
  /** What they are the answer to. */
  shownFor?: string;
  isAsking: boolean;
}

const search = road.keep((scope): Search => ({
  flow: new FormFlow('ebrkstockList', scope),
  fieldId: '',
  take: () => {},
  shown: [],
  isAsking: false,
}));

/** The latest first, each with its market. */
const recent = perSession((): { list: readonly (FoundStock & { marketId: string })[] } => ({ list: [] }));

export function rememberStock({ stockName, stockCode, stockCurrency }: FoundStock): void {
  const { marketId } = market();
  const others = recent().list.filter((one) => one.stockCode !== stockCode);
  recent().list = [{ stockName, stockCode, stockCurrency, marketId }, ...others].slice(0, 5);
}

export function startSearch(fieldId: string, take: (stockCode: string) => void): void {
  Object.assign(search(), { fieldId, take });
  const field = elementWithId(fieldId, HTMLInputElement);
  // It can be emptied at once then.
  if (field) field.type = 'search';
  clearSearch();
}

/** What was found belongs to one market. */
export function clearSearch(): void {
  const field = fieldWithId(search().fieldId);
  if (!field) return;
  clearField(field);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const typed = () => fieldWithId(search().fieldId)?.value.trim() ?? '';

const question = () => `${market().marketId} ${typed()}`;

/** For who presses on without a choice: the only share that fits, that of this very name, or what he has typed. */
export function codeMeant(): string {
  const { shown, shownFor } = search();
  const text = typed();
  if (shownFor !== question()) return text;
  const isNamed = ({ stockName }: FoundStock) => stockName.toLowerCase() === text.toLowerCase();
  const meant = shown.length === 1 ? shown[0] : shown.find(isNamed);
  return meant?.stockCode ?? text;
}

function show(stocks: readonly FoundStock[], more: { isRecent?: boolean; message?: string } = {}): void {
  Object.assign(search(), { shown: stocks, shownFor: question() });
  const rows = stocks.map(({ stockName, stockCode, stockCurrency }) => ({
    title: stockName,
    note: stockCode,
    value: stockCurrency,
  }));
  draw(`${search().fieldId}Found`, renderFound({ rows, ...more }));
}

async function look(): Promise<void> {
  const text = typed();
  if (!text) {
    const { marketId } = market();
    return show(
      recent().list.filter((one) => one.marketId === marketId),
      { isRecent: true },
    );
  }
  const state = search();
  if (state.isAsking) return;
  state.isAsking = true;
  const asked = question();
  const outcome = await state.flow.ask({
    ...inPlace,
    isQuiet: true,
    event: 'getStockDetails',
    screenName: 'ktro_ebrk_tradesetupstocklist',
    fields: { ...choice(), stockName: text },
    expects: 'ebrkStockList',
    errCallback: () => {},
  });
  state.isAsking = false;
  // He has typed on meanwhile, or turned to another market.
  if (question() !== asked) return look();
  if (outcome.kind !== 'done') return show([], { message: texts.noSearch });
  const { stockDetailsList = [] } = outcome.reply as Found;
  show(stockDetailsList, { message: texts.noMatch });
}

addTemplates({ 'stock-search': renderSearch });

bind(document, {
  'input .stock-search': () => void look(),
  'tap .stock-found': ({ dataset }) => {
    const { shown, take } = search();
    const stock = shown[Number(dataset['index'])];
    if (stock) take(stock.stockCode);
  },
});
