/*
 * Answers the bank's challenge for an operation through the BankService of the TestBed, with each
 * call building on the challenge that the one before returned.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { BankService } from '#core/calls/bank-service';
import type { StepUp } from '#core/step-up/step-up';
import { codeByMessage, longCodeByMessage } from '#stand-ins/bank/code-by-message';

/** The customer gives the bank each code that it asks for, as its message says. */
export async function prove(operation: Parameters<StepUp['begin']>[0]): Promise<boolean> {
  const controller = TestBed.inject(BankService);
  const asked = await firstValueFrom(controller.call('interdiction/start', { body: operation }));
  let { challenge } = asked;
  // The reply's challenge replaces the first one, so the id and option read below belong to the
  // challenge that is answered.
  if (challenge?.type === 'DIGIPASS') {
    const body = { id: challenge.id ?? '', way: 'OTP' } as const;
    ({ challenge } = await firstValueFrom(controller.call('interdiction/change', { body })));
  }
  // Without a challenge the id stays undefined, and no answer is sent.
  const { id, option } = challenge ?? {};
  const code = option === 'DEFAULT_MFA_OTP_10' ? longCodeByMessage : codeByMessage;
  if (id) await firstValueFrom(controller.call('interdiction/answer', { body: { id, code } }));
  return true;
}
