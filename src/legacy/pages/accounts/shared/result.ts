import { KT } from '#legacy/record/record';
import { showEnd } from '#legacy/runtime/steps/show-steps';
import type { Rendered } from '#legacy/toolkit/templates';

/** Money has moved. */
export function showResult(pageId: string, result: Rendered): void {
  void KT.util.asAdaCommonRefreshCall();
  showEnd(pageId, result);
}
