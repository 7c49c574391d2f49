import { KT } from '#legacy/record/record';
import { commonTexts } from '#legacy/runtime/texts';
import { showMarkup } from '#legacy/toolkit/templates';
import { road } from './flow';
import render from './progress.hbs';
import { texts } from './texts';

/** Of the way to a new password. */
const steps = {
  showFieldsForForgotPWD: texts.yourDetails,
  mfa: texts.code,
  passwordReset: texts.password,
  pwdResetSuccess: commonTexts.done,
};

/** Shows how far the customer is. Whoever is at none of the steps has them all behind him. */
export function renderProgressInd(current: string, containerId: string): void {
  const area = document.querySelector<HTMLElement>(`#${containerId} .forgot-progress`);
  if (!area) return;
  area.hidden = KT.getforgotPwdrule()?.isMfaOn !== 'true';
  if (area.hidden) return;
  const place = Object.keys(steps).indexOf(current);
  const stateOf = (index: number) => {
    if (index === place) return 'curr';
    return index < place || place < 0 ? 'prev' : 'next';
  };
  const views = Object.values(steps).map((label, index) => ({
    label,
    state: stateOf(index),
    isCurrent: index === place,
  }));
  showMarkup(area, render({ steps: views }));
}

/** While the bank asks for a code, the customer sees how far he is there, too. */
export function showProgressAtProof(): void {
  if (road.state.forgotten !== 'password') return;
  for (const panel of document.querySelectorAll('#kettro-mfa > .mfaPage')) {
    const area = document.createElement('div');
    area.className = 'forgot-progress';
    panel.querySelector('main')?.prepend(area);
    renderProgressInd('mfa', panel.id);
  }
}
