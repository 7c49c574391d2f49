export { dashboardLinkTapped } from './tags';
