import type { AnimationService } from '#core/routing/animation-service';

/**
 * Takes the review's place with a page that says why a payment can't go on. It has words for some of the codes, and
 * for a company that was to become a payee with it.
 */
export const leadToFailure = (animation: AnimationService, errorCode: string, hasPayee = false): void =>
  animation.routingService('forward', '', 'pnt/paybill_900', {
    replaceUrl: true,
    queryParams: { errorCode, hasPayee: String(hasPayee) },
  });
