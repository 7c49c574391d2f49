import { map } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/paywithpoints.en.json';

type Page = (typeof content)['PayWithPoints'];
type Screen = keyof Page;

/** What the choice of purchases says, the other screens can say, too. */
export type Texts<Name extends Screen = 'PayWithPoints_200'> = Page['PayWithPoints_200'] & Page[Name];

const load = textsOf('paywithpoints', content);

/** For a screen or sheet that is being made. */
export const loadTexts = <Name extends Screen>(screen: Name) =>
  load('PayWithPoints').pipe(map((page): Texts<Name> => ({ ...page.PayWithPoints_200, ...page[screen] })));
