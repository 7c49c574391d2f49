import { session } from '#base/session';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { begin } from '#legacy/runtime/steps/show-steps';
import { pages } from '#legacy/toolkit/pages';
import { decisionPage } from './decision-page';

/** For who has come from the choice between payees and accounts elsewhere: it stays open behind both. */
export function returnToDecision(): void {
  const step = bankStep('pdmUserDecision/ktro_common_noForm', '', {});
  const leaving = new FormFlow('pdmUserDecision', session.scope).ask({ ...step, viewmode: 'page' });
  void begin(leaving, () => {
    pages.change(decisionPage, { transition: 'slide', direction: 'reverse' });
    browserFunc.setHashValue('pdmUserDecision');
  });
}
