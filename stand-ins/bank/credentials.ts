import { customer } from './customer';
import { remember } from './sessions';

/** The demo customer's password, which each browser can change for itself. */
export const credentials = remember((): { password: string } => ({ password: customer.password }));
