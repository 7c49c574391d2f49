/** When the customer likes to be called. */
export const callTimes = ['MORNING', 'AFTERNOON', 'EVENING'] as const;
export type CallTime = (typeof callTimes)[number];
