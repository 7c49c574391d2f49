export { cardSettings } from './route';
