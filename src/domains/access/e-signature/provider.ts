import { inject } from '@angular/core';
import { catchError, concat, map, type Observable, of, switchMap } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { accountLabel, fillIn } from '#base/text';
import { isNo, numberIn } from '#base/told';
import { lookUp } from '#base/words';
import { ProfileApi } from '#business/api/profile-api';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { type CallFailure, isRefusal } from '#core/calls/failure';
import { DeviceService } from '#core/device/device-service';
import { StepUpDenied } from '#core/step-up/step-up';
import { type Plan, Submission } from '#core/step-up/submission';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  asProfile,
  ESignatures,
  isPinFailure,
  noCamera,
  noCertificates,
  noConnection,
  type OnlineTransaction,
  PhoneFailure,
  type Registration,
  standingOf,
  withKnown,
} from './e-signature';
import { bankErrorText, commonText, reinstalledText, scanText } from './texts';

interface Signature {
  readonly order: Submission<FormReply>;
  readonly registration?: ReturnType<typeof withKnown<Registration>>;
  readonly transaction?: OnlineTransaction;
  readonly done?: 'enabled' | 'disabled' | 'authorised';
  /** The phone's own screens that have led here and wait for the customer, one of `waysBack`. */
  readonly entryPoint?: string;
  /** He has read in this visit that his certificate ends soon. */
  readonly isReminded?: true;
}

/** Each of them by the phone's name, and the way there by the page's. One is misspelt. */
const waysBack = {
  DemoApp: 'navigateToDemoUpdate',
  walletApp: 'navigateToeWallet',
  pntApp: 'navigateToPnT',
  PaymentTrasfer: 'PNT',
} as const;

/** What the customer is told of a refusal, by its code. */
const messages: Readonly<Record<string, keyof typeof commonText & string>> = {
  'TCA-806': 'Txt_Access_Blocked',
  'TCA-807': 'Txt_override_NotAllowed1',
  'TCA-808': 'Lbl_override_NotAllowed2',
  'TCA-809': 'Lbl_override_NotAllowed3',
  'TCA-815': 'Txt_manual_Reinstall',
  PIN_LOCKED: 'Txt_Access_Blocked',
  [noConnection]: 'Txt_Offline',
  [noCamera]: 'Txt_camera_enable',
  [noCertificates]: 'Txt_Unavailable',
};

const remindFrom = 30;

/** How the certificate stands from then on. */
const stateOnce = {
  enabled: { certificateStatus: 'ACTIVE', registeredUser: 'Y', deviceIDMatch: 'Y', serialNoMatch: 'Y' },
  disabled: { certificateStatus: 'NONE', registeredUser: 'N', deviceIDMatch: 'N', serialNoMatch: 'N' },
} as const;

export class ManageCFCAService extends LumoraProviderBase {
  private readonly signatures = inject(ESignatures);
  private readonly bridge = inject(BridgeService);
  private readonly device = inject(DeviceService);
  private readonly profiles = inject(ProfileApi);
  private readonly logger = inject(LoggerService).prettyLogger('ManageCFCAService');
  private readonly common = this.texts(commonText);
  private readonly scanned = this.texts(scanText);
  private readonly reinstalled = this.texts(reinstalledText);
  private readonly bankError = this.texts(bankErrorText);
  private readonly signature = this.pageRoad((scope): Signature => ({ order: new Submission(scope) }));

  hasLooked = () => this.signature.has('registration');
  hasTransaction = () => this.signature.has('transaction');
  isEnabled = () => this.signature.live(({ done }) => done === 'enabled');
  isDisabled = () => this.signature.live(({ done }) => done === 'disabled');
  isAuthorised = () => this.signature.live(({ done }) => done === 'authorised');

