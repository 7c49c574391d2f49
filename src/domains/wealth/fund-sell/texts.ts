/*
 * Supplies the sale and switch texts in two ways: loadTexts gives a component an Observable of one
 * screen's texts, and text and switchText are groups that page declarations and providers use
 * directly. The two ways read different text files.
 */
import { combineLatest, map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import { type ScreenTexts, textsOfScreen } from '../shared/fund-texts';
import { MutualFund } from '../shared/texts/mutualfund.en.json';
import { MutualFundSell } from './texts/mutualfund.en.json';
import pages from './texts/mutualfundv2.en.json';

/**
 * Only the one text that is needed is picked from the general fund texts, which keeps the rest out
 * of Texts and of what is loaded.
 */
const texts = { MutualFund: { Txt_Aria_Back: MutualFund.Txt_Aria_Back }, MutualFundSell };

export type Texts = ScreenTexts<typeof MutualFundSell & typeof texts.MutualFund>;

const load = textsOf('mutualfund', texts);

/** The texts of one screen, for a component that is being made. */
export const loadTexts = <Screen extends keyof Texts>(screen: Screen): Observable<Texts[Screen]> =>
  combineLatest([load('MutualFund'), load('MutualFundSell')]).pipe(
    map(([funds, sales]) => textsOfScreen({ ...funds, ...sales }, screen)),
  );

/** Of the design-system pages. */
const { MutualFundSwitch } = pages;
/**
 * The empty list is a typed default. FundSwitchFdm tests its length to fall back on the usual
 * list, so it must be there even without entries.
 */
const ofPages = textsIn('mutualfundv2', {
  ...pages,
  MutualFundSwitch: {
    ...MutualFundSwitch,
    /** Only markets have some. */
    Hdr_SwitchEntry_Browse_list_Wesl: [] as typeof MutualFundSwitch.Hdr_SwitchEntry_Browse_list,
  },
});
export const text = ofPages('MutualFundSell');
export const switchText = ofPages('MutualFundSwitch');
