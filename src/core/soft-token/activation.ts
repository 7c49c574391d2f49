import { inject, Injectable } from '@angular/core';
import { filter, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import * as v from 'valibot';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import type { Fields } from '#core/calls/request';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

const text = v.string();
const done = v.object({ status: v.literal('success') });
/** Each reply brings the key for the next step. */
const step = v.object({ ...done.entries, fek: text, fekName: text, eiName: text });

const beginning = v.object({ ...step.entries, activationPwd: text });
const licence = v.object({
  ...step.entries,
  serverKey: text,
  serverNonces: text,
  serverInitialVector1: text,
  serverInitialVector2: text,
  activationMessage1: text,
});
const instance = v.object({ ...step.entries, activationMessage2: text, serverInitialVector3: text });
const registration = v.object({ ...step.entries, uniqueID: text, authorizationCode: text });

type Beginning = v.InferOutput<typeof beginning>;
/** What waits for the unlock code. */
export type Instance = v.InferOutput<typeof instance>;

/** Makes a soft token between phone and bank: what one of them answers is the question to the other. */
@Injectable({ providedIn: 'root' })
export class Activation {
  private readonly controller = inject(AppController);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly stepUp = inject(StepUp);
  private readonly steps = inject(Steps);

  /**
   * A token signs payments, so whoever makes one gives a code by message first. Ends without a value when he leaves
   * that challenge.
   */
  begin(): Observable<Beginning> {
    return this.stepUp.begin({ group: 'authentication', screen: 'DigipassSetup' }).pipe(
      filter(Boolean),
      switchMap(() => this.post('ktro_signonauthenticate', { flowType: 'digipassR47' }, beginning)),
    );
  }

  /** Goes as far as it can without the unlock code. */
  prepare(begun: Beginning): Observable<Instance> {
    const { phone } = this;
    const userId = this.store.getCustomerProfile()?.activeUserId ?? '';
    const key = phone.r47CallInitializeProtocalNativeCall(begun.activationPwd, userId);
    return this.goOn(begun, 'licenseActivation', key, licence).pipe(
      switchMap((reply) => {
        const device = phone.r47CallSessionKeyVascoCall(
          reply.serverKey,
          reply.serverNonces,
          reply.serverInitialVector1,
          reply.serverInitialVector2,
          reply.activationMessage1,
          userId,
        );
        return this.goOn(reply, 'instanceActivation', device, instance);
      }),
    );
  }

  /** Done once the token can be used: the bank has seen codes of it. */
  complete(prepared: Instance, unlockCode: string): Plan {
    const { phone } = this;
    const { activationMessage2, serverInitialVector3 } = prepared;
    const signature = () =>
      phone.r47CallParseSecureforActivation2(activationMessage2, unlockCode, serverInitialVector3);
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
      .prepare(() => this.goOn(prepared, 'tokenVerify', signature(), registration))
      .prepare(({ authorizationCode }) => forkJoin({ codes: codesFor(authorizationCode) }))
      .form(
        ({ codes, uniqueID, ...key }) =>
          this.goOn(key, 'registerNotify', of(codes), done).pipe(map((reply) => ({ ...reply, uniqueID }))),
        { whereToLook: 'settings', afterwards: ({ uniqueID }) => phone.r47SetVascoSuccessFlag(uniqueID) },
      );
  }

  /** Brings the phone's answer to the bank. */
  private goOn<Reply>(
    { fek, fekName, eiName }: v.InferOutput<typeof step>,
    event: string,
    phoneAnswer: Observable<object>,
    reply: v.GenericSchema<unknown, Reply>,
  ): Observable<Reply> {
    return phoneAnswer.pipe(
      switchMap((fields) =>
        this.post('ktro_digipassConfirm', { [fekName]: fek, [eiName]: event, ...fields }, reply),
      ),
    );
  }

  private post<Reply>(
    service: string,
    form: Fields,
    schema: v.GenericSchema<unknown, Reply>,
  ): Observable<Reply> {
    return this.controller.postFormData('setupdigipass', service, form).pipe(
      map((reply) => {
        const read = v.safeParse(schema, reply);
        if (!read.success) throw new CallFailure(200, JSON.stringify(reply));
        return read.output;
      }),
    );
  }
}
