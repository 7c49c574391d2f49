import { combineLatest, map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/contact-details.en.json';

export type Texts = typeof content;

/** What the customer's numbers and addresses are called, on whatever page they stand. */
export type Names = Texts['names'];

/** Where the bank has the texts of screens. Those of design-system pages are as their file names them. */
const sectionOf = (page: string) =>
  page === 'EmailVerification230' ? 'DemoUpdate_230' : page.replace(/^DemoUpdate(?=\d)/, 'DemoUpdate_');

const sections: Readonly<Record<string, unknown>> = Object.fromEntries(
  Object.entries(content).map(([page, texts]) => [sectionOf(page), texts]),
);
const loadSections = textsOf('postlogin', { DemographicUpdate: sections });

const load = <Page extends keyof Texts>(page: Page): Observable<Texts[Page]> =>
  loadSections('DemographicUpdate').pipe(map((all) => all[sectionOf(page)] as Texts[Page]));

/** For other features, which write addresses on pages of their own. */
export const loadNames = () => load('names');

/** The texts of one page, with the names. For a component that is being made. */
export const loadTexts = <Page extends keyof Texts>(page: Page): Observable<Texts[Page] & { names: Names }> =>
  combineLatest([load(page), load('names')]).pipe(map(([texts, names]) => ({ ...texts, names })));
