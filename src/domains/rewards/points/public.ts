export { RewardCards } from '../shared/reward-cards';
export { CardPoints } from './card-points';
