import { defineDomain } from '#core/domains/domain';
import { widgets } from './widgets/registry';

export const designSystem = defineDomain({ name: 'lumora', widgets });
