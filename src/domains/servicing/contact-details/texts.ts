import { combineLatest, map, type Observable } from 'rxjs';
import { settings } from '#base/settings';
import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Texts = (typeof content)['DemographicUpdate'];

/** What the customer's numbers and addresses are called, on whatever page they stand. */
export type Names = Texts['names'];

/** What every page has beside its own words. */
export interface Shared {
  readonly names: Names;
  /** What the profile says, the form can say, too. */
  readonly profile: Texts['DemoUpdate_100'];
  /** Where the customer calls about what he can't change himself. */
  readonly zorvDialPadNumber: string;
}

const load = screenTextsOf('postlogin', 'DemographicUpdate', content.DemographicUpdate);

/** For other features, which write addresses on pages of their own. */
export const loadNames = () => load('names');

/** The texts of one page, with the names. For a component that is being made. */
export const loadTexts = <Page extends keyof Texts>(page: Page): Observable<Texts[Page] & Shared> =>
  combineLatest([load(page), load('names'), load('DemoUpdate_100')]).pipe(
    map(([texts, names, profile]) => ({
      ...texts,
      names,
      profile,
      zorvDialPadNumber: profile.zorvDialPadNumber || settings.links.customerService,
    })),
  );
