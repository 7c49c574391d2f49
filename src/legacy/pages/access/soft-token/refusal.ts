/** Somebody says no. The message is for the customer; empty: he knows already. */
export class Refusal extends Error {}

/** The customer has left the bank's question whether it is he, and with it what he was about to do. */
export class GivenUp extends Refusal {}
