/** An account of the customer's own, as he chooses it for a payment scheme. */
export interface SourceAccount {
  readonly accId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
}
