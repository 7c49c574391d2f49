/** How something that the customer has sent ends, in every generation: in exactly one of these. */
export type Outcome<Reply, Refusal> =
  /** The bank has said yes. Whatever is merely no refusal is not this. */
  | { readonly kind: 'done'; readonly reply: Reply }
  /** Nothing has changed: the bank has said no, or the request surely never left. */
  | { readonly kind: 'refused'; readonly why: Refusal }
  /** The customer went before the request left: he closed the step-up, say, or signed off. */
  | { readonly kind: 'left' }
  /** The request has left and no word came back. The customer is told where to look; it is never offered again. */
  | { readonly kind: 'unknown' };
