export { CardPoints } from './card-points';
