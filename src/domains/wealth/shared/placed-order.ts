/** What the customer looks at among his orders for bonds or shares, and how he changes it. */
interface Visit {
  readonly order?: object;
  readonly change?: { readonly submission: { readonly isSpent: boolean } };
}

/** Once he has changed it, the order is no longer as he has seen it. */
export const showsOrder = ({ order, change }: Visit): boolean =>
  order !== undefined && !change?.submission.isSpent;

/** Back at a change that is done, there is nothing left to change. */
export const isChanging = ({ change }: Visit): boolean => change !== undefined && !change.submission.isSpent;
