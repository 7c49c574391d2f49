import './account-details.css';
import './minimum-payment';
import './search/search';

export { followAlert } from './alerts';
export { rewardRedeemPopUp } from './instalments';
export { fill, open } from './open';
