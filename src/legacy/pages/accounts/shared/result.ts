import { KT } from '#legacy/record/record';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';

/** Money has moved. What the customer had entered and confirmed gives way to the result, so no tap sends it again. */
export function showResult(formId: string, result: Rendered): void {
  void KT.util.asAdaCommonRefreshCall();
  const form = document.getElementById(formId);
  if (form) showMarkup(form, result);
}
