/** Somebody says no. The message is for the customer; empty: he knows already. */
export class Refusal extends Error {}
