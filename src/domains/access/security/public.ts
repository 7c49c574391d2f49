export { SecurityFeatures } from './security-features';
