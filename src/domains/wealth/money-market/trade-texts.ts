import { map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import { type ScreenTexts, textsOfScreen } from '../shared/fund-texts';
import content from './texts/mutualfund.en.json';

export type BuyTexts = ScreenTexts<typeof content.CoffrelKrq>['coffrelBuy'];
export type SellTexts = ScreenTexts<typeof content.CoffrelSell>['coffrelSell'];

const load = textsOf('mutualfund', content);

/** What the bank has to say where money-market funds are bought, for a component that is being made. */
export const loadBuyTexts = (): Observable<BuyTexts> =>
  load('CoffrelKrq').pipe(map((page) => textsOfScreen(page, 'coffrelBuy')));

/** What the bank has to say where money-market funds are sold, for a component that is being made. */
export const loadSellTexts = (): Observable<SellTexts> =>
  load('CoffrelSell').pipe(map((page) => textsOfScreen(page, 'coffrelSell')));
