import '#legacy/runtime/steps/steps';
import './nearby-offers.css';

export { makeLBOOfferCall } from './offers';
export { lboDisabledCallBack, openSettings } from './settings';
