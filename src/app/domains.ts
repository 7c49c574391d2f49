import type { Domain } from '#core/domains/domain';
import { welcome } from '#domains/welcome/domain';

/** All domains of the app: a new one is a folder and a line here. */
export const domains: readonly Domain[] = [welcome];
