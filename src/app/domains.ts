import type { Domain } from '#core/domains/domain';
import { signOn } from '#domains/access/sign-on/domain';
import { welcome } from '#domains/access/welcome/domain';
import { cardDashboard } from '#domains/cards/dashboard/domain';

/** The domains of the screens that the app begins with, and where it leads. They alone are in the first download. */
export const firstDomains: readonly Domain[] = [welcome, signOn, cardDashboard];

export const loadCatalogue = () => import('./catalogue').then(({ catalogue }) => catalogue);
