/** The bank says no. The reply carries the code, and in form flows the message for the customer. */
export class Refusal extends Error {
  /** HTTP status of the reply. A refusal that the app expects comes as an ordinary reply. */
  readonly status: number;
  /** Details of a service's error; further fields of a form's reply. */
  readonly details: object;

  constructor(
    readonly code: string,
    message: string,
    { status = 200, details = {} }: { readonly status?: number; readonly details?: object } = {},
  ) {
    super(message);
    this.status = status;
    this.details = details;
  }
}

/** Of a no for which the bank gives no reason. */
export const usualNo = 'REFUSED';

/** A change takes the place of the whole record, so the request has to bring what nobody has touched, too. */
export const fieldLost = (field: string): Refusal =>
  new Refusal('FIELD_LOST', `The change has left out "${field}".`, { status: 400 });
