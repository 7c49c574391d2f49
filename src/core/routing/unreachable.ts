import { RedirectCommand, type Router } from '@angular/router';

/** The `info` of a way on from a screen that is over: nobody can stay there when the next one can't be had. */
export const isOver = 'isOver';

/** To the page that lets the customer try again. The address stays, so that a reload tries again as well. */
export const tryLater = (router: Router, wanted: string): RedirectCommand =>
  new RedirectCommand(router.createUrlTree(['/unreachable'], { queryParams: { wanted } }), {
    skipLocationChange: true,
  });
