import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { commonLogger } from '../log/log';

/** Reports a failed encryption. The bank's reports know all of them by the text of the soft tokens. */
export function trace(what: string, error: unknown): void {
  const { internalError, spTokenDeletionError } = firstTags;
  SiteCatalystAPI.addToSiteCatalystErrorTracking(internalError, `${spTokenDeletionError}${String(error)}`);
  commonLogger(`${what} ${String(error)}`);
}
