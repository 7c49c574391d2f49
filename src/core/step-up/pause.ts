/** Milliseconds before a complete code is sent: the customer sees that it is taken, and can still leave. */
export const pause = 1200;
