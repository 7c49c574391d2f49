import { demoPassword } from './books/people';

/** What tests sign on with. */
export const customer = { userId: 'demo', userIdInUse: 'demo-in-use', password: demoPassword } as const;
