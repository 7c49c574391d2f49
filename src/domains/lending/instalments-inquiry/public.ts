/** What is paid back on the current card, for the drawer of its dashboard. */
export const loadInstalmentsTab = () => import('./instalments-tab').then((part) => part.InstalmentsTab);

export { type Instalment, Instalments } from './instalments';
