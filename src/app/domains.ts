import type { Domain } from '#core/domains/domain';
import { signOn } from '#domains/access/sign-on/domain';
import { welcome } from '#domains/access/welcome/domain';

/** The domains of the screens that the app begins with. They alone are in the first download. */
export const firstDomains: readonly Domain[] = [welcome, signOn];

export const loadCatalogue = () => import('./catalogue').then(({ catalogue }) => catalogue);
