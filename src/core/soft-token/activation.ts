import { inject, Injectable } from '@angular/core';
import { filter, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { EventOf, StepFields, StepReply } from '#bank/calls';
import type { FlowKey, FormReply } from '#base/flow';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { needed } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

type Beginning = FormReply & StepReply<'setupdigipass/ktro_signonauthenticate', ''>;

const confirmation = 'setupdigipass/ktro_digipassConfirm';
type Part = EventOf<typeof confirmation>;
/** What waits for the unlock code. */
export type Instance = FormReply & StepReply<typeof confirmation, 'instanceActivation'>;

/** Makes a soft token between phone and bank: what one of them answers is the question to the other. */
@Injectable({ providedIn: 'root' })
export class Activation {
  private readonly bank = inject(BankService);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly stepUp = inject(StepUp);
  private readonly steps = inject(Steps);

  /**
   * A token signs payments, so whoever makes one gives a code by message first. Ends without a value when he leaves
   * that challenge.
   */
  begin(): Observable<Beginning> {
    const form = { flowType: 'digipassR47' } as const;
    return this.stepUp.begin({ group: 'authentication', screen: 'DigipassSetup' }).pipe(
      filter(Boolean),
      switchMap(() => this.bank.step('setupdigipass/ktro_signonauthenticate', '', form)),
    );
  }

  /** Goes as far as it can without the unlock code. */
  prepare(begun: Beginning): Observable<Instance> {
    const { phone } = this;
    const userId = this.store.getCustomerProfile()?.activeUserId ?? '';
    const key = phone.r47CallInitializeProtocalNativeCall(needed(begun.activationPwd), userId);
    return this.goOn(begun, 'licenseActivation', key).pipe(
      switchMap((reply) => {
        const device = phone.r47CallSessionKeyVascoCall(
          needed(reply.serverKey),
          needed(reply.serverNonces),
          needed(reply.serverInitialVector1),
          needed(reply.serverInitialVector2),
          needed(reply.activationMessage1),
          userId,
        );
        return this.goOn(reply, 'instanceActivation', device);
      }),
    );
  }

  /** Done once the token can be used: the bank has seen codes of it. */
  complete(prepared: Instance, unlockCode: string): Plan {
    const { phone } = this;
    const signature = () =>
      phone.r47CallParseSecureforActivation2(
        needed(prepared.activationMessage2),
        unlockCode,
        needed(prepared.serverInitialVector3),
      );
    const codesFor = (authorizationCode: string) =>
      forkJoin({
        vascoOtp: phone.callR47VascoGenerateOtp(unlockCode, ''),
        transactionSigningOTP: phone.callR47VascoGenerateOtpForTransactionSignOn(
          authorizationCode,
          unlockCode,
        ),
      });
    return this.steps
      .given()
      .ask(() => this.goOn(prepared, 'tokenVerify', signature()))
      .ask(({ authorizationCode }) => forkJoin({ codes: codesFor(needed(authorizationCode)) }))
      .form(
        ({ codes, uniqueID, ...key }) =>
          this.goOn(key, 'registerNotify', of(codes)).pipe(map((reply) => ({ ...reply, uniqueID }))),
        { whereToLook: 'settings', afterwards: ({ uniqueID }) => phone.r47SetVascoSuccessFlag(uniqueID) },
      );
  }

  /** Brings the phone's answer to the bank. */
  private goOn<Event extends Part>(
    key: FlowKey,
    event: Event,
    phoneAnswer: Observable<StepFields<typeof confirmation, Event>>,
  ) {
    return phoneAnswer.pipe(switchMap((fields) => this.bank.step(confirmation, event, fields, key)));
  }
}