  look({ params: { cfcaEntryPoint } }: Entry) {
    const entryPoint = typeof cfcaEntryPoint === 'string' ? cfcaEntryPoint : this.signature.state.entryPoint;
    // He goes back there also where he can't sign.
    this.signature.set({ entryPoint });
    const asked = this.getKTStoreValue().pipe(switchMap(() => this.signatures.look()));
    return this.load(asked, {
      ok: (told) => {
        const registration = withKnown(told, this.profile);
        const { isReminded } = this.signature.state;
        this.signature.begin({ registration, entryPoint, isReminded });
        const { manufacturer: esign_manufacturer, model: esign_model } = registration;
        this.profiles.syncAllCustomerProfile({
          ...asProfile(registration),
          ...(esign_model && { esign_manufacturer, esign_model }),
        });
        const standing = standingOf(registration);
        if (standing === 'here' && this.isEnding() && !isReminded) return 'ending';
        return standing === 'blocked' ? this.refusal('TCA-806') : standing;
      },
      failed: (why) => this.refuse(why),
    });
  }

  /** What the phone's payment screens know of the certificate holds until the bank has said more. */
  private getKTStoreValue(): Observable<void> {
    if (!this.appStore.getValue('isWKbinary')) return of(undefined);
    return this.bridge.getAllStoreValues().pipe(
      map(({ cfcaKTVars: found }) => {
        if (found?.isPNTFlowInitiated === 'true')
          this.profiles.syncAllCustomerProfile(asProfile(withKnown(found, this.profile)));
      }),
      catchError((error: unknown) => {
        this.logger.error('getKTStoreValue()', error);
        return of(undefined);
      }),
    );
  }

  onclickSuccessDoneBtn() {
    const { entryPoint } = this.signature.state;
    this.signature.set({ entryPoint: undefined });
    return lookUp(waysBack, entryPoint, 'success' as const);
  }

  /** The certificate is on another phone, or went with an earlier installation of the app. */
  overwriteQuestion() {
    const { Txt_error_esignature_content4: reinstalled } = this.reinstalled;
    const isElsewhere = isNo(this.signature.need('registration').deviceIDMatch);
    return fillIn(isElsewhere ? this.common.Lbl_override_AllowedFresh : reinstalled, { 0: this.holder });
  }

  /** The app still holds the old certificate, or has to get a new one in any case. */
  expiredQuestion() {
    const { Lbl_Certificate_Expired, Txt_Cert_Expired } = this.common;
    return isNo(this.signature.need('registration').serialNoMatch)
      ? Txt_Cert_Expired
      : Lbl_Certificate_Expired;
  }

  isEnding = () => this.daysLeft <= remindFrom;

  reminder = () => fillIn(this.common.Txt_CertExp_Reminder, { 0: this.daysLeft });

  noteReminder(): void {
    this.signature.set({ isReminded: true });
  }

  eSignEnableIntroCall() {
    const { entryPoint = '' } = this.signature.state;
    const isForPayment = ['pntApp', 'PaymentTrasfer'].includes(entryPoint);
    const plan = this.signatures.enrol(this.latest, this.signature.need('registration'), isForPayment);
    return this.sign(plan, 'enabled', (why) => this.refuse(why));
  }

  /** The phone sees to all of it. */
  eSignUpdateIntroCall(): void {
    this.tellPhone(this.bridge.CFCAUpdateCall({}));
  }

  eSignDisable() {
    return this.sign(this.signatures.disable(this.latest), 'disabled', (why) => this.tell(why));
  }

  scan() {
    return this.load(this.signatures.scan(this.latest), {
      ok: (transaction) => {
        this.signature.set({ transaction });
        return 'found';
      },
      failed: (why) => this.refuse(why),
    });
  }

  summary() {
    const transaction = this.signature.need('transaction');
    const { payeeName, currencyCode, amount } = transaction;
    return [
      { title: this.scanned.Lbl_Payee, value: payeeName },
      { title: this.scanned.Lbl_Account, value: accountLabel(transaction) },
      { title: this.scanned.Lbl_Amount, value: this.appUtils.formatCurrencyHelper(currencyCode, amount) },
    ];
  }

  /** The bank's word on a finished signature, for whoever has it from the phone. */
  redirectCFCAVerification(signature: string) {
    return this.signatures.verify(signature, this.signature.need('transaction'));
  }

