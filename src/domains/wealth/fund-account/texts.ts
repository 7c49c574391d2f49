import { map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import { withOrderWords } from '../shared/fund-texts';
import content from './texts/mutualfund.en.json';

export type Texts = typeof content.AccountOpening;
export type Papers = typeof content.MutualFund;

const load = textsOf('mutualfund', content);

/** What customers in Singapore read before they open an account. */
export const loadPapers = (): Observable<Papers> => load('MutualFund');

/** The texts of one screen, for a component that is being made. */
export const loadTexts = <Screen extends keyof Texts>(screen: Screen): Observable<Texts[Screen]> =>
  withOrderWords(load('AccountOpening').pipe(map((texts) => texts[screen])));
