/**
 * A field in which a share is found, with what fits below it: `{{> stock-search id="getStockVal"}}`. While it is empty,
 * the shares that the customer has looked at last stand there.
 */
import type { FlowReply } from '#base/flow';
import { perSession } from '#base/session';
import { clearField, fieldWithId } from '#legacy/runtime/fields/field';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { inPlace } from '#legacy/runtime/steps/send';
import { bind } from '#legacy/toolkit/elements';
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

function show(stocks: readonly FoundStock[], more: { isRecent?: boolean; message?: string } = {}): void {
  search().shown = stocks;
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
  // He has typed on meanwhile.
  if (typed() !== text) return look();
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
