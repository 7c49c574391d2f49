import { inject, InjectionToken } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import { memberAt } from '#base/member-at';
import { textsOf } from '#core/controls/page-texts';
import { CommonService } from '#core/market/common-service';
import type { Document } from '#core/market/documents';

/** The bank words funds in one way for all, in another for digital wealth, and there in a third for the money market. */
type FundPage = 'MutualFund' | 'MutualFundKrq' | 'CoffrelKrq';

/** How such a page calls a text that has another name in the feature. A dot leads into one of the page's records. */
type OtherNames = { readonly [Page in FundPage]?: Readonly<Record<string, string>> };

/** What a screen finds there: the page's texts, and in a record under the screen's name those that are its own. */
export type ScreenTexts<Page> = {
  readonly [Screen in keyof Page as Page[Screen] extends string ? never : Screen]: Page & Page[Screen];
};

export const textsOfScreen = <Page extends Document, Screen extends keyof ScreenTexts<Page>>(
  page: Page,
  screen: Screen,
) => ({ ...page, ...(page[screen as string] as Document) }) as unknown as ScreenTexts<Page>[Screen];

/**
 * Loads the texts of one screen, for a component that is being made.
 *
 * @param pageHere of a screen whose page doesn't depend on how the customer has come.
 */
export function fundTextsOf<Page extends Document>(
  words: Page,
  otherNames: OtherNames = {},
  pageHere = (): FundPage | undefined => undefined,
) {
  const load = textsOf('mutualfund', { MutualFund: words, MutualFundKrq: words, CoffrelKrq: words });
  return <Screen extends keyof ScreenTexts<Page> & string>(
    screen: Screen,
  ): Observable<ScreenTexts<Page>[Screen]> => {
    const usual = inject(CommonService).isKrqFlow ? 'MutualFundKrq' : 'MutualFund';
    const page = pageHere() ?? usual;
    const renamed = (found: Document) =>
      Object.entries(otherNames[page] ?? {}).flatMap(([own, name]) => {
        const text = memberAt(found, name);
        return typeof text === 'string' ? [[own, text] as const] : [];
      });
    return load(page).pipe(
      map((found) => ({ ...textsOfScreen(found, screen), ...Object.fromEntries(renamed(found)) })),
    );
  };
}

/** What the parts of an order say otherwise than for a single fund, by the names that they have for it. Its screens provide it. */
export const orderWords = new InjectionToken<Observable<Readonly<Record<string, string>>>>('OrderWords');

/** Lays it over the texts of a part that is being made. */
export function withOrderWords<Texts extends object>(texts$: Observable<Texts>): Observable<Texts> {
  const own = inject(orderWords, { optional: true });
  return own ? combineLatest([texts$, own]).pipe(map(([texts, words]) => ({ ...texts, ...words }))) : texts$;
}
