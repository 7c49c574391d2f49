import type { CallFailure } from '#core/calls/failure';
import type { AnimationService } from '#core/routing/animation-service';

/** What the page hears beside its address: nobody else can have it say this. */
export interface FailureDetails {
  readonly errorDetails?: string;
}

/**
 * Takes the review's place with a page that says why a payment can't go on. It has words for some of the codes, and
 * for a company that was to become a payee with it.
 */
export function leadToFailure(
  animation: AnimationService,
  { customCode, details, customMessage }: Pick<CallFailure, 'customCode'> & Partial<CallFailure>,
  { hasPayee = false, ...from }: { readonly hasPayee?: boolean; readonly routedFrom?: 'PayToCard' },
): void {
  const errorDetails = typeof details === 'string' ? details : customMessage;
  animation.routingService('forward', '', 'pnt/paybill_900', {
    replaceUrl: true,
    queryParams: { errorCode: customCode, hasPayee: String(hasPayee), ...from },
    state: { errorDetails } satisfies FailureDetails,
  });
}
