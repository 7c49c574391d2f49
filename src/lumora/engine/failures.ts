import { inject, Injectable } from '@angular/core';
import { isGone, isNotFetched, whyMissing } from '#base/fetch-first';
import { LoggerService } from '#core/analytics/loggers';
import { CallFailure } from '#core/calls/failure';
import { AppUtils } from '#core/market/app-utils';

/** What goes wrong on a page. Logs get names and kinds only: values and messages may hold what the customer typed. */
@Injectable({ providedIn: 'root' })
export class Failures {
  private readonly logger = inject(LoggerService);
  private readonly utils = inject(AppUtils);

  log(place: string, error: unknown): void {
    if (error instanceof CallFailure) return this.logger.logErrorToServer(`${place}: ${error.message}`);
    // Not the bank's doing but ours. The console is silent for customers.
    this.logger.error(place, error);
    this.logger.logErrorToServer(`${place}: ${error instanceof Error ? error.name : 'failed'}`);
  }

  /** For a failure that the page has no answer to: the common popup says so, and the page stays if it can. */
  tell(place: string, error: unknown): void {
    this.log(place, error);
    void whyMissing(error).then((why) => {
      // The customer may have confirmed something already, or only begun to fill a form.
      if (isGone(why)) this.utils.notifyError({ about: 'Reload', tryAgain: () => location.reload() });
      else this.utils.notifyError(why instanceof CallFailure || isNotFetched(why) ? (why as object) : {});
    });
  }
}
