import { map } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/wealthanalysis.en.json';

const loadTexts = screenTextsOf('wealthanalysis', 'wealthanalysis', content.wealthanalysis);

/** With which the outside wealth platform leads the customer back who has looked there how ready he is. */
export const loadRelayState = () =>
  loadTexts('wealthanalysis_600').pipe(map((texts) => texts.relayState_FR_Dashboard));
