import { combineLatest, map, type Observable } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Texts = (typeof content)['DemographicUpdate'];

/** What the customer's numbers and addresses are called, on whatever page they stand. */
export type Names = Texts['names'];

const load = screenTextsOf('postlogin', 'DemographicUpdate', content.DemographicUpdate);

/** For other features, which write addresses on pages of their own. */
export const loadNames = () => load('names');

/** The texts of one page, with the names. For a component that is being made. */
export const loadTexts = <Page extends keyof Texts>(page: Page): Observable<Texts[Page] & { names: Names }> =>
  combineLatest([load(page), load('names')]).pipe(map(([texts, names]) => ({ ...texts, names })));
