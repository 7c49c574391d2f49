/*
 * Connects the legacy links with the events of the page, and gathers what others reach through the
 * record or by global name. Requests to navigate go to `enter`, and the arrival of the container
 * leads to `followAfterSignOn`. The import of `features` brings no names: it is there because
 * loading it registers its entries.
 */
import { onPageEvent } from '#base/page-events';
import { lifeOfPage } from '#base/scope';
import { containerArrived } from '../../host/hand-over';
import { listen } from '../../toolkit/elements';
import { Sandbox } from '../page/hub';
import {
  r47CanToggleQJV,
  r47CanToggleWithProfile,
  r47CanToggleWithProfileOnClick,
  r47FilterCProfile,
} from './container-checks';
import { deeplink, deepLinkInitiation, followAfterSignOn, util } from './deep-links';
import './features';
import { enter } from './from-container';

onPageEvent(document, 'kt:navigate', (target) => void enter(target));
new Sandbox().startListening(lifeOfPage, { [containerArrived]: followAfterSignOn });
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
export const globals = { deepLinkInitiation, supressDeeplinkOverlay: false };