  authorise() {
    const plan = this.signatures.authorise(this.signature.need('transaction'), (signature) =>
      this.redirectCFCAVerification(signature),
    );
    return this.sign(plan, 'authorised', (why) => this.tell(why, this.bankError.Txt_ESBError));
  }

  /** The customer keeps to his other phone: what this one still holds is of no use. The bank knows no less of him. */
  onClickQRScanMultidevice(): void {
    this.tellPhone(this.bridge.CFCADisableFlag());
  }

  private sign<const Done extends NonNullable<Signature['done']>, Refused extends object>(
    plan: Plan<FormReply>,
    done: Done,
    failed: (why: CallFailure) => Refused,
  ) {
    return this.send(plan, {
      once: this.signature.state.order,
      ok: () => {
        this.note(done);
        return done;
      },
      failed,
    });
  }

  /** The phone's own screens lie over the page, and so it is they that say why. */
  private tell(why: CallFailure, errorCode = '') {
    const refusal = this.refuse(why);
    if (!isFromBank(why)) return refusal;
    const errorMsg = refusal.args.reason || this.common.Hdr_Failed;
    const message = { errorMsg, btnText: this.common.Lbl_esign_ok, errorCode };
    return this.bridge.CFCANativeErrorMsg(message).pipe(
      map(() => 'explained' as const),
      catchError(() => of(refusal)),
    );
  }

  /** The phone's own screens lie over the page until it hears how things went. */
  private note(done: NonNullable<Signature['done']>): void {
    this.signature.set({ done });
    if (done === 'authorised') {
      if (this.device.getDeviceInfo().device === 'iphone') this.tellPhone(this.bridge.removeCFCAQRloader());
      this.tellPhone(this.bridge.CFCALumoraLinkout('LUMORA_CFCA_QRScan_Success'));
      return;
    }
    this.profiles.syncAllCustomerProfile(asProfile(stateOnce[done]));
    if (done === 'disabled')
      this.tellPhone(
        this.bridge.CFCADisableFlag(),
        this.bridge.CFCALumoraLinkout('LUMORA_CFCA_eSignEnrollDisableSuccess'),
      );
  }

  private tellPhone(...news: readonly Observable<void>[]): void {
    concat(...news).subscribe({ error: (error: unknown) => this.logger.error('tellPhone()', error) });
  }

  private get daysLeft(): number {
    return numberIn(this.signature.state.registration?.daysLeft) ?? Infinity;
  }

  /** Each key of the flow is good for one step: a scan has used up that of the registration. */
  private get latest(): FlowKey {
    const { registration, transaction } = this.signature.state;
    return transaction ?? registration ?? {};
  }

  private refuse({ status, customCode, errorMsg }: CallFailure) {
    if (status === null) return this.refusal('', this.common.Txt_Offline);
    if (!isPinFailure(customCode)) return this.refusal(customCode, errorMsg);
    this.signatures
      .disableCMRUpdateCall(this.latest, customCode)
      .subscribe({ error: (error: unknown) => this.logger.error('disableCMRUpdateCall()', error) });
    return this.refusal(customCode, this.common.Txt_Wrong_PIN);
  }

  private refusal(code: string, otherwise = '') {
    const known = messages[code];
    // Without the phone's name, some say nothing.
    const reason = (known && fillIn(this.common[known], { 0: this.holder })) || otherwise;
    return { key: 'refused', args: { reason } } as const;
  }

  /** The other phone that holds the certificate. Nobody knows it yet where this one held it until now. */
  private get holder(): string {
    if (standingOf(this.signature.state.registration ?? {}) === 'here') return '';
    const { esign_manufacturer = '', esign_model = '' } = this.profile ?? {};
    return `${esign_manufacturer} ${esign_model}`.trim();
  }
}

/** Neither the phone nor the step-up has stopped it. */
const isFromBank = (why: CallFailure): boolean =>
  isRefusal(why) && !(why instanceof PhoneFailure) && !(why instanceof StepUpDenied);
