import { map } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import finance from './texts/portfoliofinance.en.json';
import visibility from './texts/postlogin.en.json';
import content from './texts/wealthanalysis.en.json';

export type Texts = (typeof content)['wealthanalysis'];
export type FinanceTexts = typeof finance;

const loadAll = textsOf('wealthanalysis', content);

/** The texts of one screen, for a component that is being made. What has gone wrong is told alike on all of them. */
export const loadTexts = <Screen extends keyof Texts>(screen: Screen) =>
  loadAll('wealthanalysis').pipe(map((texts) => ({ ...texts.api_service_Err, ...texts[screen] })));

/** Those on loans against investments. */
export const loadFinanceTexts = textsOf('portfoliofinance', finance);

/** The tags that a customer needs to see what is not for everybody. */
export const loadVisibility = textsOf('postlogin', visibility);
