import { onPageEvent } from '#base/page-events';
import { listen } from '../../toolkit/elements';
import {
  r47CanToggleQJV,
  r47CanToggleWithProfile,
  r47CanToggleWithProfileOnClick,
  r47FilterCProfile,
} from './container-checks';
import { deeplink, deepLinkInitiation, util } from './deep-links';
import { enter } from './from-container';

onPageEvent(document, 'kt:navigate', (target) => void enter(target));
listen(document, 'pageshow', "[data-role='page']", deeplink.clearParamsOnDeeplinkComplete);

export const record = {
  deeplink,
  util: {
    ...util,
    r47FilterCProfile,
    r47CanToggleWithProfile,
    r47CanToggleWithProfileOnClick,
    r47CanToggleQJV,
  },
};

/** The phone hands a deep link over by this name. */
export const globals = { deepLinkInitiation };
