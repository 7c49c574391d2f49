import type { CallTime } from '#domains/insurance/shared/talk';
import type { Customer } from './books/customers';
import { remember } from './sessions';

/** The calls for which customers wait. */
export const promises = remember((_: Customer): { call?: CallTime } => ({}));
